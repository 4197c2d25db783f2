#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"

#include <chrono>
#include <filesystem>
#include <optional>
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

    // The one of this game; null when it plays against another server.
    static LocalGameServer* Current();

    // Hears what the server says, and starts it again when it has ended, which no player can do himself. Call it now
    // and then.
    void KeepRunning();
    // "https://localhost:40123" since it first listened there. It keeps that address.
    const std::string& Address() const { return address; }
    bool IsReady() const { return isReady; }
    // It has ended before it was ready, and will again unless something changes.
    bool CannotStart() const { return cannotStart; }
    // What to trust it by; there as soon as it is ready.
    std::string Certificate() const;
    // What it asks of its administrators.
    std::string AdministratorSecret() const;
    const std::filesystem::path& DataFolder() const { return dataFolder; }

    // What it found when it last started: no game to go on with, or a damaged one, which it has put aside in that file. If it
    // could, it has restored it as it was at some time.
    struct World {
        bool isNew = false;
        std::string damagedFile;
        std::optional<DateTime> restoredTo;
    };
    const World& FoundWorld() const { return world; }
    // It is ready once more, after it had ended.
    Event<> OnRestarted;

    // It cannot send the e-mail with the code for a sign-in. This is the code in the newest one.
    std::string SentCode() const;

private:
    void Start();
    void HearOutput();
    void HandleReady(const std::string& line);

    std::filesystem::path dataFolder;
    std::string port = "0"; // any that is free, and then that one
    std::string address;
    std::string said;
    World world;
    bool isReady = false;
    bool cannotStart = false;
    std::chrono::steady_clock::time_point started;
    pid_t program = -1;
    int output = -1;
};

}
