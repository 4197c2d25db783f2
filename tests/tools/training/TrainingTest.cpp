/*
 * Runs the training tool on one exercise for one machine, once for each case in the table at the
 * end. The fixture provides the machine's item, a single pose and a single act; the case adds the
 * exercise that refers to them. An exercise either has to yield all its motion files or has to
 * fail with the expected message.
 */
#include "base/core/Files.h"
#include "support/TempFolder.h"
#include "support/ToolRun.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

namespace fs = std::filesystem;
using namespace tolvex;
using testing::HasSubstr;

struct Case {
    // Becomes part of the test's name, so it must be unique and made of letters, digits or
    // underscores.
    std::string name;
    std::string exercise;
    std::string said; // empty if the exercise is possible
};

class TrainingTest : public testing::TestWithParam<Case> {
protected:
    // The names the cases may use come from here: the points stand and hook, the joint bag, the
    // pose stand and the act jab. Renaming one would turn possible exercises into impossible ones.
    TrainingTest() {
        Files::Write(folder / "items/things/Bag.yaml", "size: 1 2\npoints: { stand: 0 0 -0.7, hook: 0 2.4 0.3 }\n"
                                                       "joints: { bag: 0 2.3 0.3 }\n");
        Files::Write(folder / "training/poses.yaml", "stand: { hips: 0 -0.1 0, hands: 0.1 1.5 0.3, feet: 0.1 0 0 }\n");
        Files::Write(folder / "training/acts.yaml", "jab: { 0: { lh: fist }, push: 0 0 1 }\n");
    }

    // The tool's output; empty when there are no errors.
    std::string Make(const std::string& exercise) const {
        // The exercise has to stay on one line, since the expected messages point to Bag.yaml:1.
        Files::Write(folder / "training/machines/Bag.yaml", "Boxing: " + exercise + "\n");
        const ToolRun run("training clips " + (folder / "items").string() + " " + (folder / "training").string() + " " +
                          (folder / "clips").string());
        return run.succeeded ? "" : run.said;
    }

    TempFolder folder;
};

TEST_P(TrainingTest, CreatesPossibleExercisesAndReportsImpossibleOnes) {
    const std::string said = Make(GetParam().exercise);
    // Impossible exercises end here, with only their message checked. For the others, empty output
    // isn't enough: the files must exist as well.
    if (!GetParam().said.empty()) {
        EXPECT_THAT(said, HasSubstr(GetParam().said));
        return;
    }
    EXPECT_EQ(said, "");
    for (const char* made : {"Man/Bag_Boxing", "Woman/Bag_Boxing", "Machine/Bag_Boxing", "Machine/Bag_Boxing_Woman"})
        EXPECT_TRUE(fs::exists(folder / "clips" / (std::string(made) + ".motion"))) << made;
}

// Each impossible case breaks one thing. OutOfTheCells, for example, keeps the hips of the pose
// stand except for the last number, -0.7 instead of 0. NoTarget uses a fist without saying where,
// which works in Blow because its jab has the exercise's target. The function at the end names
// each test after its case, so a failure shows Blow rather than an index.
INSTANTIATE_TEST_SUITE_P(
    , TrainingTest,
    testing::Values(Case{"Blow", "{ target: fist bag 0 -0.8 -0.2, 0.5: jab, moves: { bag: swings 2 5 } }", ""},
                    Case{"Holding", "{ stance: { like: stand, hands: palm bag 0.1 -0.9 -0.4 } }", ""},
                    Case{"OutOfReach", "{ stance: { like: stand, rh: palm hook } }", "from what it touches"},
                    Case{"OutOfTheCells", "{ stance: { like: stand, hips: 0 -0.1 -0.7 } }",
                         "cm out of the machine's cells"},
                    Case{"UnknownPose", "{ stance: lie }", "Bag.yaml:1: there is no pose lie"},
                    Case{"UnknownAct", "{ 0.5: bite }", "Bag.yaml:1: there is no act bite"},
                    Case{"UnknownPart", "{ 0.5: { tail: 0 0 1 } }", "Bag.yaml:1: a pose has no tail"},
                    Case{"NoTarget", "{ 0.5: { rh: fist } }", "there is no target"},
                    Case{"UnknownJoint", "{ moves: { rope: swings 2 5 } }", "the machine has no joint rope"},
                    Case{"UnknownVerb", "{ moves: { bag: flies 2 5 } }", "unknown verb flies for the part bag"},
                    Case{"UnknownPlace", "{ 0.5: { rh: palm ceiling } }", "There is no place ceiling"}),
    [](const auto& info) { return info.param.name; });

}
