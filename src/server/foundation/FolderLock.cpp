/*
 * Takes an exclusive flock on the folder itself, asking again every 20 milliseconds for about 10
 * seconds; closing the descriptor gives the lock up.
 */
#include "server/foundation/FolderLock.h"

#include <cerrno>
#include <chrono>
#include <fcntl.h>
#include <stdexcept>
#include <sys/file.h>
#include <thread>
#include <unistd.h>

namespace tolvex::server {

FolderLock::FolderLock(const std::filesystem::path& folder)
    : place(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    constexpr std::chrono::seconds longestEnd{10};
    const auto end = std::chrono::steady_clock::now() + longestEnd;
    while (flock(place, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        if (std::chrono::steady_clock::now() > end) {
            // No destructor runs for an object whose constructor throws, so the descriptor is
            // closed here.
            close(place);
            throw std::runtime_error("Another server uses " + folder.string() + ".");
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
}

FolderLock::~FolderLock() {
    if (place >= 0) close(place);
}

}
