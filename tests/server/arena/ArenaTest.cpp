/*
 * Plays through the weekly league and the championship on a stored world with a frozen clock. A
 * test puts fighters into the state it needs with direct transactions, moves time to a known
 * moment, and then compares what the operations answer with what the tables hold. Groups, dates
 * and fights are read from the server's own schedule, so most waits are computed from it and not
 * written down as fixed hours. Results of fights aren't predicted either: the tests read who won
 * and derive the expected points from that.
 */
#include "shared/messages/Arena.h"
#include "base/core/DeviceClock.h"
#include "base/core/Seconds.h"
#include "server/arena/ArenaLeague.h"
#include "server/arena/Championship.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Fights.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/QuickFightGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>
#include <map>
#include <set>

namespace tolvex::server {

namespace {

struct ArenaTest : StoredWorld {
    // Both are set once the world is open: the manager, and their first fighter, who has 120
    // points in weight class 4.
    std::int64_t manager = 0, fighter = 0;

    ArenaTest() {
        // The clock has to stand still before the world opens, so that everything the world
        // creates is dated from this moment. Noon on Saturday leaves 36 hours until the league
        // season ends on Monday.
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 6, 12)); // a Saturday
        Open();
        manager = AddManager("arenaGuest");
        fighter = Strong(manager);
    }

    // Adds a fighter who is strong enough for the arena.
    std::int64_t Strong(std::int64_t owner, std::int32_t points = 120) {
        // The 4 is the weight class. The id is returned instead of the fighter, because the row
        // belongs to the transaction.
        return Transact([&](Transaction& tx) { return Roster::AddFighter(tx.PlayerOf(owner), 4, points).Id; });
    }
    // Moving the clock isn't enough for what falls due in the meantime: CatchUp follows, so that
    // fights and season changes are there when the test goes on.
    void Pass(TimeSpan time) {
        DeviceClock::Advance(time);
        CatchUp();
    }
    // Asks for the group as the fighter's owner; 0 stands for the fighter of the fixture. It
    // unlocks the league first, so a test that needs a locked league or a prepared fighter must
    // not call it too early.
    GetArenaSeasonMatchupsResponse Group(std::int64_t of = 0) {
        const std::int64_t id = of == 0 ? fighter : of;
        const std::int64_t owner = Transact([&](Transaction& tx) { return tx.Read<Fighter>(id)->UserId.value(); });
        Unlock(owner, {Unlocks::ProfessionalLeague});
        return Ask(owner, Operations::GetArenaSeasonMatchupsOp, {.FighterId = id});
    }
    // Returns a copy, which can still be read after the transaction has ended. Changes to it don't
    // reach the world.
    Fighter FighterOf(std::int64_t id) {
        return Transact([&](Transaction& tx) { return *tx.Read<Fighter>(id); });
    }
    int AmountOf(std::int64_t owner, CurrencyType item) { return Owned(owner, item); }
    // The server's time in seconds. Dates of fights and the end of the season are on the same
    // scale, so they can be subtracted from each other directly.
    std::int32_t Now() { return server->CustomNow(); }
};

// A world that begins this many hours after the start of a season, or before it.
struct FirstChampionsTest : StoredWorld, testing::WithParamInterface<int> {
    FirstChampionsTest() {
        // The parameter may be negative: -1 opens the world an hour before a championship begins,
        // 1 opens it an hour after. The clock is frozen first, because the opening of the world
        // depends on it.
        DeviceClock::Freeze(NextBeginOf(GameEventType::ChampionshipDivision) + TimeSpan::FromHours(GetParam()));
        Open();
    }
};

}

TEST_F(ArenaTest, AFighterWhoJoinsOnSaturdayMeetsSevenRivalsBeforeMonday) {
    const auto group = Group();
    ASSERT_EQ(group.Score.Size(), 8U);
    ASSERT_EQ(group.Dates.Size(), 7U);
    std::set<std::int64_t> owners;
    std::set<std::int32_t> hours;
    // The score lists all eight fighters, while the dates list the seven rivals only. For the own
    // fighter Find returns null and no hour is added, so seven different hours mean that no two
    // fights share a date.
    for (const auto& [id, points] : group.Score) {
        const Fighter one = FighterOf(id);
        owners.insert(one.UserId.value());
        EXPECT_EQ(one.WeightClass, 4);
        EXPECT_EQ(points, 0);
        if (const auto* date = group.Dates.Find(id)) hours.insert(*date);
    }
    EXPECT_EQ(owners.size(), 8U);
    EXPECT_EQ(hours.size(), 7U);
    // The first fight is at most an hour away, and the last one is still within the season, even
    // though the fighter joined late.
    EXPECT_LE(*hours.begin(), Now() + hour);
    EXPECT_LE(*hours.rbegin(), ArenaLeague::SeasonEnd(Now()));
    EXPECT_EQ(Group().Group, group.Group) << "the group stays the same";

    // The next opponent stays the same until the fight has been seen.
    const std::int64_t first = group.NextFighter->Id;
    EXPECT_EQ(group.Dates.At(first), *hours.begin());
    EXPECT_FALSE(group.LastFightId);
    // One second after the date the fight has begun, but its result may not show yet: the opponent
    // and the score stay as they were, and only the id of the last fight is new.
    Pass(TimeSpan::FromSeconds(*hours.begin() - Now() + 1));
    const auto during = Group();
    EXPECT_EQ(during.NextFighter->Id, first);
    ASSERT_TRUE(during.LastFightId);
    EXPECT_EQ(during.Score.At(fighter), 0) << "the result is still hidden";
    // The duration says how long the result stays hidden. One second later the score counts the
    // fight and the next opponent takes over.
    Pass(TimeSpan::FromSeconds(*during.LastFightDuration + 1));
    const auto after = Group();
    EXPECT_NE(after.NextFighter->Id, first);
    EXPECT_FALSE(after.LastFightId);
    Transact([&](Transaction& tx) {
        const Fight& fight = *tx.Read<Fight>(*during.LastFightId);
        // The fighter can stand in either corner, so the winning result depends on which one it
        // was. A victory brings one point, anything else none.
        const bool hasWon =
            fight.FightResult == (fight.RedId == fighter ? FightResult::RedWinner : FightResult::BlueWinner);
        EXPECT_EQ(after.Score.At(fighter), hasWon ? 1 : 0);
    });
}

