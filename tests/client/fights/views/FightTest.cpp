/*
 * Plays recorded and scripted fights by stepping the world in code, and checks moves, screens,
 * cameras, fighters and the arena. A test usually changes the record first, then calls Enter,
 * which wraps the record and both fighters, then Init, and then runs the world up to the moment in
 * question. Watch joins Init and the run and notes each blow on the way. The current fight, the
 * screens and the world are reached through static calls, and choices such as the speed or the
 * camera switch carry over to the next fight of the same test.
 */
#include "client/fights/views/Fight.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/engine/Input.h"
#include "base/engine/Renderer.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/animation/Animator.h"
#include "base/ui/Area.h"
#include "base/ui/Label.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "client/appearance/FighterLook.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/fights/FakeFight.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/fights/MoveGSIExt.h"
#include "client/fights/RecordedKnockout.h"
#include "client/fights/views/BirdBehaviour.h"
#include "client/fights/views/FightArenaFight.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/IndexedObject.h"
#include "shared/enums/GenderType.h"
#include "shared/messages/Teams.h"
#include "shared/tables/SituationGSI.h"

#include <gtest/gtest.h>

namespace tolvex {

namespace {

// The replay of a knockout in the second round, without a window.
class FightTest : public RecordedKnockout {
protected:
    // Makes the usual fight, a replay with red on the left. It leaves Init to the caller, who can
    // subscribe to the simulation before the first move starts. Tests that need another category,
    // record or order of fighters build the wrapper themselves.
    Fight& Enter() {
        Fight& fight = Fight::Enter();
        fight.SetFight(std::make_shared<FightWrapper>(red, blue, record, FightCategory::QuickFightUnranked, 30, -12,
                                                      ItemIdCounts(), true, 1));
        return fight;
    }
};

// Records the events of a fight.
struct Notes : Trackable {
    struct Entry {
        double time;
        std::string motion;
        float health;
    };
    std::vector<Entry> entries;
    // The move that started last. Land reads it without a check, so both handlers must be
    // subscribed together and before any move begins.
    const FightMove* move = nullptr;
    double began = 0;

