#include "base/engine/backend/DesktopNotices.h"
#include "base/core/MainThread.h"
#include "base/core/Process.h"

#include <array>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <dbus/dbus.h>
#include <gtest/gtest.h>
#include <mutex>
#include <optional>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace tolvex {
namespace {

// A desktop of the test's own: its bus, and somebody on it who shows notices.
struct Desktop {
    pid_t daemon = -1;
    std::jthread shower;
    std::mutex lock;
    std::vector<std::string> shown;

    Desktop() {
        int ends[2];
        if (pipe(ends) != 0) return;
        daemon = fork();
        if (daemon == 0) {
            dup2(ends[1], STDOUT_FILENO);
            execlp("dbus-daemon", "dbus-daemon", "--session", "--nofork", "--print-address", nullptr);
            _exit(1);
        }
        close(ends[1]);
        std::array<char, 512> address{};
        FILE* const told = fdopen(ends[0], "r");
        if (std::fgets(address.data(), address.size(), told)) address[std::strcspn(address.data(), "\n")] = 0;
        std::fclose(told);
        setenv("DBUS_SESSION_BUS_ADDRESS", address.data(), 1);
        DBusConnection* const bus = dbus_bus_get_private(DBUS_BUS_SESSION, nullptr);
        dbus_connection_set_exit_on_disconnect(bus, false);
        dbus_bus_request_name(bus, "org.freedesktop.Notifications", 0, nullptr);
        shower = std::jthread([this, bus](const std::stop_token& stop) { Serve(bus, stop); });
    }
    ~Desktop() {
        shower = {};
        if (daemon > 0) {
            kill(daemon, SIGTERM);
            waitpid(daemon, nullptr, 0);
        }
        unsetenv("DBUS_SESSION_BUS_ADDRESS");
    }

    void Serve(DBusConnection* bus, const std::stop_token& stop) {
        while (!stop.stop_requested() && dbus_connection_read_write(bus, 50))
            while (DBusMessage* const call = dbus_connection_pop_message(bus)) {
                if (dbus_message_is_method_call(call, "org.freedesktop.Notifications", "Notify")) Note(call);
                if (dbus_message_get_type(call) == DBUS_MESSAGE_TYPE_METHOD_CALL) {
                    DBusMessage* const answer = dbus_message_new_method_return(call);
                    dbus_connection_send(bus, answer, nullptr);
                    dbus_message_unref(answer);
                }
                dbus_message_unref(call);
            }
        dbus_connection_close(bus);
        dbus_connection_unref(bus);
    }
    void Note(DBusMessage* call) {
        const char* game = nullptr;
        const char* picture = nullptr;
        const char* title = nullptr;
        const char* text = nullptr;
        dbus_uint32_t replaces = 0;
        dbus_message_get_args(call, nullptr, DBUS_TYPE_STRING, &game, DBUS_TYPE_UINT32, &replaces, DBUS_TYPE_STRING,
                              &picture, DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
        const std::scoped_lock guard(lock);
        shown.push_back(std::string(title) + ": " + text);
    }
    std::vector<std::string> Shown() {
        const std::scoped_lock guard(lock);
        return shown;
    }
};

struct DesktopNoticesTest : testing::Test, Trackable {
    Process process;

    DesktopNoticesTest() { MainThread::Claim(); }
    ~DesktopNoticesTest() override { EndLife(); }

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
    bool IsShownBy(DesktopNotices& notices) {
        std::optional<bool> answer;
        notices.Ask({this, [&](bool value) { answer = value; }});
        EXPECT_TRUE(WaitFor([&] { return answer.has_value(); }));
        return answer.value_or(false);
    }
};

TEST_F(DesktopNoticesTest, ReachADesktopAndDoWithoutOne) {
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
}

}
}
