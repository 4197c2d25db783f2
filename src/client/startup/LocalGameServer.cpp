/*
 * Runs the game's server as a child process and learns its state from the lines that it prints
 * into a pipe. `KeepRunning` drives everything after the first start: it reads output until the
 * server is ready, notices when the process has ended and starts it again. Progress lines set the
 * repaired or caught-up part, and any other line counts as the greeting that makes the server
 * ready. The greeting also yields the port, which the next start passes on so that the address
 * stays the same.
 */
#include "client/startup/LocalGameServer.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/core/Text.h"

#include <array>
#include <csignal>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <system_error>
#include <unistd.h>
#include <utility>

namespace tolvex {

namespace {

constexpr std::chrono::seconds ShortestLife{2}; // a server that ends sooner isn't restarted endlessly
constexpr int TooOld = 3;                       // the server's exit status if a newer version has saved the world

LocalGameServer* current = nullptr;

}

LocalGameServer::LocalGameServer(std::filesystem::path folder) : dataFolder(std::move(folder)) {
    Start();
    current = this;
}

LocalGameServer* LocalGameServer::Current() {
    return current;
}

void LocalGameServer::Start() {
    started = std::chrono::steady_clock::now();
    isReady = false;
    said.clear();
    repaired.reset();
    caughtUp.reset();
    const std::string file = std::filesystem::read_symlink("/proc/self/exe").replace_filename("gameserver");
    std::array<int, 2> pipe{};
    if (pipe2(pipe.data(), O_CLOEXEC) != 0) throw std::system_error(errno, std::generic_category(), "gameserver");
    const pid_t game = getpid();
    program = fork();
    if (program == 0) {
        // Ends the server when the game is killed. The game may have ended already before this call.
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        if (getppid() != game) _exit(0);
        // The copy on standard output stays open across `execl`, while both original pipe ends
        // close there because of `O_CLOEXEC`.
        dup2(pipe[1], STDOUT_FILENO);
        execl(file.c_str(), file.c_str(), "--port", port.c_str(), "--data", dataFolder.c_str(), "--admin", "admin",
              "--admin", "veteran-admin", nullptr);
        // Reached only if `execl` fails. The status differs from `TooOld`, so this counts as an
        // ordinary failed start.
        _exit(127);
    }
    close(pipe[1]);
    output = pipe[0];
    // Lets `HearOutput` take what is there and return, instead of blocking the game until the
    // server prints more.
    fcntl(output, F_SETFL, O_NONBLOCK);
    if (program < 0) throw std::system_error(errno, std::generic_category(), "gameserver");
}

LocalGameServer::~LocalGameServer() {
    current = nullptr;
    if (output >= 0) close(output);
    // Without a child, `program` is -1, and `kill` with -1 would signal every process that the
    // user may signal.
    if (program <= 0) return;
    kill(program, SIGTERM);
    waitpid(program, nullptr, 0);
}

// Output is read before the check for an end, so a greeting printed just before the server ended
// still counts. If the server ends after 0.5 seconds, calls return early until 2 seconds have
// passed since its start, and then one restarts it. `cannotStart` stays set through such restarts
// until a greeting arrives.
void LocalGameServer::KeepRunning() {
    if (!isReady) HearOutput();
    if (program > 0) {
        int status = 0;
        if (waitpid(program, &status, WNOHANG) == 0) return;
        isTooOld = WIFEXITED(status) && WEXITSTATUS(status) == TooOld;
    }
    program = -1;
    cannotStart = cannotStart || !isReady;
    if (std::chrono::steady_clock::now() - started < ShortestLife) return;
    close(std::exchange(output, -1)); // the next start may fail before it has a new one
    Start();
}

void LocalGameServer::HearOutput() {
    std::array<char, 256> bytes{};
    for (ssize_t count = 0; (count = read(output, bytes.data(), bytes.size())) > 0;)
        said.append(bytes.data(), static_cast<std::size_t>(count));
    // An unfinished line stays in `said` for the next call: "Repairing: 4" followed by "0\n" is
    // handled once, as 40 percent.
    for (std::size_t end = 0; (end = said.find('\n')) != said.npos; said.erase(0, end + 1))
        HandleLine(said.substr(0, end));
}

void LocalGameServer::HandleLine(const std::string& line) {
    const auto part = [&line](std::string_view work) {
        return line.starts_with(work) ? std::optional(std::atoi(line.c_str() + work.size()) / 100.0) : std::nullopt;
    };
    // "Repairing: 40" gives 0.4. Both values are set for each line, so a new phase or the greeting
    // clears the old one.
    repaired = part("Repairing: ");
    caughtUp = part("Catching up: ");
    if (!repaired && !caughtUp) HandleReady(line);
}

// Reads the line that GameServer::Greeting describes.
void LocalGameServer::HandleReady(const std::string& line) {
    constexpr std::string_view damaged = "damaged: ";
    constexpr std::string_view restored = "restored: ";
    constexpr std::string_view lost = "lost: ";
    const bool isFirst = address.empty();
    // Notes about the world from an earlier start must not survive into this one.
    world = {};
    for (const std::string_view part : Text::Split(line, '|')) {
        const std::string_view words = Text::Trim(part);
        const auto place = words.find("https://");
        if (place != std::string_view::npos) address = words.substr(place);
        if (words == "new world") world.isNew = true;
        if (words.starts_with(restored)) world.restoredTo = DateTime::FromText(words.substr(restored.size()));
        if (words.starts_with(lost))
            for (const std::string_view word : Text::Split(words.substr(lost.size()), ", "))
                world.lost.emplace_back(word);
        if (words.starts_with(damaged)) world.damagedFile = words.substr(damaged.size());
    }
    port = address.substr(address.rfind(':') + 1);
    isReady = true;
    cannotStart = false;
    Log::i("The local game server is ready. " + line, LogGroup::Server);
    // Comes last, because handlers read the new state of the world.
    if (!isFirst) OnRestarted.RaiseEach();
}

std::string LocalGameServer::Certificate() const {
    return Files::Read(dataFolder / "certificate.pem").value_or("");
}

std::string LocalGameServer::AdministratorSecret() const {
    return std::string(Text::Trim(Files::Read(dataFolder / "administrators.secret").value_or("")));
}

std::string LocalGameServer::SentCode() const {
    const std::string mail = Files::Read(dataFolder / "mail.txt").value_or("");
    const std::string_view text = Text::Trim(mail);
    // Takes the text after the last space, or the whole text if there is none. Trimming comes
    // first, since a space at the end would leave an empty code.
    return std::string(text.substr(text.rfind(' ') + 1));
}

}
