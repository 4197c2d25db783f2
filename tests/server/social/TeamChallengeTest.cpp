/*
 * Plays the team challenge, in which the members of a team wear down one boss per weight class
 * over several days. Fight and Boss use the operations of the game, Leave writes damage straight
 * into the table so that the next fight can decide, and Pass moves the clock and lets the server
 * catch up. In the replies a boss's Health holds the damage that each manager has dealt: it is
 * empty at first and adds up to MaxHealth when the boss is beaten. The tests follow attempts,
 * rewards and changes of membership from there.
 */
#include "shared/messages/TeamChallenge.h"
#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/people/Opponents.h"
#include "server/people/Schooling.h"
#include "server/player/Teams.h"
#include "server/player/Wallet.h"
#include "server/social/Chat.h"
#include "server/tables/Letter.h"
#include "server/tables/Manager.h"
#include "server/tables/Message.h"
#include "server/tables/Team.h"
#include "server/tables/TeamBoss.h"
#include "server/tables/TeamMember.h"
#include "shared/messages/Fights.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/messages/Teams.h"
#include "shared/rules/TeamChallengeHelper.h"
#include "support/StoredWorld.h"

#include <cmath>
#include <gmock/gmock.h>

namespace tolvex::server {
namespace {

// Two players of a team. Its event runs from Monday to Saturday.
struct TeamChallengeTest : StoredWorld {
    // The same number is the weight class of both fighters and the slot of the boss they meet.
    static constexpr std::uint8_t weightClass = 4;
    std::int64_t team = 0;
    std::int64_t anna = 0, ben = 0;
    std::int64_t annas = 0, bens = 0; // fighters

    TeamChallengeTest() {
        Open();
        anna = AddManager("anna");
        ben = AddManager("ben");
        Transact([&](Transaction& tx) {
            team = tx.Add(Team{.Name = "Night Shift", .Tag = "NSH"}).Id;
            for (const std::int64_t manager : {anna, ben}) {
                tx.Change<Manager>(manager)->TeamId = team;
                // Anna gets 0 and leads the team, which she needs when she removes Ben in a later
                // test. Place and the manager's TeamId are set together, as they describe the same
                // membership.
                Teams::Place(tx, team, manager, tx.Now(), manager == anna ? 0 : 9);
                // Pays for the tries after the free one, at 10 credits each.
                Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Credits, 1000}});
            }
            annas = Roster::AddFighter(tx.PlayerOf(anna), weightClass, 300).Id;
            bens = Roster::AddFighter(tx.PlayerOf(ben), weightClass, 300).Id;
        });
    }

    // CatchUp has to follow the clock: it does what has become due, such as ending an event and
    // sending the rewards.
    void Pass(int days) {
        DeviceClock::Advance(TimeSpan::FromDays(days));
        CatchUp();
    }
    // The reply depends on who asks, for instance on their team and on when they joined. It is a
    // snapshot, so callers ask again after a fight. Without a boss in this weight class the result
    // is null.
    std::shared_ptr<TeamChallengeFighterDTO> Boss(std::int64_t asker) {
        for (const auto& boss : Ask(asker, Operations::GetTeamChallengeProgressOp, {}).Fighters)
            if (boss->Slot == weightClass) return boss;
        return nullptr;
    }
    // Returns the damage of this one fight, as the difference of the sums before and after: if the
    // team had dealt 300 and now 450, the result is 150. If the fight is refused, Ask throws and
    // nothing is returned.
    double Fight(std::int64_t manager, std::int64_t fighter) {
        const auto boss = Boss(manager);
        const double before = TeamChallengeHelper::Sum(boss->Health);
        Ask(manager, Operations::FightOp,
            {.FightCategory = FightCategory::TeamChallenge, .FighterId = fighter, .OpponentId = boss->Id});
        return TeamChallengeHelper::Sum(Boss(manager)->Health) - before;
    }
    int Own(std::int64_t manager, CurrencyType item) { return Owned(manager, item); }
    // Reduces the boss's health to this value.
    void Leave(double health) {
        const auto boss = Boss(anna);
        Transact([&](Transaction& tx) {
            const auto row =
                tx.ReadAll<TeamBoss>("WHERE TeamId = ? AND WeightClass = ?", team, std::int64_t{weightClass});
            auto& damage = tx.Change<TeamBoss>(row.front()->Id)->Damage;
            // Adds the missing damage in Anna's name. With a MaxHealth of 1000 and 300 dealt,
            // Leave(1) adds 699 and makes the sum 999. The boss still stands, so the victory comes
            // from a real fight, and Anna is far ahead in damage, on which the rewards depend.
            damage[anna] += boss->MaxHealth - TeamChallengeHelper::Sum(damage) - health;
        });
    }
};

