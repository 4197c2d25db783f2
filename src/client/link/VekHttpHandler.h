#pragma once

#include "client/link/HttpTransport.h"
#include "client/link/VekServerSetupFactory.h"

namespace tolvex {

// Sends a request to the active server until an attempt gets a response. Each attempt has its own timeout. After a
// failure or a gateway error the next one follows a pause, until the total time is over.
class VekHttpHandler {
public:
    // Durations; tests shorten all of them by one factor.
    struct Times {
        double factor = 1;
        double retryDelay = 0.5;
        double wholeExchange = 60;
        double shortestAttempt = 0; // minimum for paths with a shorter timeout
        double reachServer = 5;
    };
    // Notifications, called on the transport's thread.
    struct Reports {
        std::function<void(std::string)> message;
        std::function<void(std::string)> error;
        // An attempt that didn't reach the server. Slow attempts are no sign of a lost connection.
        std::function<void(const std::string& path, const std::string& error)> unreachable;
    };
    struct Exchange {
        std::string method = "GET";
        std::string uri; // relative to the server, with an optional query: "GameRequest/Time"
        HttpHeaders headers;
        std::optional<std::string> body;
        std::function<void(std::uint64_t, std::uint64_t)> progress;
    };

    VekHttpHandler(HttpTransport& transport, std::shared_ptr<const VekServerSetupFactory> setups, Times times,
                   Reports reports);

    // `done` gets the response of the last attempt, or the outcome Cancelled when the time is over.
    void Send(Exchange exchange, HttpTransport::Done done);

    // The timeout of one attempt in milliseconds: ten times the path's usual duration, and more with each attempt.
    static int GetAttemptTimeout(std::string_view path, int attempt);

    ServerSetupPointer ServerSetup() const;
    void SetServerSetup(ServerSetupPointer setup);

private:
    struct Running;

    double LimitOf(const Running& running) const;
    void Attempt(const std::shared_ptr<Running>& running);
    void Answered(const std::shared_ptr<Running>& running, HttpAnswer answer);
    bool GaveUpConnecting(const HttpAnswer& answer) const;
    bool Redirect(const HttpAnswer& answer, Running& running);
    void Again(const std::shared_ptr<Running>& running);

    HttpTransport& transport;
    std::shared_ptr<const VekServerSetupFactory> setups;
    Times times;
    Reports reports;
    mutable std::mutex lock;
    ServerSetupPointer serverSetup;
};

}
