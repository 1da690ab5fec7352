/*
 * Holds texts in two lists, English and the rest, and puts them into the fields and buttons of a
 * screen. AddXML fills the lists from parsed files and resolves references to numbered texts and
 * to English originals at once, so libraries and English files have to be added before those that
 * refer to them. GetInfo looks a text up with English as the fallback, and the ChangeLang methods
 * apply what it finds. Fonts are registered here too, once for each name.
 */
#include "resources/language/CLanguageContnesManager.h"

#include <algorithm>

#include "base/CAssert.h"
#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "display/Button.h"
#include "display/text/Fonts.h"

namespace marovell {

namespace {

// The attribute's value; the other one when it is there but empty.
std::string valueOr(const pugi::xml_attribute& attribute, std::string_view otherwise) {
    // For lang="" the result is the other value, but a missing attribute gives an empty string,
    // not the other value.
    return attribute && !*attribute.value() ? std::string(otherwise) : attribute.value();
}

// Nothing when the key isn't there.
template <class Map, class Key>
const typename Map::mapped_type* find(const Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

}  // namespace

void CLanguageContnesManager::AddXML(const pugi::xml_document* document, std::string_view language) {
    if (!document) return;
    const pugi::xml_node root = document->document_element();
    // The root's first attribute, whatever its name, is the group; it also tells a library from a
    // file of named texts.
    const std::string group = root.first_attribute().value();
    const bool english = language == SDefine::LANG_ENG;

    if (group == "languagelib") {
        for (const pugi::xml_node text : root.children()) {
            // Read by position: the first attribute is the number, the second the text. The text
            // is stored raw and goes through optimizing only when an entry uses it.
            const pugi::xml_attribute index = text.first_attribute();
            (english ? m_aDefaultLangLib : m_aCurrentLangLib)[index.as_int()] = index.next_attribute().value();
        }
        return;
    }

    for (const pugi::xml_node node : root.children()) {
        if (!node.attribute("id")) continue;
        // Group "dialog_profile" and id "string_besthand" make "dialog_profile_string_besthand",
        // the name that a node must have to get this text.
        SLanguageInfo info{
            .id = group + "_" + node.attribute("id").value(),
            .langtype = valueOr(node.attribute("lang"), language),
            .fontname = valueOr(node.attribute("fontname"), "eng_regular"),
            .size = node.attribute("size").as_int(),
            .text = optimizing(node.attribute("text").value()),
            .groupid = group,
        };
        info.bold = info.fontname.find("bold") != std::string::npos;
        // An entry marked as English in another language's file takes over the English text,
        // whatever its own text attribute says. That text went through optimizing when it was
        // added.
        if (!english && info.langtype == SDefine::LANG_ENG) {
            const SLanguageInfo* original = find(m_aDefaultContensList, info.id);
            CAssert(original, "default english가 없음 : " + info.id + " group:" + group);
            info.text = original->text;
        } else if (const auto index = node.attribute("lib_index"); *index.value()) {
            // A lib_index that isn't empty wins over the text attribute.
            info.text = optimizing(numberedText(index.as_int(), english));
        }
        // An entry with the same id replaces the earlier one of its list.
        const std::string id = info.id;
        (english ? m_aDefaultContensList : m_aCurrentContensList)[id] = std::move(info);
    }
}

std::string CLanguageContnesManager::numberedText(int index, bool english) const {
    // A number that the current library lacks is looked up in the English one; if it is in
    // neither, the text is empty.
    const std::string* text = english ? nullptr : find(m_aCurrentLangLib, index);
    if (!text) text = find(m_aDefaultLangLib, index);
    return text ? *text : "";
}

std::string CLanguageContnesManager::optimizing(std::string text) {
    // Each pair goes over the whole text before the next one starts, so the two arrays must stay
    // in step, index by index.
    for (std::size_t i = 0; i < gs_aStringList.size(); ++i) {
        const std::string_view found = gs_aStringList[i], replacement = gs_aReplacedList[i];
        // The search goes on behind the replacement. In "a%26b" the match is at 1, three
        // characters become "&", and the next search starts at 2. A tab is replaced by nothing, so
        // there it starts at the same place and finds a second tab that has moved up.
        for (auto at = text.find(found); at != text.npos; at = text.find(found, at + replacement.size())) {
            text.replace(at, found.size(), replacement);
        }
    }
    return text;
}

const SLanguageInfo* CLanguageContnesManager::GetInfo(std::string_view id, std::string_view language) const {
    if (language.empty()) language = CGlobalInfo::getInstance().gs_strSelectLanguage();
    // All languages but English read the same list; which of them is asked for makes no difference
    // here.
    const SLanguageInfo* info = language == SDefine::LANG_ENG ? nullptr : find(m_aCurrentContensList, id);
    // The pointer leads into the map. Adding other texts leaves it valid, but
    // DeleteElementToGroupId ends it for an entry that it removes.
    return info ? info : find(m_aDefaultContensList, id);
}

bool CLanguageContnesManager::IsContends(std::string_view id, std::string_view language) const {
    // Unlike GetInfo this has no fallback, and an empty language means the current list, not the
    // player's choice.
    return find(language == SDefine::LANG_ENG ? m_aDefaultContensList : m_aCurrentContensList, id);
}

void CLanguageContnesManager::DeleteElementToGroupId(std::string_view group) {
    // A file added later that marks an entry of this group as English would no longer find its
    // original in AddXML.
    std::erase_if(m_aDefaultContensList, [&](const auto& entry) { return entry.second.groupid == group; });
}

void CLanguageContnesManager::LogToAll() const {
    log("Default_LogToAll", m_aDefaultContensList);
    log("Current_LogToAll", m_aCurrentContensList);
}

void CLanguageContnesManager::log(const char* list, const Texts& texts) {
    for (const auto& [id, info] : texts) {
        debug("LOG5", list, " : id:", id, "lang:", info.langtype, " group:", info.groupid, " text:", info.text);
    }
}

void CLanguageContnesManager::AddFont(const std::string& name, FileBytes file) {
    // The first font under a name stays; a second one is logged and dropped.
    if (GetFont(name)) return debug("ERROR", "AddFont 이미등록된 Font:", name);
    debug("LOG6", "Font register List : ", name);
    // Has to come before the next line, which moves the file away.
    Fonts::getInstance().add(name, file);
    m_vFontList.push_back({name, std::move(file)});
}

std::optional<FileBytes> CLanguageContnesManager::GetFont(std::string_view name) const {
    const auto found = std::ranges::find(m_vFontList, name, &SFontData::name);
    return found == m_vFontList.end() ? std::nullopt : std::optional(found->file);
}

void CLanguageContnesManager::ChangeLanguage(Container* container, std::string_view language) const {
    if (!container) return;
    for (const auto& child : container->children()) {
        // A button is handled as a whole; its own children aren't visited.
        if (auto* button = dynamic_cast<Button*>(child.get())) {
            ChangeLang_SimpleButton(*button, language);
        } else if (auto* field = dynamic_cast<TextField*>(child.get())) {
            ChangeLang_TextField(*field, language);
        } else {
            // A child that is no container becomes null here, and the check at the top ends the
            // recursion.
            ChangeLanguage(dynamic_cast<Container*>(child.get()), language);
        }
    }
}

void CLanguageContnesManager::ChangeLang_TextField(TextField& field, std::string_view language,
                                                   std::string_view id) const {
    const SLanguageInfo* info = GetInfo(id.empty() ? field.name() : id, language);
    if (!info) return;
    // Only this font name changes the field's font; the size and boldness of the entry aren't
    // applied.
    if (info->fontname == "tai_regular") field.font("CFont");
    field.text(info->text);
}

void CLanguageContnesManager::ChangeLang_SimpleButton(Button& button, std::string_view language,
                                                      std::string_view id) const {
    if (const SLanguageInfo* info = GetInfo(id.empty() ? button.name() : id, language)) button.label().text(info->text);
}

void CLanguageContnesManager::ChangeLang_TextField3(TextField& field, const std::string& font, double size, bool bold,
                                                    const std::string& text) {
    // Boldness is part of the font's name: "CFont" becomes "CFontbold".
    field.font((font.empty() ? std::string(SDefine::DEFAULT_DEVICEFONTNAME) : font) + (bold ? "bold" : ""));
    if (size != 0) field.size(size);
    field.markup(true);
    field.text(text);
}

}  // namespace marovell
