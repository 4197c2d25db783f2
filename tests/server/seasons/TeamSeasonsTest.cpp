/*
 * Plays seasons of team fights on a stored world whose frozen clock moves only when a test
 * advances it, and lets the server catch up with the work that falls due. Requests go through Ask
 * as players would send them, while Transact reads the database or plants a state that play would
 * take long to reach. The fixture holds the captain and the current team, and its helpers build on
 * both, so LeadTeam or an assignment to team must come before a member is added. Days and hours
 * count from the start of the season. Two parts stand apart: a server killed in a forked process,
 * and the pairing of teams, which needs no world.
 */
#include "base/core/DeviceClock.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/gym/Gym.h"
#include "server/player/Teams.h"
#include "server/quests/QuestBook.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/Standings.h"
#include "server/social/Membership.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Fights.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Items.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/StoredWorld.h"

#include <set>
#include <sys/wait.h>
#include <unistd.h>

namespace tolvex::server {

namespace {

using enum TeamVsTeamFighterStatus;

// The power fails in this many fights; 0: never.
int fightsLeft = 0;
// Counts down once per call and ends the process with status 1 when the count reaches zero. With 9
// the first eight calls pass and the ninth exits. _exit runs no destructors, so the transaction in
// progress gets no chance to commit, as in a real power failure.
void Fail(Transaction&, Fight&) {
    if (fightsLeft > 0 && --fightsLeft == 0) _exit(1);
}
// Both listeners share one counter, so a fight counts once when it is computed and again when it
// has been seen. They exist for the whole program, and a count of 0 keeps them idle in the other
// tests.
const FightListener begins(FightCategory::TeamVsTeam, FightState::Computed, Fail);
const FightListener ends(FightCategory::TeamVsTeam, FightState::Seen, Fail);

// Starts on the Monday when a season begins. Fights last some seconds; everything else takes as long as for players.
// Twelve teams are enough.
struct TeamSeasonsTest : StoredWorld {
    // Config values are text even where they are numbers. A test that overwrites settings.json
    // without them, as the one about starting phases does, gets fights of the usual length.
    static constexpr const char* quickFights = R"({"tutorialDone": true, "values": {"Configs":
        {"tvt_fight_duration": {"Value": "4"}, "tvt_fight_rounds": {"Value": "1"}}}})";
    // Both stay 0 until LeadTeam or the test sets them. AddMember reads team at the moment of the
    // call, so a test can fill several teams by changing it in between.
    std::int64_t captain = 0, team = 0;

    // Clock and settings must be in place before Open creates the world. Noon on Sunday 14 June is
    // twelve hours before the Monday from which GoTo counts, so a test can still prepare players
    // before the season.
    TeamSeasonsTest() {
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 14, 12));
        Files::Write(folder.Path() / "settings.json", quickFights);
        Open();
        Transact([](Transaction& tx) {
            // The order matters: the fighters are found through their managers' teams, so they
            // must go before the managers do. What stays is teams 1 to 12 with their members,
            // fighters and matches.
            for (const char* others :
                 {"fighters WHERE UserId IN (SELECT Id FROM managers WHERE TeamId = 0 OR TeamId > 12)",
                  "managers WHERE TeamId = 0 OR TeamId > 12", "teamMembers WHERE TeamId > 12", "teams WHERE Id > 12",
                  "seasonTeams WHERE TeamId > 12", "teamMatchups WHERE RedId > 12 OR BlueId > 12"})
                tx.GetDatabase().Run("DELETE FROM " + std::string(others));
        });
    }

    // Moves the clock first and then runs what has become due, so the requests that follow see a
    // world that is up to date. A test that needs the moment in between advances DeviceClock
    // itself.
    void Pass(TimeSpan time) {
        DeviceClock::Advance(time);
        CatchUp();
    }
    // Moves the clock to this time after the season's start.
    void GoTo(double days, double hours = 0) {
        // Turns the target into a distance from the present time. GoTo(3, 1) means 24 * 3 + 1 = 73
        // hours after Monday 00:00 UTC, which is Thursday 01:00. Calls within a test must go
        // forward in time.
        Pass(DateTime::Utc(2026, 6, 15) + TimeSpan::FromHours(24 * days + hours) - DateTime::UtcNow());
    }
    // The team isn't made here: it is read back from the manager row after AddManager has
    // finished. The other tests depend on this player having an officer's rights in it.
    void LeadTeam() {
        captain = AddManager("captainGuest");
        Transact([&](Transaction& tx) { team = tx.Read<Manager>(captain)->TeamId; });
    }
    // Adds a player to the captain's team.
    std::int64_t AddMember(const std::string& login) {
        // Skips the request to join and writes both sides of the membership, the manager's TeamId
        // and the TeamMember row, which must agree. The level is Member, so this player can offer
        // fighters but not accept them.
        const std::int64_t id = AddManager(login);
        Transact([&](Transaction& tx) {
            tx.Change<Manager>(id)->TeamId = team;
            tx.Add(TeamMember{.TeamId = team, .UserId = id, .Level = TeamMembershipLevel::Member, .Since = tx.Now()});
        });
        return id;
    }
    // The default of 1500 points is enough for a fighter to be offered to the team; the first test
    // shows that 30 points are not.
    std::int64_t AddFighter(std::int64_t manager, std::uint8_t weightClass, int points = 1500) {
        return Transact(
            [&](Transaction& tx) { return Roster::AddFighter(tx.PlayerOf(manager), weightClass, points).Id; });
    }
    // In the captain's gym, where all other trainings have ended.
    StartTrainingRequest PlanFor(std::int64_t fighter, std::uint8_t skill) {
        // Builds a request that should be refused for no other reason than the fighter's state. It
        // changes the world too, because trainings still running in the gym could get in the way.
        StartTrainingRequest plan{.FighterId = fighter, .SkillId = skill, .Multiplier = 1};
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(captain);
            player.Get<TrainingState>().Trainings.clear();
            // An item qualifies if it has been placed, has no ReadyDate and supports the skill's
            // training. The last match wins; without one the plan keeps its default id.
            for (const GymItemDTO& item : player.Get<GymState>().Items) {
                const auto row = Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId);
                if (item.PositionX && !item.ReadyDate && std::ranges::count(row->TrainingTypeIds, skill) > 0)
                    plan.GymItemId = item.Id;
            }
            // The trainer must have an entry for this skill. Again the last match wins.
            for (const GymTrainerDTO& trainer : player.Get<GymState>().Trainers)
                if (Storage::GetGrid<TrainerGSI>()->Get(trainer.StorageTrainerId)->TrainingSkillIdPoint.Find(skill))
                    plan.StorageTrainerId = trainer.StorageTrainerId;
        });
        return plan;
    }
    // Turns a refusal into false, so both outcomes can be checked in one line. A true result means
    // that the status has really changed, and later steps build on that. Other exceptions pass
    // through and fail the test.
    bool Decide(std::int64_t manager, std::int64_t fighter, TeamVsTeamFighterStatus status) {
        try {
            Ask(manager, Operations::ChangeTeamVsTeamFighterStatusOp, {.FighterId = fighter, .Status = status});
            return true;
        } catch (const Refusal&) {
            return false;
        }
    }
    // The answer covers the whole team, so it is narrowed to one weight class. The map is sorted
    // by fighter id, which decides the order in which a loop over it accepts fighters.
    std::map<std::int64_t, TeamVsTeamFighterStatus> RosterOf(std::int64_t manager, std::uint8_t weightClass) {
        std::map<std::int64_t, TeamVsTeamFighterStatus> roster;
        for (const auto& one : Ask(manager, Operations::GetTeamVsTeamRosterOp, {}).Fighters)
            if (one->Slot == weightClass) roster[one->Fighter->Id] = one->Status;
        return roster;
    }
    // Needs a match that has been drawn already: value() throws when there is no next bracket. The
    // tests call it from day 3 on.
    GetTeamVsTeamBracketResponse Next(std::int64_t manager) {
        const auto ids = Ask(manager, Operations::GetCurrentTeamVsTeamBracketsOp, {});
        return Ask(manager, Operations::GetTeamVsTeamBracketOp, {.BracketId = ids.NextBracket.value()});
    }
    // Gives null when the event isn't among the player's instances. The callers use the result
    // unchecked, so the player must be able to see the event at that time.
    Record<GameEventInstanceDTO> Season(std::int64_t manager) {
        for (const auto& event : Ask(manager, Operations::GetGameEventStatusOp, {}).Instances)
            if (event->GameEventId == 19) return event;
        return nullptr;
    }
    // The argument is what follows FROM, so it can carry a WHERE clause. A count gives one row
    // even when nothing matches, which is why the result of Next needs no check.
    int Count(const std::string& rows) {
        int count = 0;
        Transact([&](Transaction& tx) {
            auto found = tx.GetDatabase().Query("SELECT count(*) FROM " + rows);
            found.Next();
            count = static_cast<int>(found.Number(0));
        });
        return count;
    }
};

}

