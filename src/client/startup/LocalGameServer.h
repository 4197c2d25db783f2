#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"

#include <chrono>
#include <filesystem>
#include <optional>
#include <string>
#include <sys/types.h>
#include <vector>

namespace tolvex {

// The game's own server, used when no other server was given. It ends with the game.
class LocalGameServer {
public:
    // Starts the server; its data is stored in this folder.
    explicit LocalGameServer(std::filesystem::path dataFolder);
    ~LocalGameServer();
    LocalGameServer(const LocalGameServer&) = delete;
    LocalGameServer& operator=(const LocalGameServer&) = delete;

    // The running local server; null when the game uses another server.
    static LocalGameServer* Current();

    // Reads the server's output, and restarts the server if it has ended. Call this regularly.
    void KeepRunning();
    // "https://localhost:40123", known once the server is ready. It stays the same after a restart.
    const std::string& Address() const { return address; }
    bool IsReady() const { return isReady; }
    // The server ended before it was ready, and will do so again unless something changes.
    bool CannotStart() const { return cannotStart; }
    // It can't start because a newer version of the game has saved the world.
    bool IsTooOld() const { return isTooOld; }
    // How much of a damaged world the starting server has repaired, from 0 to 1; empty if the world is sound.
    std::optional<double> RepairedPart() const { return repaired; }
    // How much of a long absence the starting server has caught up with; empty after a short one.
    std::optional<double> CaughtUpPart() const { return caughtUp; }
    // The certificate to trust; available once the server is ready.
    std::string Certificate() const;
    // The secret that administrators need to log in.
    std::string AdministratorSecret() const;
    const std::filesystem::path& DataFolder() const { return dataFolder; }

    // The state of the saved world when the server last started. The server moves a damaged world to `damagedFile`. If
    // it restored an earlier state, `restoredTo` is the time of that state, and `lost` says what is missing:
    // "fighters".
    struct World {
        bool isNew = false;
        std::string damagedFile;
        std::optional<DateTime> restoredTo;
        std::vector<std::string> lost;
    };
    const World& FoundWorld() const { return world; }
    // The server is ready again after a restart.
    Event<> OnRestarted;

    // The local server can't send e-mails. Returns the login code from the newest one.
    std::string SentCode() const;

private:
    void Start();
    void HearOutput();
    void HandleLine(const std::string& line);
    void HandleReady(const std::string& line);

    std::filesystem::path dataFolder;
    std::string port = "0"; // any free port at first, then always the same one
    std::string address;
    std::string said;
    World world;
    std::optional<double> repaired;
    std::optional<double> caughtUp;
    bool isReady = false;
    bool cannotStart = false;
    bool isTooOld = false;
    std::chrono::steady_clock::time_point started;
    pid_t program = -1;
    int output = -1;
};

}
