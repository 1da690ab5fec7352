#include <gtest/gtest.h>
#include <sys/stat.h>

#include "platform/storage/DiskFiles.h"
#include "platform/storage/MemoryFiles.h"
#include "platform/storage/Records.h"
#include "platform/storage/Vault.h"
#include "support/TemporaryFolder.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// Each test runs on the disk and in memory.
struct FilesTest : testing::TestWithParam<bool> {
    TestWorld world;
    TemporaryFolder folder;
    std::unique_ptr<Files> files = make();

    std::unique_ptr<Files> make() {
        if (GetParam()) return std::make_unique<DiskFiles>(folder.path / "cache", folder.path / "documents");
        return std::make_unique<MemoryFiles>();
    }

    // Runs a statement to its end.
    SqlResult run(Database& database, const std::string& statement, std::vector<SqlValue> values = {}) {
        std::optional<SqlResult> result;
        database.run(statement, std::move(values), {world, [&](const SqlResult& told) { result = told; }});
        EXPECT_FALSE(result) << "told before the turn";
        EXPECT_TRUE(world.loop.advanceUntil([&] { return result.has_value(); }));
        return result.value_or(SqlResult{});
    }
};

INSTANTIATE_TEST_SUITE_P(Both, FilesTest, testing::Bool(),
                         [](const auto& test) { return test.param ? "Disk" : "Memory"; });

TEST_P(FilesTest, KeepsAndReplacesAndRemovesFiles) {
    const Path file = files->documentsFolder / "pictures" / "me.png";
    EXPECT_FALSE(files->read(file));
    files->remove(file);
    const std::string content("a\0b\n", 4);
    EXPECT_TRUE(files->write(file, "something much longer, written before"));
    const FileBytes mapped = files->map(file).value();
    EXPECT_TRUE(files->write(file, content, true));
    EXPECT_EQ(std::string_view(mapped), "something much longer, written before");
    EXPECT_EQ(files->read(file), content);
    EXPECT_TRUE(files->exists(file));
    files->remove(file);
    EXPECT_FALSE(files->exists(file));
    EXPECT_FALSE(files->read(file));
    EXPECT_FALSE(files->map(file));
}

TEST_P(FilesTest, RecordsTakeNamesOfAnyKind) {
    const std::vector<std::string> names{"1234", "../../etc/passwd", "", "A/b", "a/b", std::string(5000, 'x')};
    Records records(*files, files->cacheFolder / "records");
    for (const auto& name : names) EXPECT_FALSE(records.read(name));
    for (const auto& name : names) EXPECT_TRUE(records.write(name, "of " + name));
    for (const auto& name : names) EXPECT_EQ(Records(*files, files->cacheFolder / "records").read(name), "of " + name);
}

TEST_P(FilesTest, DatabaseKeepsValuesAsTheyAreAndRunsOnAfterAnError) {
    const Path file = files->documentsFolder / "test.db";
    const std::string text = "'; drop table t; -- \"\u20ac";
    {
        const auto database = files->database(file);
        EXPECT_TRUE(run(*database, "create table t (name text, id integer, share real, none text)").ok());
        EXPECT_TRUE(run(*database, "insert into t values (?, ?, ?, ?)", {text, 9007199254740993, 0.1, nullptr}).ok());
        for (const char* wrong : {"insert into nowhere values (1)", "select ?", "select 1; select 2"}) {
            EXPECT_NE(run(*database, wrong).error, "") << wrong;
        }
    }
    const auto rows = run(*files->database(file), "select * from t").rows;
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0].text("name"), text);
    EXPECT_EQ(rows[0].integer("id"), 9007199254740993);
    EXPECT_EQ(rows[0].text("id"), "9007199254740993");
    EXPECT_EQ(rows[0].real("share"), 0.1);
    EXPECT_EQ(rows[0].text("none"), "");
    EXPECT_THROW(rows[0].text("other"), std::logic_error);
}

