/*
 * Checks the client's logic around a fight on the recorded knockout: animation data, the check of
 * a record, trophies, the breakdown, the trainer's tips and sounds. Each test gets its own record
 * from the fixture and may spoil it. The two trainer tests also use the shared UserController and
 * MessageHub, and there the order matters: first touch UserController, then publish the user's
 * data, then open features, and only then ask for tips.
 */
#include "client/fights/FightAudioHandler.h"
#include "client/fights/FightWrapper.h"
#include "client/fights/MoveGSIExt.h"
#include "client/fights/ParticipantData.h"
#include "client/fights/RecordedKnockout.h"
#include "client/fights/TrainerTipsHelper.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "shared/messages/Login.h"
#include "shared/tables/SituationGSI.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tolvex {

namespace {

struct FightsTest : RecordedKnockout {
    // Unlocks one feature by handing a list with a single record to the player's unlocks. The
    // trainer tests need it because they expect tips about features that they opened this way.
    static void Open(Unlocks feature) {
        const RecordList<UserUnlocksDTO> unlocks{
            std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(feature), true, 5})};
        UserController::UserUnlocks().UpdateUnlocks(unlocks, true);
    }
};
}

TEST_F(FightsTest, EveryMoveHasAnimationsForEveryOutcome) {
    const auto situations = Storage::GetGrid<SituationGSI>();
    const auto nameOf = [&](std::uint8_t id) { return situations->Get(id)->NameEN; };
    // Gaps are collected and not asserted one by one, so a single run names all of them.
    std::vector<std::string> missing;
    // Goes through each situation, each move allowed in it and five pairs of outcome and end. A
    // critical hit ends where a success does. A miss is looked up with two ends, that of a miss
    // and that of a block.
    for (const auto& [start, situation] : situations->Values())
        for (const auto& move : situation->SituationsAllowedMoveGSRIs())
            for (const auto& [outcome, end] : {std::pair("success", move->SituationChangeSuccessAttackerId),
                                               {"crit", move->SituationChangeSuccessAttackerId},
                                               {"miss", move->SituationChangeMissAttackerId},
                                               {"miss", move->SituationChangeBlockAttackerId},
                                               {"block", move->SituationChangeBlockAttackerId}})
                if (AnimationMoveList::GetFightMoveData(nameOf(start), move->LocKey, outcome, nameOf(end))
                        .Anims.empty())
                    missing.push_back(nameOf(start) + " " + move->LocKey + " " + outcome + " " + nameOf(end));
    EXPECT_THAT(missing, testing::IsEmpty());
}

TEST_F(FightsTest, RefusesARecordThatCannotBePlayed) {
    // Kept as text because each fault below spoils the record itself; parsing the text again gives
    // the next fault a whole one.
    const std::string whole = ToJson(*record).Dump();
    // Each string is a part of the message that the check must return for that fault. The third
    // one relies on the tables having no move 250.
    const std::vector<std::pair<const char*, void (*)(FightDTO&)>> faults{
        {"no rounds", [](FightDTO& fight) { fight.Rounds.clear(); }},
        {"no steps", [](FightDTO& fight) { fight.Rounds[0]->FightSteps.clear(); }},
        {"no move", [](FightDTO& fight) { fight.Rounds[0]->FightSteps[0]->StorageMoveId = 250; }},
        {"how both are", [](FightDTO& fight) { fight.Rounds[0]->FightSteps[0]->Stats.pop_back(); }}};
    for (const auto& [problem, spoil] : faults) {
        *record = FromJson<FightDTO>(Json::Parse(whole));
        // An empty message means that the record can be played. Checking this first proves that
        // the later message comes from the fault alone.
        EXPECT_EQ(FightData::Check(*record), "");
        spoil(*record);
        EXPECT_THAT(FightData::Check(*record), testing::HasSubstr(problem));
    }
}

