#include "base/engine/backend/DesktopNotices.h"

#include "base/core/Log.h"

#include <cstdlib>
#include <dbus/dbus.h>
#include <filesystem>
#include <initializer_list>

namespace tolvex {

namespace {

constexpr const char* service = "org.freedesktop.Notifications";
constexpr const char* place = "/org/freedesktop/Notifications";
constexpr int patience = 2000; // milliseconds for an answer

struct MessageEnd {
    void operator()(DBusMessage* message) const { dbus_message_unref(message); }
};
using Message = std::unique_ptr<DBusMessage, MessageEnd>;

// The library would start a bus of its own where there is none.
bool HasSessionBus() {
    if (std::getenv("DBUS_SESSION_BUS_ADDRESS")) return true;
    const char* const runtime = std::getenv("XDG_RUNTIME_DIR");
    std::error_code ignored;
    return runtime && std::filesystem::exists(std::filesystem::path(runtime) / "bus", ignored);
}

Message CallOf(const char* method) {
    return Message(dbus_message_new_method_call(service, place, service, method));
}

void AppendText(DBusMessageIter& to, const std::string& text) {
    const char* const letters = text.c_str();
    dbus_message_iter_append_basic(&to, DBUS_TYPE_STRING, &letters);
}

void AppendEmpty(DBusMessageIter& to, const char* elements) {
    DBusMessageIter list;
    dbus_message_iter_open_container(&to, DBUS_TYPE_ARRAY, elements, &list);
    dbus_message_iter_close_container(&to, &list);
}

}

// On the thread alone.
struct DesktopNotices::Bus {
    DBusConnection* connection = nullptr;

    ~Bus() {
        if (!connection) return;
        dbus_connection_close(connection);
        dbus_connection_unref(connection);
    }

    bool Connect() {
        if (connection && dbus_connection_get_is_connected(connection)) return true;
        if (connection || !HasSessionBus()) return false; // one that has gone does not come back
        DBusError error = DBUS_ERROR_INIT;
        connection = dbus_bus_get_private(DBUS_BUS_SESSION, &error);
        dbus_error_free(&error);
        if (connection) dbus_connection_set_exit_on_disconnect(connection, false);
        return connection != nullptr;
    }
    Message Call(const Message& call) const {
        DBusError error = DBUS_ERROR_INIT;
        Message answer(dbus_connection_send_with_reply_and_block(connection, call.get(), patience, &error));
        if (!answer) Log::i(std::string("The desktop shows no notices: ") + error.message, LogGroup::Notifications);
        dbus_error_free(&error);
        return answer;
    }
    void Show(const std::string& title, const std::string& text) const {
        const Message call = CallOf("Notify");
        DBusMessageIter arguments;
        dbus_message_iter_init_append(call.get(), &arguments);
        const dbus_uint32_t replaces = 0;
        const dbus_int32_t asLongAsUsual = -1;
        AppendText(arguments, title);
        dbus_message_iter_append_basic(&arguments, DBUS_TYPE_UINT32, &replaces);
        for (const std::string& each : {std::string(), title, text}) // picture, headline, words
            AppendText(arguments, each);
        AppendEmpty(arguments, "s");     // nothing to press
        AppendEmpty(arguments, "{sv}");  // no hints
        dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &asLongAsUsual);
        Call(call);
    }
};

DesktopNotices::DesktopNotices() : bus(std::make_shared<Bus>()) {}
DesktopNotices::~DesktopNotices() = default;

void DesktopNotices::Ask(const Delegate<bool>& done) {
    thread.Run<bool>([bus = bus](const std::stop_token&) { return bus->Connect() && bus->Call(CallOf("GetServerInformation")); },
                     done, {});
}

void DesktopNotices::Show(const std::string& title, const std::string& text) {
    thread.Run([bus = bus, title, text](const std::stop_token&) {
        if (bus->Connect()) bus->Show(title, text);
    });
}

}
