/*
 * Leads a new player through the tutorial quests with highlights, messages and returns to the hub.
 * A refresh, run from the frame loop, picks the quest in progress as the destination, compares its
 * path with the current screen and highlights what comes next there. Quest updates arrive
 * separately: they drop the destination, show the messages for the finished step and start a
 * countdown that later refreshes use up to bring the player back to the hub. The destination, the
 * countdown and the flags about messages are shared by both paths, so the order in which they are
 * read and reset matters.
 */
#include "client/quests/NavigationQuestsManager.h"

#include "base/core/Json.h"
#include "base/core/Texts.h"
#include "base/ui/Button.h"
#include "base/ui/FocusHolder.h"
#include "base/ui/Widget.h"
#include "client/campaign/CampaignController.h"
#include "client/campaign/Screens.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/fighters/SkillData.h"
#include "client/fights/FightScreens.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/foundation/Service.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/GymHooks.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/NavigationQuestMessageID.h"
#include "client/quests/OnboardingQuests.h"
#include "client/quests/Screens.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/settings/Screens.h"
#include "client/training/TrainingController.h"
#include "client/training/Trainings.h"
#include "client/widgets/OnboardingTapHighlight.h"
#include "client/widgets/WidgetHooks.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "texts/Gym.h"
#include "texts/Tutorial.h"

#include <algorithm>
#include <limits>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(NavigationDialogueData) {
    FIELDS(QuestID, ScreenType, OnboardingTextID, Avatar, DialogueTrigger, DialoguePosition, ConfirmBtnActive,
           CohortName, ShowOnlyOnce);
}
DESCRIBE(NavigationQuestsManager, Component) {}

namespace {

constexpr double RefreshEvery = 0.2; // lists and buttons may change at any time

// Fights and profile setup have their own flow, without navigation.
bool IsOwnWay(VekScreen_Type screen) {
    using namespace Screens;
    // Lead doesn't hide navigation on these screens even if they are off the path, and ReturnToHub
    // pauses its countdown on them.
    return screen == Screens::LoadingScene || screen == Settings_ChooseManagerName || screen == Settings_Welcome ||
           screen == Fight_Arena_Versus || screen == Fight_Arena_Fight || screen == Fight_Arena_Breakdown ||
           screen == Fight_Arena_Result;
}

// Players open a chest that they have just won before they are led away.
bool HasChestToOpen(const VekScreen& screen) {
    return screen.ScreenType() == Screens::Fight_Campaign_Index &&
           CampaignController::Instance().HasAnyCampaignRewards();
}

// Runs when a line starts to show, not when it is built. Message ids without a name in the
// enumeration, and quests outside the tutorial chain, send nothing.
void ReportStep(std::int32_t questID, std::int32_t messageID) {
    const auto step = static_cast<NavigationQuestMessageID>(messageID);
    if (Enumeration::IsDefined(step) && OnboardingQuests::IsAnOnboardingQuest(static_cast<std::int16_t>(questID)))
        VekAnalytics::SendEvent(Constant::AnalyticsEvent::Quest,
                                {{"QuestID", questID}, {"Step", Enumeration::Name(step)}});
}

// Describes the fighter who is about to train, and the skills from their origin.
std::string AboutSkills() {
    // The cast gives null on any screen other than a training visit. A missing screen, fighter or
    // table row all end in the general text below, so this can be called from anywhere.
    const auto* const screen = dynamic_cast<const ScreenOf<TrainingVisit>*>(ScreensManager::Instance().CurrentScreen());
    const FighterPointer fighter = screen ? screen->Subject().session->ChosenFighter() : nullptr;
    const auto past = fighter ? Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Get(
                                    static_cast<std::uint8_t>(fighter->RecruitBackground()))
                              : nullptr;
    if (!past) return Tutorial_Onboarding::skills;
    const SkillData best(static_cast<AllSkillsEnum>(past->BestSkill()), 0);
    return Tutorial_Onboarding::message_39(past->Name(), best.GetName());
}

// Most ids map straight to a key: 12 gives "Tutorial/Onboarding/message_12". Only the skill
// message is put together from the fighter's data.
std::string TextOf(std::int32_t id) {
    if (id == static_cast<std::int32_t>(NavigationQuestMessageID::skill_navigation_tutorial)) return AboutSkills();
    return Texts::Get("Tutorial/Onboarding/message_" + std::to_string(id));
}

// The button decides how strict the line is: with it, the line blocks other actions until it is
// confirmed; without it, the player can go on using the screen. The text is fixed here, so when
// several lines are shown together, the later ones don't reflect changes made while the first is
// open.
DialogueData LineFor(std::int32_t questID, std::int32_t id, DialogueAvatar avatar, DialoguePosition position,
                     bool hasButton) {
    constexpr float breath = 0.25F;
    return {.text = TextOf(id),
            .position = DialogueData::GetPosition(position),
            .avatar = avatar,
            .holdDuration = breath,
            .blockOtherActions = hasButton,
            .isConfirmBtnActive = hasButton,
            .canHideOnTap = false,
            .onboardingTextID = id,
            .onStartAction = {&NavigationQuestsManager::Instance(), [questID, id] { ReportStep(questID, id); }}};
}

}