// Takes a fighter through the statuses in the order of the season: the owner offers on day 0, an
// officer accepts on day 2 and assigns on day 3. At each stage somebody without the right to do so
// tries first.
TEST_F(TeamSeasonsTest, OnlyOwnersOfferFightersAndOnlyOfficersChoose) {
    constexpr std::uint8_t weightClass = 5;
    LeadTeam();
    GoTo(0, 1);
    const std::int64_t ben = AddMember("benGuest");
    const std::int64_t bens = AddFighter(ben, weightClass), second = AddFighter(ben, weightClass);
    const std::int64_t beginner = AddFighter(ben, 6, 30);
    EXPECT_FALSE(Decide(captain, bens, Available)) << "the captain isn't the owner";
    EXPECT_FALSE(Decide(ben, bens, Accepted)) << "only officers can accept";
    // Ben has offered nobody yet, so this refusal can't come from the rule of one fighter per
    // class. The beginner differs by having just 30 points.
    EXPECT_FALSE(Decide(ben, beginner, Available));
    EXPECT_TRUE(Decide(ben, bens, Available));
    EXPECT_FALSE(Decide(ben, second, Available)) << "one per class";
    // Withdrawing the first fighter frees Ben's place in the class; without this step the second
    // offer would be refused again.
    EXPECT_TRUE(Decide(ben, bens, Unavailable));
    EXPECT_TRUE(Decide(ben, second, Available));

    GoTo(2, 1);
    EXPECT_FALSE(Decide(ben, bens, Available)) << "registration is over";
    EXPECT_FALSE(Decide(ben, second, Accepted)) << "Ben is no officer";
    EXPECT_TRUE(Decide(captain, second, Accepted));
    // An acceptance can be taken back at this stage. It also puts the fighter among the mere
    // candidates again, so the count below starts without a place taken by this test.
    EXPECT_TRUE(Decide(captain, second, Available));
    // Team mates have offered their fighters already; three of them are enough.
    int accepted = 0;
    // Counts the fighters who hold a place already and those who can still get one. The check of
    // the status comes first, so a fighter accepted earlier isn't asked for again; once three
    // places are taken, Decide returns false.
    for (const auto& [fighter, status] : RosterOf(captain, weightClass))
        accepted += status == Accepted || Decide(captain, fighter, Accepted) ? 1 : 0;
    EXPECT_EQ(accepted, 3);
    // The loop goes by fighter id and may have filled the three places before it reached this
    // fighter. In that case one accepted fighter has to step back first, since a fourth acceptance
    // would be refused.
    if (RosterOf(captain, weightClass).at(second) == Available) {
        const auto roster = RosterOf(captain, weightClass);
        const auto other =
            std::ranges::find(roster, Accepted, &std::pair<const std::int64_t, TeamVsTeamFighterStatus>::second);
        EXPECT_TRUE(Decide(captain, other->first, Available));
        EXPECT_TRUE(Decide(captain, second, Accepted));
    }

    GoTo(3, 1);
    EXPECT_FALSE(Decide(ben, second, Assigned));
    EXPECT_TRUE(Decide(captain, second, Assigned));
    const auto next = Next(captain);
    const bool isRed = next.Bracket->RedTeam->TeamId == team;
    // The draw may put the captain's team on either side, so the rival is taken from the opposite
    // one. Its first member serves as the viewer from the other team.
    const std::int64_t rival = Transact([&](Transaction& tx) {
        return Teams::MembersOf(tx, isRed ? next.Bracket->BlueTeam->TeamId : next.Bracket->RedTeam->TeamId)
            .front()
            ->UserId;
    });
    EXPECT_FALSE(Decide(rival, second, Accepted)) << "an officer of another team";
    EXPECT_THROW(Ask(ben, Operations::LeaveTeamOp, {.TeamId = team}), Refusal) << "Ben's fighter fights tonight";

    // The other team sees three candidates, and the chosen fighter only when the roster closes.
    const auto statusFor = [&](std::int64_t viewer) {
        // Looks at the captain's side of the match whoever is asking, so two viewers can be
        // compared. Unavailable also covers a fighter who isn't listed at all.
        const auto matchup = Ask(viewer, Operations::GetTeamVsTeamBracketOp, {.BracketId = next.Bracket->Id});
        for (const auto& fighter : isRed ? matchup.RedFighters : matchup.BlueFighters)
            if (fighter->Fighter->Id == second) return fighter->Status;
        return Unavailable;
    };
    EXPECT_EQ(statusFor(captain), Assigned);
    EXPECT_EQ(statusFor(rival), Accepted);
    // Stops 3600 seconds before the fights, when the roster closes. From then on the rival sees
    // the assignment, and for that reason it can no longer be changed.
    Pass(TimeSpan::FromSeconds(next.Bracket->FightDate - 3600 - server->CustomNow()));
    EXPECT_EQ(statusFor(rival), Assigned);
    EXPECT_FALSE(Decide(captain, second, Accepted)) << "both teams see it already";
}

