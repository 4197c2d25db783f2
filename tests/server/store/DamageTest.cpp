/*
 * These tests overwrite pages of a SQLite store or of its backups, open a Store on the file, which
 * runs the repair, and mostly compare its tables with those read before the damage. The fixture
 * builds one world for the whole process, keeps it in a static folder and copies it back for each
 * test and between the rounds of a test. Page numbers come from SQLite's own tables while the file
 * is whole, and the bytes are then written past SQLite. The rename at the end replaces the
 * system's function and shares a counter with the test that ends a repair halfway.
 */
#include "base/core/Files.h"
#include "base/core/RandomGenerator.h"
#include "server/fighters/Roster.h"
#include "server/gym/Gym.h"
#include "server/player/Wallet.h"
#include "server/store/Backup.h"
#include "server/store/Store.h"
#include "server/store/StoredTables.h"
#include "server/store/Table.h"
#include "server/tables/Manager.h"
#include "server/tables/TeamMember.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "support/StoredWorld.h"

#include <fcntl.h>
#include <fstream>
#include <functional>
#include <sys/wait.h>
#include <unistd.h>

namespace tolvex::server {

namespace {

namespace fs = std::filesystem;

// Damage multiplies page numbers by this to get a place in the file, so it has to equal the page
// size of the store. With another value, one fault would hit parts of two pages.
constexpr std::size_t pageSize = 4096;

struct Page {
    std::uintmax_t number = 0; // from 0
    std::string name;          // "leaf of fighters"
};

// The state of a page after a fault of the disk.
enum class Harm : std::uint8_t { Zeros, Chance };

// The program ends instead of the next renaming of a file after this many. Between two of them, a repair is at another
// step.
int renamingsLeft = -1;

struct DamageTest : StoredWorld {
    fs::path file = folder / "server.db";
    std::int64_t manager = 0;
    // The seed is fixed and each test has its own fixture, so a test that fails hits the same
    // places with the same bytes when it runs again.
    RandomGenerator dice{1};

    DamageTest() { Renew(); }

    // Sets up the world of an advanced player with two backups, and a change since. The first test creates it.
    void Renew() {
        // Both outlive the fixture. A veteran of 0 means that the world doesn't exist yet, so
        // whichever test runs first builds it and the later ones only copy files.
        static const TempFolder made;
        static std::int64_t veteran = 0;
        // The server has to let go of its files before they are deleted and replaced below.
        // Afterwards no server is open, so a test calls Open or creates a Store itself.
        server.reset();
        const auto replace = [](const fs::path& from, const fs::path& to) {
            // Everything goes first, because copying alone would leave the log of the previous
            // state beside the new file, and SQLite would read the two together.
            for (const auto& entry : fs::directory_iterator(to))
                fs::remove_all(entry.path());
            fs::copy(from, to, fs::copy_options::recursive);
        };
        if (veteran == 0) {
            Open();
            veteran = AddManager("veteranGuest");
            MakeCopy();
            Open();
            MakeCopy();
            // This comes after both copies, so neither of them contains it. A repair that merely
            // went back to a copy would lose the new name, and the comparison of the worlds would
            // fail.
            Transact([&](Transaction& tx) {
                tx.PlayerOf(veteran).Profile().GymName = "Renamed today";
                tx.Change<Fighter>(Table::FirstComputedId + 1); // the gladiator of a server-made manager
                // Both have applied to team 1 without being members. WithoutABackupTheCareerGoesOn
                // checks that the repair doesn't turn an application into a membership.
                for (const std::int64_t id : {veteran, tx.ReadFirst<Manager>("WHERE IsMadeUp AND TeamId = 0")->Id})
                    tx.Add(TeamMember{.TeamId = 1, .UserId = id, .Level = TeamMembershipLevel::Pending});
            });
            // Closing the last connection moves the log into the database, so the folder is copied
            // in a settled state.
            server.reset();
            replace(folder.Path(), made.Path());
        }
        manager = veteran;
        replace(made.Path(), folder.Path());
    }
    void MakeCopy() {
        server->GetStore().Copies().Keep();
        server->GetStore().Copies().Finish();
    }
    // The order is that of the directory, which says nothing about age. Tests that need the newer
    // or the older copy use Backup::Copies instead.
    std::vector<fs::path> Copies() const {
        std::vector<fs::path> copies;
        for (const auto& entry : fs::directory_iterator(folder / "backup"))
            if (entry.path().extension() == ".copy") copies.push_back(entry.path());
        return copies;
    }
    // Without the clock, which says how often the world was restored.
    std::map<std::string, std::string> World() const {
        // Opening a Store also repairs the file, so after a fault this gives the restored world
        // and not the damaged one.
        Store store(file);
        return World(store);
    }
    static std::map<std::string, std::string> World(Store& store) {
        auto tables = TablesOf(store.GetDatabase());
        tables.erase("clock");
        return tables;
    }