void NavigationQuestsManager::Created() {
    // If the asset is missing, an empty object is parsed in its place.
    const Json lines = Json::Parse(AssetsLoader::GetTutorialTextAsset("NavigationDialogues").value_or("{}"));
    for (const Json& line : lines["NavigationDialogues"].Elements())
        dialogues.push_back(FromJson<NavigationDialogueData>(line));
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>(
        {this, [this](const QuestsUpdatedGM& message) { HandleQuests(message.UpdatedQuests); }});
    // Texts about a screen end when it closes.
    ScreensManager::Instance().OnBundleScreensClosed +=
        {this, [this](VekBundleScreens&) {
             hasSaidToSpeedUp = isSayingToSpeedUp = false;
             // Also clears the infinity that LeadIntoGym stores after a tap, so that the request
             // to tap a fighter can appear again on the next visit.
             lookedAround = 0;
             if (IsOnboardingRunning() || FeaturesTutorialController::IsFeatureBetweenSteps(
                                              Unlocks::BaseSkills, 1, FeaturesTutorialController::TrainsBaseStats))
                 Service::Get<IDialogueService>().Hide();
         }};
}

// Destination

const NavigationData* NavigationQuestsManager::CurrentNavigationData() const {
    // Points into the optional itself, so don't keep it past DeactivateNavigation, which empties
    // the optional.
    return currentQuestNavData ? &*currentQuestNavData : nullptr;
}

bool NavigationQuestsManager::IsNavigatingOnScreen() const {
    const NavigationData* const way = CurrentNavigationData();
    const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    // NotReady is the path's answer for a screen that doesn't belong to it.
    return way && screen && way->GetNextScreenType(screen->ScreenType()) != Screens::NotReady;
}

bool NavigationQuestsManager::ActivateOnboardingIfNeeded() {
    const UserQuestPointer quest = OnboardingQuests::GetOnboardingQuestDataInProgress();
    // A false result doesn't clear an older destination; only DeactivateNavigation does.
    if (!quest || AchievementManager::HasClaimableQuests()) return false;
    // Refresh asks several times a second, so the same quest must not be set up and logged again.
    if (currentQuestNavData && currentQuestNavData->storageQuestID == quest->StorageQuestId) return true;
    currentQuestNavData = {.navAction = quest->ActionCode(),
                           .questItems = quest->StorageData()->NavigationValues,
                           .storageQuestID = quest->StorageQuestId};
    Log::i("Activating " + currentQuestNavData->ToString(), LogGroup::Navigation);
    return true;
}

void NavigationQuestsManager::DeactivateNavigation() {
    if (tapHighlight) tapHighlight->Object().Destroy();
    ScreensManager::Instance().HideNavigations();
    currentQuestNavData.reset();
}

// Shown once, after all messages. Then the hub reloads with all its buttons enabled.
void NavigationQuestsManager::CelebrateEnd(const VekScreen& screen) {
    // LightPopup no longer runs once the tutorial is over, so its last highlight has to be removed
    // here.
    if (popupHighlight) popupHighlight->Object().Destroy();
    UserInfo* const user = UserController::User();
    const bool isBusy = screen.ScreenType() != Screens::Main || PopupSystem::Instance().IsShowingPopup() ||
                        Service::Get<IDialogueService>().IsActiveDialog();
    // SendCompletionIfDue sets the flag, and it stays set while the player is elsewhere or
    // messages are open, so the celebration is delayed rather than lost. It is cleared before the
    // popup opens, or the next refresh could open another.
    if (!user || !user->OnboardingCompletedInCurrentSession || isBusy || hasMoreToSay) return;
    user->OnboardingCompletedInCurrentSession = false;
    PopupSystem::Instance().Show(Popups::OnboardingCompletedPopup,
                                 {this, [] { ScreensManager::Instance().OpenMainScreen(); }});
}

// Highlights

