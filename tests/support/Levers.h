/*
 * Posts the levers to the server with its secret in a header, and blocks until the answer has
 * come, so the local promise outlives the callback that fills it.
 */
#pragma once

#include "client/link/HttpTransport.h"
#include "support/LocalServer.h"

#include <future>

namespace tolvex {

// Changes the behavior of a test's server; see src/server/foundation/Levers.h.
inline HttpAnswer PullLevers(const LocalServer& server, const std::string& levers) {
    HttpTransport transport({.trusted = server.Certificate()});
    std::promise<HttpAnswer> answer;
    transport.Send(
        {.method = "POST", .url = server.Url() + "/levers", .headers = {{"Authdata", server.Secret()}}, .body = levers},
        [&](HttpAnswer given) { answer.set_value(std::move(given)); });
    return answer.get_future().get();
}

}
