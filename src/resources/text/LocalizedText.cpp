/*
 * Loads a table of texts and answers lookups by key. Load starts the reading and returns; when the
 * table is there, build checks its header and fills one map with the default texts and one with
 * those of the locale. Get looks into the second map first and falls back on the other. Until a
 * build succeeds, Get has only a fixed message to give.
 */
#include "resources/text/LocalizedText.h"

#include <algorithm>
#include <stdexcept>

#include "core/SDefine.h"
#include "platform/Loop.h"

namespace marovell {

namespace {

// Gives the size of the header when the name isn't there, which callers compare with.
std::size_t columnOf(const CSV& table, std::string_view name) {
    return std::size_t(std::ranges::find(table.header(), name) - table.header().begin());
}

// The table reader leaves the enclosing quotes in a field; only this outer pair goes.
std::string withoutQuotes(const std::string& text) {
    const bool enclosed = text.size() > 2 && text.front() == '"' && text.back() == '"';
    return enclosed ? text.substr(1, text.size() - 2) : text;
}

}  // namespace

void LocalizedText::Load(const std::string& csvFileName, const std::string& locale, Task complete,
                         Callback<void(const std::string&)> fail) {
    // Stays false if the new table fails, so the old texts don't come back.
    m_loaded = false;
    m_locale = locale;
    m_table = std::make_shared<CSV>();
    const auto loaded = [this, csvFileName, complete, fail] {
        // Clears the member first but keeps the table alive until this callback ends. A Load begun
        // by complete or fail can then store its own table without losing it here.
        const auto table = std::exchange(m_table, nullptr);
        try {
            build(*table, csvFileName);
        } catch (const std::runtime_error& error) {
            SDefine::s_trace(error.what());
            return fail(error.what());
        }
        complete();
    };
    m_table->load(csvFileName, {*this, loaded});
}

void LocalizedText::build(const CSV& table, const std::string& csvFileName) {
    const std::string place = " csvFileName[" + csvFileName + "]";
    const auto mustHave = [&](const std::string& name) {
        const std::size_t column = columnOf(table, name);
        if (column < table.header().size()) return column;
        throw std::runtime_error("CSV Header error. not found '" + name + "' Header." + place);
    };
    if (!table.headerHasValues()) throw std::runtime_error("CSV Header is null." + place);
    // The key and default columns are required, the locale's is not. These checks come before the
    // maps are cleared and throw when a column is missing, which the callback of Load turns into a
    // call of fail.
    const std::size_t key = mustHave("Key"), english = mustHave("Default"), local = columnOf(table, m_locale);
    const bool isTranslated = !m_locale.empty() && local < table.header().size();  // spare columns have no name

    m_defaultTextMap.clear();
    m_localizedTextMap.clear();
    for (const CSV::Record& record : table.data) {
        if (key >= record.size()) continue;
        // When a key is repeated, the last row wins. A row too short for a column adds nothing to
        // that map.
        if (english < record.size()) m_defaultTextMap[record[key]] = withoutQuotes(record[english]);
        if (isTranslated && local < record.size()) m_localizedTextMap[record[key]] = withoutQuotes(record[local]);
    }
    m_loaded = true;
}

std::string LocalizedText::Get(std::string_view key) const {
    if (!m_loaded) return "not loaded locale text";
    // An empty translation still counts as found; the default serves only keys that the locale's
    // map lacks.
    for (const Texts* texts : {&m_localizedTextMap, &m_defaultTextMap}) {
        if (const auto found = texts->find(key); found != texts->end()) return found->second;
    }
    World::current().loop().guard([&] { throw std::invalid_argument("there is no text " + std::string(key)); });
    return std::string(key);
}

void LocalizedText::onDispose() {
    // There is a table only while one is being read.
    if (m_table) m_table->dispose();
}

}  // namespace marovell