void NavigationQuestsManager::Frame() {
    untilRefresh -= World::Current().GetTime().RealDelta();
    if (untilRefresh > 0) return;
    Refresh();
    // Must come after Refresh: ReturnToHub works out the time since the previous refresh from the
    // old value. If untilRefresh is -0.03, that is 0.2 + 0.03 = 0.23 seconds.
    untilRefresh = RefreshEvery;
}

void NavigationQuestsManager::Refresh() {
    VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    if (!screen || IsTutorialRunning()) return;
    // The tutorial also counts as not running while there is no user data, which is why
    // CelebrateEnd checks the user for null.
    if (!IsOnboardingRunning()) return CelebrateEnd(*screen);
    // Comes before the choice of a destination because popups are highlighted even without one.
    // Passing null when no popup is open removes the old highlight.
    LightPopup(PopupSystem::Instance().CurrentShowingPopup());
    ActivateOnboardingIfNeeded();
    if (returnsIn > 0) ReturnToHub(*screen);
    Lead(*screen);
}

// Works from the strongest reason to stay quiet to the weakest: the player is entering a name, the
// screen is off the path, or a message blocks the screen. Only then does it choose between the gym
// and the ordinary buttons. The messages are requested before the blocking check, so that a new
// line with a button holds back the highlights in the same refresh.
void NavigationQuestsManager::Lead(VekScreen& screen) {
    const NavigationData* const way = CurrentNavigationData();
    const VekScreen_Type type = screen.ScreenType();
    if (type != Screens::Main && tapHighlight) tapHighlight->Object().Destroy();
    if (type == Screens::Main && UserController::User()->ManagerName.empty()) return; // entering the name
    const bool isOnWay = IsNavigatingOnScreen();
    if (!isOnWay && !IsOwnWay(type) && !HasChestToOpen(screen)) return screen.HideNavigations(true);
    const bool isTraining = type == Screens::Main && isOnWay && way->navAction == QuestAction::TrainFighter &&
                            !Trainings::All().empty(); // after a restart; the messages are about its beginning
    // The exchange stores the current pair and compares the previous one, so messages appear when
    // the quest or the screen changes, not on each refresh. It runs only on the path: a detour to
    // a screen off the path and back repeats nothing, while going to another screen on the path
    // and back does, except for lines that are shown only once.
    if (isOnWay && !isTraining &&
        std::exchange(lastSpoken, {way->storageQuestID, type}) != std::pair{std::int32_t{way->storageQuestID}, type})
        ShowMessages(way->storageQuestID, NavigationDialogueTrigger::ScreenOpen, type);
    if (Service::Get<IDialogueService>().BlocksScreen()) return screen.HideNavigations(true); // its button comes first
    VekScreen_Type next = isOnWay ? way->GetNextScreenType(type) : Screens::NotDefined;
    // The destination can't be null here: the hub is neither a screen with its own flow nor the
    // campaign page, so it got past the check above only by being on the path.
    if (type == Screens::Main) {
        if (IsCityMapOpen())
            next = Screens::Main; // back to the gym
        else if (way->navAction == QuestAction::TrainFighter && LeadIntoGym(screen))
            return;
    }
    // On a fight screen or beside an unopened chest there may be no destination, hence the empty
    // values.
    screen.SetupNavigation({.nextScreen = next,
                            .questAction = way ? way->navAction : QuestAction::None,
                            .itemIds = way ? way->questItems : std::vector<std::int16_t>{},
                            .isOnboarding = true});
    screen.UpdateNavigationsShowing();
}

// Points at a fighter to tap, whose panel leads on. If a fighter is training, points at the machine, whose panel can
// finish the training.
bool NavigationQuestsManager::LeadIntoGym(VekScreen& screen) {
    const auto trainings = Trainings::All();
    const bool isTraining = !trainings.empty();
    // Only the first training counts, here and for the machine to point at.
    if (isTraining && TrainingHelper::IsTrainingFinished(trainings.front().FinishesAt)) {
        hasSaidToSpeedUp = true; // too late for it
        if (std::exchange(isSayingToSpeedUp, false)) Service::Get<IDialogueService>().Hide();
    }
    // Null means that nothing in the gym needs a tap now. With the machine's panel open, that lets
    // the ordinary navigation take over inside the panel.
    SceneObject* const next = !isTraining            ? FighterToTap()
                              : IsGymItemPanelOpen() ? nullptr
                                                     : GymItemObject(trainings.front().GymItemId);
    if (tapHighlight && !isTraining && !next) { // the player has tapped the fighter, whose panel needs the space
        Service::Get<IDialogueService>().Hide();
        // Infinity is above any patience, so AskToTapFighter stays silent until screens close and
        // the count starts again.
        lookedAround = std::numeric_limits<double>::infinity();
    }
    // The old highlight goes before a new one is made: the check below creates one only if
    // tapHighlight is empty, so otherwise the hint would stay on the old object.
    if (tapHighlight && toTap != next) tapHighlight->Object().Destroy();
    if (!next) return false;
    if (!tapHighlight) PointAt(*next, isTraining, screen);
    // A fighter may stand behind the hub's buttons, one of which leads on too.
    if (!isTraining && !tapHighlight->IsInReach()) return false;
    if (!isTraining) AskToTapFighter();
    screen.HideNavigations(true);
    screen.DisableGatingElements();
    return true;
}