// The leader accepts one weak fighter, and never chooses anybody for a match.
TEST_F(TeamSeasonsTest, TheBestFightersGoWhereTheLeaderHasChosenNobody) {
    constexpr std::uint8_t weightClass = 5;
    LeadTeam();
    GoTo(0, 1);
    const std::int64_t favourite = AddFighter(captain, weightClass);
    ASSERT_TRUE(Decide(captain, favourite, Available));
    GoTo(2, 1);
    ASSERT_TRUE(Decide(captain, favourite, Accepted));
    // An hour before day 3 the accepted favourite is still alone. This must be checked before the
    // clock moves on, because the server then fills the other places by itself.
    GoTo(2, 23);
    EXPECT_EQ(Count("seasonFighters WHERE Status = 2 AND TeamId = " + std::to_string(team)), 1)
        << "the leader may still decide about all places";
    GoTo(3, 1);
    // Eight weight classes with three fighters each make 24. One of them was the leader's choice,
    // so the server has added 23 between the two checks.
    EXPECT_EQ(Count("seasonFighters WHERE Status >= 2 AND TeamId = " + std::to_string(team)), 24) << "with substitutes";
    const auto next = Next(captain);
    // A minute before the fights the roster has closed, and the three candidates of a class have
    // come down to the one who fights. That leaves eight, and the favourite must be among them
    // although nobody assigned this fighter.
    Pass(TimeSpan::FromSeconds(next.Bracket->FightDate - 60 - server->CustomNow()));
    const auto ready = Ask(captain, Operations::GetTeamVsTeamBracketOp, {.BracketId = next.Bracket->Id});
    const auto& sent = ready.Bracket->RedTeam->TeamId == team ? ready.RedFighters : ready.BlueFighters;
    EXPECT_EQ(sent.size(), 8U);
    EXPECT_TRUE(std::ranges::any_of(sent, [&](const auto& one) { return one->Fighter->Id == favourite; }));
}

