/*
 * Builds fighters from templates, sets the fields of their FighterLook and checks the meshes,
 * shapes and bones that result. Nearly every test goes through Invite, which applies the wishes
 * and runs one short step, and then reads a part with PartOf. When a test ends, the fixture also
 * fails it if anything was logged as a warning or worse, so missing assets are noticed even where
 * no test asks for them.
 */
#include "client/appearance/FighterLook.h"

#include "base/core/Log.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/animation/SkinnedRenderer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

namespace tolvex {
namespace {

struct FighterLookTest : testing::Test {
    World world;

    ~FighterLookTest() override {
        for (const LogEntryPointer& entry : Log::GetAllLogs())
            EXPECT_LT(entry->logCategory, LogCategory::Warning) << entry->ToString();
        // The log is emptied so that the next test isn't blamed for these entries.
        Log::Reset();
    }

    SceneObject* Invite(const std::string& kind, const std::function<void(FighterLook&)>& change = {}) {
        SceneObject* const fighter = Template::Get("Fighters/" + kind)->Make();
        auto* const look = fighter->AddComponent<FighterLook>();
        // The change comes before the first step, so the look is built with it from the start and
        // needs no call of Changed.
        if (change) change(*look);
        world.Step(0.01);
        return fighter;
    }
    static const SkinnedRenderer& PartOf(const SceneObject* fighter, const std::string& name) {
        // There is no check for null, so the name must be that of an existing part with a skinned
        // renderer.
        return *fighter->Find(name)->GetComponent<SkinnedRenderer>();
    }
};

TEST_F(FighterLookTest, EachSeedGivesItsOwnFace) {
    const auto face = [&](std::int32_t seed) {
        return PartOf(Invite("Man", [seed](FighterLook& look) { look.seed = seed; }), "body").shapes;
    };
    EXPECT_EQ(face(5), face(5));
    EXPECT_NE(face(5), face(6));
}

TEST_F(FighterLookTest, MenHaveThreeHairlines) {
    std::set<float> temples;
    for (std::int32_t seed = 0; seed < 9; ++seed) {
        const SkinnedRenderer& body = PartOf(Invite("Man", [seed](FighterLook& look) { look.seed = seed; }), "body");
        const auto shape = std::ranges::find(body.mesh->shapes, "Temples", &Mesh::Shape::name);
        ASSERT_NE(shape, body.mesh->shapes.end());
        // The renderer keeps its weights in the order of the mesh's shapes, so a position found in
        // the mesh also finds the weight.
        temples.insert(body.shapes.at(static_cast<std::size_t>(shape - body.mesh->shapes.begin())));
    }
    // Nine seeds in a row must give exactly three different weights.
    EXPECT_EQ(temples.size(), 3);
}

TEST_F(FighterLookTest, EveryHairStyleExistsForBothSexesAndLevelsOfDetail) {
    const char* const styles[] = {"Short",  "Fade",    "Quiff",    "SidePart", "Mohawk", "Curls", "Afro", "Cornrows",
                                  "Dreads", "TopKnot", "Ponytail", "Bun",      "Braids", "Bob",   "Long"};
    for (const char* kind : {"Man", "Woman", "GymMan", "GymWoman"})
        for (const char* style : styles) {
            const SceneObject* const fighter = Invite(kind, [style](FighterLook& look) { look.hair = style; });
            const SkinnedRenderer& hair = PartOf(fighter, "hair");
            EXPECT_EQ(hair.mesh.Problem(), "") << kind;
            // The gym kinds need the coarse mesh and the others the fine one, so a fallback to the
            // wrong level of detail fails too.
            EXPECT_EQ(hair.mesh->IsCoarse(), std::string_view(kind).starts_with("Gym"));
        }
    for (const char* kind : {"Man", "GymMan"})
        for (const char* beard : {"Beard", "BeardLong", "Goatee"})
            EXPECT_EQ(PartOf(Invite(kind, [beard](FighterLook& look) { look.beard = beard; }), "beard").mesh.Problem(),
                      "");
}

// A page that shows the next fighter already shows their name.
TEST_F(FighterLookTest, AFighterChangesInTheSameFrame) {
    SceneObject* const fighter = Invite("Man", [](FighterLook& look) { look.hair = "Short"; });
    auto* const look = fighter->GetComponent<FighterLook>();
    const auto change = [look] {
        look->hair = "Afro";
        look->Changed();
    };
    // With no delay, the call falls into the single step below. The look must be rebuilt within
    // that same step, after the call has changed it.
    look->CallLater({look, change}, 0);
    world.Step(0.01);
    EXPECT_TRUE(PartOf(fighter, "hair").mesh.Path().ends_with("Afro"));
}

TEST_F(FighterLookTest, TallFightersStandOnTheFloorWithNormalHeads) {
    const auto measure = [&](float height) {
        const SceneObject* const fighter = Invite("Man", [height](FighterLook& look) { look.height = height; });
        return std::pair(fighter->FindDeepChild("Head")->Position().y, fighter->FindDeepChild("Head")->Scale().y);
    };
    const auto [smallNeck, smallHead] = measure(1.6F);
    const auto [tallNeck, tallHead] = measure(2);
    // The neck must rise with the height, 2 / 1.6 = 1.25, while the head may grow by less than 12
    // percent.
    EXPECT_NEAR(tallNeck / smallNeck, 2 / 1.6F, 0.03F);
    EXPECT_LT(tallHead / smallHead, 1.12F);
}

TEST_F(FighterLookTest, OnlyCapsPressHairDown) {
    const auto isPressed = [&](const std::string& extra) {
        SceneObject* const person = Template::Get("Studio/WomanDressed")->Make();
        person->Find("extra")->GetComponent<SkinnedRenderer>()->mesh = Asset<Mesh>("Models/Woman" + extra);
        person->Find("extra")->SetActive(true);
        // The extra is already worn when the look is added, so the first build has to take notice
        // of it.
        person->AddComponent<FighterLook>()->hair = "Long";
        world.Step(0.01);
        const SkinnedRenderer& hair = PartOf(person, "hair");
        const std::vector<Mesh::Shape>& shapes = hair.mesh->shapes;
        const auto pressed = std::size_t(std::ranges::find(shapes, "Pressed", &Mesh::Shape::name) - shapes.begin());
        EXPECT_LT(pressed, shapes.size());
        // A shape that isn't found gives the size of the list, which fails the expectation above.
        // The bounds check is still needed, because the renderer may hold fewer weights than the
        // mesh has shapes.
        return pressed < hair.shapes.size() && hair.shapes[pressed] == 100;
    };
    EXPECT_TRUE(isPressed("Cap"));
    EXPECT_TRUE(isPressed("Beanie"));
    EXPECT_FALSE(isPressed("Glasses"));
}

TEST_F(FighterLookTest, LongHairFollowsTheHeadAndComesToRest) {
    SceneObject* const fighter = Invite("Woman", [](FighterLook& look) { look.hair = "Long"; });
    const SceneObject* const hair = fighter->FindDeepChild("Hair");
    // The direction of the bone's own y axis in the world; a y near -1 means that the hair hangs
    // straight down.
    const auto way = [&] { return hair->Rotation() * Vector3(0, 1, 0); };
    world.Run(1);
    const Vector3 rest = way();
    EXPECT_LT(rest.y, -0.8F);
    fighter->SetLocalPosition({0.3F, 0, 0});
    // A single frame after the jump to the right, the hair must still point back to the left.
    world.Step(1.0 / 60);
    EXPECT_LT(way().x, -0.3F) << "the hair lags behind";
    world.Run(3);
    EXPECT_NEAR(way().x, rest.x, 0.15F) << "breathing moves the hair";

    fighter->SetLocalRotation(Quaternion::FromAxis({1, 0, 0}, -90)); // on the back
    for (int i = 0; i < 20; ++i)
        world.Step(0.1); // slow frames
    // The resting direction is turned along with the body, so the hair is expected to lie relative
    // to the back as it hung before.
    EXPECT_LT((way() - fighter->Rotation() * rest).Length(), 0.15F) << "the hair doesn't lie along the neck";
}

}
}
