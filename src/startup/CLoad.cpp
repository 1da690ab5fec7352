#include "startup/CLoad.h"

#include "core/CGlobalInfo.h"
#include "display/drawing/Page.h"
#include "display/text/Fonts.h"
#include "platform/Platform.h"
#include "resources/loading/Atlas.h"
#include "resources/loading/Content.h"
#include "resources/storage/CSqlLiteCookieManager.h"
#include "resources/storage/URLs.h"
#include "resources/text/LocalizedText.h"
#include "startup/JOV.h"
#include "startup/login/CLogIn.h"

namespace marovell {
namespace {

constexpr const char* fontNames[] = {"nanumgothic",  "nanumgothicbold", "notosans",
                                     "notosansbold", "notosansthai",    "notosansthaibold"};

}  // namespace

// What the program is delivered with and needs at once. It is read on a worker.
struct CLoad::BuiltIn {
    explicit BuiltIn(const Files& files)
        : atlas(readXml(map(files, "builtin/builtin.xml"))),
          picture(readTiles(map(files, "builtin/builtin.tex"))),
          firstLoad(readXml(map(files, "firstload.xml"))) {
        for (const std::string name : fontNames) fonts.emplace(name, map(files, "fonts/" + name + ".ttf"));
    }
    static FileBytes map(const Files& files, const Path& file) {
        return files.map(files.programFolder / file).value_or(FileBytes(""));
    }

    Content atlas, picture, firstLoad;
    std::map<std::string, FileBytes> fonts;
};

CLoad::CLoad(JOV& parent) : m_oParent(parent) {
    InitLoad();
    loadLocalizedText();
}

void CLoad::InitLoad() {
    URLs::getInstance().Init();
    loadBuiltIn();
    CSqlLiteCookieManager::getInstance().init({*this, [this] { arrived(); }});
}

void CLoad::loadLocalizedText() {
    LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv",
                                      CGlobalInfo::getInstance().gs_strCurrentLocale(), {*this, [this] { arrived(); }},
                                      {*this, [this](const std::string&) { arrived(); }});
}

void CLoad::loadBuiltIn() {
    const Files& files = World::current().platform().files;
    const auto builtIn = std::make_shared<std::optional<BuiltIn>>();
    const auto loaded = [this, builtIn] {
        take(**builtIn);
        arrived();
    };
    World::current().loop().work([builtIn, &files] { builtIn->emplace(files); }, {*this, loaded});
}

void CLoad::take(BuiltIn& builtIn) {
    Fonts& fonts = Fonts::getInstance();
    for (const auto& [name, file] : builtIn.fonts) {
        if (!std::string_view(file).empty()) fonts.add(name, file);
    }
    fonts.fallbacks({"notosans", "notosansthai", "nanumgothic"});

    if (auto* list = std::get_if<XmlPtr>(&builtIn.firstLoad)) CGlobalInfo::getInstance().gs_oFirstLoadXML(*list);
    auto* atlas = std::get_if<XmlPtr>(&builtIn.atlas);
    auto* picture = std::get_if<TiledPicture>(&builtIn.picture);
    if (!atlas || !picture) return;
    addAtlas(Display::current().builtIn(), (*atlas)->document_element(), std::make_shared<Page>(std::move(*picture)));
}

void CLoad::arrived() {
    if (--m_waitingFor == 0) CreateLogin();
}

void CLoad::CreateLogin() {
    m_oLogIn = std::make_shared<CLogIn>(m_oParent, *this);
    m_oParent.AddChild();
    m_oLogIn->startLogin();
}

}  // namespace marovell
