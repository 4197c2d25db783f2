/*
 * Runs the photographs tool on the real table and checks that a picture comes out nearly the same
 * whether it is taken alone or after another one. A second test needs no tool: it checks that the
 * picture files in the asset folders are listed in the table.
 */
#include "base/core/Files.h"
#include "base/engine/backend/PictureFiles.h"
#include "support/TempFolder.h"
#include "support/ToolRun.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

using namespace tolvex;

// Takes pictures of the real table into a folder.
void Take(const std::filesystem::path& folder, const std::string& beginnings) {
    // ToolRun puts the build's bin folder in front, so the path climbs from there to the script,
    // which gets the actual tool as its argument.
    const ToolRun run("../../../scripts/with-display " + InBuild("bin/photographs") + " " +
                      InSource("assets/photographs.yaml") + " " + folder.string() + " " + beginnings);
    ASSERT_TRUE(run.succeeded) << run.said;
}

Pixels Read(const std::filesystem::path& file) {
    const std::string bytes = Files::Read(file).value();
    return ReadPicture({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
}

// Single pixels may differ.
TEST(PhotographsTest, APictureDoesNotDependOnThoseBefore) {
    const TempFolder alone, together;
    Take(alone.Path(), "3001");
    Take(together.Path(), "3432 3001");
    const Pixels one = Read(alone / "pictures/photographs/3001.jpg");
    const Pixels other = Read(together / "pictures/photographs/3001.jpg");
    // Must stop the test if the sizes differ, because the loop uses one index for both pictures.
    ASSERT_EQ(one.bytes.size(), other.bytes.size());
    double difference = 0;
    for (std::size_t i = 0; i < one.bytes.size(); ++i)
        difference += std::abs(one.bytes[i] - other.bytes[i]);
    // The limit applies to the average per byte: for 1,000,000 bytes, the differences may add up
    // to just under 100,000.
    EXPECT_LT(difference / static_cast<double>(one.bytes.size()), 0.1);
}

// Works in one direction only: an entry without a file isn't noticed. An entry is found as four
// spaces, the file name and a colon, so the indentation of the table matters.
TEST(PhotographsTest, TheTableListsEachPicture) {
    const std::string table = Files::Read(InSource("assets/photographs.yaml")).value();
    for (const char* const folder : {"assets/pictures/photographs", "assets/avatars", "assets/sprites/Things",
                                     "assets/sprites/Chests", "assets/sprites/Inbox", "assets/sprites/Money",
                                     "assets/sprites/Belts", "assets/sprites/Gyms", "assets/sprites/Disciplines"})
        for (const auto& file : std::filesystem::directory_iterator(InSource(folder)))
            if (file.path().extension() != ".yaml")
                EXPECT_NE(table.find("    " + file.path().filename().string() + ":"), std::string::npos) << file.path();
}

}
