/*
 * Shows desktop notifications over D-Bus and reports clicks on them. Ask and Show only queue tasks
 * for a single worker thread, which alone uses the connection and the list of clicks, so neither
 * needs a lock. While a notice can still be clicked, Listen queues itself again and again to
 * receive the desktop's signals, and clicks are passed on to the main thread.
 */
#include "base/engine/backend/DesktopNotices.h"

#include "base/core/Log.h"
#include "base/core/MainThread.h"

#include <cstdlib>
#include <dbus/dbus.h>
#include <filesystem>
#include <initializer_list>
#include <map>

namespace tolvex {

namespace {

// Serves as the name of the service and of its interface.
constexpr const char* service = "org.freedesktop.Notifications";
constexpr const char* place = "/org/freedesktop/Notifications";
constexpr const char* news = "type='signal',interface='org.freedesktop.Notifications'";
constexpr const char* click = "default"; // the desktop's name for a click on the notice itself
constexpr int patience = 2000;           // timeout for a response, in milliseconds
constexpr int listening = 250;           // milliseconds per wait, so that new notices aren't delayed

struct MessageEnd {
    void operator()(DBusMessage* message) const { dbus_message_unref(message); }
};
using Message = std::unique_ptr<DBusMessage, MessageEnd>;

// Empty if there is no session bus, because the library would then start one.
std::string SessionBus() {
    // An address in the environment takes precedence over the usual socket in the runtime
    // directory.
    if (const char* const told = std::getenv("DBUS_SESSION_BUS_ADDRESS")) return told;
    const char* const runtime = std::getenv("XDG_RUNTIME_DIR");
    const auto usual = std::filesystem::path(runtime ? runtime : "") / "bus";
    std::error_code ignored;
    // Without a runtime directory, `usual` is just a relative path and must not be used.
    return runtime && std::filesystem::exists(usual, ignored) ? "unix:path=" + usual.string() : "";
}

Message CallOf(const char* method) {
    return Message(dbus_message_new_method_call(service, place, service, method));
}

void AppendText(DBusMessageIter& to, const std::string& text) {
    const char* const letters = text.c_str();
    // The library expects the address of the pointer, not the pointer itself, and copies the text.
    dbus_message_iter_append_basic(&to, DBUS_TYPE_STRING, &letters);
}

void AppendList(DBusMessageIter& to, const char* elements, std::initializer_list<std::string> texts = {}) {
    DBusMessageIter list;
    // The element type is needed even for an empty list, because it is part of the message's
    // signature.
    dbus_message_iter_open_container(&to, DBUS_TYPE_ARRAY, elements, &list);
    for (const std::string& text : texts)
        AppendText(list, text);
    dbus_message_iter_close_container(&to, &list);
}

}

// Only used on the thread.
struct DesktopNotices::Bus {
    DBusConnection* connection = nullptr;
    std::map<dbus_uint32_t, Delegate<>> clicks; // by ID of each visible notice

    ~Bus() {
        if (!connection) return;
        // A private connection must be closed by its owner before the last reference is released.
        dbus_connection_close(connection);
        dbus_connection_unref(connection);
    }

