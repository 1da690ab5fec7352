/*
 * Runs the Python schema compiler on small schemas and compares what it prints on its error
 * stream. compile writes the text to a temporary folder, starts the tool through a shell and
 * returns its complaints, which are empty for an accepted schema. The test goes through a table of
 * schemas and expects one line with the place and the problem for the bad ones.
 */
#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

#include "platform/storage/ProjectFolders.h"
#include "support/TemporaryFolder.h"

namespace marovell {
namespace {

// What the compiler of schema files says to one that reads so.
std::string compile(const std::string& schema) {
    const TemporaryFolder folder;
    // The unnamed stream closes at the end of this statement, so the file is complete before the
    // tool reads it.
    std::ofstream(folder.path / "a.schema") << schema;
    // The order of the redirections matters: errors go to the pipe first, then normal output is
    // dropped. Running inside the folder keeps the reported path to a.schema.
    const std::string command = "cd '" + folder.path.string() + "' && python3 '" +
                                projectFile("tools/messages.py").string() + "' out a.schema 2>&1 1>/dev/null";
    std::FILE* const output = popen(command.c_str(), "r");
    std::string text;
    // An int can tell EOF from a byte of 0xFF, which a char could not.
    for (int letter; (letter = std::fgetc(output)) != EOF;) text += static_cast<char>(letter);
    // A failing exit status and a complaint must come together; one without the other fails the
    // calling test.
    EXPECT_EQ(pclose(output) != 0, !text.empty());
    return text;
}

TEST(Schema, MistakesAreOneLineThatNamesThePlace) {
    const std::pair<std::string, std::string> mistakes[] = {
        {"", ""},
        {"namespace A\nmessage M 1\n  a int32 # fine\n  b list of string optional 7\n", ""},
        {"namespace A\nconstants C\n  a = -1\n  b = \"text\"\n", ""},
        {"namespace A\nconstants C\n  a int32\n", "3: a constant is `NAME = NUMBER` or `NAME = \"TEXT\"`: a int32"},
        {"message M 1\n", "1: the namespace comes first"},
        {"namespace A\n  a int32\n", "2: a field before the first message or record"},
        {"namespace A\nmessage M\n", "2: neither `message NAME ID`, `record NAME ID` nor `namespace NAME`: message M"},
        {"namespace A\nmessage M 1\n  a\n", "3: a field is `name kind`, then perhaps `secret` and `optional KEY`: a"},
        {"namespace A\nmessage M 1\n  a int33\n", "3: unknown kind int33"},
        {"namespace A\nmessage M 1\n  a int32\n\n  a string\n", "5: M already has a field a"},
        {"namespace A\nmessage M 1\nrecord N 1\n", "3: 1 is already taken at a.schema:2"},
        {"namespace A\nmessage M 1\nrecord M 2\n", "3: A::M is already taken at a.schema:2"},
        {"namespace A\nmessage M 4294967296\n", "2: the id 4294967296 has more than 32 bits"},
        {"namespace A\nrecord M 1\n  n list of N\nrecord N 2\n  m M\n", "2: M holds itself"},
        {"namespace A\nmessage M 1\n  a int32 optional 1\n  b int32\n", "4: optional fields come last"},
        {"namespace A\nmessage M 1\n  a int32 optional 8192\n", "3: the key 8192 is above 8191"},
        {"namespace A\nmessage M 1\n  a int32 optional 1\n  b bool optional 1\n",
         "4: M already has an optional field with the key 1"},
        {"namespace A\nmessage M 1\n  a list of string secret\n", "3: only a string or a number can be secret"},
        {"namespace A\nmessage M 1\n  strRoomPwd string\n", "3: strRoomPwd must be secret"},
        {"namespace A\nmessage M 1\n  linktoken string\n", "3: linktoken must be secret"},
        {"namespace A\nmessage M 1\n  a list of bool\n", "3: there are no lists of bool"},
        {"namespace A\nrecord R 1\nnamespace B\nrecord R 2\nnamespace C\nmessage M 3\n  r R\n",
         "7: R can be A::R or B::R"},
    };
    for (const auto& [schema, problem] : mistakes) {
        EXPECT_EQ(compile(schema), problem.empty() ? "" : "a.schema:" + problem + "\n") << schema;
    }
}

}  // namespace
}  // namespace marovell
