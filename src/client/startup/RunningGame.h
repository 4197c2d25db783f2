#pragma once

#include <filesystem>
#include <string>

namespace tolvex {

// Allows one running game per folder. A second start, for example by the system to open a link, goes to the running
// game.
class RunningGame {
public:
    // Becomes the running game, or sends the link to the existing one.
    RunningGame(const std::filesystem::path& folder, const std::string& link);
    ~RunningGame();
    RunningGame(const RunningGame&) = delete;
    RunningGame& operator=(const RunningGame&) = delete;

    bool WasThere() const { return wasThere; }
    // Handles the links that other starts have sent since the last call.
    void Listen();

private:
    void Give(const std::string& link) const;

    int place; // the folder, locked by this game until it ends in any way
    int letters;
    bool wasThere;
};

}
