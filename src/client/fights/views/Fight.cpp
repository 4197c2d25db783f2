/*
 * Plays one fight in the arena as a sequence of modules that depends on the fight's category.
 * SetFight checks and stores the record, then Init or StartTutorialMovie connects the listeners
 * and starts a routine. Flow runs one module after another and waits until its time is over, it is
 * skipped or readyToProceedScreenFlow is set. The fight module starts PlayRounds, which drives the
 * simulation round by round and sets the same flag when it ends. SetFight must come first, because
 * the rest reads the stored record.
 */
#include "client/fights/views/Fight.h"

#include "base/core/Errors.h"
#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/engine/Template.h"
#include "client/device/audio/AudioManager.h"
#include "client/fightclubs/FightClub.h"
#include "client/fights/FightScreens.h"
#include "client/fights/views/ArenaFighterOutfitter.h"
#include "client/fights/views/FightArenaFight.h"
#include "client/fights/views/FightIntroHandler.h"
#include "client/fights/views/TVTArenaDetailsTinter.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/quests/JourneyFight.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/CameraBlinder.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/startup/ISceneService.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex {

DESCRIBE(Fight, Component) {
    FIELDS(simulation, fightController, cameras, crowdHype, sweat, callEffect, glitter);
}

namespace {

Ref<Fight>& TheFight() {
    static Ref<Fight> fight;
    return fight;
}

// The screens that belong to a fight.
constexpr VekScreen_Type ownScreens[]{Screens::Fight_Arena_Versus,
                                      Screens::Fight_Arena_Fight,
                                      Screens::Fight_Arena_Breakdown,
                                      Screens::Fight_Arena_Result,
                                      Screens::Teams_TeamChallenge_TeamChallengeResultScreen,
                                      Screens::TeamVsTeam_TVTVersusScreen,
                                      Screens::TeamVsTeam_TVTResultScreen};

// A setting, rounded. Uses the cohorts with which the server computed the fight.
std::int32_t Rounded(ConfigTypes key) {
    // In the default rounding mode, halves go to the even neighbour: 2.5 becomes 2, and 3.5
    // becomes 4.
    return static_cast<std::int32_t>(std::nearbyint(ConfigHelper::Get(key, UserController::UserCohort().OfServer())));
}

}

Fight* Fight::Current() {
    return TheFight().Get();
}

Fight& Fight::Enter() {
    // Removes the earlier fight before the new one takes its place in TheFight.
    if (Fight* const before = Current()) before->Object().Destroy();
    Fight& fight = *Template::Get("Fights/Fight")->Make()->GetComponent<Fight>();
    for (const auto& scene : World::Current().Scenes())
        for (const SceneObject* root : scene->Roots()) {
            SceneObject* const extras = root->Find("extras");
            if (!extras) continue;
            extras->SetActive(false);
            // The camera is looked up only under a root that also has extras; other roots stay as
            // they are.
            const SceneObject* const view = root->Find("camera");
            auto* const camera = view ? view->GetComponent<Camera>() : nullptr;
            if (!camera) continue;
            camera->SetEnabled(false);
            // The fight brings its own camera, which takes over the background of the one that was
            // just disabled.
            fight.Object().GetComponentInChildren<Camera>()->background = camera->background;
        }
    return fight;
}

void Fight::Created() {
    TheFight() = this;
    // An arena may have no crowd, so the handlers check this reference before they use it.
    crowd = World::Current().FindComponent<CrowdEnvironment>();
}

void Fight::Destroyed() {
    simulation->StopSimulation();
    if (intro) intro->Object().Destroy();
}

void Fight::LateFrame() {
    // When a screen from elsewhere is on top, the cameras count as covered. The fight's own
    // screens don't count, because the arena is seen behind them.
    cameras->SetCovered(!ScreensManager::Instance().CurrentScreenTypeIsOneOf(ownScreens));
}

void Fight::Hide() {
    simulation->StopSimulation();
    // The hold scales the time of the whole world, so it must end when the fight is hidden.
    speed.Release();
    if (intro) intro->Object().Destroy();
    Object().SetActive(false);
}

void Fight::CloseScreens() {
    for (const VekScreen_Type screen : ownScreens)
        ScreensManager::Instance().RemoveScreenFromStack(screen);
}

