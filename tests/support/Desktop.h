/*
 * Starts a private message bus as a child process and points the session bus variable at it, so
 * that notices from the game arrive here and not on the real desktop. A background thread takes
 * the calls from the bus, records the notices and answers them, while the test reads the recorded
 * texts or sends clicks. Create it before the game connects to the session bus, since the
 * constructor sets the address.
 */
#pragma once

#include <array>
#include <atomic>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <dbus/dbus.h>
#include <mutex>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace tolvex {

// A desktop for the test: its own message bus, and a service that shows notifications.
struct Desktop {
    pid_t daemon = -1;
    std::jthread shower;
    std::mutex lock;
    std::vector<std::string> shown;
    DBusConnection* bus = nullptr;
    std::atomic<bool> clicksAtOnce = false; // each notice, before the game knows its number

    Desktop() {
        int ends[2];
        if (pipe(ends) != 0) return;
        daemon = fork();
        if (daemon == 0) {
            dup2(ends[1], STDOUT_FILENO);
            execlp("dbus-daemon", "dbus-daemon", "--session", "--nofork", "--print-address", nullptr);
            _exit(1);
        }
        // With this copy open, fgets below would wait forever if the daemon failed to start, as
        // the pipe would never end.
        close(ends[1]);
        std::array<char, 512> address{};
        FILE* const told = fdopen(ends[0], "r");
        if (std::fgets(address.data(), address.size(), told)) address[std::strcspn(address.data(), "\n")] = 0;
        std::fclose(told);
        setenv("DBUS_SESSION_BUS_ADDRESS", address.data(), 1);
        // A private connection isn't shared with other users of the bus in this process, so Serve
        // may close it.
        bus = dbus_connection_open_private(address.data(), nullptr);
        dbus_bus_register(bus, nullptr);
        dbus_bus_request_name(bus, "org.freedesktop.Notifications", 0, nullptr);
        shower = std::jthread([this](const std::stop_token& stop) { Serve(stop); });
    }
    ~Desktop() {
        // Asks the thread to stop and joins it, so Serve has closed the connection before the bus
        // goes down.
        shower = {};
        if (daemon > 0) {
            kill(daemon, SIGTERM);
            waitpid(daemon, nullptr, 0);
        }
        unsetenv("DBUS_SESSION_BUS_ADDRESS");
    }

    void Serve(const std::stop_token& stop) {
        // Waits at most 50 ms at a time, so a stop request is noticed soon. One read can bring
        // several messages, which the inner loop takes.
        while (!stop.stop_requested() && dbus_connection_read_write(bus, 50))
            while (DBusMessage* const call = dbus_connection_pop_message(bus)) {
                const bool isNotice = dbus_message_is_method_call(call, "org.freedesktop.Notifications", "Notify");
                if (isNotice) Note(call);
                if (dbus_message_get_type(call) == DBUS_MESSAGE_TYPE_METHOD_CALL) {
                    DBusMessage* const answer = dbus_message_new_method_return(call);
                    // Counted after Note, so the first notice gets number 1.
                    const auto number = static_cast<dbus_uint32_t>(Shown().size());
                    // Goes out before the answer on the same connection, so the click arrives
                    // first.
                    if (isNotice && clicksAtOnce) Click(number);
                    if (isNotice) dbus_message_append_args(answer, DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID);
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
        // The strings belong to the message, so they are copied into the list before Serve
        // releases it.
        dbus_message_get_args(call, nullptr, DBUS_TYPE_STRING, &game, DBUS_TYPE_UINT32, &replaces, DBUS_TYPE_STRING,
                              &picture, DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
        const std::scoped_lock guard(lock);
        shown.push_back(std::string(title) + ": " + text);
    }
    // Clicks the notification with this number, starting at 1.
    void Click(dbus_uint32_t number) {
        DBusMessage* const told =
            dbus_message_new_signal("/org/freedesktop/Notifications", "org.freedesktop.Notifications", "ActionInvoked");
        const char* const action = "default";
        dbus_message_append_args(told, DBUS_TYPE_UINT32, &number, DBUS_TYPE_STRING, &action, DBUS_TYPE_INVALID);
        dbus_connection_send(bus, told, nullptr);
        dbus_message_unref(told);
    }
    // Returns a copy, because the thread may add to the list meanwhile.
    std::vector<std::string> Shown() {
        const std::scoped_lock guard(lock);
        return shown;
    }
};

}
