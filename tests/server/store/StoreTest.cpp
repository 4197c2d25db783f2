/*
 * These tests follow a store through upgrades, newer and damaged files, locks, a long log and slow
 * queries, and also cover the server's certificates and logins. Old worlds are kept as SQL text:
 * ReadWorlds loads them, Make turns one into a database of its version, and after the migration
 * the tables are turned into text again and compared. WriteChanges produces the same format, so
 * its output can extend the file of worlds. Most other tests start the server on a folder, change
 * its files or its clock, and start it again.
 */
#include "server/store/Store.h"

#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "base/core/Text.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Certificate.h"
#include "server/foundation/Worlds.h"
#include "server/quests/QuestBook.h"
#include "server/store/Migrations.h"
#include "server/store/StoredTables.h"
#include "server/tables/Manager.h"
#include "server/training/MentalTraining.h"
#include "server/training/Training.h"
#include "support/StoredWorld.h"

#include <algorithm>
#include <cstring>
#include <fstream>
#include <future>
#include <openssl/pem.h>
#include <openssl/x509.h>
#include <set>
#include <thread>

namespace tolvex::server {

namespace {

using Tables = std::map<std::string, std::string>;

// The same small world, as each version of the store saved it. For each version, Worlds.sql contains only the tables
// that changed.
std::vector<Tables> ReadWorlds() {
    std::vector<Tables> worlds;
    // The text that the following lines belong to. After a line with a version it still points
    // into the world before, so a line with a table's name has to come ahead of any statements.
    std::string* table = nullptr;
    std::ifstream file(InSource("tests/server/store/Worlds.sql"));
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("-- version "))
            worlds.push_back(worlds.empty() ? Tables() : worlds.back());
        else if (line.starts_with("-- "))
            (table = &worlds.back()[line.substr(3)])->clear();
        else
            *table += line + "\n";
    return worlds;
}

// The reverse of ReadWorlds for one version. A table that is gone gets just its name, and one
// whose text was already empty isn't mentioned again.
std::string WriteChanges(const Tables& before, const Tables& after) {
    std::string text;
    for (const auto& [table, rows] : before)
        if (!rows.empty() && !after.contains(table)) text += "-- " + table + "\n";
    for (const auto& [table, rows] : after)
        if (const auto known = before.find(table); known == before.end() || known->second != rows)
            text += "-- " + table + "\n" + rows;
    return text;
}

// Runs each line on its own, so a statement can't extend over several lines. The version is set
// last and tells the migration where to begin.
void Make(Database& store, const Tables& world, std::size_t version) {
    for (const auto& [table, text] : world)
        for (const std::string_view line : Text::Split(text, '\n'))
            if (!line.empty()) store.Run(line);
    store.SetSchemaVersion(static_cast<int>(version));
}

struct StoreTest : StoredWorld {
    std::filesystem::path file = folder / "server.db";

    StoreTest() { makesOwnWorld = true; }
};

}

