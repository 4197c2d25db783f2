/*
 * Follows fights from agreement to oblivion: an agreed fight is computed at its start, counts for
 * the fighters once its length has passed, and loses its replay after a month. Fights::Agree plans
 * a fight for later and Fights::HoldNow holds one at once; Pass() moves the clock and then lets
 * the server catch up. Three listeners note the states of private tournament fights in moments,
 * which the fixture empties before each test. The last test compares a server that ran daily with
 * one that was closed for the same month.
 */
#include "server/fights/Fights.h"

#include "base/core/DeviceClock.h"
#include "base/core/Seconds.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/player/Letters.h"
#include "server/tables/Fight.h"
#include "server/tables/Tournament.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/FighterStatisticGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "support/StoredWorld.h"

namespace tolvex::server {

namespace {

std::vector<FightState> moments;

// Notes the state that the fight has at the call, so the expected lists check both the order of
// the calls and that the state was set before them.
void Hear(Transaction&, Fight& fight) {
    moments.push_back(fight.State);
}
// These objects exist for the whole run of the program, so they hear such fights in each test of
// the file.
const FightListener agreed(FightCategory::PrivateTournament, FightState::Agreed, Hear);
const FightListener computed(FightCategory::PrivateTournament, FightState::Computed, Hear);
const FightListener seen(FightCategory::PrivateTournament, FightState::Seen, Hear);

struct FightsTest : StoredWorld {
    std::int64_t red = 0;
    std::int64_t blue = 0;

    FightsTest() {
        moments.clear();
        Open();
        red = FirstFighterOf(AddManager("redGuest"));
        blue = FirstFighterOf(AddManager("blueGuest"));
    }