    void Begin(const FightMove& next) {
        move = &next;
        began = World::Current().GetTime().Now();
    }
    // A blow has to land when its move says, counted from the start of that move. The health noted
    // is the defender's after the step.
    void Land(const FightStep& step) {
        const double now = World::Current().GetTime().Now();
        EXPECT_NEAR(now - began, move->Impact(), 0.02) << move->offensiveMoveName;
        entries.push_back({now, move->offensiveMoveName, step.DefenderStats().Health});
    }
};

// Subscribes before Init, so that the first move is noted too. The result holds only the blows
// that landed within the given time.
Notes Watch(Fight& fight, double seconds) {
    Notes notes;
    fight.Simulation().OnMoveStarted += {&notes, &Notes::Begin};
    fight.Simulation().OnFightStepImpact += {&notes, &Notes::Land};
    fight.Init();
    World::Current().Run(seconds);
    return notes;
}

// Gives the middle of an object on the screen, where a pointer would touch it. The centre of its
// area goes from local to world coordinates and then through the camera that draws its layer.
Vector2 PlaceOf(const SceneObject& object) {
    const Rect area = object.GetComponent<ui::Area>()->LocalRect();
    return ui::UICamera::For(object.GetLayer())->WorldToScreen(object.ToWorld(Vector3(area.Center()))).XY();
}

}

TEST_F(FightTest, PlaysEachStepOnTimeAndTheSameWayAgain) {
    const auto& steps = record->Rounds[0]->FightSteps;
    double length = 0;
    const Notes notes = Watch(Enter(), 200);
    for (const auto& step : steps)
        length += MoveGSIExt::GetDurationBasedOnOutcome(*Storage::GetGrid<MoveGSI>()->Get(step->StorageMoveId),
                                                        static_cast<MoveOutcomeEnum>(step->MoveOutcomeTypeId));
    // Asserted and not just expected, because the lines below read one entry for each step of the
    // round.
    ASSERT_GE(notes.entries.size(), steps.size());
    // Waits don't add up to extra frames.
    EXPECT_NEAR(notes.entries[steps.size() - 1].time - notes.entries[0].time, length, 2.5);
    for (std::size_t i = 0; i < steps.size(); ++i) {
        EXPECT_NE(notes.entries[i].motion, "");
        const auto& stats = steps[i]->Stats;
        // The fighter with the initiative attacks, so the health to compare is that of the other
        // one.
        EXPECT_EQ(notes.entries[i].health, (stats[0]->Initiative ? stats[1] : stats[0])->Health) << i;
    }
    EXPECT_EQ(World::Current().GetTime().Scale(), 1);

    const Notes again = Watch(Enter(), 200);
    // Only the names are compared between the two runs, since the world's clock has moved on and
    // the times differ.
    const auto motions = [](const Notes& all) {
        std::vector<std::string> names;
        for (const Notes::Entry& entry : all.entries)
            names.push_back(entry.motion);
        return names;
    };
    EXPECT_EQ(motions(notes), motions(again));
}

TEST_F(FightTest, FightsBeginWithoutAPress) {
    using enum FightCategory;
    // Each category gets a new fight that isn't a replay and 13 of world time without any input.
    // By then the simulation must be playing, whatever introduction the category has.
    for (const FightCategory category : {Campaign, QuickFightRanked, QuickFightUnranked, OfficialTournament,
                                         PrivateTournament, TeamChallenge, Gladiator, ManagerJourneyCustomFights}) {
        Fight& fight = Fight::Enter();
        fight.SetFight(std::make_shared<FightWrapper>(red, blue, record, category, 0, 0, ItemIdCounts(), false, 1));
        fight.Init();
        world.Run(13);
        EXPECT_TRUE(fight.Simulation().IsPlaying()) << Enumeration::Name(category);
    }
}

TEST_F(FightTest, SkippingOpensTheResultAndRestoresTheSpeed) {
    Fight& fight = Enter();
    Watch(fight, 12);
    // Gives the skip a changed speed to restore; at normal speed the check of the scale below
    // would prove nothing.
    fight.SetFightSpeed(2);
    fight.ResultAfterSkip();
    World::Current().Run(1);
    EXPECT_FALSE(fight.Simulation().IsPlaying());
    EXPECT_EQ(World::Current().GetTime().Scale(), 1);
    // The next lines look for a part of this page, so the test can't go on with another one.
    ASSERT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::Fight_Arena_Result));
    const SceneObject& result = ScreensManager::Instance().CurrentScreen()->Object();
    EXPECT_FALSE(result.FindDeepChild("trophySection")->ActiveSelf()) << "a replay wins nothing";
}

// Fight clubs hold such fights. If both have the same points, the judges give the winner another one.
TEST_F(FightTest, TheStatisticsOfASingleRoundShowTheWinner) {
    record->Rounds.resize(1);
    // If all steps miss, neither fighter earns a point and the round is level at 0 to 0. The 1
    // expected on the left can then only be the judges' extra point for red.
    for (const auto& step : record->Rounds[0]->FightSteps)
        step->MoveOutcomeTypeId = static_cast<std::uint8_t>(MoveOutcomeEnum::Miss);
    record->WinTypeId = FightResultTypesEnum::Points;
    record->FightResult = FightResult::RedWinner;
    Fight& fight = Enter();
    fight.Init();
    world.Run(1);
    // Opens the result, and the next call moves on to the statistics. The world runs after each,
    // so that the change of page is done before the test continues.
    fight.ResultAfterSkip();
    world.Run(1);
    fight.ProceedScreenFlow();
    world.Run(1);
    ASSERT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::Fight_Arena_Breakdown));
    const SceneObject& page = ScreensManager::Instance().CurrentScreen()->Object();
    const auto points = [&](const char* side) { return page.FindDeepChild(side)->GetComponent<ui::Label>()->Text(); };
    EXPECT_EQ(points("leftPoints"), "1");
    EXPECT_EQ(points("rightPoints"), "0");
}

// The button that ends the break between rounds is in the same place.
TEST_F(FightTest, ASecondPressOnTheLastPageDoesNotSkipTheFight) {
    Fight& fight = Enter();
    Watch(fight, 200);
    ASSERT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::Fight_Arena_Breakdown));
    // Ends the break, as the button on the page does. After 0.1 a press at that place must not
    // reach the button that leaves the fight; after 0.1 + 0.9 = 1 it must.
    fight.NextRound();
    world.Run(0.1);
    const SceneObject* const skip = ScreensManager::Instance().CurrentScreen()->Object().FindDeepChild("exitFight");
    ASSERT_TRUE(skip);
    EXPECT_NE(ui::Pointers::Get().ObjectAt(PlaceOf(*skip)), skip);
    world.Run(0.9);
    EXPECT_EQ(ui::Pointers::Get().ObjectAt(PlaceOf(*skip)), skip);
}