TEST_F(StoreTest, UpgradesAnOldFileAndAllReferencesToItsFighters) {
    {
        Database old(file);
        Make(old, ReadWorlds().front(), 0);
    }
    Open();
    EXPECT_FALSE(server->GetStore().WasEmpty());
    EXPECT_TRUE(std::filesystem::exists(folder / "server.db.0")) << "the backup exists";
    // Anyone who knows a login can play on its account.
    server->GetStore().GetDatabase().Run("PRAGMA wal_checkpoint(TRUNCATE)");
    // Searches the raw bytes, where remains of deleted rows would show up too. The log was moved
    // into the file first, so nothing is overlooked there. The login still works below, because
    // the store finds it by a digest.
    EXPECT_EQ(Files::Read(file).value().find("beginnerGuest"), std::string::npos);
    using enum std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(file).permissions(), owner_read | owner_write);
    EXPECT_EQ(std::filesystem::status(folder.Path()).permissions(), owner_all);
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(server->GetStore().FindAccount("beginnerGuest").value());
        EXPECT_EQ(player.Profile().ManagerName, "Gonzalo Jenkins");
        EXPECT_EQ(player.Profile().Gym, 1);
        const auto fighters = Roster::All(player);
        ASSERT_EQ(fighters.size(), 2U);
        EXPECT_GE(fighters[0]->Id, 1'000'000) << "lower IDs belong to story characters";
        EXPECT_EQ(fighters[0]->Info->FirstName, "Layla");
        EXPECT_EQ(fighters[0]->WeightClass, 3);
        EXPECT_EQ(fighters[0]->Skills.At(2), 11);
        EXPECT_EQ(fighters[1]->Skills.At(2), 5) << "untrained fighters get evenly spread points";
        EXPECT_EQ(fighters[1]->Abilities.At(2), 3);
        const auto& trainings = player.Get<TrainingState>().Trainings;
        ASSERT_EQ(trainings.size(), 1U);
        // The fighters get new ids in the upgrade, and a training refers to its fighter by id, so
        // it has to follow.
        EXPECT_EQ(trainings.front().FighterId, fighters[0]->Id);
        EXPECT_EQ(QuestBook(player).Find(101).value().QuestStatus, QuestStatus::InProgress);
        EXPECT_EQ(QuestBook(player).Done(QuestAction::TrainFighter).at(0).Count, 7);
    });
}

// Fails if a migration depends on rules or tables that have changed. It must then use FormerRules.
TEST_F(StoreTest, AWorldOfEachVersionBecomesTheSame) {
    const std::vector<Tables> worlds = ReadWorlds();
    // Holds lines without their table or order, because older worlds have fewer rows than the last
    // one. The loop below thus finds wrong lines, but not missing ones.
    std::set<std::string> expected;
    for (const auto& [table, text] : worlds.back())
        for (const std::string_view line : Text::Split(text, '\n'))
            expected.emplace(line);
    for (std::size_t version = 0; version < worlds.size(); ++version) {
        SCOPED_TRACE("from version " + std::to_string(version));
        Database store(":memory:");
        Make(store, worlds[version], version);
        BringUpToDate(store, folder / std::to_string(version));
        Tables now = TablesOf(store);
        now.erase("sqlite_sequence"); // later versions of the small world have more rows
        for (const auto& [table, text] : now)
            for (const std::string_view line : Text::Split(text, '\n'))
                EXPECT_TRUE(expected.contains(std::string(line))) << line;
        // The last world has to match exactly, in both directions. After a new migration it is one
        // version behind, and the message contains the text to add.
        if (version + 1 == worlds.size())
            EXPECT_EQ(WriteChanges(worlds.back(), now), "") << "Add this to Worlds.sql, below a line with its version.";
    }
}

TEST_F(StoreTest, LeavesAFileOfANewerVersionUnchanged) {
    Open();
    server.reset();
    Database(file).SetSchemaVersion(99);
    // Read after the temporary Database has closed, so its own change of the version is already in
    // these bytes and any difference is due to Open.
    const auto before = Files::Read(file);
    try {
        Open();
        FAIL();
    } catch (const StoreError& error) {
        EXPECT_EQ(error.Why(), StoreError::Cause::Newer);
    }
    EXPECT_EQ(Files::Read(file), before);
}

TEST_F(StoreTest, SetsADamagedFileAsideAndReportsIt) {
    EXPECT_NE(Open().Greeting().find(" | new world"), std::string::npos);
    AddManager("1Guest");
    EXPECT_EQ(Open().Greeting().find(" | "), std::string::npos);
    server.reset();

    // The first half stays as it was, so the file still begins like a database and the damage lies
    // further in.
    std::string bytes = Files::Read(file).value();
    const std::size_t middle = bytes.size() / 2;
    std::ranges::fill(bytes.begin() + static_cast<std::ptrdiff_t>(middle), bytes.end(), '\x17');
    Files::Write(file, bytes);
    const std::string greeting = Open().Greeting();
    const auto place = greeting.find("damaged: ");
    ASSERT_NE(place, std::string::npos) << greeting;
    // The name starts after the 9 characters of "damaged: " and extends to the end of the
    // greeting, so nothing may follow it there.
    EXPECT_EQ(Files::Read(folder / greeting.substr(place + 9)), bytes) << "nothing is deleted";
}