    // The first page of a table or index.
    std::uintmax_t PageOf(const std::string& name) const { return PageOf(name, file); }
    // SQLite counts pages from 1 and Damage from 0: a root page of 5 becomes 4, at byte 16384. In
    // a table of many pages the root leads to all others, so its loss hides every row. The
    // connection is closed on return, before anything writes to the file.
    static std::uintmax_t PageOf(const std::string& name, const fs::path& store) {
        Database whole(store);
        auto root = whole.Query("SELECT rootpage FROM sqlite_master WHERE name = ?", name);
        return root.Next() ? static_cast<std::uintmax_t>(root.Number(0)) - 1 : throw std::logic_error(name);
    }
    void Damage(const fs::path& store, std::uintmax_t page, Harm harm) {
        std::string bytes(pageSize, '\0');
        if (harm == Harm::Chance)
            for (char& byte : bytes)
                byte = static_cast<char>(dice.Next());
        // Opening for reading as well keeps the rest of the file, while writing alone would empty
        // it. Page 3, for example, replaces bytes 12288 to 16383.
        std::fstream stream(store, std::ios::in | std::ios::out | std::ios::binary);
        stream.seekp(static_cast<std::streamoff>(page * pageSize));
        stream << bytes;
    }
    void DamageCopies() {
        std::uintmax_t part = 2; // each at another place
        // With 300 pages in each of two copies, one loses page 150 and the other page 100, so each
        // still has what the other lacks.
        for (const fs::path& copy : Copies())
            Damage(copy, fs::file_size(copy) / pageSize / part++, Harm::Zeros);
    }
    void DamageAll(const fs::path& store) {
        for (std::uintmax_t page = 0; page < fs::file_size(store) / pageSize; ++page)
            Damage(store, page, Harm::Zeros);
    }
    // Zeros and random bytes take turns. The same page can be drawn twice, so the number of
    // damaged pages is at most the given one.
    void DamageAnywhere(const fs::path& store, int pages) {
        for (int i = 0; i < pages; ++i)
            Damage(store, dice.Next() % (fs::file_size(store) / pageSize), i % 2 == 0 ? Harm::Zeros : Harm::Chance);
    }
};

}

TEST_F(DamageTest, EachKindOfPageIsRestored) {
    const auto world = World();
    std::vector<std::pair<std::uintmax_t, std::string>> pages;
    {
        // dbstat has a row for each page. Overflow pages and those of the list of tables are
        // grouped by their own name, the others by type and by whether they belong to a table, as
        // in "leaf1" for tables and "leaf0" for indexes. With max, SQLite takes the other column
        // from the same row, so the name fits the page.
        Database whole(file);
        // The tables with long values also have pages for what doesn't fit into one.
        for (auto kinds =
                 whole.Query("SELECT max(pageno) - 1, pagetype || ' page of ' || name AS kind FROM dbstat"
                             " GROUP BY CASE WHEN pagetype = 'overflow' OR name = 'sqlite_schema' THEN kind"
                             " ELSE pagetype || (name IN (SELECT name FROM sqlite_master WHERE type = 'table'))"
                             " END");
             kinds.Next();)
            pages.emplace_back(static_cast<std::uintmax_t>(kinds.Number(0)), kinds.Text(1));
    }
    // Inner pages and leaves, each of tables and of indexes, make four groups. Overflow pages and
    // the list of tables add at least one each.
    EXPECT_GE(pages.size(), 6U);
    for (const auto& [page, name] : pages)
        for (const Harm harm : {Harm::Zeros, Harm::Chance}) {
            SCOPED_TRACE(name);
            Renew();
            Damage(file, page, harm);
            Store store(file);
            // Shows that the fault was noticed. Otherwise a damaged page that nothing reads would
            // pass as restored.
            EXPECT_NE(store.DamagedFile(), "");
            EXPECT_TRUE(World(store) == world);
        }
}

TEST_F(DamageTest, ADamagedStoreReplacesNoBackup) {
    Open();
    const auto world = World(server->GetStore());
    std::uintmax_t page = 0;
    // Overflow pages hold the rest of long values. The query ends with the loop, so no reading is
    // still open when the page is overwritten under the running server.
    for (auto last = server->GetStore().GetDatabase().Query("SELECT max(pageno) FROM dbstat WHERE name = 'fighters'"
                                                            " AND pagetype = 'overflow'");
         last.Next();)
        page = static_cast<std::uintmax_t>(last.Number(0)) - 1;
    const auto copies = Copies();
    Damage(file, page, Harm::Zeros);
    // The first attempt returns normally but leaves the list of copies as it was. The damage
    // reaches the caller as a StoreError on the next attempt.
    MakeCopy();
    EXPECT_EQ(Copies(), copies);
    EXPECT_THROW(MakeCopy(), StoreError) << "the server restarts and restores its world";
    server.reset();
    EXPECT_TRUE(World() == world);
}

// Each file still has what another one has lost.
TEST_F(DamageTest, AStoreAndItsBackupsRestoreEachOther) {
    const auto world = World();
    // The generator runs on from trial to trial, so each one draws other places, up to four in the
    // store and four in each copy.
    for (int trial = 0; trial < 5; ++trial) {
        SCOPED_TRACE(trial);
        Renew();
        for (const fs::path& copy : Copies())
            DamageAnywhere(copy, 4);
        DamageAnywhere(file, 4);
        Store store(file);
        EXPECT_TRUE(store.RestoredTo());
        EXPECT_TRUE(store.Lost().empty());
        EXPECT_TRUE(World(store) == world);
    }
}

// In each file, the damage of the next one lies outside the rows that are still missing.
TEST_F(DamageTest, FilesFillTheGapsOfEachOther) {
    const auto world = World();
    // The newest copy comes first, unlike in the fixture's own list.
    const auto copies = Backup::Copies(file);
    ASSERT_EQ(copies.size(), 2U);
    // Ordering by path puts the leaves in the order of their keys, so a percentage is a place
    // among the rows: with 50 leaves, 20 skips ten and hits the eleventh. It has to stay below
    // 100, or no leaf is left to find.
    const auto damageLeaves = [&](const fs::path& store, std::initializer_list<int> places) {
        for (const int percent : places) {
            std::uintmax_t page = 0;
            {
                // The block closes the connection before Damage writes to the same file.
                Database whole(store);
                const std::string leaves = "FROM dbstat WHERE name = 'fighters' AND pagetype = 'leaf'";
                auto leaf = whole.Query("SELECT pageno " + leaves + " ORDER BY path LIMIT 1 OFFSET (SELECT count(*) " +
                                            leaves + ") * ? / 100",
                                        percent);
                ASSERT_TRUE(leaf.Next());
                page = static_cast<std::uintmax_t>(leaf.Number(0)) - 1;
            }
            Damage(store, page, Harm::Zeros);
        }
    };
    // No place occurs twice: the older copy lacks rows at 20 percent, the newer one at 40 and 60,
    // the store at 10 and 90. A repair that used just one copy could still succeed here, but it
    // has to cope with gaps in every file.
    damageLeaves(copies[1], {20});
    damageLeaves(copies[0], {40, 60});
    damageLeaves(file, {10, 90});
    Store store(file);
    EXPECT_TRUE(store.Lost().empty());
    EXPECT_TRUE(World(store) == world);
}

TEST_F(DamageTest, KeepsAllRowsBetweenDamagedPages) {
    // Counts through a plain Database, which repairs nothing, so the result is what the file
    // itself contains.
    const auto count = [&] {
        Database whole(file);
        auto fighters = whole.Query("SELECT count(*) FROM fighters");
        return fighters.Next() ? fighters.Number(0) : 0;
    };
    fs::remove_all(folder / "backup");
    const std::int64_t before = count();
    std::vector<std::uintmax_t> pages;
    std::int64_t lost = 0;
    {
        Database whole(file);
        for (auto leaves =
                 whole.Query("SELECT pageno - 1, ncell FROM dbstat WHERE name = 'fighters' AND pagetype = 'leaf'"
                             " ORDER BY path");
             leaves.Next();) {
            pages.push_back(static_cast<std::uintmax_t>(leaves.Number(0)));
            // The size is taken after adding, so this counts the leaves with the indexes 0, 10, 20
            // and so on, the same ones that are damaged below. In a leaf of a table, each cell is
            // one row.
            if (pages.size() % 10 == 1) lost += leaves.Number(1);
        }
    }
    // With at least 21 leaves, three or more are damaged and nine whole ones lie between two of
    // them. These have to survive although no path through the damaged ones leads to them.
    ASSERT_GT(pages.size(), 20U);
    for (std::size_t i = 0; i < pages.size(); i += 10)
        Damage(file, pages[i], Harm::Zeros);
    Store{file};
    EXPECT_EQ(count(), before - lost);
}

// As for a world from before there were backups. The server creates the lost data again from what is left, so that the
// career continues. The world continues too: no job may fail on the next day.
TEST_F(DamageTest, WithoutABackupTheCareerGoesOn) {
    // Returns the gym and the number of unlocks for comparison, and checks on each call that the
    // parts of the career agree. The call before any damage shows that the expectations hold for
    // the whole world too.
    const auto gym = [&] {
        std::pair<int, std::size_t> state;
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            state = {player.Profile().Gym, player.Get<AccountState>().Unlocks.size()};
            EXPECT_EQ(player.Get<GymState>().Current, state.first);
            EXPECT_NE(player.Profile().ManagerName, "");
            for (const auto* applicant : tx.ReadAll<TeamMember>("WHERE Level = ?", TeamMembershipLevel::Pending))
                EXPECT_EQ(tx.Read<Manager>(applicant->UserId)->TeamId, 0) << applicant->UserId << " has only applied";
            EXPECT_NE(player.Get<AccountState>().OnboardingCompletedTicks, 0);
        });
        return state;
    };
    Open();
    const auto before = gym();
    for (const char* table : {"logins", "managers", "parts", "fighters", "tournaments"}) {
        SCOPED_TRACE(table);
        Renew();
        fs::remove_all(folder / "backup");
        Damage(file, PageOf(table), Harm::Zeros);
        Open();
        EXPECT_TRUE(server->GetStore().RestoredTo());
        // Everything below uses this id, so the round ends here if the login no longer leads to
        // the player's account.
        ASSERT_EQ(server->GetStore().FindAccount("veteranGuest"), manager);
        EXPECT_NO_THROW(Ask(manager, Operations::UserInfoOp, {}));
        EXPECT_NO_THROW(Ask(manager, Operations::LoginBatchOp, {}));
        EXPECT_EQ(gym(), before);
        DeviceClock::Advance(TimeSpan::FromDays(1));
        CatchUp();
        // Called by hand after each table, and once more by the test framework at the end, so it
        // has to tolerate repeated calls.
        TearDown();
    }
}