    bool Connect() {
        if (connection && dbus_connection_get_is_connected(connection)) return true;
        const std::string bus = SessionBus();
        // A connection that exists at this point has been closed. If there was no bus yet, a later
        // call can still try again.
        if (connection || bus.empty()) return false; // never reconnect to a closed bus
        connection = dbus_connection_open_private(bus.c_str(), nullptr);
        // The bus accepts other messages only after this registration.
        return connection && dbus_bus_register(connection, nullptr);
    }
    // Blocks the worker thread until the answer arrives, for two seconds at most. The result is
    // empty after an error or timeout.
    Message Call(const Message& call) const {
        DBusError error = DBUS_ERROR_INIT;
        Message answer(dbus_connection_send_with_reply_and_block(connection, call.get(), patience, &error));
        if (!answer)
            Log::i(std::string("The desktop could not show a notification: ") + error.message, LogGroup::Notifications);
        // Comes after the log entry, which still uses the error's text.
        dbus_error_free(&error);
        return answer;
    }
    // The protocol fixes the order of the arguments: program name, replaced notice, icon, title,
    // text, actions, hints and duration. The title also serves as the program name.
    void Show(const std::string& title, const std::string& text, const Delegate<>& clicked) {
        const Message call = CallOf("Notify");
        DBusMessageIter arguments;
        dbus_message_iter_init_append(call.get(), &arguments);
        // 0 asks for a new notice instead of replacing an earlier one.
        const dbus_uint32_t replaces = 0;
        const dbus_int32_t asLongAsUsual = -1;
        AppendText(arguments, title);
        dbus_message_iter_append_basic(&arguments, DBUS_TYPE_UINT32, &replaces);
        for (const std::string& each : {std::string(), title, text}) // icon, title, text
            AppendText(arguments, each);
        // Actions come in pairs of key and label. Without `clicked`, the list is empty and the
        // notice offers no action.
        clicked ? AppendList(arguments, "s", {click, title}) : AppendList(arguments, "s");
        AppendList(arguments, "{sv}"); // no hints
        dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &asLongAsUsual);
        // Subscribe before the notice appears; otherwise a click that follows at once is lost.
        const bool isFirst = clicked && clicks.empty();
        // One rule covers the signals of all notices, so it is added with the first clickable one
        // only. Without an error argument, the call doesn't wait for the bus.
        if (isFirst) dbus_bus_add_match(connection, news, nullptr);
        const Message answer = Call(call);
        // The answer holds the notice's ID, by which Hear recognizes its signals. If it can't be
        // read, a rule that was just added is taken back.
        dbus_uint32_t number = 0;
        if (clicked && answer &&
            dbus_message_get_args(answer.get(), nullptr, DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID))
            clicks[number] = clicked;
        else if (isFirst)
            dbus_bus_remove_match(connection, news, nullptr);
    }
    // Handles a click on a notice or its end. The desktop also reports the notices of other programs.
    void Hear(DBusMessage* told) {
        dbus_uint32_t number = 0;
        if (!dbus_message_get_args(told, nullptr, DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID)) return;
        const auto found = clicks.find(number);
        // Notices of other programs end here, as do those that nobody wants to hear about.
        if (found == clicks.end()) return;
        if (dbus_message_is_signal(told, service, "ActionInvoked"))
            MainThread::Post([clicked = found->second] { clicked(); });
        else if (!dbus_message_is_signal(told, service, "NotificationClosed"))
            return;
        // Both a click and the end of a notice remove the entry. The end that is reported after a
        // click therefore finds nothing, and `clicked` runs once at most.
        clicks.erase(found);
    }
    // False if no visible notice can be clicked.
    bool Listen() {
        if (clicks.empty()) return false;
        // Waits for up to 250 milliseconds. Signals that arrived before a disconnection are still
        // handled below.
        const bool isConnected = dbus_connection_read_write(connection, listening);
        while (const Message told{dbus_connection_pop_message(connection)})
            Hear(told.get());
        // No more signals can come from a closed connection, so forgetting the notices ends the
        // listening.
        if (!isConnected) clicks.clear();
        if (clicks.empty() && isConnected) dbus_bus_remove_match(connection, news, nullptr);
        return !clicks.empty();
    }
};

DesktopNotices::DesktopNotices() : bus(std::make_shared<Bus>()) {}
DesktopNotices::~DesktopNotices() = default;

// Being connected is not enough: true also needs an answer from the notification service itself.
void DesktopNotices::Ask(const Delegate<bool>& done) {
    thread.Run<bool>(
        [bus = bus](const std::stop_token&) { return bus->Connect() && bus->Call(CallOf("GetServerInformation")); },
        done, {});
}

void DesktopNotices::Show(const std::string& title, const std::string& text, const Delegate<>& clicked) {
    thread.Run([this, title, text, clicked](const std::stop_token&) {
        if (!bus->Connect()) return;
        // Has to be read before the new notice is added. If there were clickable notices, a Listen
        // task is already queued, and a second one would run alongside it for as long as they
        // last.
        const bool isListening = !bus->clicks.empty();
        bus->Show(title, text, clicked);
        if (!isListening) Listen();
    });
}

// Listens in short steps, so that other tasks can run in between.
void DesktopNotices::Listen() {
    thread.Run([this](const std::stop_token&) {
        // Stops by itself when no clickable notice is left, also right after a Show without
        // `clicked`.
        if (bus->Listen()) Listen();
    });
}

}
