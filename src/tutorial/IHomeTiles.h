#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace marovell {

class Node;

// What the tutorial needs of the home screen. It borrows a city or the free-bet tile to show them above its shade, and
// gives them back.
class IHomeTiles {
public:
    virtual std::shared_ptr<Node> GetRTObject(
        std::string_view picture) const = 0;  // such as "BlackJack_Main_Round_Rio"
    virtual void ReturnRTObject(const std::shared_ptr<Node>& city) = 0;
    virtual std::shared_ptr<Node> GetFreebetObject() const = 0;
    virtual void ReturnFreeBetObject(const std::shared_ptr<Node>& tile) = 0;

    // Whether the cities take the size, light and height of their places in the row; not while one is borrowed.
    virtual void SetAutoScale(bool on) = 0;

    // Opens a lobby: "0" is spin-and-go, "1" to "4" are the cities. With the check, a player who hasn't been through
    // the tutorial is offered that instead of a city.
    virtual void onEnterGame(const std::string& index, bool tutorialCheck = true) = 0;

protected:
    ~IHomeTiles() = default;
};

}  // namespace marovell