TEST_F(FightTest, EveryBlowShowsItsOwnNumberBriefly) {
    Fight& fight = Enter();
    Watch(fight, 12);
    auto* const screen = dynamic_cast<FightArenaFight*>(ScreensManager::Instance().CurrentScreen());
    ASSERT_NE(screen, nullptr);
    const auto& steps = fight.Data().FightRounds[0].FightSteps;
    // Looks for a step that is sure to show a number: at least 1 damage, and an outcome of Crit or
    // higher in the order of the enum.
    const auto blow = std::ranges::find_if(
        steps, [](const FightStep& step) { return step.Damage >= 1 && step.MoveOutcome >= MoveOutcomeEnum::Crit; });
    ASSERT_NE(blow, steps.end());
    const auto numbers = [&] { return world.FindComponents<DamageNumber>().size(); };
    const std::size_t before = numbers();
    // The same step is shown twice on purpose. Two more numbers prove that the second blow doesn't
    // reuse the number of the first.
    screen->ShowStep(*blow);
    screen->ShowStep(*blow);
    EXPECT_EQ(numbers(), before + 2);
    // Stops the fight so that no new blow adds a number while the shown ones run out.
    fight.Simulation().StopSimulation();
    world.Run(3);
    EXPECT_EQ(numbers(), 0U);
}

// For both sides, and for men and women, who have their own animations.
TEST_F(FightTest, FightersTapInEveryHoldThatCanEndAFight) {
    const auto isSubmission = [](std::uint8_t move) {
        return static_cast<MoveGroup>(Storage::GetGrid<MoveGSI>()->Get(move)->MoveGroupId) == MoveGroup::Submission;
    };
    record->Rounds.resize(1);
    // A single step remains, so the fight goes almost straight to its end, in the situation that
    // the loop writes into that step.
    record->Rounds[0]->FightSteps.resize(1);
    record->WinTypeId = FightResultTypesEnum::Submission;
    int holds = 0;
    for (const auto& [id, situation] : Storage::GetGrid<SituationGSI>()->Values()) {
        const auto& suffered = situation->TargetsAllowedMoveIds;
        // A hold counts if all moves allowed to its target are submissions. The check for an empty
        // list is needed because all_of is true for one.
        if (suffered.empty() || !std::ranges::all_of(suffered, isSubmission)) continue;
        ++holds;
        for (const auto& stats : record->Rounds[0]->FightSteps[0]->Stats)
            stats->SituationId = id;
        for (const bool playerWins : {true, false})
            for (const GenderType gender : {GenderType::Male, GenderType::Female}) {
                SCOPED_TRACE(Format("{0}, player wins: {1}", situation->NameEN, playerWins));
                record->FightResult = playerWins ? FightResult::RedWinner : FightResult::BlueWinner;
                // Both fighters get the same gender, and before Enter, so that the fight is set up
                // with the right animations. Each hold is played 2 x 2 = 4 times.
                for (const FighterPointer& fighter : {red, blue})
                    fighter->fighterSimpleDTO()->Info->Gender = static_cast<std::uint8_t>(gender);
                Fight& fight = Enter();
                fight.Init();
                const auto motionOf = [&](bool player) {
                    return fight.FighterObject(player)->GetComponent<Animator>()->CurrentState().name;
                };
                // Waits up to 100 x 0.05 = 5 for the loser to tap. If that never happens, the loop
                // ends anyway and the checks below report the motion that was found.
                for (int i = 0; i < 100 && !motionOf(!playerWins).starts_with("tap"); ++i)
                    world.Run(0.05);
                // The two halves of a hold share a name and differ in the ending. The loser must
                // play the "_attacker" half and the winner the matching "_defender" half, or the
                // bodies wouldn't fit together.
                EXPECT_TRUE(motionOf(!playerWins).ends_with("_attacker")) << motionOf(!playerWins);
                EXPECT_EQ(motionOf(playerWins), Text::Replace(motionOf(!playerWins), "_attacker", "_defender"));
            }
    }
    // Without this count the test would pass even if no situation matched the filter above.
    EXPECT_EQ(holds, 4);
}

