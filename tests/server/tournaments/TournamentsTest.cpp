/*
 * Plays fight clubs, weekly tournaments and private cups through the server's operations and
 * checks fighters, prizes, tickets and credits on the way. The clock is frozen, so time moves only
 * when a test passes it, and the server then catches up. Tests act as a player through Ask, and
 * use Transact to prepare or inspect what no operation shows. Where a result matters, LetWin
 * decides the fights before the time in which they run.
 */
#include "shared/messages/Tournaments.h"
#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/foundation/Adds.h"
#include "server/player/Account.h"
#include "server/player/Wallet.h"
#include "server/tables/Fight.h"
#include "server/tables/Manager.h"
#include "server/tables/Tournament.h"
#include "server/tournaments/TournamentRewards.h"
#include "server/tournaments/Trees.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Account.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/RedDots.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "support/StoredWorld.h"

#include <algorithm>
#include <map>
#include <set>

namespace tolvex::server {

namespace {

// The world that the tests share: one manager with one added fighter, tickets, credits and the
// needed unlocks. GoogleTest builds a new fixture for each test, so balances and ids don't carry
// over from one to the next.
struct TournamentsTest : StoredWorld {
    std::int64_t manager = 0, fighter = 0;

    // The clock is frozen before the world opens, so that nothing in it is dated by the real time.
    // The manager must exist before the transaction, which looks the player up by that id.
    TournamentsTest() {
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 9)); // a Monday
        Open();
        manager = AddManager("tournamentGuest");
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            fighter = Roster::AddFighter(player, 4, 900).Id;
            Wallet::Give(player, {{CurrencyType::TournamentTicket, 5}, {CurrencyType::Credits, 2000}});
        });
        Unlock(manager, {Unlocks::FightClub, Unlocks::PrivateTournament, Unlocks::Tournaments});
    }

    // Advancing the clock alone only changes what time it is; CatchUp then lets the server handle
    // what has become due. One long Pass therefore shows only the state at its end, and PassUntil
    // is there for the states in between.
    void Pass(TimeSpan time) {
        DeviceClock::Advance(time);
        CatchUp();
    }
    // Advances in small steps, as a player would see it.
    template<class Done>
    void PassUntil(TimeSpan step, int most, Done done) {
        // The condition is checked before each step, so no time passes if it already holds. At
        // most `most` steps are made: 20 steps of 10 minutes give up after 200 minutes.
        for (int i = 0; i < most && !done(); ++i)
            Pass(step);
        // A failed ASSERT leaves only this function, and the calling test goes on. The condition
        // also runs once more here, so it must bear being called again after it was true.
        ASSERT_TRUE(done());
    }
    // Gives the manager's first entry in the category, or null if there is none. Tests that follow
    // the result with an arrow rely on having joined before; the weekly test uses the null to see
    // that the entry is gone.
    Record<TournamentTeamDTO> Entry(FightCategory category) {
        const auto teams = Ask(manager, Operations::ListTournamentTeamsOp, {.FightCategory = category});
        return teams.TournamentTeams.empty() ? nullptr : teams.TournamentTeams.front();
    }
    RecordList<TournamentBracketDTO> Brackets(std::int64_t tournament) {
        return Ask(manager, Operations::ListTournamentBracketsOp, {.TournamentId = tournament}).TournamentBrackets;
    }
    int Have(CurrencyType item) { return Owned(manager, item); }
    // Returns a copy of the stored fighter, so each call shows the state of that moment and
    // changes to the result are not stored. Tests that want to alter a fighter use Change within a
    // transaction.
    Fighter FighterOf(std::int64_t id) {
        return Transact([&](Transaction& tx) { return *tx.Read<Fighter>(id); });
    }
    // Each fight begins with the health that both fighters had at the end of their last one.
    void ExpectWoundsToStay() {
        // Maps each fighter to the share of health left after their last fight, from 0.05 to 1.
        // The query takes all fight club fights in the store, so the count of 8 below fits only a
        // world with a single club of eight.
        std::map<std::int64_t, float> left;
        Transact([&](Transaction& tx) {
            // The order by date matters, because each fight is compared with what the same
            // fighter's previous fight left in the map.
            for (const Fight* fight : tx.ReadAll<Fight>("WHERE Category = ? ORDER BY Date", FightCategory::FightClub)) {
                const auto record = FightRecords::Find(tx, fight->Id);
                for (const auto& stats : record->Rounds.back()->FightSteps.back()->Stats) {
                    const float most = stats->IsRed ? record->RedMaxHp : record->BlueMaxHp;
                    // try_emplace adds full health for a fighter not seen yet and otherwise leaves
                    // the stored share alone, so first and later fights go through the same check.
                    const auto [before, isFirst] = left.try_emplace(stats->IsRed ? fight->RedId : fight->BlueId, 1.F);
                    EXPECT_FLOAT_EQ(stats->IsRed ? fight->RedHealth : fight->BlueHealth, before->second);
                    // Nobody starts the next fight with less than 5 percent. A fighter who ends
                    // with 30 of 120 health goes on with 0.25, but one who ends with 3 of 120 goes
                    // on with 0.05 instead of 0.025.
                    before->second = std::max(stats->Health / most, 0.05F);
                }
            }
        });
        EXPECT_EQ(left.size(), 8U);
    }
    // Fixes the outcome for one fighter. Without it, the first place and the prizes that the tests
    // expect would depend on how the fights happen to go, so it has to be called before the Pass
    // that runs them.
    void LetWin(std::int64_t id) {
        Levers levers;
        levers.fight = Levers::Fight{.fighter = id, .wins = true};
        server->Pull(levers);
    }

    // A bracket tree is valid when each winner, and no other fighter, is in the next bracket.
    void ExpectWhole(const RecordList<TournamentBracketDTO>& brackets, int participants) {
        // Each bracket eliminates one fighter and one remains, so 8 participants need 7 brackets
        // and 32 need 31.
        ASSERT_EQ(std::ssize(brackets), participants - 1);
        std::set<std::int64_t> managers;
        for (const auto& bracket : brackets) {
            EXPECT_TRUE(bracket->WinnerFighterId && bracket->Finished) << bracket->Seed;
            // Only the first stage holds all participants; later stages repeat the winners.
            if (bracket->TournamentStage > 1) continue;
            managers.insert(*bracket->FirstManagerId);
            managers.insert(*bracket->SecondManagerId);
        }
        EXPECT_EQ(std::ssize(managers), participants) << "only one fighter per manager";
        // The brackets are expected stage by stage: `base` is the index of the first one in a
        // stage and `next` that of the following stage. With 8 participants they start at 0 and 4,
        // then move to 4 and 6. The loop ends before the final, which feeds no other bracket.
        int base = 0, next = participants / 2;
        for (int size = participants / 2; size > 1; size /= 2) {
            for (int i = 0; i < size; ++i) {
                // Two neighbours feed one bracket, the even one its first place and the odd one
                // its second. With 8 participants, the winner of bracket 3 must be the second
                // fighter of bracket 4 + 3 / 2 = 5.
                const auto& fed = brackets[static_cast<std::size_t>(next + i / 2)];
                EXPECT_EQ(brackets[static_cast<std::size_t>(base + i)]->WinnerFighterId,
                          i % 2 == 0 ? fed->FirstFighterId : fed->SecondFighterId);
            }
            base = next;
            next += size / 2;
        }
    }
};

}

