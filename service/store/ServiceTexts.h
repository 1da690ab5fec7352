#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// What players read of the practice service, in their language: the texts of assets/practice/service.texts, by number.
class ServiceTexts {
public:
    // By the names of the gaps that they fill, such as AMOUNT for "#AMOUNT#".
    using Values = std::vector<std::pair<std::string_view, std::string>>;

    static std::string in(std::string_view language, int number, const Values& values = {});
    static std::string inAllLanguages(int number, const Values& values = {});  // as PlatformServer::announce takes it

    // The first of a list such as "fr-CH,fr;q=0.9,en;q=0.8" that the game speaks, else English.
    static std::string preferred(std::string_view languages);

private:
    friend class World;
    ServiceTexts();

    static const std::vector<std::string>& find(int number);

    std::map<std::string, std::vector<std::string>, std::less<>> m_texts;  // in the order of the languages
};

}  // namespace marovell
