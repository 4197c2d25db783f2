/*
 * Drives a World step by step and compares the exact order of callbacks with an expected list.
 * Tracer components write each of their callbacks to the trace of the fixture, and routines and
 * listeners add entries to the same list; Take returns the list and empties it, so each check sees
 * only what happened since the last one. Time moves only through Step, which makes waits and
 * clocks exact.
 */
#include "base/engine/World.h"

#include "base/core/DateTime.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/engine/Component.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct Tracer : Component {
    std::vector<std::string>* trace = nullptr;
    // Runs after each recorded callback, so a test can destroy objects, add some or throw in the
    // middle of a phase.
    std::function<void(const std::string&)> then;

    void Record(const std::string& what) {
        trace->push_back(Object().Name() + " " + what);
        if (then) then(what);
    }
    void Created() override {}
    void Shown() override {
        // AddComponent shows a component on an active object before Make has set the trace. Such
        // objects therefore have no "shown" entry in the expected lists.
        if (trace) Record("shown");
    }
    void Hidden() override { Record("hidden"); }
    void Started() override { Record("started"); }
    void FixedStep() override { Record("fixed"); }
    void Frame() override { Record("frame"); }
    void LateFrame() override { Record("late"); }
    void Destroyed() override { Record("destroyed"); }
};

struct WorldTest : testing::Test {
    std::vector<std::string> trace;
    World world;

    // With 10 s between fixed steps, the short steps of the tests don't reach one, and "fixed"
    // stays out of their traces.
    WorldTest() { world.GetTime().SetFixedDelta(10); }

    Tracer* Make(const std::string& name, SceneObject* parent = nullptr) {
        auto* tracer = SceneObject::Make(name, parent)->AddComponent<Tracer>();
        tracer->trace = &trace;
        return tracer;
    }
    // Leaves an empty trace behind for the next check.
    std::vector<std::string> Take() { return std::exchange(trace, {}); }
};

using Trace = std::vector<std::string>;

TEST_F(WorldTest, FrameRunsItsPhasesInOrder) {
    struct Listener : Trackable {
    } listener;
    const auto note = [&](const char* what) {
        return Delegate<>{&listener, [this, what] { trace.emplace_back(what); }};
    };
    world.OnInput += note("input");
    world.OnServerResult += note("result");
    world.OnAnimate += {&listener, [this](float) { trace.emplace_back("animate"); }};
    world.OnLayout += note("layout");
    world.OnDraw += note("draw");
    MainThread::Post([this] { trace.emplace_back("queued"); });
    // One fixed step per second, so that the step below includes exactly one.
    world.GetTime().SetFixedDelta(1);

    Tracer* a = Make("a");
    // The routine runs up to its first co_await at once. It goes on after the Frame calls and,
    // having waited for the end of the frame, once more after drawing.
    a->StartRoutine([this]() -> Routine {
        co_await NextFrame();
        trace.emplace_back("routine");
        co_await EndOfFrame();
        trace.emplace_back("end of frame");
    });
    // A delay of 0 still waits for its place in the frame, after the routines and before the
    // animation.
    a->CallLater(note("call"), 0);
    world.Step(1);
    EXPECT_EQ(Take(), (Trace{"input", "queued", "result", "a started", "a fixed", "a frame", "routine", "call",
                             "animate", "a late", "layout", "draw", "end of frame"}));
}

TEST_F(WorldTest, NewComponentsStartBeforeTheLateFrameCall) {
    Tracer* a = Make("a");
    a->then = [&](const std::string& what) {
        if (what == "frame") {
            a->then = nullptr;
            Make("b");
        }
    };
    world.Step(1);
    // Since b was made during the Frame calls, it gets none in this step, but it is started in
    // time for its LateFrame.
    EXPECT_EQ(Take(), (Trace{"a started", "a frame", "b started", "a late", "b late"}));
}

