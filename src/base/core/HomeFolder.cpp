/*
 * Tries the variable HOME, then the user's entry in the system's list, then a fixed folder, and
 * accepts only absolute paths.
 */
#include "base/core/HomeFolder.h"

#include <cstdlib>
#include <pwd.h>
#include <unistd.h>

namespace tolvex {

std::filesystem::path HomeFolder() {
    if (const char* const set = std::getenv("HOME"); set && *set == '/') return set;
    const passwd* const user = getpwuid(getuid());
    return user && *user->pw_dir == '/' ? user->pw_dir : "/var/tmp"; // a restart empties /tmp
}

}
