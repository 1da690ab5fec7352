#pragma once

#include <filesystem>
#include <fstream>

#include "display/text/Fonts.h"

namespace marovell {

// Adds the game's typefaces as the resource pack brings them, straight from their files.
inline void addGameFonts(Fonts& fonts) {
    constexpr std::pair<const char*, const char*> files[] = {
        {"nanumgothic", "nanum/NanumGothic"},          {"nanumgothicbold", "nanum/NanumGothicBold"},
        {"notosans", "noto/NotoSans-Regular"},         {"notosansbold", "noto/NotoSans-Bold"},
        {"notosansthai", "noto/NotoSansThai-Regular"}, {"notosansthaibold", "noto/NotoSansThai-Bold"},
    };
    for (const auto& [name, file] : files) {
        const std::string path = std::string(MAROVELL_FONTS "/") + file + ".ttf";
        std::string bytes(std::filesystem::file_size(path), '\0');
        std::ifstream(path, std::ios::binary).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
        fonts.add(name, FileBytes(std::move(bytes)));
    }
    fonts.fallbacks({"notosans", "notosansthai", "nanumgothic"});
}

}  // namespace marovell