TEST_F(FightTest, TheCameraStaysOnItsSideWhileAFighterTapsAfterAFailedEscape) {
    auto* const script = SceneObject::Make("Script")->AddComponent<FakeFight>();
    script->WinType = FightResultTypesEnum::Submission;
    script->leftFighterID = red->ID();
    script->rightFighterID = blue->ID();
    // Red is taken down, caught in an armbar and misses the escape, so the tap follows directly on
    // a failed move.
    script->FightMoves = {{.Move = "Blast Double", .Agressor = 1},
                          {.Move = "Armbar From Mount", .Agressor = 1},
                          {.Move = "Stack The Armbar", .Outcome = MoveOutcomeEnum::Miss}};
    record = script->Between(red, blue).FightData;
    // Must be set before Enter wraps the record; it makes red, on the left, the one who taps.
    record->FightResult = FightResult::BlueWinner;
    Fight& fight = Enter();
    fight.Init();
    const auto taps = [&] {
        return fight.FighterObject(true)->GetComponent<Animator>()->CurrentState().name.starts_with("tap");
    };
    // Small steps stop the loop in the very first frame of the tap, with a limit of 1000 x 0.02 =
    // 20.
    for (int i = 0; i < 1000 && !taps(); ++i)
        world.Step(0.02);
    ASSERT_TRUE(taps());
    const auto eye = [&] { return fight.Cameras().View().Object().Position(); };
    for (Vector3 before = eye(); taps(); before = eye()) {
        world.Step(0.02);
        // Asks again after the step, because the view may change once the tap is over. During the
        // tap the camera may drift, but a change of side would show as a jump of 0.5 or more
        // within one step.
        if (taps()) ASSERT_LT((eye() - before).Length(), 0.5F);
    }
}

TEST_F(FightTest, AKnockoutOnTheGroundLeavesOnlyTheLoserThere) {
    auto* const script = SceneObject::Make("Script")->AddComponent<FakeFight>();
    script->WinType = FightResultTypesEnum::TKO;
    script->leftFighterID = red->ID();
    script->rightFighterID = blue->ID();
    // The takedown brings both to the ground, and the second and last blow ends the fight there.
    script->FightMoves = {{"Blast Double"}, {"Mounted Punch"}};
    record = script->Between(red, blue).FightData;
    Fight& fight = Enter();
    // Watch would run for a fixed time. Here the loop has to stop right at the second blow and
    // look at the loser before each step.
    Notes notes;
    fight.Simulation().OnMoveStarted += {&notes, &Notes::Begin};
    fight.Simulation().OnFightStepImpact += {&notes, &Notes::Land};
    fight.Init();
    const auto& winner = *fight.FighterObject(true)->GetComponent<FighterController>();
    const auto& loser = *fight.FighterObject(false)->GetComponent<FighterController>();
    for (int i = 0; i < 500 && notes.entries.size() < 2; ++i) {
        EXPECT_FALSE(loser.isOut) << "before the blow";
        world.Step(0.02);
    }
    EXPECT_TRUE(loser.isOut);
    EXPECT_FALSE(winner.Stands());
    // The winner is still down at the moment of the blow and gets 2.1 on the world's clock to
    // rise. The loser must stay down all that time.
    for (const double up = world.GetTime().Now() + 2.1; world.GetTime().Now() < up;)
        world.Step(0.02);
    EXPECT_TRUE(winner.Stands());
    EXPECT_FALSE(loser.Stands());
}

