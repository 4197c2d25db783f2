#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// Receives from WebSockets over TLS. One thread serves all connections, and runs their callbacks; a program has one
// such client at a time.
class WebSocketClient {
public:
    struct Handlers {
        std::function<void()> opened;
        std::function<void(std::string message)> message; // whole, however many frames it came in
        // Always the last call, also when there was no connection. An empty error is a normal close.
        std::function<void(std::string error)> closed;
    };

    // Keeps its connection for as long as somebody holds it.
    class Connection {
    public:
        virtual ~Connection() = default;
    };

    // With certificates (PEM) only these count, else the system's authorities.
    explicit WebSocketClient(std::string trusted);
    ~WebSocketClient();

    // `origin` is "https://host:port". Messages beyond 16 MiB end the connection.
    std::shared_ptr<Connection> Connect(const std::string& origin, const std::string& path,
                                        std::vector<std::pair<std::string, std::string>> headers, Handlers handlers);

private:
    class Loop;
    std::shared_ptr<Loop> loop;
};

}
