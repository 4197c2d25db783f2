// Tells the player which of his quests have got on, and lets him take what his first steps have earned.
#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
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
#include <map>

namespace tolvex {

namespace {

// Of a first step the reward tells, and of a chapter its quests, until its chest can be opened.
bool IsNews(const UserQuest& quest) {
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
    case QuestType::Daily: // in his first days there is no way to them yet
        return !DayQuestsChain::HasValidQuestChain();
    default: // of a newcomer's first days
        return QuestHelper::IsOfTrialEvent(*quest.StorageData()) && DayQuestsChain::HasValidQuestChain() &&
               DayQuestsChain::IsOpen(QuestHelper::TrialDayOf(*quest.StorageData()));
    }
}

// One for each thing that he did: of the story before others, and then the one that has got furthest.
UserQuests::Quests NewsIn(const std::vector<UserQuestDTO>& changed) {
    UserQuests::Quests news;
    const auto isStory = [](const UserQuestPointer& quest) { return quest->Type() == QuestType::Story; };
    const auto weight = [&](const UserQuestPointer& quest) { return std::pair(isStory(quest), quest->Progress); };
    for (const UserQuestDTO& record : changed) {
        const auto row = UserQuest::FindStorageData(record.StorageQuestId);
        if (!row) continue;
        auto quest = std::make_shared<UserQuest>(record, row);
        if (!IsNews(*quest)) continue;
        const auto same = std::ranges::find(news, quest->ActionCode(), &UserQuest::ActionCode);
        if (same == news.end())
            news.push_back(std::move(quest));
        else if (weight(quest) > weight(*same))
            *same = std::move(quest);
    }
    std::ranges::stable_partition(news, isStory);
    return news;
}

class QuestDisplays : public Trackable {
public:
    QuestDisplays() {
        AchievementManager::OnQuestsLoaded() += {this, &QuestDisplays::HandleLoaded};
        MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, &QuestDisplays::HandleQuests});
        MessageHub::Instance().Subscribe<UserInfoUpdatedGM>({this, [this](const UserInfoUpdatedGM& message) {
                                                                 if (message.IsUserChanged) ForgetProgress();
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

    void HandleLoaded() {
        known.clear();
        for (const QuestType type : {QuestType::Story, QuestType::Daily})
            for (const UserQuestPointer& quest : UserController::UserQuests().GetQuests(type))
                known[quest->StorageQuestId] = quest->Progress;
        for (const std::int32_t day : DayQuestsChain::GetDayQuestsAllDays())
            for (const UserQuestPointer& quest : DayQuestsChain::GetUserDayQuests(day))
                known[quest->StorageQuestId] = quest->Progress;
        OfferRewards();
    }

    // What he had already when a quest began is no progress.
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
        OfferRewards();
    }

    void ShowProgressPopup(const UserQuests::Quests& news) {
        if (news.empty()) return;
        queuedProgressingQuests.insert(queuedProgressingQuests.end(), news.begin(), news.end());
        const Delegate<> show(this, &QuestDisplays::ShowProgress);
        OverlayHandler::QueueOverlay(OverlayType::QuestProgression, show, {this, &QuestDisplays::HideProgress}, show,
                                     {this, [this](bool isInterrupted) {
                                          if (!isInterrupted) ShowProgress();
                                      }});
    }

    void ShowProgress() {
        if (!activeProgressPopup)
            activeProgressPopup = TemplateOf<QuestProgressPopup>("GUI/QuestProgressPopup")
                                      .Make(&ScreensManager::Instance().uiRoot());
        activeProgressPopup->Init(std::exchange(queuedProgressingQuests, {}));
    }

    void HideProgress() {
        if (activeProgressPopup) activeProgressPopup->HideAndPause();
    }

    void ForgetProgress() {
        queuedProgressingQuests.clear();
        if (activeProgressPopup) activeProgressPopup->Object().Destroy();
    }

    void OfferRewards() {
        if (Claimable().empty()) return;
        OverlayHandler::QueueOverlay(OverlayType::ClaimQuestPopup, {this, &QuestDisplays::ShowQueue},
                                     {this, &QuestDisplays::StopQueue}, {this, &QuestDisplays::ShowQueue},
                                     {this, [this](bool isInterrupted) {
                                          if (!isInterrupted) ShowQueue();
                                      }});
    }

    void ShowQueue() {
        const UserQuests::Quests quests = Claimable();
        if (quests.empty() && !queueDisplay) return OverlayHandler::OverlayFinished(OverlayType::ClaimQuestPopup);
        if (!queueDisplay)
            queueDisplay = TemplateOf<AchievementQueueDisplay>("GUI/AchievementQueueDisplay")
                               .Make(&ScreensManager::Instance().uiRoot());
        queueDisplay->DisplayAchievements(quests);
    }

    void StopQueue() {
        if (queueDisplay) queueDisplay->StopDisplay();
    }

    Ref<AchievementQueueDisplay> queueDisplay; // destroys itself when all is taken
    Ref<QuestProgressPopup> activeProgressPopup;
    UserQuests::Quests queuedProgressingQuests;
    std::map<std::int16_t, std::int32_t> known; // how far each was when he last heard of it
};

}

FILL_HOOK(EnableQuestNavigation, [](bool enabled) { NavigationQuestsManager::Instance().SetEnabled(enabled); });
FILL_HOOK(CheckNavigationQuests, [] { NavigationQuestsManager::Instance().ActivateOnboardingIfNeeded(); });
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<QuestDisplays>(); });

}
