#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// Receives from WebSockets over TLS. One thread serves all connections and runs their callbacks. A program has only one
// such client at a time.
class WebSocketClient {
public:
    struct Handlers {
        std::function<void()> opened;
        std::function<void(std::string message)> message; // complete, even if it came in several frames
        // Always the last call, even if there was never a connection. An empty error means a normal close.
        std::function<void(std::string error)> closed;
    };

    // The connection stays open as long as this object exists.
    class Connection {
    public:
        virtual ~Connection() = default;
    };

    // If certificates (PEM) are given, only these are trusted; otherwise the system's authorities.
    // `patience` is the time in seconds that a server has to answer.
    explicit WebSocketClient(std::string trusted, int patience = 20);
    ~WebSocketClient();

    // `origin` is "https://host:port". Messages above 16 MiB close the connection.
    std::shared_ptr<Connection> Connect(const std::string& origin, const std::string& path,
                                        std::vector<std::pair<std::string, std::string>> headers, Handlers handlers);

private:
    class Loop;
    std::shared_ptr<Loop> loop;
};

}