TEST_F(FightTest, OnlyAWinnerIsShownCelebrating) {
    using enum FightResultTypesEnum;
    constexpr FightResult ours = FightResult::RedWinner, theirs = FightResult::BlueWinner;
    struct Case {
        FightCategory category;
        FightResultTypesEnum type;
        FightResult result;
        // Whether each fighter is still active once the positions after the final flash are set.
        bool isPlayerSeen, isOpponentSeen;
    };
    // In the campaign a loser on points disappears, while a knockout or a draw leaves both in
    // view, even if the result names one side. Against a team's boss only a win by knockout shows
    // anyone.
    const Case cases[] = {{FightCategory::Campaign, Points, theirs, false, true},
                          {FightCategory::Campaign, KO, ours, true, true},
                          {FightCategory::Campaign, Draw, ours, true, true},
                          // The boss of a whole team must be knocked out.
                          {FightCategory::TeamChallenge, KO, ours, true, true},
                          {FightCategory::TeamChallenge, Points, ours, false, false},
                          {FightCategory::TeamChallenge, Points, theirs, false, false},
                          {FightCategory::TeamChallenge, KO, theirs, false, false}};
    for (const Case& one : cases) {
        SCOPED_TRACE(Enumeration::Name(one.category) + " " + Enumeration::Name(one.type));
        record->WinTypeId = one.type;
        record->FightResult = one.result;
        Fight& fight = Fight::Enter();
        fight.SetFight(std::make_shared<FightWrapper>(red, blue, record, one.category, 0, 0, ItemIdCounts(), true, 1));
        fight.Init();
        // Called directly, so that no fight has to be played to its end for each case.
        fight.Simulation().SetPostFlashFighterPositions(false);
        EXPECT_EQ(fight.FighterObject(true)->ActiveSelf(), one.isPlayerSeen);
        EXPECT_EQ(fight.FighterObject(false)->ActiveSelf(), one.isOpponentSeen);
    }
}

TEST_F(FightTest, TheCageIsNeverEmptyAfterAFightAgainstABoss) {
    // The same result as a row of the test above, where both fighters are hidden by a direct call.
    // Here the fight is played through for 400 x 0.5 = 200, and at each look at least one of them
    // must be visible.
    record->WinTypeId = FightResultTypesEnum::Points;
    record->FightResult = FightResult::BlueWinner;
    Fight& fight = Fight::Enter();
    fight.SetFight(
        std::make_shared<FightWrapper>(red, blue, record, FightCategory::TeamChallenge, 0, 0, ItemIdCounts(), true, 1));
    fight.Init();
    for (int i = 0; i < 400; ++i) {
        world.Run(0.5);
        ASSERT_TRUE(fight.FighterObject(true)->ActiveSelf() || fight.FighterObject(false)->ActiveSelf()) << i;
    }
    EXPECT_FALSE(fight.Simulation().IsPlaying());
    fight.ResultAfterSkip();
    world.Run(1);
    EXPECT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::Teams_TeamChallenge_TeamChallengeResultScreen))
        << "a boss with health left hasn't lost";
}

// The left health bar is always red, whatever the record says.
TEST_F(FightTest, FightersWearTheirOwnGlovesOrTheColorOfTheirHealthBar) {
    const auto bytes = Files::Read(InBuild("share/data/assets.bin"));
    AssetsDatabase::SetCatalogue(
        std::make_shared<AssetCatalogue>(IndexedObject::Read<ZeroAssetDatabaseDTO>(bytes.value())));
    // An asset whose number must reappear between underscores in the key of a look. The other two
    // strings are the numbers expected for a side without gloves of its own.
    constexpr std::int32_t royal = 5024;
    const std::string ofLeft = "_5009_", ofRight = "_5003_", own = "_5024_";
    for (const bool leftIsRed : {true, false})
        for (const bool hasGloves : {false, true}) {
            SCOPED_TRACE(Format("left is red: {0}, has gloves: {1}", leftIsRed, hasGloves));
            const FighterPointer left = leftIsRed ? red : blue, right = leftIsRed ? blue : red;
            // A list with one element of this value, or an empty one. The right fighter never gets
            // gloves, so the right side must show its own color in all four rounds.
            left->fighterSimpleDTO()->Info->AssetIds = std::vector<std::int32_t>(hasGloves ? 1 : 0, royal);
            Fight& fight = Fight::Enter();
            fight.SetFight(std::make_shared<FightWrapper>(left, right, record, FightCategory::QuickFightUnranked, 0, 0,
                                                          ItemIdCounts(), false, 1));
            fight.Init();
            const auto lookOf = [&](bool player) {
                return fight.FighterObject(player)->GetComponent<FighterLook>()->key;
            };
            EXPECT_NE(lookOf(true).find(hasGloves ? own : ofLeft), std::string::npos) << lookOf(true);
            EXPECT_NE(lookOf(false).find(ofRight), std::string::npos) << lookOf(false);
            // The loop swaps the sides later, and this fighter would then stand on the right still
            // wearing the gloves.
            left->fighterSimpleDTO()->Info->AssetIds = std::vector<std::int32_t>();
        }
}

