#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/World.h"
#include "resources/text/CSV.h"

namespace marovell {

// The texts of the screens by their numbers, in the player's language.
class LocalizedText : public Owner {
public:
    static constexpr std::string_view CURRENT_LOCALE = "current_locale";  // where the player's choice is kept

    static LocalizedText& GetInstance() { return World::current().single<LocalizedText>(); }

    // Reads a table in place of the one before, which is forgotten at once. The locale, such as "ko", chooses a column;
    // without such a column the texts are English. A failure is told with a message.
    void Load(const std::string& csvFileName, const std::string& locale, Task complete = {},
              Callback<void(const std::string&)> fail = {});

    // A key that isn't in the table is reported as an error, and answers itself.
    std::string Get(std::string_view key) const;

private:
    friend class World;
    LocalizedText() = default;

    void build(const CSV& table, const std::string& csvFileName);
    void onDispose() override;

    using Texts = std::map<std::string, std::string, std::less<>>;

    bool m_loaded = false;
    std::string m_locale;
    Texts m_defaultTextMap, m_localizedTextMap;
    std::shared_ptr<CSV> m_table;  // while it is read
};

// The text of a number, for short.
inline std::string localized(int key) {
    return LocalizedText::GetInstance().Get(std::to_string(key));
}

// With its mark, before which only the French leave a blank.
inline std::string exclaimed(const std::string& sentence) {
    constexpr int exclamationMark = 1607;
    return sentence + localized(exclamationMark);
}

}  // namespace marovell
