#include "base/engine/World.h"
#include "client/device/diagnostics/DiagnosticsRunner.h"
#include "client/device/diagnostics/HTTPDiagnosticsHelper.h"
#include "client/foundation/VekServiceRegistar.h"

#include <gmock/gmock.h>
#include <thread>

namespace tolvex {
namespace {

using Parameters = std::map<std::string, std::string>;
std::vector<Parameters> sent;
STAND_IN_FOR(RegisterCustomEvent, [](const std::string&, const Parameters& parameters) { sent.push_back(parameters); });

TEST(DiagnosticsRunnerTest, CollectsWhatIsLoggedUntilTheTimeIsOver) {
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
    runner.StartDiagnostics(keep);
    Log::i("one");
    Log::d("for developers");
    std::jthread([] { Log::e("two"); }).join();
    world.Run(4);
    EXPECT_TRUE(results.empty());
    Log::w("three");
    world.Run(2);
    Log::i("too late");
    ASSERT_EQ(results.size(), 1U);
    EXPECT_THAT(results[0], testing::StartsWith("[DiagnosticResult] Storage Succeed: True"));
}

TEST(HTTPDiagnosticsHelperTest, NamesTheCause) {
    sent.clear();
    HTTPDiagnosticsHelper::SendAnalyticsData({}, {});
    HTTPDiagnosticsHelper::SendAnalyticsData(HttpFailCode::BadStatusCode, HttpStatusCode{404});
    EXPECT_EQ(sent[0], (Parameters{{"HTTPFailCode", "SelfDiagnosticsError"}}));
    EXPECT_EQ(sent[1].size(), 2U);
    EXPECT_EQ(sent[1]["HTTPFailCode"], "BadStatusCode");
}

}
}