TEST_F(TeamChallengeTest, TheDamageOfBothPlayersAddsUpAndOnlyTheFirstTryIsFree) {
    const int credits = Own(anna, CurrencyType::Credits);
    const double first = Fight(anna, annas);
    EXPECT_GT(first, 100);
    EXPECT_EQ(Own(anna, CurrencyType::Credits), credits);
    const double second = Fight(anna, annas);
    // The first fight was free, the second costs 10 credits.
    EXPECT_EQ(Own(anna, CurrencyType::Credits), credits - 10);
    const double bensPart = Fight(ben, bens);
    const auto boss = Boss(ben);
    EXPECT_NEAR(boss->Health.At(anna), first + second, 1) << "the boss doesn't recover";
    EXPECT_NEAR(boss->Health.At(ben), bensPart, 1);
    // Counts Anna's own fights, without the one that Ben has had.
    EXPECT_EQ(Ask(anna, Operations::GetTeamChallengeProgressOp, {}).Attempts, 2);
    EXPECT_EQ(Ask(anna, Operations::GetGameEventTeamContributionsOp, {.InstanceId = 0}).Contributions.size(), 0U);

    // Six more make eight for today. The ninth is refused, and the next day she can fight again.
    for (int i = 0; i < 6; ++i)
        Fight(anna, annas);
    const auto isClosed = testing::Throws<Refusal>(testing::Field(&Refusal::code, CustomErrorCode::GameModeNotFound));
    EXPECT_THAT([&] { Fight(anna, annas); }, isClosed) << "only eight fights a day";
    Pass(1);
    EXPECT_GT(Fight(anna, annas), 0);
}

// The game offers them all.
TEST_F(TeamChallengeTest, FightersOfTheLowestLevelMayFight) {
    std::int64_t beginner = 0;
    // Made with 40 where the other fighters of this test get 300.
    Transact([&](Transaction& tx) { beginner = Roster::AddFighter(tx.PlayerOf(anna), weightClass, 40).Id; });
    EXPECT_NO_THROW(Fight(anna, beginner));
}

TEST_F(TeamChallengeTest, ABeatenBossPaysEachMemberOnceAndReturnsStronger) {
    // Ben fights before the boss falls, so that he has a place in the damage and gets more than
    // the share for the victory.
    Fight(ben, bens);
    // The boss is looked up as the manager who claims, and its id is taken from their own reply.
    const auto claim = [&](std::int64_t manager) {
        const std::int64_t boss = Boss(manager)->Id;
        Ask(manager, Operations::ClaimTeamChallengeRewardOp, {.FighterId = boss});
    };
    EXPECT_THROW(claim(ben), Refusal) << "the boss isn't beaten";
    // One point of health is left, so Anna's next fight is certain to need hardly any damage.
    Leave(1);
    Fight(anna, annas);
    const auto beaten = Boss(anna);
    // The last blow counts only as far as health was left, so the sum stops at MaxHealth.
    EXPECT_NEAR(TeamChallengeHelper::Sum(beaten->Health), beaten->MaxHealth, 0.5);
    EXPECT_THROW(Fight(ben, bens), Refusal);

    // First in damage: 14 coins for the victory and 26 for the place; second: 14 and 20.
    claim(anna);
    claim(ben);
    EXPECT_EQ(Own(anna, CurrencyType::TeamChallengeCoin), 40);
    EXPECT_EQ(Own(ben, CurrencyType::TeamChallengeCoin), 34);
    EXPECT_THROW(claim(anna), Refusal);

    // A week later the next event is running. The boss is now the second stage, with more health
    // and no damage yet.
    Pass(7);
    const auto next = Boss(anna);
    EXPECT_EQ(next->StorageId, 2);
    EXPECT_GT(next->MaxHealth, beaten->MaxHealth);
    EXPECT_TRUE(next->Health.Empty());
}

