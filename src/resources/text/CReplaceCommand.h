#pragma once

#include <map>
#include <string>

namespace marovell {

// Fills the placeholders of a text:
//
//     CReplaceCommand::ChangeCommand("You got #MONEY# chips.", {{"money", "1,000"}});
struct CReplaceCommand {
    using Values = std::map<std::string, std::string, std::less<>>;

    // A placeholder without a value becomes empty; what is no placeholder stays, "#" and all.
    static std::string ChangeCommand(std::string text, const Values& values = {});
};

}  // namespace marovell
