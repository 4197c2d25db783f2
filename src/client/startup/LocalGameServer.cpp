#include "client/startup/LocalGameServer.h"

#include <array>
#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <poll.h>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <system_error>
#include <unistd.h>

namespace tolvex {

namespace {

constexpr std::chrono::seconds ShortestLife{2}; // one that ends at once is not started again and again

}

LocalGameServer::LocalGameServer(std::filesystem::path folder) : dataFolder(std::move(folder)) {
    Start();
}

void LocalGameServer::Start() {
    started = std::chrono::steady_clock::now();
    const std::string file = std::filesystem::read_symlink("/proc/self/exe").replace_filename("gameserver");
    std::array<int, 2> pipe{};
    if (pipe2(pipe.data(), O_CLOEXEC) != 0) throw std::system_error(errno, std::generic_category(), "gameserver");
    const pid_t game = getpid();
    program = fork();
    if (program == 0) {
        // Also when the game is killed. It may have been already, before this was asked for.
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        if (getppid() != game) _exit(0);
        dup2(pipe[1], STDOUT_FILENO);
        execl(file.c_str(), file.c_str(), "--port", port.c_str(), "--data", dataFolder.c_str(), nullptr);
        _exit(127);
    }
    close(pipe[1]);
    output = pipe[0];
    if (program < 0) throw std::system_error(errno, std::generic_category(), "gameserver");
}

LocalGameServer::~LocalGameServer() {
    if (output >= 0) close(output);
    if (program <= 0) return;
    kill(program, SIGTERM);
    waitpid(program, nullptr, 0);
}

std::string LocalGameServer::WaitForAddress() {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::seconds(30);
    std::string line;
    while (!line.ends_with('\n')) {
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(end - Clock::now()).count();
        pollfd waiting{.fd = output, .events = POLLIN, .revents = 0};
        char next = 0;
        if (left <= 0 || poll(&waiting, 1, static_cast<int>(left)) <= 0 || read(output, &next, 1) != 1)
            throw std::runtime_error("The game server that comes with the game did not start.");
        line += next;
    }
    line = line.substr(line.find("https://"), line.size() - 1 - line.find("https://"));
    port = line.substr(line.rfind(':') + 1);
    return line;
}

void LocalGameServer::KeepRunning() {
    if (std::chrono::steady_clock::now() - started < ShortestLife) return;
    if (program > 0 && waitpid(program, nullptr, WNOHANG) == 0) return;
    close(output);
    Start();
}

}
