/*
 * Sends the requests of a quick fight from one manager, the asker, against a fighter of another
 * and checks who may fight whom, what it costs and what it leaves behind. Fight() lets two minutes
 * pass, then Find() writes the matchmaking state that a search would leave, and the request
 * follows. Tests that set isFound to false skip that middle step and depend on a real search, a
 * friendship or an earlier meeting. SetLastWinner() fixes who may ask for a rematch, because the
 * outcome of a fight is left to chance.
 */
#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/fights/Matchmaking.h"
#include "server/store/Ranking.h"
#include "server/tables/Fight.h"
#include "server/tables/Manager.h"
#include "server/tables/Message.h"
#include "server/tables/Relation.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {

namespace {

struct QuickFightsTest : StoredWorld {
    std::int64_t asker = 0, other = 0;
    std::int64_t fighter = 0, opponent = 0;
    bool isFound = true; // the opponent, before each fight

    QuickFightsTest() {
        Open();
        asker = AddManager("askerGuest");
        other = AddManager("otherGuest");
        fighter = FirstFighterOf(asker);
        opponent = FirstFighterOf(other);
    }

    std::int64_t FirstFighterOf(std::int64_t manager) {
        return Transact([&](Transaction& tx) { return Roster::All(tx.PlayerOf(manager)).front()->Id; });
    }
    int Count(CurrencyType item) { return Owned(asker, item); }
    // Replaces the whole state, so the fields not named here return to their defaults and nothing
    // is left over from an earlier search.
    void Find(std::int64_t found) {
        Transact([&](Transaction& tx) {
            tx.PlayerOf(asker).Get<MatchmakingState>() = {
                .LastOpponent = found, .Fighter = fighter, .Category = FightCategory::QuickFightUnranked};
        });
    }
    // Needs a stored score, so the two must have fought before; front() has no element otherwise.
    // The first row is the right one as long as no other pair has met.
    void SetLastWinner(std::int64_t winner) {
        Transact([&](Transaction& tx) {
            tx.Change<PairScore>(tx.ReadAll<PairScore>("").front()->Id)->LastWinnerId = winner;
        });
    }
    FightResponse Fight(bool isRematch = false, FightCategory category = FightCategory::QuickFightUnranked) {
        DeviceClock::Advance(TimeSpan::FromMinutes(2)); // the fighter has rested
        // Repeated before each fight, because a found opponent is good for one fight only.
        if (isFound) Find(opponent);
        return Ask(asker, Operations::FightOp,
                   {.FightCategory = category, .IsRematch = isRematch, .FighterId = fighter, .OpponentId = opponent});
    }
};

}

TEST_F(QuickFightsTest, AWinPaysARematchCostsCreditsAndFightersNeedRest) {
    // Read before the first fight, so the last check also shows that neither that fight nor the
    // refused rematch cost credits.
    const int cash = Count(CurrencyType::Cash), credits = Count(CurrencyType::Credits);
    const auto first = Fight();
    // A win and a reward go together: the list is empty exactly when red, the asker's fighter,
    // didn't win.
    EXPECT_EQ(first.CountableItems.empty(), first.Fight->FightResult != FightResult::RedWinner);
    EXPECT_EQ(Count(CurrencyType::Cash), cash + (first.CountableItems.empty() ? 0 : first.CountableItems[0]->Count));
    // Sent without Fight(), so no time passes since the fight before and no opponent is set anew.
    EXPECT_THROW(
        Ask(asker, Operations::FightOp,
            {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = fighter, .OpponentId = opponent}),
        Refusal);
    SetLastWinner(fighter);
    EXPECT_THROW(Fight(true), Refusal) << "only the loser may ask";
    SetLastWinner(opponent);
    Fight(true);
    EXPECT_EQ(Count(CurrencyType::Credits), credits - 5);
}

TEST_F(QuickFightsTest, AWonRematchIsTheLastEvenAgainstAFighterWhoWasReleased) {
    Fight();
    SetLastWinner(opponent);
    Ask(other, Operations::FighterRemoveOp, FighterRemoveRequest::For(opponent));
    Levers levers;
    // Forces the win, as the refusal at the end depends on it: after a won rematch the asker's
    // fighter is the last winner, and only the loser may ask again.
    levers.fight = Levers::Fight{.fighter = fighter, .wins = true};
    server->Pull(levers);
    EXPECT_FALSE(Fight(true).CountableItems.empty());
    EXPECT_THROW(Fight(true), Refusal);
}

