/*
 * Lists the player's own fighters, filtered by state tabs, and leads from there to a fighter's
 * page, to recruiting and to the weight classes. It builds on the general fighter list: Choice
 * supplies the title and the tap handler, IsShown decides per fighter, and FightersShown updates
 * what surrounds the rows. A tab press empties the list and fills it again through ShowFighters.
 * The roster size and the state of onboarding decide how strongly recruiting is advertised and
 * what a tap on it opens.
 */
#include "client/fighters/views/FighterSelectRoster.h"

#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/RosterScreens.h"
#include "client/fighters/views/WeightClassScreens.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/IDailyRewardService.h"
#include "client/quests/NavigationQuestsManager.h"
#include "client/recruiting/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FighterSelectRoster, FighterSelect) {
    FIELDS(ready, training, resting, recruitRedDot, recruitGlow, recruitTweenScale, weightClasses, focusPoints);
    HANDLERS(StatePressed, OpenRecruitingScreen, WeightClassesPressed);
}

const std::vector<QuestAction>& FighterSelectRoster::ActionsToTriggerChapterQuestBanner() const {
    static const std::vector<QuestAction> actions{QuestAction::RecruitFighter};
    return actions;
}

FighterChoice FighterSelectRoster::Choice() const {
    // Choice is const, but the tap handler needs an object it may change, hence the cast.
    return {.title = Screens_Titles::roster,
            .mode = FighterSelectMode::Roster,
            .onChosen = {const_cast<FighterSelectRoster*>(this), &FighterSelectRoster::OpenFighter},
            .ignoresActivity = true};
}

void FighterSelectRoster::Init() {
    FighterSelect::Init();
    // The rows show each fighter's reward.
    Service::Get<IDailyRewardService>().OnRewardsUpdated += {fighters.Get(), &ui::ListView::Refresh};
    // FightersShown draws the points along with the list; this subscription covers changes that
    // happen while the rows stay the same.
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::QiPoints,
                                                              {this, &FighterSelectRoster::ShowFocusPoints});
}

// A finished training that isn't collected yet counts as training.
bool FighterSelectRoster::IsShown(const FighterInfo& fighter) const {
    const auto kind = FighterStatus::Of(fighter).kind;
    // The tabs are tested in this order, so the first selected one decides. With no tab selected,
    // the last line is true for every fighter.
    if (ready->Value()) return kind == FighterStatus::Kind::Ready;
    if (resting->Value()) return kind == FighterStatus::Kind::Resting;
    return !training->Value() || kind == FighterStatus::Kind::Training || kind == FighterStatus::Kind::ReadyToCollect;
}

void FighterSelectRoster::StatePressed() {
    fighters->Clear();
    ShowFighters();
}

void FighterSelectRoster::FightersShown() {
    const Gym& gym = *Gym::Current();
    // Counts the whole roster, not the rows that passed the filter. An empty tab therefore doesn't
    // start the highlight meant for players without fighters.
    const int count = static_cast<int>(gym.AllFighters().Size());
    ChangeCrossPanelTitle(Screens_Roster::FightersOutOfMax(count, gym.MaxRoster()), Balance::IsShown);
    recruitRedDot->SetActive(!gym.IsRosterFull() && !IsOnboardingRunning());
    // With the new recruiting flow this stays visible even when the roster is full;
    // OpenRecruitingScreen then answers a tap with a message.
    recruitTweenScale->Object().SetActive(!gym.IsRosterFull() ||
                                          CohortsABTestingController::IsNewRecruitingFlowTestActive());
    recruitGlow->SetActive(count == 0);
    recruitTweenScale->Run(count == 0);
    ShowFocusPoints({});
    weightClasses->SetActive(IsWeightClassSwitchAllowed());
}

// The reported amount isn't needed because the display is asked by currency type, so FightersShown
// can pass an empty value.
void FighterSelectRoster::ShowFocusPoints(std::int64_t) {
    focusPoints->ShowUserCurrency(CurrencyType::QiPoints);
}

void FighterSelectRoster::OpenFighter(const FighterPointer& fighter) {
    NavigationBundlesHelper::OpenFighterInfoBundleScreens(fighter);
}

void FighterSelectRoster::OpenRecruitingScreen() {
    // Checked before the flows split, so a full roster stops both of them.
    if (Gym::Current()->IsRosterFull()) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::roaster_full);
    // Depending on the A/B test, players create fighters or choose from recruits.
    if (!CohortsABTestingController::IsNewRecruitingFlowTestActive())
        return void(ScreensManager::Instance().Open(Screens::Recruit_Recruit));
    const auto makeUp = [] { PopupSystem::Instance().Show(Popups::CustomFighterPopup); };
    // Outside onboarding the popup opens at once. During onboarding the player's dialogue line
    // comes first and receives the same function as its follow-up.
    if (!IsOnboardingRunning()) return makeUp();
    constexpr std::int32_t aboutMakingUp = 37;
    NavigationQuestsManager::Instance().ShowNavigationMessage(aboutMakingUp, DialogueAvatar::Player,
                                                              DialoguePosition::Center, true, {this, makeUp});
}

void FighterSelectRoster::WeightClassesPressed() {
    ScreensManager::Instance().Open(Screens::SwitchFighterWeightClass_ViewFightersInWeightClassScreen);
}

}
