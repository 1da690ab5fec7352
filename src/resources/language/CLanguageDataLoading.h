#pragma once

#include <string>

#include "platform/Owner.h"

namespace marovell {

struct LoaderFile;

// Changes the language of the running game. English is always there; of another one it first loads the texts and fonts,
// which are a group of the first resource list. Then the table that is played is told to read its texts again.
class CLanguageDataLoading : public Owner {
public:
    // Nobody here calls this.
    void Loading(const std::string& language);

private:
    void load(const std::string& language);
    void keep(LoaderFile& file);
    void LoadCompleteNextProcess(const std::string& language);
    void sendChangeLanguageMessage(std::string language);
};

}  // namespace marovell