// Nobody asks the friend, so the fight may neither hurt their fighter's record nor earn anything.
TEST_F(QuickFightsTest, AFriendlyFightChangesNoRecordAndPaysNothing) {
    Transact([&](Transaction& tx) {
        tx.Add(Relation{.UserId = asker, .OtherId = other, .Status = FriendStatusType::Accepted});
    });
    const auto records = [&] {
        int fights = 0;
        Transact([&](Transaction& tx) {
            for (const std::int64_t id : {fighter, opponent}) {
                const auto [wins, draws, losses] = tx.Read<Fighter>(id)->GetWDLCount();
                fights += wins + draws + losses;
            }
        });
        return fights;
    };
    const auto before = records();
    const int cash = Count(CurrencyType::Cash);
    // The first fight is a plain one and the other three are rematches, for which no last winner
    // has to be set among friends.
    for (int i = 0; i < 4; ++i)
        EXPECT_TRUE(Fight(i > 0, FightCategory::QuickFightFriendly).CountableItems.empty());
    EXPECT_EQ(records(), before);
    EXPECT_EQ(Count(CurrencyType::Cash), cash);
    // Shows that the count does react to fights, so the equality above means something.
    Fight();
    EXPECT_NE(records(), before);
}

TEST_F(QuickFightsTest, AFighterInTrainingCanFightAndKeepsTraining) {
    // Applies the change and returns the flags after it; with an empty change it simply reads
    // them.
    const auto state = [this](auto change) {
        return Transact([&](Transaction& tx) {
            Fighter& own = Roster::Find(tx.PlayerOf(asker), fighter);
            change(own.ActivityState);
            return own.ActivityState;
        });
    };
    constexpr auto training = static_cast<std::int32_t>(ActivityStateType::Training);
    state([](std::int32_t& flags) { flags |= training; });
    EXPECT_NO_THROW(Fight());
    EXPECT_TRUE(state([](std::int32_t&) {}) & training);
}

TEST_F(QuickFightsTest, TheHistoryListsEachSidesFightsNewestFirst) {
    // Draws are left out because the score that the history shows counts wins alone. With one draw
    // in three fights, both scores add up to 2.
    int won = 0; // by either side
    for (int i = 0; i < 3; ++i)
        if (Fight().Fight->FightResult != FightResult::Tie) ++won;
    // Pages of two out of three fights: skipping none gives the two newest, skipping two leaves
    // one.
    const auto page = [&](std::int64_t manager, std::int16_t skip, FightCategory category) {
        return Ask(manager, Operations::FightHistoryOp, {.SkipIndex = skip, .TakeCount = 2, .FightCategory = category});
    };
    const auto mine = page(asker, 0, FightCategory::QuickFightUnranked);
    const auto theirs = page(other, 0, FightCategory::QuickFightUnranked);
    ASSERT_EQ(mine.Fights.size(), 2U);
    EXPECT_GT(mine.Fights[0]->Date, mine.Fights[1]->Date);
    EXPECT_EQ(mine.FighterIds, std::vector{fighter});
    EXPECT_EQ(theirs.FighterIds, std::vector{opponent});
    EXPECT_EQ(mine.Fights[0]->OpponentUserId, other);
    EXPECT_EQ(theirs.Fights[0]->OpponentUserId, asker);
    EXPECT_EQ(mine.Fights[0]->Score->RedScore + mine.Fights[0]->Score->BlueScore, won);
    EXPECT_EQ(page(asker, 2, FightCategory::QuickFightUnranked).Fights.size(), 1U);
    EXPECT_TRUE(page(asker, 0, FightCategory::TeamVsTeam).Fights.empty());

    const std::int64_t id = mine.Fights[0]->Id;
    EXPECT_TRUE(mine.Fights[0]->HasRecord);
    EXPECT_EQ(Ask(other, Operations::FightDataOp, {.FightId = id}).Fight->RedId, fighter);
    DeviceClock::Advance(TimeSpan::FromDays(31));
    EXPECT_FALSE(page(asker, 0, FightCategory::QuickFightUnranked).Fights[0]->HasRecord);
}

TEST_F(QuickFightsTest, AnOpponentHasTheSameClassAndAnotherManager) {
    for (int i = 0; i < 10; ++i) {
        const auto found = Ask(asker, Operations::GetFighterOpponentOp,
                               {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = fighter});
        EXPECT_NE(found.FightOpponent->UserId, asker);
        EXPECT_FALSE(found.ManageName.empty());
        Transact([&](Transaction& tx) {
            EXPECT_EQ(tx.Read<Fighter>(found.FightOpponent->Id)->WeightClass, tx.Read<Fighter>(fighter)->WeightClass);
        });
    }
}

TEST_F(QuickFightsTest, BeginnersMeetRivalsOfTheirStrength) {
    // The tolerance points / 4 is an integer division: 45 allows a difference of 11, so 34 to 56,
    // and 82 allows 20, so 62 to 102.
    for (const int points : {45, 82})
        for (std::uint8_t weightClass = 1; weightClass <= 8; ++weightClass) {
            const std::int64_t own = Transact(
                [&](Transaction& tx) { return Roster::AddFighter(tx.PlayerOf(asker), weightClass, points).Id; });
            for (int i = 0; i < 3; ++i) {
                const auto found = Ask(asker, Operations::GetFighterOpponentOp,
                                       {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = own});
                EXPECT_NEAR(found.FightOpponent->SumSkills, points, points / 4);
            }
        }
}