// Otherwise players would reset their skills before the draw and hand the points out after it.
TEST_F(ArenaTest, UnassignedSkillPointsCountForTheDraw) {
    constexpr std::int32_t points = 600;
    const std::int64_t resting = Strong(manager, points);
    // Moves all 600 points from the skills to the unassigned ones, as a reset would. This has to
    // happen before Group is called for this fighter, since that call is what leads to the draw.
    Transact([&](Transaction& tx) {
        Fighter& fighter = *tx.Change<Fighter>(resting);
        for (auto& [skill, value] : fighter.Skills)
            value = 0;
        fighter.SumSkills = 0;
        fighter.UnassignedFighterSkillPoints = points;
    });
    // The fighter's own SumSkills is 0 now. Rivals with more than 300 show that the draw counted
    // the 600 unassigned points as well.
    for (const auto& [rival, score] : Group(resting).Score)
        if (rival != resting) EXPECT_GT(FighterOf(rival).SumSkills, points / 2);
}

// Players who never open the page of the league lose no fights.
TEST_F(ArenaTest, FightersEnterTheLeagueByThemselves) {
    // Looks for the fighter's row among the members directly. Group would unlock the league and so
    // bring about what is tested here.
    const auto takesPart = [&](std::int64_t id) {
        return Transact(
            [&](Transaction& tx) { return tx.ReadFirst<ArenaMember>("WHERE FighterId = ?", id) != nullptr; });
    };
    // Reports the same change to the fighter that an ordinary request would, and ends the request.
    // With a locked league this must not create a member.
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        Roster::Changed(player, *tx.Read<Fighter>(fighter));
        EndRequest(player);
    });
    EXPECT_FALSE(takesPart(fighter)) << "the league is still locked";
    // Unlocking the feature is enough: the fighter enters when this request ends, without asking
    // for the league.
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        Features::Unlock(player, static_cast<std::int32_t>(Unlocks::ProfessionalLeague));
        EndRequest(player);
    });
    EXPECT_TRUE(takesPart(fighter));
    // This fighter is added without a reported change, so the start of the next season is what has
    // to bring them in. The wait ends a minute after the old season.
    const std::int64_t waiting = Strong(manager);
    Pass(TimeSpan::FromSeconds(ArenaLeague::SeasonEnd(Now()) - Now() + 60));
    EXPECT_TRUE(takesPart(waiting)) << "at the latest when a season begins";
}

TEST_F(ArenaTest, AReturningPlayerHearsOfTheirFightsOnce) {
    const auto group = Group();
    // Each call is a login of its own and takes the news with it. That is why the same question
    // gives 1 and then 0 after the fight, without any time passing in between.
    const auto news = [&] { return Ask(manager, Operations::LoginBatchOp, {}).FeedEvents.size(); };
    EXPECT_EQ(news(), 0U);
    Pass(TimeSpan::FromSeconds(group.Dates.At(group.NextFighter->Id) - Now() + 1));
    EXPECT_EQ(news(), 1U);
    EXPECT_EQ(news(), 0U);
}