TEST_F(TeamSeasonsTest, AnOfferCountsFromTheFirstMomentOfASeason) {
    constexpr std::uint8_t weightClass = 5;
    LeadTeam();
    const std::int64_t fighter = AddFighter(captain, weightClass);
    // Stops six minutes before the season, with earlier work done. The clock then moves to the
    // exact start without a catch-up, so the jobs of that moment are still waiting.
    GoTo(0, -0.1);
    DeviceClock::Advance(TimeSpan::FromHours(0.1));
    const auto hasBegun = [&] {
        return Transact([&](Transaction& tx) { return RunningEvent(tx, GameEventType::TeamVsTeam) != nullptr; });
    };
    // Runs the jobs singly and stops at the one that starts the event. A normal catch-up would
    // also clear the old rosters, and the gap that this test needs would be gone.
    while (!hasBegun())
        server->CatchUp(std::chrono::seconds(0)); // one job
    // Plants a leftover row for the same fighter. The offer below has to replace it, and the
    // clearing that follows must remove old rows without taking the new offer along.
    Transact([&](Transaction& tx) {               // from the last season
        tx.Add(SeasonFighter{
            .FighterId = fighter, .TeamId = team, .UserId = captain, .WeightClass = weightClass, .Status = Accepted});
    });
    EXPECT_TRUE(Decide(captain, fighter, Available));
    CatchUp(); // clears the rosters of the last season, one team after the other
    EXPECT_TRUE(RosterOf(captain, weightClass).contains(fighter));
}

// The next day's match is drawn in the evening, and fighters recover during the night.
TEST_F(TeamSeasonsTest, ShowsTheHealthWithWhichAFighterWillStart) {
    LeadTeam();
    // 23.97 hours is just under two minutes before midnight, when the match of day 4 exists but
    // the night's recovery still lies ahead.
    GoTo(3, 23.97);
    std::int64_t hurt = 0, tomorrow = 0;
    Transact([&](Transaction& tx) {
        const auto roster = Rosters::Of(tx, team);
        // Takes a fighter who is accepted but not assigned.
        const auto reserve = std::ranges::find(roster, Accepted, &SeasonFighter::Status);
        ASSERT_NE(reserve, roster.end());
        hurt = (*reserve)->FighterId;
        tx.Change<SeasonFighter>((*reserve)->Id)->Health = 0.2;
        // The match with the latest date is the one drawn for the next day; the team may be red or
        // blue in it.
        tomorrow =
            tx.ReadAll<TeamMatchup>("WHERE RedId = ?1 OR BlueId = ?1 ORDER BY Date DESC LIMIT 1", team).front()->Id;
    });
    // Divides the points shown by the fighter's maximum, as a double, since whole numbers would
    // round down to 0. A fighter on neither side gives 0, which fails the checks as well.
    const auto shown = [&] {
        const auto match = Ask(captain, Operations::GetTeamVsTeamBracketOp, {.BracketId = tomorrow});
        for (const auto* side : {&match.RedFighters, &match.BlueFighters})
            for (const auto& one : *side)
                if (one->Fighter->Id == hurt) return static_cast<double>(one->Hp) / one->Fighter->MaxHealth;
        return 0.0;
    };
    // The stored health is 0.2, but 0.6 is shown because the rest until the match is counted in.
    // The value must be the same an hour after midnight: it is a forecast for the start of the
    // match, not the present health.
    EXPECT_NEAR(shown(), 0.6, 0.01);
    GoTo(4, 1);
    EXPECT_NEAR(shown(), 0.6, 0.01);
}

TEST_F(TeamSeasonsTest, AMemberWhoLeavesIsOutOfTheRoster) {
    LeadTeam();
    GoTo(0, 1);
    const std::int64_t ben = AddMember("benGuest");
    std::vector<std::int64_t> fighters;
    for (const std::uint8_t weightClass : {1, 2, 3})
        fighters.push_back(AddFighter(ben, weightClass));
    for (const std::int64_t fighter : fighters)
        ASSERT_TRUE(Decide(ben, fighter, Available));
    // Acceptance is possible from day 2. One fighter is accepted and two are merely offered, so
    // both kinds are tested: the accepted one is released, an offered one loses the manager.
    GoTo(2, 1);
    ASSERT_TRUE(Decide(captain, fighters[0], Accepted));
    Ask(ben, Operations::FighterRemoveOp, FighterRemoveRequest::For(fighters[0]));
    EXPECT_FALSE(RosterOf(captain, 1).contains(fighters[0])) << "the fighter was released";
    EXPECT_TRUE(RosterOf(captain, 2).contains(fighters[1]));
    // Puts an unclaimed reward into Ben's part of the season by hand, so that leaving the team has
    // something to pay out. The letter must hold exactly these 120 credits.
    Transact([&](Transaction& tx) {
        EventScores::PartOf(tx.PlayerOf(ben), *Standings::NewestSeason(tx)).StageRewards[9] = {
            {CurrencyType::Credits, 120}};
    });
    Ask(ben, Operations::LeaveTeamOp, {.TeamId = team});
    EXPECT_FALSE(RosterOf(captain, 2).contains(fighters[1])) << "the fighter's manager left";
    const auto inbox = Ask(ben, Operations::GetInboxOp, {.Count = 10}).Messages;
    const auto share = std::ranges::find(inbox, "TeamShare", &InboxMessageDTO::TitleKey);
    ASSERT_NE(share, inbox.end()) << "only members can claim their reward";
    EXPECT_EQ(CountableItemDTO::ToItemIdCountArray((*share)->Rewards), (ItemIdCounts{{CurrencyType::Credits, 120}}));
}