// Follows one club of eight from joining to its deletion. The same request is sent four times: it
// succeeds at first, is refused while the fighter is busy and again while they rest, and then
// leads to a new club.
TEST_F(TournamentsTest, AFightClubFillsRunsAndPaysOnce) {
    const JoinTournamentRequest request =
        JoinTournamentRequest::For({fighter}, FightCategory::FightClub, TournamentTierType::Small, false);
    const int tickets = Have(CurrencyType::TournamentTicket);
    const std::int64_t club = Ask(manager, Operations::JoinTournamentOp, request).Tournament->Id;
    EXPECT_EQ(Have(CurrencyType::TournamentTicket), tickets - 1);
    EXPECT_THROW(Ask(manager, Operations::JoinTournamentOp, request), Refusal) << "the fighter is busy";
    // Counts the taken places, two to a bracket, so it can tell a club that is filling up from a
    // full one.
    const auto joined = [&] {
        int count = 0;
        for (const auto& bracket : Brackets(club))
            count += (bracket->FirstFighterId ? 1 : 0) + (bracket->SecondFighterId ? 1 : 0);
        return count;
    };
    EXPECT_EQ(joined(), 1);
    Pass(TimeSpan::FromSeconds(20));
    EXPECT_GT(joined(), 1) << "the others join one by one";
    EXPECT_LT(joined(), 8);
    // Small steps are needed to catch the moment at which the club starts; 30 steps of 5 seconds
    // allow for two and a half minutes.
    PassUntil(TimeSpan::FromSeconds(5), 30,
              [&] { return Entry(FightCategory::FightClub)->Tournament->State == TournamentState::Ongoing; });

    // Nothing reveals the result while the fight club is running.
    LetWin(fighter);
    bool wasSeenFighting = false;
    // The condition doubles as an observer: at each step of 7 seconds it looks at every fight
    // whose bracket has no winner yet, and expects an empty result as long as the fight time is 0.
    // Only then does it ask whether the club is finished.
    PassUntil(TimeSpan::FromSeconds(7), 120, [&] {
        for (const auto& bracket : Brackets(club))
            for (const auto& fight : bracket->Rounds)
                if (!bracket->WinnerFighterId && fight->FightTime == 0) {
                    wasSeenFighting = true;
                    EXPECT_EQ(fight->FightResult, FightResult{});
                }
        return Entry(FightCategory::FightClub)->Tournament->State == TournamentState::Finished;
    });
    // Without this, the check inside the loop could pass merely because no step ever met a running
    // fight.
    EXPECT_TRUE(wasSeenFighting);
    ExpectWhole(Brackets(club), 8);
    ExpectWoundsToStay();
    const auto won = Entry(FightCategory::FightClub);
    EXPECT_EQ(won->TournamentPlacement, 1);
    EXPECT_FALSE(won->IsEliminated);
    EXPECT_EQ(FighterOf(fighter).BeltsOf(FightCategory::FightClub), 1) << "the promised medal";
    ASSERT_TRUE(won->RewardsAvailable);
    EXPECT_FALSE(FighterActivityHelper::IsActivityLocked(FighterOf(fighter).ActivityState));

    const int before = Have(CurrencyType::Cash);
    // The reply may list cash more than once, so the sum is compared with the balance. That
    // catches a prize that is announced but not credited, or credited twice.
    int paid = 0;
    for (const auto& item :
         Ask(manager, Operations::ClaimTournamentRewardsOp, {.TournamentId = club}).TournamentRewards)
        if (item->BaseItemId == static_cast<std::int16_t>(CurrencyType::Cash)) paid += item->Count;
    EXPECT_GT(paid, 0);
    EXPECT_EQ(Have(CurrencyType::Cash), before + paid);
    EXPECT_THROW(Ask(manager, Operations::ClaimTournamentRewardsOp, {.TournamentId = club}), Refusal);
    EXPECT_THROW(Ask(manager, Operations::JoinTournamentOp, request), Refusal) << "the fighter must rest";
    // Just over an hour is enough for the rest to end, and the new id shows that the fighter
    // enters another club instead of returning to the finished one.
    Pass(TimeSpan::FromMinutes(61));
    EXPECT_NE(Ask(manager, Operations::JoinTournamentOp, request).Tournament->Id, club);
    Pass(TimeSpan::FromDays(1));
    EXPECT_THROW(Brackets(club), Refusal) << "the old club is deleted";
}