// Otherwise every player would look for the weakest fighter in the world.
TEST_F(QuickFightsTest, AnOpponentMustBeFoundOrMetOrBelongToAFriend) {
    using enum FightCategory;
    // From here on Fight() leaves the matchmaking state alone, so each request stands on the
    // friendship or the earlier meeting.
    isFound = false;
    EXPECT_THROW(Fight(), Refusal);
    EXPECT_THROW(Fight(true), Refusal) << "they have never met";
    EXPECT_THROW(Fight(false, QuickFightFriendly), Refusal);
    Transact([&](Transaction& tx) {
        tx.Add(Relation{.UserId = asker, .OtherId = other, .Status = FriendStatusType::Accepted});
    });
    EXPECT_TRUE(Fight(false, QuickFightFriendly).Fight);
    const int credits = Count(CurrencyType::Credits);
    EXPECT_TRUE(Fight(true, QuickFightFriendly).Fight);
    EXPECT_EQ(Count(CurrencyType::Credits), credits) << "friends get free rematches";
    Transact([&](Transaction& tx) { tx.PlayerOf(other).Profile().FightersArePrivate = true; });
    EXPECT_THROW(Fight(false, QuickFightFriendly), Refusal);
    EXPECT_THROW(Ask(asker, Operations::GetFighterOpponentOp,
                     {.FightCategory = QuickFightFriendly, .FighterId = fighter, .OpponentFighterId = opponent}),
                 Refusal)
        << "before the player prepares for a rematch";
    Transact([&](Transaction& tx) {
        // Privacy is lifted first, so that the next refusal can only come from the ignoring.
        tx.PlayerOf(other).Profile().FightersArePrivate = false;
        tx.Add(Ignored{.UserId = other, .OtherId = asker});
    });
    EXPECT_THROW(Fight(false, QuickFightFriendly), Refusal) << "the friend ignores the player";
    SetLastWinner(opponent);
    // A rematch needs no friendship: they have met and the opponent won last, so it goes through
    // although the friend ignores the player.
    EXPECT_TRUE(Fight(true).Fight);
}

TEST_F(QuickFightsTest, SaysThatAFriendsFighterHasLeft) {
    Transact([&](Transaction& tx) {
        tx.Add(Relation{.UserId = asker, .OtherId = other, .Status = FriendStatusType::Accepted});
    });
    Ask(other, Operations::FighterRemoveOp, FighterRemoveRequest::For(opponent));
    // EXPECT_THROW checks the type of an exception but not its code, hence the try block.
    try {
        Fight(false, FightCategory::QuickFightFriendly);
        ADD_FAILURE() << "the fight took place";
    } catch (const Refusal& refusal) {
        EXPECT_EQ(refusal.code, CustomErrorCode::FighterIsPendingDeletion);
    }
}

TEST_F(QuickFightsTest, AnOpponentIsFoundForOneFightOfOneFighter) {
    using enum FightCategory;
    isFound = false;
    const auto meet = [&](std::int64_t own, FightCategory category, std::int64_t found) {
        DeviceClock::Advance(TimeSpan::FromMinutes(2));
        Ask(asker, Operations::FightOp, {.FightCategory = category, .FighterId = own, .OpponentId = found});
    };
    std::int64_t strong = 0;
    Transact([&](Transaction& tx) {
        const std::uint8_t weightClass = tx.Read<Fighter>(fighter)->WeightClass;
        // Of the same class, so that the refusal below can't be blamed on the weight.
        strong = Roster::AddFighter(tx.PlayerOf(asker), weightClass, 4000).Id;
    });
    const auto search = [&](auto operation) {
        return Ask(asker, *operation, {.FightCategory = QuickFightUnranked, .FighterId = fighter}).FightOpponent->Id;
    };
    const std::int64_t first = search(&Operations::GetFighterOpponentOp);
    // A second search doesn't cancel the first opponent, who can still be met afterwards.
    search(&Operations::NextFighterOpponentOp);
    EXPECT_THROW(meet(strong, QuickFightUnranked, first), Refusal);
    EXPECT_THROW(meet(fighter, QuickFightRanked, first), Refusal);
    // The two refusals before didn't use up the opponent; this fight does, so the same request
    // fails right after.
    EXPECT_NO_THROW(meet(fighter, QuickFightUnranked, first)) << "the player still sees them after a lost response";
    EXPECT_THROW(meet(fighter, QuickFightUnranked, first), Refusal);
}

TEST_F(QuickFightsTest, OnlyFriendsCanFightAcrossWeightClasses) {
    Transact([&](Transaction& tx) {
        tx.Add(Relation{.UserId = asker, .OtherId = other, .Status = FriendStatusType::Accepted});
        constexpr double light = 56, heavy = 115; // kilograms
        // Chooses the far end of the scale from the own fighter, so the classes differ whoever the
        // recruit is: 70 kilograms meet 115, and 90 meet 56.
        tx.Change<Fighter>(opponent)->Info->Weight = tx.Read<Fighter>(fighter)->Info->Weight < 80 ? heavy : light;
    });
    EXPECT_THROW(Fight(), Refusal);
    EXPECT_TRUE(Fight(false, FightCategory::QuickFightFriendly).Fight);
}
}