TEST_F(StoreTest, FindsTextsThatTheDiskHasChanged) {
    Database store(folder / "texts.db");
    store.Run("CREATE TABLE names (json TEXT)");
    // Replaces the row each time, so the result depends on this text alone.
    const auto isWhole = [&](const std::string& text) {
        store.Run("DELETE FROM names");
        store.Run("INSERT INTO names VALUES (?)", text);
        try {
            store.Check();
            return true;
        } catch (const StoreError&) {
            return false;
        }
    };
    EXPECT_TRUE(isWhole(R"(["José"])"));
    // In UTF-8, the byte E9 starts a character of three bytes, but a quotation mark follows.
    // SQLite stores such a text without complaint, so it takes the check to find it.
    EXPECT_FALSE(isWhole("[\"Jos\xE9\"]")) << "no UTF-8";
}

// A backup, or the copying of the log, can hold the file for a moment.
TEST_F(StoreTest, WaitsWhileSomethingElseUsesTheFile) {
    Open();
    std::promise<void> isHeld;
    // Declared after the promise, so at the end the thread is joined before the promise is
    // destroyed.
    std::jthread other([&] {
        Database same(file);
        same.InTransaction([&] {
            // Signalled from inside the transaction, so the other connection has already begun
            // when the manager is added. Waiting for a fixed time instead could miss it.
            isHeld.set_value();
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
        });
    });
    isHeld.get_future().wait();
    EXPECT_NO_THROW(AddManager("annGuest"));
}

TEST_F(StoreTest, CutsOffALongLogInSmallSteps) {
    constexpr std::uintmax_t megabyte = std::uintmax_t{1} << 20;
    Store store(file);
    Database& database = store.GetDatabase();
    const auto write = [&] { database.InTransaction([&] { database.Run("UPDATE clock SET Ahead = Ahead + 1"); }); };
    write();
    Database(file).Run("PRAGMA wal_checkpoint(RESTART)"); // the next transaction writes the log from its start
    const std::filesystem::path log = file.string() + "-wal";
    std::uintmax_t size = 100 * megabyte;
    // Makes the log long without writing 100 megabytes of changes.
    std::filesystem::resize_file(log, size);
    // From 100 to 64 megabytes in steps of at most 8 takes at least five transactions.
    while (size > 64 * megabyte) {
        write();
        const std::uintmax_t before = std::exchange(size, std::filesystem::file_size(log));
        // Also ends the test if the log no longer shrinks, as the loop would then never end, and
        // keeps the subtraction below from wrapping around.
        ASSERT_LT(size, before);
        ASSERT_LE(before - size, 8 * megabyte) << "players wait while the disk frees this";
    }
}

