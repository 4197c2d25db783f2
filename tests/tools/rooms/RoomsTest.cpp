/*
 * Runs the rooms tool on a small made-up project in a temporary folder and checks the files it
 * leaves there. The fixture writes the definitions that the rooms share, and each test then adds
 * its own lines to one room, runs the tool and looks at either the output or the error text.
 * Results are compared by size and by fragments of text, so the tests don't pin down the exact
 * geometry.
 */
#include "base/core/Files.h"
#include "support/TempFolder.h"
#include "support/ToolRun.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using namespace tolvex;
using testing::HasSubstr;
using testing::Not;

class RoomsTest : public testing::Test {
protected:
    RoomsTest() {
        Files::Write(folder / "finishes.yaml",
                     "sash: [paint 5A5248, paint 4A4E52, paint 3C434C, paint 2B323C, paint 20262E, "
                     "metal 2A3038, metal 3A4048, metal C9973E]\n");
        Files::Write(folder / "parts.yaml", "door: [{ box: 1 2 0.1, at: 0 1 -0.05, of: wood 8A5A33 }]\n");
        Files::Write(folder / "prints.yaml", "exit: 0 0 128 64\n");
    }

    // Writes the room anew and runs the tool on it, so a test can call this repeatedly. The fixed
    // lines come first and more follows as further lines of the same file; several settings
    // therefore need line breaks between them.
    ToolRun Make(const std::string& more) const {
        Files::Write(folder / "rooms/Cellar.yaml", "free: 4 3\ntier: 1\nheight: 3\nair: 444C6C 2A221C 10182C 34 120\n"
                                                   "light: FFEFD6 3.1 FFE2B8 1.6 6A9CFF 1.4\n"
                                                   "free floor: rubber 2A4A66\nfloor: planks A8814F\n" +
                                                       more + "\n");
        return ToolRun("rooms " + folder.Path().string() + " " + (folder / "made").string());
    }
    // A missing file reads as empty text. A check that something is absent would pass then too, so
    // pair it with one that expects content from the same file.
    std::string Read(const std::string& file) const { return Files::Read(folder / "made/Rooms" / file).value_or(""); }

    TempFolder folder;
};

TEST_F(RoomsTest, MakesARoomWithWhatStandsOnItsWalls) {
    ASSERT_TRUE(Make("walls: bricks A8705A").succeeded);
    // Must be read before the second Make, which writes to the same output folder.
    const std::size_t bare = Read("CellarRoom.mesh").size();
    EXPECT_THAT(Read("Cellar.yaml"), HasSubstr("fogStart: 34"));
    EXPECT_THAT(Read("Cellar.yaml"), HasSubstr("Materials/BrickWall"));
    EXPECT_THAT(Read("Cellar.yaml"), Not(HasSubstr("outerLight")));

    // The same walls as before, so that the growth of the mesh comes from the added lines. The
    // window takes four numbers here; the error cases below give it a word or only two.
    const ToolRun furnished = Make("walls: bricks A8705A\nback: door bare window\nwindow: 1 2.4 0.8 0.7\n"
                                   "ground: 0 1 stone 262A34\nhang: Gear/HallLamp 2.8");
    ASSERT_TRUE(furnished.succeeded) << furnished.said;
    EXPECT_GT(Read("CellarRoom.mesh").size(), bare);
    EXPECT_THAT(Read("Cellar.yaml"), HasSubstr("hanging2: { use: Gear/HallLamp"));
    EXPECT_THAT(Read("Cellar.yaml"), HasSubstr("outerLight")); // the room has a view to the outside
}

TEST_F(RoomsTest, ReportsUnknownNames) {
    // Only the first entry names std::pair: the list takes its element type from it, and the plain
    // braces after it convert to that type. Keep it on whichever entry comes first.
    for (const auto& [said, problem] : {std::pair{"walls: chocolate 5A3010", "there is no surface chocolate"},
                                        {"walls: bricks A8705A\nback: slide", "there is no part slide"},
                                        {"walls: bricks A8705A\nback: window\nwindow: high", "these are not numbers"},
                                        {"walls: bricks A8705A\nback: window\nwindow: 1 2", "these are not 4 numbers"},
                                        {"walls: bricks brown", "has no colour"}}) {
        const ToolRun run = Make(said);
        EXPECT_FALSE(run.succeeded) << said;
        EXPECT_THAT(run.said, HasSubstr(problem));
    }
}

}
