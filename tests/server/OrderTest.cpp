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

    // A new world, in which somebody leads a team for a week and then deletes the account.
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
        Ask(captain, Operations::UserInfoOp, {});
        Look("after a week");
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
        Reverse<Adds<ServerStart, Transaction>, Adds<AccountBegun>, Adds<RequestEnd>, Adds<AccountEnd>>;
    const auto before = Live();
    reverse();
    const auto after = Live();
    reverse();
    for (const auto& [what, rows] : before)
        EXPECT_TRUE(after.at(what) == rows) << what;
}

}