// As when the player closes the game.
TEST_F(DamageTest, ARepairCanEndAtAnyStep) {
    const auto world = World();
    const auto damageStore = [&] { Damage(file, PageOf("fightersByOwner"), Harm::Zeros); };
    const auto loseStore = [&] { fs::remove(file); };
    for (const auto& harm : {std::function<void()>(damageStore), std::function<void()>(loseStore)}) {
        int steps = 0;
        // Round 0 ends the repair at its first renaming, round 3 lets three through and ends it at
        // the fourth. Once a round has no renaming left to stop, the child exits with 0 and the
        // loop is over.
        for (bool isOver = false; !isOver; ++steps) {
            SCOPED_TRACE("step " + std::to_string(steps));
            Renew();
            harm();
            DamageCopies();
            // The child gets its own copy of the counter. In the parent it stays at -1, so the
            // Store below can finish what the child has left.
            const pid_t starting = fork();
            if (starting == 0) {
                renamingsLeft = steps;
                Store{file};
                // Ends the child without running destructors of static objects or the remaining
                // tests, so it doesn't touch the folders that the parent still uses.
                _exit(0);
            }
            int status = 0;
            waitpid(starting, &status, 0);
            isOver = status == 0;
            Store store(file);
            EXPECT_TRUE(store.RestoredTo());
            EXPECT_TRUE(store.Lost().empty());
            EXPECT_TRUE(World(store) == world);
        }
        // The last round is the one that isn't stopped, so 4 rounds mean that the repair renames
        // at least three files.
        EXPECT_GE(steps, 4);
    }
}