// Such a query is fast in a new world, and makes everybody wait after a year.
TEST_F(StoreTest, NoQueryReadsAllOfATableThatKeepsGrowing) {
    Open();
    const std::int64_t manager = AddManager("captainGuest");
    // More than a day passes, so the second start has daily work to catch up on, and its queries
    // are examined too.
    DeviceClock::Advance(TimeSpan::FromHours(26));
    Open();
    // Easy to recognize in the text of a query. If it appears there, it was written into the SQL
    // instead of being passed as a parameter, and each other value would make another statement.
    constexpr std::int32_t number = 7654321;
    for (const BaseOperation* operation : BaseOperation::All()) {
        const auto* handler = OperationTable::Find(operation->Code());
        if (!handler || operation->Code() == ExtendedOperationCode::ResetGameData) continue;
        const Description& type = operation->RequestType();
        const std::shared_ptr<void> request(type.Create(), [&](void* object) { type.Destroy(object); });
        // Each operation runs with the request as created and again with its numbers filled in,
        // since a handler can take another path for zeros.
        for (const bool hasNumbers : {false, true}) {
            for (const Member& member : type.Members())
                if (hasNumbers && (member.type->kind == Kind::Int32 || member.type->kind == Kind::Int64))
                    std::memcpy(member.In(request.get()), &number, sizeof(number));
            try {
                Transact([&](Transaction& tx) {
                    (*handler)(tx.PlayerOf(manager), ServerOperationMapper::ToDictionary(type, request.get()));
                });
            } catch (const std::exception&) {
                continue; // refused, but its queries count
            }
        }
    }
    Database& rows = server->GetStore().GetDatabase();
    // The texts are collected first, because explaining a query prepares further statements on the
    // same connection.
    std::vector<std::string> queries;
    for (auto known = rows.Query("SELECT sql FROM sqlite_stmt WHERE sql NOT LIKE 'PRAGMA%'"); known.Next();)
        queries.push_back(known.Text(0));
    // Shows that the handlers really got as far as the store. With few or no queries, the checks
    // below would pass without meaning anything.
    EXPECT_GT(queries.size(), 100U);
    for (const std::string& query : queries) {
        EXPECT_EQ(query.find(std::to_string(number)), query.npos) << query << "\nstays in memory for each number.";
        for (auto plan = rows.Query("EXPLAIN QUERY PLAN " + query); plan.Next();) {
            // The fourth column describes the step, as in "SCAN fights". The added space lets a
            // name at the end match too, while a longer name that begins the same doesn't.
            const std::string step = plan.Text(3) + " ";
            for (const char* table : {"fights", "records", "scores", "messages", "eventParticipants", "teamMatchups"})
                EXPECT_FALSE(step.starts_with("SCAN " + std::string(table) + " ")) << query;
            // The closing bracket means that the category is all that narrows the search, so it
            // would read every fight of that category.
            EXPECT_EQ(step.find("fightsBySubject (Category=?)"), step.npos) << query;
        }
    }
}

TEST_F(StoreTest, ReplacesDamagedCertificates) {
    Open();
    for (const char* name : {"certificate.pem", "certificate.key"}) {
        server.reset();
        // Looks like a file whose writing was cut off. It has 10 characters, so a size over 100
        // shows that it was replaced.
        Files::Write(folder / name, "-----BEGIN");
        Open();
        EXPECT_GT(Files::Read(folder / name).value().size(), 100U) << name;
    }
}

// The certificate of the first start, when the clock of the machine was years ahead.
TEST_F(StoreTest, ACertificateFromTheFutureIsReplacedByOneForAnyTime) {
    using Certificate = std::unique_ptr<X509, decltype(&X509_free)>;
    const std::string file = (folder / "certificate.pem").string();
    // The file is closed at the end of the statement that opens it, so the changed certificate is
    // completely written before the server starts again.
    const auto open = [](const std::string& name, const char* way) {
        return std::unique_ptr<std::FILE, decltype(&std::fclose)>(std::fopen(name.c_str(), way), std::fclose);
    };
    const auto read = [&] {
        return Certificate(PEM_read_X509(open(file, "r").get(), nullptr, nullptr, nullptr), X509_free);
    };
    Open();
    {
        const Certificate early = read();
        const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
            PEM_read_PrivateKey(open((folder / "certificate.key").string(), "r").get(), nullptr, nullptr, nullptr),
            EVP_PKEY_free);
        ASN1_TIME_set_string(X509_getm_notBefore(early.get()), "21000101000000Z");
        // The signature covers the dates, so the certificate has to be signed again after the
        // change. Otherwise it could be replaced for its signature and not for its date.
        ASSERT_GT(X509_sign(early.get(), key.get(), EVP_sha256()), 0);
        ASSERT_EQ(PEM_write_X509(open(file, "w").get(), early.get()), 1);
    }
    Open();
    // One day after the start of 1970, and late in 2169. The second product is too large for 32
    // bits, hence the LL.
    for (std::time_t time : {std::time_t{86400}, std::time_t{200LL * 365 * 86400}}) {
        // The result is 0 if a time can't be read, so both comparisons fail for a broken date as
        // well.
        EXPECT_LT(X509_cmp_time(X509_get0_notBefore(read().get()), &time), 0);
        EXPECT_GT(X509_cmp_time(X509_get0_notAfter(read().get()), &time), 0);
    }
}