// The prize is never claimed here. Releasing the fighter must pay it out, and the red dot for
// fight club rewards must be gone as well, or the player would be pointed to a prize that can no
// longer be fetched.
TEST_F(TournamentsTest, AReleasedFighterLeavesTheUnclaimedPrizes) {
    Ask(manager, Operations::JoinTournamentOp,
        JoinTournamentRequest::For({fighter}, FightCategory::FightClub, TournamentTierType::Small, false));
    LetWin(fighter);
    PassUntil(TimeSpan::FromMinutes(5), 10, [&] { return Entry(FightCategory::FightClub)->RewardsAvailable; });
    const int before = Have(CurrencyType::Cash);
    Ask(manager, Operations::FighterRemoveOp, FighterRemoveRequest::For(fighter));
    EXPECT_GT(Have(CurrencyType::Cash), before);
    Transact([&](Transaction& tx) {
        RedDotNotificationsDataDTO waiting;
        Adds<RedDotNotificationsDataDTO>::To(tx.PlayerOf(manager), waiting);
        EXPECT_EQ(waiting.RedDotNotifications[RedDotType::FightClubRewards], 0);
    });
}

// Otherwise an unclaimed prize would gain value later.
TEST_F(TournamentsTest, AFightClubBeforeTheGladiatorSeasonPaysNoSerum) {
    // Neither the club nor the entry is stored; TournamentRewards::For works on these values and
    // the player alone. Stage 3 is the final of a club of 8, as 2 * 2 * 2 = 8.
    const TournamentEntry won{.FighterId = fighter, .Stage = 3, .Place = 1};
    const auto serumOfClubAt = [&](std::int32_t created) {
        const Tournament club{.Category = FightCategory::FightClub, .Participants = 8, .Created = created};
        std::int32_t serum = 0;
        Transact([&](Transaction& tx) {
            for (const ItemIdCount& item : TournamentRewards::For(tx.PlayerOf(manager), club, won).items)
                if (item.CurrencyType() == CurrencyType::GladiatorSerum) serum += item.Count;
        });
        return serum;
    };
    // The clock stands still for both calls, so only the creation time differs. The start of the
    // season itself already counts as part of it, and the value just before doesn't.
    const std::int32_t season = Transact([&](Transaction& tx) { return GladiatorHelper::GetSeasonStart(tx.Now()); });
    EXPECT_EQ(serumOfClubAt(season - 1), 0);
    EXPECT_GT(serumOfClubAt(season), 0);
}

// Players see the prize before they join, and often claim it the next day.
TEST_F(TournamentsTest, AFightClubPaysTheBonusOfTheEventDuringWhichItBegan) {
    const TournamentEntry won{.FighterId = fighter, .Stage = 3, .Place = 1};
    const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Fightclub);
    // Taken before time passes, since the next instance is counted from the present and could be a
    // later one after the event.
    const std::int32_t begin = CustomDate::ToCustomDate(event->GetNextInstance());
    const auto cashOfClubAt = [&](std::int32_t created) {
        const Tournament club{.Category = FightCategory::FightClub, .Participants = 8, .Created = created};
        return Transact([&](Transaction& tx) {
            const ItemIdCounts prize = TournamentRewards::For(tx.PlayerOf(manager), club, won).items;
            return std::ranges::find(prize, CurrencyType::Cash, &ItemIdCount::CurrencyType)->Count;
        });
    };
    // Moves the clock to the end of the event, where both prizes are worked out. If the bonus
    // depended on the time of the claim, the two clubs would pay the same and the comparison would
    // fail.
    Pass(event->GetNextInstance() + event->Duration - CustomDate::ServerNow());
    EXPECT_GT(cashOfClubAt(begin), cashOfClubAt(begin - 1));
}