TEST_F(TeamChallengeTest, NobodyIsRemindedOfABossThatTheirFightersCantFight) {
    const auto isReminded = [&] {
        RedDotNotificationsDataDTO data;
        Transact([&](Transaction& tx) { Adds<RedDotNotificationsDataDTO>::To(tx.PlayerOf(ben), data); });
        return data.RedDotNotifications[RedDotType::TeamChallengeFreeAttempts] > 0;
    };
    Transact([&](Transaction& tx) {
        // Leaves Ben a single fighter, so this weight class alone decides whether he is reminded.
        for (const Fighter* fighter : Roster::All(tx.PlayerOf(ben)))
            if (fighter->Id != bens) tx.Remove<Fighter>(fighter->Id);
    });
    EXPECT_TRUE(isReminded());
    Leave(1);
    Fight(anna, annas);
    EXPECT_FALSE(isReminded()) << "seven bosses of other weight classes are left";
}

// Otherwise everybody would join the best team at the end of each event.
TEST_F(TeamChallengeTest, ANewMemberSharesOnlyLaterVictories) {
    // Carl's fighter is in another weight class, so there is still a standing boss for him when
    // the first one is beaten.
    constexpr std::uint8_t other = 5;
    const std::int64_t carl = AddManager("carl"), dora = AddManager("dora");
    const std::int64_t carls =
        Transact([&](Transaction& tx) { return Roster::AddFighter(tx.PlayerOf(carl), other, 300).Id; });
    const auto join = [&](std::int64_t manager) {
        // The clock moves before each joining, so Carl's time of joining is later than the
        // victory.
        DeviceClock::Advance(TimeSpan::FromMinutes(1));
        Transact([&](Transaction& tx) {
            tx.Change<Manager>(manager)->TeamId = team;
            Teams::Place(tx, team, manager, tx.Now(), 9);
        });
    };
    const auto claim = [&](std::int64_t manager) {
        Ask(manager, Operations::ClaimTeamChallengeRewardOp, {.FighterId = Boss(manager)->Id});
    };
    // The order is the point: Dora joins before the victory and Carl after it.
    join(dora);
    Leave(1);
    Fight(anna, annas);
    join(carl);
    EXPECT_TRUE(Boss(carl)->IsForOthers);
    EXPECT_FALSE(Boss(carl)->RewardAvailable);
    EXPECT_THROW(claim(carl), Refusal);
    claim(dora);
    // Dora gets the 14 coins for the victory, and nothing for a place, since she has dealt no
    // damage.
    EXPECT_EQ(Own(dora, CurrencyType::TeamChallengeCoin), 14) << "she was there, and needn't fight";

    for (const auto& boss : Ask(carl, Operations::GetTeamChallengeProgressOp, {}).Fighters)
        if (boss->Slot == other)
            Ask(carl, Operations::FightOp,
                {.FightCategory = FightCategory::TeamChallenge, .FighterId = carls, .OpponentId = boss->Id});
    EXPECT_THROW(claim(carl), Refusal) << "a fight against another boss changes nothing";
    Ask(carl, Operations::LeaveTeamOp, {.TeamId = team});
    EXPECT_TRUE(Ask(carl, Operations::GetInboxOp, {.Count = 10}).Messages.empty()) << "nor does leaving";
}

// With the free attempt of each of the six days. Some styles hurt the boss twice as much as others.
TEST_F(TeamChallengeTest, TheLastBossIsWithinReachOfAGoodTeamOfEight) {
    constexpr int members = 8, days = 6, styles = 6, fights = 20;
    // Sums up over 6 styles with 20 fights each, so it has to be divided by 120 to get the share
    // of an average fight.
    double taken = 0; // shares of the boss's health
    Transact([&](Transaction& tx) {
        Fighter& fighter = *tx.Change<Fighter>(annas);
        // Uses the boss of the last stage. The fights are held directly and not requested with
        // FightOp, so the daily limit of eight doesn't stop the 120 of them.
        const Matchup matchup{.Red = annas,
                              .Blue = Opponents::Boss(weightClass, TeamChallengeHelper::LastStage()),
                              .Category = FightCategory::TeamChallenge};
        for (std::uint8_t style = 1; style <= styles; ++style) {
            // Gives the same fighter another plan and other skills for each style, so the styles
            // meet the same boss under equal conditions.
            fighter.GamePlans["Default"] = Schooling::PlanOf(style);
            fighter.Teach(Schooling::SkillsAt(18.5, style, 0.4));
            for (int i = 0; i < fights; ++i)
                taken += 1 - FightRecords::HealthLeft(*Fights::HoldNow(tx, matchup).Replay).blue;
        }
    });
    // Eight members with six free attempts have 48 fights. The average must therefore take more
    // than a 48th of the health, about 2.1 percent: 0.025 gives 1.2 and is enough, 0.02 gives 0.96
    // and is not.
    EXPECT_GT(taken / (styles * fights) * members * days, 1);
}

