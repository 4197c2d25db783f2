#pragma once

#include "shared/enums/ExtendedOperationCode.h"

#include <chrono>
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace tolvex {

// Gives ids to requests that cost or count something each time, such as fights and purchases. If the response is lost
// and the player tries again, the new request has the same id. So the server responds again, but does not hold a second
// fight or take the price twice. After another action, the same request is a new one. Can be used on any thread.
class RepeatedActions {
public:
    struct Action {
        std::string what;
        std::string id;
    };

    static bool Include(ExtendedOperationCode operation);

    // `what` is the user and the whole request. Call `End` when the request has ended.
    std::shared_ptr<const Action> Begin(std::string what);
    void End(const Action& action, bool isAnswered);

private:
    struct Lost {
        std::string id;
        std::chrono::steady_clock::time_point when;
    };

    std::mutex lock;
    std::map<std::string, Lost> lost; // by what was requested
};

}
