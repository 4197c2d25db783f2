#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex::server {

struct Request {
    std::string method;
    std::string path; // "/GameRequest/Time"
    std::string query;
    std::string body;
    std::string client; // its IP address
    // The headers that the server reads; empty if missing.
    std::string authdata;
    std::string requestId;
    bool triesAgain = false; // whether there is a header Tried-Again
    std::string clientVersion;
    std::string acceptEncoding;
};

struct Answer {
    int status = 200;
    std::string contentType = "application/octet-stream";
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    double sentPart = 1; // below 1, the connection is cut after this part of the body
};

// Answers one request, now or later. Does nothing if the client has disconnected.
class Responder {
public:
    void operator()(Answer answer) const;
    // Closes the connection without a response.
    void Close() const;

private:
    friend class HttpServer;
    struct Exchange;
    std::shared_ptr<Exchange> exchange;
};

// A client's open event connection.
class EventSocket {
public:
    virtual ~EventSocket() = default;
    virtual void Send(std::string message) = 0;
    virtual void Close() = 0;
    std::string authdata;
};

// Serves HTTPS and WebSockets on the thread that calls Run.
class HttpServer {
public:
    struct Handlers {
        std::function<void(const Request&, Responder)> request;
        std::function<void(const std::shared_ptr<EventSocket>&)> opened;
        std::function<void(const std::shared_ptr<EventSocket>&)> closed;
    };

    // Only programs on this machine can connect to this address.
    static constexpr const char* ThisMachine = "127.0.0.1";

    // Port 0 chooses a free one.
    HttpServer(int port, const std::filesystem::path& certificate, const std::filesystem::path& key, Handlers handlers,
               const std::string& address = ThisMachine);
    ~HttpServer();

    int Port() const;
    // Serves until Stop is called. A signal handler may call Stop.
    void Run();
    void Stop();
    void After(double seconds, std::function<void()> action);

private:
    class Loop;
    friend class Responder;
    std::unique_ptr<Loop> loop;
};

}