// The fighters cover everything except widgets.
TEST_F(FightTest, OtherScreensHideTheFighters) {
    Fight& fight = Enter();
    Watch(fight, 6);
    fight.ResultAfterSkip();
    world.Run(1);
    // Steps the world once before looking, so that the last change of screen can reach the camera.
    const auto areShown = [&] {
        world.Step(0.02);
        return fight.Cameras().View().Enabled();
    };
    EXPECT_TRUE(areShown());
    ScreensManager::Instance().Open(Screens::LoadingScene);
    EXPECT_FALSE(areShown());
    ScreensManager::Instance().OpenPreviousBundleScreen();
    EXPECT_TRUE(areShown());
}

TEST_F(FightTest, TheTutorialFightShowsEveryMoveAndEndsOnce) {
    // Counts the calls at the end of the fight, to tell one call from none and from several.
    struct : Trackable {
        int times = 0;
        void Count() { ++times; }
    } end;
    VekServiceRegistar::RegisterAndRunAllServices();
    FightManager::ActivateTutorialFight({&end, &decltype(end)::Count});
    // The manager makes this fight itself, so the test takes the current one and doesn't call
    // Enter or Init.
    Fight& fight = *Fight::Current();
    Notes notes;
    fight.Simulation().OnMoveStarted += {&notes, &Notes::Begin};
    fight.Simulation().OnFightStepImpact += {&notes, &Notes::Land};
    World::Current().Run(20);
    EXPECT_EQ(end.times, 0);
    // The same turn switches to Manual in an ordinary fight. In the tutorial the player must not
    // gain control of the camera.
    fight.Cameras().Turn({400, 0});
    EXPECT_EQ(fight.Cameras().Mode(), ArenaCameraControlMode::Locked);
    World::Current().Run(60);
    EXPECT_EQ(end.times, 1);
    // Asserted because the last entry is read below, and an empty list has none.
    ASSERT_GT(notes.entries.size(), 10U);
    for (const auto& entry : notes.entries)
        EXPECT_NE(entry.motion, "");
    EXPECT_EQ(notes.entries.back().health, 0) << "the fighter is knocked out";
}

TEST_F(FightTest, TheArenaShowsTheColorsOfBothTeams) {
    SceneLoader::Load("Arena12");
    // The colors are opposite in each channel, 0.25 against 0.75, so swapped teams would fail the
    // checks of green and red below.
    const Color green(0.25F, 0.75F, 0.25F), violet(0.75F, 0.25F, 0.75F);
    const auto team = [](Color color, std::int32_t icon) {
        return std::make_shared<TeamDTO>(
            TeamDTO{.BadgeIcon = icon, .BadgeColor = Util::ColorToInt(color), .BadgeBackground = 2});
    };
    auto match = std::make_shared<FightDTO>(*record);
    match->RedTeam = team(green, 3);
    match->BlueTeam = team(violet, 9999); // unknown to this version
    Fight& fight = Fight::Enter();
    fight.SetFight(
        std::make_shared<FightWrapper>(red, blue, match, FightCategory::TeamVsTeam, 0, 0, ItemIdCounts(), true, 12));
    fight.Init();
    int dressed = 0, badges = 0;
    for (const MeshRenderer* thing : world.FindComponents<MeshRenderer>())
        for (const auto& material : thing->materials) {
            // Counts only badge materials that did get a texture. The two conditions give a bool,
            // which adds 0 or 1.
            badges += thing->mesh.Path().ends_with("TeamBadge") && material->GetTexture() != nullptr;
            // Most things in a scene may lack the team colors; only materials with this property
            // are compared.
            if (!material->Has("_RedVertexColor")) continue;
            ++dressed;
            EXPECT_NEAR(material->GetColor("_RedVertexColor").g, green.g, 0.01F) << thing->Object().Name();
            EXPECT_NEAR(material->GetColor("_BlueVertexColor").r, violet.r, 0.01F) << thing->Object().Name();
        }
    EXPECT_GE(dressed, 9) << "flags, cage and crowd";
    EXPECT_EQ(badges, 8) << "each flag has a frame and an icon";
}