// As after a full disk. The copies are sound, but older than everything that can still be read.
TEST_F(DamageTest, AStoreIsNotReplacedByAnOlderCopy) {
    const auto world = World();
    // Page 0 contains the file's header and the start of the list of tables. The other pages are
    // looked up before the first fault, because PageOf needs a readable file, and stay right
    // because Renew brings back the same file.
    for (const std::uintmax_t page : {std::uintmax_t{0}, PageOf("clock"), PageOf("fightersByOwner")}) {
        SCOPED_TRACE(page);
        Renew();
        Damage(file, page, Harm::Zeros);
        // Without the recorded changes, no copy can be brought up to the last state. The latest
        // changes then exist in the damaged store alone.
        for (const auto& entry : fs::directory_iterator(folder / "backup"))
            if (entry.path().extension() == ".changes") fs::remove(entry);
        Store store(file);
        EXPECT_GT(store.RestoredTo(), DateTime::UtcNow() - TimeSpan::FromDays(1));
        EXPECT_TRUE(store.Lost().empty());
        EXPECT_TRUE(World(store) == world);
    }
}

// After an update or a full disk, changes are missing between the two copies, so the older one doesn't lead to the last
// state. It is sound, but the newer one still has everything.
TEST_F(DamageTest, ADamagedCopyIsNotReplacedByAnOlderOne) {
    Open();
    Transact([&](Transaction& tx) { tx.PlayerOf(manager).Profile().GymName = "Renamed before the second copy"; });
    // Two copies exist already and two are expected below, so the oldest has made way. The new one
    // is then copies[0], and the one before it copies[1].
    MakeCopy();
    Transact([&](Transaction& tx) { tx.PlayerOf(manager).Profile().ManagerName = "Renamed since"; });
    const auto world = World(server->GetStore());
    server.reset();
    const auto copies = Backup::Copies(file);
    ASSERT_EQ(copies.size(), 2U);
    fs::remove(fs::path(copies[1]).replace_extension(".changes"));
    // An index repeats what its table contains, so this copy is damaged but has all its rows.
    Damage(copies[0], PageOf("fightersByStrength", copies[0]), Harm::Zeros);
    const TempFolder kept;
    fs::copy(folder.Path(), kept.Path(), fs::copy_options::recursive);
    const auto loseStore = [&] { fs::remove(file); };
    const auto damageStore = [&] { Damage(file, PageOf("managers"), Harm::Zeros); };
    for (const auto& harm : {std::function<void()>(loseStore), std::function<void()>(damageStore)}) {
        // Both rounds start from the prepared state and not from what the first repair has made of
        // it. Existing files have to be overwritten, since the first round leaves a store of the
        // same name.
        fs::copy(kept.Path(), folder.Path(), fs::copy_options::recursive | fs::copy_options::overwrite_existing);
        harm();
        Store store(file);
        EXPECT_TRUE(store.Lost().empty());
        EXPECT_TRUE(World(store) == world);
    }
}