TEST_F(ArenaTest, TheCompetitiveSpiritPaysMoreForLeagueWins) {
    std::int64_t best = 0;
    // 3000 points make victories likely, and the perk is written into the state directly at level
    // 5, so nothing has to be bought or learned.
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        best = Roster::AddFighter(player, 4, 3000).Id;
        player.Get<ManagerPerksState>().Perks = {
            {.PerkId = static_cast<std::int32_t>(ManagerPerks::perk_competitive_spirit),
             .LevelId = 5,
             .ManagerId = manager}};
    });
    std::set<std::int32_t> paid;
    // Seven rounds, one for each rival. Every round asks for the group again, since the next
    // opponent and their date change after a fight.
    for (int round = 0; round < 7; ++round) {
        const auto group = Group(best);
        const std::int32_t before = AmountOf(manager, CurrencyType::Cash);
        // The first wait leads to the fight, the second one to its visible end. Cash is compared
        // over both, so it doesn't matter when within the round the reward is paid.
        Pass(TimeSpan::FromSeconds(group.Dates.At(group.NextFighter->Id) - Now() + 1));
        Pass(TimeSpan::FromSeconds(Group(best).LastFightDuration.value_or(0) + 1));
        // A lost fight leaves the score as it was and is skipped. The set keeps different sums
        // only, so it ends up with one entry if each victory paid the same, and stays empty if
        // there was none.
        if (Group(best).Score.At(best) > group.Score.At(best))
            paid.insert(AmountOf(manager, CurrencyType::Cash) - before);
    }
    // The usual reward is that of a quick fight in row 4. With the perk a fifth is added: 250
    // would become 250 * 6 / 5 = 300. The multiplication comes first, because 6 / 5 alone is 1 in
    // whole numbers.
    const std::int32_t usual = Storage::GetGrid<QuickFightGSI>()->Get(4)->Reward.front().Count;
    EXPECT_EQ(paid, std::set{usual * 6 / 5});
}

TEST_F(ArenaTest, TheGamePlanIsLockedBeforeTheFight) {
    const auto group = Group();
    const std::int32_t date = group.Dates.At(group.NextFighter->Id);
    // Replaces the whole plan for the arena by one entry under the key 7, whose value tells later
    // which of the two changes was used.
    const auto change = [&](std::uint8_t points) {
        Transact([&](Transaction& tx) { tx.Change<Fighter>(fighter)->GamePlans["Arena"] = {{7, points}}; });
    };
    change(3);
    // Stops ten minutes before the fight. The plan with 3 must have been copied into the fight by
    // now, so the change to 9 comes too late for it.
    Pass(TimeSpan::FromSeconds(date - 600 - Now()));
    change(9);
    Transact([&](Transaction& tx) {
        // The fight already has a row before it takes place, with the group as its subject. There
        // is one row although seven dates are known, so later fights aren't prepared yet.
        const auto fights =
            tx.ReadAll<Fight>("WHERE Subject = ? AND (RedId = ? OR BlueId = ?)", group.Group, fighter, fighter);
        ASSERT_EQ(fights.size(), 1U);
        const auto& plan = fights[0]->RedId == fighter ? fights[0]->RedPlan : fights[0]->BluePlan;
        EXPECT_EQ(plan.At(7), 3);
    });
}

TEST_F(ArenaTest, OnMondayTheFirstRiseTheLastFallAndMatchingPlayersShareAGroup) {
    const std::int64_t other = Strong(AddManager("otherGuest"));
    const std::int64_t before = Group().Group;
    // The answer isn't needed: the call unlocks the league for the other manager, whose fighter
    // thereby gets a membership that can be given points below.
    Group(other);
    const std::int32_t monday = ArenaLeague::SeasonEnd(Now());
    // Both fighters were the best of their groups.
    Pass(TimeSpan::FromSeconds(monday - Now() - 600));
    std::vector<std::pair<std::int64_t, int>> expected;
    Transact([&](Transaction& tx) {
        // Seven points are one for each rival, so nobody can have more and both fighters are first
        // in their groups.
        for (const std::int64_t id : {fighter, other})
            tx.Change<ArenaMember>(tx.ReadAll<ArenaMember>("WHERE FighterId = ?", id)[0]->Id)->Points = 7;
        const auto members = ArenaLeague::MembersOf(tx, before);
        for (const ArenaMember* member : members) {
            // The place is one more than the number of members with more points, so equals share
            // the better place. Points of 7, 5, 5 and 2 give the places 1, 2, 2 and 4, and three
            // fighters rise from 10 to 9.
            const auto place =
                1 + std::ranges::count_if(members, [&](const auto* one) { return one->Points > member->Points; });
            expected.emplace_back(member->FighterId, place <= 2 ? 9 : 10); // no fighter falls below the last division
        }
        // Monday at midnight minus 21 hours is three o'clock on Sunday morning. Both managers get
        // the same last visit, which is what should bring them together in the new group.
        for (const std::int64_t id : {fighter, other}) // both play at three in the morning
            tx.Change<Manager>(*tx.Read<Fighter>(id)->UserId)->LastSeen = monday - 21 * hour;
    });
    // The clock stood ten minutes before the end, so it is now ten past midnight on Monday and the
    // change of season is done.
    Pass(TimeSpan::FromMinutes(20));
    // Dividing and multiplying whole numbers cuts the time of day off and leaves midnight.
    EXPECT_EQ(Now() / day * day, monday);
    for (const auto& [id, division] : expected) {
        EXPECT_EQ(FighterOf(id).Division, division) << id;
        EXPECT_EQ(FighterOf(id).PreviousDivision, 10) << id;
    }
    const auto group = Group();
    EXPECT_NE(group.Group, before);
    EXPECT_EQ(group.Group, Group(other).Group);
    EXPECT_EQ(group.Score.Size(), 8U);
    // The remainder by a day is the time of day. Seven dates with a single remainder are seven
    // fights at the same hour, and that hour has to be before the visit at three.
    std::set<std::int32_t> hours;
    for (const auto& [rival, date] : group.Dates)
        hours.insert(date % day);
    EXPECT_EQ(hours.size(), 1U) << "a fight each day, for players with one visit a day";
    EXPECT_LT(*hours.begin(), 3 * hour) << "the result is there at their visit";
    EXPECT_GT(Ask(manager, Operations::ListRankings, {.UserId = manager}).FighterRanks.back()->RestrictedWeightRating,
              299);
}

