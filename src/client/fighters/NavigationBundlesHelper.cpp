/*
 * Opens the pages about a fighter and, before a fight, puts the button or countdown that starts it
 * on the title bar. A FighterVisit says whom to show and works out its pages, titles and whether
 * talents are secret. Apart from OpenMentalTraining, the functions that open pages pass a visit to
 * Open, which loads the fighters, opens the bundle and reports through a callback whether that
 * worked. Changes to the title bar wait for that callback, because the bar belongs to the bundle
 * just opened. Begin saves the game plan before the fight starts.
 */
#include "client/fighters/NavigationBundlesHelper.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/IFighterService.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/views/FighterTactics.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/gladiator/Screens.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/training/Screens.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Fights.h"
#include "texts/Training.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Only one at a time, so that a double tap opens one page.
struct Opening : Trackable {
    bool isLoading = false;
};

// Besides holding the flag, this object is the target of the callbacks below, as the functions
// here have no object of their own to give.
Opening& CurrentOpening() {
    return Session::Get<Opening>();
}

// Needs an open bundle, since the pointer isn't checked. That's why the callbacks use it only
// after Open has reported success.
TitleWithCross& ShownBar() {
    return ScreensManager::Instance().CurrentBundle()->GetOrCreateTitleWithCross();
}

// All three results count as before a fight in IsBeforeFight. A category without a case is treated
// as unranked.
InfoBundleType KindBefore(FightCategory category) {
    switch (category) {
    case FightCategory::QuickFightRanked:
    case FightCategory::Gladiator:
        return InfoBundleType::RANKEDPVP;
    case FightCategory::Campaign:
    case FightCategory::ManagerJourneyCustomFights:
    case FightCategory::TeamChallenge:
        return InfoBundleType::PVE;
    default:
        return InfoBundleType::UNRANKEDPVP;
    }
}

}

bool FighterVisit::IsBeforeFight() const {
    return kind == InfoBundleType::UNRANKEDPVP || kind == InfoBundleType::RANKEDPVP || kind == InfoBundleType::PVE;
}

std::vector<VekScreen_Type> FighterVisit::Pages() const {
    using namespace Screens;
    // During the tutorial, only one page is shown.
    if (category == FightCategory::Campaign && opponent && IsOnboardingRunning()) return {Fighter_Information};
    std::vector<VekScreen_Type> pages;
    switch (kind) {
    case InfoBundleType::ROSTER:
        pages = {Fighter_Information, Fighter_Skills, Fighter_Tactics_Tactics, Fighter_History};
        break;
    case InfoBundleType::UNRANKEDPVP:
    case InfoBundleType::RANKEDPVP:
    case InfoBundleType::PVE:
        pages = {Fighter_Information, Fighter_Skills, Fighter_Tactics_Tactics};
        break;
    case InfoBundleType::LIMITED:
    case InfoBundleType::VISITPLAYER:
        pages = {Fighter_Information, Fighter_History};
        break;
    case InfoBundleType::TVT:
        pages = {Fighter_Information, Fighter_Skills, Fighter_History};
        break;
    case InfoBundleType::GLADIATOR:
        pages = {Fighter_GladiatorSkills, Gladiator_GladiatorSlotsScreen, Training_MentalTrainingScreen,
                 Fighter_Tactics_Tactics, Fighter_History};
        break;
    }
    // Before a fight, the information page is about the opponent, so without one there is nothing
    // to show. A ranked visit with no opponent and a closed plan is left with Fighter_Skills
    // alone.
    if (IsBeforeFight() && !opponent) std::erase(pages, Fighter_Information);
    if (planIsClosed || !UserController::UserUnlocks().IsUnlocked(Unlocks::GamePlan))
        std::erase(pages, Fighter_Tactics_Tactics);
    return pages;
}

// Adds the fighter's ID for developers.
static std::string WithId(const std::string& title, const FighterInfo& fighter) {
    return Constant::Build().isProduction ? title : Format("{0} (ID: {1})", title, fighter.ID());
}

