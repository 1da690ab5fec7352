/*
 * Turns the words of the command line into an Options record, or throws with a message for the
 * player. One pass sorts the words into flags, options with a value and launch words. Rules that
 * concern several options are checked after it, so their order on the line doesn't matter.
 */
#include "main/Options.h"

#include <charconv>
#include <map>
#include <set>
#include <stdexcept>

namespace marovell {
namespace {

double scaleIn(std::string_view word) {
    constexpr double smallest = 0.1, largest = 4;
    double scale = 0;
    // The word must be read to its end: "2" passes, "2x" stops at the x and is refused. An empty
    // word leaves scale at 0, which the range refuses.
    const bool isNumber = std::from_chars(word.begin(), word.end(), scale).ptr == word.end();
    if (isNumber && scale >= smallest && scale <= largest) return scale;
    throw std::invalid_argument("--scale takes a number from 0.1 to 4");
}

}  // namespace

const char* const Options::help =
    "./play [LINK]                            starts the game, as if LINK had opened it\n"
    "./play --script NAME --pictures FOLDER   plays scripts/NAME.txt without a window and saves its pictures\n"
    "\n"
    "  --scene NAME     what the practice service plays: maintenance, update, ...; a wrong name lists them\n"
    "  --servers FILE   plays with the servers that FILE leads to; the program practice-service writes one\n"
    "  --sound FILE.wav records what a script's first player hears, and lists its sounds in FILE.txt\n"
    "  --language de, --scale 2, --story   for a script; see docs/scripts.md\n";

Options Options::read(std::span<const char* const> words) {
    static const std::map<std::string, std::string Options::*, std::less<>> texts = {
        {"--script", &Options::script}, {"--pictures", &Options::pictures}, {"--language", &Options::language},
        {"--sound", &Options::sound},   {"--scene", &Options::scene},       {"--servers", &Options::servers},
    };
    // Options that make sense without a script. Another one is remembered in ofScript, to be
    // refused below unless --script came too.
    static const std::set<std::string_view> ofGames = {"--help", "-h", "--script", "--scene", "--servers"};
    Options options;
    std::string ofScript;
    for (auto word = words.begin(); word != words.end(); ++word) {
        const std::string text = *word;
        if (text.starts_with("-") && !ofGames.contains(text)) ofScript = text;
        // Moves the loop's own iterator, so the value isn't looked at as an option next. It is
        // taken whatever it looks like: "--script --story" asks for a script named "--story".
        const auto value = [&] {
            if (++word == words.end()) throw std::invalid_argument(text + " needs a value; see ./play --help");
            return std::string_view(*word);
        };
        if (text == "--help" || text == "-h") {
            options.wantsHelp = true;
        } else if (text == "--story") {
            options.wantsStory = true;
        } else if (text == "--scale") {
            options.scale = scaleIn(value());
        } else if (const auto option = texts.find(text); option != texts.end()) {
            options.*option->second = value();
        } else if (text.starts_with("-")) {
            throw std::invalid_argument("there is no option " + text + "; see ./play --help");
        } else {
            options.launch.push_back(text);
        }
    }
    if (options.script.empty() && !ofScript.empty()) {
        throw std::invalid_argument(ofScript + " is only for a script; see ./play --help");
    }
    // Compares with the default, so "--scene normal" passes beside --servers.
    if (!options.servers.empty() && options.scene != "normal") {
        throw std::invalid_argument(
            "--scene is for a game without --servers; the program practice-service takes its own");
    }
    return options;
}

}  // namespace marovell
