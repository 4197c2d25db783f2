/*
 * Starts the game server from the command line and turns whatever ends it into an exit code. The
 * words are first checked and gathered into options, and only then is the server built and run
 * until a signal stops it. The signal handler reaches the server through a global pointer, so that
 * pointer has to be set before the handlers are installed. Bad options end with 2, a store of a
 * newer kind with 3 and other failures with 1.
 */
#include "base/core/Process.h"
#include "server/foundation/GameServer.h"
#include "server/store/Database.h"

#include <algorithm>
#include <arpa/inet.h>
#include <array>
#include <charconv>
#include <climits>
#include <csignal>
#include <iostream>
#include <sys/stat.h>

using tolvex::server::GameServer;
using tolvex::server::StoreError;

namespace {

// A signal handler is given nothing but the signal's number, so it can find the server only
// through a global.
GameServer* running = nullptr;

void End(int) {
    running->Stop();
}

// Drops the program's name and then its folder: /opt/game/bin/gameserver gives /opt/game/share. It
// follows the running program itself, so the folder from which it was started doesn't matter.
std::filesystem::path FolderBesideProgram() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "share";
}

constexpr const char* Usage =
    "gameserver [--port PORT] [--data DIR] [--address ADDRESS] [--admin LOGIN]... [--levers]\n"
    "           [--seed NUMBER] [--clock FILE]\n"
    "  --port     without it, or with 0, the server takes any free port\n"
    "  --data     the folder for the server's world; ./server without it\n"
    "  --address  the IP address at which other machines can connect; without it, only this machine can\n"
    "  --admin    the login of an administrator, whose game needs the secret in DIR/administrators.secret\n"
    "  --levers   lets tests change what the server does\n"
    "  --seed     for random numbers that are the same in each run; needs --levers, like the next one\n"
    "  --clock    the file with the server's time, which tests change\n";

// Accepts whole numbers from 0 to `most`. With 65535 as the limit, "80x" fails because reading
// stops before the x, "70000" because it is too large, and an empty text because there are no
// digits.
int ReadNumber(std::string_view text, int most, const char* what) {
    int number = -1;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number < 0 || number > most)
        throw std::invalid_argument(std::string(text) + " is not " + what);
    return number;
}

// Players enter this address and the certificate names it, so it can't stand for all addresses of the machine.
std::string ReadAddress(const std::string& text) {
    in6_addr address{};
    const bool isAddress =
        inet_pton(AF_INET, text.c_str(), &address) == 1 || inet_pton(AF_INET6, text.c_str(), &address) == 1;
    if (!isAddress || IN6_IS_ADDR_UNSPECIFIED(&address))
        throw std::invalid_argument("--address needs the IP address of this machine that players enter, such as "
                                    "192.168.1.20, not " +
                                    text);
    return text;
}

GameServer::Options ReadOptions(const std::vector<std::string>& words) {
    GameServer::Options options{.port = 0, .dataFolder = "server", .shareFolder = FolderBesideProgram()};
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string& name = words[i];
        if (name == "--levers") {
            options.hasLevers = true;
            continue;
        }
        constexpr std::array withValue{"--port", "--data", "--address", "--admin", "--seed", "--clock"};
        if (std::ranges::count(withValue, name) == 0) throw std::invalid_argument("unknown option " + name);
        // Moves on to the value, so the loop's own step then reaches the next name. An option at
        // the very end, or one followed by an empty word, is refused.
        if (++i == words.size() || words[i].empty()) throw std::invalid_argument(name + " needs a value");
        if (name == "--port") options.port = ReadNumber(words[i], 65535, "a port");
        if (name == "--data") options.dataFolder = words[i];
        if (name == "--address") options.address = ReadAddress(words[i]);
        if (name == "--admin") options.administrators.push_back(words[i]);
        if (name == "--seed") options.seed = ReadNumber(words[i], INT_MAX, "a seed");
        if (name == "--clock") options.clock = words[i];
    }
    // Checked only after the loop, so that --levers may also come after the options that need it.
    if ((options.seed || !options.clock.empty()) && !options.hasLevers)
        throw std::invalid_argument("--seed and --clock need --levers");
    return options;
}

}

int main(int count, char** given) {
    const std::vector<std::string> words(given + 1, given + count);
    if (std::ranges::count(words, "--help") > 0) {
        std::cout << Usage;
        return 0;
    }
    // Has to come before the server creates its first file, since the mask doesn't change files
    // that already exist.
    umask(S_IRWXG | S_IRWXO); // the server's files contain players' secrets
    GameServer::Options options;
    try {
        options = ReadOptions(words);
    } catch (const std::invalid_argument& error) {
        std::cerr << error.what() << '\n' << Usage;
        return 2;
    }
    // Ending each line with a flush lets a program that reads this output through a pipe see the
    // progress at once.
    options.progress = [](int percent) { std::cout << "Repairing: " << percent << std::endl; };
    options.catchingUp = [](int percent) { std::cout << "Catching up: " << percent << std::endl; };
    try {
        // Declared before the server and therefore destroyed after it.
        const tolvex::Process process;
        GameServer server(options);
        running = &server;
        std::signal(SIGTERM, End);
        std::signal(SIGINT, End);
        // Writing to a connection that the other side has closed then fails with an error instead
        // of ending the whole process.
        std::signal(SIGPIPE, SIG_IGN);
        std::cout << server.Greeting() << std::endl;
        server.Run();
        // The server is destroyed when this block ends, while `running` still points to it.
        // Another signal in that time must not call Stop on it.
        std::signal(SIGTERM, SIG_IGN); // already shutting down
        std::signal(SIGINT, SIG_IGN);
        return 0;
    } catch (const StoreError& error) {
        std::cerr << error.what() << '\n';
        constexpr int tooOld = 3; // the game asks for an update
        return error.Why() == StoreError::Cause::Newer ? tooOld : 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