// Beyond the limit, a fighter would get a level that no table has: without prizes, resets or more points.
TEST_F(TournamentsTest, PrizesBringNoSkillPointsBeyondTheLimit) {
    const std::int32_t most = ConfigHelper::GetInt(ConfigTypes::maximum_total_skills);
    const Tournament weekly{.Category = FightCategory::OfficialTournament, .Participants = 32};
    const TournamentEntry won{.FighterId = fighter, .Stage = 5, .Place = 1};
    // Stores the given skills and unassigned points, then asks what the first prize of a weekly
    // tournament would add. The prize is only worked out, not paid, but the changed fighter stays
    // stored for the next call.
    const auto prizeWith = [&](std::int32_t points, std::int32_t left) {
        return Transact([&](Transaction& tx) {
            Fighter& one = *tx.Change<Fighter>(fighter);
            one.SumSkills = points;
            one.UnassignedFighterSkillPoints = left;
            return TournamentRewards::For(tx.PlayerOf(manager), weekly, won).skillPoints;
        });
    };
    // With 1000 points of room the prize is larger than 3. This shows that the 3 of the next line
    // comes from the limit and not from the prize itself.
    EXPECT_GT(prizeWith(most - 1000, 0), 3);
    // Unassigned points count towards the limit too: 10 points of room less the 7 not yet handed
    // out leave 3.
    EXPECT_EQ(prizeWith(most - 10, 7), 3);
    // Here the fighter is already 600 over the limit. The prize must be 0 and not negative, and
    // the next check shows that the points already there are not taken away.
    EXPECT_EQ(prizeWith(most, 600), 0);
    EXPECT_EQ(FighterOf(fighter).UnassignedFighterSkillPoints, 600) << "from earlier versions";
    Transact([&](Transaction& tx) {
        Fighter& one = *tx.Change<Fighter>(fighter);
        // Puts the fighter 600 above the limit in both sums. The level must stop at the highest
        // one that exists, and Rise must then bring the stored maximum back to the limit.
        one.SumSkills = one.MaxSumSkills = most + 600;
    });
    EXPECT_EQ(FighterOf(fighter).Level, FighterSkillHelper::GetMaxLevel()) << "from earlier versions";
    Transact([&](Transaction& tx) {
        Fighter& one = *tx.Change<Fighter>(fighter);
        Roster::Rise(tx.PlayerOf(manager), one);
        EXPECT_EQ(one.MaxSumSkills, most) << "or each training would raise the level again";
    });
}

// Covers a whole week and the change to the next, starting on Monday at 09:00. The later steps
// depend on the exact hours passed before, so a changed Pass shifts every check after it.
TEST_F(TournamentsTest, TheWeeklyTournamentHasOpponentsFromMondayAndResetsOnMonday) {
    const JoinTournamentRequest request =
        JoinTournamentRequest::For({fighter}, FightCategory::OfficialTournament, TournamentTierType::Big, false);
    // The fixture gives no tickets of this kind, so these two come from the server.
    EXPECT_EQ(Have(CurrencyType::OfficialTournamentTicket), 2);
    const std::int64_t tree = Ask(manager, Operations::JoinTournamentOp, request).Tournament->Id;
    EXPECT_EQ(Have(CurrencyType::OfficialTournamentTicket), 1);
    EXPECT_THROW(Ask(manager, Operations::JoinTournamentOp, request), Refusal);
    const auto drawn = Brackets(tree);
    // Only the first stage exists after the draw: 16 brackets for 32 fighters. ExpectWhole can
    // therefore be used only at the end of the week, when all 31 are there.
    ASSERT_EQ(drawn.size(), 16U);
    const auto own = std::ranges::find_if(drawn, [&](const auto& bracket) {
        return bracket->FirstManagerId == manager || bracket->SecondManagerId == manager;
    });
    ASSERT_NE(own, drawn.end());
    const std::int32_t noon = CustomDate::ToCustomDate(DateTime::Utc(2026, 6, 2, 12));
    EXPECT_EQ((*own)->NextRound, noon);
    EXPECT_TRUE((*own)->FirstFighterId && (*own)->SecondFighterId);

    LetWin(fighter);
    // Monday 09:00 plus 26 hours is Tuesday 11:00, an hour before the first round at noon. Joining
    // must already be refused although no fight has taken place.
    Pass(TimeSpan::FromHours(26));
    EXPECT_THROW(Ask(manager, Operations::JoinTournamentOp, request), Refusal) << "Monday is over";
    // Five more days lead to Sunday 11:00. Five noons lie between, one for each stage from 32
    // fighters down to a single winner.
    for (int day = 0; day < 5; ++day)
        Pass(TimeSpan::FromHours(24));
    ExpectWhole(Brackets(tree), 32);
    ASSERT_EQ(Entry(FightCategory::OfficialTournament)->TournamentPlacement, 1);
    // Remembered before the week ends, because the points of the unclaimed prize go straight to
    // the fighter while its items arrive by letter.
    const auto points = FighterOf(fighter).UnassignedFighterSkillPoints.value_or(0);
    EXPECT_EQ(FighterOf(fighter).LatestFighterTournamentWins.size(), 1U);

    // The player forgets the prize.
    Pass(TimeSpan::FromHours(24));
    // It is Monday again, 11:00. The old tournament can't be claimed any more, yet nothing is
    // lost: the points have risen, the inbox holds the rewards, the entry is gone and the tickets
    // are back at 2.
    EXPECT_THROW(Ask(manager, Operations::ClaimTournamentRewardsOp, {.TournamentId = tree}), Refusal);
    EXPECT_GT(FighterOf(fighter).UnassignedFighterSkillPoints.value_or(0), points);
    const auto inbox = Ask(manager, Operations::GetInboxOp, {.Count = 100}).Messages;
    const auto prize = std::ranges::find(inbox, "gameEvent.restTitle", &InboxMessageDTO::TitleKey);
    ASSERT_NE(prize, inbox.end());
    EXPECT_FALSE((*prize)->Rewards.empty());
    EXPECT_FALSE(Entry(FightCategory::OfficialTournament));
    EXPECT_EQ(Have(CurrencyType::OfficialTournamentTicket), 2);
    const auto letters = [&] {
        return std::ranges::count(Ask(manager, Operations::GetInboxOp, {{}, 100}).Messages, "WeeklyTournamentTickets",
                                  &InboxMessageDTO::TitleKey);
    };
    EXPECT_EQ(letters(), 1);
    Pass(TimeSpan::FromHours(24));
    EXPECT_EQ(letters(), 0) << "Monday is over";
}