TEST_F(TeamSeasonsTest, MembersWhoLeaveBeforeThePrizesArePaidGetThemToo) {
    LeadTeam();
    const std::int64_t ann = AddMember("annGuest"), ben = AddMember("benGuest"), cleo = AddMember("cleoGuest"),
                       dan = AddMember("danGuest");
    // Sets one column of the team's row in the newest season. The pointer to a member lets the
    // same helper write the score or the place.
    const auto reach = [&](std::int32_t SeasonTeam::* what, std::int32_t value) {
        Transact([&](Transaction& tx) {
            tx.Change<SeasonTeam>(Standings::Find(tx, Standings::NewestSeason(tx)->Id, team)->Id)->*what = value;
        });
    };
    // Adds up the items of the TeamShare letters by id, since a member may get more than one such
    // letter. The sums can then be compared between members who left at different times.
    const auto leave = [&](std::int64_t member) {
        Ask(member, Operations::LeaveTeamOp, {.TeamId = team});
        std::map<std::int16_t, std::int32_t> share;
        for (const auto& letter : Ask(member, Operations::GetInboxOp, {.Count = 10}).Messages)
            if (letter->TitleKey == "TeamShare")
                for (const ItemIdCount& item : CountableItemDTO::ToItemIdCountArray(letter->Rewards))
                    share[item.ItemId] += item.Count;
        return share;
    };
    constexpr auto cash = static_cast<std::int16_t>(CurrencyType::Cash); // only for the division
    // Ann leaves at noon on day 9, before the division is paid, and Ben an hour into day 10, after
    // it. Their cash must be equal, and at() throws if either got none.
    GoTo(9, 12);
    reach(&SeasonTeam::Score, 1000);
    const auto early = leave(ann);
    GoTo(10, 1);
    EXPECT_EQ(early.at(cash), leave(ben).at(cash));
    // The same comparison for the final place: Cleo leaves before the end of the season and Dan
    // after it. Here the whole shares must match, not just the cash.
    GoTo(13, 12);
    reach(&SeasonTeam::Place, 1);
    const auto beforeTheEnd = leave(cleo);
    GoTo(14, 1);
    EXPECT_EQ(beforeTheEnd, leave(dan));
}

// This new team has one player and a fighter for each of the eight classes, but nobody offers
// them. The server must not do it for the player, so the team gets neither a roster nor a match.
TEST_F(TeamSeasonsTest, PlayersWhoForgetToSignUpStayFree) {
    Transact([&](Transaction& tx) { team = tx.Add(Team{.Name = "Late Risers", .Tag = "LATE"}).Id; });
    const std::int64_t ann = AddMember("annGuest");
    for (std::uint8_t weightClass = 1; weightClass <= 8; ++weightClass)
        AddFighter(ann, weightClass);
    GoTo(3, 1);
    EXPECT_TRUE(Ask(ann, Operations::GetTeamVsTeamRosterOp, {}).Fighters.empty());
    EXPECT_FALSE(Ask(ann, Operations::GetCurrentTeamVsTeamBracketsOp, {}).NextBracket.has_value());
}

TEST_F(TeamSeasonsTest, ATeamKeepsItsSeasonWhenItsOnlyPlayerComesLateOrLeaves) {
    // Three teams change hands around registration. In team 5 Ben offers nobody and leaves, in
    // team 6 Cleo offers a full set and leaves before Dan comes, and in team 7 Ann comes late with
    // one fighter. On day 3 they must still take part.
    team = 5;
    const std::int64_t ben = AddMember("benGuest");
    GoTo(1);
    team = 6;
    const std::int64_t cleo = AddMember("cleoGuest");
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        ASSERT_TRUE(Decide(cleo, AddFighter(cleo, weightClass), Available));
    GoTo(1, 6); // some of the others have offered their fighters by now
    Ask(cleo, Operations::LeaveTeamOp, {.TeamId = 6});
    GoTo(1, 23);
    Ask(ben, Operations::LeaveTeamOp, {.TeamId = 5});
    team = 7;
    const std::int64_t ann = AddMember("annGuest");
    ASSERT_TRUE(Decide(ann, AddFighter(ann, 3), Available));
    GoTo(2, 23);
    team = 6;
    AddMember("danGuest");
    GoTo(3, 1);
    Transact([&](Transaction& tx) {
        for (const std::int64_t one : {5, 6, 7})
            EXPECT_TRUE(Standings::Find(tx, Standings::NewestSeason(tx)->Id, one)->TakesPart) << one;
    });
}

