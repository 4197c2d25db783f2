/*
 * Checks a diagnostics run, which gathers log entries for a set time and then hands over one
 * result, and the analytics event about a failed request, which a listening service records here.
 */
#include "base/engine/World.h"
#include "client/device/diagnostics/DiagnosticsRunner.h"
#include "client/device/diagnostics/HTTPDiagnosticsHelper.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/AnalyticsDisabledService.h"

#include <gmock/gmock.h>
#include <thread>

namespace tolvex {
namespace {

TEST(DiagnosticsRunnerTest, CollectsLogEntriesUntilTheTimeIsOver) {
    World world;
    VekServiceRegistar::RegisterAndRunAllServices();
    DiagnosticsRunner runner(DiagnosticsIssueType::Storage, 5);
    std::vector<std::string> results;
    const DiagnosticsRunner::OnResult keep{&world, [&](const DiagnosticResult& result) {
                                               results.push_back(result.ToString());
                                               EXPECT_TRUE(result.isTimedOut);
                                               EXPECT_EQ(result.gameLogs.size(), 3U);
                                           }};
    runner.StartDiagnostics(keep);
    Log::i("lost");
    // Starting again drops what was gathered so far, and the two calls still lead to one result.
    // It counts "one", "two" and "three"; the entry for developers is left out.
    runner.StartDiagnostics(keep);
    Log::i("one");
    Log::d("for developers");
    // Entries from other threads count too. Joining at once makes sure that this one is written
    // before the world runs on.
    std::jthread([] { Log::e("two"); }).join();
    world.Run(4);
    EXPECT_TRUE(results.empty());
    Log::w("three");
    // Together with the 4 seconds above this passes the limit of 5.
    world.Run(2);
    Log::i("too late");
    ASSERT_EQ(results.size(), 1U);
    EXPECT_THAT(results[0], testing::StartsWith("[DiagnosticResult] Storage Succeed: True"));
}

struct Listener : AnalyticsDisabledService {
    std::vector<AnalyticsParameters> heard;
    void RegisterCustomEvent(const std::string&, const AnalyticsParameters& parameters) override {
        heard.push_back(parameters);
    }
};

TEST(HTTPDiagnosticsHelperTest, ReportsTheCause) {
    World world;
    HTTPDiagnosticsHelper::SendAnalyticsData({}, {}); // without a subscriber
    Service::RegisterService<IAnalyticsService>().ServiceClass<Listener>().Register();
    HTTPDiagnosticsHelper::SendAnalyticsData({}, {});
    HTTPDiagnosticsHelper::SendAnalyticsData(HttpFailCode::BadStatusCode, HttpStatusCode{404});
    const auto& heard = dynamic_cast<Listener&>(Service::Get<IAnalyticsService>()).heard;
    // Two events, not three: what was sent before the service was registered isn't delivered
    // later.
    ASSERT_EQ(heard.size(), 2U);
    EXPECT_EQ(heard[0].at("HTTPFailCode").ToString(), "SelfDiagnosticsError");
    EXPECT_EQ(heard[0].size(), 1U);
    EXPECT_EQ(heard[1].at("HTTPFailCode").ToString(), "BadStatusCode");
    // A status code adds a second parameter to the event; without one, just the cause is sent.
    EXPECT_EQ(heard[1].size(), 2U);
}

}
}
