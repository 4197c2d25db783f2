#include "client/hub/views/QuestButtons.h"

#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/DayQuestsChain.h"
#include "client/screens/NotificationManager.h"

namespace tolvex {

DESCRIBE(QuestsMainButton, Component) {}
DESCRIBE(ChainEventsMainButton, QuestsMainButton) {}

void QuestsMainButton::Created() {
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { RefreshActive(); }});
}

void QuestsMainButton::RefreshActive() {
    const bool isShown = !IsTutorialRunning() && !IsOnboardingRunning() && IsWanted();
    if (isShown && !Object().ActiveSelf()) // also updates its red dot
        for (const auto type : {NotificationTypes::UnclaimedDailyObjective, NotificationTypes::IntroEvent})
            NotificationManager::Instance().RequestRefreshNotification(type);
    Object().SetActive(isShown);
    // Then the daily tasks replace these quests.
    if (DayQuestsChain::HasValidQuestChain())
        chainEnd.Start(DayQuestsChain::EndsAt().DateTime, {this, &QuestsMainButton::RefreshActive});
}

// The newcomer event replaces the daily tasks. On its first day, the player can still collect the rewards that they
// earned before.
bool QuestsMainButton::IsWanted() const {
    if (AchievementManager::GetAllDailyObjectives().empty()) return false;
    constexpr int secondDay = 2;
    return !DayQuestsChain::HasValidQuestChain() ||
           (!DayQuestsChain::IsOpen(secondDay) && AchievementManager::HasUnclaimedDailyReward());
}

bool ChainEventsMainButton::IsWanted() const {
    return DayQuestsChain::HasValidQuestChain();
}

}