std::string FighterVisit::TitleOf(VekScreen_Type page) const {
    switch (page) {
    case Screens::Fighter_Skills:
    case Screens::Fighter_GladiatorSkills:
        return IsBeforeFight() ? Screens_FighterInformation::ViewYourSkills
                               : Screens_FighterInformation::ViewApplicantSkills;
    case Screens::Gladiator_GladiatorSlotsScreen:
        return Screens_Titles::talents;
    case Screens::Training_MentalTrainingScreen:
        return Screens_MentalTraining::Title;
    case Screens::Fighter_Tactics_Tactics:
        return Screens_ArenaLobby::Gameplan;
    case Screens::Fighter_History:
        return Screens_Titles::history;
    default:
        const bool isOpponent = IsBeforeFight() || category == FightCategory::TeamChallenge;
        // The first match decides: an applicant keeps that title even before a fight, and
        // ownership matters only if neither of the first two applies.
        return WithId(isApplicant  ? Screens_FighterInformation::ViewApplicantFighter
                      : isOpponent ? Screens_FighterInformation::ViewYourOpponent
                      : IsOwn()    ? Screens_FighterInformation::ViewYourFighter
                                   : Screens_FighterInformation::FighterDetails,
                      *Introduced());
    }
}

bool FighterVisit::TalentsAreSecret() const {
    // The flag wins over everything else: a visit from OpenGladiatorFighterInfo hides talents even
    // for the player's own fighter. Without the flag, they are shown for own fighters, for TVT
    // visits and in the campaign.
    return hidesTalents || !(IsOwn() || kind == InfoBundleType::TVT || category == FightCategory::Campaign);
}

void NavigationBundlesHelper::OpenFighterInfoBundleScreens(const FighterPointer& fighter) {
    Open({.kind = InfoBundleType::ROSTER, .fighter = fighter});
}

void NavigationBundlesHelper::OpenOpponentInfoLimited(const FighterPointer& fighter, FightCategory category,
                                                      bool hidesTalents) {
    Open({.kind = InfoBundleType::LIMITED, .fighter = fighter, .category = category, .hidesTalents = hidesTalents});
}

void NavigationBundlesHelper::OpenVistedPlayerfighterInfoLimited(const FighterPointer& fighter) {
    Open({.kind = InfoBundleType::VISITPLAYER, .fighter = fighter});
}

void NavigationBundlesHelper::OpenGladiatorFighterInfo(const FighterPointer& fighter) {
    Open({.kind = InfoBundleType::GLADIATOR,
          .fighter = fighter,
          .category = FightCategory::Gladiator,
          .hidesTalents = true});
}

void NavigationBundlesHelper::OpenMentalTraining(const FighterPointer& fighter) {
    // Goes straight to the screen without Open, so nothing is loaded here first, and a visit that
    // is still loading doesn't block it.
    ScreensManager::Instance().Open(Screens::Training_MentalTrainingScreen, FighterVisit{.fighter = fighter});
}

void NavigationBundlesHelper::OpenPreFightInfoBundleScreens(const FightAhead& fight) {
    // Captures the fight by value, as it may run after this function has returned. The button
    // comes before fight.opened, so that the caller finds the bar complete.
    const auto opened = [fight](bool isOpen) {
        if (isOpen) ShowReadyButton(fight);
        fight.opened(isOpen);
    };
    // A fight with a date closes the game plan, so Pages leaves out that page.
    Open({.kind = KindBefore(fight.category),
          .fighter = fight.fighter,
          .opponent = fight.opponent,
          .category = fight.category,
          .planIsClosed = fight.date.has_value(),
          .beginsFight = !fight.date},
         {&CurrentOpening(), opened});
}