TEST_F(FightsTest, EachFighterGetsTheirOwnTrophiesOnEitherSide) {
    FightResponse response;
    response.Fight = record;
    response.RankDifference = -7;
    response.OpponentRankDifference = 9;
    // Blue is passed first and so stands on the left. The left gets the opponent's 9 and red on
    // the right gets -7, which shows that the numbers follow the fighters and not the order of the
    // response's fields.
    const FightWrapper fight(blue, red, response, FightCategory::QuickFightRanked);
    EXPECT_EQ(fight.LeftFighterTrophyChange, 9);
    EXPECT_EQ(fight.RightFighterTrophyChange, -7);
}

TEST_F(FightsTest, TheBreakdownCountsEachFightersAttempts) {
    const ParticipantData side(*record, red);
    std::int32_t attempts = 0, shown = 0;
    float fractions = 0;
    for (const auto& [id, group] : side.GetMatchBreakdown().ScoreGroups) {
        attempts += group.Attempts;
        EXPECT_LE(group.Successes, group.Attempts);
        fractions += group.FractionFromTotalAttempts;
        // Adds 1 for each group with a share, since the comparison gives a bool.
        shown += group.FractionFromTotalAttempts > 0;
    }
    // Counts red's attempts straight from the record as a second source. A step counts once if red
    // had the initiative in it.
    std::int32_t moved = 0;
    for (const auto& round : record->Rounds)
        for (const auto& step : round->FightSteps)
            moved +=
                std::ranges::any_of(step->Stats, [](const auto& stats) { return stats->IsRed && stats->Initiative; });
    EXPECT_EQ(attempts, moved);
    // With a single group the sum of 1 below would prove little about how attempts are divided.
    EXPECT_GT(shown, 1);
    EXPECT_NEAR(fractions, 1, 1e-4);
}

TEST_F(FightsTest, TheTrainerFindsMistakesInAPlan) {
    using enum TrainerTipsActivateType;
    UserController::HasUserData(); // the trainer listens from now on
    MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, UserInfoResponse()));
    Open(Unlocks::GamePlan);
    // Ids of tactics as UpdateTactics takes them. Names without a number continue from the one
    // before, so punches is 3, clinchPunches 4, intoClinch 5 and up 6.
    enum : std::uint8_t {
        takedowns = 2,
        punches,
        clinchPunches,
        intoClinch,
        up,
        elbows = 14,
        outOfClinch = 16,
        groundPunches = 20,
        boxingDefence = 22
    };
    using Points = std::map<std::uint8_t, std::uint8_t>;
    // The changes are laid over a common plan, the attacks are shares of attempts by move group,
    // and the tips must match exactly, in order.
    struct Case {
        Points changes;
        std::map<MoveGroup, float> attacks;
        std::vector<TrainerTipsActivateType> tips;
    };
    // The first case changes nothing and expects no tip, so a tip in another case comes from that
    // case's own change. In the fifth, HighKicks lead with 0.55 over 0.45, and a plan that defends
    // against boxing no longer fits. In the last, elbows get 4 points and punches 3, although
    // Punches is the skill set to 40.
    const std::vector<Case> cases{
        {{}, {{MoveGroup::Punches, 1}}, {}},
        {{{takedowns, 3}, {up, 3}}, {{MoveGroup::Punches, 1}}, {GameplanTakedownAndStandUp}},
        {{{intoClinch, 3}, {outOfClinch, 3}}, {{MoveGroup::Punches, 1}}, {GameplanGoIntoAndOutClinch}},
        {{}, {{MoveGroup::Takedowns, 1}}, {GameplanOpponentMostAttackAttemptAndDefendingFocus}},
        {{},
         {{MoveGroup::Punches, 0.45F}, {MoveGroup::HighKicks, 0.55F}},
         {GameplanOpponentMostAttackAttemptAndDefendingFocus}},
        {{{groundPunches, 0}}, {{MoveGroup::Punches, 1}}, {GameplanNoPointAssignedToAnyTacticsSection}},
        {{{elbows, 4}}, {{MoveGroup::Punches, 1}}, {GameplanOffensiveSkillsAndSkillPointsNotMatch}}};
    for (const Case& wanted : cases) {
        FighterInfo fighter(record->RedFighter);
        fighter.UpdateSkills({.SkillId = static_cast<std::uint8_t>(AllSkillsEnum::Punches), .SkillPoints = 40});
        // One attack each for standing, clinch and ground, and one defence. Setting groundPunches
        // to 0, as one case does, leaves the ground without points.
        Points plan{{punches, 3}, {clinchPunches, 3}, {groundPunches, 3}, {boxingDefence, 3}};
        for (const auto& [tactic, points] : wanted.changes)
            plan[tactic] = points;
        for (const auto& [tactic, points] : plan)
            fighter.UpdateTactics("Default", tactic, points);
        BreakdownScore attacks;
        for (const auto& [group, share] : wanted.attacks)
            attacks.ScoreGroups[static_cast<std::uint8_t>(group)].FractionFromTotalAttemptsForTrainerTips = share;
        EXPECT_EQ(TrainerTipsHelper::GetActivatedTrainerTips(fighter, *blue, FightCategory::Campaign, attacks),
                  wanted.tips);
    }
}