// The history from before the world began looks like real play.
TEST_F(TeamSeasonsTest, AWorldCanBeginInAnyPhaseOfASeason) {
    for (const auto phase : {TeamVsTeamPhase::None, TeamVsTeamPhase::Championship}) {
        // The old server must be gone before its database is deleted and a new world is made. The
        // world of the last phase in the list, the championship, is the one the rest of the test
        // goes on with.
        server.reset();
        std::filesystem::remove(folder.Path() / "server.db");
        Files::Write(folder.Path() / "settings.json",
                     R"({"season": ")" + Enumeration::Name(phase) + R"(", "tutorialDone": true})");
        Open();
        Transact([&](Transaction& tx) {
            const EventInstance& season = *Standings::NewestSeason(tx);
            EXPECT_EQ(SeasonClock(season).PhaseAt(tx.Now()), phase);
            // A knockout among sixteen teams takes 8 + 4 + 2 + 1 = 15 matches. This new world
            // hasn't been cut down to twelve teams.
            EXPECT_EQ(tx.ReadAll<TeamMatchup>("WHERE InstanceId = ? AND Seed <> 0", season.Id).size(), 15U);
            EXPECT_EQ(Teams::ReigningChampion(tx) != 0, true);
        });
    }
    LeadTeam();
    Transact([&](Transaction& tx) {
        EXPECT_FALSE(QuestBook(tx.PlayerOf(captain)).Done(QuestAction::JoinOrCreateTeam).empty());
    });
    const std::int64_t champion =
        Transact([&](Transaction& tx) { return Teams::IdsOfMembers(tx, Teams::ReigningChampion(tx)).front(); });
    for (const auto& [manager, badges] : {std::pair(champion, 1U), std::pair(captain, 0U)}) {
        const auto profile = Ask(captain, Operations::ManagerProfileInfoOp, {.UserId = manager}).ManagerProfileInfos;
        EXPECT_EQ(profile.front()->BadgeIds.size(), badges) << "only champions have it";
    }
    EXPECT_GE(Ask(captain, Operations::GetTeamVsTeamHistoryOp, {.TeamId = team}).History.size(), 2U);
    EXPECT_TRUE(Season(captain)->StageRewards.Contains(9)) << "the reward is unclaimed";
    const auto ids = Ask(captain, Operations::GetCurrentTeamVsTeamBracketsOp, {});
    EXPECT_TRUE(ids.NextBracket.has_value()) << "the team is still in";
    const auto last = Ask(captain, Operations::GetTeamVsTeamBracketOp, {.BracketId = ids.PreviousBracket.value()});
    EXPECT_EQ(last.Fights.size(), 7U) << "one class is left out";
    // Holds the earliest second at which the next fight may start: first the start of the match,
    // then the end of the fight before. The loop relies on the fights being listed in the order of
    // their dates.
    std::int32_t free = last.Bracket->FightDate;
    for (const auto& fight : last.Fights) {
        ASSERT_TRUE(fight->Fight) << fight->Slot;
        EXPECT_GE(fight->Fight->Date, free) << "fights don't overlap";
        free = fight->Fight->Date + static_cast<std::int32_t>(fight->Fight->FightTime);
    }
    EXPECT_LE(free, last.Bracket->FightDate + static_cast<std::int32_t>(last.Bracket->BracketDuration));

    // A fighter who waits for the last fights keeps their skills.
    ResetFighterSkillsRequest clear;
    clear.FighterId = AddFighter(captain, 4, 10000);
    clear.StorageSkillId = 2;
    // Writes the state straight into the fighter, so no real match has to be waited for.
    const auto isBusyWith = [&](ActivityStateType state) {
        Transact([&](Transaction& tx) {
            tx.Change<Fighter>(clear.FighterId)->ActivityState = static_cast<std::int32_t>(state);
        });
    };
    isBusyWith(ActivityStateType::TvTPassive);
    EXPECT_THROW(Ask(captain, Operations::ResetFighterSkillsOp, clear), Refusal);
    // The same request must pass once the fighter is free. That shows the refusal above came from
    // the state and not from the request.
    isBusyWith(ActivityStateType::Free);
    Ask(captain, Operations::ResetFighterSkillsOp, clear);
    // The plan is made once and sent again for each state, and at last for a free fighter. If the
    // final request were refused too, the earlier refusals would prove nothing.
    const StartTrainingRequest learn = PlanFor(clear.FighterId, 2);
    for (const auto state :
         {ActivityStateType::TvTPassive, ActivityStateType::TvTActive, ActivityStateType::TvTLockIn}) {
        isBusyWith(state);
        EXPECT_THROW(Ask(captain, Operations::StartTrainingOp, learn), Refusal) << Enumeration::Name(state);
    }
    isBusyWith(ActivityStateType::Free);
    Ask(captain, Operations::StartTrainingOp, learn);
}

TEST_F(TeamSeasonsTest, ATeamWithoutAnOpponentGetsItsPointsAndPlaysOn) {
    LeadTeam();
    GoTo(3, 1);
    const auto next = Next(captain);
    const std::int64_t other =
        next.Bracket->RedTeam->TeamId == team ? next.Bracket->BlueTeam->TeamId : next.Bracket->RedTeam->TeamId;
    const double before = Season(captain)->Score;
    // Calls Membership::Leave directly, because LeaveTeamOp refuses members whose fighters are due
    // to fight. When the last member has gone, the team itself must be gone too.
    Transact([&](Transaction& tx) {
        for (const std::int64_t member : Teams::IdsOfMembers(tx, other))
            Membership::Leave(tx, member);
        ASSERT_FALSE(tx.Read<Team>(other));
    });
    GoTo(4, 1);
    const auto ids = Ask(captain, Operations::GetCurrentTeamVsTeamBracketsOp, {});
    EXPECT_EQ(ids.PreviousBracket, next.Bracket->Id);
    const auto last = Ask(captain, Operations::GetTeamVsTeamBracketOp, {.BracketId = next.Bracket->Id});
    EXPECT_EQ(last.Bracket->WinnerId, team);
    EXPECT_TRUE(last.Fights.empty());
    // The score was read before the opponent left, so the difference is what this one match has
    // brought: the points for a match without a contest.
    EXPECT_EQ(Season(captain)->Score - before, ConfigHelper::GetInt(ConfigTypes::tvt_points_gained_from_no_contest));
    // The next draw must work although the number of teams has changed, and it must give the team
    // a real opponent.
    const auto tomorrow = Next(captain);
    EXPECT_TRUE(tomorrow.Bracket->RedTeam && tomorrow.Bracket->BlueTeam);
}