void NavigationBundlesHelper::Open(const FighterVisit& visit, const Delegate<bool>& opened) {
    Opening& opening = CurrentOpening();
    // A second call while one is loading gets false at once and leaves the first alone. The flag
    // set here is cleared in `loaded`.
    if (std::exchange(opening.isLoading, true)) return opened(false);
    std::vector<FighterPointer> fighters{visit.fighter};
    if (visit.opponent) fighters.push_back(visit.opponent);
    // Copies the visit and the callback, because the answer may come later. Capturing `cover`
    // keeps it as long as the callback lives.
    const auto loaded = [=, &opening, cover = PopupSystem::Instance().CoverWithLoading()](std::int16_t error) {
        // Cleared before the error check, so that the player can try again after a failure.
        opening.isLoading = false;
        if (error != 0) {
            OperationErrorHandler::SimpleMessageShowPopup(error);
            return opened(false);
        }
        OpeningScreenBundleData data = OpeningScreenBundleData::MultipleScreenBundles(visit.Pages(), visit.firstPage);
        data.IsPrefightInfoBundle = visit.IsBeforeFight();
        data.Subject = visit;
        // The fighter bundle is for visits with several pages; in the tutorial, for example, there
        // is only one.
        const std::string bundle = visit.Pages().size() > 1 ? "GUI/Screens/Fighter/Bundle" : "";
        opened(ScreensManager::Instance().OpenNewBundleScreens(data, bundle) != nullptr);
    };
    LoadFighterAdditionals(fighters, {&opening, loaded});
}

void NavigationBundlesHelper::OpenUntilPlansClose(const FighterVisit& visit, DateTime closing,
                                                  const Delegate<>& onClosed, const Delegate<bool>& opened) {
    // The countdown is set only on success, as the bar of another bundle might otherwise get it.
    // On failure the caller still hears false, and onClosed isn't called.
    const auto countDown = [=](bool isOpen) {
        if (isOpen) {
            ShownBar().SetTimerActionMode(closing, Game_Common::GameplanLockIn,
                                          {&CurrentOpening(), [onClosed](bool) { onClosed(); }}, {},
                                          {.allowsGoingBack = true});
            ShownBar().SetCrossButtonVisible(true);
        }
        opened(isOpen);
    };
    Open(visit, {&CurrentOpening(), countDown});
}

void NavigationBundlesHelper::ShowPageTitle(const VekScreen& page, const std::string& title, Balance balance) {
    const VekBundleScreens* const bundle = page.BundleScreens();
    // In a bundle with tabs the title is left empty, but the balance is still passed on. A page
    // outside a bundle keeps its title.
    page.ChangeCrossPanelTitle(bundle && bundle->Tabs() ? std::string() : title, balance);
}

void NavigationBundlesHelper::ShowReadyButton(const FightAhead& fight) {
    TitleWithCross& bar = ShownBar();
    const TitleWithCross::TimeEndCallback begin(&CurrentOpening(), [fight](bool) { Begin(fight); });
    // The game plan page may ask something first.
    const TitleWithCross::Check check(&CurrentOpening(), &FighterTactics::CheckVisiblePlan);
    // A date takes precedence over `seconds`. Without either there is no deadline, and the fight
    // waits for the player.
    if (fight.date)
        return bar.SetTimerActionMode(*fight.date, Game_Common::FightStartIn, begin, check,
                                      {.makeCountdownAction = true, .allowsGoingBack = true});
    if (!fight.seconds) return bar.SetUntimedActionMode(begin, check, Screens_Titles::fight);
    // Counts from the server's time, not the device clock: 30 seconds at 12:00:00 give a deadline
    // of 12:00:30. The player may start earlier with the button.
    bar.SetTimerActionMode(CustomDate::ServerNow() + TimeSpan::FromSeconds(*fight.seconds), Game_Fight::startsByItself,
                           begin, check, {.allowReadyButton = true, .readyButtonText = Game_Fight::startNow});
}

// The server uses the last saved game plan.
void NavigationBundlesHelper::Begin(const FightAhead& fight) {
    AudioManager::Instance().PlaySound(UISound::FightReady);
    fight.ready();
    const std::int64_t fighter = fight.fighter->ID();
    // Without this call, a fresh change could still sit in its two-second delay. SaveNow sends one
    // plan, and the others follow as answers arrive.
    Service::Get<IFighterService>().SaveNow();
    // Checks that nothing is queued or under way for this fighter. A refused plan no longer
    // counts, since it has left the queue.
    Service::Get<IFrameHookService>().WaitUntil(
        {&CurrentOpening(), [fighter] { return Service::Get<IFighterService>().IsFighterTacticsSaved(fighter); }},
        fight.begin, 2.F);
}

FILL_HOOK(IsCurrentInfoBundleForFight, [] {
    // Without an open bundle, the answer is no.
    const VekBundleScreens* const bundle = ScreensManager::Instance().CurrentBundle();
    return bundle && bundle->PreFightMode();
});

}
