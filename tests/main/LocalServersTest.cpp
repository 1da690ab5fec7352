/*
 * Writes a LocalServers to MemoryFiles and compares each field after reading it back, then checks
 * that unusable text is refused with a runtime_error instead of giving half-filled servers.
 */
#include "main/LocalServers.h"

#include <gtest/gtest.h>

#include "platform/storage/MemoryFiles.h"

namespace marovell {
namespace {

TEST(LocalServers, AreReadAsTheyWereWrittenOrNotAtAll) {
    MemoryFiles files;
    // The line break has to survive the trip through JSON.
    const LocalServers servers{"books", "two\nlines", {{"game.example:443", "127.0.0.1:8443"}}, "/key"};
    servers.write(files, "/servers.json");
    EXPECT_EQ(LocalServers::read(files, "/servers.json").id, servers.id);
    EXPECT_EQ(LocalServers::read(files, "/servers.json").authority, servers.authority);
    EXPECT_EQ(LocalServers::read(files, "/servers.json").addresses, servers.addresses);
    EXPECT_EQ(LocalServers::read(files, "/servers.json").storeKey, servers.storeKey);

    // The empty text is no JSON at all, the array and the empty object hold no fields, and the
    // last gives a number where an address belongs.
    for (const char* text : {"", "[]", "{}", R"({"addresses": {"game.example:443": 8443}})"}) {
        files.write("/servers.json", text);
        EXPECT_THROW(LocalServers::read(files, "/servers.json"), std::runtime_error) << text;
    }
}

}  // namespace
}  // namespace marovell
