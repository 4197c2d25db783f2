/*
 * Drives a World step by step and checks the callbacks that the frame hook service and the
 * countdown timer make. Callbacks append a letter to a shared string, so one comparison shows
 * which ran, how often and in what order. The timer tests reuse the same fixture, with the service
 * registered before a timer starts.
 */
#include "client/foundation/FrameHookService.h"
#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "client/foundation/CountDownTimer.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct FrameHookServiceTest : testing::Test, Trackable {
    World world;
    IFrameHookService* hook = nullptr;
    std::string did;

    FrameHookServiceTest() {
        Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
        hook = &Service::Get<IFrameHookService>();
    }

    // The fixture is Trackable so that it can own the delegates made here.
    Delegate<> Note(char letter) {
        return {this, [this, letter] { did += letter; }};
    }
};

TEST_F(FrameHookServiceTest, AFailingSubscriberStopsNeitherOthersNorFrames) {
    // Throws in every frame ahead of 'u', yet 'u' and 'l' must still run in both steps.
    hook->onUpdate += {this, [] { throw std::runtime_error("no"); }};
    hook->onUpdate += Note('u');
    hook->onLateUpdate += Note('l');
    world.Step(0.01);
    world.Step(0.01);
    EXPECT_EQ(did, "ulul");
}

TEST_F(FrameHookServiceTest, ForwardsApplicationEvents) {
    hook->onApplicationFocusGained += Note('f');
    hook->onApplicationFocusLost += Note('F');
    hook->onApplicationPaused += Note('P');
    hook->onApplicationResumed += Note('p');
    Application::Get().SetFocused(false);
    Application::Get().SetFocused(true);
    Application::Get().SetPaused(true);
    Application::Get().SetPaused(false);
    EXPECT_EQ(did, "FfPp");
}

TEST_F(FrameHookServiceTest, DelaysInGameTime) {
    // Delays of zero or less run at once, inside the call.
    hook->DelayInvoke(0, Note('0'));
    hook->DelayInvoke(-1, Note('-'));
    EXPECT_EQ(did, "0-");
    hook->DelayInvoke(0.5F, Note('d'));
    hook->DelayInvokeOneFrame(Note('n'));
    EXPECT_EQ(did, "0-");
    // At half speed a step of 0.25 adds 0.125 of game time. Three steps make 0.375, short of the
    // 0.5 delay; the step of 0.3 brings it to 0.525 and 'd' runs.
    const auto slow = world.GetTime().HoldScale(0.5F, 1);
    world.Step(0.25);
    // The third letter is 'n', which needed one frame whatever the time scale.
    EXPECT_EQ(did.size(), 3);
    for (int i = 0; i < 2; ++i)
        world.Step(0.25);
    EXPECT_EQ(did.size(), 3);
    world.Step(0.3);
    EXPECT_EQ(did.back(), 'd');
}

TEST_F(FrameHookServiceTest, CallsOnceAfterTheConditionOrTheTimeout) {
    bool ready = false;
    int asked = 0;
    // The comma operator counts the call and then returns ready.
    const Question<bool> condition{this, [&] { return ++asked, ready; }};
    hook->WaitUntil(condition, Note('c'), 2.0F);
    world.Step(0.1);
    ready = true;
    world.Step(0.1);
    // Runs past the 2-second timeout to show that it does not call a second time.
    world.Run(3);
    EXPECT_EQ(did, "c");

    ready = false;
    hook->WaitUntil(condition, Note('t'), 2.0F);
    world.Run(1.9);
    EXPECT_EQ(did, "c");
    world.Run(0.2);
    EXPECT_EQ(did, "ct");
    // Once the timeout has fired, the condition must no longer be polled.
    const int before = asked;
    world.Run(0.2);
    EXPECT_EQ(asked, before);
}

// The timer is destroyed before the World in the base fixture.
struct CountDownTimerTest : FrameHookServiceTest {
    CountDownTimer timer;
};

TEST_F(CountDownTimerTest, EndsOnceEvenIfTheServerClockJumps) {
    timer.StartInSeconds(3, Note('F'));
    world.Step(1);
    world.Step(1);
    EXPECT_EQ(did, "");
    // Two of the three seconds have passed. Whether this jump or the 5-second step ends the count,
    // there must be one 'F' in total.
    CustomDate::UpdateServerTime(CustomDate::ServerNow() + TimeSpan::FromHours(1));
    world.Step(0.01);
    world.Step(0.01);
    CustomDate::UpdateServerTime(CustomDate::ServerNow() + TimeSpan::FromHours(1));
    world.Step(5);
    EXPECT_EQ(did, "F");
}

TEST_F(CountDownTimerTest, RestartsAndStopsEarly) {
    // A zero countdown does not call back at once, so the next start can still replace it and
    // StopTimer can cancel that one.
    timer.StartInSeconds(0, Note('x'));
    timer.StartInSeconds(1, Note('x'));
    timer.StopTimer();
    world.Step(2);

    // A huge duration must not wrap round and end early; the zero start then replaces it.
    timer.StartInSeconds(1e30F, Note('x'));
    world.Step(2);
    timer.StartInSeconds(0, Note('0'));
    EXPECT_EQ(did, "");
    world.Step(0.01);
    EXPECT_EQ(did, "0");
}

TEST_F(CountDownTimerTest, MayBeDestroyedInItsOwnCallback) {
    auto doomed = std::make_unique<CountDownTimer>();
    // The callback destroys the timer that is running it, so any use of its members after the call
    // would touch freed memory.
    doomed->StartInSeconds(0, {this, [&] { doomed.reset(); }});
    world.Step(0.01);
    EXPECT_FALSE(doomed);
}

}
}
