#pragma once

#include "resources/loading/Content.h"
#include "resources/loading/UrlLoader.h"

namespace marovell {

// The list of all resource files, as the resource server has it now.
class ConfigFile : public Owner {
public:
    // Fetches it, once it is known what is on this device. Tells whether it could be read.
    void load(Callback<void(bool)> done);

    const XmlPtr& listXML() const { return m_listXML; }

    // Puts it where the game looks for it. False when the disk refuses it.
    bool save() const;

private:
    void onDispose() override { m_loader.dispose(); }

    UrlLoader m_loader;
    std::string m_text;
    XmlPtr m_listXML;
};

}  // namespace marovell
