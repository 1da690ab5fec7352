#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/World.h"
#include "platform/storage/FileBytes.h"
#include "resources/loading/Content.h"

namespace marovell {

class Button;
class Container;
class TextField;

// A text of a screen or dialog in one language.
struct SLanguageInfo {
    std::string id;        // of its group and itself: "dialog_profile_string_besthand"
    std::string langtype;  // "eng"
    std::string fontname;
    int size = 0;
    std::string text;
    std::string groupid;
    bool bold = false;
};

struct SFontData {
    std::string name;
    FileBytes file;
};

// The texts of screens and dialogs by name. English ones stand in for those that a language lacks; of the others one
// language is kept at a time, or several that complete each other.
class CLanguageContnesManager {
public:
    using Texts = std::map<std::string, SLanguageInfo, std::less<>>;

    static CLanguageContnesManager& getInstance() { return World::current().single<CLanguageContnesManager>(); }

    // Takes a file of a language: its library of numbered texts first, then those that name texts.
    void AddXML(const pugi::xml_document* document, std::string_view language);

    // In a language, or in the one that the player has chosen; nothing when there is no such text.
    const SLanguageInfo* GetInfo(std::string_view id, std::string_view language = {}) const;

    // Forgets the numbered texts of all languages but English.
    void ClearLibrary() { m_aCurrentLangLib.clear(); }
    const Texts& gs_aCurrentContensList() const { return m_aCurrentContensList; }

    // Adds a font for all texts under its name.
    void AddFont(const std::string& name, FileBytes file);
    std::optional<FileBytes> GetFont(std::string_view name) const;  // nothing when it wasn't added here

    // Give nodes the texts that are named like them, or a text of another name. What has no text stays as it is.
    void ChangeLanguage(Container* container, std::string_view language = {}) const;
    void ChangeLang_TextField(TextField& field, std::string_view language = {}, std::string_view id = {}) const;
    void ChangeLang_SimpleButton(Button& button, std::string_view language = {}, std::string_view id = {}) const;

    // Brings a text of a language file into the form in which it is shown: each text of the first list is replaced by
    // that of the second.
    static std::string optimizing(std::string text);
    static constexpr std::array<std::string_view, 7> gs_aStringList = {"\r\n", "\t", "%26", "%3C", "%3E", "%2C", "%22"};
    static constexpr std::array<std::string_view, 7> gs_aReplacedList = {"\n", "", "&", "<", ">", ",", "\""};

    // Nobody here calls these.
    bool IsContends(std::string_view id, std::string_view language) const;  // in that language itself
    void DeleteElementToGroupId(std::string_view group);                    // of the English texts
    void LogToAll() const;
    // Shows a text with markup. Without a font it is the device's; a size of 0 changes nothing.
    static void ChangeLang_TextField3(TextField& field, const std::string& font, double size, bool bold = false,
                                      const std::string& text = {});

private:
    friend class World;
    CLanguageContnesManager() = default;

    using Library = std::map<int, std::string>;

    std::string numberedText(int index, bool english) const;
    static void log(const char* list, const Texts& texts);

    Texts m_aDefaultContensList;  // English
    Texts m_aCurrentContensList;  // all others
    Library m_aDefaultLangLib;
    Library m_aCurrentLangLib;
    std::vector<SFontData> m_vFontList;
};

}  // namespace marovell