// The player hands the points out again before the first fight.
TEST_F(TournamentsTest, AResetFighterMeetsNoWeakerOpponents) {
    Transact([&](Transaction& tx) { tx.Change<Fighter>(fighter)->FreeFighterResetExpireDate = tx.Now() + 60; });
    Ask(manager, Operations::ResetFighterSkillsOp, {.FighterId = fighter});
    // If the reset had no effect, strong opponents would prove nothing.
    ASSERT_LT(FighterOf(fighter).SumSkills, 100);
    const auto join = [&](FightCategory category, TournamentTierType tier) {
        Ask(manager, Operations::JoinTournamentOp, JoinTournamentRequest::For({fighter}, category, tier, false));
        Pass(TimeSpan::FromHours(1));
    };
    join(FightCategory::OfficialTournament, TournamentTierType::Big);
    join(FightCategory::FightClub, TournamentTierType::Small);
    std::vector<std::int64_t> opponents;
    Transact([&](Transaction& tx) {
        // Finds everyone who shares a tournament with the fighter. The parameter ?1 is used twice,
        // to pick the tournaments and to leave out the fighter's own entries.
        for (const TournamentEntry* entry :
             tx.ReadAll<TournamentEntry>("WHERE FighterId <> ?1 AND TournamentId IN"
                                         " (SELECT TournamentId FROM tournamentEntries WHERE FighterId = ?1)",
                                         fighter))
            opponents.push_back(entry->FighterId);
    });
    // The weekly tournament alone gives 32 - 1 = 31 opponents, so a larger number means that the
    // fight club contributed some too.
    EXPECT_GT(opponents.size(), 31U) << "also some in the fight club";
    opponents.push_back(Ask(manager, Operations::GetFighterOpponentOp,
                            {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = fighter})
                            .FightOpponent->Id);
    for (const std::int64_t opponent : opponents)
        EXPECT_GT(FighterOf(opponent).SumSkills, 600) << opponent;
}

// A second player joins after the first tournament has filled up and must land in another one
// instead of being refused or squeezed in.
TEST_F(TournamentsTest, AFullWeeklyTournamentIsFollowedByAnother) {
    const auto join = [&](std::int64_t who, std::int64_t with) {
        return Ask(who, Operations::JoinTournamentOp,
                   JoinTournamentRequest::For({with}, FightCategory::OfficialTournament, TournamentTierType::Big,
                                              false))
            .Tournament->Id;
    };
    const std::int64_t full = join(manager, fighter);
    const std::int64_t late = AddManager("lateGuest");
    Unlock(late, {Unlocks::Tournaments});
    std::int64_t lates = 0;
    Transact([&](Transaction& tx) {
        // Marking every entry as played leaves no place that a joining player could take over,
        // which spares the test from adding a player for each one. The late fighter is made with
        // the same arguments as the first, so that the two would otherwise suit the same
        // tournament.
        for (const TournamentEntry* entry : Trees::EntriesOf(tx, full))
            tx.Change<TournamentEntry>(entry->Id)->IsPlayed = true;
        lates = Roster::AddFighter(tx.PlayerOf(late), 4, 900).Id;
    });
    EXPECT_NE(join(late, lates), full);
}

// The update gives the seeded fighters another role, so that too few rivals remain for a draw. The
// refused join must leave both tickets with the player.
TEST_F(TournamentsTest, AWeekWithoutEnoughRivalsTakesNoFighterAndNoTicket) {
    Transact([](Transaction& tx) {
        tx.GetDatabase().Run("UPDATE fighters SET Role = ? WHERE Seed <> 0", FighterRole::Campaign);
    });
    EXPECT_THROW(
        Ask(manager, Operations::JoinTournamentOp,
            JoinTournamentRequest::For({fighter}, FightCategory::OfficialTournament, TournamentTierType::Big, false)),
        Refusal);
    EXPECT_EQ(Have(CurrencyType::OfficialTournamentTicket), 2);
}

