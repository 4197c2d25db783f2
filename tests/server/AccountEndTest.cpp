/*
 * Checks what is left of a manager in the database after the account is reset. The test first
 * gives a manager traces in many tables: fights, a letter, a card and a friendship. It then sends
 * the reset as a player would and compares the places that still hold the manager's number with a
 * fixed list. The places are found by searching the database's own schema, so a new table is
 * searched without a change here if it uses one of the known column names.
 */
#include "server/operations/Fights.h"
#include "server/operations/Letters.h"
#include "server/operations/Roster.h"
#include "server/tables/Card.h"
#include "server/tables/Manager.h"
#include "server/tables/Relation.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

#include <set>

namespace tolvex::server {

namespace {

struct AccountEndTest : StoredWorld {
    // The columns of all tables that name managers, as "table.column", in which this one still stands.
    std::set<std::string> PlacesOf(std::int64_t manager) {
        // A column that names managers in another way must be added here, or rows left in it go
        // unnoticed.
        const std::set<std::string> names{"account", "UserId", "OtherId", "RedUserId", "BlueUserId", "Who", "Id"};
        std::set<std::string> places;
        Database& rows = server->GetStore().Rows();
        for (auto columns = rows.Query("SELECT t.name, c.name FROM sqlite_master t JOIN pragma_table_info(t.name) c"
                                       " WHERE t.type = 'table'");
             columns.Next();) {
            const std::string table = columns.Text(0), column = columns.Text(1);
            // "Id" is a manager's number only in the table of managers. Elsewhere the same number
            // can belong to an unrelated row.
            if (!names.contains(column) || (column == "Id" && table != "managers")) continue;
            // Ten thousand boards of managers; above are those of fighters.
            const std::string boards = table == "rankings" ? " AND Board < 30000" : "";
            // SQL can't bind the names of tables and columns as parameters, so they are joined
            // into the text. The manager's number is bound.
            if (rows.Query("SELECT 1 FROM " + table + " WHERE \"" + column + "\" = ?" + boards, manager).Next())
                places.insert(table + "." + column);
        }
        return places;
    }
};

}

// Other players keep what was theirs as well: his name, and the fights that they had with him.
TEST_F(AccountEndTest, NothingElseOfHimStays) {
    Open();
    const std::int64_t manager = AddManager("leavingGuest");
    const std::int64_t friendly = AddManager("friendGuest");
    std::int64_t fighter = 0;
    Do([&](Transaction& work) {
        fighter = Roster::All(work.PlayerOf(manager)).front()->Id;
        const std::int64_t other = Roster::All(work.PlayerOf(friendly)).front()->Id;
        // Two fights with the sides swapped put him into both RedUserId and BlueUserId. The two
        // relations below do the same for UserId and OtherId.
        Fights::HoldNow(work, {fighter, other, FightCategory::QuickFightFriendly});
        Fights::HoldNow(work, {other, fighter, FightCategory::QuickFightFriendly});
        Letters::Send(work, manager, {});
        work.Add(Card{{}, manager});
        work.Add(Relation{.UserId = manager, .OtherId = friendly, .Status = FriendStatusType::Accepted});
        work.Add(Relation{.UserId = friendly, .OtherId = manager, .Status = FriendStatusType::Accepted});
    });
    // Without this the test could pass for a manager who had hardly left a trace to begin with.
    EXPECT_GE(PlacesOf(manager).size(), 9U);
    const std::string name = [&] {
        std::string found;
        Do([&](Transaction& work) { found = work.See<Manager>(manager)->ManagerName; });
        return found;
    }();

    Ask(manager, Operations::ResetGameDataOp, {});
    EXPECT_EQ(PlacesOf(manager),
              (std::set<std::string>{"fights.BlueUserId", "fights.RedUserId", "logins.account", "managers.Id"}));
    Do([&](Transaction& work) {
        EXPECT_EQ(work.See<Manager>(manager)->ManagerName, name);
        // The fighter's row is still there, since the old fights refer to it, but it no longer
        // belongs to anyone.
        EXPECT_FALSE(work.See<Fighter>(fighter)->UserId);
    });
}

}