TEST_F(FightTest, ATappedGullFliesToAnotherPlace) {
    SceneLoader::Load("Arena5");
    BirdBehaviour& gull = *world.FindComponent<BirdBehaviour>();
    world.Run(0.1);
    const Vector3 before = gull.Object().Position();
    gull.Tapped();
    // The flight has to last longer than 1 and be over by 1 + 2.5 = 3.5 after the tap.
    world.Run(1);
    EXPECT_TRUE(gull.IsFlying());
    world.Run(2.5);
    EXPECT_FALSE(gull.IsFlying());
    EXPECT_GT((gull.Object().Position() - before).Length(), 1);
}

TEST_F(FightTest, DraggingHoldsTheCameraUntilThePlayerReleasesIt) {
    Fight& fight = Enter();
    Watch(fight, 6);
    AutoArenaCameraControl& cameras = fight.Cameras();
    const auto place = [&] { return cameras.View().Object().Position(); };
    Vector3 held = place();
    // A tiny turn is enough to leave the automatic camera. It must start from the present view, so
    // the camera may move less than 0.1.
    cameras.Turn({1, 0});
    World::Current().Step(0.02);
    EXPECT_LT((place() - held).Length(), 0.1F) << "a drag starts from here";
    cameras.Turn({400, 0});
    World::Current().Run(1);
    EXPECT_EQ(cameras.Mode(), ArenaCameraControlMode::Manual);
    // Measured again after the drag. The later checks compare with this place, and 0.8 leaves room
    // for following the fighters.
    held = place();
    World::Current().Run(4);
    EXPECT_LT((place() - held).Length(), 0.8F) << "it only follows the fighters";
    cameras.Show(AutoArenaCameraControl::Scene::Pause);
    World::Current().Run(1);
    EXPECT_LT((place() - held).Length(), 0.8F) << "the camera stays between rounds";
    cameras.Show(AutoArenaCameraControl::Scene::Round);
    cameras.Zoom(-5);
    World::Current().Run(1);
    // Only x and z count, since the fence limits the distance from the middle and not the height.
    const Vector3 fromMiddle = place() - cameras.Object().Position();
    EXPECT_LT(Vector2(fromMiddle.x, fromMiddle.z).Length(), 3.3F) << "the fence limits the camera";
    cameras.SetCameraMode(ArenaCameraControlMode::Automatic);
    World::Current().Run(1);
    // The same bound the other way round: back in automatic mode the camera must leave the held
    // place.
    EXPECT_GT((place() - held).Length(), 0.8F);
}

TEST_F(FightTest, TheHeldCameraCentresTheFightersAndShakesWithBlows) {
    Fight& fight = Enter();
    Watch(fight, 6);
    AutoArenaCameraControl& cameras = fight.Cameras();
    cameras.Hold();
    world.Run(1);
    const auto chestsAway = [&] {
        const Vector3 chests = fight.FighterObject(true)->GetComponent<FighterController>()->Chest() +
                               fight.FighterObject(false)->GetComponent<FighterController>()->Chest();
        const SceneObject& eye = cameras.View().Object();
        const Vector3 way = chests * 0.5F - eye.Position();
        // Compares the way to the point midway between the chests with a line of equal length
        // straight ahead. The result is 0 when the camera looks exactly there; at a distance of 3,
        // the limit of 0.3 allows about a tenth of a radian.
        return (way - eye.Forward() * way.Length()).Length();
    };
    float farthest = 0;
    for (int i = 0; i < 400; ++i) { // covers blows, holds and the moves between them
        world.Step(0.02);
        farthest = std::max(farthest, chestsAway());
    }
    EXPECT_LT(farthest, 0.3F);

    const auto pitch = [&] { return cameras.View().Object().Forward().y; };
    // No real blow may shake the camera from here on. The pause lets it come to rest before the
    // calm value is read.
    fight.Simulation().StopSimulation();
    world.Run(1);
    const float calm = pitch();
    cameras.TriggerCrit();
    float shaken = 0;
    for (int i = 0; i < 10; ++i) {
        world.Step(0.02);
        // Keeps the largest swing, because a shake passes through its middle and a single look
        // could find it there.
        shaken = std::max(shaken, std::abs(pitch() - calm));
    }
    EXPECT_GT(shaken, 0.003F);
}