// Both checks come before the first assignment, so a rejected record leaves the previous fight in
// place.
void Fight::SetFight(std::shared_ptr<FightWrapper> fight) {
    if (!fight || !fight->FightData) throw InvalidOperationError("There is no record of this fight");
    if (const std::string problem = FightData::Check(*fight->FightData); !problem.empty())
        throw InvalidOperationError("The fight cannot be played: " + problem);
    fightWrapper = std::move(fight);
    // GetMaxRoundDuration reads the category from fightWrapper, so the wrapper must be stored
    // before this line.
    fightData = FightData(fightWrapper->FightData, fightWrapper->FightCategory, GetMaxRoundDuration());
    leftFighterData = ParticipantData(*fightWrapper->FightData, fightWrapper->LeftFighter);
    rightFighterData = ParticipantData(*fightWrapper->FightData, fightWrapper->RightFighter);
}

void Fight::Init() {
    Prepare();
    flow = StartRoutine(Flow(FightFlowSequenceGuru::GetFightFlow(DecideFightFlow())));
}

void Fight::StartTutorialMovie(const Delegate<>& completed) {
    // Must be set before PlayRounds starts, which opens the fight screen unless this is a movie.
    isMovie = true;
    cameras->Lock();
    Prepare();
    flow = StartRoutine(ShowMovie(completed));
}

void Fight::Prepare() {
    // The shared start of Init and StartTutorialMovie. It outfits the fighters, hands the rounds
    // to the simulation and connects the listeners, all before a routine plays the first round.
    audioHandler.emplace(*fightWrapper->LeftFighter, *fightWrapper->RightFighter);
    SetupFighters();
    simulation->SetupRounds(fightData, leftFighterData.ID());
    simulation->OnFightStepImpact += {this, &Fight::HandleImpact};
    simulation->OnCritCallback += {cameras.Get(), &AutoArenaCameraControl::TriggerCrit};
    simulation->OnLastMoveOfRoundHasPlayed += {this, &Fight::HandleLastMove};
    simulation->OnMoveStarted += {cameras.Get(), &AutoArenaCameraControl::NewMovePlayed};
    crowdHype->OnHypeChanged += {this, &Fight::HandleHype};
    crowdHype->OnReaction += {this, &Fight::HandleReaction};
    // Comes after the listeners are added, so that they also receive what is raised during the
    // call.
    crowdHype->Init();
    const FightDTO& record = *fightWrapper->FightData;
    auto* const tinter = World::Current().FindComponent<TVTArenaDetailsTinter>();
    // Colors the arena only if it has a tinter and the record names both teams.
    if (tinter && record.RedTeam && record.BlueTeam) tinter->Init(TeamData(record.RedTeam), TeamData(record.BlueTeam));
}

void Fight::SetupFighters() {
    SceneObject& ring = fightController->Object();
    SceneObject* const player = OutfitFighter(*fightWrapper->LeftFighter, true, ring);
    SceneObject* const opponent =
        OutfitFighter(*fightWrapper->RightFighter, false, ring, fightWrapper->LeftFighter.get());
    player->SetName("Fighter 1");
    opponent->SetName("Fighter 2");
    fightController->Initialize(*player, *opponent);
    // Only a fight club gets spectators here. The crowd is requested with both IDs, so the
    // fighters' data must already be set.
    if (fightWrapper->FightCategory == FightCategory::FightClub)
        OutfitSpectators(
            TournamentController::FightClub::Instance().GetFightClubCrowd(leftFighterData.ID(), rightFighterData.ID()),
            Object());
}

FightFlowSequenceType Fight::DecideFightFlow() const {
    using enum FightFlowSequenceType;
    // A replay is decided before the category: the replay of a gym fight gets REPLAY, not
    // GYMVSGYM.
    if (fightWrapper->IsReplay) return REPLAY;
    switch (fightWrapper->FightCategory) {
    case FightCategory::QuickFightRanked:
        return fightWrapper->LeftFighter->IsHighestDivision() ? DEFAULT : ArenaFight;
    case FightCategory::GymVsGym:
        return GYMVSGYM;
    case FightCategory::FightClub:
        return FIGHTCLUB;
    case FightCategory::OfficialTournament:
        return OFFICIALTOURNAMENT;
    case FightCategory::ManagerJourneyCustomFights:
        return ManagerJourneyFight;
    case FightCategory::TeamChallenge:
        return TeamChallengeFight;
    case FightCategory::TeamVsTeam:
        return TeamVsTeamFight;
    // Categories without a case of their own end here, for example Campaign.
    default:
        return DEFAULT;
    }
}

