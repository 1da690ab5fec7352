#pragma once

#include "platform/World.h"
#include "platform/storage/Files.h"
#include "resources/storage/IURLs.h"

namespace marovell {

// Knows the folder in which the game keeps its own files, and whether resources are read from there, where the download
// cache puts them, or from those delivered with the program.
class URLs : public IURLs {
public:
    static URLs& getInstance() { return World::current().single<URLs>(); }

    void Init() override;  // chooses the folder, which whoever writes first makes
    std::string BaseURL() const override;

    const Path& ROOT() const { return m_root; }
    std::string SDCARD() const { return m_root.string(); }

private:
    friend class World;
    URLs() = default;

    Path m_root;
};

}  // namespace marovell
