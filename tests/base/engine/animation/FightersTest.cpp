/*
 * Measures the game's own fighter templates, clips and controllers: triangle counts, the reach of
 * strikes, the distance of feet from the floor and the fit of clothes. Tests put fighters into a
 * move, step the world so that the animator poses the bones, and then read bone positions. Here y
 * points up, and a fighter without a turn strikes along z. The tests that go through several moves
 * destroy each fighter before making the next ones.
 */
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/animation/SkinnedRenderer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct FightersTest : testing::Test {
    World world;

    // The controller must be set before Play, which starts one of its states by name. The fighter
    // stays in the world until a test destroys it.
    static SceneObject* Make(const char* name, const char* move) {
        SceneObject* fighter = Template::Get(name)->Make();
        fighter->GetComponent<Animator>()->SetController(AnimatorController::Get("Animators/Fighter"));
        fighter->GetComponent<Animator>()->Play(move);
        return fighter;
    }
};

TEST_F(FightersTest, GymMembersHaveFewTriangles) {
    for (const char* name : {"Fighters/GymMan", "Fighters/GymWoman"}) {
        // Each list in a mesh holds three corners per triangle, so the sum over all parts of the
        // body is divided by 3 below.
        std::size_t corners = 0;
        for (const auto* part : Template::Get(name)->Make()->GetComponentsInChildren<MeshRenderer>())
            for (const auto& triangles : part->mesh->parts)
                corners += triangles.size();
        EXPECT_LT(corners / 3, 4000U) << name;
    }
}

// Fights must look right in 3D: a fist reaches the opponent's face at the time of the impact, and nobody floats.
TEST_F(FightersTest, StrikesReachOutAtTheirImpact) {
    struct Strike {
        const char* move;
        const char* limb;
        float height;
    };
    // Heights are in world units and may be off by 0.15. Naming Strike in the first entry is
    // enough to give the whole list its type.
    for (const auto& [move, limb, height] : {Strike{"Jab_attacker", "LeftHand", 1.5F},
                                             {"Cross_attacker", "RightHand", 1.5F},
                                             {"LowKick_attacker", "RightFoot", 0.45F},
                                             {"HighKick_attacker", "RightFoot", 1.45F}}) {
        for (const char* who : {"Fighters/Man", "Fighters/Woman"}) {
            SceneObject* fighter = Make(who, move);
            // A tiny step applies the first pose, so that the position taken before the strike is
            // that of the move's start.
            world.Step(0.001);
            const auto clip = AnimationClip::Get(std::string("Clips/Fighter/") + move);
            const float before = fighter->FindDeepChild(limb)->Position().z;
            // The first call of the clip marks the impact. Without one there would be no moment to
            // step to.
            ASSERT_FALSE(clip->calls.empty()) << move;
            world.Step(clip->calls[0].time);
            const Vector3 hit = fighter->FindDeepChild(limb)->Position();
            // The limb must move at least 0.2 forward and also end beyond 0.6: starting at 0.1 it
            // has to pass 0.6, starting at 0.5 it has to pass 0.7.
            EXPECT_GT(hit.z, std::max(before + 0.2F, 0.6F)) << who << " " << move;
            EXPECT_NEAR(hit.y, height, 0.15) << who << " " << move;
            fighter->Destroy();
        }
    }
}

