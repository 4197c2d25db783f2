#pragma once

#include <map>
#include <mutex>
#include <string>

namespace tolvex {

// The actions of players, such as fights and purchases, whose responses the game doesn't have: they are under way, or
// lost. When the player presses again, the new request has the same id, so that the server doesn't hold a second fight
// or take the price twice. Can be used on any thread.
class LostActions {
public:
    struct Attempt {
        std::string what;
        std::string id;
        bool isRepeated = false;
    };

    // `what` is the user and the whole request. Call `End` when its response has arrived: then the same request is a new
    // action.
    Attempt Begin(std::string what);
    void End(const Attempt& attempt);

private:
    std::mutex lock;
    std::map<std::string, std::string> ids; // by what was requested
};

}