TEST_F(WorldTest, DestroyedObjectsAreGoneAtOnceAndExceptionsDontStopOthers) {
    Tracer* a = Make("a");
    Tracer* b = Make("b");
    Tracer* child = Make("child", &b->Object());
    const Ref<SceneObject> object = &b->Object();
    bool aliveInside = false;
    b->then = [&](const std::string& what) {
        // Inside its own Destroyed call the object must still be reachable, though the Ref is
        // empty as soon as Destroy returns.
        if (what == "destroyed") aliveInside = static_cast<bool>(object);
    };
    a->then = [&](const std::string& what) {
        if (what != "frame") return;
        b->Object().Destroy();
        EXPECT_FALSE(object);
        EXPECT_EQ(world.Find("child"), nullptr);
        // Thrown out of Frame; the world must catch it and still give a its LateFrame.
        throw std::runtime_error("oops");
    };
    world.Step(1);
    EXPECT_TRUE(aliveInside);
    (void)child;
    // The child goes with its parent, and both are hidden before either is destroyed. Neither has
    // a "frame" entry, because a ran first and removed them.
    EXPECT_EQ(Take(), (Trace{"a started", "b started", "child started", "a frame", "b hidden", "child hidden",
                             "b destroyed", "child destroyed", "a late"}));
}

// When a part is hidden, it may use its neighbours, so all of them must still exist.
TEST_F(WorldTest, EverythingIsHiddenBeforeAnythingIsDestroyed) {
    // New objects go to the scene added last, so removing it takes a, b and the child along.
    Scene& scene = world.AddScene("second");
    Tracer* a = Make("a");
    Tracer* b = Make("b");
    Make("child", &a->Object());
    const Ref<Tracer> neighbour = a;
    // Runs when b is hidden and again when it is destroyed. As b is destroyed before a, the
    // neighbour must exist both times.
    b->then = [&](const std::string&) { EXPECT_TRUE(neighbour); };
    world.RemoveScene(scene);
    EXPECT_EQ(Take(), (Trace{"a hidden", "child hidden", "b hidden", "b destroyed", "a destroyed", "child destroyed"}));

    Tracer* c = Make("c");
    Make("inner", &c->Object());
    c->then = [c](const std::string& what) {
        // The second Destroy comes while the first is still under way; each object must still be
        // hidden and destroyed only once.
        if (what == "hidden") c->Object().Destroy(); // again, from within
    };
    c->Object().Destroy();
    EXPECT_EQ(Take(), (Trace{"c hidden", "c destroyed", "inner hidden", "inner destroyed"}));
}

TEST_F(WorldTest, ShowsAllComponentsAlsoIfOneThrowsOrDestroysAnother) {
    SceneObject* parent = SceneObject::Make("parent");
    // Under an inactive parent the components aren't shown when added, so the traces are set by
    // the time all of them are shown together.
    parent->SetActive(false);
    Tracer* a = Make("a", parent);
    Tracer* b = Make("b", parent);
    Tracer* c = Make("c", parent);
    Make("d", parent);
    b->then = [&](const std::string&) { a->Object().Destroy(); };
    c->then = [&](const std::string&) { throw std::runtime_error("oops"); };
    parent->SetActive(true);
    // While the parent shows its children, b removes a, which was already shown, and c throws.
    // Neither may keep d from being shown.
    EXPECT_EQ(Take(), (Trace{"a shown", "b shown", "a hidden", "a destroyed", "c shown", "d shown"}));
    // The hook uses a, which is gone, and hiding b would run it again.
    b->then = nullptr;
    parent->SetActive(false);
    EXPECT_EQ(Take(), (Trace{"b hidden", "c hidden", "d hidden"}));
}

TEST_F(WorldTest, HidingEndsRoutinesButNotDelayedCalls) {
    Tracer* a = Make("a");
    bool released = false;
    // Its destructor runs when the routine's local variables are destroyed, which shows that the
    // routine was ended and not just paused.
    struct Guard {
        bool& released;
        ~Guard() { released = true; }
    };
    a->StartRoutine([&]() -> Routine {
        const Guard guard{released};
        co_await Seconds(100);
    });
    a->CallLater({a, [this] { trace.emplace_back("called"); }}, 2);
    a->Object().SetActive(false);
    EXPECT_TRUE(released);
    // A hidden component can't start a routine; the handle it returns is false.
    EXPECT_FALSE(a->StartRoutine([]() -> Routine { co_return; }));
    // Drops the entry "a hidden", so that the next check sees only the delayed call.
    Take();
    world.Step(2);
    EXPECT_EQ(Take(), Trace{"called"});
}

struct Caller : Component {
    Ref<Tracer> other;
    // Waits the given number of frames, and throws only if that number is 0.
    Routine Inner(int frames) {
        for (int i = 0; i < frames; ++i)
            co_await NextFrame();
        if (frames == 0) throw std::runtime_error("inner");
    }
    // Awaits other routines: the first delays it by two frames, and the exception of the second
    // must come out of its co_await like from a normal call.
    Routine Outer(std::vector<std::string>& trace) {
        co_await Inner(2);
        trace.emplace_back("inner done");
        try {
            co_await Inner(0);
        } catch (const std::runtime_error& error) {
            trace.emplace_back(error.what());
        }
    }
};

