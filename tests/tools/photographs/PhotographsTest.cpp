#include "base/core/Files.h"
#include "support/TempFolder.h"
#include "support/ToolRun.h"

#include <gtest/gtest.h>

namespace {

using namespace tolvex;

// Takes pictures of the real table into a folder.
void Take(const std::filesystem::path& folder, const std::string& beginnings) {
    const ToolRun run("../../../scripts/with-display env ASAN_OPTIONS=detect_leaks=0 " + InBuild("bin/photographs") +
                      " " + InSource("assets/photographs.yaml") + " " + folder.string() + " " + beginnings);
    ASSERT_TRUE(run.succeeded) << run.said;
}

TEST(PhotographsTest, APictureDoesNotDependOnThoseBefore) {
    const TempFolder alone, together;
    Take(alone.Path(), "3001");
    Take(together.Path(), "3432 3001");
    const std::string file = "pictures/photographs/3001.jpg";
    const auto picture = Files::Read(alone / file);
    ASSERT_TRUE(picture);
    EXPECT_EQ(*picture, Files::Read(together / file));
}

TEST(PhotographsTest, TheTableListsEachPicture) {
    const std::string table = Files::Read(InSource("assets/photographs.yaml")).value();
    for (const char* const folder : {"assets/pictures/photographs", "assets/avatars"})
        for (const auto& file : std::filesystem::directory_iterator(InSource(folder)))
            EXPECT_NE(table.find("    " + file.path().filename().string() + ":"), std::string::npos) << file.path();
}

}
