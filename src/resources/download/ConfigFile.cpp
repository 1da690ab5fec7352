/*
 * Gets the list in three steps, each started by the callback of the one before: the version
 * database is opened, its rows are read, then the list is fetched and parsed. The raw text is kept
 * beside the parsed document, and save writes that text.
 */
#include "resources/download/ConfigFile.h"

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "resources/download/CVerCheckSql.h"
#include "resources/storage/URLs.h"

namespace marovell {

static std::string address() {
    const SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    // Version 12 gives "start_12.xml" behind the server's address; 0 or less gives "start.xml".
    const int version = app.gs_iMobileResourceVersion;
    return app.gs_strMobileResourceURL + (version > 0 ? "start_" + std::to_string(version) : "start") + ".xml";
}

void ConfigFile::load(Callback<void(bool)> done) {
    const auto take = [this, done](const UrlLoader::Content& text) {
        m_text = text.value_or("");
        const Content list = readXml(m_text);
        if (isThere(list)) m_listXML = std::get<XmlPtr>(list);
        done(isThere(list));
    };
    const auto fetch = [this, take] { m_loader.load(address(), {*this, take}); };
    CVerCheckSql& versions = CVerCheckSql::getInstance();
    versions.init({*this, [this, &versions, fetch] { versions.seleteDb({*this, fetch}); }});
}

bool ConfigFile::save() const {
    return World::current().platform().files.write(URLs::getInstance().ROOT() / "start.xml", m_text);
}

}  // namespace marovell
