#pragma once

#include <string>
#include <vector>

#include "platform/Signal.h"

namespace marovell {

// What the program may know about the machine and about itself. A test that changes the maker takes the ways of a
// phone.
struct DeviceFacts {
    std::string maker = "Linux";  // holds "Android" or "iOS" on such a phone
    std::string name;
    std::string model;
    std::string system;
    std::string systemVersion;
    std::string locale = "en_US";
    std::string id;                        // stays the same as long as the program is installed
    std::string program = "marovell";      // the name under which it is installed
    std::string programVersion = "1.0.0";  // three numbers
    bool forDevelopers = false;            // such a build keeps its files apart from the player's

    bool isAndroid() const { return maker.find("Android") != std::string::npos; }
    bool isIos() const { return maker.find("iOS") != std::string::npos; }
    bool isPhone() const { return isAndroid() || isIos(); }
};

enum class NetworkKind { none, wired, wifi, mobile };

// The machine that the program runs on: what it tells about the program's life, and what it does for it.
class Device {
public:
    virtual ~Device() = default;

    DeviceFacts facts;

    // The program stands in front of the player until it is minimised, and again when it is restored. Whoever has the
    // window sets it; losing the focus changes nothing.
    bool active() const { return m_active; }
    void active(bool active);
    Signal<> activated;
    Signal<> deactivated;

    Signal<> backPressed;  // the phone's back key, or what stands for it, was released

    // The arguments with which the program was started, told once the game listens; later those of a link that brings
    // it back.
    Signal<const std::vector<std::string>&> launched;

    Signal<> quit;  // the game wants the program to end

    // The player closes the window. Whoever listens to `closing` may ask him first, and ends the program himself. A
    // game that he can't see ends at once.
    void close();
    Signal<> closing;

    virtual NetworkKind network() const = 0;
    virtual void keepAwake(bool on) = 0;
    virtual void copyText(const std::string& text) = 0;  // to the clipboard

    // Opens a web page, or a page of the phone's store, outside of the game. False for any other address.
    bool open(const std::string& address);
    Signal<> notOpened;  // there is nothing that opens such a page, which may take a moment to find out

private:
    virtual void openChecked(const std::string& address) = 0;

    bool m_active = true;
};

}  // namespace marovell