// Gives the same module that Flow reports through OnFlowEnded, but can be asked before the flow
// ends. An empty sequence gives RETURN_TO_MAIN here, while Flow then raises no event.
FightFlowModuleType Fight::WayOut() const {
    const auto sequence = FightFlowSequenceGuru::GetFightFlow(DecideFightFlow());
    return sequence.empty() ? FightFlowModuleType::RETURN_TO_MAIN : sequence.back().ModuleType;
}

// Takes the sequence by value, because the routine goes on after Init has returned. The wait below
// refers to a module inside this copy.
Routine Fight::Flow(std::vector<FightFlowModule> sequence) {
    for (const FightFlowModule& module : sequence) {
        // Must come before Run, which can set the flag itself when there is nothing to wait for.
        // Clearing it afterwards would lose that signal and leave the flow waiting.
        readyToProceedScreenFlow = skip = false;
        Log::i("Proceed screen sequence: " + Enumeration::Name(module.ModuleType), LogGroup::Ui);
        // If a part fails, the player goes on to the next one.
        if (!Guarded("a part of a fight", [&] { Run(module); })) continue;
        // A fight club goes on without its winners, but a defeated player has no next fight to miss.
        const bool isOut = module.ModuleType == FightFlowModuleType::BREAKDOWN_FIGHT && IsPlayersDefeat();
        const bool goesOn = module.AutoProceedAfterDuration && !isOut;
        // The time counts from the end of Run, so the work of opening a screen doesn't shorten it.
        const double ends = World::Current().GetTime().Now() + module.Duration;
        co_await Until([this, ends, goesOn, &module] {
            const bool isOver = goesOn && World::Current().GetTime().Now() >= ends;
            // Any one of the three is enough. After a defeat, the breakdown ignores its duration
            // and waits for the player; a skip counts only if the module is interruptable.
            return isOver || readyToProceedScreenFlow || (module.Interruptable && skip);
        });
    }
    if (!sequence.empty()) OnFlowEnded(sequence.back().ModuleType);
}

void Fight::Run(const FightFlowModule& module) {
    // The intro may have been skipped during the first entrance. Its routine would otherwise go on
    // and move the cameras to the second fighter during the next module.
    introduction.Stop();
    if (intro) intro->Object().Destroy();
    switch (module.ModuleType) {
    case FightFlowModuleType::INTRO:
        AudioManager::Instance().SetSituation(AudioSituation::FightIntro);
        introduction = StartRoutine(Introduce());
        return;
    case FightFlowModuleType::VERSUS:
        Present(AutoArenaCameraControl::Scene::Versus);
        return ShowScreen(Screens::Fight_Arena_Versus);
    case FightFlowModuleType::FIGHT:
        // The handle is kept so that ResultAfterSkip can stop the rounds. Run returns at once, and
        // Flow waits for PlayRounds to set the flag.
        rounds = StartRoutine(PlayRounds());
        return;
    case FightFlowModuleType::BREAKDOWN_ROUND:
    case FightFlowModuleType::BREAKDOWN_FIGHT:
        Present(AutoArenaCameraControl::Scene::Aside);
        return ShowScreen(Screens::Fight_Arena_Breakdown);
    case FightFlowModuleType::RESULT:
        // The inner call only chooses another scene and screen. Flow still waits by the duration
        // and the settings of the original module.
        if (fightWrapper->FightCategory == FightCategory::TeamChallenge) // a replay
            return Run({.ModuleType = FightFlowModuleType::TeamChallengResult});
        Present(AutoArenaCameraControl::Scene::Result);
        return ShowScreen(Screens::Fight_Arena_Result);
    case FightFlowModuleType::PostFightCutScene:
        CloseScreens();
        // Without a winner the comparison is false, so a draw is passed on as not won.
        return JourneyFight::ShowOutcome(fightWrapper->GetWinnerID() == leftFighterData.ID(),
                                         {this, &Fight::ProceedScreenFlow});
    case FightFlowModuleType::TeamChallengResult: // the boss is rarely defeated
        // Less than half a health point counts as defeated: 0.4 shows the result scene with its
        // winner, 0.5 the neutral scene.
        Present(rightFighterData.EndingHP < 0.5F ? AutoArenaCameraControl::Scene::Result
                                                 : AutoArenaCameraControl::Scene::Aside);
        return ShowScreen(Screens::Teams_TeamChallenge_TeamChallengeResultScreen);
    case FightFlowModuleType::TVTVersus:
        Present(AutoArenaCameraControl::Scene::Versus);
        return ShowScreen(Screens::TeamVsTeam_TVTVersusScreen);
    case FightFlowModuleType::TVTResult:
        Present(AutoArenaCameraControl::Scene::Aside);
        return ShowScreen(Screens::TeamVsTeam_TVTResultScreen);
    default: // the listeners of OnFlowEnded decide where the player goes
        // Ends the wait in Flow at its first check, since no screen was opened that could do it.
        readyToProceedScreenFlow = true;
    }
}

