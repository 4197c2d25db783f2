#pragma once

#include "base/core/DateTime.h"

#include <map>
#include <mutex>
#include <string>

namespace tolvex {

// The actions of players whose responses were lost, such as fights and purchases. When the player tries again, the new
// request has the same id, so that the server doesn't hold a second fight or take the price twice. Can be used on any
// thread.
class LostActions {
public:
    struct Attempt {
        std::string what;
        std::string id;
        bool isRepeated = false;
        bool isLate = false; // the first response may be wrong by now: a tournament ends by itself
    };

    // `what` is the user and the whole request. Call `End` when its response has arrived (then the same request is a new
    // one) or is lost, but not if the server refuses it, for example during maintenance.
    Attempt Begin(std::string what);
    void End(const Attempt& attempt, bool isAnswered);

private:
    struct Lost {
        std::string id;
        TimeSpan at; // the machine's uptime
    };

    std::mutex lock;
    std::map<std::string, Lost> actions; // by what was requested
};

}
