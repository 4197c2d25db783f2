/*
 * Checks ray casts, falling bodies, joints and the ragdoll in a real World without drawing
 * anything. Each test builds a small scene, changes it and reads positions or hits back. Bodies
 * start out kinematic and stay where they are put until SetKinematic(false) or Fall hands them to
 * the simulation, which advances only while the world runs. The expected numbers follow from the
 * sizes and places in the scene, with tolerances for the solver.
 */
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/physics/Collider.h"
#include "base/engine/physics/Ragdoll.h"
#include "base/engine/physics/RigidBody.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

using testing::FloatNear;

struct PhysicsTest : testing::Test {
    World world;

    static BoxCollider* MakeBox(const char* name, Vector3 place, Vector3 size = {1, 1, 1}) {
        auto* box = SceneObject::Make(name)->AddComponent<BoxCollider>();
        box->SetSize(size);
        box->Object().SetPosition(place);
        return box;
    }
    static RigidBody* MakeLimb(const char* name, Vector3 place) {
        auto* limb = SceneObject::Make(name)->AddComponent<CapsuleCollider>();
        // The capsule reaches from the object's origin to 0.5 above it, so a limb placed 0.5
        // higher starts where this one ends.
        limb->SetShape({0, 0.25F, 0}, 0.05F, 0.5F);
        limb->Object().SetPosition(place);
        return limb->Object().AddComponent<RigidBody>();
    }
};

TEST_F(PhysicsTest, RaysHitVisibleObjectsNearestFirst) {
    BoxCollider* near = MakeBox("Near", {0, 0, 5});
    BoxCollider* far = MakeBox("Far", {0, 0, 9});
    far->Object().SetLayer(Layer::GymGrid);
    const Ray ray{{0.2F, 0, 0}, {0, 0, 1}};

    const auto hit = Physics::RayCast(ray);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, near);
    // The box is 1 deep around z = 5, so its front is at 5 - 0.5 = 4.5 and faces back along the
    // ray. This is also why a ray of length 4 finds nothing below.
    EXPECT_THAT(hit->distance, FloatNear(4.5F, 1e-3F));
    EXPECT_THAT(hit->normal.z, FloatNear(-1, 1e-3F));
    EXPECT_EQ(Physics::RayCastAll(ray).size(), 2U);
    EXPECT_EQ(Physics::RayCast(ray, 1000, Layer::GymGrid)->collider, far);
    EXPECT_FALSE(Physics::RayCast(ray, 4));

    // No step runs between the changes and the casts from here on, so a cast must see a new place,
    // size, rotation, or active state at once.
    near->Object().SetPosition({3, 0, 5});
    EXPECT_EQ(Physics::RayCast(ray)->collider, far);
    // Seven wide around x = 3 covers -0.5 to 6.5, which includes the ray at x = 0.2. The quarter
    // turn then lays the long side along z, leaving 2.5 to 3.5 in x, and the ray passes it again.
    near->SetSize({7, 1, 1});
    EXPECT_EQ(Physics::RayCast(ray)->collider, near);
    near->Object().SetRotation(Quaternion::FromEuler({0, 90, 0}));
    EXPECT_EQ(Physics::RayCast(ray)->collider, far);
    far->Object().SetActive(false);
    EXPECT_FALSE(Physics::RayCast(ray));
}

