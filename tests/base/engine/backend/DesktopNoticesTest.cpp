/*
 * Shows notices on a desktop supplied by the test support code and checks that they arrive and
 * that clicks come back. Answers and clicks arrive later, so the fixture claims the main thread
 * and WaitFor keeps running its queue until a condition holds.
 */
#include "base/engine/backend/DesktopNotices.h"
#include "base/core/MainThread.h"
#include "base/core/Process.h"
#include "support/Desktop.h"

#include <chrono>
#include <gtest/gtest.h>
#include <optional>

namespace tolvex {
namespace {

struct DesktopNoticesTest : testing::Test, Trackable {
    Process process;

    DesktopNoticesTest() { MainThread::Claim(); }
    ~DesktopNoticesTest() override { EndLife(); }

    // The condition is tested before the clock, so one that already holds succeeds at once.
    // Otherwise it is tried about every 5 ms for up to 20 seconds.
    template<class Condition>
    static bool WaitFor(Condition condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            MainThread::RunQueued();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return true;
    }
    // Turns the later answer into a plain result. If none comes in time, the test fails and the
    // result is false.
    bool IsShownBy(DesktopNotices& notices) {
        std::optional<bool> answer;
        notices.Ask({this, [&](bool value) { answer = value; }});
        EXPECT_TRUE(WaitFor([&] { return answer.has_value(); }));
        return answer.value_or(false);
    }
};

TEST_F(DesktopNoticesTest, ShowsNoticesAndWorksWithoutADesktop) {
    // D-Bus finds the session bus through these variables. Without them there is no desktop to
    // connect to.
    unsetenv("DBUS_SESSION_BUS_ADDRESS");
    unsetenv("XDG_RUNTIME_DIR");
    {
        DesktopNotices none;
        EXPECT_FALSE(IsShownBy(none));
        none.Show("Hollowgrip", "Nobody reads this.");
    }
    Desktop desktop;
    DesktopNotices notices;
    ASSERT_TRUE(IsShownBy(notices));
    notices.Show("Hollowgrip", "Training done!");
    EXPECT_TRUE(WaitFor([&] { return !desktop.Shown().empty(); }));
    EXPECT_EQ(desktop.Shown(), std::vector<std::string>{"Hollowgrip: Training done!"});

    // Each click is reported once, even one that comes while the notice appears.
    std::string clicked;
    desktop.clicksAtOnce = true;
    notices.Show("Hollowgrip", "quick", {this, [&] { clicked = "quick"; }});
    EXPECT_TRUE(WaitFor([&] { return clicked == "quick"; }));
    desktop.clicksAtOnce = false;
    clicked.clear();
    for (const char* name : {"a", "b", "c"})
        notices.Show("Hollowgrip", name, {this, [&, name] { clicked += name; }});
    // Five are "Training done!", "quick", a, b and c.
    ASSERT_TRUE(WaitFor([&] { return desktop.Shown().size() == 5; }));
    ASSERT_TRUE(IsShownBy(notices)); // the ids of all notices have arrived
    // The notices are numbered from 1, so 4 is b and 5 is c. The second click on 4 and the one on
    // the unknown 77 must do nothing, which leaves "bc".
    for (const int number : {4, 4, 77, 5})
        desktop.Click(static_cast<dbus_uint32_t>(number));
    EXPECT_TRUE(WaitFor([&] { return clicked.size() > 1; }));
    EXPECT_EQ(clicked, "bc");
}

}
}