// An account with a career has fighters whose past doesn't match their division.
TEST_F(ArenaTest, AVictoryRaisesTheRating) {
    const std::int64_t veteran = AddManager("veteran");
    // 36 hours from Saturday noon, so the rest of this league season is played.
    Pass(TimeSpan::FromDays(1.5));
    int victories = 0;
    Transact([&](Transaction& tx) {
        // A subject other than 0 picks fights that belong to a group or an event. Only the red
        // corner is looked at, so one field for the rating is enough; victories from the blue
        // corner aren't counted.
        for (const Fight* fight : tx.ReadAll<Fight>("WHERE Category = ? AND Subject <> 0 AND RedUserId = ?",
                                                    FightCategory::QuickFightRanked, veteran)) {
            if (fight->FightResult != FightResult::RedWinner) continue;
            ++victories;
            EXPECT_GT(fight->RedRankDifference, 0);
        }
    });
    // Without this the test would also pass if the veteran had won nothing and the loop had
    // compared nothing.
    EXPECT_GT(victories, 0);
}

// Against their equals, weak fighters would rise week after week, up to champions whom they can't beat.
TEST_F(ArenaTest, AWeakFighterMeetsRivalsWhoAreStrongEnoughForTheDivision) {
    constexpr std::int32_t platinum = 5;
    // The division must be set before Group is called, because the rivals are drawn for the
    // division the fighter has at that moment.
    Transact([&](Transaction& tx) { tx.Change<Fighter>(fighter)->Division = platinum; });
    const std::int32_t least = Storage::GetGrid<LeagueDivisionsGSI>()->Get(platinum)->MinSkills;
    for (const auto& [id, points] : Group().Score)
        if (id != fighter) {
            // The rivals are measured by the division and not by the fighter, who has just 120
            // points. If the division asked for 1000, each rival would need more than 750.
            EXPECT_GT(FighterOf(id).SumSkills, least * 3 / 4);
        }
}

// The text TakesAFight names the points that a season may cost.
TEST_F(ArenaTest, OnlyALostSeasonCostsTheDivision) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(1);
    const auto now = [&] { return CustomDate::ToDateTime(Now()); };
    // Outside a championship, time moves to a minute after the next one begins. RunningEvent
    // further down needs an event that is going on.
    if (!row->IsOngoing(now())) Pass(row->GetNextInstance(now()) - now() + TimeSpan::FromMinutes(1));
    // Victories and defeats of one fighter, and the division they should be in afterwards. The
    // fighter's id is filled in when they are created.
    struct Season {
        int won, lost, division;
        std::int64_t fighter = 0;
    };
    // A victory counts 25 and a defeat -20. Five defeats cost 100 and six cost 120; 4 to 10 is 100
    // - 200 = -100, and 4 to 11 is 100 - 220 = -120. Those who lose 100 stay, and those who lose
    // 120 fall to division 2.
    std::vector<Season> seasons{
        {0, 0, 1}, {0, 1, 1}, {0, 5, 1}, {0, 6, 2}, {1, 5, 1}, {4, 10, 1}, {4, 11, 2}, {12, 5, 1},
    };
    std::uint8_t weightClass = 0;
    for (Season& season : seasons) {
        season.fighter = Transact([&](Transaction& tx) {
            // Each fighter gets a weight class of their own, from 1 to 8, since a manager can
            // register just two per class.
            Fighter& one = Roster::AddFighter(tx.PlayerOf(manager), ++weightClass, 7000);
            one.Division = 1;
            return one.Id;
        });
        if (season.won + season.lost == 0) continue; // not even signed up
        Ask(manager, Operations::ChangeGcRegistrationOp, {.FighterId = season.fighter, .IsRegistered = true});
        Transact([&](Transaction& tx) {
            // Writes the outcome of the season into the fighter instead of holding the fights: the
            // rating, and the running event as the last championship they fought in.
            Fighter& one = *tx.Change<Fighter>(season.fighter);
            one.Rating += 25 * season.won - 20 * season.lost;
            one.LastChampionship = RunningEvent(tx, GameEventType::ChampionshipDivision)->Id;
        });
    }
    Pass(row->GetMostRecentInstanceEnd(now()) - now() + TimeSpan::FromMinutes(1));
    for (const Season& season : seasons) {
        const auto about = testing::Message() << season.won << " won, " << season.lost << " lost";
        EXPECT_EQ(FighterOf(season.fighter).Division, season.division) << about;
        // Those who stay in the first division are done here. Only the relegated ones must have a
        // league group again.
        if (season.division == 1) continue;
        EXPECT_EQ(FighterOf(season.fighter).PreviousDivision, 1) << about;
        EXPECT_EQ(Group(season.fighter).Score.Size(), 8U) << about << ": with seven rivals again";
    }
}

