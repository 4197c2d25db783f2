#pragma once

#include "client/link/WebSocketClient.h"

#include <chrono>
#include <functional>
#include <mutex>

namespace tolvex {

// Keeps one event connection open until it is stopped; reconnects after a pause.
class VekClientEventConnection : public std::enable_shared_from_this<VekClientEventConnection> {
public:
    struct Surroundings {
        std::function<std::string()> origin;   // the server to connect to now
        std::function<std::string()> authdata; // empty while no player is logged in
        std::function<void(std::string)> message;
        std::function<void(bool open)> changed; // called when events begin or cease to arrive
        std::function<void(std::string)> log;
        std::function<void(std::string)> logError;
        std::function<void(double seconds, std::function<void()>)> after;
        double pause = 1;
    };

    VekClientEventConnection(WebSocketClient& client, Surroundings surroundings);

    void ConnectEvents();
    void Stop();
    bool IsStopped() const;
    // Whether it receives another player's events.
    bool IsForeignTo(const std::string& authdata) const;
    // Whether an attempt to connect has made no progress for this long.
    bool IsStuck(double seconds) const;

private:
    void Closed(const std::string& error);
    void Again();

    WebSocketClient& client;
    Surroundings surroundings;
    mutable std::mutex lock;
    std::shared_ptr<WebSocketClient::Connection> connection;
    std::string connectedAs;
    std::chrono::steady_clock::time_point heartBeat;
    bool open = false;
    bool stopped = false;
    int connectionsErrorCounter = 0;
};

}