// Shows the left fighter, then the right one, for three seconds each. Flow doesn't wait for this
// routine: the module's own duration or a skip ends the intro, and Run then stops whatever is left
// of it.
Routine Fight::Introduce() {
    constexpr double each = 3;
    intro = FightIntroHandler::Make({this, &Fight::SkipScreen});
    const bool isCampaign = fightWrapper->FightCategory == FightCategory::Campaign;
    for (const bool left : {true, false}) {
        fightController->WalkIn(left);
        crowdHype->AddHype(CrowdHypeAmount::Medium);
        cameras->Show(AutoArenaCameraControl::Scene::Intro, left);
        intro->Announce(left ? leftFighterData : rightFighterData, left, isCampaign);
        co_await Seconds(each);
    }
}

bool Fight::IsPlayersDefeat() const {
    const auto winner = fightWrapper->GetWinnerID();
    const FighterPointer own = fightWrapper->GetSupportedFighter();
    // False after a draw, and also when the player supports neither fighter. Flow then lets the
    // breakdown proceed by itself, and a winner still gets glitter.
    return winner && own && own->ID() != *winner;
}

// Turns both fighters to the camera while the player reads about them.
void Fight::Present(AutoArenaCameraControl::Scene scene) {
    const bool isDecided = scene == AutoArenaCameraControl::Scene::Result;
    // Only the result scene asks for the winner. In the other scenes both fighters keep neutral
    // poses, so that the versus screen doesn't give the end away.
    const auto winner = isDecided ? fightWrapper->GetWinnerID() : std::nullopt;
    const float apart = scene == AutoArenaCameraControl::Scene::Aside ? 2.1F : 1.5F;
    fightController->Present(winner ? std::optional(*winner == leftFighterData.ID()) : std::nullopt, apart);
    if (winner && !IsPlayersDefeat()) glitter->Play();
    // After a draw, the shorter fighter must not sink behind the words.
    const bool isLeftShorter =
        fightController->Fighter(true).Look().height < fightController->Fighter(false).Look().height;
    // With a winner, the camera takes the winner's side; otherwise that of the shorter fighter.
    // Equal heights give the right side.
    cameras->Show(scene, winner ? *winner == leftFighterData.ID() : isLeftShorter);
}

void Fight::ShowScreen(VekScreen_Type screen) {
    auto data = OpeningScreenBundleData::SingleScreenBundleWithoutBackground(screen);
    data.Subject = Ref<Fight>(this);
    // Closes the previous screen of the fight first, so that they don't pile up on the stack.
    CloseScreens();
    const bool exists = VekBundleScreens::FindTemplate(screen, "") != nullptr;
    // If there is no template or nothing opens, no screen could ever call ProceedScreenFlow, so
    // the flag is set here. Otherwise it is cleared, and the screen has to set it.
    readyToProceedScreenFlow = !exists || !ScreensManager::Instance().OpenNewBundleScreens(data);
}

