#pragma once

#include <filesystem>
#include <string>

namespace tolvex {

// One game plays in a folder. Whoever starts it there again, as the system does to follow a link, gets the one that runs.
class RunningGame {
public:
    // Becomes that game, or gives the link to the one that is there.
    RunningGame(const std::filesystem::path& folder, const std::string& link);
    ~RunningGame();
    RunningGame(const RunningGame&) = delete;
    RunningGame& operator=(const RunningGame&) = delete;

    bool WasThere() const { return wasThere; }
    // Passes on what others were started for since the last call.
    void Listen();

private:
    void Give(const std::string& link) const;

    int place; // the folder, held by this game until it ends, however it does
    int letters;
    bool wasThere;
};

}