TEST_F(FightTest, OnlyTheSwitchSetsTheCameraModeOfTheNextFight) {
    // Each call enters a new fight, so the mode it returns is the one that fight began with and
    // not a change made during it.
    const auto filmedBy = [&] {
        Fight& fight = Enter();
        Watch(fight, 6);
        return fight.Cameras().Mode();
    };
    EXPECT_EQ(filmedBy(), ArenaCameraControlMode::Automatic);
    Fight::Current()->Cameras().Turn({400, 0});
    EXPECT_EQ(filmedBy(), ArenaCameraControlMode::Automatic) << "the drag only affects that fight";
    // Pressed on the screen of the running fight, but checked on the next one. The second press
    // below shows that the choice can be undone.
    dynamic_cast<FightArenaFight&>(*ScreensManager::Instance().CurrentScreen()).OnToggleCameraControl();
    EXPECT_EQ(filmedBy(), ArenaCameraControlMode::Manual);
    dynamic_cast<FightArenaFight&>(*ScreensManager::Instance().CurrentScreen()).OnToggleCameraControl();
    EXPECT_EQ(filmedBy(), ArenaCameraControlMode::Automatic);
}

TEST_F(FightTest, TheNextFightKeepsTheSpeed) {
    Watch(Enter(), 6);
    dynamic_cast<FightArenaFight&>(*ScreensManager::Instance().CurrentScreen()).OnToggleSpeed();
    Watch(Enter(), 6);
    // One press in the first fight sets 2. This is another fight, so the speed must have outlived
    // the first.
    EXPECT_EQ(Fight::Current()->FightSpeed(), 2);
}

TEST_F(FightTest, DraggingTurnsTheCameraExceptOnAButton) {
    Fight& fight = Enter();
    Watch(fight, 6);
    // Drags as a player would, through the input devices. Moving, pressing and releasing each get
    // their own step, so that they are seen as separate events. The pointer travels 5 x 50 = 250
    // in all, enough to count as a drag.
    const auto dragFrom = [](const SceneObject& object) {
        Vector2 place = PlaceOf(object);
        Input& devices = Process::Get<Input>();
        devices.MoveMouse(place);
        World::Current().Step(0.02);
        devices.Press(MouseButton::Left);
        World::Current().Step(0.02);
        for (int i = 0; i < 5; ++i) {
            devices.MoveMouse(place = place + Vector2(40, 30));
            World::Current().Step(0.02);
        }
        devices.Release(MouseButton::Left);
        World::Current().Step(0.02);
    };
    const SceneObject& screen = ScreensManager::Instance().CurrentScreen()->Object();
    // The button comes first, because a drag elsewhere leaves the camera in Manual and would hide
    // a mistake here.
    dragFrom(*screen.FindDeepChild("exitFight"));
    EXPECT_EQ(fight.Cameras().Mode(), ArenaCameraControlMode::Automatic);
    dragFrom(*screen.FindDeepChild("hands"));
    EXPECT_EQ(fight.Cameras().Mode(), ArenaCameraControlMode::Manual);
}

TEST_F(FightTest, TwoFingersZoomIn) {
    Fight& fight = Enter();
    Watch(fight, 6);
    const Camera& camera = fight.Cameras().View();
    // Lets the camera settle, then measures its distance from the middle of the arena's camera
    // rig.
    const auto away = [&] {
        World::Current().Run(1);
        return (camera.Object().Position() - fight.Cameras().Object().Position()).Length();
    };
    // Without this the automatic camera could change the distance by itself between the two
    // measurements.
    fight.Cameras().Hold();
    const float before = away();
    Input& devices = Process::Get<Input>();
    devices.BeginTouch(1, {600, 360});
    devices.BeginTouch(2, {700, 360});
    // The fingers start 100 apart. The last round moves them to 570 and 730, which is 160 apart,
    // and the step after the loop lets that move take effect before they are lifted.
    for (float apart = 0; apart < 40; apart += 10) {
        World::Current().Step(0.02);
        devices.MoveTouch(1, {600 - apart, 360});
        devices.MoveTouch(2, {700 + apart, 360});
    }
    World::Current().Step(0.02);
    devices.EndTouch(1);
    devices.EndTouch(2);
    EXPECT_LT(away(), before * 0.85F);
    EXPECT_EQ(fight.Cameras().Mode(), ArenaCameraControlMode::Manual);
}

}
