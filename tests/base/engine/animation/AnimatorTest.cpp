/*
 * Drives an Animator with controllers written as YAML inside the tests and checks what reaches the
 * scene: transforms, fields of a listener component and the calls that clips make. The fixture
 * builds one object with both components; a test loads a controller with Use, sets parameters or
 * plays states, and reads the result back. Time passes only in world.Step and world.Run, so the
 * expected values follow from the sum of the steps. The last test needs no Animator and checks how
 * skeletons turn into objects.
 */
#include "base/engine/animation/Animator.h"

#include "base/core/Log.h"
#include "base/engine/World.h"
#include "base/engine/animation/Skeleton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tolvex {

// Clips reach this component by name: glow and color are listed in FIELDS, so curves can write
// them, and the functions in HANDLERS can be named under calls.
struct AnimatorTestListener : Component {
    std::vector<std::string> heard;
    // The start value matters: a state that doesn't animate glow must bring it back to 0.25.
    float glow = 0.25F;
    Color color{1, 1, 1};
    int changes = 0;
    void Relay(const std::string& what) { heard.push_back(what); }
    void StopAnimator(const std::string&) { GetComponent<Animator>()->SetEnabled(false); }
    void Vanish() { Object().Destroy(); }
    void FieldChanged(const Member&) override { ++changes; }
    DESCRIBED(AnimatorTestListener)
};
DESCRIBE(AnimatorTestListener, Component) {
    FIELDS(glow, color);
    HANDLERS(Relay, StopAnimator, Vanish);
}

namespace {

using testing::ElementsAre;
using testing::FloatNear;

// A press runs Rest, Down, Up and back to Rest. Down and Up give no length, so they last until
// their latest key: 0.1 s and 0.2 s. Pop can start from any state.
constexpr const char* button = R"(
parameters: { pressed: false, pop: trigger, move: 0, pace: 1.0, place: 0.0 }
states:
  Rest: { clip: { length: 1, loops: true, calls: { 0.5: Relay(half) } }, tag: calm, next: { Down: pressed } }
  Down: { clip: { .: { scale: { 0: 1, 0.1: 0.9 }, curve: linear } }, next: { Up: not pressed } }
  Up:
    clip: { .: { scale: { 0: 0.9, 0.2: 1 }, curve: linear }, calls: { 0.2: Relay(ButtonReleased) } }
    next: { Rest: done }
  Pop: { clip: { .: { scale: { 0: 0, 0.5: 1 }, curve: linear } }, next: { Rest: done } }
any: { Pop: pop }
)";

// Members are initialised in this order: the world exists before the object, and the object before
// its components.
struct AnimatorTest : testing::Test {
    World world;
    SceneObject* object = SceneObject::Make("Button");
    AnimatorTestListener* listener = object->AddComponent<AnimatorTestListener>();
    Animator* animator = object->AddComponent<Animator>();

    void Use(const std::string& yaml) { animator->SetController(AnimatorController::Parse("Test.animator", yaml)); }
    float Scale() const { return object->LocalScale().x; }
};

TEST_F(AnimatorTest, ParametersTriggerTransitions) {
    Use(button);
    world.Step(0.1);
    EXPECT_EQ(animator->CurrentState().name, "Rest");
    EXPECT_EQ(animator->CurrentState().tag, "calm");

    animator->SetBool("pressed", true);
    // The first step only enters Down, at its time 0. The second one plays 0.1 s of it and reaches
    // the key with scale 0.9.
    world.Step(0.1);
    world.Step(0.1);
    EXPECT_FLOAT_EQ(Scale(), 0.9F);
    animator->SetBool("pressed", false);
    // Again one step to enter Up and one to play it: 0.1 s of 0.2 s is halfway from 0.9 to 1, so
    // 0.95.
    world.Step(0.1);
    world.Step(0.1);
    EXPECT_FLOAT_EQ(Scale(), 0.95F);
    EXPECT_THAT(listener->heard, ElementsAre());
    // Up reaches 0.2 s here. Its call at the very end still runs, and the same step already goes
    // on to Rest.
    world.Step(0.1);
    EXPECT_THAT(listener->heard, ElementsAre("ButtonReleased"));
    EXPECT_EQ(animator->CurrentState().name, "Rest");

    // Taking the transition must use up the trigger. If it stayed set, the rule under any would
    // start Pop again after its 0.5 s.
    animator->SetTrigger("pop");
    world.Step(0.1);
    EXPECT_EQ(animator->CurrentState().name, "Pop");
    world.Run(1);
    EXPECT_EQ(animator->CurrentState().name, "Rest") << "a trigger works only once";
    EXPECT_FLOAT_EQ(Scale(), 1) << "a state resets fields that it doesn't animate";
}