// Takes credits out by creating a cup and expects the same balance after each way to end it: the
// host deletes it, nobody starts it in time, or the host wins. The lambda reads `wanted` at each
// call, so changed fields apply to the next cup.
TEST_F(TournamentsTest, APrivateCupNeitherLosesNorCreatesCredits) {
    const int level = FighterOf(fighter).Level;
    CreatePrivateTournamentRequest wanted;
    wanted.Name.Emplace() = "Friday cup";
    wanted.Level = level;
    wanted.Weightclass = 4;
    wanted.Stages = 3;
    wanted.Duration = 300;
    const auto create = [&] {
        return Ask(manager, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
    };
    wanted.Reward = 500;
    create(); // the first one completes a quest, which pays credits
    Ask(manager, Operations::DeletePrivateTournamentOp, {});
    // Read only after the first cup, since the credits of the quest would otherwise look like a
    // surplus.
    const int before = Have(CurrencyType::Credits);
    // Even with a split prize, the host can't promise more than they own, here a single credit too
    // much.
    wanted.SplitReward = true;
    wanted.Reward = before + 1;
    EXPECT_THROW(create(), Refusal) << "not enough credits";
    wanted.SplitReward = false;
    wanted.Reward = 500;
    std::int64_t cup = create();
    EXPECT_EQ(Have(CurrencyType::Credits), before - 500);
    EXPECT_THROW(create(), Refusal) << "one per player";
    Ask(manager, Operations::DeletePrivateTournamentOp, {});
    EXPECT_EQ(Have(CurrencyType::Credits), before);

    // Nobody starts the cup in time.
    cup = create();
    Ask(manager, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = fighter});
    // EXPECT_THROW can't look into the exception, and here the code matters as well as the
    // refusal. ADD_FAILURE covers the case in which nothing is thrown.
    try {
        Ask(manager, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = fighter});
        ADD_FAILURE() << "joined twice";
    } catch (const Refusal& refusal) {
        EXPECT_EQ(refusal.code, CustomErrorCode::AlreadyInTournament) << "the game then shows the tournament as joined";
    }
    EXPECT_THROW(Ask(manager, Operations::StartPrivateTournamentOp, {}), Refusal) << "too few fighters";
    // An unstarted cup is called off after two days, so 49 hours are just enough. The prize must
    // return to the host, and the fighter must be free again, or they couldn't join the next cup
    // below.
    Pass(TimeSpan::FromHours(49));
    EXPECT_EQ(Have(CurrencyType::Credits), before);
    EXPECT_FALSE(
        FighterActivityHelper::IsInActivity(FighterOf(fighter).ActivityState, ActivityStateType::PrivateTournament));

    cup = create();
    Ask(manager, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = fighter});
    const auto joined = [&] {
        return Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = cup})
            .PrivateTournament->Fighters.size();
    };
    // Three stages make 8 places. The others come over time, for which 20 steps of 10 minutes are
    // allowed.
    PassUntil(TimeSpan::FromMinutes(10), 20, [&] { return joined() == 8; }); // only then the game notifies the host
    Ask(manager, Operations::StartPrivateTournamentOp, {});
    LetWin(fighter);
    PassUntil(TimeSpan::FromMinutes(5), 20, [&] {
        return Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = cup})
                   .PrivateTournament->Status == TournamentState::Finished;
    });
    // The 500 credits left the account with the cup and came back as the prize, and joining cost
    // nothing as the prize isn't split.
    EXPECT_EQ(Have(CurrencyType::Credits), before) << "the host won the prize";
}

// The lowest level is the first choice of a host.
TEST_F(TournamentsTest, APrivateCupOfTheLowestLevelTakesNewFighters) {
    CreatePrivateTournamentRequest wanted;
    wanted.Name.Emplace() = "First steps";
    wanted.Level = 1;
    wanted.Stages = 2;
    wanted.Duration = 300;
    const std::int64_t cup = Ask(manager, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
    const std::int64_t newcomer = AddManager("newcomerGuest");
    Unlock(newcomer, {Unlocks::PrivateTournament});
    // No fighter is added for this player, so the first of the roster is one they got with their
    // account. The ASSERT below makes sure that it really has level 1, on which the test rests.
    const std::int64_t beginner =
        Transact([&](Transaction& tx) { return Roster::All(tx.PlayerOf(newcomer)).front()->Id; });
    ASSERT_EQ(FighterOf(beginner).Level, 1);
    EXPECT_NO_THROW(
        Ask(newcomer, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = beginner}));
    Pass(TimeSpan::FromMinutes(30)); // others join too
    // A start with too few fighters is refused, so this also shows that others of the lowest level
    // were found.
    EXPECT_NO_THROW(Ask(manager, Operations::StartPrivateTournamentOp, {}));
}

// Four players share a prize of 100 credits, but the host is alone.
TEST_F(TournamentsTest, ServerMadeManagersPayTheirPartOfThePrize) {
    CreatePrivateTournamentRequest wanted;
    wanted.Name.Emplace() = "Friday cup";
    wanted.Level = FighterOf(fighter).Level;
    wanted.Stages = 2;
    wanted.Duration = 300;
    wanted.SplitReward = true;
    wanted.Reward = 100;
    // Plays a cup from creation to victory and returns the prize that was promised while the host
    // was alone in it. Called twice, it shows how the first cup drains the credits of the other
    // managers.
    const auto win = [&] {
        const std::int64_t cup = Ask(manager, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
        const auto show = [&] {
            return Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = cup}).PrivateTournament;
        };
        Ask(manager, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = fighter});
        const std::int32_t promised = show()->ActualReward;
        PassUntil(TimeSpan::FromMinutes(10), 20, [&] { return show()->Fighters.size() >= 3; });
        // Read after the host has joined and paid, so the win must add exactly the promised
        // amount, whoever else has joined since.
        const int before = Have(CurrencyType::Credits);
        Ask(manager, Operations::StartPrivateTournamentOp, {});
        LetWin(fighter);
        PassUntil(TimeSpan::FromMinutes(5), 20, [&] { return show()->Status == TournamentState::Finished; });
        EXPECT_EQ(Have(CurrencyType::Credits), before + promised);
        return promised;
    };
    EXPECT_EQ(win(), 100);
    // In the first cup the host and three managers pay 25 each, which makes 100. In the second,
    // the host's 25 and the last 25 of the managers make only 50, and the promise has to be
    // lowered before anyone relies on it.
    EXPECT_EQ(win(), 50) << "the managers have 25 credits left";
}

