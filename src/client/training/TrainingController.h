#pragma once

#include "client/link/Ask.h"
#include "client/training/TrainingSession.h"
#include "shared/messages/Training.h"

#include <memory>

namespace tolvex {

ENUMERATION(TrainingScreenMode, std::int32_t, NotDefined = 0, Simple = 1, Advanced = 2);

// What a training screen is opened with.
struct TrainingVisit {
    std::shared_ptr<TrainingSession> session;
    bool isForOneFighter = false; // and when he trains, the player is done
    bool showsObstacle = false;   // at once, if there is one
};

// Begins trainings, tells what is in the way of one, and knows the way to the screens where they are planned.
class TrainingController {
public:
    // False, and nothing is asked, when the plan is not valid. `formerItem` is used again if it is of the chosen kind.
    static bool Train(const TrainingSession& session, Answering<StartTrainingResponse> then,
                      std::optional<std::int64_t> formerItem = {});
    // What is in the way of the plan, or what the chosen skill is good for.
    static std::string GetTrainingScreenInfoText(const TrainingSession& session);
    // While his team fights, the best keep the skills that they have. Empty when he may train.
    static std::string TeamVsTeamObjection(const TrainingSession& session);

    // In the mode that the player used last. Without a fighter he chooses one first.
    static void OpenTrainingScreen(std::optional<std::int64_t> fighterId = {});
    static void OpenTrainingScreen(TrainingVisit visit);
    static void SetLastOpenedTrainingScreenMode(TrainingScreenMode mode);
};

}