// Flies over the crowd into the cage, then shows only the fight.
Routine Fight::ShowMovie(Delegate<> completed) {
    AudioManager::Instance().SetSituation(AudioSituation::FightIntro);
    crowdHype->AddHype(CrowdHypeAmount::Medium);
    cameras->Show(AutoArenaCameraControl::Scene::Travel);
    co_await Seconds(AutoArenaCameraControl::TravelSeconds);
    // PlayRounds sets this flag at its very end, so it must be cleared before the routine starts.
    // That is how `completed` comes after the celebration.
    readyToProceedScreenFlow = false;
    rounds = StartRoutine(PlayRounds());
    co_await Until([this] { return readyToProceedScreenFlow; });
    completed();
}

void Fight::OpenFightScreen() {
    auto data = OpeningScreenBundleData::SingleScreenBundleWithoutBackground(Screens::Fight_Arena_Fight);
    data.Subject = Ref<Fight>(this);
    // Null if nothing opened or the screen has another type. The rounds then play without a clock
    // and messages, and each later use checks the reference.
    fightScreen = dynamic_cast<FightArenaFight*>(ScreensManager::Instance().OpenNewBundleScreens(data));
    if (!fightScreen) return;
    simulation->OnClockStarted += {fightScreen.Get(), &FightArenaFight::StartClock};
    simulation->OnClockStopped += {fightScreen.Get(), &FightArenaFight::StopClock};
    simulation->OnDisplayRoundOverMessage += {fightScreen.Get(), &FightArenaFight::DisplayRoundOverMessage};
}

Routine Fight::PlayRounds() {
    if (!isMovie) OpenFightScreen();
    // Takes the hold on the time scale again with the stored speed, which may have been chosen
    // before the rounds began.
    SetFightSpeed(fightSpeed);
    // The counter is a member because Round and IsLastRound report it to the screens during the
    // routine.
    for (roundNum = 0; roundNum < fightData.FightRounds.size(); ++roundNum) {
        AudioManager::Instance().SetSituation(AudioSituation::Fight); // the breakdown has muffled the crowd
        if (fightScreen) fightScreen->SetRound(Round(), GetMaxRoundDuration());
        crowdHype->ResetHype();
        cameras->Show(AutoArenaCameraControl::Scene::Round);
        simulation->PlayRound(roundNum, GetMaxRoundDuration());
        // The simulation plays on its own; this routine only waits until the round is over.
        co_await Until([this] { return !simulation->IsPlaying(); });
        // Leaves before the counter is raised, so after three rounds it stays at 2 and Round still
        // names the last one. It also skips the rest, which belongs between rounds.
        if (IsLastRound()) break;
        co_await Rest();
    }
    // The celebration runs at normal speed, even if the player watched the rounds faster.
    speed.Release();
    co_await Celebrate();
    ProceedScreenFlow();
}

// The fighters can change places afterwards, while the screen is black.
Routine Fight::Blink() {
    constexpr float blink = 3.5F; // fades per second
    CameraBlinder::Instance().Blind({}, {0, 0, 0, 1}, {.onSpeed = blink, .offSpeed = blink});
    // One fade takes 1 / 3.5, about 0.29 seconds. The extra 0.05 makes sure that the screen is
    // black when the caller moves the fighters, about 0.34 seconds after the start.
    co_await Seconds(1 / blink + 0.05);
}

// A knocked out fighter stays on the floor.
Routine Fight::Celebrate() {
    const auto winner = simulation->DoesWinnerCelebrate() ? fightWrapper->GetWinnerID() : std::nullopt;
    // A knockout with a celebrating winner needs no black screen, because the loser stays where
    // they fell. Every other ending hides the change of places.
    if (!fightData.WasKnockout() || !winner) co_await Blink();
    if (!winner && !simulation->IsDraw()) co_return; // the result of a fight against a boss follows at once
    simulation->SetPostFlashFighterPositions(false);
    if (winner)
        cameras->Show(AutoArenaCameraControl::Scene::Winner, *winner == leftFighterData.ID());
    else
        cameras->Show(AutoArenaCameraControl::Scene::Round);
    if (winner && fightScreen) fightScreen->MakeRoomForWinner();
    if (winner) crowdHype->OnReaction(CrowdReaction::Excitement);
    if (winner && !IsPlayersDefeat()) glitter->Play();
    // A winner gets six seconds. A draw shows both fighters for two.
    co_await Seconds(winner ? 6 : 2);
}

