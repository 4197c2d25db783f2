#include "base/core/Process.h"
#include "server/GameServer.h"

#include <algorithm>
#include <charconv>
#include <csignal>
#include <iostream>
#include <sys/stat.h>

using tolvex::server::GameServer;

namespace {

GameServer* running = nullptr;

void End(int) {
    running->Stop();
}

std::filesystem::path FolderBesideProgram() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "share";
}

constexpr const char* Usage =
    "gameserver [--port PORT] [--data DIR] [--address ADDRESS] [--admin LOGIN]... [--levers]\n"
    "  --port     0, or none, takes a free one\n"
    "  --data     where the server keeps its world: ./server without it\n"
    "  --address  of this machine, on which others can connect; only this machine can without it\n"
    "  --admin    may do what players may not, with the secret in DIR/administrators.secret\n"
    "  --levers   lets tests change what the server does\n";

int ReadPort(std::string_view text) {
    int port = -1;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
    if (error != std::errc() || end != text.data() + text.size() || port < 0 || port > 65535)
        throw std::invalid_argument(std::string(text) + " is not a port");
    return port;
}

GameServer::Options ReadOptions(const std::vector<std::string>& words) {
    GameServer::Options options{.port = 0, .dataFolder = "server", .shareFolder = FolderBesideProgram()};
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string& name = words[i];
        if (name == "--levers") {
            options.hasLevers = true;
            continue;
        }
        const bool isKnown = name == "--port" || name == "--data" || name == "--address" || name == "--admin";
        if (!isKnown) throw std::invalid_argument("unknown option " + name);
        if (++i == words.size() || words[i].empty()) throw std::invalid_argument(name + " needs a value");
        if (name == "--port") options.port = ReadPort(words[i]);
        if (name == "--data") options.dataFolder = words[i];
        if (name == "--address") options.address = words[i];
        if (name == "--admin") options.administrators.push_back(words[i]);
    }
    return options;
}

}

int main(int count, char** given) {
    const std::vector<std::string> words(given + 1, given + count);
    if (std::ranges::count(words, "--help") > 0) {
        std::cout << Usage;
        return 0;
    }
    umask(S_IRWXG | S_IRWXO); // the server's files contain players' secrets
    GameServer::Options options;
    try {
        options = ReadOptions(words);
    } catch (const std::invalid_argument& error) {
        std::cerr << error.what() << '\n' << Usage;
        return 2;
    }
    try {
        const tolvex::Process process;
        GameServer server(options);
        running = &server;
        std::signal(SIGTERM, End);
        std::signal(SIGINT, End);
        std::signal(SIGPIPE, SIG_IGN);
        std::cout << server.Greeting() << std::endl;
        server.Run();
        std::signal(SIGTERM, SIG_IGN); // already shutting down
        std::signal(SIGINT, SIG_IGN);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