void NavigationQuestsManager::PointAt(SceneObject& inGym, bool isMachine, VekScreen& screen) {
    toTap = &inGym;
    tapHighlight = TemplateOf<OnboardingTapHighlight>("GUI/Widgets/OnboardingTapHighlight").Make(&screen.Object());
    tapHighlight->Init(toTap, isMachine ? Game_Onboarding::TapTheEquipment : Game_Onboarding::TapTheFighter);
    // Say this only once: players who close the panel know it.
    if (!isMachine || std::exchange(hasSaidToSpeedUp, true)) return;
    // Lets LeadIntoGym hide this message, and no other, when the training finishes while it is
    // open.
    isSayingToSpeedUp = true;
    ShowNavigationMessage(static_cast<std::int32_t>(NavigationQuestMessageID::speedup_training),
                          DialogueAvatar::Trainer, DialoguePosition::Top, false);
}

// Repeats the message for players who look around first. It stays until they tap the fighter, and blocks nothing.
void NavigationQuestsManager::AskToTapFighter() {
    const double patience = ConfigHelper::Get(ConfigTypes::time_to_reopen_click_on_tutorial_fighter_dialogue);
    // Time counts only in refreshes that reach this method. With a patience of 5 seconds, the
    // message comes after about 25 calls of 0.2 each, and then this check ends the counting. With
    // 0 it never comes.
    if (lookedAround >= patience) return;
    lookedAround += RefreshEvery;
    if (lookedAround >= patience)
        ShowNavigationMessage(static_cast<std::int32_t>(NavigationQuestMessageID::click_on_tutorial_fighter),
                              DialogueAvatar::Trainer, DialoguePosition::Top, false);
}

// Highlights the main button of the topmost popup only if the button just continues (see FocusHolder), so that players
// aren't guided to pay, to quit or away from the lesson.
void NavigationQuestsManager::LightPopup(const PopupPanel* popup) {
    // Keeps a highlight that still belongs to the topmost popup, since rebuilding it on each
    // refresh would restart it.
    if (popupHighlight && popupHighlight->Object().ActiveInHierarchy() &&
        popupHighlight->Object().GetComponentInParent<PopupPanel>() == popup)
        return;
    if (popupHighlight) popupHighlight->Object().Destroy();
    if (!popup) return;
    const auto buttons = popup->Object().GetComponentsInChildren<ui::Button>();
    for (const ui::Button* button : buttons) {
        // A main button that stands alone is accepted as it is; beside other buttons it also needs
        // a FocusHolder. The first match wins, and if none fits, the popup gets no highlight.
        if (!button->isMain || (buttons.size() > 1 && !button->GetComponent<ui::FocusHolder>())) continue;
        if (button->Object().GetComponentInChildren<TutorialHighlight>()) return; // the button has its own highlight
        popupHighlight = ScreenElementsHelper::GetWidgetHighlight(*button->GetComponent<ui::Widget>());
        return;
    }
}

// Doesn't interrupt fights, or texts that the player has to read.
void NavigationQuestsManager::ReturnToHub(const VekScreen& screen) {
    using namespace Screens;
    // Reaching the hub by any route cancels the countdown. The other conditions below only pause
    // it, so it goes on from the same value later.
    if (screen.ScreenType() == Main) returnsIn = 0;
    if (screen.ScreenType() == Main || screen.ScreenType() == Design_Inventory || IsOwnWay(screen.ScreenType()) ||
        screen.IsShowingLoading() || PopupSystem::Instance().IsShowingPopup() || HasChestToOpen(screen) ||
        (hasToRead && Service::Get<IDialogueService>().IsActiveDialog()))
        return;
    constexpr double longestFrame = 1; // of a page that the player sees; longer ones load something
    // A pause of 0.6 with refreshes 0.21 seconds apart goes to 0.39, 0.18 and -0.03, so the third
    // one acts. A frame of 4 seconds takes off only 1. Once the value is 0 or less, Refresh stops
    // calling this method, so the return is requested once.
    returnsIn -= std::min(RefreshEvery - untilRefresh, longestFrame);
    if (returnsIn > 0) return;
    const Delegate<> goBack{&ScreensManager::Instance(), [] { ScreensManager::Instance().OpenMainScreen(); }};
    if (!ScreensManager::Instance().ContainsScreenType(Fight_Campaign_Index)) return goBack();
    // The player could fight again here, or is about to, and would wonder why the page closes.
    ShowNavigationMessage(static_cast<std::int32_t>(NavigationQuestMessageID::train_after_fight),
                          DialogueAvatar::Player, DialoguePosition::Center, true, goBack);
}

