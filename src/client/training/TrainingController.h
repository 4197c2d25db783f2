#pragma once

#include "client/link/Ask.h"
#include "client/training/TrainingSession.h"
#include "shared/messages/Training.h"

#include <memory>

namespace tolvex {

ENUMERATION(TrainingScreenMode, std::int32_t, NotDefined = 0, Simple = 1, Advanced = 2);

// The parameters of a training screen.
struct TrainingVisit {
    std::shared_ptr<TrainingSession> session;
    bool isForOneFighter = false; // the screen closes after this fighter's training has started
    bool showsObstacle = false;   // at once, if there is an obstacle
    bool keepsPlan = false;       // the player continues a plan in the other mode
};

// Starts trainings, explains why one can't start, and opens the planning screens.
class TrainingController {
public:
    // Returns false without a request when the plan is invalid. Uses `formerItem` again if it is of the chosen kind.
    static bool Train(const TrainingSession& session, Answering<StartTrainingResponse> then,
                      std::optional<std::int64_t> formerItem = {});
    // The obstacle to the plan, or else the use of the chosen skill.
    static std::string GetTrainingScreenInfoText(const TrainingSession& session);
    static std::string WhenBaseStatsOpen();
    // The best fighters can't change their skills during a team fight. Empty when the fighter may train.
    static std::string TeamVsTeamObjection(const TrainingSession& session);

    // Opens the mode that the player used last. Without a fighter, the player selects one first.
    static void OpenTrainingScreen(std::optional<std::int64_t> fighterId = {});
    // Opens the list of fighters above the current screen. It stays open, and reports only fighters who can train now.
    static void OpenFighterChoice(const Delegate<std::int64_t>& onChosen);
    static void OpenTrainingScreen(TrainingVisit visit);
    static void SetLastOpenedTrainingScreenMode(TrainingScreenMode mode);
};

}
