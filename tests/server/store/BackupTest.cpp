/*
 * Damages the files of a running world and checks that reopening them brings back its contents.
 * The functions at the end replace the system's sync calls and report each one to Disk, which
 * remembers the bytes that a file had at that moment. BackupTest uses this to build what a power
 * cut could leave, and also imitates a killed server, whose files stay as they were. The tests
 * make a purchase after the copy where they check that nothing paid for is lost, so a restored
 * copy alone wouldn't be enough.
 */
#include "server/store/Backup.h"

#include "base/core/Files.h"
#include "base/core/RandomGenerator.h"
#include "server/fighters/Roster.h"
#include "server/player/Wallet.h"
#include "server/shop/PaymentDesk.h"
#include "server/store/StoredTables.h"
#include "server/tables/Manager.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/tables/IapGSI.h"
#include "support/StoredWorld.h"

#include <fcntl.h>
#include <fstream>
#include <map>
#include <mutex>
#include <sys/stat.h>
#include <unistd.h>

namespace tolvex::server {

namespace {

namespace fs = std::filesystem;

constexpr std::int32_t creditPack = 13;

// Knows what a power cut leaves of each file: everything up to its last sync, and of later changes any sectors.
class Disk {
public:
    // The replaced sync functions have no object to work with, so the current Disk is reached
    // through a static pointer. Without one, Sync returns at once.
    Disk() { watching = this; }
    ~Disk() { watching = nullptr; }
    Disk(const Disk&) = delete;

    static void Sync(int descriptor) {
        const std::scoped_lock guard(lock);
        struct stat status{};
        if (!watching || fstat(descriptor, &status) != 0 || !S_ISREG(status.st_mode)) return;
        // Opening and closing the store itself would release SQLite's locks.
        const std::string path = "/proc/self/fd/" + std::to_string(descriptor);
        // A descriptor opened only for writing can't be read, so its file is opened a second time
        // through /proc. For the others the descriptor itself is used, and pread leaves its
        // position alone.
        const bool isReadable = (fcntl(descriptor, F_GETFL) & O_ACCMODE) != O_WRONLY;
        const int source = isReadable ? descriptor : open(path.c_str(), O_RDONLY | O_CLOEXEC);
        std::string bytes(static_cast<std::size_t>(status.st_size), '\0');
        if (pread(source, bytes.data(), bytes.size(), 0) != std::ssize(bytes)) ADD_FAILURE() << "read " << path;
        if (source != descriptor) close(source);
        // Stored by inode and not by name, so a file that is synced first and renamed afterwards
        // is still recognised in Left.
        watching->synced[status.st_ino] = std::move(bytes);
    }

    // Starts from the synced bytes and lays over them some of the 512-byte sectors that the file
    // has now; a file that was never synced starts empty. Say 1024 bytes were synced and there are
    // 2048 now: if only the sector at 1536 is picked, the result has 2048 bytes, with zeros from
    // 1024 to 1535.
    std::string Left(const fs::path& file, RandomGenerator& dice) const {
        constexpr std::size_t sector = 512;
        struct stat status{};
        stat(file.c_str(), &status);
        const auto known = synced.find(status.st_ino);
        const std::string old = known == synced.end() ? "" : known->second;
        const std::string now = Files::Read(file).value();
        std::string left = old;
        // Rolled once per file, so that some files keep almost nothing of their later changes and
        // others almost everything.
        const double share = dice.NextDouble();
        for (std::size_t at = 0; at < now.size(); at += sector)
            if (dice.NextDouble() < share) {
                const std::string written = now.substr(at, sector);
                left.resize(std::max(left.size(), at + written.size()));
                left.replace(at, written.size(), written);
            }
        return left;
    }

private:
    static inline Disk* watching = nullptr;
    static inline std::mutex lock;
    std::map<ino_t, std::string> synced;
};

struct BackupTest : StoredWorld {
    fs::path file = folder / "server.db";
    Disk disk;

    BackupTest() { makesOwnWorld = true; }