// Messages

void NavigationQuestsManager::HandleQuests(const std::vector<UserQuestDTO>& quests) {
    constexpr double pause = 0.6;
    constexpr double pauseAfterVictory = 3; // the campaign shows the victory first
    for (const UserQuestDTO& quest : quests) {
        if (!OnboardingQuests::IsAnOnboardingQuest(quest.StorageQuestId)) continue;
        // A quest that has just started needs nothing here, as the next refresh finds it by
        // itself.
        if (quest.QuestStatus == QuestStatus::InProgress) continue;
        if (quest.QuestStatus == QuestStatus::Complete) {
            // Has to be read before DeactivateNavigation below empties the destination. Without a
            // destination the shorter pause applies.
            const QuestAction done = currentQuestNavData ? currentQuestNavData->navAction : QuestAction::None;
            returnsIn = done == QuestAction::WinCampaignFight ? pauseAfterVictory : pause;
            // If a training or another device completes the step at the hub, an open message about it would delay the
            // reward.
            if (ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main)) Service::Get<IDialogueService>().Hide();
        }
        // Goes before the messages so that highlights for the finished step don't stay behind
        // them.
        DeactivateNavigation();
        TriggerOnboardingMessaging(quest.StorageQuestId, quest.QuestStatus);
    }
}

void NavigationQuestsManager::TriggerOnboardingMessaging(std::int16_t questID, QuestStatus status) {
    // No screen is passed, so only lines whose ScreenType was left at NotReady match.
    if (status == QuestStatus::Complete) ShowMessages(questID, NavigationDialogueTrigger::QuestComplete);
    if (status == QuestStatus::Rewarded) ShowMessages(questID, NavigationDialogueTrigger::QuestRewarded);
}

void NavigationQuestsManager::ShowMessages(std::int32_t questID, NavigationDialogueTrigger trigger,
                                           VekScreen_Type screen) {
    std::vector<DialogueData> lines;
    for (const NavigationDialogueData& line : dialogues) {
        if (line.QuestID != questID || line.DialogueTrigger != trigger || line.ScreenType != screen) continue;
        if (!line.CohortName.empty() && !UserController::UserCohort().IsAnyTestRunning(line.CohortName)) continue;
        // Remembers repeatable lines too, and by text rather than by quest: a line marked
        // ShowOnlyOnce is skipped if another line with the same text id was chosen earlier. Lines
        // for other test groups are dropped before this and don't count as shown.
        const bool isNew = shownDialogueIDs.insert(line.OnboardingTextID).second;
        if (isNew || !line.ShowOnlyOnce)
            lines.push_back(
                LineFor(questID, line.OnboardingTextID, line.Avatar, line.DialoguePosition, line.ConfirmBtnActive));
    }
    // Leaves before the flags change, so that having nothing to say doesn't affect the state of a
    // message that is already open.
    if (lines.empty()) return;
    hasMoreToSay = true;
    // These lines don't hold up the countdown to the hub, even if they have a button; only
    // ShowNavigationMessage can ask for that.
    hasToRead = false;
    Service::Get<IDialogueService>().Show(lines, {this, [this] { hasMoreToSay = false; }});
}

void NavigationQuestsManager::ShowNavigationMessage(std::int32_t messageID, DialogueAvatar avatar,
                                                    DialoguePosition position, bool showConfirmBtn,
                                                    const Delegate<>& onComplete) {
    hasToRead = showConfirmBtn;
    const NavigationData* const way = CurrentNavigationData();
    // Without a destination the quest id is -1, which ReportStep uses only to look for a tutorial
    // quest.
    Service::Get<IDialogueService>().Show(
        LineFor(way ? way->storageQuestID : -1, messageID, avatar, position, showConfirmBtn), onComplete);
}

// Other code can ask this before the manager exists; the answer is then false.
FILL_HOOK(IsNavigatingOnScreen, [] {
    const auto* const guide = NavigationQuestsManager::TryInstance();
    return guide && IsOnboardingRunning() && guide->IsNavigatingOnScreen();
});

}