    std::int64_t FirstFighterOf(std::int64_t manager) {
        return Transact([&](Transaction& tx) { return Roster::All(tx.PlayerOf(manager)).front()->Id; });
    }
    // The sum hides who won, since the tests can't foresee a result.
    int FightsOf(std::int64_t fighter) {
        return Transact([&](Transaction& tx) {
            const auto [wins, draws, losses] = tx.Read<Fighter>(fighter)->GetWDLCount();
            return wins + draws + losses;
        });
    }
    void Pass(double seconds) {
        DeviceClock::Advance(TimeSpan::FromSeconds(seconds));
        CatchUp();
    }
};

}

TEST_F(FightsTest, OnlyTheRecordRevealsAResultBeforeTheFightEnds) {
    std::int64_t id = 0;
    Transact([&](Transaction& tx) {
        id = Fights::Agree(tx, {red, blue, FightCategory::PrivateTournament, 7, tx.Now() + hour}).Id;
        // Blue starts at half health; the record's first step must show this later.
        tx.Change<Fight>(id)->BlueHealth = 0.5;
    });
    Pass(hour - 1);
    Transact([&](Transaction& tx) {
        EXPECT_FALSE(FightRecords::Find(tx, id));
        tx.Change<Fighter>(red)->GamePlans["PrivateTournament"][1] = 10; // can change until the fight begins
    });
    EXPECT_EQ(moments, std::vector{FightState::Agreed});

    Pass(1);
    double length = 0;
    Transact([&](Transaction& tx) {
        const auto record = FightRecords::Find(tx, id);
        ASSERT_TRUE(record);
        EXPECT_EQ(record->RedFighter->Id, red);
        // Compares with 51 percent and not with 50 to leave room for rounding: of 200 points, blue
        // may have up to 102.
        EXPECT_LE(record->Rounds.front()->FightSteps.front()->Stats.back()->Health, record->BlueMaxHp * 0.51F);
        length = record->FightTime;
    });
    EXPECT_EQ(moments, (std::vector{FightState::Agreed, FightState::Computed}));
    // The result is computed, but both records stay untouched until the fight's length has passed,
    // otherwise they would give the outcome away.
    EXPECT_EQ(FightsOf(red) + FightsOf(blue), 0);

    Pass(length + 1);
    EXPECT_EQ(moments, (std::vector{FightState::Agreed, FightState::Computed, FightState::Seen}));
    EXPECT_EQ(FightsOf(red), 1);
    EXPECT_EQ(FightsOf(blue), 1);
    Pass(31 * 24 * hour);
    Transact([&](Transaction& tx) {
        EXPECT_FALSE(FightRecords::Find(tx, id)) << "replays are deleted after a month";
        EXPECT_TRUE(tx.Read<Fight>(id));
    });
}

TEST_F(FightsTest, TheSenderPaysForAFightAndItCountsForBothFighters) {
    bool isDraw = false;
    Transact([&](Transaction& tx) {
        const auto held = Fights::HoldNow(tx, {red, blue, FightCategory::QuickFightUnranked});
        // A draw adds no win to the pair's score, so the check at the end needs to know about it.
        isDraw = held.Row.FightResult == FightResult::Tie;
        EXPECT_EQ(held.Replay->RedFighter->GetWDLCount().Wins + held.Replay->RedFighter->GetWDLCount().Losses, 0)
            << "the replay shows the state before it";
    });
    Transact([&](Transaction& tx) {
        const Fighter& sent = *tx.Read<Fighter>(red);
        const Fighter& visited = *tx.Read<Fighter>(blue);
        EXPECT_GT(sent.RestsUntil, tx.Now());
        EXPECT_LT(sent.LastStaminaValue, sent.MaxStaminaCap);
        EXPECT_EQ(visited.RestsUntil, 0);
        EXPECT_EQ(visited.LastStaminaValue, visited.MaxStaminaCap);
        const auto& shown = Storage::GetGrid<FighterStatisticGSI>()->Values();
        EXPECT_TRUE(std::ranges::any_of(visited.MoveStatistics, [&](const FighterMoveStatisticDTO& move) {
            return move.IsDefended && std::ranges::any_of(shown, [&](const auto& line) {
                       return line.second->IsDefended && line.second->SkillId == move.SkillId;
                   });
        })) << "the statistics include defended moves";
        const auto scores = tx.ReadAll<PairScore>("");
        ASSERT_EQ(scores.size(), 1U);
        EXPECT_EQ(scores.front()->FirstWins + scores.front()->SecondWins, isDraw ? 0 : 1);
    });
    EXPECT_EQ(FightsOf(red), 1);
    EXPECT_EQ(FightsOf(blue), 1);
}

TEST_F(FightsTest, AFightAtTheTopLevelCountsAsTrainingInAnEvent) {
    const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Training);
    const DateTime now = CustomDate::ToDateTime(server->CustomNow());
    // Goes one minute into the next training event, as RunningEvent() is dereferenced below and
    // needs one that has begun.
    Pass((row->GetNextInstance(now) - now).TotalSeconds() + 60);
    // Returns the manager's total in the event, or 0 without an entry. The total stays if a fight
    // adds nothing, which is why the tired fighter's result equals the rested one's.
    const auto scoreAfterFight = [&] {
        double score = 0;
        Transact([&](Transaction& tx) { Fights::HoldNow(tx, {red, blue, FightCategory::QuickFightUnranked}); });
        Transact([&](Transaction& tx) {
            const EventInstance& event = *RunningEvent(tx, GameEventType::Training);
            const auto* part = EventScores::Find(tx, event.Id, *tx.Read<Fighter>(red)->UserId);
            score = part ? part->Score : 0;
        });
        return score;
    };
    EXPECT_EQ(scoreAfterFight(), 0) << "others can train";
    Transact([&](Transaction& tx) {
        tx.Change<Fighter>(red)->MaxSumSkills = ConfigHelper::GetInt(ConfigTypes::maximum_total_skills);
    });
    const double rested = scoreAfterFight();
    EXPECT_GT(rested, 0);
    Transact([&](Transaction& tx) { tx.Change<Fighter>(red)->LastStaminaValue = 0; });
    EXPECT_EQ(scoreAfterFight(), rested) << "a tired fighter couldn't train either";
}

