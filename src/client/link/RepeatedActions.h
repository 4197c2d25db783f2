#pragma once

#include "shared/enums/ExtendedOperationCode.h"

#include <chrono>
#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>

namespace tolvex {

// Gives ids to requests that cost or count something each time, such as fights and purchases. If the response is lost
// and the player tries again, the new request has the same id. So the server responds again, but does not hold a second
// fight or take the price twice. After another action with the same fighter or item, the request is a new one: a quick
// fight changes which opponent comes next. Can be used on any thread.
class RepeatedActions {
public:
    struct Action {
        std::string what;
        std::set<std::int64_t> subjects;
        std::string id;
    };

    static bool Include(ExtendedOperationCode operation);

    // `what` is the user and the whole request, `subjects` are the ids in it. Call `End` when the request has ended.
    std::shared_ptr<const Action> Begin(std::string what, std::set<std::int64_t> subjects);
    void End(const Action& action, bool isAnswered);

private:
    struct Lost {
        std::string id;
        std::set<std::int64_t> subjects;
        std::chrono::steady_clock::time_point when;
    };

    std::mutex lock;
    std::map<std::string, Lost> lost; // by what was requested
};

}
