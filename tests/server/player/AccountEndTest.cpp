/*
 * Resets an account through the manager's own request and then searches the database directly for
 * what is left of it. The tests first fill the store with fights, letters, tournaments or names,
 * then send ResetGameDataOp and call CatchUp so that work which is due gets done before the
 * checks. Moving DeviceClock between these steps lets later jobs fall due, which could otherwise
 * bring the manager's id back. The searches take table and column names from SQLite's own schema,
 * so a new table is covered without a change here.
 */
#include "server/events/EventScores.h"
#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/fights/Fights.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/tables/Card.h"
#include "server/tables/Manager.h"
#include "server/tables/Relation.h"
#include "server/tournaments/PrivateCups.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Tournaments.h"
#include "support/StoredWorld.h"

#include <set>

namespace tolvex::server {

namespace {

constexpr std::int32_t eventForManagers = 11;

struct AccountEndTest : StoredWorld {
    // All places ("table.column") that still contain this manager's id.
    std::set<std::string> PlacesOf(std::int64_t manager) {
        // Columns take part by name. One that holds a manager's id under a name missing here is
        // not searched, so a new name of this kind has to be added.
        const std::set<std::string> names{"account", "UserId", "OtherId", "RedUserId", "BlueUserId", "Who", "Id"};
        std::set<std::string> places;
        Database& rows = server->GetStore().GetDatabase();
        for (auto columns = rows.Query("SELECT t.name, c.name FROM sqlite_master t JOIN pragma_table_info(t.name) c"
                                       " WHERE t.type = 'table'");
             columns.Next();) {
            const std::string table = columns.Text(0), column = columns.Text(1);
            // "Id" means a manager only in the managers table. Elsewhere it is the row's own key
            // and could equal the manager's id by chance.
            if (!names.contains(column) || (column == "Id" && table != "managers")) continue;
            // Boards from 30000 on rank fighters.
            const std::string boards = table == "rankings" ? " AND Board < 30000" : "";
            // Names of tables and columns can't be bound as parameters, so they become part of the
            // text, while the id is bound. One row found is enough.
            if (rows.Query("SELECT 1 FROM " + table + " WHERE \"" + column + "\" = ?" + boards, manager).Next())
                places.insert(table + "." + column);
        }
        return places;
    }
};

}

// Other players keep the fights that they had with the deleted account's fighters.
TEST_F(AccountEndTest, RemovesEverythingElseOfTheManager) {
    Open();
    const std::int64_t manager = AddManager("leavingGuest");
    const std::int64_t friendly = AddManager("friendGuest");
    std::int64_t fighter = 0;
    // Puts the manager's id into many tables and into both sides of paired columns: as red and as
    // blue in the two fights, as UserId and as OtherId in the two relations.
    Transact([&](Transaction& tx) {
        EventScores::PartOf(tx.PlayerOf(manager), tx.Add(EventInstance{.EventId = eventForManagers}));
        fighter = Roster::All(tx.PlayerOf(manager)).front()->Id;
        const std::int64_t other = Roster::All(tx.PlayerOf(friendly)).front()->Id;
        Fights::HoldNow(tx, {fighter, other, FightCategory::QuickFightFriendly});
        Fights::HoldNow(tx, {other, fighter, FightCategory::QuickFightFriendly});
        Letters::Send(tx, manager, {});
        tx.Add(Card{{}, manager});
        tx.Add(Relation{.UserId = manager, .OtherId = friendly, .Status = FriendStatusType::Accepted});
        tx.Add(Relation{.UserId = friendly, .OtherId = manager, .Status = FriendStatusType::Accepted});
    });
    // Without this check, a search that finds nothing at all would also pass the comparisons
    // below.
    EXPECT_GE(PlacesOf(manager).size(), 9U);

    Ask(manager, Operations::ResetGameDataOp, {});
    // The fighter's row stays because the friend's fights refer to it, but it no longer has an
    // owner.
    Transact([&](Transaction& tx) { EXPECT_FALSE(tx.Read<Fighter>(fighter)->UserId); });
    CatchUp();
    // The manager's own row remains as the single place with the id.
    EXPECT_EQ(PlacesOf(manager), (std::set<std::string>{"managers.Id"}));
    // Plans the ticket job for now, so the CatchUp two days later runs it and would show whether
    // it still gives something to the ended account.
    Transact([](Transaction& tx) { JobKind::Find("GiveFightClubEventTickets")->Plan(tx, tx.Now()); });
    DeviceClock::Advance(TimeSpan::FromDays(2));
    CatchUp();
    EXPECT_EQ(PlacesOf(manager), (std::set<std::string>{"managers.Id"})) << "letters, tickets or others still arrive";
    // The friend still sees both fights, the one as red and the one as blue.
    EXPECT_EQ(Ask(friendly, Operations::FightHistoryOp, {.TakeCount = 9}).Fights.size(), 2U);
}

// A tournament that nobody starts is called off after two days. Its guests get a letter and their fee.
TEST_F(AccountEndTest, GetsNothingThatOthersStillOweIt) {
    Open();
    const std::int64_t manager = AddManager("leavingGuest");
    PrivateTournament cup;
    cup.UserId = AddManager("hostGuest");
    cup.Name = "Friday cup";
    cup.Level = 1;
    cup.SplitReward = true;
    cup.Reward = 100;
    cup.Stages = 2;
    // The guest joins before the reset, so the cup still owes a letter and a fee when the account
    // ends.
    Transact([&](Transaction& tx) {
        PrivateCups::Join(tx, PrivateCups::Create(tx, cup), *Roster::All(tx.PlayerOf(manager)).front());
    });
    Ask(manager, Operations::ResetGameDataOp, {});
    // Three days are past the two-day limit, so the cup is called off after its guest has gone.
    DeviceClock::Advance(TimeSpan::FromDays(3));
    CatchUp();
    EXPECT_EQ(PlacesOf(manager), (std::set<std::string>{"managers.Id"}));
}

// Fights against server-made fighters belonged only to this player.
TEST_F(AccountEndTest, ForgetsFightsAndFightClubsThatNobodySees) {
    Open();
    const std::int64_t manager = AddManager("leavingGuest");
    const auto fight = [&] {
        Transact([&](Transaction& tx) {
            const Fighter& own = *Roster::All(tx.PlayerOf(manager)).front();
            // The opened world must contain such a rival: a nonzero Seed, an owner, and the weight
            // class of the manager's own fighter.
            const Fighter* rival = tx.ReadFirst<Fighter>("WHERE Seed <> 0 AND WeightClass = ? AND UserId IS NOT NULL",
                                                         std::int64_t{own.WeightClass});
            Fights::HoldNow(tx, {own.Id, rival->Id, FightCategory::QuickFightUnranked});
        });
    };
    // Takes a table name with an optional WHERE clause, which goes straight behind FROM. A count
    // gives one row even when nothing matches, so the result of Next needs no check.
    const auto count = [&](const std::string& what) {
        auto row = server->GetStore().GetDatabase().Query("SELECT count(*) FROM " + what);
        row.Next();
        return row.Number(0);
    };
    const auto pass = [&](double days) {
        DeviceClock::Advance(TimeSpan::FromDays(days));
        CatchUp();
    };
    // The two fights lie 40 days apart, so that the reset meets one old and one new record.
    fight();
    pass(40);
    fight();
    std::int64_t fighter = 0;
    // Joining a fight club needs both the unlocked feature and a ticket.
    Unlock(manager, {Unlocks::FightClub});
    Transact([&](Transaction& tx) {
        Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::TournamentTicket, 1}});
        fighter = Roster::AddFighter(tx.PlayerOf(manager), 4, 900).Id;
    });
    Ask(manager, Operations::JoinTournamentOp,
        JoinTournamentRequest::For({fighter}, FightCategory::FightClub, TournamentTierType::Small, false));
    const std::string own =
        "fights WHERE Category = " + std::to_string(static_cast<int>(FightCategory::QuickFightUnranked));
    const std::string clubs =
        "tournaments WHERE Category = " + std::to_string(static_cast<int>(FightCategory::FightClub));
    // The 40 days before the reset removed nothing: while the account exists, the old fight is
    // still stored.
    EXPECT_EQ(count(own), 2);
    EXPECT_EQ(count(clubs), 1);

    Ask(manager, Operations::ResetGameDataOp, {});
    CatchUp();
    // The fight that is 40 days old goes at once, and the new one stays for now.
    EXPECT_EQ(count(own), 1) << "its record has expired";
    pass(2);
    EXPECT_EQ(count(clubs), 0);
    // The second fight is now 2 + 32 = 34 days old and has gone as well.
    pass(32);
    EXPECT_EQ(count(own), 0);
}