// The changes since the last copy contain the whole wallet, and so replace the page that all copies have lost.
TEST_F(DamageTest, RecordedChangesReplaceALostWallet) {
    Open();
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Cash, 7}}); });
    const auto wallet = server->GetStore().ReadPart(manager, "WalletState");
    server.reset();
    fs::remove(file);
    // The place of the first "WalletState" among the bytes gives the page: one found at byte 20500
    // is on page 5. The text is searched for in each copy, as it needn't be at the same place.
    for (const fs::path& copy : Copies())
        Damage(copy, Files::Read(copy).value().find("WalletState") / pageSize, Harm::Zeros);
    EXPECT_EQ(Store(file).ReadPart(manager, "WalletState"), wallet);
}

// The store can't say how new it is.
TEST_F(DamageTest, DamagedCopiesAndTheChangesSinceReplaceAStoreOfZeros) {
    const auto world = World();
    DamageAll(file);
    DamageCopies();
    Store store(file);
    EXPECT_TRUE(store.Lost().empty());
    EXPECT_TRUE(World(store) == world);
}

// The player must hear of it even if they close the game before the new world is ready.
TEST_F(DamageTest, ANewWorldBeginsOnlyIfNothingCanBeRead) {
    const auto copies = Copies();
    fs::remove(file);
    for (const fs::path& copy : copies)
        DamageAll(copy);
    // This Store is closed without EndRepair, as when the game is closed early. The next one
    // therefore has to report the same name again, and only the one after EndRepair reports
    // nothing.
    const std::string damaged = Store(file).DamagedFile();
    EXPECT_TRUE(fs::exists(folder / damaged / copies.front().stem().concat(".damaged"))) << "nothing is deleted";
    {
        Store store(file);
        EXPECT_TRUE(store.WasEmpty());
        EXPECT_EQ(store.DamagedFile(), damaged);
        store.EndRepair();
    }
    EXPECT_EQ(Store(file).DamagedFile(), "");
}

