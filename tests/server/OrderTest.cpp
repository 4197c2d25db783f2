#include "server/foundation/CurrentTask.h"
#include "server/store/StoredTables.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

namespace tolvex::server {
namespace {

template<class... Kinds>
void Reverse() {
    (Kinds::Reverse(), ...);
}

struct OrderTest : StoredWorld {
    OrderTest() { makesOwnWorld = true; }

    std::map<std::string, std::string> seen; // the rows that players notice, by table and moment

    void Look(const std::string& moment) {
        Database& store = server->GetStore().GetDatabase();
        const auto tables = TablesOf(store);
        for (const char* table : {"eventInstances", "seasonTeams", "eventParticipants", "managers", "fighters"})
            seen[moment + ": " + table] = tables.at(table);
        for (auto rows =
                 store.Query("SELECT Quest || ' ' || Status || ' ' || Progress FROM quests ORDER BY UserId, Quest");
             rows.Next();)
            seen[moment + ": quests"] += rows.Text(0) + "\n";
    }

    template<class Response>
    void Keep(const std::string& moment, const Response& response) {
        seen[moment] = ServerOperationMapper::ToDictionary(response).ToText();
    }

    // Rows of the player and of a server-made manager, as after a fault of the disk.
    void Lose(std::int64_t player) {
        server.reset();
        Database store(folder / "server.db");
        store.Run("DELETE FROM managers WHERE Id IN (1, ?)", player);
        store.Run("DELETE FROM fighters WHERE UserId = 1");
        store.Run("DELETE FROM parts WHERE account = ? AND name IN ('GymState', 'AccountState')", player);
        store.Run("UPDATE sqlite_sequence SET seq = (SELECT max(Id) FROM managers) WHERE name = 'managers'");
        store.Run("INSERT INTO parts VALUES (0, 'Lost', '[\"account\"]')");
    }

    // A new world, in which somebody leads a team for a week. Then the store must be repaired, and the player deletes
    // the account.
    std::map<std::string, std::string> Live() {
        server.reset();
        for (const auto& old : std::filesystem::directory_iterator(folder.Path()))
            std::filesystem::remove_all(old);
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12));
        seen.clear();
        Open();
        Process::Get<CurrentTask>().Begin("UserInfo", 0); // with the same random numbers
        const std::int64_t captain = AddManager("captainGuest");
        Look("new");
        DeviceClock::Advance(TimeSpan::FromDays(7));
        CatchUp();
        Keep("profile", Ask(captain, Operations::UserInfoOp, {}));
        Keep("login", Ask(captain, Operations::LoginBatchOp, {}));
        Look("after a week");
        Lose(captain);
        Open();
        Look("repaired");
        Transact([&](Transaction& tx) { Accounts::End(tx.PlayerOf(captain)); });
        Look("deleted");
        return seen;
    }
};

}

// Each feature adds its parts in its own files, and nobody knows in which order these are linked. AccountStart isn't
// compared, because its parts draw names and fighters at random.
TEST_F(OrderTest, NothingDependsOnTheOrderOfTheParts) {
    const auto reverse =
        Reverse<Adds<ServerStart, Transaction>, Adds<AccountBegun>, Adds<UserInfoResponse>, Adds<LoginBatchResponse>,
                Adds<RequestEnd>, Adds<StoreRepair, Transaction>, Adds<AccountEnd>>;
    const auto before = Live();
    reverse();
    const auto after = Live();
    reverse();
    for (const auto& [what, rows] : before)
        EXPECT_TRUE(after.at(what) == rows) << what;
}

}