    void KeepCopy() {
        server->GetStore().Copies().Keep();
        server->GetStore().Copies().Finish();
    }
    // Simulates a killed server: its files stay as they are now, and then `harm` damages them.
    void KillAnd(const std::function<void()>& harm) {
        // The copy must be made before the server ends, because SQLite moves the log into the
        // database and deletes it when the last connection closes.
        const TempFolder left;
        fs::copy(folder.Path(), left / "all", fs::copy_options::recursive);
        server.reset();
        for (const auto& entry : fs::directory_iterator(folder.Path()))
            fs::remove_all(entry.path());
        fs::copy(left / "all", folder.Path(), fs::copy_options::recursive);
        harm();
    }
    // All remains are worked out in memory while the server still runs, since closing it would
    // change and sync the files. After that the folder is emptied and the remains are written.
    void CutPower(RandomGenerator& dice) {
        std::map<fs::path, std::string> left;
        for (const auto& entry : fs::recursive_directory_iterator(folder.Path()))
            if (entry.is_regular_file()) left[entry.path()] = disk.Left(entry.path(), dice);
        server.reset();
        // fs::remove deletes a directory only if it is empty, so this one is removed separately
        // with its contents.
        fs::remove_all(folder / "backup");
        for (const auto& entry : fs::directory_iterator(folder.Path()))
            fs::remove(entry.path());
        for (const auto& [path, bytes] : left)
            Files::Write(path, bytes);
    }
    // Pages are counted from 0 and have 4096 bytes, so page 2 starts at byte 8192.
    void Overwrite(std::uintmax_t page, char with) const {
        Database(file).Run("PRAGMA wal_checkpoint(TRUNCATE)"); // otherwise SQLite restores the page from the log
        // Opening for reading and writing keeps the rest of the file; with std::ios::out alone it
        // would be emptied.
        std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
        stream.seekp(static_cast<std::streamoff>(page * 4096));
        stream << std::string(4096, with);
    }
    // Goes through a whole purchase: order, pay, deliver the goods, confirm. The inner call of ask
    // runs first, as its number is needed for the payment. The same number then serves as receipt
    // and transaction, and is returned so that a test can try to use it twice.
    std::string Buy(std::int64_t manager) {
        PaymentAnswer answer;
        const auto ask = [&](std::string_view step, const PaymentRequest& request) {
            server->Transact(
                std::numeric_limits<std::int32_t>::max(),
                [&](Transaction& tx) { answer = PaymentDesk::Serve(tx, {"phone", manager}, step, request); },
                {.isPayment = true});
            return answer.Orders.front().Number;
        };
        const auto row = Storage::GetGrid<IapGSI>()->Get(creditPack);
        const std::string number =
            ask("Pay", {.Number = ask("Order", {.ProductId = row->ProductId, .IapId = creditPack})});
        Ask(manager, Operations::BankPurchaseOp, {.Receipt = number, .TransactionID = number, .IapId = creditPack});
        return ask("Confirm", {.Number = number});
    }
    std::int32_t Credits(std::int64_t manager) { return Owned(manager, CurrencyType::Credits); }
};

}

// The last transaction is always a purchase. Its goods must still be there afterwards, and can't be delivered again.
TEST_F(BackupTest, RestoresTheWholeWorldAfterAnyDamage) {
    Open();
    const std::int64_t manager = AddManager("veteranGuest");
    Open(); // so that the log contains only a part of the world
    KeepCopy();
    // Overwrite(size / 8192) hits the middle of the file, as a page has half of 8192 bytes: a file
    // of 163840 bytes has 40 pages, and page 20 is replaced.
    const std::pair<const char*, std::function<void()>> harms[] = {
        {"the file is gone, but not its log", [&] { fs::remove(file); }},
        {"a page", [&] { Overwrite(fs::file_size(file) / 8192, '\x17'); }},
        {"the first page", [&] { Overwrite(0, '\0'); }},
        {"the log is gone", [&] { fs::remove(file.string() + "-wal"); }},
        {"the log is damaged", [&] { std::ofstream(file.string() + "-wal", std::ios::trunc) << "no log"; }},
        {"the file is empty",
         [&] {
             fs::remove(file.string() + "-wal");
             fs::resize_file(file, 0);
         }},
        {"the file is gone",
         [&] {
             for (const char* ending : {"", "-wal", "-shm"})
                 fs::remove(file.string() + ending);
         }},
    };
    for (const auto& [name, harm] : harms) {
        SCOPED_TRACE(name);
        const std::string number = Buy(manager);
        // Read before the kill, since this is the state that must come back, including the
        // purchase just made.
        const auto world = TablesOf(server->GetStore().GetDatabase());
        KillAnd(harm);
        {
            // The store has a scope of its own, so that it is closed before Open uses the same
            // file again.
            Store store(file);
            // The log may already have been copied into the file; then nothing is lost with it.
            if (!std::string_view(name).starts_with("the log")) EXPECT_TRUE(store.RestoredTo());
            EXPECT_TRUE(TablesOf(store.GetDatabase()) == world);
        }
        Open();
        // The restored world must also remember that this receipt was used, or the goods could be
        // fetched a second time.
        EXPECT_THROW(
            Ask(manager, Operations::BankPurchaseOp, {.Receipt = number, .TransactionID = number, .IapId = creditPack}),
            Refusal);
    }
}

// Other changes of the last half minute may be lost, but only from the end.
TEST_F(BackupTest, APowerCutCostsNoPurchase) {
    Open();
    const std::int64_t manager = AddManager("veteranGuest");
    KeepCopy();
    RandomGenerator dice(1);
    // Sums up in one text what the manager owns and has bought, so that two states can be compared
    // as a whole.
    const auto belongings = [&](Database& rows) {
        std::string text;
        for (const char* query : {"SELECT json FROM parts WHERE account = ?1 ORDER BY name",
                                  "SELECT TransactionId FROM purchases WHERE UserId = ?1 ORDER BY Id"})
            for (auto found = rows.Query(query, manager); found.Next();)
                text += found.Text(0) + "\n";
        return text;
    };
    // Four cuts with different rolls from one generator, each on the world that the previous one
    // left.
    for (int cut = 0; cut < 4; ++cut) {
        SCOPED_TRACE(cut);
        std::map<std::int64_t, std::string> moments; // by number of transactions
        const auto keep = [&] {
            Database& rows = server->GetStore().GetDatabase();
            moments[Backup::CountIn(rows).value()] = belongings(rows);
        };
        // The first state is kept after the purchase, so none without it gets into the map. Each
        // round accepts six states: the purchase, and then each of the five gifts.
        Buy(manager);
        keep();
        for (int later = 0; later < 5; ++later) {
            Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Cash, 1000}}); });
            keep();
        }
        CutPower(dice);
        {
            Store store(file);
            // Torn changes at the end are normal after a power cut and must not be taken for a
            // damaged file.
            EXPECT_EQ(store.DamagedFile(), "");
            const auto left = moments.find(Backup::CountIn(store.GetDatabase()).value());
            ASSERT_NE(left, moments.end()) << "the purchase is lost";
            // The number of transactions says where the world stopped, and the belongings must
            // match that very moment. A later gift without an earlier one would fail here.
            EXPECT_EQ(belongings(store.GetDatabase()), left->second);
        }
        Open();
    }
}