TEST_F(ArenaTest, RivalsInTheHighestDivisionGainNoPointsByTraining) {
    std::vector<std::int64_t> rivals;
    // The ids are collected first and the divisions changed afterwards, so the list isn't walked
    // while its rows are being changed.
    Transact([&](Transaction& tx) {
        for (const Fighter* rival :
             tx.ReadAll<Fighter>("WHERE Role = 0 AND Seed <> 0 AND SumSkills BETWEEN 5300 AND 6500"))
            rivals.push_back(rival->Id);
        for (const std::int64_t id : rivals)
            tx.Change<Fighter>(id)->Division = 1;
    });
    Pass(TimeSpan::FromDays(5));
    EXPECT_FALSE(rivals.empty());
    // If training raised the stored rating or the shown one alone, the two would differ after five
    // days.
    for (const std::int64_t id : rivals) // the profile shows the points that decide the place
        EXPECT_EQ(FighterOf(id).Rating, Ask(manager, Operations::FighterProfileInfoOp, {.FighterId = id}).WeightRating);
}

TEST_F(ArenaTest, AChampionWhoIsReleasedTakesTheirTicketsAlong) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(1);
    const DateTime now = CustomDate::ToDateTime(Now());
    if (!row->IsOngoing(now)) Pass(row->GetNextInstance(now) - now + TimeSpan::FromMinutes(1));
    // Registration needs a fighter of the first division. As the championship is already running,
    // the tickets are there right after it.
    Transact([&](Transaction& tx) { tx.Change<Fighter>(fighter)->Division = 1; });
    Ask(manager, Operations::ChangeGcRegistrationOp, {.FighterId = fighter, .IsRegistered = true});
    EXPECT_GT(AmountOf(manager, CurrencyType::ChampionshipTicket), 0);
    Ask(manager, Operations::FighterRemoveOp, FighterRemoveRequest::For(fighter));
    EXPECT_EQ(AmountOf(manager, CurrencyType::ChampionshipTicket), 0);
}

TEST_F(ArenaTest, AFighterWhoLeavesIsReplacedAndTheSeasonContinues) {
    const auto group = Group();
    const std::int32_t date = group.Dates.At(group.NextFighter->Id);
    // Five minutes before the date the fight already has a row that names the rival, so their
    // departure affects a prepared fight and not just the list of members.
    Pass(TimeSpan::FromSeconds(date - 300 - Now())); // the first fight is scheduled
    const std::int64_t rival = group.NextFighter->Id;
    Transact([&](Transaction& tx) {
        // The fighter leaves the league while their row still exists, and is removed after that.
        ArenaLeague::Leave(tx, rival);
        tx.Remove<Fighter>(rival);
    });
    const auto after = Group();
    EXPECT_EQ(after.Score.Size(), 8U);
    EXPECT_FALSE(after.Score.Contains(rival));
    EXPECT_EQ(after.Dates.Size(), 7U);
    const std::int64_t heir = after.NextFighter->Id;
    // Five minutes to the fight and 25 more for its result to become visible.
    Pass(TimeSpan::FromMinutes(30));
    EXPECT_NE(Group().NextFighter->Id, heir) << "the fight has taken place";
    const auto history = Ask(manager, Operations::GetArenaSeasonFightHistoryOp, {.FighterId = fighter});
    ASSERT_EQ(history.Fights.size(), 1U);
    // It isn't known who stands in which corner. The sum of both ids is the same either way.
    EXPECT_EQ(history.Fights[0]->RedId + history.Fights[0]->BlueId, fighter + heir);
    // It is Sunday now, still the same season, so the group must be the same despite the
    // replacement.
    Pass(TimeSpan::FromDays(1));
    EXPECT_EQ(Group().Group, group.Group);
}

TEST_F(ArenaTest, TheResultsOfAChampionshipStay) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(1);
    for (int season = 0; season < 2; ++season) { // the second time, there are champions who lose their belts
        // First to the beginning of the next championship, then past its end in a second step, so
        // that the world catches up at both moments.
        Pass(row->GetNextInstance(CustomDate::ToDateTime(Now())) - CustomDate::ToDateTime(Now()));
        Pass(TimeSpan::FromDays(3) + TimeSpan::FromMinutes(1));
        const auto winners = Ask(manager, Operations::GetGcWinnersOp, {}).Winners;
        std::map<std::int64_t, double> results; // of the first ten of each class
        // The ratings are noted when the belts have been handed out. Ten days later they must be
        // unchanged, whatever else happened to these fighters in that time.
        Transact([&](Transaction& tx) {
            for (const auto& winner : winners) {
                const auto leaders = Championship::Leaders(tx, static_cast<std::uint8_t>(winner->WeightClass), 10);
                EXPECT_EQ(winner->Id, leaders.front()->Id) << "the first has the belt";
                for (const Fighter* one : leaders)
                    results[one->Id] = one->Rating;
            }
        });
        Pass(TimeSpan::FromDays(10));
        for (const auto& [id, rating] : results)
            EXPECT_EQ(FighterOf(id).Rating, rating);
    }
}

