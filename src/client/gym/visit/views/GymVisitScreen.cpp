/*
 * Runs the screen on which the player looks at another manager's gym. LoadScene brings in the gym
 * and its members, RefreshScreen shows the world with the header above it, and Close hides the
 * world again. They all work on the visit in Subject(), which stays as it was at the start. Only
 * the roster asks the server for newer data, and it gets a visit object of its own.
 */
#include "client/gym/visit/views/GymVisitScreen.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/gym/GymHooks.h"
#include "client/gym/views/GymType.h"
#include "client/gym/visit/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/startup/DeepLinkShare.h"
#include "client/startup/LoadingManager.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/TeamTag.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GymVisitScreen, VekScreen) {
    FIELDS(trophiesCount, gymName, managerName, vipBadge, flag, managerAvatarDisplay, tvtChampionFrame, shareButton);
    HANDLERS(OnHome, RosterPressed, OnShareDeepLink, OnBackgroundPressed, OnBackgroundReleased);
}

// Compares the visit objects themselves, not the managers: a second visit to the same manager has
// a new object and counts as not loaded.
bool GymVisitScreen::IsSceneLoaded() const {
    const GymType* const gym = GymType::Current();
    return gym && gym->Visit() == Subject();
}

void GymVisitScreen::LoadScene(const Delegate<>& onLoaded) {
    // Captures nothing, so it doesn't depend on this screen. The main screen opens once the popup
    // is dismissed.
    const auto failed = [] {
        PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::Screens_Popup::GymLoadingFail(""),
                                                 [] { ScreensManager::Instance().OpenMainScreen(); });
    };
    // The callback is tied to ScreensManager and holds its own copy of onLoaded, so it needs
    // nothing from this screen when the loading ends.
    LoadingManager::Instance().LoadVisitedGym(
        Subject(), {&ScreensManager::Instance(), [onLoaded] { SpawnGymMembers(onLoaded); }}, failed);
}

void GymVisitScreen::RefreshScreen() {
    ShowGymWorld(true, {});
    ShowHeader();
}

void GymVisitScreen::Close() {
    // The gym in place may belong to another visit, whose world must stay visible. The check needs
    // the subject, so it comes before the base class closes the screen.
    if (IsSceneLoaded()) ShowGymWorld(false, {});
    VekScreen::Close();
}

void GymVisitScreen::ShowHeader() {
    const ManagerProfileInfoDTO& profile = *Subject()->ManagerProfileInfoDTO;
    // Decides the tag, the frame and the way the avatar is shown, so that the three agree.
    const bool isChampion = std::ranges::count(profile.BadgeIds, Badges::TvtChampion) > 0;
    trophiesCount->SetText(GlobalizationServiceFormatter::NumberToString(profile.Trophies));
    // Escaped, so that markup characters in a manager's name appear as plain text.
    managerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(profile.ManagerName)));
    gymName->Init(Util::UppercaseFirst(profile.GymName), profile.TeamId, profile.TeamTag);
    gymName->SetChampionTag(isChampion);
    tvtChampionFrame->SetActive(isChampion);
    flag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(profile.Nationality)));
    managerAvatarDisplay->SetTexture(profile.SelectedAvatarId, !isChampion);
    vipBadge->Init(profile.VipBadgeId);
}

// Returns to the previous visit, or to the page from which the player came.
void GymVisitScreen::OnHome() {
    ScreensManager& screens = ScreensManager::Instance();
    // A visit from a deep link has no earlier page to return to, so it leads to the main screen.
    if (Subject()->OpenedFromDeepLink)
        return screens.AskBeforeLeaving(true, {&screens, [&screens] { screens.OpenMainScreen(); }});
    // Must happen first, since only then does CurrentScreen() give the page below this visit.
    screens.CloseCurrentBundleScreens();
    const VekScreen* const below = screens.CurrentScreen();
    // If visit B was opened from a page within visit A, A is still on the stack and the player
    // returns to it, past that page. Otherwise the page below is the target. The null check comes
    // first, so below is dereferenced only when it exists.
    const bool isNested = !below || screens.ContainsScreenType(Screens::Social_GymVisit);
    screens.ReturnToScreentype(isNested ? Screens::Social_GymVisit : below->ScreenType(), Screens::Main);
}

// Requests current data.
void GymVisitScreen::RosterPressed() {
    // The loading cover keeps the player from pressing again while the request runs.
    Ask(Operations::GymInfoOp, {.UserId = Subject()->ManagerID},
        {.answered = {this, &GymVisitScreen::ShowRoster}, .during = PopupSystem::Instance().CoverWithLoading()});
}

void GymVisitScreen::ShowRoster(const GymInfoResponse& response) {
    // A separate object, so the visit on screen keeps its data and IsSceneLoaded still recognizes
    // its scene.
    const auto visit = std::make_shared<GymVisitScreenInfo>(Subject()->ManagerProfileInfoDTO, response);
    using namespace ScriptLocalization;
    // The choice gets a function instead of a finished list; each call returns a copy of the new
    // visit's fighters.
    const VekScreen* const roster = ScreensManager::Instance().Open(
        Screens::VisitFighterSelect,
        FighterChoice{.title = Screens_Titles::roster,
                      .mode = FighterSelectMode::OpponentSelectionFriend,
                      .fighters = {visit, [visit = visit.get()] { return visit->Fighters; }},
                      .onChosen = &NavigationBundlesHelper::OpenVistedPlayerfighterInfoLimited,
                      .ignoresActivity = true});
    // The back button leads to the visited gym too.
    if (roster) roster->BundleScreens()->GetOrCreateTitleWithCross().SetCrossButtonVisible(false);
}

void GymVisitScreen::OnShareDeepLink() {
    DeepLinkShare::ShareGym(Subject()->ManagerID);
}

void GymVisitScreen::OnBackgroundPressed() {
    // Looking around lasts as long as the press: OnBackgroundReleased has to follow to switch it
    // off.
    LookAroundGym(true);
}

void GymVisitScreen::OnBackgroundReleased() {
    LookAroundGym(false);
}

}
