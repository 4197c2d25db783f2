#pragma once

#include "base/core/Completion.h"
#include "shared/messages/ManagerProfile.h"

namespace tolvex {

// Loads the data of managers: the player and others.
class ManagerController {
public:
    // Loads a manager's public profile. On failure the player has already seen the error.
    static void GetManagerProfileInfo(std::int64_t userID, const Delegate<const ManagerProfileInfoDTO&>& onComplete,
                                      const Delegate<>& onFail);
    // Shows how the player's score is calculated. Calls `done` after any response, even an error.
    static void GetManagerScoreSummary(const Completion<>& done);

private:
    struct Answers {
        Delegate<const ManagerProfileInfoDTO&> told;
        Delegate<> failed;
        void Tell(const ManagerProfileInfoResponse& response);
        void Fail(std::int16_t) { failed(); }
    };
};

}