TEST_F(ArenaTest, AChampionshipFromRegistrationToTheBelts) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(1);
    // Goes a minute beyond the given moment, so that a beginning or an end has surely passed and
    // isn't met on the exact second.
    const auto wait = [&](DateTime until) { Pass(until - CustomDate::ToDateTime(Now()) + TimeSpan::FromMinutes(1)); };
    // The test needs to register before a championship begins. If one is running already, it waits
    // for its end.
    if (row->IsOngoing(CustomDate::ToDateTime(Now())))
        wait(row->GetMostRecentInstanceEnd(CustomDate::ToDateTime(Now())));
    std::vector<std::int64_t> champions;
    for (int i = 0; i < 3; ++i) {
        champions.push_back(Strong(manager, 7000));
        Transact([&](Transaction& tx) { tx.Change<Fighter>(champions.back())->Division = 1; });
    }
    const auto enter = [&](std::int64_t id, bool isIn) {
        Ask(manager, Operations::ChangeGcRegistrationOp, {.FighterId = id, .IsRegistered = isIn});
    };
    // The search is made for the first of the three. Asking again gives the same opponent until a
    // fight is held or that opponent can't be used any more.
    const auto search = [&] {
        return Ask(manager, Operations::GetFighterOpponentOp,
                   {.FightCategory = FightCategory::QuickFightRanked, .FighterId = champions[0]})
            .FightOpponent->Id;
    };
    const auto fight = [&] {
        const std::int64_t found = search();
        EXPECT_EQ(search(), found) << "nobody can search until they find a weak opponent";
        // Moves the clock without CatchUp, so the opponent just found is still the one the request
        // names.
        DeviceClock::Advance(TimeSpan::FromMinutes(3));
        return Ask(manager, Operations::FightOp,
                   {.FightCategory = FightCategory::QuickFightRanked, .FighterId = champions[0], .OpponentId = found});
    };
    enter(champions[0], true);
    enter(champions[1], true);
    EXPECT_THROW(enter(champions[2], true), Refusal) << "two per class";
    EXPECT_THROW(enter(fighter, true), Refusal) << "the fighter isn't qualified";
    EXPECT_THROW(fight(), Refusal) << "not begun yet";

    wait(row->GetNextInstance(CustomDate::ToDateTime(Now())));
    const auto tickets = [&] { return AmountOf(manager, CurrencyType::ChampionshipTicket); };
    // Five for each of the two registered fighters. The sum covers the whole manager, although
    // tickets belong to a single fighter.
    EXPECT_EQ(tickets(), 10);
    EXPECT_THROW(enter(champions[1], false), Refusal) << "fighters can't leave now";
    GetGameEventToplistRequest toplist;
    Transact([&](Transaction& tx) {
        toplist.GameEventInstanceId = RunningEvent(tx, GameEventType::ChampionshipDivision)->Id;
    });
    // Gives the place in the list of the event and the one in the rankings, which must agree. A
    // fighter who isn't in the list of the event counts as 0.
    const auto placesOf = [&](std::int64_t id) {
        const auto leaders = Ask(manager, Operations::GetGameEventToplistOp, toplist).List;
        const auto own = std::ranges::find(leaders, id, &HighscoreDTO::Id);
        const auto ranks = Ask(manager, Operations::ListRankings, {.FighterIds = std::vector{id}}).FighterRanks;
        return std::pair(own == leaders.end() ? 0 : (*own)->Rank, ranks.front()->RestrictedWeightRank);
    };
    EXPECT_EQ(placesOf(champions[0]), std::pair(0, 0)) << "without a fight there is no prize";
    // The opponent is sticky, so both are taken while they are the current answer: one is deleted,
    // the other loses the first division. The search must then let go of either.
    const std::int64_t gone = search();
    Transact([&](Transaction& tx) { tx.Remove<Fighter>(gone); });
    const std::int64_t relegated = search();
    Transact([&](Transaction& tx) { tx.Change<Fighter>(relegated)->Division = 2; });
    for (const std::int64_t former : {gone, relegated})
        EXPECT_NE(search(), former) << "there is always another opponent";
    // Keeps its own account next to the server's. Two victories and a defeat would be 1000 + 25 +
    // 25 - 20 = 1030.
    double points = 1000;
    for (int i = 0; i < 5; ++i) {
        const auto held = fight();
        // The fighter who asks for the fight stands in the red corner, so no check of the corner
        // is needed here.
        const bool hasWon = held.Fight->FightResult == FightResult::RedWinner;
        EXPECT_EQ(held.RankDifference, hasWon ? 25 : -20) << "as announced";
        EXPECT_EQ(held.OpponentRankDifference, hasWon ? -20 : 25);
        int score = 0;
        for (const auto& [factor, brought] : Ask(manager, Operations::GetManagerScoreOp, {}).factors)
            score += brought;
        EXPECT_EQ(AmountOf(manager, CurrencyType::Trophies), score) << "the manager gets the fighter's trophies";
        points += held.RankDifference;
        EXPECT_EQ(Championship::PointsOf(FighterOf(champions[0])), points);
    }
    // The five left belong to the second fighter and can't be used by the first, whose next fight
    // is refused.
    EXPECT_EQ(tickets(), 5);
    EXPECT_THROW(fight(), Refusal) << "no tickets are left";
    const NextFighterOpponentRequest next{.FightCategory = FightCategory::QuickFightRanked, .FighterId = champions[0]};
    EXPECT_THROW(Ask(manager, Operations::NextFighterOpponentOp, next), Refusal) << "older games offer this for cash";
    // Plenty of cash, so that the price doesn't get in the way of the purchases below.
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Cash, 10'000'000}}); });
    for (int i = 0; i < 5; ++i)
        Ask(manager, Operations::BuyChampionshipTicketOp, {.FighterId = champions[0]});
    // The sixth purchase is refused although the first fighter holds only five tickets, so this is
    // a limit on buying and not on owning. The total is 5 + 5 = 10.
    EXPECT_THROW(Ask(manager, Operations::BuyChampionshipTicketOp, {.FighterId = champions[0]}), Refusal);
    EXPECT_EQ(tickets(), 10);
    Transact([&](Transaction& tx) { tx.Change<Fighter>(champions[1])->GrandChampionTickets = 10; });
    EXPECT_THROW(Ask(manager, Operations::BuyChampionshipTicketOp, {.FighterId = champions[1]}), Refusal)
        << "a fighter can't have more than ten";

    // Far more than five fights can bring, so the first place is certain whoever won them. The
    // second fighter still has no place without a fight.
    Transact([&](Transaction& tx) { tx.Change<Fighter>(champions[0])->Rating += 20'000; });
    EXPECT_EQ(placesOf(champions[0]), std::pair(1, 1));
    EXPECT_EQ(placesOf(champions[1]), std::pair(0, 0));
    const auto leader = *Ask(manager, Operations::GetGameEventToplistOp, toplist).List.front();
    EXPECT_EQ(leader.Id, champions[0]);
    // Every response shows the same rating.
    const auto rating = static_cast<std::int32_t>(FighterOf(champions[0]).Rating);
    EXPECT_EQ(leader.Score, rating);
    EXPECT_EQ(Ask(manager, Operations::FighterProfileInfoOp, {.FighterId = champions[0]}).WeightRating, rating);
    EXPECT_EQ(Ask(manager, Operations::ListRankings, {.FighterIds = std::vector{champions[0]}})
                  .FighterRanks.front()
                  ->RestrictedWeightRating,
              rating);
    const GetHighscoresRequest best{.TakeCount = 1, .Type = HighscoreType::TopFighters, .WeightClass = 4};
    EXPECT_EQ(Ask(manager, Operations::GetHighscoresOp, best).List.front()->Score, rating);
    Unlock(manager, {Unlocks::ProfessionalLeague});
    wait(row->GetMostRecentInstanceEnd(CustomDate::ToDateTime(Now())));
    const auto winners = Ask(manager, Operations::GetGcWinnersOp, {});
    // The list holds champions of other weight classes as well, so the test looks for the own one
    // among them. One belt means that this is their first title.
    EXPECT_TRUE(std::ranges::any_of(winners.Winners, [&](const auto& winner) {
        return winner->Id == champions[0] && winner->BeltCount == 1 && winner->WeightClass == 4;
    }));
    const auto letters = Ask(manager, Operations::GetInboxOp, {.Count = 100}).Messages;
    EXPECT_EQ(std::ranges::count(letters, "championshipdivision.SummaryTitle", &InboxMessageDTO::TitleKey), 1);
    EXPECT_EQ(std::ranges::count(letters, "championshipdivision.rewardTitle", &InboxMessageDTO::TitleKey), 1)
        << "the second fighter was registered but never fought";
    EXPECT_EQ(std::ranges::count(letters, "wonClothes.rewardTitle", &InboxMessageDTO::TitleKey), 1);
    Transact([&](Transaction& tx) {
        // Counting to exactly one also notices a piece that was given twice.
        const auto& clothes = tx.PlayerOf(manager).Get<BonusState>().UnlockedAssets;
        for (const std::int32_t ofChampions : {5243, 5244, 5245})
            EXPECT_EQ(std::ranges::count(clothes, ofChampions), 1);
    });
    // Unused tickets don't outlast the championship, neither the bought ones nor the ten that were
    // written to the second fighter.
    EXPECT_EQ(tickets(), 0);
    EXPECT_EQ(FighterOf(champions[0]).GcRegistrationStatus, GcFighterRegistrationStatus::PreviouslyRegistered);

    // The results and the rewards for points stay after the championship.
    EXPECT_EQ(Ask(manager, Operations::GetGameEventToplistOp, toplist).List.front()->Id, champions[0]);
    // Finds the first reward of event 1 for weight class 4. Its inner key is the number that the
    // claim has to name.
    const auto reached = Storage::GetGrid<GameEventMilestoneRewardGSI>()->First([&](const auto& milestone) {
        return milestone.EventId == 1 && milestone.EventPartition == Storage::GetGrid<WeightClassGSI>()->Get(4)->LocKey;
    });
    const ClaimGameEventMilestoneRequest claim{.EventInstanceId = toplist.GameEventInstanceId,
                                               .Milestone = static_cast<std::int32_t>(reached->InnerKey())};
    Ask(manager, Operations::ClaimGameEventMilestoneOp, claim);
    EXPECT_THROW(Ask(manager, Operations::ClaimGameEventMilestoneOp, claim), Refusal) << "once";
    const std::int64_t other = Strong(manager, 7000);
    Transact([&](Transaction& tx) {
        // Puts a fighter at the top of weight class 5 in the finished championship, with its
        // highest weight and a rating of a million. Too few points can't be why the claim for that
        // class is refused.
        Fighter& leading = *tx.Change<Fighter>(other);
        leading.Info->Weight = static_cast<float>(Storage::GetGrid<WeightClassGSI>()->Get(5)->MaxWeight);
        leading.Division = 1;
        leading.LastChampionship = toplist.GameEventInstanceId;
        leading.Rating = 1e6;
    });
    const auto ofOtherClass = Storage::GetGrid<GameEventMilestoneRewardGSI>()->First([&](const auto& milestone) {
        return milestone.EventId == 1 && milestone.EventPartition == Storage::GetGrid<WeightClassGSI>()->Get(5)->LocKey;
    });
    EXPECT_THROW(Ask(manager, Operations::ClaimGameEventMilestoneOp,
                     {.EventInstanceId = toplist.GameEventInstanceId,
                      .Milestone = static_cast<std::int32_t>(ofOtherClass->InnerKey())}),
                 Refusal)
        << "not again for another weight class";
    enter(champions[0], false);
    EXPECT_EQ(FighterOf(champions[0]).GcRegistrationStatus, GcFighterRegistrationStatus::NotRegistered)
        << "no longer suggested";

    // A day before the next championship, plus the minute that wait adds, so the event is
    // announced but not begun.
    wait(row->GetNextInstance(CustomDate::ToDateTime(Now())) - TimeSpan::FromDays(1));
    const auto events = Ask(manager, Operations::GetGameEventStatusOp, {}).Instances;
    const auto coming = std::ranges::find(events, 1, &GameEventInstanceDTO::GameEventId);
    ASSERT_NE(coming, events.end());
    EXPECT_EQ((*coming)->StartDate, CustomDate::ToCustomDate(row->GetNextInstance(CustomDate::ToDateTime(Now()))));
    EXPECT_EQ((*coming)->Season, winners.Season) << "the game adds one until the season begins";
}

TEST_P(FirstChampionsTest, WonTheLastFinishedSeason) {
    const std::int64_t manager = AddManager("guest");
    // Each call moves time on from the last one, so the second question comes four days after the
    // first.
    const auto championsAfter = [&](TimeSpan time) {
        DeviceClock::Advance(time);
        CatchUp();
        return Ask(manager, Operations::GetGcWinnersOp, {});
    };
    // Even in a new world there are champions from the start, whether it opened before a
    // championship or during one.
    const auto first = championsAfter(TimeSpan::FromMinutes(1));
    EXPECT_FALSE(first.Winners.empty());
    // Four days take both variants past the end of exactly one championship, so the season grows
    // by one.
    const auto second = championsAfter(TimeSpan::FromDays(4));
    EXPECT_EQ(second.Season, first.Season + 1);
    Transact([&](Transaction& tx) {
        for (const auto& former : first.Winners) {
            const Fighter& fighter = *tx.Read<Fighter>(former->Id);
            // A former champion either won again or lost the title. If they won again they have
            // two belts and a current win; if not, the one belt stays in the count but the win is
            // no longer among the latest.
            const bool reigns = std::ranges::count(second.Winners, former->Id, &GcWinnerDTO::Id) > 0;
            EXPECT_EQ(std::ranges::any_of(
                          fighter.LatestFighterTournamentWins,
                          [](const auto& win) { return win->FightCategory == FightCategory::QuickFightRanked; }),
                      reigns)
                << "only one champion of a class reigns";
            EXPECT_EQ(fighter.BeltsOf(FightCategory::QuickFightRanked), reigns ? 2 : 1);
        }
    });
}
INSTANTIATE_TEST_SUITE_P(BeforeAndDuringASeason, FirstChampionsTest, testing::Values(-1, 1));

TEST_F(ArenaTest, AnExperiencedPlayersBestFightersMatchTheOtherChampions) {
    const std::int64_t veteran = AddManager("veteranGuest");
    CatchUp();
    int wins = 0, fights = 0;
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(veteran);
        for (const Fighter* own : Roster::All(player)) {
            // Fighters without points in the championship aren't at the top level and are left
            // out.
            if (!Championship::PointsOf(*own)) continue;
            // The order by id and the limit give the same eight opponents of the own class each
            // time: 3 fighters * 8 opponents = 24 fights.
            for (const Fighter* other :
                 tx.ReadAll<Fighter>("WHERE Division = 1 AND Seed <> 0 AND WeightClass = ? ORDER BY Id LIMIT 8",
                                     std::int64_t{own->WeightClass})) {
                const auto held = Fights::HoldNow(
                    tx, {.Red = own->Id, .Blue = other->Id, .Category = FightCategory::QuickFightUnranked});
                wins += held.Row.FightResult == FightResult::RedWinner;
                ++fights;
            }
        }
    });
    EXPECT_EQ(fights, 24) << "three are at the top level";
    // Between 4 and 20 victories of 24 leave room for chance, but fail if the fighters are
    // hopeless or win nearly everything.
    EXPECT_GE(wins, 4);
    EXPECT_LE(wins, 20);
}
}