Routine Fight::Rest() {
    constexpr double pause = 2.5;
    // Must finish before the fighters are reset, or the player would see them jump back to the
    // center.
    co_await Blink();
    fightController->Rest(); // nobody stays on the floor after the bell
    cameras->Show(AutoArenaCameraControl::Scene::Pause);
    co_await Seconds(pause);
    // Fights between teams continue automatically.
    const bool isOfTeams = fightWrapper->FightCategory == FightCategory::TeamVsTeam && !fightWrapper->IsReplay;
    // A replay of a team fight isn't automatic, so it does show the break.
    if (!showsBreaks || isOfTeams) co_return;
    Present(AutoArenaCameraControl::Scene::Aside);
    auto data = OpeningScreenBundleData::SingleScreenBundleWithoutBackground(Screens::Fight_Arena_Breakdown);
    data.Subject = Ref<Fight>(this);
    // If the screen doesn't open, isResting stays false and the next round follows at once.
    // Otherwise NextRound ends the wait.
    isResting = ScreensManager::Instance().OpenNewBundleScreens(data) != nullptr;
    co_await Until([this] { return !isResting; });
    ScreensManager& screens = ScreensManager::Instance();
    // Goes back only if the breakdown is still the current screen, so that a screen opened in the
    // meantime isn't closed instead.
    if (screens.CurrentScreenTypeIs(Screens::Fight_Arena_Breakdown)) screens.OpenPreviousBundleScreen();
}

void Fight::ProceedScreenFlow() {
    // Only sets a flag, which Flow or ShowMovie sees at its next check. Several calls during one
    // module therefore count as one.
    readyToProceedScreenFlow = true;
}

void Fight::ResultAfterSkip() {
    // Does nothing unless the rounds are being played, so a second call can't skip the screen that
    // follows them.
    if (!rounds.IsRunning()) return;
    rounds.Stop();
    // The stopped routine no longer reaches its own release of the speed, nor its call of
    // ProceedScreenFlow, so both are done here.
    speed.Release();
    // The value that PlayRounds would have left: 2 for three rounds.
    roundNum = fightData.FightRounds.size() - 1;
    simulation->StopFightFromSkip();
    const auto winner = fightWrapper->GetWinnerID();
    // Shows the winner without the pause of Celebrate, because the next module follows
    // immediately.
    if (winner && simulation->DoesWinnerCelebrate())
        cameras->Show(AutoArenaCameraControl::Scene::Winner, *winner == leftFighterData.ID());
    ProceedScreenFlow();
}

void Fight::SetFightSpeed(float value) {
    constexpr int priority = 1;
    // The value is kept apart from the hold, so that it survives a release and PlayRounds can
    // apply it again.
    fightSpeed = value;
    speed = World::Current().GetTime().HoldScale(fightSpeed, priority);
}

SceneObject* Fight::FighterObject(bool player) const {
    // Enter creates the fight before SetFight gives it a record, so the hooks can ask for a
    // fighter too early and then get null.
    return fightWrapper ? &fightController->Fighter(player).Object() : nullptr;
}

Fight::RoundNumbers Fight::Round() const {
    // The maximum comes from the settings, not from the record: a fight that was stopped in its
    // second round can still report three.
    return {static_cast<std::int32_t>(roundNum), MaxRounds()};
}

std::int32_t Fight::MaxRounds() const {
    const FightCategory category = fightWrapper->FightCategory;
    return Rounded(category == FightCategory::FightClub       ? ConfigTypes::max_rounds_fightclub
                   : category == FightCategory::TeamChallenge ? ConfigTypes::max_rounds_teamchallenge
                   : category == FightCategory::TeamVsTeam    ? ConfigTypes::tvt_fight_rounds
                                                              : ConfigTypes::max_rounds_default_fights);
}

std::int32_t Fight::GetMaxRoundDuration() const {
    // Reads the category from the wrapper and nothing else, so SetFight can call it before
    // fightData exists.
    const FightCategory category = fightWrapper->FightCategory;
    return Rounded(category == FightCategory::FightClub       ? ConfigTypes::fightclub_fight_duration
                   : category == FightCategory::TeamChallenge ? ConfigTypes::teamchallenge_fight_duration
                   : category == FightCategory::TeamVsTeam    ? ConfigTypes::tvt_fight_duration
                                                              : ConfigTypes::round_max_time);
}

