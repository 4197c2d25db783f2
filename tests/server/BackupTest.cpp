/*
 * Damages the files of a world in several ways and checks that opening the store again brings back
 * the same tables. The fixture makes a backup, carries out purchases, imitates a killed server and
 * harms its files. The tests take a snapshot of all tables just before the kill and compare it
 * with the store that opens afterwards. The last test has no backup and expects only that what is
 * still readable survives. A server must be gone before its files are replaced or overwritten, and
 * a store opened for checking must be closed before the next server starts.
 */
#include "server/store/Backup.h"

#include "StoredTables.h"
#include "base/core/Files.h"
#include "server/PaymentDesk.h"
#include "server/operations/Roster.h"
#include "server/operations/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/tables/IapGSI.h"
#include "support/StoredWorld.h"

#include <fstream>

namespace tolvex::server {

namespace {

namespace fs = std::filesystem;

constexpr std::int32_t creditPack = 13;

struct BackupTest : StoredWorld {
    fs::path file = folder / "server.db";

    void KeepCopy() {
        server->GetStore().Copies().Keep();
        server->GetStore().Copies().Finish();
    }
    // Simulates a killed server: its files stay as they are now, and then `harm` damages them.
    void KillAnd(const std::function<void()>& harm) {
        const TempFolder left;
        // The copy is taken while the server still runs. Closing a database normally lets SQLite
        // move the log into the file and delete it, which a killed server wouldn't have done, so
        // the copy replaces whatever the shutdown leaves behind.
        fs::copy(folder.Path(), left / "all", fs::copy_options::recursive);
        server.reset();
        for (const auto& entry : fs::directory_iterator(folder.Path()))
            fs::remove_all(entry.path());
        fs::copy(left / "all", folder.Path(), fs::copy_options::recursive);
        harm();
    }
    void Overwrite(std::uintmax_t page, char with) const {
        Database(file).Run("PRAGMA wal_checkpoint(TRUNCATE)"); // otherwise SQLite restores the page from the log
        std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
        // Pages count from 0 here and have 4096 bytes, so page 3 begins at byte 12288. Opening the
        // stream for both reading and writing keeps the rest of the file.
        stream.seekp(static_cast<std::streamoff>(page * 4096));
        stream << std::string(4096, with);
    }
    // Goes through a whole purchase: the order gives a number, the payment is made for it, the
    // game's own operation delivers the goods, and the confirmation closes it. Each step at the
    // desk is a transaction of its own. The number is returned so that a test can try to use it a
    // second time.
    std::string Buy(std::int64_t manager) {
        PaymentAnswer answer;
        const auto ask = [&](std::string_view step, const PaymentRequest& request) {
            Transact([&](Transaction& tx) { answer = PaymentDesk::Serve(tx, {"phone", manager}, step, request); });
            return answer.Orders.front().Number;
        };
        const auto row = Storage::GetGrid<IapGSI>()->Get(creditPack);
        const std::string number =
            ask("Pay", {.Number = ask("Order", {.ProductId = row->ProductId, .IapId = creditPack})});
        Ask(manager, Operations::BankPurchaseOp, {.Receipt = number, .TransactionID = number, .IapId = creditPack});
        return ask("Confirm", {.Number = number});
    }
    std::int32_t Credits(std::int64_t manager) {
        std::int32_t count = 0;
        Transact([&](Transaction& tx) { count = Wallet::Count(tx.PlayerOf(manager), CurrencyType::Credits); });
        return count;
    }
};

}

// The last transaction is always a purchase. Its goods must still be there afterwards, and can't be delivered again.
TEST_F(BackupTest, WhateverIsDamagedTheWorldComesBackAsItWas) {
    Open();
    const std::int64_t manager = AddManager("veteranGuest");
    KeepCopy();
    // Half of 8192 is the size of a page, so the first harm hits the middle of the file: 409600
    // bytes are 100 pages, and page 50 is overwritten.
    const std::pair<const char*, std::function<void()>> harms[] = {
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
    // The rounds build on each other. Each one buys again in the world that the round before has
    // restored, while the only explicit backup was made before the first.
    for (const auto& [name, harm] : harms) {
        SCOPED_TRACE(name);
        const std::string number = Buy(manager);
        // Taken after the purchase and before the kill, so a restored world that lacks the last
        // transaction doesn't pass.
        const auto world = TablesOf(server->GetStore().GetDatabase());
        KillAnd(harm);
        {
            Store store(file);
            // The log may already have been copied into the file; then nothing is lost with it.
            if (!std::string_view(name).starts_with("the log")) EXPECT_TRUE(store.RestoredTo());
            EXPECT_TRUE(TablesOf(store.GetDatabase()) == world);
        }
        Open();
        // The refusal shows that the restored world still knows this receipt as used.
        EXPECT_THROW(
            Ask(manager, Operations::BankPurchaseOp, {.Receipt = number, .TransactionID = number, .IapId = creditPack}),
            Refusal);
    }
}

TEST_F(BackupTest, WhenNoNewCopyCanBeMadeTheOldOneStaysGood) {
    Open();
    const std::int64_t manager = AddManager("veteranGuest");
    KeepCopy();
    Buy(manager);
    const fs::path backup = folder / "backup";
    // The files are made to look 25 hours old before another copy is asked for.
    for (const auto& entry : fs::directory_iterator(backup))
        fs::last_write_time(entry, fs::file_time_type::clock::now() - std::chrono::hours(25));
    // A folder that isn't empty can't be overwritten by a file or removed by a plain delete, so it
    // blocks the name "new".
    fs::create_directories(backup / "new" / "is in the way");
    KeepCopy();
    // This purchase comes after the copy that couldn't be made, so the old copy alone doesn't
    // contain it. It must be in the restored world all the same.
    Buy(manager);
    const auto world = TablesOf(server->GetStore().GetDatabase());
    KillAnd([&] { fs::remove(file); });
    EXPECT_TRUE(TablesOf(Store(file).GetDatabase()) == world);
}

// Like a world that is older than the backups.
TEST_F(BackupTest, WithoutABackupIsSavedWhatCanBeRead) {
    Open();
    const std::int64_t manager = AddManager("veteranGuest");
    const std::int32_t credits = Credits(manager);
    std::uintmax_t page = 0;
    // Picks the fourth leaf page of the fighters' table. SQLite numbers pages from 1 and Overwrite
    // from 0, hence the minus one.
    for (auto leaf = server->GetStore().GetDatabase().Query("SELECT pageno FROM dbstat WHERE name = 'fighters'"
                                                            " AND pagetype = 'leaf' LIMIT 1 OFFSET 3");
         leaf.Next();)
        page = static_cast<std::uintmax_t>(leaf.Number(0)) - 1;
    // The page stays 0 when the table has fewer than four leaves, and the test would then destroy
    // the header of the database instead of some fighters.
    ASSERT_GT(page, 0U);
    server.reset();
    Overwrite(page, '\x17');
    EXPECT_NE(Open().Greeting().find(" | restored: "), std::string::npos);
    // The damage lies among the fighters, so the login and the wallet must come through unchanged.
    EXPECT_EQ(server->GetStore().FindAccount("veteranGuest"), manager);
    EXPECT_EQ(Credits(manager), credits);
}

}
