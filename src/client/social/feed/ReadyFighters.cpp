#include "base/core/Process.h"
#include "client/foundation/FirstSteps.h"
#include "client/player/GameMoments.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/ScreensManager.h"
#include "client/social/feed/FeedManager.h"
#include "client/training/RestingHelper.h"
#include "client/training/Screens.h"
#include "client/training/Trainings.h"

#include <array>

namespace tolvex {

namespace {

// Tells the player which fighters are ready, except in the gym and on the training screen, where the player can see it,
// and during the first steps, whose texts it would cover.
class ReadyFighters : public Trackable {
public:
    ReadyFighters() {
        Trainings::OnFinished() +=
            {this, [](const TrainingDTO& training) { Tell(training.FighterId, training.StorageTrainerId); }};
        // No notice during a fight: the fighter has rested by its end.
        RestingHelper::Get().OnRested += {this, [](std::int64_t fighterId) {
                                              if (!OverlayHandler::IsPlayerBusy()) Tell(fighterId, {});
                                          }};
    }

private:
    static void Tell(std::int64_t fighterId, std::optional<std::int16_t> trainerId) {
        using namespace Screens;
        constexpr VekScreen_Type seeing[]{Main, FighterSelectTraining, Training_TrainingScreen,
                                          Training_SimpleTrainingScreen};
        if (!IsOnboardingRunning() && !ScreensManager::Instance().CurrentScreenTypeIsOneOf(seeing))
            FeedManager::Instance().Tell(std::make_shared<FighterReadyFeedEvent>(fighterId, trainerId));
    }
};

}

TAKE_PART(LoginBatchReceived, FeatureStage::Social, [](const LoginBatchResponse&) { Session::Get<ReadyFighters>(); });

}