TEST_F(DamageTest, ARepairThatFailsIsTriedAgain) {
    const auto world = World();
    for (const fs::path& copy : Copies())
        DamageAnywhere(copy, 1);
    DamageAnywhere(file, 1);
    const fs::path obstacle = folder / "server.db.new"; // stands for a full disk
    // The folder isn't empty, so neither a simple removal nor a renamed file can take its place.
    fs::create_directories(obstacle / "folder");
    EXPECT_ANY_THROW(Store{file});
    fs::remove_all(obstacle);
    // Succeeds only if the failed attempt has left the store and its copies usable for another
    // one.
    Store store(file);
    EXPECT_TRUE(store.RestoredTo());
    EXPECT_TRUE(World(store) == world);
}

// Without the features' part of the repair, players who have lost something can't log in.
TEST_F(DamageTest, ARepairIsOnlyOverWhenTheFeaturesHaveDoneTheirPart) {
    fs::remove_all(folder / "backup");
    Damage(file, PageOf("parts"), Harm::Zeros);
    // What is lost outlives this Store, because the server opened next has to know it to create it
    // again. The list stays readable during that run and is empty from the following start on.
    const auto lost = Store(file).Lost();
    EXPECT_FALSE(lost.empty());
    Open();
    EXPECT_EQ(server->GetStore().Lost(), lost);
    EXPECT_NO_THROW(Ask(manager, Operations::LoginBatchOp, {}));
    Open();
    EXPECT_TRUE(server->GetStore().Lost().empty());
}