TEST_F(AnimatorTest, RunsCallsOncePerLoopEvenInLongFrames) {
    Use(button);
    for (int i = 0; i < 10; ++i)
        world.Step(0.05);
    // Ten steps of 0.05 may add up to slightly less than 0.5, so this one moves clearly past the
    // call.
    world.Step(0.01);
    EXPECT_THAT(listener->heard, ElementsAre("half"));
    // From 0.51 s to 2.61 s the loop passes its middle twice, at 1.5 s and 2.5 s, which makes
    // three calls in all.
    world.Step(2.1);
    EXPECT_THAT(listener->heard, ElementsAre("half", "half", "half"));
}

TEST_F(AnimatorTest, StaysSmoothAfterRunningForDays) {
    Use("states: { Breathe: { clip: { .: { scale: { 0: 1, 1: 2 }, curve: linear }, loops: true } } }");
    // The third argument is a start in clip lengths, here a million loops. A float of that size
    // moves in steps of 0.0625, so adding the time of a short frame to it would change nothing.
    animator->Play("Breathe", 0, 1e6F);
    world.Run(0.25);
    EXPECT_NEAR(Scale(), 1.25, 0.01);
}

TEST_F(AnimatorTest, HidingRestartsAndDisablingPauses) {
    Use(button);
    animator->SetBool("pressed", true);
    world.Run(0.2);
    animator->SetEnabled(false);
    // A disabled animator keeps both its state and its parameters while the world goes on.
    world.Run(1);
    animator->SetEnabled(true);
    EXPECT_EQ(animator->CurrentState().name, "Down");
    EXPECT_TRUE(animator->GetBool("pressed"));

    // No step follows, so hiding and showing alone must return to the first state, restore the
    // parameter to the controller's false and undo the scale of 0.9.
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(animator->CurrentState().name, "Rest");
    EXPECT_FALSE(animator->GetBool("pressed"));
    EXPECT_FLOAT_EQ(Scale(), 1) << "the scale is reset immediately";

    // With this set, the same hiding and showing keeps Down. The button has to be pressed again
    // first because the earlier restart cleared it.
    animator->keepStateOnHide = true;
    animator->SetBool("pressed", true);
    world.Run(0.2);
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(animator->CurrentState().name, "Down");
}

TEST_F(AnimatorTest, FadesBlendTwoStatesAndContinueFromAnInterruptedOne) {
    Use(R"(
states:
  Low: { clip: { .: { position: { 0: 0, 1: 0 } } } }
  High: { clip: { .: { position: { 0: 10, 1: 10 } } } })");
    world.Step(0.1);
    animator->CrossFadeInSeconds("High", 1);
    world.Step(0.5);
    EXPECT_FLOAT_EQ(object->LocalPosition().x, 5);
    EXPECT_TRUE(animator->IsInTransition());
    // The new fade starts from the blended 5, not from High's 10: after half its time it is at 5 *
    // 0.5 = 2.5.
    animator->CrossFadeInSeconds("Low", 1);
    world.Step(0.5);
    EXPECT_FLOAT_EQ(object->LocalPosition().x, 2.5F);
    world.Step(0.5);
    EXPECT_FLOAT_EQ(object->LocalPosition().x, 0);
    EXPECT_FALSE(animator->IsInTransition());

    animator->CrossFade("High", 0.5F); // half of a clip of one second
    world.Step(0.5);
    EXPECT_FALSE(animator->IsInTransition());
    // An unknown state is reported by the result, not by an exception.
    EXPECT_FALSE(animator->CrossFade("Nowhere", 0.5F));
}