TEST_F(BackupTest, WhenNoNewCopyCanBeMadeTheOldOneStaysGood) {
    Open();
    const std::int64_t manager = AddManager("veteranGuest");
    KeepCopy();
    Buy(manager);
    const fs::path backup = folder / "backup";
    // Makes the copies look 25 hours old, so that a new one is due.
    for (const auto& entry : fs::directory_iterator(backup))
        fs::last_write_time(entry, fs::file_time_type::clock::now() - std::chrono::hours(25));
    // A directory that isn't empty stands where the new copy would go. The attempt has to fail
    // without spoiling the old copy.
    fs::create_directories(backup / "new" / "is in the way");
    KeepCopy();
    // This purchase comes after the failed attempt and must be restored as well, so whatever is
    // kept beside the old copy has to go on being written.
    Buy(manager);
    const auto world = TablesOf(server->GetStore().GetDatabase());
    KillAnd([&] { fs::remove(file); });
    EXPECT_TRUE(TablesOf(Store(file).GetDatabase()) == world);
}

// Like a world that is older than the backups.
TEST_F(BackupTest, WithoutABackupAllReadableRowsAreSaved) {
    Open();
    const std::int64_t manager = AddManager("veteranGuest");
    const std::int32_t credits = Credits(manager);
    std::uintmax_t page = 0;
    // Finds the fourth leaf page of the fighters table. SQLite counts pages from 1 and Overwrite
    // from 0, hence the subtraction: page number 12 becomes 11, which starts at byte 45056.
    for (auto leaf = server->GetStore().GetDatabase().Query("SELECT pageno FROM dbstat WHERE name = 'fighters'"
                                                            " AND pagetype = 'leaf' LIMIT 1 OFFSET 3");
         leaf.Next();)
        page = static_cast<std::uintmax_t>(leaf.Number(0)) - 1;
    // Zero would mean that no such leaf exists, or that it is the first page, which holds the
    // header of the file.
    ASSERT_GT(page, 0U);
    server.reset();
    Overwrite(page, '\x17');
    // No copy was made here, so the fighters on the overwritten page can't be brought back and
    // aren't checked. The account and the credits must survive.
    EXPECT_NE(Open().Greeting().find(" | restored: "), std::string::npos);
    EXPECT_EQ(server->GetStore().FindAccount("veteranGuest"), manager);
    EXPECT_EQ(Credits(manager), credits);
}

}

// SQLite and the server call these instead of the system's functions.
extern "C" int fsync(int descriptor) {
    // Nothing is really synced; the bytes are just noted. The definition replaces the system's one
    // for the whole test program, including tests without a Disk.
    tolvex::server::Disk::Sync(descriptor);
    return 0;
}
extern "C" int fdatasync(int descriptor) {
    // Counts as a full sync, because Disk looks only at the contents and the size.
    return fsync(descriptor);
}