TEST_F(TournamentsTest, GuestsGetTheirFeesBackWhenTheHostsAccountIsDeleted) {
    const std::int64_t host = AddManager("hostGuest");
    Unlock(host, {Unlocks::PrivateTournament});
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(host), {{CurrencyType::Credits, 100}}); });
    CreatePrivateTournamentRequest wanted{
        .Level = FighterOf(fighter).Level, .SplitReward = true, .Reward = 100, .Stages = 2, .Duration = 300};
    wanted.Name.Emplace() = "Friday cup";
    const std::int64_t cup = Ask(host, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
    const int before = Have(CurrencyType::Credits);
    Ask(manager, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = fighter});
    // Two stages make 4 places, so each pays 100 / 4 = 25.
    EXPECT_EQ(Have(CurrencyType::Credits), before - 25);
    // Resetting the host's game data ends the cup. The guest must get the 25 credits back, and
    // their fighter must no longer be bound to it.
    Ask(host, Operations::ResetGameDataOp, {});
    EXPECT_EQ(Have(CurrencyType::Credits), before);
    EXPECT_FALSE(
        FighterActivityHelper::IsInActivity(FighterOf(fighter).ActivityState, ActivityStateType::PrivateTournament));
}

// Their fee stays in the pot, so server-made managers pay only for the other places.
TEST_F(TournamentsTest, AGuestWhoDeletesTheirAccountCountsOnceForASharedPrize) {
    const std::int64_t guest = AddManager("leavingGuest");
    Unlock(guest, {Unlocks::PrivateTournament});
    std::int64_t guests = 0;
    Transact([&](Transaction& tx) {
        Wallet::Give(tx.PlayerOf(guest), {{CurrencyType::Credits, 100}});
        guests = Roster::AddFighter(tx.PlayerOf(guest), 5, 900).Id;
    });
    CreatePrivateTournamentRequest wanted{
        .Level = FighterOf(fighter).Level, .SplitReward = true, .Reward = 100, .Stages = 2, .Duration = 300};
    wanted.Name.Emplace() = "Friday cup";
    const std::int64_t cup = Ask(manager, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
    Ask(guest, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = guests});
    Ask(guest, Operations::ResetGameDataOp, {});
    // The guest's 25 credits and 3 * 25 from the managers make 100. If the place of the deleted
    // account were charged again, four shares would come on top of the 25 already in the pot.
    EXPECT_EQ(
        Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = cup}).PrivateTournament->ActualReward,
        100);
}

TEST_F(TournamentsTest, PlayersLearnWhyTheirTournamentIsGone) {
    const std::int64_t guest = AddManager("guest");
    Unlock(guest, {Unlocks::PrivateTournament});
    std::int64_t guests = 0;
    Transact([&](Transaction& tx) { guests = Roster::AddFighter(tx.PlayerOf(guest), 5, 900).Id; });
    CreatePrivateTournamentRequest wanted{.Level = FighterOf(guests).Level, .Stages = 2, .Duration = 300};
    wanted.Name.Emplace() = "Friday cup";
    const auto create = [&] {
        return Ask(manager, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
    };
    // Collects the reasons from all letters about cancelled cups. Comparing the whole list also
    // shows that exactly one such letter came.
    const auto reasons = [&](std::int64_t player) {
        std::vector<std::string> found;
        for (const auto& letter : Ask(player, Operations::GetInboxOp, {.Count = 100}).Messages)
            if (letter->TitleKey == "privateTournament.CalledOffTitle") found.push_back(letter->ContentKey);
        return found;
    };
    Ask(guest, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = create(), .FighterId = guests});
    Ask(manager, Operations::DeletePrivateTournamentOp, {});
    EXPECT_EQ(reasons(guest), std::vector<std::string>{"privateTournament.CalledOffByHost"});
    EXPECT_TRUE(reasons(manager).empty()) << "the host knows it";
    // This second cup is left alone for more than two days. Now the host gets a letter too, with
    // another reason than the guest got before.
    create();
    Pass(TimeSpan::FromHours(49));
    EXPECT_EQ(reasons(manager), std::vector<std::string>{"privateTournament.CalledOffContent"}) << "nobody started it";
}

