/*
 * Tries file writing, reading, deletion and name checking, the first three on real temporary
 * folders. Results are judged by what the disk holds afterwards, including the number of directory
 * entries, so a leftover helper file fails a test even when the content is right. Tests that touch
 * the disk make a folder of their own.
 */
#include "base/core/Files.h"
#include "base/core/Errors.h"
#include "support/TempFolder.h"

#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

namespace tolvex {
namespace {

namespace fs = std::filesystem;

TEST(FilesTest, WritesWholeFilesAndLeavesNoTemporaryOnes) {
    const TempFolder folder;
    const fs::path file = folder / "deep/er/file.dat";
    EXPECT_EQ(Files::Read(file), std::nullopt);
    Files::Write(file, std::string("a\0b", 3));
    Files::Write(file, "second", Files::Readers::OnlyTheUser);
    EXPECT_EQ(Files::Read(file), "second");
    EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    EXPECT_EQ(std::distance(fs::directory_iterator(file.parent_path()), {}), 1);
    EXPECT_EQ(Files::Read(file.parent_path()), std::nullopt);

    fs::create_directory(folder / "taken");
    EXPECT_THROW(Files::Write(folder / "taken", "x"), Error);
    // The two entries are "deep" and "taken": a write that fails must clean up after itself too.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.Path()), {}), 2);
}

TEST(FilesTest, WritesBesideTheLeftoversOfAKilledProcess) {
    const TempFolder folder;
    // Takes the names with numbers 0 to 999 in advance, so the write has to succeed although they
    // exist.
    for (int number = 0; number < 1000; ++number) // this process has hardly written any files yet
        std::ofstream(folder / ("file." + std::to_string(::getpid()) + "-" + std::to_string(number) + ".new"));
    Files::Write(folder / "file", "x");
    EXPECT_EQ(Files::Read(folder / "file"), "x");
}

TEST(FilesTest, DeletesLinksButNotTheirTargets) {
    const TempFolder folder;
    Files::Write(folder / "kept/file", "x");
    fs::create_directory(folder / "doomed");
    fs::create_directory_symlink(folder / "kept", folder / "doomed/link");
    Files::Write(folder / "doomed/locked/file", "x");
    // Without the execute permission an ordinary user can't remove what the folder contains, so
    // deletion has to deal with permissions first.
    fs::permissions(folder / "doomed/locked", fs::perms::owner_read);
    DirectoryExtension::DeleteDirectory(folder / "doomed");
    EXPECT_FALSE(fs::exists(folder / "doomed"));
    EXPECT_EQ(Files::Read(folder / "kept/file"), "x");
}

TEST(FilesTest, KeepsExternalNamesInsideTheirFolder) {
    EXPECT_EQ(Files::Inside("data", "a/b.txt"), "data/a/b.txt");
    // "a/.." stays within "data" but names the folder itself, and is refused as well.
    for (const std::string& name :
         std::vector<std::string>{"", "/etc/passwd", "../x", "a/../../x", "a/..", std::string("a\0b", 3)})
        EXPECT_EQ(Files::Inside("data", name), std::nullopt) << name;
}

}
}
