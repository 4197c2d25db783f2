/*
 * Checks the past that the server makes up for an account that starts as a veteran: its fights,
 * the kept records, the scores against rivals and the state of its fighters. All of it is read in
 * one transaction after catching up, and the parts must agree with each other.
 */
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/fights/Fights.h"
#include "shared/rules/FighterActivityHelper.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {

struct PastTest : StoredWorld {};

TEST_F(PastTest, AnExperiencedPlayerHasSixtyDaysOfFightsAndLeadingRivals) {
    Open();
    const std::int64_t veteran = AddManager("veteranGuest");
    CatchUp();
    Transact([&](Transaction& tx) {
        const auto fights = tx.ReadAll<Fight>("WHERE RedUserId = ? ORDER BY Date", veteran);
        ASSERT_EQ(fights.size(), 60U);
        EXPECT_LT(fights.front()->Date, tx.Now() - 58 * day);
        // The rows come ordered by date, so this shows that ids rise with the dates.
        EXPECT_TRUE(std::ranges::is_sorted(fights, {}, &Fight::Id));
        int replays = 0;
        for (const Fight* fight : fights)
            replays += FightRecords::Find(tx, fight->Id) != nullptr;
        EXPECT_NEAR(replays, 30, 1) << "records are kept for a month";

        int rivals = 0;
        // The veteran's fighter may stand on either side of a pair, so the wins are turned round
        // first. A leading rival is one who is ahead by 3 to 2.
        for (const PairScore* score : tx.ReadAll<PairScore>("")) {
            const bool isFirst = tx.Read<Fighter>(score->FirstId)->UserId == veteran;
            const int own = isFirst ? score->FirstWins : score->SecondWins;
            const int others = isFirst ? score->SecondWins : score->FirstWins;
            rivals += own == 2 && others == 3;
        }
        EXPECT_GE(rivals, 3);

        // The results of the fighters in the roster must add up to the same 60 fights, so none may
        // be missing or counted twice.
        int counted = 0;
        for (const Fighter* fighter : Roster::All(tx.PlayerOf(veteran))) {
            const auto [wins, draws, losses] = fighter->GetWDLCount();
            counted += wins + draws + losses;
            EXPECT_LE(fighter->RestsUntil, tx.Now());
            if (!FighterActivityHelper::IsInTraining(fighter->ActivityState))
                EXPECT_EQ(fighter->LastStaminaValue, fighter->MaxStaminaCap) << "the last fight was long ago";
        }
        EXPECT_EQ(counted, 60);
    });
}

}
