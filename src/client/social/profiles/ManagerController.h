#pragma once

#include "base/core/Completion.h"
#include "shared/messages/ManagerProfile.h"

namespace tolvex {

// What is known of managers, of the player himself and of others.
class ManagerController {
public:
    // What everybody may know of one. The player has been told when it fails.
    static void GetManagerProfileInfo(std::int64_t userID, const Delegate<const ManagerProfileInfoDTO&>& onComplete,
                                      const Delegate<>& onFail);
    // Shows what the player's own score is made of. `done` when the server has answered, whatever it says.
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
