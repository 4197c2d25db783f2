/*
 * Packs folders with ZipManager and checks the result with libzip, then unpacks a good archive and
 * two inputs that must be refused. Input, archives and output share one temporary folder, so a
 * file that leaves "out" would appear beside it.
 */
#include "client/foundation/ZipManager.h"
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>
#include <map>
#include <zip.h>

namespace tolvex {
namespace {

TEST(ZipManagerTest, PacksTheFolderButNotTheArchive) {
    const Process process;
    const TempFolder folder;
    Files::Write(folder / "in/a.txt", std::string(5000, 'a'));
    Files::Write(folder / "in/sub/ü.txt", "b");
    // The link points back to the folder that contains it, so following it would lead round in
    // circles.
    std::filesystem::create_directory_symlink(folder / "in", folder / "in/loop");
    // The archive lies in the folder to be packed and already exists; it must be replaced and must
    // not contain itself.
    Files::Write(folder / "in/packed.zip", "an older archive");
    ZipManager::CreateZip(folder / "in/packed.zip", folder / "in");

    zip_t* const archive = zip_open((folder / "in/packed.zip").c_str(), ZIP_RDONLY, nullptr);
    ASSERT_NE(archive, nullptr);
    std::map<std::string, std::uint64_t> sizes;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive, 0); ++i) {
        zip_stat_t entry;
        zip_stat_index(archive, static_cast<zip_uint64_t>(i), 0, &entry);
        sizes[entry.name] = entry.size;
        // The 5000 equal letters get below 100 bytes only if the entry is really compressed.
        EXPECT_LT(entry.comp_size, 100);
    }
    zip_discard(archive);
    // The map sorts the names, so the order inside the archive doesn't matter. Neither the link
    // nor the archive may appear here.
    EXPECT_THAT(sizes, testing::ElementsAre(std::pair("a.txt", 5000), std::pair("sub/ü.txt", 1)));
    EXPECT_THROW(ZipManager::CreateZip(folder / "no/such/folder.zip", folder / "in"), Error);
}

TEST(ZipManagerTest, UnpacksNothingOutsideTheFolder) {
    const Process process;
    const TempFolder folder;
    Files::Write(folder / "in/sub/a.txt", "content");
    ZipManager::CreateZip(folder / "good.zip", folder / "in");
    ZipManager::ExtractZip(*Files::Read(folder / "good.zip"), folder / "out");
    EXPECT_EQ(Files::Read(folder / "out/sub/a.txt"), "content");

    zip_t* const archive = zip_open((folder / "bad.zip").c_str(), ZIP_CREATE, nullptr);
    ASSERT_NE(archive, nullptr);
    // The path climbs out of "out" and would end in the folder above. The last 0 of the source
    // leaves the ownership of the text with the caller, so it must live until zip_close reads it.
    zip_file_add(archive, "../escaped.txt", zip_source_buffer(archive, "x", 1, 0), 0);
    ASSERT_EQ(zip_close(archive), 0);
    EXPECT_THROW(ZipManager::ExtractZip(*Files::Read(folder / "bad.zip"), folder / "out"), FormatError);
    EXPECT_FALSE(std::filesystem::exists(folder / "escaped.txt"));
    EXPECT_THROW(ZipManager::ExtractZip("no archive", folder / "out"), FormatError);
}

}
}
