/*
 * Runs the furniture tool on a tiny workshop in a temporary folder and checks the files it makes
 * and the errors it reports. The fixture writes the shared finishes, parts and prints once; Make
 * then writes the description of one table, runs the tool and returns its result, and Read fetches
 * a created file. Make overwrites the description but keeps the output folder, so a later run in
 * the same test still sees the files of earlier ones.
 */
#include "base/core/Files.h"
#include "support/TempFolder.h"
#include "support/ToolRun.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using namespace tolvex;
using testing::HasSubstr;

// A workshop with one finish and one part, which creates a single piece of furniture.
class FurnitureTest : public testing::Test {
protected:
    FurnitureTest() {
        // One finish for each of the eight tiers: tier 5 has "paint own" and tier 8 "metal
        // FFC554".
        Files::Write(folder / "finishes.yaml",
                     "frame: [paint own 1, paint own, paint own, paint own, paint own, paint own, "
                     "metal own, metal FFC554]\n");
        Files::Write(folder / "parts.yaml", "leg: [{ box: 0.1 0.8 0.1, at: 0 0.4 0 }]\n");
        Files::Write(folder / "prints.yaml", "name: 0 0 512 96\n");
    }

    ToolRun Make(const std::string& thing) const {
        Files::Write(folder / "things/Table.yaml", "size: 1 2\ncolors: { own: A32320 }\n" + thing + "\n");
        return ToolRun("furniture " + folder.Path().string() + " " + (folder / "made").string());
    }
    // A missing file gives "nothing", which lets a test check that the tool has not created it.
    std::string Read(const std::string& file) const { return Files::Read(folder / "made" / file).value_or("nothing"); }

    TempFolder folder;
};

TEST_F(FurnitureTest, GivesEachTierItsOwnShapes) {
    const ToolRun run =
        Make("shapes: [{ use: leg, at: 0.3 0 0, mirror: x }, { box: 1 0.05 0.6, at: 0 0.8 0, tiers: 5-8 }]");
    ASSERT_TRUE(run.succeeded) << run.said;
    // Tier 1 has only the legs, while tiers 5 to 8 also have the box, so their meshes are larger.
    EXPECT_LT(Read("Items/Table1.mesh").size(), Read("Items/Table5.mesh").size());
    // The same shapes give the same size; only the contents differ.
    EXPECT_EQ(Read("Items/Table5.mesh").size(), Read("Items/Table8.mesh").size());
    EXPECT_NE(Read("Items/Table5.mesh"), Read("Items/Table8.mesh")); // a different finish
    EXPECT_LT(Read("Items/Coarse/Table5.mesh").size(), Read("Items/Table5.mesh").size());
}

TEST_F(FurnitureTest, CoarseShapesKeepUpToEightCorners) {
    // Compares the sizes of the normal and the coarse mesh: they are equal if no corners were
    // dropped.
    const auto isSame = [&](const char* segments) {
        EXPECT_TRUE(
            Make(std::string("shapes: [{ turned: [1 0, 1 0.5, 0 0.5], segments: ") + segments + " }]").succeeded);
        return Read("Items/Table1.mesh").size() == Read("Items/Coarse/Table1.mesh").size();
    };
    EXPECT_TRUE(isSame("8")); // the floor of a cage
    EXPECT_FALSE(isSame("16"));
}

TEST_F(FurnitureTest, CreatesAnAnimatedVersionOnlyForFurnitureWithJoints) {
    ASSERT_TRUE(Make("points: { stand: 0 0 -0.7 90 }\nshapes: [{ use: leg }]").succeeded);
    // The first three numbers of a point are its position, the fourth is its turn around the
    // vertical axis.
    EXPECT_THAT(Read("Items/Table.yaml"), HasSubstr("stand: { position: 0 0 -0.7, rotation: 0 90 0 }"));
    // This check has to come before the second Make, which creates that file in the same folder.
    EXPECT_EQ(Read("AnimatedItems/Table.yaml"), "nothing");

    ASSERT_TRUE(Make("joints: { leaf: 0 0.8 0 }\nshapes: [{ use: leg }, { box: 1 0.1 1, moves: leaf }]").succeeded);
    EXPECT_THAT(Read("AnimatedItems/Table.yaml"), HasSubstr("skeleton: Items/Table"));
}

TEST_F(FurnitureTest, ReportsInvalidDescriptions) {
    // Each case is one shape and a part of the message it must cause.
    const std::pair<const char*, const char*> cases[]{
        {"{ use: wing }", "there is no part wing"},
        {"{ box: 1 1 }", "line 4: these are not three numbers: 1 1"},
        {"{ box: wide }", "these are not numbers"},
        {"{ box: 1, colour: red }", "unknown key colour"},
        {"{ box: 1, of: cheese }", "there is no material cheese"},
        {"{ box: 1, of: wood brown }", "there is no colour brown"},
        {"{ at: 0 1 0 }", "a shape has no known body"},
        {"{ print: 1 1, show: moon }", "there is no print moon"},
        {"{ box: 1, moves: leaf }", "there is no joint leaf"},
        {"{ box: 1, tiers: 2-8 }", "there are no shapes for tier 1"},
        {"{ use: leg, colors: { own: brown } }", "this is not a colour: brown"},
    };
    for (const auto& [shape, problem] : cases) {
        const ToolRun run = Make("joints: { door: 0 0 0 }\nshapes: [" + std::string(shape) + "]");
        EXPECT_FALSE(run.succeeded) << shape;
        EXPECT_THAT(run.said, HasSubstr("Table.yaml: ")) << shape;
        EXPECT_THAT(run.said, HasSubstr(problem));
    }
}

// All tools share this.
TEST_F(FurnitureTest, ExplainsItsUseAndReportsWrongFolders) {
    const ToolRun help("furniture --help");
    EXPECT_TRUE(help.succeeded);
    EXPECT_TRUE(help.said.starts_with("furniture DESCRIPTIONS FOLDER")) << help.said;
    // The misspelled option is intended: an unknown option must bring up the usage.
    EXPECT_TRUE(ToolRun("furniture --hlep made").said.starts_with("furniture is used like this:\n"));
    EXPECT_TRUE(ToolRun("furniture /no/folder made").said.starts_with("furniture: "));
    // Creates a valid Table first, so that in the next run only the name Tabel is wrong.
    ASSERT_TRUE(Make("shapes: [{ use: leg }]").succeeded);
    const ToolRun unknown("furniture " + folder.Path().string() + " made Tabel");
    EXPECT_FALSE(unknown.succeeded);
    EXPECT_THAT(unknown.said, HasSubstr("There is no Tabel in"));
}

}
