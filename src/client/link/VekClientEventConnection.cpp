#include "client/link/VekClientEventConnection.h"

#include "base/core/MainThread.h"
#include "base/core/Process.h"
#include "client/link/EventsConnected.h"

#include <utility>

namespace tolvex {

namespace {
constexpr int ErrorsToShowLog = 5;
struct Connected {
    Event<> event;
};
}

Event<>& OnEventsConnected() {
    return Process::Get<Connected>().event;
}

VekClientEventConnection::VekClientEventConnection(WebSocketClient& client, Surroundings surroundings)
    : client(client), surroundings(std::move(surroundings)), heartBeat(std::chrono::steady_clock::now()) {}

void VekClientEventConnection::ConnectEvents() {
    const std::string authdata = surroundings.authdata();
    if (authdata.empty()) return Again();
    const std::scoped_lock guard(lock);
    if (stopped) return;
    heartBeat = std::chrono::steady_clock::now();
    connectedAs = authdata;
    const auto weak = weak_from_this();
    connection = client.Connect(surroundings.origin(), "/clientEvents", {{"Authdata", authdata}},
                                {.opened =
                                     [weak] {
                                         const auto self = weak.lock();
                                         if (!self) return;
                                         const std::scoped_lock guard(self->lock);
                                         self->open = true;
                                         self->connectionsErrorCounter = 0;
                                         self->surroundings.log("Web socket connection open!");
                                         self->surroundings.changed(true);
                                         MainThread::Run([] { OnEventsConnected().RaiseEach(); });
                                     },
                                 .message =
                                     [weak](std::string message) {
                                         const auto self = weak.lock();
                                         if (self && !self->IsStopped()) self->surroundings.message(std::move(message));
                                     },
                                 .closed =
                                     [weak](std::string error) {
                                         if (const auto self = weak.lock()) self->Closed(error);
                                     }});
}

void VekClientEventConnection::Closed(const std::string& error) {
    {
        const std::scoped_lock guard(lock);
        if (std::exchange(open, false) && !stopped) surroundings.changed(false);
        if (stopped) return;
        if (!error.empty() && ++connectionsErrorCounter > ErrorsToShowLog) {
            connectionsErrorCounter = 0;
            surroundings.logError("Event connection error: " + error);
        }
    }
    Again();
}

// Connects again after a pause, even after a normal close: otherwise a server that always closes would get endless
// requests.
void VekClientEventConnection::Again() {
    surroundings.after(surroundings.pause, [weak = weak_from_this()] {
        if (const auto self = weak.lock()) self->ConnectEvents();
    });
}

void VekClientEventConnection::Stop() {
    std::shared_ptr<WebSocketClient::Connection> ending;
    const std::scoped_lock guard(lock);
    stopped = true;
    ending.swap(connection);
}

bool VekClientEventConnection::IsStopped() const {
    const std::scoped_lock guard(lock);
    return stopped;
}

bool VekClientEventConnection::IsForeignTo(const std::string& authdata) const {
    const std::scoped_lock guard(lock);
    return !connectedAs.empty() && connectedAs != authdata;
}

bool VekClientEventConnection::IsStuck(double seconds) const {
    const std::scoped_lock guard(lock);
    return !open && std::chrono::steady_clock::now() - heartBeat > std::chrono::duration<double>(seconds);
}

}
