#include "client/startup/RunningGame.h"

#include "base/engine/Application.h"

#include <array>
#include <cerrno>
#include <chrono>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <thread>
#include <unistd.h>

namespace tolvex {

namespace {

constexpr const char* LettersName = "running";
constexpr std::size_t LongestLink = 4096;

// Uses the path of the open folder descriptor, because socket addresses can't hold a long path.
sockaddr_un AddressIn(int folder) {
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    const std::string path = "/proc/self/fd/" + std::to_string(folder) + "/" + LettersName;
    path.copy(address.sun_path, sizeof(address.sun_path) - 1);
    return address;
}

template<class Call>
bool WithAddress(int folder, Call call) {
    const sockaddr_un address = AddressIn(folder);
    return call(reinterpret_cast<const sockaddr*>(&address), static_cast<socklen_t>(sizeof(address))) >= 0;
}

}

// If the folder isn't writable, a running game can't be detected; the player gets an error about the folder anyway.
RunningGame::RunningGame(const std::filesystem::path& folder, const std::string& link)
    : place(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)),
      letters(socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)),
      wasThere(flock(place, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    if (wasThere) {
        Give(link);
        return;
    }
    unlinkat(place, LettersName, 0); // left over from a game that was killed
    WithAddress(place, [&](const sockaddr* address, socklen_t size) { return bind(letters, address, size); });
}

RunningGame::~RunningGame() {
    if (!wasThere) unlinkat(place, LettersName, 0);
    for (const int file : {letters, place})
        if (file >= 0) close(file);
}

// Retries, because a game that has just started may not listen yet.
void RunningGame::Give(const std::string& link) const {
    const auto send = [&](const sockaddr* address, socklen_t size) {
        return sendto(letters, link.data(), link.size(), 0, address, size);
    };
    for (int tries = 0; tries < 50 && !WithAddress(place, send); ++tries)
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
}

void RunningGame::Listen() {
    std::array<char, LongestLink> bytes{};
    for (ssize_t count = 0; (count = recv(letters, bytes.data(), bytes.size(), 0)) >= 0;)
        Application::Get().OnLink.RaiseEach({bytes.data(), static_cast<std::size_t>(count)});
}

}