TEST_F(WorldTest, RoutinesCanCallOthersAndEndWithTheirObject) {
    auto* host = SceneObject::Make("host")->AddComponent<Caller>();
    auto* other = SceneObject::Make("other")->AddComponent<Caller>();
    const RoutineHandle first = host->StartRoutine(host->Outer(trace));
    // The host runs this routine, but it belongs to the other object and uses its members, so it
    // has to end when either of them goes.
    const RoutineHandle foreign = host->StartRoutine(other->Inner(100));
    world.Step(1);
    // Inner(2) needs two frames, so one step brings nothing. In the second step Outer goes on and
    // also gets through Inner(0), which doesn't wait.
    EXPECT_TRUE(Take().empty());
    world.Step(1);
    EXPECT_EQ(Take(), (Trace{"inner done", "inner"}));
    EXPECT_FALSE(first.IsRunning());

    EXPECT_TRUE(foreign.IsRunning());
    other->Object().Destroy();
    world.Step(1);
    EXPECT_FALSE(foreign.IsRunning());
}

TEST_F(WorldTest, WaitsUseTheirOwnClock) {
    auto* host = SceneObject::Make("host")->AddComponent<Caller>();
    // The second argument ranks the holds: while both exist, 0.5 with rank 1 wins over 4 with rank
    // 0.
    auto slow = world.GetTime().HoldScale(0.5F, 1);
    const auto lower = world.GetTime().HoldScale(4, 0);
    host->StartRoutine([this]() -> Routine {
        co_await Seconds(1);
        trace.emplace_back("game");
    });
    host->StartRoutine([this]() -> Routine {
        co_await RealSeconds(1);
        trace.emplace_back("real");
    });
    const DateTime before = DateTime::UtcNow();
    world.Step(1);
    // A step of 1 s is only 0.5 s of game time at this scale, so Seconds(1) needs two steps and
    // RealSeconds(1) just one.
    EXPECT_EQ(Take(), Trace{"real"});
    world.Step(1);
    EXPECT_EQ(Take(), Trace{"game"});
    // UtcNow moves with the steps, unaffected by the scale: two steps of 1 s are exactly 2 s.
    EXPECT_EQ((DateTime::UtcNow() - before).TotalSeconds(), 2);
    // With the stronger hold released, the weaker one takes effect.
    slow.Release();
    EXPECT_EQ(world.GetTime().Scale(), 4);
}

TEST_F(WorldTest, PositionsFollowTheParent) {
    SceneObject* parent = SceneObject::Make("parent");
    SceneObject* child = SceneObject::Make("child", parent);
    parent->SetLocalPosition({10, 0, 0});
    parent->SetLocalScale({2, 2, 2});
    parent->SetLocalRotation(Quaternion::FromAxis({0, 0, 1}, 90));
    child->SetLocalPosition({1, 0, 0});
    // The child's (1, 0, 0) is scaled to (2, 0, 0), turned by 90 degrees about z to (0, 2, 0) and
    // moved by the parent's 10, which gives (10, 2, 0).
    EXPECT_NEAR(child->Position().x, 10, 1e-5);
    EXPECT_NEAR(child->Position().y, 2, 1e-5);
    child->SetParent(nullptr, SceneObject::Place::KeepWorld);
    EXPECT_NEAR(child->Position().y, 2, 1e-5);
    // Without the parent, its scale of 2 has to move into the child's own scale for the child to
    // look the same.
    EXPECT_NEAR(child->LocalScale().x, 2, 1e-5);
}

TEST_F(WorldTest, KeptObjectsSurviveASceneChange) {
    SceneObject* kept = SceneObject::Make("kept");
    SceneObject* below = SceneObject::Make("below", kept);
    const Ref<SceneObject> gone = SceneObject::Make("gone");
    // Called on the child, yet the parent must be kept too, or the path "kept/below" would break.
    below->KeepAcrossScenes();
    world.MakeOnlyScene(world.AddScene("Next"));
    EXPECT_FALSE(gone);
    EXPECT_EQ(world.Find("kept/below"), below);
    EXPECT_EQ(world.ActiveScene().Name(), "Next");
}

}
}