TEST_F(PhysicsTest, ReleasedBodiesFallAndComeToRest) {
    MakeBox("Floor", {0, -0.5F, 0}, {20, 1, 20});
    RigidBody* body = MakeBox("Body", {0, 3, 0})->Object().AddComponent<RigidBody>();
    world.Run(1);
    EXPECT_FLOAT_EQ(body->Object().Position().y, 3) << "a kinematic body doesn't fall";
    body->SetKinematic(false);
    world.Run(0.5);
    // Under normal gravity half a second of falling is about 1.2, from 3 down to about 1.8.
    EXPECT_LT(body->Object().Position().y, 2);
    world.Run(2);
    // The floor's top is at 0, so the centre of a resting box of size 1 is at 0.5.
    EXPECT_THAT(body->Object().Position().y, FloatNear(0.5F, 0.05F));
    EXPECT_TRUE(Physics::RayCast({{0, 5, 0}, {0, -1, 0}}, 5));

    body->constantForce = {0, 30, 0};
    world.Run(1);
    EXPECT_GT(body->Object().Position().y, 2);
    // The constant force is still set and the body is still rising, but a kinematic body must
    // ignore both.
    body->SetKinematic(true);
    body->Object().SetPosition({0, 1, 0});
    world.Run(0.5);
    EXPECT_FLOAT_EQ(body->Object().Position().y, 1);
}

TEST_F(PhysicsTest, JointsHoldLimbsWithinTheirLimits) {
    RigidBody* upper = MakeLimb("Upper", {0, 5, 0});
    RigidBody* lower = MakeLimb("Lower", {0, 5.5F, 0});
    // Keeps the world place, so that the limbs still meet at y = 5.5 when the joint is made. Both
    // are released only after that.
    lower->Object().SetParent(&upper->Object(), SceneObject::Place::KeepWorld);
    lower->HangOn(*upper, {.swing = {20, 20}, .twist = 5, .middle = {}}, {});
    lower->SetKinematic(false);
    upper->SetKinematic(false);
    lower->AddImpulse({3, 0, 0});
    for (int i = 0; i < 60; ++i) {
        world.Step(1.0 / 60);
        // Compares the upper limb's end with the lower limb's origin in every frame, so that a
        // joint which gives way only briefly is noticed too.
        EXPECT_LT((upper->Object().ToWorld({0, 0.5F, 0}) - lower->Object().Position()).Length(), 0.05F);
        // The lower limb's direction as seen from the upper one; its y is the cosine of the bend.
        // The limit of 20 degrees gives 0.94, and 0.8, about 37 degrees, leaves room for the push
        // to overshoot.
        const float along = (upper->Object().Rotation().Inverse() * (lower->Object().Rotation() * Vector3(0, 1, 0))).y;
        EXPECT_GT(along, 0.8F) << "the joint bends at most about 20 degrees";
    }
}

TEST_F(PhysicsTest, KnockedOutFighterFallsInOnePiece) {
    MakeBox("Floor", {0, -0.5F, 0}, {20, 1, 20});
    SceneObject* fighter = Template::Get("Fighters/Man")->Make();
    auto* ragdoll = Template::Get("Fighters/Ragdoll")->Make(fighter)->GetComponent<Ragdoll>();
    world.Run(0.5);
    const auto place = [&](const char* bone) { return fighter->FindDeepChild(bone)->Position(); };
    EXPECT_GT(place("Head").y, 1.3F) << "the fighter stands until the knockout";
    // Measured while the animation still holds the bones, to show later that the fall hasn't
    // pulled the joint apart.
    const float shin = (place("LeftShin") - place("LeftFoot")).Length();

    ragdoll->Fall({0, 10, -40});
    world.Run(0.2);
    // Ends any constant force on the parts, so that from here gravity brings them to rest on the
    // floor.
    for (const auto& part : ragdoll->Bodies())
        part->constantForce = {};
    world.Run(4);
    for (const auto& part : ragdoll->Bodies()) {
        EXPECT_LT(part->Object().Position().y, 0.6F) << part->Object().Name();
        EXPECT_GT(part->Object().Position().y, -0.1F) << part->Object().Name();
    }
    EXPECT_THAT((place("LeftShin") - place("LeftFoot")).Length(), FloatNear(shin, 0.03F));

    // The animation can raise the head again only once the ragdoll no longer moves the bones.
    ragdoll->StopFalling();
    fighter->GetComponent<Animator>()->Play("Standing_idle_Attacker");
    world.Run(0.1);
    EXPECT_GT(place("Head").y, 1.3F);
}

}
}