TEST_F(AnimatorTest, ClipsAnimateFieldsAndChildObjects) {
    SceneObject* arm = SceneObject::Make("Arm", object);
    SceneObject* hand = SceneObject::Make("Hand", arm);
    // A dot means the animator's own object, whose components supply glow and color. Hand alone
    // finds a deeper descendant, and Arm/Hand names the same object by its path.
    Use(R"(
states:
  On:
    clip:
      length: 1
      .: { glow: { 0: 0, 1: 1 }, color: { 0: "FF0000", 1: "0000FF" }, curve: linear }
      Hand: { rotation: { 0: 0 0 0, 1: 0 0 720 }, curve: linear }
      Arm/Hand: { active: { 0: true, 0.9: false } }
  Off: { clip: { length: 1 } })");
    world.Step(0.25);
    EXPECT_FLOAT_EQ(listener->glow, 0.25F);
    // A quarter of the way from red to blue leaves 0.75 red and adds 0.25 blue.
    EXPECT_EQ(listener->color, Color(0.75F, 0, 0.25F));
    EXPECT_GT(listener->changes, 0);
    // The angles themselves must be interpolated. As quaternions, 0 and 720 degrees are the same
    // rotation, and the hand wouldn't turn at all.
    EXPECT_THAT((hand->LocalRotation() * Vector3(1, 0, 0)).x, FloatNear(-1, 1e-5F))
        << "180 of 720 degrees after 0.25 s";
    // At 0.95 s the key at 0.9 has passed, and the hand is switched off.
    world.Step(0.7);
    EXPECT_FALSE(hand->ActiveSelf());
    // Off animates nothing, so glow and the hand return to what they were before On touched them.
    animator->Play("Off");
    world.Step(0.1);
    EXPECT_FLOAT_EQ(listener->glow, 0.25F);
    EXPECT_TRUE(hand->ActiveSelf());
}

TEST_F(AnimatorTest, LayersBlendOverEarlierOnesByWeight) {
    SceneObject::Make("Arm", object);
    Use(R"(
parameters: { wave: false }
layers:
  Body: { states: { Stand: { clip: { length: 1, .: { position: { 0: 1 } }, Arm: { position: { 0: 1 } } } } } }
  Arms:
    weight: 0.5
    states: { Wave: { clip: { length: 1, Arm: { position: { 0: 3 } } } } })");
    world.Step(0.1);
    // Body puts the arm at 1 and Arms pulls it halfway to 3: 1 + 0.5 * (3 - 1) = 2. Arms doesn't
    // animate the object itself, which therefore keeps Body's full 1.
    EXPECT_FLOAT_EQ(object->Find("Arm")->LocalPosition().x, 2);
    EXPECT_FLOAT_EQ(object->LocalPosition().x, 1);
}

TEST_F(AnimatorTest, ParametersSelectOrBlendClipsAndSetTheSpeed) {
    Use(R"(
parameters: { speed: 0.0, variation: 0.0, pace: 2.0 }
states:
  Go:
    speed: pace
    blend:
      by: speed
      0: { length: 1, .: { position: { 0: 0 } } }
      2: { length: 2, .: { position: { 0: 8 } } }
  Pick:
    choose:
      by: variation
      0: { length: 1, .: { position: { 0: 1 } } }
      0.5: { length: 1, .: { position: { 0: 2 } } }
      1: { length: 1, .: { position: { 0: 3 } } })");
    // 0.5 lies a quarter of the way from 0 to 2, so the second clip weighs 0.25: position 0.25 * 8
    // = 2, length 0.75 * 1 + 0.25 * 2 = 1.25. The pace of 2 halves that to 0.625 s, of which 0.5 s
    // is 0.8.
    animator->SetFloat("speed", 0.5F);
    world.Step(0.5);
    EXPECT_FLOAT_EQ(object->LocalPosition().x, 2);
    EXPECT_FLOAT_EQ(animator->CurrentState().length, 1.25F / 2);
    EXPECT_FLOAT_EQ(animator->CurrentState().normalizedTime, 0.8F);
    animator->Play("Pick");
    // The clip with the highest number not above the parameter is chosen, not the nearest: 0.3 is
    // closer to 0.5 but still selects the clip at 0.
    for (const auto& [variation, place] : {std::pair(0.3F, 1.F), {0.5F, 2.F}, {0.7F, 2.F}, {1.F, 3.F}}) {
        animator->SetFloat("variation", variation);
        world.Step(0.1);
        EXPECT_FLOAT_EQ(object->LocalPosition().x, place) << variation;
    }
}