TEST_F(AccountEndTest, LeavesNoNameOrAddressInTheStore) {
    Open();
    // The login contains the manager's last name, so the search for "lovelace" finds a leftover of
    // either.
    const std::int64_t manager = AddManager("ada.lovelace@gym.example|Email");
    const std::int64_t friendly = AddManager("friendGuest");
    std::int64_t fight = 0, fighter = 0;
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        player.Profile().ManagerName = "Lovelace";
        player.Profile().GymName = "Difference Engine";
        for (const Fighter* own : Roster::All(player)) {
            // The listed fighters are read-only. A copy of the info gets the new names and then
            // replaces the old one through tx.Change.
            auto info = std::make_shared<FighterInfoDTO>(*own->Info);
            info->FirstName = "Byronia";
            info->LastName = "Babbage";
            tx.Change<Fighter>(own->Id)->Info = info;
        }
        fighter = Roster::All(player).front()->Id;
        // The fight comes after the renaming, because its row keeps its own copy of the fighter's
        // name. Held earlier, it would not contain the name that must disappear.
        fight = Fights::HoldNow(
                    tx, {fighter, Roster::All(tx.PlayerOf(friendly)).front()->Id, FightCategory::QuickFightFriendly})
                    .Row.Id;
        // This letter belongs to the friend and stays, but it mentions the fighter, so the reset
        // has to reach into other players' rows too.
        Letter letter;
        letter.ContentKey = "privateTournament.WinnerContent";
        letter.ContentArguments = {"Sunday Cup", "Byronia Babbage"};
        Letters::Send(tx, friendly, letter);
    });
    server->KeepMail("To ada.lovelace@gym.example:\nYour code is 123456\n");

    Ask(manager, Operations::ResetGameDataOp, {});
    CatchUp();
    // Kept mail lies in a file beside the database, where the search below can't see it.
    EXPECT_FALSE(std::filesystem::exists(folder.Path() / "mail.txt"));
    Transact([&](Transaction& tx) {
        const auto record = FightRecords::Find(tx, fight);
        EXPECT_NE(record->RedFighter->Info->LastName, "Babbage");
        // The name is stored twice, in the fight and in the fighter. Both must change to the same
        // new one.
        EXPECT_EQ(tx.Read<Fight>(fight)->RedName, tx.Read<Fighter>(fighter)->FullName())
            << "the same new name everywhere";
        EXPECT_FALSE(tx.Read<Manager>(manager)->ManagerName.empty());
    });
    Database& rows = server->GetStore().GetDatabase();
    // Looks into all columns of all tables, not just those known to hold names. instr also finds a
    // word inside longer text, and the search words are in lower case because lower() is applied
    // to the stored text.
    for (auto columns = rows.Query("SELECT t.name, c.name FROM sqlite_master t JOIN pragma_table_info(t.name) c"
                                   " WHERE t.type = 'table'");
         columns.Next();)
        for (const char* secret : {"lovelace", "difference engine", "byronia", "babbage"}) {
            const std::string table = columns.Text(0), column = columns.Text(1);
            EXPECT_FALSE(
                rows.Query("SELECT 1 FROM \"" + table + "\" WHERE instr(lower(\"" + column + "\"), ?)", secret).Next())
                << secret << " in " << table << "." << column;
        }
}

}