// Otherwise the fights of server-made managers would fill the store.
TEST_F(FightsTest, AFightWithoutPlayersIsForgottenAfterAMonth) {
    std::vector<std::int64_t> others;
    std::int64_t played = 0, unplayed = 0, inTree = 0;
    Transact([&](Transaction& tx) {
        for (const Fighter* fighter : tx.ReadAll<Fighter>("WHERE Seed <> 0 ORDER BY Id LIMIT 3"))
            others.push_back(fighter->Id);
        const auto hold = [&](std::int64_t one, std::int64_t other) {
            return Fights::HoldNow(tx, {one, other, FightCategory::QuickFightUnranked}).Row.Id;
        };
        played = hold(others[0], red);
        unplayed = hold(others[0], others[1]);
        inTree = hold(others[0], others[2]);
        // Makes the third fight part of a bracket by hand. It is otherwise like the unplayed one,
        // so its survival comes from the category and subject.
        Fight& ofClub = *tx.Change<Fight>(inTree);
        ofClub.Category = FightCategory::FightClub;
        ofClub.Subject = tx.Add(TournamentBracket{}).Id;
    });
    Pass(29 * 24 * hour);
    Transact([&](Transaction& tx) { EXPECT_TRUE(tx.Read<Fight>(unplayed)); });
    Pass(2 * 24 * hour);
    Transact([&](Transaction& tx) {
        EXPECT_TRUE(tx.Read<Fight>(played));
        EXPECT_TRUE(tx.Read<Fight>(inTree)) << "players can still open the tournament";
        EXPECT_FALSE(tx.Read<Fight>(unplayed));
        const auto haveMet = [&](std::int64_t one, std::int64_t other) {
            // A pair is stored with the smaller id first, so the ids must be sorted before the
            // search: 9 and 4 look for (4, 9).
            const auto [first, second] = std::minmax(one, other);
            return tx.ReadFirst<PairScore>("WHERE FirstId = ? AND SecondId = ?", first, second) != nullptr;
        };
        EXPECT_TRUE(haveMet(others[0], red));
        EXPECT_FALSE(haveMet(others[0], others[1]));
    });
}

// After a month offline, the server catches up and has the same state as one that ran every day.
TEST_F(FightsTest, AMonthAtOnceEqualsThirtyDays) {
    const auto plan = [&](Transaction& tx) {
        // Starts are 11 hours apart, from now to 59 * 11 = 649 hours, just over 27 days, so all
        // sixty fall into the month. Every third fight, from the first on, swaps the sides.
        for (int i = 0; i < 60; ++i)
            Fights::Agree(tx, {i % 3 ? red : blue, i % 3 ? blue : red, FightCategory::PrivateTournament, i,
                               tx.Now() + i * 11 * hour});
    };
    // Without the fighters of server-made managers: they improve only once after a downtime, so others win belts.
    const auto all = [&] {
        std::string text;
        // The text holds the due times and kinds of the jobs but not their ids, which merely break
        // ties in the order; differing job ids therefore don't fail the comparison.
        for (const char* query :
             {"SELECT Id, Rest FROM fighters WHERE UserId IN (SELECT Id FROM managers WHERE NOT IsMadeUp) ORDER BY Id",
              "SELECT Id, State || Rest FROM fights ORDER BY Id",
              "SELECT Due, Kind || Subject FROM jobs ORDER BY Due, Id", "SELECT Id, Points || Rest FROM managers",
              "SELECT Id, Ends || Rest FROM eventInstances ORDER BY Ends, EventId"})
            for (auto rows = server->GetStore().GetDatabase().Query(query); rows.Next();)
                text += std::to_string(rows.Number(0)) + rows.Text(1) + "\n";
        return text;
    };
    Transact(plan);
    // The server is closed first, so that the copy is a complete store and both runs begin with
    // the same one.
    server.reset();
    std::filesystem::copy_file(folder / "server.db", folder / "before.db");

    const DateTime begin = DateTime::UtcNow();
    Open();
    for (int day = 0; day < 30; ++day)
        Pass(24 * hour);
    const std::string dayByDay = all();

    server.reset();
    std::filesystem::rename(folder / "before.db", folder / "server.db");
    // Thirty days after the same beginning, set before Open(), which has to do the whole month's
    // work itself: no Pass() follows.
    DeviceClock::Freeze(begin + TimeSpan::FromDays(30));
    Open();
    EXPECT_EQ(all(), dayByDay);
}

}
