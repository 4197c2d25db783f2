/*
 * Runs the landing screen with its two entrances, the arena and the championship. Each refresh
 * sets both countdowns and the visibility of the championship parts, and a countdown that reaches
 * zero calls its update method again, so the screen follows a season change by itself. The two
 * fighter selections lead on through EnterArena or MeetRival, which continue only if FightManager
 * reports the fighter ready.
 */
#include "client/arena/views/ArenaLandingScreen.h"

#include "client/arena/ArenaFightersPrefs.h"
#include "client/arena/GrandChampionship.h"
#include "client/arena/Screens.h"
#include "client/arena/views/DivisionOverview.h"
#include "client/fighters/FighterChoice.h"
#include "client/fights/FightManager.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Currencies.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ArenaLandingScreen, VekScreen) {
    FIELDS(arenaTimer, championshipTimer, locked, championship, lastWinners, signUp, registrationDot);
    HANDLERS(OnArenaChooseFighterClicked, OnGCChooseFighterClicked, OnSignUpClicked, ShowLastSeasonWinners);
}

namespace {

// Takes a pointer to one of Gym's list methods, so the check for a missing gym stays in one place;
// without a gym the list is empty.
std::vector<FighterPointer> Owned(std::vector<FighterPointer> (Gym::*those)() const) {
    const Gym* const gym = Gym::Current();
    return gym ? (gym->*those)() : std::vector<FighterPointer>();
}

void OpenLobby(const FighterPointer& fighter) {
    ScreensManager::Instance().Open(Screens::Fight_ArenaFightMode_ArenaLobbyScreen, fighter);
}

// Some players see the list of divisions before their first visit to the arena.
void EnterArena(const FighterPointer& fighter) {
    using Lessons = FeaturesTutorialController;
    constexpr auto feature = Unlocks::ProfessionalLeague;
    if (!FightManager::IsReady(fighter, FightCategory::QuickFightRanked)) return;
    // The lobby opens directly unless the progression test is active and the tutorial is on step
    // 1; only then does the list of divisions come first.
    if (!CohortsABTestingController::IsDisplayArenaProgressionTestActive() || !Lessons::IsFeatureOnStep(feature, 1))
        return OpenLobby(fighter);
    VekScreen* const opened = ScreensManager::Instance().Open(Screens::Division_DivisionOverview, fighter);
    auto* const ladder = dynamic_cast<DivisionOverview*>(opened);
    if (!ladder) return;
    // Steps back from the list of divisions before opening the lobby, and moves the tutorial past
    // step 1 so that later visits skip the list.
    const auto goOn = [fighter] {
        ScreensManager::Instance().OpenPreviousBundleScreen();
        Lessons::ProceedToNextStepOfUnlockTutorial(feature, 1);
        OpenLobby(fighter);
    };
    ladder->ShowTutorial({ladder, goOn});
}

void MeetRival(const FighterPointer& fighter) {
    if (FightManager::IsReady(fighter, FightCategory::QuickFightRanked))
        GrandChampionship::Instance().TryToStartGrandChampionFight(fighter, {});
}

}

void ArenaLandingScreen::Init() {
    VekScreen::Init();
    // The end date can change while the screen is open, so the timer is also updated outside a
    // refresh.
    UserController::CurrentUserData().OnArenaSeasonEndDateUpdated +=
        {this, &ArenaLandingScreen::UpdateArenaSeasonTimer};
}

void ArenaLandingScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(FeatureInformation_Arena::Name);
    UpdateArenaSeasonTimer();
    TryUnlockGC();
}

void ArenaLandingScreen::UpdateArenaSeasonTimer() {
    const DateTime end = UserController::CurrentUserData().ArenaSeasonEndDate();
    // An end in the past shows a fixed text. This also keeps the callback at zero from starting
    // another countdown to the same date.
    if (ServerDateTime::TimeHasExpired(end)) return arenaTimer->OverrideLabelText(Screens_ArenaLobby::SeasonEnded);
    arenaTimer->StartupNewCountdown(end, Game_Common::SeasonEndIn,
                                    {{0, {this, &ArenaLandingScreen::UpdateArenaSeasonTimer}}});
}

void ArenaLandingScreen::TryUnlockGC() {
    const Gym* const gym = Gym::Current();
    const bool isOpen = gym && gym->HasGCFighter();
    const bool isOn = GrandChampionship::IsGrandChampionshipOngoing();
    locked->SetActive(!isOpen);
    championship->SetActive(isOpen);
    lastWinners->SetActive(isOpen && !isOn);
    // With a championship fighter and a registration still possible, a running season turns signUp
    // on and registrationDot and lastWinners off; between seasons all three are reversed.
    const bool isWanted = isOpen && GrandChampionship::IsRegistrationAvailable();
    signUp->SetActive(isWanted && isOn);
    registrationDot->SetActive(isWanted && !isOn);
    championshipTimer->Object().SetActive(isOpen);
    championshipTimer->StartupNewCountdown(
        GrandChampionship::NextTurn(), isOn ? Game_Common::SeasonEndIn.Text() : Game_Common::NewSeasonStartIn.Text(),
        {{0, {this, &ArenaLandingScreen::TryUnlockGC}}});
}

void ArenaLandingScreen::OnArenaChooseFighterClicked() {
    // A gym with a championship fighter gets the general hint when the list is empty, while any
    // other gets the required level.
    const std::string nobody =
        Gym::Current()->HasGCFighter()
            ? FeatureInformation_Arena::GoodToKnow.Text()
            : Screens_ArenaLobby::NoFighters(std::to_string(GymFighters::ArenaLevelRequirement()));
    ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect,
                                    FighterChoice{.title = Screens_Titles::fighterSelect,
                                                  .mode = FighterSelectMode::FighterSelectRanked,
                                                  .fighters = {this, [] { return Owned(&Gym::GetArenaFighters); }},
                                                  .onChosen = EnterArena,
                                                  .whenEmpty = nobody});
}

void ArenaLandingScreen::OnGCChooseFighterClicked() {
    // Contenders also holds fighters suggested from the last season, so this is true only when
    // nobody is registered or suggested and a registration is still possible. Then, and between
    // seasons, the button opens the registration instead of the selection.
    const bool isFirst = GrandChampionship::Contenders().empty() && GrandChampionship::IsRegistrationAvailable();
    if (!GrandChampionship::IsGrandChampionshipOngoing() || isFirst) return OnSignUpClicked();
    // The selection lasts no longer than the season: at its end TellOfTurn runs on the
    // championship, not on this screen.
    ScreensManager::Instance().Open(
        Screens::Fight_Quick_FighterSelect,
        FighterChoice{.title = Screens_Titles::fighterSelect,
                      .mode = FighterSelectMode::FighterSelectRanked,
                      .fighters = {this, [] { return GrandChampionship::Contenders(); }},
                      .onChosen = MeetRival,
                      .whenEmpty = Screens_FighterSelect::NoFighterRegisteredInGC,
                      .until = GrandChampionship::GetCurrentChampionshipDivisionEndTime(),
                      .onTimeUp = {&GrandChampionship::Instance(), &GrandChampionship::TellOfTurn}});
}

void ArenaLandingScreen::OnSignUpClicked() {
    ScreensManager::Instance().Open(Screens::Fight_GrandChampion_GrandChampionRegistrationScreen);
}

void ArenaLandingScreen::ShowLastSeasonWinners() {
    GrandChampionship::Instance().ShowGrandChampionWinnersScreen();
}

}