TEST_F(FightersTest, StrikesInDuelsHitTheirTargets) {
    struct Blow {
        std::string move;
        const char* limb;
        const char* target;
    };
    for (const std::string sex : {"Man", "Woman"})
        for (const auto& [move, limb, target] : {Blow{"quickjab_hit", "LeftHand", "Head"},
                                                 {"cross_hit", "RightHand", "Head"},
                                                 {"headkick_hit", "RightFoot", "Head"}}) {
            // Clip folders use the plural, templates and controllers the singular.
            const std::string plural = sex == "Man" ? "Men" : "Women";
            const auto clip = AnimationClip::Get("Clips/Fights/" + plural + "/" + move + "_attacker");
            ASSERT_TRUE(clip && !clip->calls.empty()) << sex << " " << move;
            const auto stand = [&](const char* role, float place, float turn) {
                SceneObject* const fighter = Template::Get("Fighters/" + sex)->Make();
                fighter->SetPosition({0, 0, place});
                fighter->SetRotation(Quaternion::FromEuler({0, turn, 0}));
                auto* const animator = fighter->GetComponent<Animator>();
                animator->SetController(AnimatorController::Get("Animators/Fighting" + sex));
                // Play takes the start as a part of the length: an impact at 0.6 s in a clip of
                // 1.5 s gives 0.4. The defender uses the attacker's numbers too, so the clips of a
                // pair show the same moment only if they are equally long.
                animator->Play(move + role, 0, clip->calls[0].time / clip->length);
                return fighter;
            };
            // The two stand 1.14 apart on the z axis, and the half turn makes the defender face
            // the attacker.
            SceneObject* const attacker = stand("_attacker", -0.57F, 0);
            SceneObject* const defender = stand("_defender", 0.57F, 180);
            world.Step(0.001);
            // The distance is measured between the origins of two bones, not between skin and
            // skin, so it needn't be zero for a hit.
            const Vector3 away =
                attacker->FindDeepChild(limb)->Position() - defender->FindDeepChild(target)->Position();
            EXPECT_LT(away.Length(), 0.28F) << sex << " " << move;
            attacker->Destroy();
            defender->Destroy();
        }
}

TEST_F(FightersTest, FeetStayOnTheFloor) {
    for (const char* move : {"Standing_idle_Attacker", "Walk", "Jab_attacker", "Squat", "StandUp"}) {
        SceneObject* fighter = Make("Fighters/Man", move);
        // Twenty samples cover 1.4 s of each move.
        for (int i = 0; i < 20; ++i) {
            world.Step(0.07);
            // Only the lower foot counts: a step or a kick may lift one, but if both rise above
            // 0.12 the fighter floats.
            const float lower = std::min(fighter->FindDeepChild("LeftToes")->Position().y,
                                         fighter->FindDeepChild("RightToes")->Position().y);
            EXPECT_GT(lower, -0.03F) << move;
            EXPECT_LT(lower, 0.12F) << move;
        }
        fighter->Destroy();
    }
}

TEST_F(FightersTest, ClothesFollowTheBody) {
    SceneObject* fighter = Make("Fighters/Man", "Squat");
    auto* body = fighter->Find("body")->GetComponent<SkinnedRenderer>();
    auto* shorts = fighter->Find("shorts")->GetComponent<SkinnedRenderer>();
    // Half a second into the squat the bones have left their rest pose, so the comparison at the
    // end isn't trivial.
    world.Step(0.5);
    for (const auto* part : {body, shorts})
        for (const auto& bone : const_cast<SkinnedRenderer*>(part)->Bones())
            EXPECT_TRUE(bone);
    // Body and shorts have separate meshes but must share the same bone objects, or the clothes
    // wouldn't move along.
    EXPECT_EQ(body->FindBone("LeftThigh"), shorts->FindBone("LeftThigh"));
    EXPECT_EQ(body->mesh->shapes.at(0).name, "Heavy");

    // Vertices follow their bones: the top of the head is above the head bone, even in a squat.
    const auto rows = body->BoneMatrices();
    // The matrices have the order of the mesh's bone names, so the index of the name selects the
    // matrix.
    const auto head =
        static_cast<std::size_t>(std::ranges::find(body->mesh->bones, "Head") - body->mesh->bones.begin());
    // Entries 4 to 7 are the matrix row for y, applied here to the point (0, 1.8, 0) of the mesh.
    // The same point lies 0.215 above the head bone, so both ways must lead to the same height.
    const float top = rows[head][4] * 0 + rows[head][5] * 1.8F + rows[head][6] * 0 + rows[head][7];
    EXPECT_NEAR(top, body->FindBone("Head")->ToWorld({0, 0.215F, 0}).y, 0.01);
}

}
}
