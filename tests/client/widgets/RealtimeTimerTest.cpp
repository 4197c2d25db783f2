/*
 * Checks countdowns and count-ups that follow the server's clock: their text, their callbacks at
 * given seconds, and their end. The fixture makes a label with a timer on the same object in a
 * world of its own. Callbacks append to one string, so a test sees both their order and any that
 * run twice. Times are given relative to the server's current time, and only running the world
 * lets them pass.
 */
#include "client/widgets/RealtimeTimer.h"

#include "base/core/Texts.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct RealtimeTimerTest : testing::Test {
    World world;
    RealtimeTimer* timer = nullptr;
    ui::Label* label = nullptr;
    std::string told;

    RealtimeTimerTest() {
        SceneObject* made =
            Template::Parse("timer.yaml", "time: { is: Label, also: { RealtimeTimer: { format: DIGITAL, "
                                          "timeLabel: time } } }")
                ->Make();
        timer = made->GetComponent<RealtimeTimer>();
        label = made->GetComponent<ui::Label>();
    }
    static DateTime In(double seconds) { return CustomDate::ServerNow() + TimeSpan::FromSeconds(seconds); }
    RealtimeTimer::TimedCallback Note(std::int32_t second) {
        return {second, {timer, [this, second] { told += std::to_string(second) + " "; }}};
    }
};

TEST_F(RealtimeTimerTest, CountsDownAndCallsBackAtGivenSeconds) {
    timer->timeEnded = {timer, [this] { told += "end "; }};
    // The callback for 70 s is beyond the length of the countdown and is not called. After 1.1 s
    // there are 64.4 s left, shown as 01:04.
    timer->StartupNewCountdown(In(65.5), "in ", {Note(0), Note(4), Note(60), Note(70)});
    world.Run(1.1);
    EXPECT_EQ(label->Text(), "in 01:04");
    world.Run(4);
    EXPECT_EQ(told, "60 ");
    // A long frame still calls back at 4 seconds.
    world.Run(54);
    // Lets the next step be a single frame of 5 s. It begins with 6.4 s left and ends with 1.4 s,
    // jumping over the callback at 4.
    world.GetTime().SetMaximumDelta(10);
    world.Step(5);
    world.Run(5);
    // The end is told before the callback for second 0.
    EXPECT_EQ(told, "60 4 end 0 ");
    EXPECT_FALSE(timer->IsActivated());
}

TEST_F(RealtimeTimerTest, FillsThePassedTimeIntoItsText) {
    struct Ago : Texts::Provider {
        // Answers each key with the same pattern, into which the timer puts the time.
        std::optional<std::string> Find(std::string_view, std::string_view) const override { return "{0} ago"; }
    };
    Texts::SetProvider(std::make_shared<Ago>());
    // The start lies 60 s back, so 5.5 s later the text has 01:05.
    timer->StartNewCountUp(ServerDateTime(In(-60)), {"Ago"});
    world.Run(5.5);
    EXPECT_EQ(label->Text(), "01:05 ago");
    timer->StartupNewCountdown(In(65.5), "in ");
    world.Run(1.1);
    EXPECT_EQ(label->Text(), "in 01:04");
}

TEST_F(RealtimeTimerTest, ShowsNoTimeForWhatNeverEnds) {
    timer->StartupNewCountdown(ServerDateTime::MaxValue(), "Gone in ");
    world.Run(1.1);
    EXPECT_EQ(label->Text(), "");
    timer->StartupNewCountdown(In(65.5), "Gone in ");
    world.Run(1.1);
    EXPECT_EQ(label->Text(), "Gone in 01:04");
    // The endless countdown may have hidden the label, so the next one has to show it again.
    EXPECT_GT(label->Alpha(), 0);
}

TEST_F(RealtimeTimerTest, EndsOnceWhenShownAgain) {
    timer->timeEnded = {timer, [this] { told += "end "; }};
    timer->StartupNewCountdown(In(5), {}, {Note(0), Note(3)});
    world.Run(1);
    timer->Object().SetActive(false);
    world.Run(10);
    EXPECT_EQ(told, "");
    timer->Object().SetActive(true);
    world.Run(3);
    // The countdown ran out while the object was hidden. The end and the missed callbacks are made
    // up for once it is shown, and only once.
    EXPECT_EQ(told, "end 3 0 ");
}

TEST_F(RealtimeTimerTest, CanBeRestartedInItsEndCallback) {
    timer->timeEnded = {timer, [this] {
                            told += "end ";
                            // Cleared before the restart, so the second countdown ends without a
                            // word and doesn't start a third.
                            timer->timeEnded = {};
                            timer->StartupNewCountdown(In(5), {}, {Note(0), Note(2)});
                        }};
    timer->StartupNewCountdown(In(2), {}, {Note(1)});
    world.Run(3);
    EXPECT_EQ(told, "1 end ");
    world.Run(6);
    EXPECT_EQ(told, "1 end 2 0 ");
}

TEST_F(RealtimeTimerTest, EndsOnceASecondIfEachNextTimeIsOverToo) {
    timer->timeEnded = {timer, [this] {
                            told += "end ";
                            timer->StartupNewCountdown(In(-1));
                            // Both restarts are over already. Were each to end at once, this
                            // callback would call itself without limit; instead there are three
                            // ends in 2.5 s.
                            timer->StartupNewCountdown(In(-1)); // pages often refresh several times
                        }};
    timer->StartupNewCountdown(In(-1));
    world.Run(2.5);
    EXPECT_EQ(told, "end end end ");
}

TEST_F(RealtimeTimerTest, RestartsAfterAClockSyncOnlyIfItEndedTooEarly) {
    timer->StartupNewCountdown(In(100));
    timer->OverrideLabelText("Closed");
    // The countdown still runs, so the sync must leave the replaced text alone.
    ServerDateTime::DateTimeSynced();
    world.Run(2);
    EXPECT_EQ(label->Text(), "Closed");

    const DateTime now = CustomDate::ServerNow();
    timer->StartupNewCountdown(now + TimeSpan::FromSeconds(5), {}, {Note(0), Note(3)});
    world.Run(10);
    EXPECT_EQ(told, "3 0 ");
    // Sets the clock back by the 10 s that have passed. The finished countdown has 5 s left again,
    // so its callbacks at 3 and 0 are due a second time.
    CustomDate::UpdateServerTime(now);
    ServerDateTime::DateTimeSynced();
    world.Run(6);
    EXPECT_EQ(told, "3 0 3 0 ") << "the countdown ended again";
}

}
}
