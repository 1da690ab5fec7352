#pragma once

#include "resources/loading/Content.h"
#include "ui/clips/ConvertedClip.h"

namespace marovell {

// Makes clips of documents. A document is read for its first clip, and then kept ready until it is removed from the
// resources.
//
//     m_oWin = ClipDataImporter::import("winEffect", false, {*this, [this] { close(); }});
class ClipDataImporter {
public:
    // The callback runs when a clip that doesn't loop has ended. A frame rate above 0 takes the place of the
    // document's. An error when there is no document, when it can't be played, or when a picture isn't loaded. Nobody
    // here calls this.
    static std::shared_ptr<ConvertedClip> importFromXML(std::string_view id, const XmlPtr& document, bool loop = true,
                                                        const Task& complete = {}, double frameRate = 0);

    // The same with the document of that id in the resources.
    static std::shared_ptr<ConvertedClip> import(std::string_view id, bool loop = true, const Task& complete = {},
                                                 double frameRate = 0);
};

}  // namespace marovell
