#include "base/core/HomeFolder.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <pwd.h>
#include <string>
#include <unistd.h>

namespace tolvex {
namespace {

// Otherwise a player's gym lies in a folder that the next restart empties, or in the current one.
TEST(HomeFolderTest, IsKnownWithoutTheVariable) {
    const char* const set = std::getenv("HOME");
    const std::string before = set ? set : "";
    setenv("HOME", "/somewhere", 1);
    EXPECT_EQ(HomeFolder(), "/somewhere");
    const passwd* const user = getpwuid(getuid());
    ASSERT_TRUE(user);
    setenv("HOME", "", 1);
    EXPECT_EQ(HomeFolder(), user->pw_dir);
    unsetenv("HOME");
    EXPECT_EQ(HomeFolder(), user->pw_dir);
    if (set) setenv("HOME", before.c_str(), 1);
}

}
}
