/*
 * Writes preferences to a file, reads them through a second instance, then cuts the file in half
 * and checks that it can be opened and used again. The two Process scopes stand for two runs of
 * the program.
 */
#include "base/engine/Preferences.h"

#include "base/core/Process.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace tolvex {
namespace {

TEST(PreferencesTest, AreSavedForTheNextProcess) {
    // The process id keeps test processes that run at the same time off each other's file.
    const auto file = std::filesystem::temp_directory_path() / ("preferences-" + std::to_string(getpid()));
    {
        const Process process;
        Preferences::Get().Open(file);
        Preferences::Get().SetInt("volume", 7);
        Preferences::Get().SetFloat("ratio", 0.25F);
        Preferences::Get().SetText("name", "O'Malley \xE2\x9C\x93");
        Preferences::Get().SetInt("gone", 1);
        Preferences::Get().Delete("gone");
        // Another instance can read the file while the first one still has it open, as after a crash.
        Preferences other;
        other.Open(file);
        EXPECT_EQ(other.GetInt("volume"), 7);
        EXPECT_EQ(other.GetFloat("ratio"), 0.25F);
        EXPECT_EQ(other.GetText("name"), "O'Malley \xE2\x9C\x93");
        EXPECT_FALSE(other.Has("gone"));
        // A value stored as another type counts as missing, so the fallback is returned.
        EXPECT_EQ(other.GetText("volume", "a number"), "a number");
    }
    // A truncated file must not prevent the next start.
    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
    {
        const Process process;
        Preferences::Get().Open(file);
        EXPECT_FALSE(Preferences::Get().Has("volume"));
        Preferences::Get().SetInt("volume", 8);
        Preferences other;
        other.Open(file);
        EXPECT_EQ(other.GetInt("volume"), 8);
    }
    // Removing a file that doesn't exist is no error, so companions that were never created do no
    // harm here.
    for (const char* ending : {"", "-wal", "-shm", ".damaged"})
        std::filesystem::remove(file.string() + ending);
}

}
}
