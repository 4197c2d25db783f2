// Shows the progress of quests, and lets the player claim the rewards of tutorial quests.
#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/MessageHub.h"
#include "client/foundation/Service.h"
#include "client/hub/HubHooks.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/NavigationQuestsManager.h"
#include "client/quests/OnboardingQuests.h"
#include "client/quests/views/AchievementQueueDisplay.h"
#include "client/quests/views/QuestProgressPopup.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/ScreensManager.h"
#include "shared/rules/QuestHelper.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <tuple>

namespace tolvex {

namespace {

// True for quests that are announced. Tutorial quests show a reward instead; a chapter is announced only when it is
// complete.
bool IsNews(const UserQuest& quest) {
    // This quest runs alongside others, and has just given its reward.
    if (quest.IsStorageQuestItem()) return quest.IsRewarded();
    const bool isFirstStep = OnboardingQuests::IsAnOnboardingQuest(quest.StorageQuestId);
    const bool isDone = quest.IsCompleted() && !isFirstStep;
    if (quest.Progress < 1 || !(quest.IsInProgress() || isDone)) return false;
    if (!OnboardingQuests::IsLastOnboardingCompleted()) return isFirstStep;
    switch (quest.Type()) {
    case QuestType::Story: {
        const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
        if (!chapter) return false;
        if (chapter->StorageQuestId == quest.StorageQuestId) return isDone;
        return std::ranges::count(chapter->StorageData()->QuestIds, quest.StorageQuestId) != 0;
    }
    case QuestType::Daily: // locked during the newcomer event
        return !DayQuestsChain::HasValidQuestChain();
    default: // quests of the newcomer event
        return QuestHelper::IsOfTrialEvent(*quest.StorageData()) && DayQuestsChain::HasValidQuestChain() &&
               DayQuestsChain::IsOpen(QuestHelper::TrialDayOf(*quest.StorageData()));
    }
}

// The quests to announce: story quests first, then completed ones, then those with the most progress. Several quests
// can count the same action. Of these, only the first is announced, and all that have already given their reward.
UserQuests::Quests NewsIn(const std::vector<UserQuestDTO>& changed) {
    UserQuests::Quests news;
    for (const UserQuestDTO& record : changed)
        if (const auto row = UserQuest::FindStorageData(record.StorageQuestId))
            if (auto quest = std::make_shared<UserQuest>(record, row); IsNews(*quest)) news.push_back(std::move(quest));
    std::ranges::stable_sort(news, std::greater(), [](const UserQuestPointer& quest) {
        return std::tuple(quest->Type() == QuestType::Story, !quest->IsInProgress(), quest->Progress);
    });
    std::set<QuestAction> told;
    std::erase_if(news, [&](const UserQuestPointer& quest) {
        return !quest->IsRewarded() && !told.insert(quest->ActionCode()).second;
    });
    return news;
}

// Lets the player claim the rewards of completed tutorial quests, one after the other.
class TutorialRewards : public Trackable {
public:
    void Offer() {
        if (Claimable().empty()) return;
        OverlayHandler::QueueOverlay(OverlayType::ClaimQuestPopup, {this, &TutorialRewards::Show},
                                     {this, &TutorialRewards::Stop}, {this, &TutorialRewards::Show},
                                     {this, [this](bool isInterrupted) {
                                          if (!isInterrupted) Show();
                                      }});
    }

private:
    static UserQuests::Quests Claimable() {
        if (!UserController::HasUserData()) return {};
        UserQuests::Quests quests = UserController::UserQuests().GetQuests(QuestType::OneTime);
        std::erase_if(quests, [](const UserQuestPointer& quest) {
            return !quest->IsCompleted() || !OnboardingQuests::IsAnOnboardingQuest(quest->StorageQuestId);
        });
        return quests;
    }

    void Show() {
        const UserQuests::Quests quests = Claimable();
        if (quests.empty() && !queueDisplay) return OverlayHandler::OverlayFinished(OverlayType::ClaimQuestPopup);
        if (!queueDisplay)
            queueDisplay = TemplateOf<AchievementQueueDisplay>("GUI/AchievementQueueDisplay")
                               .Make(&ScreensManager::Instance().uiRoot());
        queueDisplay->DisplayAchievements(quests);
    }

    void Stop() {
        if (queueDisplay) queueDisplay->StopDisplay();
    }