TEST_F(StoreTest, GamesStillTrustAServerThatHasMoved) {
    const std::filesystem::path known = folder / "known.pem", key = folder / "known.key";
    EXPECT_EQ(EnsureCertificate(known, key, "192.168.1.20"), known);
    const std::string given = Files::Read(known).value();
    // The new address gets a certificate in another file, while the known one must stay the same
    // byte for byte, because games already have it.
    const std::string shown = EnsureCertificate(known, key, "192.168.1.99");
    EXPECT_EQ(Files::Read(known), given);

    const std::unique_ptr<BIO, decltype(&BIO_free)> file(BIO_new_file(shown.c_str(), "r"), BIO_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(
        PEM_read_bio_X509(file.get(), nullptr, nullptr, nullptr), X509_free);
    const std::unique_ptr<X509_STORE, decltype(&X509_STORE_free)> trusted(X509_STORE_new(), X509_STORE_free);
    // Plays the part of a game that knows nothing but the first certificate. The one shown at the
    // new address has to be vouched for by it.
    X509_STORE_load_file(trusted.get(), known.c_str());
    const std::unique_ptr<X509_STORE_CTX, decltype(&X509_STORE_CTX_free)> check(X509_STORE_CTX_new(),
                                                                                X509_STORE_CTX_free);
    X509_STORE_CTX_init(check.get(), trusted.get(), certificate.get(), nullptr);
    // Without this, the verification would ignore the address. It follows the initialization,
    // which sets up these parameters.
    X509_VERIFY_PARAM_set1_ip_asc(X509_STORE_CTX_get0_param(check.get()), "192.168.1.99");
    EXPECT_EQ(X509_verify_cert(check.get()), 1) << X509_verify_cert_error_string(X509_STORE_CTX_get_error(check.get()));
}

TEST_F(StoreTest, CapitalsInAnAddressLeadToTheSameAccount) {
    Open();
    Store& store = server->GetStore();
    Transact([&](Transaction&) {
        store.LinkLogin("Ada@Gym.exampleEmail", 7);
        EXPECT_EQ(store.FindAccount("ada@gym.exampleEmail"), 7);
        // Replaces the account of the first spelling instead of adding a second login, so both
        // spellings lead to 8.
        store.LinkLogin("ada@gym.exampleEmail", 8);
        EXPECT_EQ(store.FindAccount("Ada@Gym.exampleEmail"), 8);
        // Without the ending for an address, capitals count: two device ids that differ in them
        // are two logins.
        store.LinkLogin("SecretDeviceId", 9);
        EXPECT_EQ(store.FindAccount("secretDeviceId"), std::nullopt);

        // A row made from the address as it was typed, capitals included. A digest can't be turned
        // into that of another spelling, so the lower-case form finds nothing at first.
        const std::string earlier = KeptLogin::DigestOf("Bob@gym.exampleEmail");
        store.GetDatabase().Run("INSERT INTO logins VALUES (?, 10, ?, '')", earlier, LoginInfoKind::Email);
        EXPECT_EQ(store.FindAccount("Bob@gym.exampleEmail"), 10);
        EXPECT_EQ(store.FindAccount("bob@gym.exampleEmail"), std::nullopt) << "the store doesn't know the address";
        const AuthData bob{.LoginInfoKind = LoginInfoKind::Email, .LoginId = "Bob@gym.example"};
        // Entering supplies the address itself, so the login can be found in its old spelling and
        // is then known in lower case too.
        EXPECT_EQ(Worlds::Enter(store, bob, 0), 10);
        EXPECT_EQ(store.FindAccount("bob@gym.exampleEmail"), 10);
    });
}

}