// The players only watch.
TEST_F(TeamSeasonsTest, TwoSeasonsRunByTheClockAlone) {
    LeadTeam();
    std::vector<std::int64_t> champions;
    // Read before the first season starts, so this is the season that came before it. Each round
    // of the loop then passes its own season on to the next.
    std::int64_t before = Season(captain)->Id;
    // Seasons begin 28 days apart. The second round shows that nothing left over from the first
    // gets in the way.
    for (const int first : {0, 28}) {
        GoTo(first, 1);
        const std::int64_t season = Season(captain)->Id;
        // Division rewards have the milestone 252 plus the division, as computed further down, so
        // 253 belongs to division 1.
        EXPECT_THROW(Ask(captain, Operations::ClaimGameEventMilestoneOp, {.EventInstanceId = before, .Milestone = 253}),
                     Refusal)
            << "unclaimed rewards expire";
        before = season;
        EXPECT_GT(Count("seasonTeams WHERE Score > 0 AND InstanceId = " + std::to_string(season)), 6)
            << "some teams start with points";
        // Joins on day 4, when the matches have begun, and must therefore get no reward at the
        // end. The day in the login keeps the two rounds apart.
        GoTo(first + 4, 1);
        const std::int64_t late = AddMember("late" + std::to_string(first) + "Guest");
        GoTo(first + 10, 1);
        const auto seedsOf = [&](const std::string& more) {
            return Count("teamMatchups WHERE InstanceId = " + std::to_string(season) + more);
        };
        // Twelve teams make six matches a day, and by day 10 seven days of them are over, from day
        // 3 to day 9. Matches with a seed belong to the knockout and are left out.
        EXPECT_EQ(seedsOf(" AND Seed = 0 AND State = 5"), 7 * 6) << "all teams play every day";
        GoTo(first + 14, 1);

        const auto status = Ask(captain, Operations::GetTeamVsTeamDivisionStatusOp, {.TeamId = team});
        const auto leaders = Ask(captain, Operations::GetTeamVsTeamDivisionLeaderBoardOp, {.Count = 100});
        const auto history = Ask(captain, Operations::GetTeamVsTeamHistoryOp, {.TeamId = team}).History;
        // The division is derived from the score here and then compared with the history, so the
        // two can't drift apart unnoticed.
        const std::int32_t division = Storage::GetGrid<TeamVsTeamDivisionGSI>()->GetDivisionId(status.Score);
        const auto own = std::ranges::find(leaders.TeamsLeaderBoardDto, team, &TeamHighscoreDTO::Id);
        ASSERT_NE(own, leaders.TeamsLeaderBoardDto.end());
        EXPECT_EQ((*own)->Score, static_cast<std::int32_t>(status.Score));
        EXPECT_EQ((*own)->Rank, leaders.DivisionRank);
        // The ranks must run 1, 2, 3 without gaps or ties, in the order of the list.
        for (std::int32_t row = 0; const auto& entry : leaders.TeamsLeaderBoardDto)
            EXPECT_EQ(entry->Rank, ++row);
        // The event's page shows the same standings, and who has won the points.
        const auto ranking = Ask(captain, Operations::GetGameEventToplistOp, {.GameEventInstanceId = season}).TeamsList;
        const auto listed = std::ranges::find(ranking, team, &TeamHighscoreDTO::Id);
        ASSERT_NE(listed, ranking.end());
        EXPECT_EQ((*listed)->Score, (*own)->Score);
        const auto members = Ask(captain, Operations::GetGameEventTeamContributionsOp, {.InstanceId = season});
        EXPECT_FALSE(members.Contributions.empty());
        for (const auto& member : members.Contributions)
            EXPECT_LE(member->Points, status.Score);
        EXPECT_EQ(history.back()->Position, status.Position);
        EXPECT_EQ(history.back()->Division, division);
        EXPECT_EQ(Season(captain)->Score, status.Score);
        Transact([&](Transaction& tx) {
            EXPECT_EQ(Ranking::OfTeams(tx.GetDatabase(), HighscoreType::TopTeamVsTeam).PointsOf(team),
                      static_cast<std::int32_t>(status.Score));
            champions.push_back(Teams::ReigningChampion(tx));
            const auto won = tx.ReadAll<SeasonTeam>("WHERE InstanceId = ? AND Place = 1", season);
            ASSERT_EQ(won.size(), 1U);
            EXPECT_EQ(won.front()->TeamId, champions.back());
            // A roster can hold several fighters of one class, and not each of them need wear a
            // belt. A set of classes therefore shows whether all eight are covered, whoever won
            // the belt.
            std::set<std::uint8_t> belts;
            for (const SeasonFighter* row : Rosters::Of(tx, champions.back()))
                if (tx.Read<Fighter>(row->FighterId)->BeltsOf(FightCategory::TeamVsTeam) > 0)
                    belts.insert(row->WeightClass);
            EXPECT_EQ(belts.size(), 8U) << "the champions' fighters wear the belt";
        });
        const auto tree = Ask(captain, Operations::GetTeamVsTeamBracketsOp, {.InstanceId = season}).Brackets;
        ASSERT_FALSE(tree.empty());
        EXPECT_EQ(tree.back()->Seed, 63);
        EXPECT_EQ(tree.back()->WinnerId, champions.back());
        const auto letters = Ask(captain, Operations::GetInboxOp, {.Count = 100}).Messages;
        // One summary per finished season: one letter in the first round, two in the second.
        EXPECT_EQ(std::ranges::count(letters, "teamVsTeam.SummaryTitle", &InboxMessageDTO::TitleKey), champions.size());

        // On the last day of the pause.
        GoTo(first + 27, 12);
        // Noon on day 27 is twelve hours before the next season starts, and the rewards must still
        // be there to claim.
        const auto rewards = Season(captain)->StageRewards;
        ASSERT_TRUE(rewards.Contains(9)) << "the division reward";
        const auto credits = [&] { return Owned(captain, CurrencyType::Credits); };
        // The balance is read just before the claim, so the difference is the reward alone. The
        // second claim must be refused, or it could be collected repeatedly.
        const int had = credits();
        Ask(captain, Operations::ClaimGameEventStageRewardOp, {.InstanceId = season, .Stage = 9});
        EXPECT_EQ(credits() - had, Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(division)->Rewards.front().Count);
        EXPECT_THROW(Ask(captain, Operations::ClaimGameEventStageRewardOp, {.InstanceId = season, .Stage = 9}),
                     Refusal);
        // The milestone follows from the division reached: division 3, for example, gives 252 + 3
        // = 255.
        const ClaimGameEventMilestoneRequest reached{.EventInstanceId = season, .Milestone = 252 + division};
        Ask(captain, Operations::ClaimGameEventMilestoneOp, reached);
        EXPECT_THROW(Ask(captain, Operations::ClaimGameEventMilestoneOp, reached), Refusal);
        EXPECT_TRUE(Season(late)->StageRewards.IsMissing()) << "the member came too late";
        EXPECT_THROW(Ask(late, Operations::ClaimGameEventMilestoneOp, reached), Refusal);
        // Takes the late member out again, so the second round starts with the same team as the
        // first.
        Transact([&](Transaction& tx) { Membership::Leave(tx, late); });
    }
}

