/*
 * Carries the player through one fight: Wait covers the preparation with a loading screen, Begin
 * loads the arena, Enter hands the fight to its scene, and Reveal starts it behind a black fade.
 * When the fight's flow ends, Leave picks the way back to an open screen, the gym or the hub.
 * `fight` links these asynchronous steps: StandAside clears it, and Reveal stops when it no longer
 * matches the shown fight.
 */
#include "client/fights/views/ArenaVisit.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/arena/Screens.h"
#include "client/campaign/Screens.h"
#include "client/device/audio/AudioManager.h"
#include "client/fightclubs/Screens.h"
#include "client/fighters/PageScreens.h"
#include "client/fights/FightManager.h"
#include "client/fights/Screens.h"
#include "client/fights/views/Fight.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/gladiator/Screens.h"
#include "client/gym/GymHooks.h"
#include "client/link/OperationErrorHandler.h"
#include "client/privatetournaments/Screens.h"
#include "client/quests/QuestHooks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/CameraBlinder.h"
#include "client/screens/views/LoadingScene.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/seasons/Screens.h"
#include "client/social/challenge/Screens.h"
#include "client/startup/ISceneService.h"
#include "client/tournaments/Screens.h"
#include "texts/Fights.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

ArenaVisit& ArenaVisit::Instance() {
    return Session::Get<ArenaVisit>();
}

void ArenaVisit::StandAside() {
    if (Fight* const before = Fight::Current()) before->Hide();
    fight.reset();
    Fight::CloseScreens();
    // If the hidden loading screen from before the fight stayed, no visible one would open.
    if (waiting && !waiting->IsOpen()) ScreensManager::Instance().RemoveScreenFromStack(Screens::LoadingScene);
}

LoadingScene* ArenaVisit::Wait(WayBack wayBack) {
    StandAside();
    AudioManager::Instance().SetSituation(AudioSituation::FightLoading);
    ScreensManager& screens = ScreensManager::Instance();
    // Closes one bundle per round until the current one no longer belongs to the preparation of a
    // fight, or none is left.
    while (screens.CurrentBundle() && screens.CurrentBundle()->PreFightMode())
        screens.CloseCurrentBundleScreens();
    if (!screens.CurrentScreenTypeIs(Screens::LoadingScene)) screens.Open(Screens::LoadingScene);
    // Null if the current screen is of another type; then there is no cancel action to set, and
    // callers get null from Waiting.
    waiting = dynamic_cast<LoadingScene*>(screens.CurrentScreen());
    const Delegate<> back(this, [this] { GiveUp(); });
    // Setting an empty action matters too: a reused loading screen could still have the way back
    // of an earlier Wait.
    if (waiting) waiting->SetCancelAction(wayBack == WayBack::Open ? back : Delegate<>());
    return Waiting();
}

// After an earlier fight, the player is still in its arena.
void ArenaVisit::GiveUp() {
    if (const Fight* const before = Fight::Current()) return Leave(before->WayOut());
    ScreensManager::Instance().OpenPreviousBundleScreen();
}

void ArenaVisit::GiveUp(std::int16_t errorCode) {
    // The callback is tied to the loading screen, so a player who has left it in the meantime
    // isn't sent back again.
    OperationErrorHandler::SimpleMessageShowPopup(errorCode, {Waiting(), [] { Instance().GiveUp(); }});
}

bool ArenaVisit::ComesAfterLoading(const Delegate<>& next) {
    const auto isOpen = [] { return ScreensManager::Instance().CurrentScreen() != nullptr; };
    if (isOpen()) return false;
    // The caller has to stop when this returns true, because `next` does its work later; Begin
    // passes a call to itself.
    Service::Get<IFrameHookService>().WaitUntil(isOpen, next);
    return true;
}

void ArenaVisit::Begin(const std::shared_ptr<FightWrapper>& next) {
    if (ComesAfterLoading({this, [this, next] { Begin(next); }})) return;
    Wait();
    // Has to come after Wait, whose StandAside resets `fight`.
    fight = next;
    Service::Get<ISceneService>().LoadFightArena(fight->ArenaID, {this, &ArenaVisit::Enter},
                                                 {this, &ArenaVisit::ShowErrorMessage}, true);
}

void ArenaVisit::Enter() {
    try {
        // If SetFight throws, the player gets a message and returns to the hub instead of staying
        // on the loading screen.
        Fight::Current()->SetFight(fight);
    } catch (const std::exception& error) {
        Log::e(std::string("Showing fight err: ") + error.what(), LogGroup::Fights);
        return ShowErrorMessage();
    }
    Log::i("LoadFightScene succeded for fight category: " + Enumeration::Name(fight->FightCategory), LogGroup::Fights);
    constexpr float blink = 3.5F; // fades per second
    CameraBlinder::Instance().Blind({this, &ArenaVisit::Reveal}, {0, 0, 0, 1}, {.onSpeed = blink, .offSpeed = blink});
}

