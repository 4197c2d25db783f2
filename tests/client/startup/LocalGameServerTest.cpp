#include "client/startup/LocalGameServer.h"

#include "client/link/HttpTransport.h"
#include "support/TempFolder.h"

#include <csignal>
#include <fstream>
#include <future>
#include <gtest/gtest.h>
#include <thread>
#include <unistd.h>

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

    // One that crashes is back at its old place.
    pid_t program = 0;
    std::ifstream("/proc/self/task/" + std::to_string(getpid()) + "/children") >> program;
    ASSERT_GT(program, 0);
    kill(program, SIGKILL);
    int status = 0;
    for (int i = 0; i < 100 && status != 200; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        server->KeepRunning();
        status = ask().status;
    }
    EXPECT_EQ(status, 200);

    server.reset();
    EXPECT_EQ(ask().outcome, HttpAnswer::Outcome::NoConnection);
}

}
}