TEST_P(FilesTest, DatabaseFinishesInOrderWhatWasAskedOfItBeforeItEnds) {
    const Path file = files->documentsFolder / "test.db";
    std::string told;
    const auto database = files->database(file);
    const auto add = [&](const std::string& value) {
        database->run("insert into t values (?)", {value},
                      {world, [&told, value](const SqlResult&) { told += value; }});
    };
    run(*database, "create table t (value text)");
    add("a");
    add("b");
    database->run("select 1", {}, {world, [&](const SqlResult&) { add("d"); }});
    add("c");
    world.loop.advance(10ms);
    EXPECT_EQ(told, "abcd");

    add("e");
    database->dispose();
    add("too late");
    world.loop.advance(10ms);
    EXPECT_EQ(told, "abcd");
    std::string kept;
    for (const auto& row : run(*files->database(file), "select value from t order by rowid").rows) {
        kept += row.text("value");
    }
    EXPECT_EQ(kept, "abcde");
}

TEST_P(FilesTest, TellsWhenNothingCanBeWritten) {
    if (auto* memory = dynamic_cast<MemoryFiles*>(files.get())) {
        memory->broken = true;
    } else {
        files->write(files->documentsFolder, "a file where the folder should be");
    }
    EXPECT_FALSE(files->write(files->documentsFolder / "a", "b"));
    EXPECT_FALSE(run(*files->database(files->documentsFolder / "test.db"), "select 1").ok());
}

TEST(DiskFiles, AreOfTheUserAlone) {
    const TemporaryFolder folder;
    DiskFiles files(folder.path / "cache", folder.path / "documents");
    files.write(files.documentsFolder / "token", "secret");
    for (const Path& path : {files.documentsFolder, files.documentsFolder / "token"}) {
        struct stat facts {};
        ASSERT_EQ(::stat(path.c_str(), &facts), 0);
        EXPECT_EQ(facts.st_mode & 077, 0u) << path;
    }
}

// A secret service that a test unlocks and locks.
struct ScriptedSecretService : SecretService {
    std::optional<std::string> findOrKeep(const std::string& name, const std::string& fresh) override {
        if (!quick) return {};
        return secrets.try_emplace(name, fresh).first->second;
    }
    std::optional<std::string> find(const std::string& name) override {
        ++asked;
        const auto found = secrets.find(name);
        return found == secrets.end() ? std::nullopt : std::optional(found->second);
    }
    bool quick = true;
    int asked = 0;
    std::map<std::string, std::string> secrets;
};

TEST(Vault, OpensWhatItSealedInEarlierRunsWhereverTheKeyWas) {
    MemoryFiles files;
    ScriptedSecretService service;
    std::vector<std::string> sealed;
    for (const bool quick : {true, false, true}) {
        service.quick = quick;
        Vault vault(files, service);
        sealed.push_back(vault.seal("token"));
        EXPECT_EQ(sealed.back().find("token"), std::string::npos);
        for (const auto& text : sealed) EXPECT_EQ(vault.open(text), "token");
    }
    EXPECT_TRUE(files.exists("/documents/key"));
    service.asked = 0;
    EXPECT_EQ(Vault(files, service).open(sealed.back()), "token");
    EXPECT_EQ(service.asked, 0) << "asks the player for a key that is not needed";
}

TEST(Vault, KeepsItsKeyOnceThereIsRoomAgain) {
    MemoryFiles files;
    SecretService none;
    Vault vault(files, none);
    files.broken = true;
    vault.seal("lost with the run");
    files.broken = false;
    const std::string sealed = vault.seal("token");
    EXPECT_EQ(Vault(files, none).open(sealed), "token");
}

TEST(Vault, DoesNotOpenWhatItDidNotSeal) {
    MemoryFiles files, other;
    SecretService none;
    Vault vault(files, none);
    const std::string sealed = vault.seal("token");
    std::string changed = sealed;
    changed[changed.size() / 2] ^= 1;
    for (const std::string& text : {changed, Vault(other, none).seal("token"), sealed.substr(0, 20), std::string(),
                                    std::string("token"), std::string("F")}) {
        EXPECT_EQ(vault.open(text), std::nullopt) << text;
    }
}

}  // namespace
}  // namespace marovell
