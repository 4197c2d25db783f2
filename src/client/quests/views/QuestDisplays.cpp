// Tells the player which of his quests have got on, and lets him take what his first steps have earned.
#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/hub/HubHooks.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/NavigationQuestsManager.h"
#include "client/quests/OnboardingQuests.h"
#include "client/quests/views/AchievementQueueDisplay.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

namespace {

class QuestDisplays : public Trackable {
public:
    QuestDisplays() {
        AchievementManager::OnQuestsLoaded() += {this, &QuestDisplays::OfferRewards};
        MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { OfferRewards(); }});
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

    void OfferRewards() {
        if (Claimable().empty()) return;
        OverlayHandler::QueueOverlay(OverlayType::ClaimQuestPopup, {this, &QuestDisplays::ShowQueue},
                                     {this, &QuestDisplays::StopQueue}, {this, &QuestDisplays::ShowQueue},
                                     {this, [this](bool isInterrupted) {
                                          if (!isInterrupted && queueDisplay) ShowQueue();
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
};

}

FILL_HOOK(EnableQuestNavigation, [](bool enabled) { NavigationQuestsManager::Instance().SetEnabled(enabled); });
FILL_HOOK(CheckNavigationQuests, [] { NavigationQuestsManager::Instance().ActivateOnboardingIfNeeded(); });
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<QuestDisplays>(); });

}