TEST_F(TournamentsTest, OnlyManagersWithASuitableFighterCanBeInvited) {
    CreatePrivateTournamentRequest wanted{.Level = FighterOf(fighter).Level, .Stages = 2, .Duration = 300};
    wanted.Name.Emplace() = "Friday cup";
    const std::int64_t cup = Ask(manager, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
    // Puts the condition between "Id " and " IN (...)": an empty one finds a manager with a
    // fighter of the right level, and "NOT" one without. There must be a match, as the result is
    // used at once.
    const auto find = [&](const std::string& condition) {
        return Transact([&](Transaction& tx) {
            const std::string suitable = " IN (SELECT UserId FROM fighters WHERE Role = 0 AND Level = ?)";
            return tx.ReadFirst<Manager>("WHERE IsMadeUp AND Id " + condition + suitable, wanted.Level)->Id;
        });
    };
    EXPECT_THROW(Ask(manager, Operations::InviteToPrivateTournamentOp, {.UserId = find("NOT")}), Refusal)
        << "the host would wait for an answer";
    const std::int64_t guest = find("");
    // A server-made manager with a suitable fighter accepts within a minute, and nobody else has
    // joined by then.
    Ask(manager, Operations::InviteToPrivateTournamentOp, {.UserId = guest});
    Pass(TimeSpan::FromMinutes(1));
    const auto joined = [&] {
        return Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = cup})
            .PrivateTournament->Fighters;
    };
    ASSERT_EQ(joined().size(), 1U);
    EXPECT_EQ(joined().front()->UserId, guest);

    Ask(manager, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = fighter});
    PassUntil(TimeSpan::FromMinutes(10), 20, [&] { return joined().size() == 4; });
    // The text ends in "AND Id" so that the suffix still fits: Id NOT IN (those with entries) AND
    // Id IN (those with a suitable fighter). This manager could join otherwise, so the refusal can
    // only be due to the full cup.
    const std::int64_t late = find("NOT IN (SELECT UserId FROM tournamentEntries) AND Id");
    EXPECT_THROW(Ask(manager, Operations::InviteToPrivateTournamentOp, {.UserId = late}), Refusal)
        << "no place is left";
}

// Neither guest answers the invitation. Of the 8 places, three are kept for the host and the two
// guests, so after 6 hours the others may fill only 5.
TEST_F(TournamentsTest, AllInvitedPlayersStillFindAPlaceAfterHours) {
    CreatePrivateTournamentRequest wanted{.Level = FighterOf(fighter).Level, .Stages = 3, .Duration = 300};
    wanted.Name.Emplace() = "Friday cup";
    const std::int64_t cup = Ask(manager, Operations::CreatePrivateTournamentOp, wanted).PrivateTournament->Id;
    for (const char* name : {"ann", "ben"}) {
        const std::int64_t guest = AddManager(name);
        Unlock(guest, {Unlocks::PrivateTournament});
        Ask(manager, Operations::InviteToPrivateTournamentOp, {.UserId = guest});
    }
    const auto countJoined = [&] {
        return Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = cup})
            .PrivateTournament->Fighters.size();
    };
    Pass(TimeSpan::FromHours(6));
    EXPECT_EQ(countJoined(), 5U) << "the host and both guests can still join";
    Ask(manager, Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = cup, .FighterId = fighter});
    // After 23 hours in all, the places kept for the silent guests have been given to others, and
    // the cup is full with the host in it.
    Pass(TimeSpan::FromHours(17));
    EXPECT_EQ(countJoined(), 8U) << "the host doesn't wait for ever";
}

// Server-made managers invite players once a day.
TEST_F(TournamentsTest, AnInvitationLastsAsLongAsThePlayerCanFollowIt) {
    const auto invitations = [&] {
        std::vector<InboxMessageDTO> found;
        for (const auto& letter : Ask(manager, Operations::GetInboxOp, {.Count = 100}).Messages)
            if (letter->MessageTypeId == static_cast<std::int32_t>(InboxMessageType::PrivateTournamentInvite))
                found.push_back(*letter);
        return found;
    };
    // Twelve steps of 2 hours cover the day in which an invitation must come.
    PassUntil(TimeSpan::FromHours(2), 12, [&] { return !invitations().empty(); });
    const InboxMessageDTO first = invitations().front();
    const auto cup = Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = first.AssociatedId});
    EXPECT_EQ(DateTime{first.Expires}, CustomDate::ToDateTime(cup.PrivateTournament->Created) + TimeSpan::FromDays(2));
    Pass(TimeSpan::FromHours(20));
    // The cup may not suit the fighter that the fixture added. This looks for one of the manager's
    // own with the same level and weight class, and from here on `fighter` means that one.
    Transact([&](Transaction& tx) {
        for (const Fighter* own : Roster::All(tx.PlayerOf(manager)))
            if (own->Level == cup.PrivateTournament->Level && own->WeightClass == cup.PrivateTournament->Weightclass)
                fighter = own->Id;
    });
    Ask(manager, Operations::JoinPrivateTournamentOp,
        {.PrivateTournamentId = first.AssociatedId, .FighterId = fighter});
    Pass(TimeSpan::FromHours(2));
    EXPECT_EQ(Ask(manager, Operations::GetPrivateTournamentOp, {.PrivateTournamentId = first.AssociatedId})
                  .PrivateTournament->Status,
              TournamentState::Ongoing);
    // Once the cup is running, its invitation can't be followed and must be gone. It is looked up
    // by id, as other invitations may have arrived meanwhile.
    EXPECT_EQ(std::ranges::count(invitations(), first.Id, &InboxMessageDTO::Id), 0);
}

}