TEST_F(AnimatorTest, CallsMayStopOrDestroyTheAnimator) {
    Use(R"(
states: { A: { clip: { length: 1, calls: { 0.1: [StopAnimator(now), Relay(still)], 0.2: Vanish, 0.3: Relay(never) } } } })");
    // This passes only the key at 0.1. Its second call still runs although the first one has
    // disabled the animator.
    world.Step(0.15);
    EXPECT_FALSE(animator->Enabled());
    EXPECT_THAT(listener->heard, ElementsAre("still"));
    animator->SetEnabled(true);
    // The step below destroys the object in the middle of its calls. The fixture's plain pointers
    // dangle from then on, while a Ref turns false.
    const Ref<SceneObject> watched = object;
    world.Step(0.5);
    EXPECT_FALSE(watched);
}

TEST_F(AnimatorTest, ATapShorterThanAFrameStillPressesTheButton) {
    Use(button);
    world.Step(0.1);
    // Both changes happen before a step, so the animator has to remember the true until its
    // transitions have seen it.
    animator->SetBool("pressed", true);
    animator->SetBool("pressed", false);
    world.Run(1);
    // Rest may also have relayed "half" by now, so only the presence of this call is checked.
    EXPECT_THAT(listener->heard, testing::Contains("ButtonReleased"));
    EXPECT_EQ(animator->CurrentState().name, "Rest");
}

TEST_F(AnimatorTest, RootMotionMovesTheObject) {
    auto controller = AnimatorController::Parse("", "states: { Walk: { clip: { length: 1, loops: true } } }");
    // The clip travels 2 along z per loop. The object is turned by 90 degrees around y, so this
    // becomes a movement along x.
    controller->layers[0].states[0].motions[0].clip->travel = {0, 0, 2};
    object->SetRotation(Quaternion::FromEuler({0, 90, 0}));
    animator->SetController(controller);
    world.Step(1.5);
    EXPECT_EQ(object->Position(), Vector3());
    animator->applyRootMotion = true;
    // One and a half loops make 1.5 * 2 = 3, including the part after the clip starts over at 2 s.
    world.Step(1.5);
    EXPECT_THAT(object->Position().x, FloatNear(3, 1e-4F));
}

TEST_F(AnimatorTest, ReportsControllerErrorsWithTheirLine) {
    // Returns an empty text if parsing succeeds, so a missing error fails the comparison as well.
    const auto problem = [](const std::string& yaml) -> std::string {
        try {
            AnimatorController::Parse("X.animator", yaml);
            return "";
        } catch (const std::exception& error) {
            return error.what();
        }
    };
    EXPECT_EQ(problem("states:\n  A: { clip: { length: 1 }, next: { B: done } }"), "X.animator:2: there is no state B");
    // The line is that of the transition, 4, and not that of its state, 2.
    EXPECT_EQ(problem("states:\n  A:\n    clip: { length: 1 }\n    next: { A: jump }"),
              "X.animator:4: there is no parameter jump");
    EXPECT_EQ(problem("states:\n  A: Clips/None"), "X.animator:2: there is no clip Clips/None");
    EXPECT_EQ(problem("parameters: { a: 0 }\nstates:\n  A: { clip: { length: 1 }, next: { A: a 3 } }"),
              "X.animator:3: this condition cannot be read: a 3");
}

TEST(SkeletonTest, OtherObjectsCanBeAttachedToBones) {
    World world;
    Skeleton light;
    // The number after the name is the index of the parent bone, and -1 means none.
    light.bones = {{"Root", -1, {0, 1, 0}, {}, {1, 1, 1}}, {"Spine", 0, {0, 0.2F, 0}, {}, {1, 1, 1}}};
    Skeleton heavy = light;
    heavy.bones[1].position = {0, 0.4F, 0};

    SceneObject* body = SceneObject::Make("Body");
    light.Make(*body);
    SceneObject* belt = SceneObject::Make("Belt", body->FindDeepChild("Spine"));
    // Blending halfway puts Spine at (0.2 + 0.4) / 2 = 0.3 above Root, so the belt hangs at 1.3.
    // It follows only if Make moves the existing Spine instead of adding a second one.
    Skeleton::Blend(light, heavy, 0.5F)->Make(*body);
    EXPECT_THAT(belt->Position().y, FloatNear(1.3F, 1e-6F));
    EXPECT_EQ(body->Children().size(), 1U) << "existing bones are reused";
}

}
}
