#pragma once

#include <chrono>
#include <filesystem>
#include <string>
#include <sys/types.h>

namespace tolvex {

// The game server that the game brings along and plays against when it was given no other. It ends with the game.
class LocalGameServer {
public:
    // Starts it; it keeps its state in that folder.
    explicit LocalGameServer(std::filesystem::path dataFolder);
    ~LocalGameServer();
    LocalGameServer(const LocalGameServer&) = delete;
    LocalGameServer& operator=(const LocalGameServer&) = delete;

    // "https://localhost:40123", once it listens there. Throws when it does not within half a minute.
    std::string WaitForAddress();
    // What to trust it by; there as soon as it listens.
    std::filesystem::path Certificate() const { return dataFolder / "certificate.pem"; }
    // Starts it again at the same address when it has ended, which no player can do himself. Call it now and then.
    void KeepRunning();

private:
    void Start();

    std::filesystem::path dataFolder;
    std::string port = "0"; // any that is free, and then that one
    std::chrono::steady_clock::time_point started;
    pid_t program = -1;
    int output = -1;
};

}
