#pragma once

#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "support/Folders.h"

#include <array>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

namespace tolvex {

// Runs the local game server as a separate process, on a free port and with a new world. New players have completed the
// tutorial.
//
// Each run of a test has the same date and random numbers, so that no test fails by chance. Time only passes while the
// test's own world runs (see ServerTest.h), for the game and the server alike. --gtest_random_seed chooses other random
// numbers, HOLLOWGRIP_TIME another date.
class LocalServer {
public:
    // In a game that another test has started (see OtherGame.h), this connects to that test's server.
    LocalServer() {
        if (const char* place = std::getenv(OfAnother)) {
            port = std::atoi(place);
            folder = std::string(place).substr(std::string(place).find(' ') + 1);
            DeviceClock::Share(ClockFile());
            return;
        }
        folder = NewFolder();
        std::filesystem::copy(NewWorld().folder, folder);
        DeviceClock::Share(ClockFile());
        Start();
    }
    ~LocalServer() {
        DeviceClock::StopSharing();
        if (IsOfAnother()) return;
        Kill();
        std::filesystem::remove_all(folder);
    }
    LocalServer(const LocalServer&) = delete;

    static constexpr const char* OfAnother = "HOLLOWGRIP_SERVED_BY";
    static bool IsOfAnother() { return std::getenv(OfAnother) != nullptr; }
    // The information that another game needs to connect.
    std::string Place() const { return std::to_string(port) + " " + folder.string(); }

    void Kill(int signal = SIGTERM) {
        if (program <= 0) return;
        kill(program, signal);
        waitpid(program, nullptr, 0);
        program = 0;
    }
    bool IsRunning() const { return program > 0 || IsOfAnother(); }
    // Uses the same port and folder as before. While the server was off, another program may have got the port for a
    // moment.
    void Start() {
        for (int tries = 0; !TryToStart(); ++tries) {
            if (port == 0 || tries == 50) throw std::runtime_error("The server did not start.");
            usleep(100'000);
        }
    }

    // Starts with a new world and other settings; see docs/servers.md.
    void StartAnew(const std::string& settings) {
        Kill();
        for (const char* file : {"server.db", "server.db-wal", "server.db-shm"})
            std::filesystem::remove(folder / file);
        std::filesystem::remove_all(folder / "backup");
        Files::Write(folder / "settings.json", settings);
        Start();
    }

    std::string Url() const { return "https://localhost:" + std::to_string(port); }
    std::string Certificate() const { return Files::Read(folder / "certificate.pem").value_or(""); }
    // The secret for administrators and for the test levers.
    std::string Secret() const {
        const std::string secret = Files::Read(folder / "administrators.secret").value_or("");
        return secret.substr(0, secret.find('\n'));
    }
    const std::filesystem::path& Folder() const { return folder; }

private:
    bool TryToStart() {
        std::array<int, 2> pipe{};
        if (::pipe(pipe.data()) != 0) throw std::runtime_error("No pipe.");
        // Allocate before the fork: the child may find the memory locked by a thread that it doesn't have.
        const std::string executable = InBuild("bin/gameserver");
        const std::string portText = std::to_string(port);
        const std::string seed = std::to_string(GTEST_FLAG_GET(random_seed));
        const std::string clock = ClockFile();
        std::vector<const char*> words{executable.c_str(), "--port",      portText.c_str(), "--data",
                                       folder.c_str(),     "--admin",     "admin",          "--admin",
                                       "veteran-admin",    "--levers",    "--seed",         seed.c_str(),
                                       "--clock",          clock.c_str(), nullptr};
        program = fork();
        if (program == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL); // stops the server if the test crashes
            dup2(pipe[1], STDOUT_FILENO);
            close(pipe[0]);
            execv(executable.c_str(), const_cast<char* const*>(words.data()));
            _exit(127);
        }
        close(pipe[1]);
        std::string said; // may begin with lines about the server's progress
        const std::string place = "https://localhost:";
        for (char c = 0; read(pipe[0], &c, 1) == 1 && (c != '\n' || said.find(place) == said.npos);)
            said += c;
        close(pipe[0]);
        const auto address = said.find(place);
        if (address == said.npos) {
            Kill();
            return false;
        }
        port = std::stoi(said.substr(address + place.size()));
        return true;
    }

    // Creating a world takes longer than opening one, so each test program creates one, and each test gets a copy.
    struct OnlyItsWorld {};
    explicit LocalServer(OnlyItsWorld) : folder(NewFolder()) {
        Files::Write(folder / "settings.json", R"({"tutorialDone": true})");
        DeviceClock::Share(ClockFile());
        const char* const time = std::getenv("HOLLOWGRIP_TIME");
        DeviceClock::Freeze(DateTime::FromText(time ? time : "2026-06-01T12:00:00Z").value()); // a Monday
        Start();
        Kill();
        DeviceClock::Advance(TimeSpan::FromSeconds(10));
        Start(); // runs the first jobs of the new world
        Kill();
        for (const char* file : {"certificate.key", "certificate.pem", "administrators.secret"}) // one per server
            std::filesystem::remove(folder / file);
    }
    static const LocalServer& NewWorld() {
        static const LocalServer made{OnlyItsWorld{}};
        return made;
    }
    static std::filesystem::path NewFolder() {
        std::string name = std::filesystem::temp_directory_path() / "server-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("No temporary folder.");
        return name;
    }

    std::filesystem::path ClockFile() const { return folder / "clock"; }

    std::filesystem::path folder;
    pid_t program = 0;
    int port = 0;
};

}
