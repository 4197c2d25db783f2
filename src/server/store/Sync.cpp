/*
 * Flushes a file or folder through a read-only descriptor, since a folder can't be opened for
 * writing.
 */
#include "server/store/Sync.h"

#include <fcntl.h>
#include <unistd.h>

namespace tolvex::server {

void Sync(const std::filesystem::path& place) {
    const int descriptor = open(place.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return;
    fsync(descriptor);
    close(descriptor);
}

}
