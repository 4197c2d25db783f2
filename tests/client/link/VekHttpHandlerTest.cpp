/*
 * Checks how the HTTP handler spreads one request over attempts, hosts and redirects, against a
 * local HTTPS server that the tests steer with levers. The fixture builds a handler for one branch
 * from the settings of that moment, so a test fills in the settings before it calls Make. Load
 * turns the callback into a blocking call and returns the final answer, after any retries.
 */
#include "client/link/VekHttpHandler.h"

#include "support/Levers.h"
#include "support/LocalServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <future>

namespace tolvex {
namespace {

TEST(VekHttpHandler, GivesEachPathItsTimeout) {
    const struct {
        const char* path;
        int attempt;
        int milliseconds;
    } cases[] = {
        {"/GameRequest/Time", 1, 500},
        {"/GameRequest/Time", 3, 1500},
        {"/SyncStorage", 2, 11220},
        {"/GameRequest/GetTeamsList", 1, 19730},
        {"/GameRequest/CampaignStageProgress", 1, 100},
        {"/AssetDatabase/Download", 1, 1000},
        {"/translations/en", 2, 1000},
        {"/File/Download/7", 3, 30000},
    };
    // The time grows with the attempt: a first request for Time gets 500 ms and the third 3 * 500
    // = 1500.
    for (const auto& [path, attempt, milliseconds] : cases)
        EXPECT_EQ(VekHttpHandler::GetAttemptTimeout(path, attempt), milliseconds) << path;
}

struct VekHttpHandlerTest : testing::Test {
    LocalServer server;
    // The same server under its IP address; only the port is taken from Url(), from the last colon
    // on. As text this is a different host, so one server can play both the known and the unknown
    // place.
    std::string sameServer = "https://127.0.0.1" + server.Url().substr(server.Url().rfind(':'));
    HttpTransport transport{{.trusted = server.Certificate()}};
    DeploymentSettings settings;

    HttpAnswer Load(VekHttpHandler& handler, const std::string& uri = "translations/en") {
        // The callback shares the promise, since Load may return while set_value is still
        // finishing on another thread.
        const auto answered = std::make_shared<std::promise<HttpAnswer>>();
        handler.Send({.uri = uri}, [answered](HttpAnswer answer) { answered->set_value(std::move(answer)); });
        return answered->get_future().get();
    }
    std::unique_ptr<VekHttpHandler> Make(Branch branch) {
        const auto setups = std::make_shared<VekServerSetupFactory>(settings);
        auto handler = std::make_unique<VekHttpHandler>(
            transport, setups, VekHttpHandler::Times{.retryDelay = 0.01},
            VekHttpHandler::Reports{.message = [](const std::string&) {},
                                    .error = [](const std::string&) {},
                                    .unreachable = [](const std::string&, const std::string&) {}});
        handler->SetServerSetup(setups->Find(branch));
        return handler;
    }
    void MoveTo(const std::string& place) {
        // The lever works once. Otherwise a followed redirect to the same path would be redirected
        // again.
        PullLevers(server, R"({"path": "translations", "times": 1, "status": 301, "location": ")" + place + R"("})");
    }
};

TEST_F(VekHttpHandlerTest, AsksTheOriginAfterTheContentHostFailed) {
    settings.liveContent = "https://localhost:1";
    settings.liveOrigin = server.Url();
    const auto handler = Make(Branch::Live);
    EXPECT_TRUE(Load(*handler).Succeeded());
    EXPECT_EQ(handler->ServerSetup()->ActiveUrl(), server.Url());
}

TEST_F(VekHttpHandlerTest, FollowsRedirectsOnlyToKnownHosts) {
    settings.localHost = server.Url();
    const auto handler = Make(Branch::LocalHost);
    // Without a setting that names it, the IP address is an unknown host: the 301 itself becomes
    // the final answer and the active address stays.
    for (const std::string& place : {sameServer + "/translations/en", std::string()}) {
        MoveTo(place);
        EXPECT_EQ(Load(*handler).status, 301) << "a rejected redirect is not retried";
        EXPECT_EQ(handler->ServerSetup()->ActiveUrl(), server.Url()) << place;
    }

    // Naming the address as the dev host makes it known, even to a handler on the LocalHost
    // branch.
    settings.dev = sameServer;
    const auto knowing = Make(Branch::LocalHost);
    MoveTo(sameServer + "/translations/en");
    EXPECT_TRUE(Load(*knowing).Succeeded());
    EXPECT_EQ(knowing->ServerSetup()->ActiveUrl(), sameServer);
}

TEST_F(VekHttpHandlerTest, EndsInTimeIfTheServerFallsSilentAfterShortFailures) {
    settings.localHost = server.Url();
    // Closed connections fail at once, so they use up attempts but hardly any time. Later silence
    // can then be ended only by a time limit.
    PullLevers(server, R"({"path": "File/Download", "close": true})");
    int failures = 0;
    constexpr int enough = 13; // the next attempt alone would have more time than the whole exchange
    const auto setups = std::make_shared<VekServerSetupFactory>(settings);
    // 3 seconds in all, half a second for the first attempt
    VekHttpHandler handler(transport, setups, {.factor = 0.05, .retryDelay = 0},
                           {.message = [](const std::string&) {},
                            .error =
                                [&](const std::string&) {
                                    if (++failures == enough) PullLevers(server, R"({"path": "File", "silent": true})");
                                },
                            .unreachable = [](const std::string&, const std::string&) {}});
    handler.SetServerSetup(setups->Find(Branch::LocalHost));
    const auto began = std::chrono::steady_clock::now();
    EXPECT_EQ(Load(handler, "File/Download/7").outcome, HttpAnswer::Outcome::Cancelled);
    EXPECT_GE(failures, enough);
    // Attempts that grow by half a second would give number 14 a full 14 * 0.5 = 7 seconds. Ending
    // within 6 shows that the limit for the whole exchange cut it short.
    EXPECT_LT(std::chrono::steady_clock::now() - began, std::chrono::seconds(6));
}

}
}
