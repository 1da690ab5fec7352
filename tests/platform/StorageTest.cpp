/*
 * Checks how files, records and databases are kept, with one set of tests for disk and memory,
 * then what concerns the disk alone, and last the Vault, which seals secrets with a key from a
 * keyring or a file. Databases answer through callbacks in a later turn of the loop, so the tests
 * advance their world to get a result. The Vault tests share one MemoryFiles and one scripted
 * keyring, and a new Vault over the same two plays the part of a later run.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "platform/storage/DiskFiles.h"
#include "platform/storage/MemoryFiles.h"
#include "platform/storage/Records.h"
#include "platform/storage/ScriptedSecretService.h"
#include "platform/storage/Vault.h"
#include "support/TemporaryFolder.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// Each test runs on the disk and in memory.
struct FilesTest : testing::TestWithParam<bool> {
    TestWorld world;
    // Has to stand before the files, because make() uses its path while the members are being
    // initialized.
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
    // Nothing has made the folder "pictures" yet, so write must do it. Reading or removing a file
    // that isn't there is no error.
    const Path file = files->documentsFolder / "pictures" / "me.png";
    EXPECT_FALSE(files->read(file));
    files->remove(file);
    // The length is given because the text has a zero byte inside, at which a plain literal would
    // end after "a".
    const std::string content("a\0b\n", 4);
    EXPECT_TRUE(files->write(file, "something much longer, written before"));
    // The mapping must go on showing the old bytes after the file is replaced, so write may not
    // change them in place.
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
    // Used directly as paths, these would leave the folder, name no file, fall together on a disk
    // that ignores case, or be too long for a file name.
    const std::vector<std::string> names{"1234", "../../etc/passwd", "", "A/b", "a/b", std::string(5000, 'x')};
    Records records(*files, files->cacheFolder / "records");
    for (const auto& name : names) EXPECT_FALSE(records.read(name));
    for (const auto& name : names) EXPECT_TRUE(records.write(name, "of " + name));
    // Reads through a new Records, so the way from a name to its file can't depend on anything an
    // object remembers. The content repeats the name, which shows if two names share a file.
    for (const auto& name : names) EXPECT_EQ(Records(*files, files->cacheFolder / "records").read(name), "of " + name);
}

TEST_P(FilesTest, DatabaseKeepsValuesAsTheyAreAndRunsOnAfterAnError) {
    const Path file = files->documentsFolder / "test.db";
    // Quotes, a statement and a comment mark must stay plain text, as a bound value is never read
    // as SQL.
    const std::string text = "'; drop table t; -- \"\u20ac";
    {
        const auto database = files->database(file);
        EXPECT_TRUE(run(*database, "create table t (name text, id integer, share real, none text)").ok());
        // The integer is 2^53 + 1, the first that a double can't hold; on a way through a double
        // it would come back ending in 2.
        EXPECT_TRUE(run(*database, "insert into t values (?, ?, ?, ?)", {text, 9007199254740993, 0.1, nullptr}).ok());
        // An unknown table, a parameter without a value and two statements in one: each must be
        // answered with an error, and the database must stay usable.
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
    // A null reads as empty text, but asking for a column that the result doesn't have throws.
    EXPECT_THROW(rows[0].text("other"), std::logic_error);
}

TEST_P(FilesTest, DatabaseFinishesInOrderWhatWasAskedOfItBeforeItEnds) {
    const Path file = files->documentsFolder / "test.db";
    std::string told;
    const auto database = files->database(file);
    const auto add = [&](const std::string& value) {
        // The callback takes its own copy of the value, as it runs after this call has returned.
        database->run("insert into t values (?)", {value},
                      {world, [&told, value](const SqlResult&) { told += value; }});
    };
    run(*database, "create table t (value text)");
    add("a");
    add("b");
    // Its answer asks for "d" when "c" is already in the queue, so the order is a, b, c, d.
    database->run("select 1", {}, {world, [&](const SqlResult&) { add("d"); }});
    add("c");
    world.loop.advance(10ms);
    EXPECT_EQ(told, "abcd");

    add("e");
    // "e" was asked for before the end, so it is still written, though its callback is no longer
    // called. What is asked afterwards is neither written nor told.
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
        // With a file at the folder's place, no path below it can be made.
        files->write(files->documentsFolder, "a file where the folder should be");
    }
    EXPECT_FALSE(files->write(files->documentsFolder / "a", "b"));
    // Even a statement that needs no table fails, and the failure comes as a result, not as an
    // exception.
    EXPECT_FALSE(run(*files->database(files->documentsFolder / "test.db"), "select 1").ok());
}

TEST(DiskFiles, AreOfTheUserAlone) {
    const TemporaryFolder folder;
    DiskFiles files(folder.path / "cache", folder.path / "documents");
    files.write(files.documentsFolder / "token", "secret");
    for (const Path& path : {files.documentsFolder, files.documentsFolder / "token"}) {
        struct stat facts{};
        ASSERT_EQ(::stat(path.c_str(), &facts), 0);
        // The mask keeps the rights of the group and of others: 0600 and 0700 give 0, while 0644
        // would leave 044.
        EXPECT_EQ(facts.st_mode & 077, 0u) << path;
    }
}

TEST(DiskFiles, BeginADatabaseAnewThatIsNone) {
    const TemporaryFolder folder;
    DiskFiles files(folder.path / "cache", folder.path / "documents");
    const Path file = files.documentsFolder / "test.db";
    TestWorld world;
    const auto write = [&](const char* statement) {
        // Not empty at first, so an answer that never comes isn't taken for success.
        std::string error = "no answer";
        const auto database = files.database(file);
        database->run(statement, {}, {world, [&](const SqlResult& result) { error = result.error; }});
        world.loop.advance(1ms);
        return error;
    };
    // The text has 18000 characters, so the file is much longer than the 5000 bytes it is cut to
    // below.
    EXPECT_EQ(write("create table t as select hex(zeroblob(9000)) as text"), "");
    EXPECT_EQ(write("select * from t"), "");
    const std::string whole = files.read(file).value();
    // One content is no database at all; the other begins like a real one and breaks off.
    for (const std::string& damaged : {std::string(5000, '?'), whole.substr(0, 5000)}) {
        files.write(file, damaged);
        // This succeeds only if the table from before is gone, which shows that the database was
        // begun anew.
        EXPECT_EQ(write("create table t (text text)"), "");
    }
    // The damaged content is put aside rather than lost, under a number that goes up so that the
    // second doesn't replace the first.
    EXPECT_EQ(files.read(file.string() + ".damaged-1"), std::string(5000, '?'));
    EXPECT_EQ(files.read(file.string() + ".damaged-2"), whole.substr(0, 5000));
}

TEST(DiskFiles, TellWhichDatabaseHasFailed) {
    const TemporaryFolder folder;
    DiskFiles files(folder.path / "cache", folder.path / "documents");
    const Path file = files.documentsFolder / "test.db";
    files.write(file, std::string(5000, '?'));
    try {
        files.sqlite(file)->run("pragma journal_mode = wal");
        FAIL();
    } catch (const std::runtime_error& error) {
        // The path comes first, since the message of SQLite alone doesn't say which file it means.
        EXPECT_THAT(error.what(), testing::StartsWith(file.string() + ": file is not a database"));
    }
}

struct VaultTest : testing::Test {
    // As the program does it at its start: what it can't read it asks for.
    Opened read(const char* file) { return Vault(files, keyring).read(file, true); }

    MemoryFiles files;
    ScriptedSecretService keyring;
};

TEST_F(VaultTest, OpensWhatItSealedInEarlierRunsWhereverTheKeyWas) {
    for (const bool isOpen : {true, false, true}) {
        keyring.isOpen = isOpen;
        Vault vault(files, keyring);
        vault.prepare();
        // Names the file after whether a key file was there and whether the keyring was open. The
        // third round has both and writes "/11", which is read again below.
        const std::string file = "/" + std::to_string(files.exists("/documents/key")) + std::to_string(isOpen);
        EXPECT_TRUE(vault.write(file, "token"));
        EXPECT_EQ(files.read(file)->find("token"), std::string::npos);
        EXPECT_EQ(read(file.c_str()).secret, "token");
    }
    keyring.questions = 0;
    EXPECT_EQ(read("/11").secret, "token");
    EXPECT_EQ(keyring.questions, 0) << "asks the player for a key that is not needed";
}

TEST_F(VaultTest, TellsWhatIsClosedFromWhatIsMissing) {
    EXPECT_EQ(read("/token").state, Opened::nothing);
    keyring.isOpen = true;
    Vault vault(files, keyring);
    vault.prepare();
    vault.write("/token", "secret");

    keyring.isOpen = false;
    EXPECT_EQ(read("/token").state, Opened::closed);
    // Distinguishes a keyring that can still be unlocked from damaged content, where unlocking
    // wouldn't help and isLocked is false.
    EXPECT_TRUE(read("/token").isLocked);
    EXPECT_EQ(Vault(files, keyring).read("/token", false).state, Opened::closed);
    keyring.playerUnlocks = true;
    // The player would unlock now, but false forbids asking, so the secret stays closed. The next
    // read may ask and gets it.
    EXPECT_EQ(Vault(files, keyring).read("/token", false).state, Opened::closed);
    EXPECT_EQ(read("/token").secret, "secret");

    const std::string sealed = files.read("/token").value();
    std::string changed = sealed;
    changed[changed.size() / 2] ^= 1;
    // A flipped bit, a cut, nothing at all, text that was never sealed and a byte too many in
    // front: each must read as closed and not as missing, because the file is there.
    for (const std::string& text :
         {changed, sealed.substr(0, 20), std::string(), std::string("secret"), 'F' + sealed}) {
        files.write("/token", text);
        EXPECT_EQ(read("/token").state, Opened::closed) << text;
        EXPECT_FALSE(read("/token").isLocked);
    }
}

TEST_F(VaultTest, NeverLosesAKey) {
    Vault vault(files, keyring);
    files.broken = true;
    // The failure must be told, and the same Vault must be able to write once the files work
    // again.
    EXPECT_FALSE(vault.write("/first", "token"));
    files.broken = false;
    EXPECT_TRUE(vault.write("/first", "token"));

    // The file is damaged for a while.
    const std::string key = files.read("/documents/key").value();
    files.write("/documents/key", "damaged" + key);
    EXPECT_EQ(read("/first").state, Opened::closed);
    // A key that can't be read doesn't stop new secrets from being sealed, but its bytes must stay
    // at the beginning of the file, as the check below demands.
    EXPECT_TRUE(vault.write("/second", "token"));
    EXPECT_EQ(read("/second").secret, "token");
    EXPECT_TRUE(files.read("/documents/key")->starts_with("damaged" + key));
    // Takes away the seven letters of "damaged". The old key is readable again, and the secrets
    // sealed before and during the damage must both open.
    files.write("/documents/key", files.read("/documents/key")->substr(7));
    EXPECT_EQ(read("/first").secret, "token");
    EXPECT_EQ(read("/second").secret, "token");
}

}  // namespace
}  // namespace marovell