// The power fails repeatedly while the fights of an evening are computed and while they are watched.
TEST_F(TeamSeasonsTest, AFightEveningSurvivesAKillAtAnyMoment) {
    LeadTeam();
    GoTo(3, 20);
    // Closes the database before the file is copied. The copy is the common starting point of the
    // undisturbed run and the interrupted one.
    server.reset();
    const auto store = folder.Path() / "server.db", copy = folder.Path() / "before.db";
    std::filesystem::copy_file(store, copy);
    // Opening the server makes it catch up with the clock, and closing it leaves the results in
    // the file. They are read through a separate connection in a fixed order, so two runs can be
    // compared as plain lists of text.
    const auto play = [&] {
        Open();
        server.reset();
        std::vector<std::string> all;
        for (const char* rows :
             {"SELECT Id || ' ' || RedPoints || ':' || BluePoints || Rest FROM teamMatchups ORDER BY Id",
              "SELECT TeamId || ' ' || Score FROM seasonTeams ORDER BY Id",
              "SELECT FighterId || ' ' || Health || ' ' || Rests FROM seasonFighters ORDER BY Id"}) {
            Database results(store);
            for (auto found = results.Query(rows); found.Next();)
                all.push_back(found.Text(0));
        }
        return all;
    };
    // Goes from 20:00 to 01:00, so the whole evening is overdue when the server opens. The clock
    // then stands still for the later runs.
    DeviceClock::Advance(TimeSpan::FromHours(5));
    const auto expected = play();
    // The undisturbed run has changed the file, so the evening is put back to its beginning before
    // the failures start. Between the two failures it isn't restored: the second goes on from what
    // the first has left.
    std::filesystem::copy_file(copy, store, std::filesystem::copy_options::overwrite_existing);

    // The first failure comes while fights are computed, the second after some have been watched.
    for (const int fights : {9, 60}) {
        // Only the child dies from _exit, and the test itself lives on. No server is open at this
        // point, so the child doesn't inherit a database connection. Six matches of eight classes
        // have at most 48 fights to compute, so a count of 60 reaches into those being watched.
        const pid_t child = fork();
        if (child == 0) {
            fightsLeft = fights;
            Open();
            // Reached if the evening ends before the count does. Status 0 then fails the check
            // below, and leaving here keeps the child from running the rest of the tests.
            _exit(0);
        }
        int ending = 0;
        waitpid(child, &ending, 0);
        EXPECT_EQ(WEXITSTATUS(ending), 1) << "the server must stop midway";
    }
    // The last run finishes what the two failures have left. Equal results mean that no fight was
    // lost or counted twice, and that a fight computed again ends as it did before.
    EXPECT_EQ(play(), expected);
}

TEST(PairUp, PairsNeighboursWhoHaveNotMet) {
    using Pairs = Matchups::Pairs;
    EXPECT_EQ(Matchups::PairUp({4, 3, 2, 1}, {}), (Pairs{{4, 3}, {2, 1}}));
    // A met pair is given with the lower id first. Since 4 and 3 have met, 4 gets the next
    // neighbour, 2, and 3 is left with 1.
    EXPECT_EQ(Matchups::PairUp({4, 3, 2, 1}, {{3, 4}}), (Pairs{{4, 2}, {3, 1}}));
    // The simple pairing 4 with 3 would leave 2 with 1, who have met. So the upper pair has to
    // change too, although those teams haven't met.
    EXPECT_EQ(Matchups::PairUp({4, 3, 2, 1}, {{1, 2}}), (Pairs{{4, 1}, {2, 3}})) << "the last two have met";
    // With an odd number of teams, 0 takes the part of the opponent for a free evening. Team 1 has
    // met 0 already, so team 3 stays free and 5 plays against 1.
    EXPECT_EQ(Matchups::PairUp({5, 3, 1}, {{0, 1}}), (Pairs{{3, 0}, {5, 1}}))
        << "the last team had a free evening before";
    // A repeated match is better than none, so the teams who have met are paired again when no
    // other choice is left.
    EXPECT_EQ(Matchups::PairUp({2, 1}, {{1, 2}}), (Pairs{{2, 1}})) << "there is no other team";
}

}
