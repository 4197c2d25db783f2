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
    std::string trusted; // certificates (PEM) to trust instead of the transport's

    // Timeouts in seconds; 0 sets no limit. `connectLimit` is for reaching the server; agreeing on encryption may take
    // twice as long. `headerLimit` is for the response headers. It begins when the request goes out, and is longer if
    // the last new connection took long: on a slow network, each message needs its time, however fast the server is.
    // Without `connectLimit`, it begins with the search for the server. `stallLimit` is the longest time without a byte
    // after that.
    double connectLimit = 0;
    double headerLimit = 0;
    double stallLimit = 30;
    // Longer responses are refused.
    std::uint64_t maximumBody = std::uint64_t{512} << 20;
    // Called on the transport's thread while the body arrives; `total` is 0 while unknown.
    std::function<void(std::uint64_t received, std::uint64_t total)> progress;
};

struct HttpAnswer {
    // The status only counts when the outcome is Answered. An incomplete body is no response.
    enum class Outcome : std::uint8_t { Answered, NoConnection, TimedOut, CutShort, Cancelled };
    Outcome outcome = Outcome::Answered;
    // The step at which an exchange failed.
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
    bool reached = false; // there was a connection to the server, even if it failed later
    int status = 0;
    HttpHeaders headers;
    std::string body;
    std::string error;
    double seconds = 0; // of this attempt

    bool Succeeded() const { return outcome == Outcome::Answered && status >= 200 && status < 300; }
};

// Sends HTTPS requests on its own thread. It follows no redirects, decodes nothing and never retries. All callbacks run
// on that thread and must not block it.
class HttpTransport {
public:
    struct Settings {
        std::string trusted; // certificates (PEM) to trust instead of the system's
        int connectionsPerHost = 25;
    };
    using Done = std::function<void(HttpAnswer)>;
    using Ticket = std::uint64_t;

    explicit HttpTransport(Settings settings);
    // Cancels all open requests before it returns.
    ~HttpTransport();

    Ticket Send(HttpRequest request, Done done);
    // Ends the request as cancelled, unless it has ended already.
    void Cancel(Ticket ticket);
    // Runs an action on the transport's thread after a delay; dropped if the transport ends first.
    void After(double seconds, std::function<void()> action);

private:
    class Loop;
    std::unique_ptr<Loop> loop;
};

}
