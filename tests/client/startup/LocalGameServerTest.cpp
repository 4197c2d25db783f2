/*
 * Runs a real game server as a child process and talks to it over HTTP. LocalGameServer makes
 * progress only while KeepRunning is called, so the tests poll it through KeepUntil. They cover
 * its whole life: start, restart after a crash, failure to start and end.
 */
#include "client/startup/LocalGameServer.h"

#include "base/core/Files.h"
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

template<class Condition>
bool KeepUntil(LocalGameServer& server, Condition isDone) {
    // Waits at most 1200 times 50 ms, which is one minute, and not at all if the condition already
    // holds.
    for (int i = 0; i < 1200 && !isDone(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        server.KeepRunning();
    }
    return isDone();
}

TEST(LocalGameServerTest, ServesUntilTheGameEnds) {
    const TempFolder folder;
    // Optional, so that the test can end the server before its own end.
    std::optional<LocalGameServer> server(folder / "server");
    ASSERT_TRUE(KeepUntil(*server, [&] { return server->IsReady(); }));
    const std::string address = server->Address();
    // Made once and also used after the restart, so the restarted server must still be accepted
    // with the first certificate.
    HttpTransport transport({.trusted = server->Certificate()});
    const auto ask = [&] {
        std::promise<HttpAnswer> answer;
        transport.Send({.url = address + "/translations/en"},
                       [&](HttpAnswer given) { answer.set_value(std::move(given)); });
        // Blocks until the answer is there, which keeps the promise alive for the callback that
        // refers to it.
        return answer.get_future().get();
    };
    EXPECT_EQ(ask().status, 200);
    std::promise<HttpAnswer> pulled;
    transport.Send({.method = "POST", .url = address + "/levers", .body = R"({"pass": 3600})"},
                   [&](HttpAnswer given) { pulled.set_value(std::move(given)); });
    EXPECT_EQ(pulled.get_future().get().status, 404) << "only tests have levers";

    // After a crash, the server restarts at its old address.
    pid_t program = 0;
    // Linux lists the children of a thread here. The main thread has the id of the process, and
    // the first number read is the server.
    std::ifstream("/proc/self/task/" + std::to_string(getpid()) + "/children") >> program;
    // kill with 0 would hit the test's own process group.
    ASSERT_GT(program, 0);
    kill(program, SIGKILL);
    int restarts = 0;
    Trackable listener;
    server->OnRestarted += {&listener, [&] { ++restarts; }};
    ASSERT_TRUE(KeepUntil(*server, [&] { return restarts > 0; }));
    EXPECT_EQ(server->Address(), address);
    EXPECT_EQ(ask().status, 200);

    server.reset();
    EXPECT_EQ(ask().outcome, HttpAnswer::Outcome::NoConnection);
}

TEST(LocalGameServerTest, ReportsAFailedStartAndStartsOncePossible) {
    const TempFolder folder;
    Files::Write(folder / "server", "a file where its folder should be");
    LocalGameServer server(folder / "server");
    ASSERT_TRUE(KeepUntil(server, [&] { return server.CannotStart(); }));
    // With the obstacle gone, further calls of KeepRunning must try again and clear the failure.
    std::filesystem::remove(folder / "server");
    EXPECT_TRUE(KeepUntil(server, [&] { return server.IsReady(); }));
    EXPECT_FALSE(server.CannotStart());
}

TEST(LocalGameServerTest, KnowsThatAWorldNeedsANewerVersion) {
    const TempFolder folder;
    std::optional<LocalGameServer> server(folder / "server");
    ASSERT_TRUE(KeepUntil(*server, [&] { return server->IsReady(); }));
    // The server has to end before its database is changed from outside.
    server.reset();
    constexpr int version = 60; // its place in a file of SQLite
    // SQLite keeps the user version as four bytes with the highest first. A 1 in the first byte
    // makes it at least 16777216, newer than the server knows.
    std::fstream(folder / "server/server.db", std::ios::in | std::ios::out | std::ios::binary).seekp(version).put(1);
    server.emplace(folder / "server");
    ASSERT_TRUE(KeepUntil(*server, [&] { return server->CannotStart(); }));
    EXPECT_TRUE(server->IsTooOld());
}

}
}