// The leader removes Ben before he collects, and when a boss that he has hurt is still standing.
TEST_F(TeamChallengeTest, ARemovedMemberGetsWhatTheyHaveEarned) {
    constexpr std::uint8_t other = 5;
    const std::int64_t heavier =
        Transact([&](Transaction& tx) { return Roster::AddFighter(tx.PlayerOf(ben), other, 300).Id; });
    // Lists the coins in a manager's letters with this title, one entry per reward. The size shows
    // how many rewards have come, the values how much they bring.
    const auto shares = [&](std::int64_t manager, std::string_view title = "TeamShare") {
        std::vector<int> coins;
        for (const auto& letter : Ask(manager, Operations::GetInboxOp, {.Count = 100}).Messages)
            if (letter->TitleKey == title)
                for (const auto& item : letter->Rewards)
                    if (item->BaseItemId == static_cast<std::int16_t>(CurrencyType::TeamChallengeCoin))
                        coins.push_back(item->Count);
        return coins;
    };
    // Like Fight, but for any weight class and without measuring the damage.
    const auto hurt = [&](std::uint8_t slot, std::int64_t manager, std::int64_t fighter) {
        for (const auto& boss : Ask(manager, Operations::GetTeamChallengeProgressOp, {}).Fighters)
            if (boss->Slot == slot)
                Ask(manager, Operations::FightOp,
                    {.FightCategory = FightCategory::TeamChallenge, .FighterId = fighter, .OpponentId = boss->Id});
    };
    // Ben hurts two bosses. The one in slot 5 is still standing when he is removed, the other one
    // is beaten by Anna before that.
    hurt(other, ben, heavier);
    Fight(ben, bens);
    Leave(1);
    Fight(anna, annas);
    Ask(anna, Operations::RemoveTeamMemberOp, {.TeamId = team, .MemberId = ben});
    // 34 coins are 14 for the victory and 20 for the second place in damage, sent as soon as he is
    // removed.
    EXPECT_EQ(shares(ben), std::vector{34}) << "the same as for a member who collects";
    Pass(7);
    EXPECT_EQ(shares(ben).size(), 2U) << "the other boss pays at the end of the event";
    EXPECT_TRUE(shares(anna).empty());
    // Anna never claims her 40 coins, 14 and 26 for the first place, so they come by letter after
    // the event. That letter has another title than the one for removed members.
    EXPECT_EQ(shares(anna, "gameEvent.restTitle"), std::vector{40}) << "members who haven't collected their rewards";
}

TEST_F(TeamChallengeTest, ATeamMateCelebratesTheVictoryOverABoss) {
    Transact([&](Transaction& tx) {
        // Puts one simulated manager without a team into this one, so there is somebody to
        // celebrate. With a single such member, exactly one message is expected below.
        tx.Change<Manager>(tx.ReadAll<Manager>("WHERE IsMadeUp AND TeamId = 0 LIMIT 1").front()->Id)->TeamId = team;
    });
    Leave(1);
    Fight(ben, bens);
    // The message isn't written at once, so time has to pass before it is looked for.
    DeviceClock::Advance(TimeSpan::FromMinutes(2));
    CatchUp();
    Transact([&](Transaction& tx) {
        EXPECT_EQ(tx.ReadAll<Message>("WHERE Channel = ?", Chat::TeamChannel(team)).size(), 1U);
    });
}

TEST_F(TeamChallengeTest, AfterATeamChangeThePlayerFightsForTheNewTeamFromTheNextEvent) {
    Fight(ben, bens);
    // Ben has already fought for the old team in this event, so the change leaves him without
    // fights until the next one.
    Transact([&](Transaction& tx) { tx.Change<Manager>(ben)->TeamId = team + 1; });
    EXPECT_FALSE(Ask(ben, Operations::GetTeamChallengeProgressOp, {}).FightAvailable);
    EXPECT_THROW(Fight(ben, bens), Refusal);
    // Asked as Anna, because it is the old team that lists him among its excluded users.
    const auto left = Ask(anna, Operations::GetTeamChallengeProgressOp, {});
    EXPECT_EQ(left.ExcludedUsers, std::vector{ben});
    Pass(7);
    EXPECT_GT(Fight(ben, bens), 0);
}

}
}
