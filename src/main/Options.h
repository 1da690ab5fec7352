#pragma once

#include <span>
#include <string>
#include <vector>

namespace marovell {

// What the command line asks for.
struct Options {
    // Throws std::invalid_argument, with a text for the player, on an option that doesn't exist or lacks its value.
    static Options read(std::span<const char* const> words);
    static const char* const help;

    bool wantsHelp = false;
    std::string script;               // plays this script instead of opening a window
    std::string pictures;             // the folder for the script's pictures
    double scale = 1;                 // of them
    std::string sound;                // the WAV file of what the script's player hears
    std::string language;             // of the script's device
    bool wantsStory = false;          // of the script
    std::string scene = "normal";     // what the practice service plays
    std::string servers;              // the file of the LocalServers to play with, in place of an own practice service
    std::vector<std::string> launch;  // handed to the game, as a phone does with a link that opens it
};

}  // namespace marovell
