#include "client/startup/LocalGameServer.h"

#include "client/link/HttpTransport.h"
#include "support/TempFolder.h"

#include <future>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(LocalGameServerTest, ServesUntilTheGameEnds) {
    const TempFolder folder;
    std::optional<LocalGameServer> server(folder / "server");
    const std::string address = server->WaitForAddress();
    HttpTransport transport({.trustFile = server->Certificate()});
    const auto ask = [&] {
        std::promise<HttpAnswer> answer;
        transport.Send({.url = address + "/translations/en"},
                       [&](HttpAnswer given) { answer.set_value(std::move(given)); });
        return answer.get_future().get();
    };
    EXPECT_EQ(ask().status, 200);
    server.reset();
    EXPECT_EQ(ask().outcome, HttpAnswer::Outcome::NoConnection);
}

}
}