    Ref<AchievementQueueDisplay> queueDisplay; // destroys itself when all rewards are claimed
};

// Reports changes of quests to the player and to analytics.
class QuestDisplays : public Trackable {
public:
    QuestDisplays() {
        AchievementManager::OnQuestsLoaded() += {this, &QuestDisplays::HandleLoaded};
        MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, &QuestDisplays::HandleQuests});
        ScreensManager::Instance().currentScreenChanged += {this, [this](VekScreen_Type) { EndProgress(); }};
        MessageHub::Instance().Subscribe<UserInfoUpdatedGM>({this, [this](const UserInfoUpdatedGM& message) {
                                                                 if (message.IsUserChanged) ForgetProgress();
                                                             }});
    }

private:
    void HandleLoaded() {
        known.clear();
        for (const QuestType type : {QuestType::Story, QuestType::Daily})
            for (const UserQuestPointer& quest : UserController::UserQuests().GetQuests(type))
                known[quest->StorageQuestId] = quest->Progress;
        for (const UserQuestPointer& quest : UserController::UserQuests().SpecialQuests())
            known[quest->StorageQuestId] = quest->Progress;
        for (const std::int32_t day : DayQuestsChain::GetDayQuestsAllDays())
            for (const UserQuestPointer& quest : DayQuestsChain::GetUserDayQuests(day))
                known[quest->StorageQuestId] = quest->Progress;
        rewards.Offer();
    }

    // The initial progress of a new quest doesn't count.
    bool HasAdvanced(const UserQuestDTO& quest) {
        const auto [held, isNew] = known.try_emplace(quest.StorageQuestId, quest.Progress);
        return !isNew && std::exchange(held->second, quest.Progress) < quest.Progress;
    }

    static void TellAnalytics(const UserQuest& quest) {
        if (IsTutorialRunning() || !quest.StorageData()) return;
        VekAnalytics::SendQuestEvent(quest.StorageQuestId, quest.QuestStatus, quest.Type(),
                                     OnboardingQuests::IsAnOnboardingQuest(quest.StorageQuestId));
        if (quest.ActionCode() == QuestAction::CompleteChapterX && quest.IsRewarded())
            VekAnalytics::SendManagerJourneyProgressEvent(quest.StorageData()->ActionValue);
    }

    void HandleQuests(const QuestsUpdatedGM& message) {
        for (const UserQuestDTO& quest : message.UpdatedQuests)
            if (quest.QuestStatus != QuestStatus::InProgress) TellAnalytics(UserQuest(quest));
        std::vector<UserQuestDTO> advanced;
        std::ranges::copy_if(message.UpdatedQuests, std::back_inserter(advanced),
                             [this](const UserQuestDTO& quest) { return HasAdvanced(quest); });
        if (UserController::HasUserData()) ShowProgressPopup(NewsIn(advanced));
        rewards.Offer();
    }

    // The player's action may open another page, so wait and show the progress there. Busy players find it in their
    // quest list. Only a reward that they have already received is announced later.
    void ShowProgressPopup(const UserQuests::Quests& news, float breath = 2) {
        if (news.empty()) return;
        waiting.insert(waiting.end(), news.begin(), news.end());
        Service::Get<IFrameHookService>().DelayInvoke(breath, {this, &QuestDisplays::QueueProgress});
    }

    void QueueProgress() {
        if (waiting.empty()) return;
        const Delegate<> show(this, &QuestDisplays::ShowProgress);
        OverlayHandler::QueueOverlay(OverlayType::QuestProgression, show, {this, &QuestDisplays::EndProgress}, {},
                                     {this, [this](bool) { ShowProgress(); }});
        if (waiting.empty()) return; // it is shown
        std::erase_if(waiting, [](const UserQuestPointer& quest) { return !quest->IsRewarded(); });
        if (waiting.empty()) OverlayHandler::OverlayFinished(OverlayType::QuestProgression);
    }

    void ShowProgress() {
        const bool isAtHub = ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main);
        if (!activeProgressPopup) // the hub and other pages use different templates
            activeProgressPopup =
                TemplateOf<QuestProgressPopup>(isAtHub ? "GUI/QuestProgressPopup" : "GUI/QuestProgressLine")
                    .Make(&ScreensManager::Instance().uiRoot());
        activeProgressPopup->Add(std::exchange(waiting, {}));
    }

    // Hides the progress when a popup or another page opens. Showing it later would be in the way, unless it is a reward.
    void EndProgress() {
        if (!activeProgressPopup) return;
        UserQuests::Quests rest = activeProgressPopup->Waiting();
        std::erase_if(rest, [](const UserQuestPointer& quest) { return !quest->IsRewarded(); });
        activeProgressPopup->Object().Destroy();
        OverlayHandler::OverlayFinished(OverlayType::QuestProgression);
        ShowProgressPopup(rest, 0.6F);
    }

    void ForgetProgress() {
        EndProgress();
        waiting.clear();
    }

    TutorialRewards rewards;
    Ref<QuestProgressPopup> activeProgressPopup;
    UserQuests::Quests waiting;                 // to be shown
    std::map<std::int16_t, std::int32_t> known; // last known progress of each quest
};

}

FILL_HOOK(EnableQuestNavigation, [](bool enabled) { NavigationQuestsManager::Instance().SetEnabled(enabled); });
FILL_HOOK(CheckNavigationQuests, [] { NavigationQuestsManager::Instance().ActivateOnboardingIfNeeded(); });
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<QuestDisplays>(); });

}
