#include "base/core/Process.h"
#include "server/GameServer.h"

#include <csignal>
#include <cstdlib>
#include <iostream>

using tolvex::server::GameServer;

namespace {

GameServer* running = nullptr;

void End(int) {
    running->Stop();
}

std::filesystem::path FolderBesideProgram() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "share";
}

}

constexpr const char* Usage = "gameserver --port P --data DIR [--admin LOGIN]...\n";

int main(int count, char** words) {
    GameServer::Options options{.port = 0, .dataFolder = "server", .shareFolder = FolderBesideProgram()};
    for (int i = 1; i + 1 < count; i += 2) {
        const std::string_view name = words[i];
        if (name == "--port")
            options.port = std::atoi(words[i + 1]);
        else if (name == "--data")
            options.dataFolder = words[i + 1];
        else if (name == "--admin")
            options.administrators.emplace_back(words[i + 1]);
        else
            return std::cerr << Usage, 2;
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
        std::signal(SIGTERM, SIG_IGN); // it ends already
        std::signal(SIGINT, SIG_IGN);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
