#include "base/core/Process.h"
#include "client/fighters/Screens.h"
#include "client/hub/Screens.h"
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

// Tells who is ready to a player who does not see it: in the gym and where he plans trainings he does.
class ReadyFighters : public Trackable {
public:
    ReadyFighters() {
        Trainings::OnFinished() +=
            {this, [](const TrainingDTO& training) { Tell(training.FighterId, training.StorageTrainerId); }};
        // After a fight of his own he has rested by the time it is over.
        RestingHelper::Get().OnRested += {this, [](std::int64_t fighterId) {
                                              if (!OverlayHandler::IsPlayerBusy()) Tell(fighterId, {});
                                          }};
    }

private:
    static void Tell(std::int64_t fighterId, std::optional<std::int16_t> trainerId) {
        using namespace Screens;
        constexpr VekScreen_Type seeing[]{Main, FighterSelectTraining, Training_TrainingScreen,
                                          Training_SimpleTrainingScreen};
        if (!ScreensManager::Instance().CurrentScreenTypeIsOneOf(seeing))
            FeedManager::Instance().Tell(std::make_shared<FighterReadyFeedEvent>(fighterId, trainerId));
    }
};

}

TAKE_PART(LoginBatchReceived, FeatureStage::Social, [](const LoginBatchResponse&) { Session::Get<ReadyFighters>(); });

}
