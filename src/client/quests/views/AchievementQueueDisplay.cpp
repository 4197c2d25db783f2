/*
 * Shows queued quests on a single card and claims them one by one. DisplayAchievements fills the
 * queue, Pop puts its front on the card, and a click sends the claim; success fades the card,
 * removes the front and calls Pop again. A refusal leaves the quest in front for another try. When
 * the queue runs empty, the object destroys itself and reports the overlay as finished.
 */
#include "client/quests/views/AchievementQueueDisplay.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Widget.h"
#include "client/device/audio/AudioManager.h"
#include "client/link/OperationErrorHandler.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/OnboardingQuests.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/widgets/MultiCurrencyDisplay.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(AchievementQueueDisplay, Component) {
    FIELDS(card, titleLabel, descriptionLabel, multiCurrencyDisplay, claimButton);
    HANDLERS(ClaimClicked);
}

void AchievementQueueDisplay::DisplayAchievements(const UserQuests::Quests& quests) {
    // Read before quests are added: a running card must not be restarted, as the new quests get
    // their turn through Pop.
    const bool isPlaying = !achievementQueue.empty();
    for (const UserQuestPointer& quest : quests)
        if (!std::ranges::count(achievementQueue, quest->StorageQuestId, &UserQuest::StorageQuestId))
            achievementQueue.push_back(quest);
    if (!isPlaying) Pop();
}

void AchievementQueueDisplay::StopDisplay() {
    Object().Destroy();
}

void AchievementQueueDisplay::Pop() {
    if (achievementQueue.empty()) {
        StopDisplay();
        return OverlayHandler::OverlayFinished(OverlayType::ClaimQuestPopup);
    }
    const UserQuest& quest = *achievementQueue.front();
    titleLabel->SetText(quest.LocalizedName());
    descriptionLabel->SetText(quest.LocalizedDiscription());
    multiCurrencyDisplay->Init(quest.Rewards());
    claimButton->SetInteractable(true);
    if (!OnboardingQuests::IsLastOnboardingCompleted() &&
        !claimButton->Object().GetComponentInChildren<TutorialHighlight>())
        ScreenElementsHelper::GetWidgetHighlight(*claimButton->GetComponent<ui::Widget>());
    AudioManager::Instance().PlaySound(UISound::Notification);
    card->ResetAll();
    card->TweenAllForward();
}

void AchievementQueueDisplay::ClaimClicked() {
    // The button stays disabled from the click until a refusal or the next card, which keeps a
    // claim from being sent twice.
    if (achievementQueue.empty() || !claimButton->Interactable()) return;
    claimButton->SetInteractable(false);
    AudioManager::Instance().PlaySound(UISound::Popularity);
    AchievementManager::SendClaimQuestOperation(achievementQueue.front()->StorageQuestId,
                                                {this, &AchievementQueueDisplay::HandleClaimed},
                                                {this, &AchievementQueueDisplay::HandleRefused});
}

void AchievementQueueDisplay::HandleClaimed() {
    StartRoutine(Dissolve());
}

Routine AchievementQueueDisplay::Dissolve() {
    constexpr double fading = 0.25;
    card->TweenAllReverse();
    co_await Seconds(fading);
    // Removed only after the fade: until then the queue isn't empty, so quests that arrive
    // meanwhile just join it.
    achievementQueue.erase(achievementQueue.begin());
    Pop();
}

// Enables the button again for a retry and shows the error.
void AchievementQueueDisplay::HandleRefused(std::int16_t code) {
    claimButton->SetInteractable(true);
    OperationErrorHandler::SimpleMessageShowPopup(code);
}

}