void Fight::HandleImpact(const FightStep& step) {
    audioHandler->ProceedFightStep(step);
    crowdHype->ProceedFightStep(step);
    // The blow that takes the last health excites the crowd, in addition to what the step itself
    // adds to the hype.
    if (step.DefenderStats().Health <= 0) crowdHype->OnReaction(CrowdReaction::Excitement);
    if (fightScreen) fightScreen->ShowStep(step);
    Spray(step);
}

// Harder strikes spray more.
void Fight::Spray(const FightStep& step) {
    using enum MoveGroup;
    constexpr std::array toHeads{Punches, Elbows, HighKicks};
    // Only strikes from these groups that cost at least one point spray, because the effect starts
    // at the defender's head.
    if (step.Damage < 1 || std::ranges::count(toHeads, step.MoveGroup()) == 0) return;
    const bool ofPlayer = step.DefenderID() == leftFighterData.ID();
    const Vector3 head = fightController->Fighter(ofPlayer).Head();
    sweat->Object().SetPosition(head + Vector3(0, 0.08F, 0));
    // Aims along the attacker's view and slightly upwards, so the drops fly away from the strike.
    sweat->Object().LookAt(head + fightController->Fighter(!ofPlayer).Object().Forward() + Vector3(0, 0.5F, 0));
    // The lower limit of 1 prevents a division by zero if the maximum health is missing.
    const float part = step.Damage / std::max(step.DefenderStats().HealthMax, 1.F);
    // A strike that takes 10 of 100 points emits 30 drops. One that takes 20 would emit 60, but is
    // cut to 40 unless it is critical; a single point gives the minimum of 5.
    sweat->Emit(std::clamp(static_cast<int>(part * 300), 5, step.IsCrit() ? 70 : 40));
}

void Fight::LightUpFighter(bool left, Color color) {
    // Starts 0.3 below the head, so that the sparks surround the body.
    callEffect->Object().SetPosition(fightController->Fighter(left).Head() - Vector3(0, 0.3F, 0));
    callEffect->startColor = {color};
    callEffect->Emit(60);
}

void Fight::HandleLastMove(std::optional<FightResultTypesEnum> result) {
    FightAudioHandler::FinalizeRound();
    // A round that ends without a result passes an empty value, which doesn't equal KO, so the
    // camera stays as it is.
    if (result == FightResultTypesEnum::KO) cameras->Show(AutoArenaCameraControl::Scene::Fall);
}

void Fight::HandleHype(float hype) {
    if (crowd) crowd->hype = hype;
}

void Fight::HandleReaction(CrowdReaction reaction) {
    // Other reactions don't make the crowd cheer; they still reach the audio, which listens to the
    // same event.
    if (crowd && reaction == CrowdReaction::Excitement) crowd->Cheer(0.9F);
}

namespace {

// These functions answer hooks that can be called when no fight exists, so each of them checks for
// that first.
SceneObject* FindFighter(bool red) {
    const Fight* const fight = Fight::Current();
    return fight ? fight->FighterObject(red) : nullptr;
}

FightCategory CategoryNow() {
    const Fight* const fight = Fight::Current();
    return fight && fight->Wrapper() ? fight->Wrapper()->FightCategory : FightCategory::None;
}

void ConnectCrowd(AudioContainerFight& audio) {
    Fight* const fight = Fight::Current();
    // Has no effect without a fight, so the audio must be connected after Enter.
    if (!fight) return;
    fight->Hype().OnHypeChanged += {&audio, &AudioContainerFight::SetCrowdHype};
    fight->Hype().OnReaction += {&audio, &AudioContainerFight::PlayCrowdHypeReaction};
}

}

// Loading an arena creates the fight; the number that comes with the hook isn't needed.
FILL_HOOK(ArenaSceneLoaded, [](int) { Fight::Enter(); });
FILL_HOOK(FighterInArena, FindFighter);
FILL_HOOK(CurrentFightType, CategoryNow);
FILL_HOOK(ConnectCrowdToAudio, ConnectCrowd);

}
