#include <gtest/gtest.h>

#include <filesystem>

#include "driver/Script.h"
#include "platform/storage/ProjectFolders.h"

namespace marovell {
namespace {

std::set<std::string> scriptNames() {
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(projectFile("scripts"))) {
        if (file.path().extension() == ".txt") names.insert(file.path().stem());
    }
    return names;
}

std::string testName(const testing::TestParamInfo<std::string>& script) {
    std::string name = script.param;
    std::ranges::replace(name, '-', '_');
    return name;
}

struct Scripts : testing::TestWithParam<std::string> {};

TEST_P(Scripts, ReachesItsEnd) {
    Script().playFile(GetParam());
}

INSTANTIATE_TEST_SUITE_P(Each, Scripts, testing::ValuesIn(scriptNames()), testName);

}  // namespace
}  // namespace marovell