// Fades in from black.
void ArenaVisit::Reveal() {
    // During the fade, StandAside may have cleared `fight` or another Begin may have replaced it,
    // so the scene's own fight must be the same object.
    if (!fight || !Fight::Current() || Fight::Current()->Wrapper() != fight) return; // the player has left
    ScreensManager& screens = ScreensManager::Instance();
    Fight& shown = *Fight::Current();
    Fight::CloseScreens();
    // Disabled screens remain for ReturnTo to find after the fight; once all are closed, it falls
    // back to the hub.
    if (fight->ShouldCloseScreensWhenEnteringFight())
        screens.CloseAllScreens();
    else
        screens.DisableEnabledScreens();
    // Comes before Init, so that a flow that ends during Init still leads to Leave.
    shown.OnFlowEnded += {this, &ArenaVisit::Leave};
    shown.Init();
}

void ArenaVisit::ShowErrorMessage() {
    PopupSystem::Instance().ShowMessagePopup(Screens_FightInfo::CantLoadFight, {this, &ArenaVisit::ReturnToMain});
}

void ArenaVisit::Leave(FightFlowModuleType way) {
    using namespace Screens;
    // A way listed here decides alone. Others depend on the category below: after a Campaign
    // fight, ReturnTo looks for Fight_Campaign_Index and opens the hub if that screen is gone.
    switch (way) {
    case FightFlowModuleType::RETURN_FROM_REPLAY:
        FightManager::Instance().ClearLatestFightWrapper();
        return ReturnTo({Fight_HistoryFightInfo, Fight_Tournament_ExtendedBracketInfo, TeamVsTeam_FaceOffScreen,
                         Fight_Tournament_TournamentFighterSlotsScreen,
                         PrivateTournament_PrivateTournamentBracketsScreen, Fighter_History});
    case FightFlowModuleType::RETURN_TO_OFFICIALTOURNAMENT:
        return ReturnTo({Fight_Tournament_ExtendedBracketInfo, Fight_Tournament_TournamentFighterSlotsScreen});
    case FightFlowModuleType::RETURN_TO_FIGHTCLUB:
        return ReturnToFightClub();
    case FightFlowModuleType::Return_To_TeamChallenge:
        return ReturnTo({Teams_TeamChallenge_TeamChallengeScreen});
    case FightFlowModuleType::Return_To_ArenaLobby:
        return ReturnTo({Fight_ArenaFightMode_ArenaLobbyScreen});
    default:
        break;
    }
    switch (FightManager::Instance().CurrentFightType()) {
    case FightCategory::Campaign:
        return ReturnTo({Fight_Campaign_Index});
    case FightCategory::QuickFightRanked:
        return ReturnTo({FighterSelect_TVTRegistrationFighterSelect, Fight_Quick_FighterSelect,
                         Fight_GrandChampion_GrandChampionRegistrationScreen, Fight_ArenaFightMode_ArenaLandingScreen});
    case FightCategory::QuickFightFriendly:
    case FightCategory::QuickFightUnranked:
        StandAside();
        return ShowGymView(); // as the button says, also if the player came from the city
    case FightCategory::Gladiator:
        return ReturnTo({Gladiator_GladiatorScreen});
    case FightCategory::TeamVsTeam:
        return ReturnTo({TeamVsTeam_FaceOffScreen});
    case FightCategory::PrivateTournament:
        return ReturnTo({Fight_HistoryFightInfo, Fight_Tournament_ExtendedBracketInfo,
                         PrivateTournament_PrivateTournamentBracketsScreen});
    default:
        ReturnToMain();
    }
}

void ArenaVisit::ReturnTo(const std::vector<VekScreen_Type>& wanted) {
    ScreensManager& screens = ScreensManager::Instance();
    // Without a wanted screen, there is no reason to load the gym here; ReturnToMain stands aside
    // by itself.
    if (std::ranges::none_of(wanted, [&](VekScreen_Type type) { return screens.ContainsScreenType(type); }))
        return ReturnToMain();
    StandAside();
    // StandAside may have removed the loading screen, so one opens to cover the view until the gym
    // is loaded.
    if (!screens.CurrentScreenTypeIs(Screens::LoadingScene)) screens.Open(Screens::LoadingScene);
    // `wanted` is copied because the caller's list may be gone when the scene has loaded.
    LoadGymScene({this, [wanted] {
                      ShowGymWorld(false, {}); // the gym is visible behind those screens
                      SpawnGymMembers({});
                      ScreensManager::Instance().ReturnToLatestScreentypeOf(Screens::Main, wanted);
                  }});
}

// Its page loads the club's own scene.
void ArenaVisit::ReturnToFightClub() {
    StandAside();
    ScreensManager::Instance().ReturnToScreentype(Screens::Fight_FightClub_FightClubVoid, Screens::Main);
}

void ArenaVisit::LeaveFor(const Delegate<>& next) {
    StandAside();
    // The callback's bool is ignored, so `next` runs whatever it reports.
    ScreensManager::Instance().OpenMainScreen({this, [next](bool) { next(); }});
}

}