TEST_F(FightsTest, TheTrainerWaitsForOtherLessons) {
    using enum TrainerTipsActivateType;
    using Lessons = FeaturesTutorialController;
    UserController::HasUserData();
    MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, UserInfoResponse()));
    const std::array features{Unlocks::BaseSkills, Unlocks::GamePlan};
    for (const Unlocks feature : features)
        Open(feature);
    FighterInfo weak(record->RedFighter);
    weak.UpdateSkills({.SkillId = static_cast<std::uint8_t>(AllSkillsEnum::Punches), .SkillPoints = 40});
    weak.UpdateTactics("Default", 3, 3); // nothing for the clinch and the ground
    const auto tips = [&] {
        return TrainerTipsHelper::GetActivatedTrainerTips(weak, *blue, FightCategory::Campaign, {});
    };
    // While both lessons run, the trainer must say nothing, although this fighter has mistakes in
    // skills and plan.
    for (const Unlocks feature : features)
        Lessons::StartFeatureTutorial(feature);
    EXPECT_EQ(tips(), std::vector<TrainerTipsActivateType>());
    // Each finished lesson releases only the tips on its own feature, so the list grows by one at
    // a time.
    Lessons::MarkFeatureTutorialAsSeen(Unlocks::BaseSkills);
    EXPECT_EQ(tips(), std::vector{BaseState});
    Lessons::MarkFeatureTutorialAsSeen(Unlocks::GamePlan);
    // The extra parentheses keep the macro from splitting the braces at their comma.
    EXPECT_EQ(tips(), (std::vector{BaseState, GameplanNoPointAssignedToAnyTacticsSection}));
}

TEST_F(FightsTest, HoldSoundsLastUntilTheHoldEnds) {
    FightDTO fight = *record;
    // One copied step serves all calls; soundOf only changes its move and makes it succeed.
    const auto step = std::make_shared<FightStepDTO>(*fight.Rounds[0]->FightSteps[0]);
    const auto soundOf = [&](FightAudioHandler& handler, std::uint8_t move) {
        step->StorageMoveId = move;
        step->MoveOutcomeTypeId = static_cast<std::uint8_t>(MoveOutcomeEnum::Success);
        return handler.SoundOf(FightStep(*step, red->ID(), blue->ID())).SoundType;
    };
    // The same handler hears the whole hold in order. Closing the distance starts the loop, the
    // underhooks continue it, a knee sounds once in between without ending it, and circling out
    // ends it.
    FightAudioHandler handler(*red, *blue);
    constexpr std::uint8_t jab = 1, closeTheDistance = 62, underhooks = 65, clinchKnee = 56, circleOut = 69,
                           feint = 134;
    EXPECT_EQ(soundOf(handler, jab), SoundEffectType::OneShot);
    EXPECT_EQ(soundOf(handler, feint), SoundEffectType::Undefined);
    EXPECT_EQ(soundOf(handler, closeTheDistance), SoundEffectType::LoopStart);
    EXPECT_EQ(soundOf(handler, underhooks), SoundEffectType::LoopMiddle);
    EXPECT_EQ(soundOf(handler, clinchKnee), SoundEffectType::OneShot);
    EXPECT_EQ(soundOf(handler, circleOut), SoundEffectType::LoopEnd);
}

}
