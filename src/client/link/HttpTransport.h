#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// The first header of that name, whatever its case; null when there is none.
const std::string* FindHeader(const HttpHeaders& headers, std::string_view name);

struct HttpRequest {
    std::string method = "GET";
    std::string url;
    HttpHeaders headers;
    std::optional<std::string> body;
    std::string trusted; // certificates (PEM) to trust in place of the transport's

    // Seconds from the search for the server until the answer's headers are there, and until it is reached at all; from
    // then on the longest time without a byte. 0 sets no limit.
    double headerLimit = 0;
    double connectLimit = 0;
    double stallLimit = 30;
    // The answer is refused beyond this.
    std::uint64_t maximumBody = std::uint64_t{512} << 20;
    // Called on the transport's thread as the body arrives; the total is 0 while unknown.
    std::function<void(std::uint64_t received, std::uint64_t total)> progress;
};

struct HttpAnswer {
    // Without an outcome of Answered there is no status that counts; a body that was cut short is no answer.
    enum class Outcome : std::uint8_t { Answered, NoConnection, TimedOut, CutShort, Cancelled };
    Outcome outcome = Outcome::Answered;
    // Where an exchange broke.
    enum class Fault : std::uint8_t {
        None,
        NameResolution,
        Connect,
        Send,
        Receive,
        ConnectionClosed,
        Trust,
        SecureChannel,
        TooLarge,
        Other
    };
    Fault fault = Fault::None;
    bool reached = false; // there was a connection to the server, whatever became of it
    int status = 0;
    HttpHeaders headers;
    std::string body;
    std::string error;
    double seconds = 0; // of this attempt

    bool Succeeded() const { return outcome == Outcome::Answered && status >= 200 && status < 300; }
};

// Carries HTTPS requests on one thread of its own. It follows no redirect, decodes nothing and repeats nothing.
// All callbacks run on that thread and must not block it.
class HttpTransport {
public:
    struct Settings {
        std::string trusted; // certificates (PEM) to trust in place of the system's
        int connectionsPerHost = 25;
    };
    using Done = std::function<void(HttpAnswer)>;
    using Ticket = std::uint64_t;

    explicit HttpTransport(Settings settings);
    // Every request that is still open ends as cancelled before this returns.
    ~HttpTransport();

    Ticket Send(HttpRequest request, Done done);
    // Ends the request as cancelled, unless it has ended already.
    void Cancel(Ticket ticket);
    // Runs something on the transport's thread after a pause; dropped when the transport ends first.
    void After(double seconds, std::function<void()> action);

private:
    class Loop;
    std::unique_ptr<Loop> loop;
};

}
