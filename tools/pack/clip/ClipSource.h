#pragma once

#include "pack/Source.h"
#include "platform/reader/Zip.h"

namespace marovell::pack {

// A folder of animations, NAME.clips/*.xml, becomes a zip of as many documents in the game's format.
class ClipSource : public Source {
public:
    using Source::Source;

    std::string code() const override { return "clip"; }
    void read(Workshop& workshop) override;
    std::vector<Product> products(const Workshop& workshop) override;
    std::vector<Item> items() const override { return {{id() + ".zip", m_target + ".zip", "zip"}}; }

private:
    FilesToZip makeClips(const Regions& regions) const;

    std::map<std::string, pugi::xml_document> m_clips;
};

}  // namespace marovell::pack
