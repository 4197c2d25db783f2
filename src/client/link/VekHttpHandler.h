#pragma once

#include "client/link/HttpTransport.h"
#include "client/link/VekServerSetupFactory.h"

namespace tolvex {

// Sends requests to the active server until one attempt is answered: each has a time-out of its own, and a failure or a
// gateway's error leads to the next one after a pause, until the exchange's whole time is over.
class VekHttpHandler {
public:
    // How long things take; tests shorten all of it by one factor.
    struct Times {
        double factor = 1;
        double retryDelay = 0.5;
        double wholeExchange = 60;
        double shortestAttempt = 0; // for paths that would get less
        double reachServer = 5;
    };
    // What happens on the way, told on the transport's thread.
    struct Reports {
        std::function<void(std::string)> message;
        std::function<void(std::string)> error;
        // An attempt that did not reach the server. Those that were only slow are no sign of a lost connection.
        std::function<void(const std::string& path, const std::string& error)> unreachable;
    };
    struct Exchange {
        std::string method = "GET";
        std::string uri; // relative to the server: "GameRequest/Time", with a query if need be
        HttpHeaders headers;
        std::optional<std::string> body;
        std::function<void(std::uint64_t, std::uint64_t)> progress;
    };

    VekHttpHandler(HttpTransport& transport, std::shared_ptr<const VekServerSetupFactory> setups, Times times,
                   Reports reports);

    // The answer of the last attempt, or one whose outcome is Cancelled when the time was over.
    void Send(Exchange exchange, HttpTransport::Done done);

    // The limit of one attempt in milliseconds: for each path its usual duration times ten, growing with each attempt.
    static int GetAttemptTimeout(std::string_view path, int attempt);

    ServerSetupPointer ServerSetup() const;
    void SetServerSetup(ServerSetupPointer setup);

private:
    struct Running;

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