TEST_F(DamageTest, AManagerWhoseOwnRowIsLostKeepsTheirFighters) {
    const auto fighters = [&] {
        return Transact([&](Transaction& tx) { return Roster::All(tx.PlayerOf(manager)).size(); });
    };
    Open();
    const std::size_t before = fighters();
    ASSERT_GT(before, 6U);
    server.reset();
    {
        Database store(file);
        // Deletes exact rows, where a damaged page would also take those of other managers.
        store.Run("DELETE FROM managers WHERE Id = ?", manager);
        store.Run("DELETE FROM parts WHERE account = ? AND name IN ('GymState', 'AccountState')", manager);
        // A new server-made manager must not get the player's id.
        store.Run("DELETE FROM managers WHERE Id = 1");
        store.Run("DELETE FROM fighters WHERE UserId = 1");
        // SQLite gives the next row the number after this one. If the player was 42 and the
        // highest manager left is 41, a new manager would become 42 and take over the fighters.
        store.Run("UPDATE sqlite_sequence SET seq = (SELECT max(Id) FROM managers) WHERE name = 'managers'");
        // Written by hand, this is the record of a repair that has lost accounts, so the next
        // start creates the missing parts again.
        store.Run("INSERT INTO parts VALUES (0, 'Lost', '[\"account\"]')");
    }
    Open();
    EXPECT_EQ(fighters(), before);
    EXPECT_NO_THROW(Ask(manager, Operations::LoginBatchOp, {}));
    Transact([&](Transaction& tx) {
        // The gym that is created again has to have room for all fighters that were kept.
        EXPECT_GE(Storage::GetGrid<GymTypeGSI>()->Get(tx.PlayerOf(manager).Profile().Gym)->GymTierGRSI()->MaxRoster,
                  before);
    });
}

// Without its list of tables, SQLite reads nothing of a file.
TEST_F(DamageTest, FindsTheTablesWhenTheirListIsDamaged) {
    const auto world = World();
    std::vector<std::uintmax_t> pages;
    {
        Database whole(file);
        for (auto list = whole.Query("SELECT pageno - 1 FROM dbstat WHERE name = 'sqlite_schema'"); list.Next();)
            pages.push_back(static_cast<std::uintmax_t>(list.Number(0)));
    }
    // A list of more than two pages has a root and several leaves, so both kinds are damaged in
    // turn.
    EXPECT_GT(pages.size(), 2U);
    for (const std::uintmax_t page : pages) {
        SCOPED_TRACE(page);
        Renew();
        fs::remove_all(folder / "backup");
        Damage(file, page, Harm::Zeros);
        Store store(file);
        // The rows are whole and just their list is gone, so nothing may count as lost even
        // without a backup.
        EXPECT_TRUE(store.Lost().empty());
        EXPECT_TRUE(World(store) == world);
    }
}

// A file that was cut off behind its managers, and one that can't be opened at all.
TEST_F(DamageTest, ReadsWhatIsLeftOfACutFile) {
    const auto world = World();
    const auto copies = Copies();
    // Dividing first keeps whole pages: of 305 pages, 30 times 9 remain, which is 270.
    fs::resize_file(copies.front(), fs::file_size(copies.front()) / pageSize / 10 * 9 * pageSize);
    fs::remove(copies.back());
    // The path still exists and still looks like a copy, but can't be opened as a file.
    fs::create_directory(copies.back());
    Damage(file, PageOf("managers"), Harm::Zeros);
    Store store(file);
    EXPECT_TRUE(store.RestoredTo());
    EXPECT_TRUE(World(store) == world);
}

TEST_F(DamageTest, KeepsOnlyTheNewestDamagedFiles) {
    std::string newest;
    for (int time = 0; time < 4; ++time) {
        Damage(file, 0, Harm::Zeros);
        // Gives the damaged files different ages, so that it is clear which two are the newest.
        DeviceClock::Advance(TimeSpan::FromHours(1));
        newest = Store(file).DamagedFile();
    }
    int kept = 0;
    for (const auto& entry : fs::directory_iterator(folder.Path()))
        kept += entry.path().filename().string().find("damaged") != std::string::npos;
    EXPECT_EQ(kept, 2);
    EXPECT_TRUE(fs::exists(folder / newest));
}

}

// The server calls this instead of the system's function.
extern "C" int rename(const char* from, const char* to) {
    // Compares before counting down: with 2, two renamings go through and the third ends the
    // program before it happens. A negative value switches this off.
    if (tolvex::server::renamingsLeft >= 0 && tolvex::server::renamingsLeft-- == 0) _exit(1);
    // Does the same as the system's rename. Calling that by its name would lead back into this
    // function.
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}
