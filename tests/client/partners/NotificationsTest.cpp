/*
 * Checks when the game asks the player to allow notifications, and what the settings report.
 * AskYesOrNo is replaced by a function that records each question; a test answers by calling yes
 * or no on the recorded one. The device clock is frozen and moved by hand, so a year of daily
 * checks takes no real time.
 */
#include "base/core/DeviceClock.h"
#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/push/FirebaseNotificationService.h"
#include "client/partners/push/PushHooks.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

std::vector<YesOrNo> asked;
STAND_IN_FOR(AskYesOrNo, [](const YesOrNo& question, AskNow) {
    asked.push_back(question);
    return true;
});

struct Permission : INotificationPermission {
    bool isGranted = false;
    bool Checked() const override { return true; }
    bool Offered() const override { return true; }
    bool Granted() const override { return isGranted; }
    void Refresh(const Delegate<>& done) override { done(); }
    // Grants within the call, so the result can be checked right after yes().
    void Request(const Delegate<bool>& done) override { done(isGranted = true); }
};

struct NotificationsTest : testing::Test, Trackable {
    World world;
    FirebaseNotificationService news{std::make_unique<Permission>()};

    NotificationsTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12));
        asked.clear();
    }
    ~NotificationsTest() override {
        EndLife();
        // The clock is shared by the whole process and would stay frozen for later tests.
        DeviceClock::Release();
        asked.clear();
    }
    // Days until the player is asked, checked daily for up to a year.
    int DaysUntilAsked() {
        asked.clear();
        for (int day = 0; day < 365; ++day) {
            news.TryShowPermissionPrePrompt();
            // Returns before the clock moves on, so a refusal and the next count start on the same
            // day.
            if (!asked.empty()) return day;
            DeviceClock::Advance(TimeSpan::FromDays(1));
        }
        return -1;
    }
};

TEST_F(NotificationsTest, AsksLessAndLessOftenAfterARefusal) {
    // The first question comes at once, the next ones 1, 2, 4, 7, 14 and 21 days after each
    // refusal. After the seventh refusal a whole year passes without another.
    for (const int days : {0, 1, 2, 4, 7, 14, 21, -1}) {
        EXPECT_EQ(DaysUntilAsked(), days);
        if (!asked.empty()) asked.back().no();
    }
}

TEST_F(NotificationsTest, TheSettingsAskAgainAfterARefusal) {
    news.TryShowPermissionPrePrompt();
    asked.back().no();
    std::optional<bool> isOn;
    news.SetNotificationsEnabled(true, {this, [&](bool value) { isOn = value; }});
    // Checks that there is no value yet: nothing is reported while the question is open.
    EXPECT_FALSE(isOn);
    asked.back().yes();
    EXPECT_EQ(isOn, true);
    EXPECT_TRUE(news.IsNotificationsEnabled());
    news.SetNotificationsEnabled(false, {this, [&](bool value) { isOn = value; }});
    EXPECT_EQ(isOn, false);
    EXPECT_FALSE(news.IsNotificationsEnabled());
    EXPECT_EQ(DaysUntilAsked(), -1) << "the player turned them off";
}

}
}
