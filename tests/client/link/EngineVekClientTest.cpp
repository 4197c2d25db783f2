/*
 * Runs an EngineVekClient against a game server on this machine and checks what the game gets to
 * see of it: callbacks, announcements, events and balances. The client reports its results during
 * world.Step, so a test sends a request and then calls StepUntil with a condition that some
 * callback fulfils. Pull changes the behaviour of the server, and Pull("{}") returns it to normal.
 * The derived fixtures add downloads, purchases and lost responses to the same client and server,
 * and the purchase tests compare balances to see whether something was paid twice.
 */
#include "client/link/EngineVekClient.h"

#include "base/core/Awaited.h"
#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "base/engine/World.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/link/LinkHooks.h"
#include "client/link/PropertyChanges.h"
#include "shared/data/Storage.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Account.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Chat.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Gladiator.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Shop.h"
#include "shared/messages/Tournaments.h"
#include "shared/messages/Training.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/SkillGSI.h"
#include "support/Folders.h"
#include "support/Levers.h"
#include "support/LocalServer.h"

#include <algorithm>
#include <array>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <map>
#include <random>
#include <thread>

namespace tolvex {
namespace {

// The lambdas that fill this capture nothing, so it can't be a member of the fixture. It outlives
// each test, and without the clear() in the constructor of the fixture a test would see the
// announcements of the one before.
std::vector<std::string> announced;
STAND_IN_FOR(HandleConnectionLost, [] { announced.emplace_back("lost"); });
STAND_IN_FOR(HandleConnectionRestored,
             [](bool resync) { announced.emplace_back(resync ? "restored, reload" : "restored"); });

// The order of the members matters: Connect asks the server for its address and certificate while
// the client is being initialized, so the server must be declared first.
struct EngineVekClientTest : testing::Test, Trackable {
    World world{World::Clock::Device};
    LocalServer server;
    std::unique_ptr<EngineVekClient> client = Connect(1);
    std::vector<std::string> heard;
    // Real pause between two frames in StepUntil. A frame passes 1/60 s to the world but takes
    // little more than this millisecond, so long waits in frames stay short. The test with a
    // thousand requests lowers it.
    std::chrono::microseconds betweenFrames{1000};

    EngineVekClientTest() { announced.clear(); }
    // Members are destroyed in reverse order, so without this the list of heard callbacks would be
    // gone while the client still exists.
    ~EngineVekClientTest() override { client.reset(); }

    // Short timeouts for tests that wait for them, normal ones for tests that must also pass on a slow machine.
    std::unique_ptr<EngineVekClient> Connect(double factor, const std::string& version = "1.0.0",
                                             const std::string& url = "") {
        EngineVekClient::Options options;
        options.deployment.localHost = url.empty() ? server.Url() : url;
        options.deployment.trusted = server.Certificate();
        options.branch = Branch::LocalHost;
        options.clientVersion = version;
        // Each client that Connect makes in a test shares this folder, so a later client finds the
        // files of an earlier one. The download tests look for their copies here too.
        options.dataFolder = server.Folder() / "client";
        options.times.factor = factor;
        auto made = std::make_unique<EngineVekClient>(std::move(options));
        // The third field is the player's name, the same one that a push addresses with "to".
        // Tests switch the login by replacing this function, and requests sent afterwards use the
        // new one.
        made->AuthStringFactory = [] { return std::string("0|device|player|token||| "); };
        return made;
    }

    // Draws frames until the condition holds and returns false when the time is up. The condition
    // is checked before the first frame, so nothing is stepped if it already holds. With a
    // condition that is always false, this is a plain wait during which the client keeps working,
    // and the result is ignored.
    template<class Condition>
    bool StepUntil(Condition condition, double seconds = 60) {
        // Measured with the steady clock, since some tests freeze or advance the device clock,
        // which would otherwise end or prolong the wait.
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            world.Step(1.0 / 60);
            std::this_thread::sleep_for(betweenFrames);
        }
        return true;
    }
    // Writes down the callbacks in the order they come. A successful request leaves two entries,
    // "answer" and "success", and a failed one leaves only its code. So tests wait for a size of 2
    // when they need the whole success, and for any entry when they expect a failure.
    void AskTime() {
        client->SendOperationRequest(Operations::TimeOp, {},
                                     {this,
                                      [this](const TimeResponse& response) {
                                          // A response whose fields were not read would have a
                                          // time of 0, and the different word makes the
                                          // comparisons fail.
                                          heard.push_back(response.ServerTime != 0 ? "answer" : "no time");
                                      }},
                                     {this, [this](std::int16_t code) { heard.push_back(std::to_string(code)); }},
                                     {this, [this] { heard.emplace_back("success"); }});
    }
    // Configures the test server over HTTP, like any other program.
    void Pull(const std::string& levers) {
        // A failed ASSERT only leaves this method. The test that called it goes on, although it is
        // already marked as failed.
        const HttpAnswer answer = PullLevers(server, levers);
        ASSERT_EQ(answer.status, 200) << answer.body;
    }
};

TEST_F(EngineVekClientTest, HandlesOneStepOfAnAnswerPerFrame) {
    AskTime();
    // No callback may run inside SendOperationRequest itself, as the caller may not be ready for
    // it. The first one comes with a later frame, and the success callback exactly one frame after
    // it.
    EXPECT_TRUE(heard.empty());
    ASSERT_TRUE(StepUntil([&] { return !heard.empty(); }));
    EXPECT_EQ(heard, std::vector<std::string>{"answer"});
    world.Step(1.0 / 60);
    EXPECT_EQ(heard, (std::vector<std::string>{"answer", "success"}));
}

TEST_F(EngineVekClientTest, ReachesThisMachineWithoutTheProxyOfTheSystem) {
    const std::array variables{"http_proxy", "https_proxy"};
    for (const char* const variable : variables)
        setenv(variable, "http://127.0.0.1:1", 1); // nothing listens there
    // The client of the fixture was made before the variables were set, so the test needs a new
    // one that starts with them in place.
    client = Connect(1);
    bool hears = false;
    OnEventsConnected() += {this, [&] { hears = true; }};
    AskTime();
    // The answer and the events have to arrive both, because either of them could still be sent to
    // the proxy, where nobody answers.
    EXPECT_TRUE(StepUntil([&] { return hears && heard.size() == 2; }));
    EXPECT_EQ(heard, (std::vector<std::string>{"answer", "success"}));
    // The variables belong to the whole process and would disturb the tests after this one. That
    // is why the checks above are EXPECT: an ASSERT would return before this loop.
    for (const char* const variable : variables)
        unsetenv(variable);
}

TEST_F(EngineVekClientTest, HearsEventsFromAnIpv6Address) {
    // The second server works on the same data folder, so the first one has to be gone before it
    // starts.
    server.Kill();
    const std::string program = InBuild("bin/gameserver");
    const std::string folder = server.Folder();
    std::array<int, 2> output{};
    ASSERT_EQ(pipe(output.data()), 0);
    const pid_t other = fork();
    if (other == 0) {
        // If the test process dies, the kernel also kills this server, which would otherwise keep
        // running with nobody left to stop it.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        dup2(output[1], STDOUT_FILENO);
        execl(program.c_str(), program.c_str(), "--data", folder.c_str(), "--address", "::1", nullptr);
        // Only reached if the program can't be started. Unlike exit, _exit runs no exit handlers
        // and flushes no buffers that were copied from the test process.
        _exit(127);
    }
    // The test keeps no writing end of its own. Otherwise the loop below would wait forever for a
    // server that ended without a word, because a pipe only reports its end when the last writer
    // has closed it.
    close(output[1]);
    std::string line;
    // Reads up to the first line break, so it blocks until the server says that it is ready. If
    // the server ends first, the line stays empty.
    for (char c = 0; read(output[0], &c, 1) == 1 && c != '\n';)
        line += c;
    close(output[0]);
    const std::string_view greeting = "Ready on ";
    if (line.starts_with(greeting)) {
        // The address stands between the greeting and " |". The greeting has 9 characters, so with
        // " |" at position 30 this takes 21 characters from position 9. If there is no " |", npos
        // minus 9 is still longer than the line, and substr takes the rest.
        client = Connect(1, "1.0.0", line.substr(greeting.size(), line.find(" |") - greeting.size()));
        bool hears = false;
        OnEventsConnected() += {this, [&] { hears = true; }};
        AskTime();
        EXPECT_TRUE(StepUntil([&] { return hears && heard.size() == 2; }));
    }
    // The process is ended and collected before the test may be skipped, since GTEST_SKIP returns
    // at once and would leave it behind.
    kill(other, SIGTERM);
    waitpid(other, nullptr, 0);
    if (line.empty()) GTEST_SKIP() << "This machine has no IPv6.";
}

TEST_F(EngineVekClientTest, LogLinesAndMeasurementsDelayNoAnswer) {
    bool hears = false;
    OnEventsConnected() += {this, [&] { hears = true; }};
    AskTime();
    ASSERT_TRUE(StepUntil([&] { return hears && heard.size() == 2; }));
    int least = 100;
    for (int request = 0; request < 3; ++request) { // one may have to wait for other work
        // Lets earlier work finish. The success callback of the previous request also falls into
        // these frames; without them it could land in the list after it was cleared.
        for (int i = 0; i < 20; ++i)
            world.Step(1.0 / 60);
        heard.clear();
        AskTime();
        int frames = 0;
        for (; heard.empty() && frames < 100; ++frames) {
            // Waits for background work without drawing a frame. So the count shows how many
            // frames the client itself needs and doesn't depend on the speed of the network or the
            // machine.
            while (Awaited::Any())
                std::this_thread::sleep_for(betweenFrames);
            world.Step(1.0 / 60);
        }
        EXPECT_EQ(heard, std::vector<std::string>{"answer"});
        // Other work can only make a request take more frames, so the smallest of the three counts
        // is the one that tells something. If the answer comes during the third step, the count is
        // 3.
        least = std::min(least, frames);
    }
    EXPECT_EQ(least, 3) << "sending, headers, answer";
}

TEST_F(EngineVekClientTest, EveryFailureHasOneCode) {
    struct Case {
        const char* levers;
        CustomErrorCode code;
    };
    const Case cases[] = {
        {R"({"path": "Time", "code": 32488})", CustomErrorCode::InsufficientFunds},
        {R"({"path": "Time", "status": 500})", CustomErrorCode::ClientResponseException},
        {R"({"path": "Time", "status": 200})", CustomErrorCode::ClientParsingResponseError},
        {R"({"ban": 3600})", CustomErrorCode::AppAuthBanned},
    };
    // The whole list is compared, so a failure may not bring an answer or a success along, nor a
    // second code. The ban is the last case because the checks after the loop read what it has
    // left in the client.
    for (const Case& failing : cases) {
        Pull(failing.levers);
        heard.clear();
        AskTime();
        ASSERT_TRUE(StepUntil([&] { return !heard.empty(); }));
        EXPECT_EQ(heard, std::vector{std::to_string(static_cast<std::int16_t>(failing.code))}) << failing.levers;
    }
    EXPECT_TRUE(client->IsBanned);
    EXPECT_EQ(client->BannedUntil, CustomDate::ToDateTime(3600));
    Pull("{}");
}

TEST_F(EngineVekClientTest, ReportsARequestThatCannotBeSentBecauseOfItsLogin) {
    // Building the login happens in code of the game and may throw. The exception must not escape
    // through SendOperationRequest or a frame, but reach the fail callback as a code, or the
    // caller would wait forever.
    client->AuthStringFactory = []() -> std::string { throw std::invalid_argument("There is a | in it."); };
    AskTime();
    ASSERT_TRUE(StepUntil([&] { return !heard.empty(); }));
    EXPECT_EQ(heard,
              std::vector{std::to_string(static_cast<std::int16_t>(CustomErrorCode::ClientParsingResponseError))});
}

// Existing accounts still work.
TEST_F(EngineVekClientTest, LimitsTheAccountsAndCodesThatOneAddressCanRequest) {
    std::vector<std::int16_t> results;
    const FailCallback fail{this, [&](std::int16_t code) { results.push_back(code); }};
    // Logs in as the given player and returns the codes that came, with 0 for success. It clears
    // the shared results first. The login function copies the name, because the client keeps that
    // function after this call has ended.
    const auto enter = [&](const std::string& player) {
        results.clear();
        client->AuthStringFactory = {this, [player] { return "0|device|" + player + "|token||| "; }};
        client->SendOperationRequest(Operations::UserInfoOp, {}, {}, fail, {this, [&] { results.push_back(0); }});
        StepUntil([&] { return !results.empty(); });
        return results;
    };
    EXPECT_EQ(enter("ann"), std::vector<std::int16_t>{0});
    constexpr std::size_t most = 200;
    // Each request has its own email and its own phone, so the only thing they have in common is
    // the address they come from, and only a limit per address can stop bob afterwards.
    for (std::size_t i = 0; i < most; ++i)
        client->SendOperationRequest(Operations::VerifyEmailWithOtpOp,
                                     {.Email = std::to_string(i) + "@gym.example",
                                      .ClientAuthenticationParams = "4|phone" + std::to_string(i) + "|x|x",
                                      .Otp = "0"},
                                     {}, fail);
    // Only enter clears the results, so the 0 of ann's login is still the first entry. With the
    // 200 requests, the list has to reach 201.
    ASSERT_TRUE(StepUntil([&] { return results.size() == 1 + most; }));
    EXPECT_EQ(enter("bob"), std::vector{static_cast<std::int16_t>(CustomErrorCode::TooManyTries)});
    EXPECT_EQ(enter("ann"), std::vector<std::int16_t>{0});
}

TEST_F(EngineVekClientTest, ReportsMaintenanceAndVersion) {
    Pull(R"({"maintenance": "12/31/2030 23:00:00", "maintenanceMessage": "Soon", "version": "ForceUpdate"})");
    AskTime();
    // The request succeeds as usual with its two entries, and the client learns of the maintenance
    // and the version along the way. The list isn't cleared, so the second request brings it to 4.
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 2; }));
    EXPECT_EQ(client->MaintenanceUntil, DateTime::Utc(2030, 12, 31, 23));
    EXPECT_EQ(client->MaintenanceMessage, "Soon");
    EXPECT_EQ(client->VersionStatus, VersionStatus::ForceUpdate);
    Pull("{}");
    AskTime();
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 4; }));
    // The next normal answer has to take both reports back, otherwise the game would go on
    // announcing a maintenance that was called off.
    EXPECT_EQ(client->MaintenanceUntil, std::nullopt);
    EXPECT_EQ(client->VersionStatus, VersionStatus::Ok);
}

TEST_F(EngineVekClientTest, LearnsWhetherItsVersionIsTooOld) {
    // The settings are changed while the server is down, so the new process finds them when it
    // starts.
    server.Kill();
    Files::Write(server.Folder() / "settings.json", R"({"newestVersion": "1.10.0", "requiredVersion": "1.2.3"})");
    server.Start();
    // The parts are compared as numbers: as text, 1.9.9 would be newer than 1.10.0 and get Ok.
    // Both limits belong to the better side, so 1.2.3 is old but allowed, while 1.2.2 is not.
    for (const auto& [version, status] : std::map<std::string, VersionStatus>{{"0.9.9", VersionStatus::ForceUpdate},
                                                                              {"1.2.2", VersionStatus::ForceUpdate},
                                                                              {"1.2.3", VersionStatus::NotifyUpdate},
                                                                              {"1.9.9", VersionStatus::NotifyUpdate},
                                                                              {"1.10.0", VersionStatus::Ok},
                                                                              {"2.0.0", VersionStatus::Ok}}) {
        client = Connect(1, version);
        heard.clear();
        AskTime();
        ASSERT_TRUE(StepUntil([&] { return heard.size() == 2; }));
        EXPECT_EQ(client->VersionStatus, status) << version;
    }
}

TEST_F(EngineVekClientTest, ReportsALostServerAndItsReturn) {
    server.Kill();
    for (int i = 0; i < 8; ++i)
        client->SendOperationRequest(Operations::UserInfoOp, {});
    // The requests above have nobody to answer them, and the client must tell the game about it by
    // itself. The first announcement has to be the loss, even if others follow.
    ASSERT_TRUE(StepUntil([&] { return !announced.empty(); }));
    EXPECT_EQ(announced.front(), "lost");

    server.Start();
    ASSERT_TRUE(StepUntil([&] { return announced.back() != "lost"; }));
    EXPECT_EQ(announced.back(), "restored, reload");
}

TEST_F(EngineVekClientTest, ReloadsTheGameAfterTheDeviceSlept) {
    // The client has to have seen a frame at the normal time, so that the next one shows a gap of
    // three minutes. It must take this gap for sleep although the server was there all the time.
    world.Step(1.0 / 60);
    DeviceClock::Freeze(DateTime::UtcNow() + TimeSpan::FromMinutes(3));
    EXPECT_TRUE(StepUntil([&] { return !announced.empty(); }));
    // Comes before the last check, and the wait above is an EXPECT, so that the clock is released
    // in any case and later tests have the real time again.
    DeviceClock::Release();
    EXPECT_EQ(announced, std::vector<std::string>{"restored, reload"});
}

TEST_F(EngineVekClientTest, ReloadsTheGameAfterMissedEvents) {
    // An assignment alone would create the new client before it destroys the old one, and for a
    // moment both would work on the same folder and server.
    client.reset();
    client = Connect(0.1);
    bool hears = false;
    OnEventsConnected() += {this, [&] { hears = true; }};
    AskTime();
    ASSERT_TRUE(StepUntil([&] { return hears; }));
    int breaks = 0;
    client->OnDisconnected += {this, [&] { ++breaks; }};
    server.Kill();
    ASSERT_TRUE(StepUntil([&] { return breaks == 1; }));
    // A slow game draws no frame until the connection is back.
    DeviceClock::Advance(TimeSpan::FromSeconds(2));
    server.Start();
    // Sleeps without stepping, so the server comes back while the game draws nothing. The client
    // learns of the interruption and of its end only with the next frames.
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    // On a busy machine, the first request may already have been reported as restored.
    const auto reloads = [] { return std::ranges::count(announced, "restored, reload"); };
    ASSERT_TRUE(StepUntil([&] { return reloads() > 0; }));
    // Only the reloads are counted, since a plain "restored" may stand beside them. A second
    // reload would make the game load its data twice for one interruption.
    EXPECT_EQ(reloads(), 1);
    EXPECT_EQ(breaks, 1);
}

// The server may have taken the money although the response was lost. So the game asks before the player tries again.
TEST_F(EngineVekClientTest, ReloadsTheGameAfterALostResponse) {
    client.reset();
    // The silent server never answers this request, so the test has to wait until the client gives
    // up. The small factor makes that quick.
    client = Connect(0.05);
    Pull(R"({"path": "BuyGym", "silent": true})");
    std::int16_t failure = 0;
    client->SendOperationRequest(Operations::BuyGymOp, {}, {}, {this, [&](std::int16_t code) { failure = code; }});
    ASSERT_TRUE(StepUntil([&] { return failure != 0; }));
    EXPECT_EQ(failure, static_cast<std::int16_t>(CustomErrorCode::ClientOperationCancelled));
    // A loss may be announced first, so the test waits for the announcement after it. The failure
    // alone is not enough, because the game must also load its data anew.
    ASSERT_TRUE(StepUntil([&] { return !announced.empty() && announced.back() != "lost"; }));
    EXPECT_EQ(announced.back(), "restored, reload");
}

// The server no longer knows which events this game has missed.
TEST_F(EngineVekClientTest, ReloadsTheGameAfterAShortRestartOfTheServer) {
    int opened = 0;
    OnEventsConnected() += {this, [&] { ++opened; }};
    AskTime();
    ASSERT_TRUE(StepUntil([&] { return opened == 1; }));
    // Half a second of frames gives a wrong announcement the time to appear before the list is
    // checked.
    StepUntil([] { return false; }, 0.5);
    EXPECT_TRUE(announced.empty()) << "nothing is missed before the first connection";
    // No frame is drawn between the two calls, so the client can't notice the server while it is
    // down. It can only learn from the new process that events may be missing.
    server.Kill();
    server.Start();
    ASSERT_TRUE(StepUntil([&] { return !announced.empty() && announced.back() == "restored, reload"; }));
    EXPECT_GE(opened, 2) << "more often on a busy machine";
}

// Otherwise the game would announce fights that ended long ago.
TEST_F(EngineVekClientTest, HearsNothingOfWhatHappenedWhileTheMachineSlept) {
    client->AuthStringFactory = [] { return std::string("0|device|veteran|token||| "); };
    int events = 0;
    int opened = 0;
    // Listens to every code, because the test doesn't know which news the passing time will bring.
    for (const CustomEventCode code : Enumeration::Values<CustomEventCode>())
        CustomNetwork::SubscribeEvent(code, {this, [&](const ParameterDictionary&) { ++events; }});
    OnEventsConnected() += {this, [&] { ++opened; }};
    client->SendOperationRequest(Operations::UserInfoOp, {});
    ASSERT_TRUE(StepUntil([&] { return opened == 1; }));
    Pull(R"({"pass": 10800})"); // for a machine that is awake
    ASSERT_TRUE(StepUntil([&] { return events > 0; })) << "there are always some news";
    // News of the three hours may still be on their way. They have to arrive before the counter is
    // set to 0, or they would look like news from the time of the sleep.
    StepUntil([] { return false; }, 1);

    events = 0;
    DeviceClock::Advance(TimeSpan::FromHours(12));
    Pull("{}"); // the response comes when all waiting jobs have run
    // The second opening shows that the client has taken the jump of twelve hours for sleep and
    // connected again. Only then does a count of 0 mean that the old events were left out and not
    // merely late.
    ASSERT_TRUE(StepUntil([&] { return opened == 2; })) << "the game loads its data anew";
    EXPECT_EQ(events, 0);
    Pull(R"({"push": {"to": "veteran", "code": 91, "parameters": {}}})");
    EXPECT_TRUE(StepUntil([&] { return events > 0; })) << "later news arrive";
}

TEST_F(EngineVekClientTest, EventsOfAShortInterruptionArriveOnce) {
    int events = 0;
    bool isOpen = false;
    CustomNetwork::SubscribeEvent(CustomEventCode::FeedEvent, {this, [&](const ParameterDictionary&) { ++events; }});
    OnEventsConnected() += {this, [&] { isOpen = true; }};
    // The request also opens the event connection. The ASSERT inside only leaves this lambda, so
    // after a failure the test goes on to its next step.
    const auto connect = [&] {
        isOpen = false;
        bool isAnswered = false; // a later response would connect again after `disconnect`
        client->SendOperationRequest(Operations::UserInfoOp, {},
                                     {this, [&](const UserInfoResponse&) { isAnswered = true; }});
        ASSERT_TRUE(StepUntil([&] { return isOpen && isAnswered; }));
    };
    const auto disconnect = [&] {
        client->Disconnect();
        StepUntil([] { return false; }, 0.5); // the server notices it
    };
    connect();
    disconnect();
    // Sent while nobody is connected, so the server has to keep the event until the player is
    // back.
    Pull(R"({"push": {"to": "player", "code": 91, "parameters": {}}})");
    connect();
    EXPECT_TRUE(StepUntil([&] { return events == 1; }, 10));
    disconnect();
    connect();
    // The event was already delivered before the second interruption. The wait gives a repeated
    // one time to arrive, which would raise the count to 2.
    StepUntil([] { return false; }, 0.5);
    EXPECT_EQ(events, 1);
}

TEST_F(EngineVekClientTest, EventsReachTheCurrentLogin) {
    std::optional<std::int32_t> seen;
    CustomNetwork::SubscribeEvent(CustomEventCode::FeedEvent, {this, [&](const ParameterDictionary& parameters) {
                                                                   const WireValue* value = parameters.Find(2);
                                                                   // An event without the parameter gives -1, which
                                                                   // differs from the expected 5 and also from the
                                                                   // empty value that means no event has come.
                                                                   seen = value ? *value->As<std::int32_t>() : -1;
                                                               }});
    // The connection opens automatically after the first answer; earlier events are lost.
    for (const std::string login : {"player", "other"}) {
        // Copies the name, because the client keeps the function while the loop goes on to the
        // next login.
        client->AuthStringFactory = {this, [login] { return "0|device|" + login + "|token|||"; }};
        heard.clear();
        seen.reset();
        AskTime();
        ASSERT_TRUE(StepUntil([&] { return heard.size() == 2; }));
        // Nothing here tells when the connection for this login is open, so the event is pushed
        // until one arrives. At 0.2 seconds for each of the 100 tries, it gives up after about 20
        // seconds.
        for (int i = 0; i < 100 && !seen; ++i) {
            Pull(R"({"push": {"to": ")" + login + R"(", "code": 91, "parameters": {"2": 5}}})");
            StepUntil([&] { return seen.has_value(); }, 0.2);
        }
        EXPECT_EQ(seen, 5) << login;
    }
}

TEST_F(EngineVekClientTest, RefusesAnUnknownCertificate) {
    const LocalServer other;
    EngineVekClient::Options options;
    // The address belongs to one server and the trusted certificate to the other, so the client
    // can't accept the one it is shown. The request then ends with the same code as one that gets
    // no answer.
    options.deployment.localHost = other.Url();
    options.deployment.trusted = server.Certificate();
    options.branch = Branch::LocalHost;
    options.dataFolder = server.Folder() / "foreign";
    options.times.factor = 0.01;
    client = std::make_unique<EngineVekClient>(std::move(options));
    AskTime();
    ASSERT_TRUE(StepUntil([&] { return !heard.empty(); }));
    EXPECT_EQ(heard, std::vector{std::to_string(static_cast<std::int16_t>(CustomErrorCode::ClientOperationCancelled))});
}

struct VersionedDownloadTest : EngineVekClientTest {
    // Waits for one download and returns its text, or "nothing" if the client has neither a
    // response nor a copy to offer. The function that would normally read the file returns the
    // bytes unchanged, so the tests can compare them.
    std::string Load() {
        std::optional<std::string> result;
        client->LoadVersionedResource<std::string>("lang_en", "translations/en",
                                                   [](const std::string& bytes) { return bytes; },
                                                   {this, [&](const EngineVekClient::Loaded<std::string>& loaded) {
                                                        result = loaded.value ? *loaded.value : "nothing";
                                                    }});
        EXPECT_TRUE(StepUntil([&] { return result.has_value(); }));
        return *result;
    }
    std::filesystem::path File(const char* ending) const {
        return server.Folder() / "client" / (std::string("lang_en") + ending);
    }
};

TEST_F(VersionedDownloadTest, KeepsACopyAndRepairsIt) {
    const std::string first = Load();
    EXPECT_GT(first.size(), 1000U);
    const auto written = std::filesystem::last_write_time(File(".br"));
    // The same text alone would not show where it came from. The unchanged time of the file shows
    // that the copy was not written again.
    EXPECT_EQ(Load(), first);
    EXPECT_EQ(std::filesystem::last_write_time(File(".br")), written) << "not modified, so not fetched again";

    // Cut to 100 bytes, the copy no longer gives the whole text. The client has to notice this by
    // itself, since the file with the version still claims that it is current.
    std::filesystem::resize_file(File(".br"), 100);
    EXPECT_EQ(Load(), first) << "a damaged copy is downloaded again";

    Pull(R"({"path": "translations", "status": 500})");
    EXPECT_EQ(Load(), first) << "the copy is used while the server fails";
    // Without both files the failing server is the only source left. This also prepares the last
    // step, where the text can't come from an old copy and must have been downloaded.
    std::filesystem::remove(File(".version"));
    std::filesystem::remove(File(".br"));
    EXPECT_EQ(Load(), "nothing");
    // Only the first response is cut in half. The client must neither keep nor return it, but try
    // again and get the whole text.
    Pull(R"({"path": "translations", "sentPart": 0.5, "times": 1})");
    EXPECT_EQ(Load(), first) << "half a response is rejected";
}

TEST_F(VersionedDownloadTest, NamesCannotLeaveTheFolder) {
    bool ended = false;
    client->LoadVersionedResource<std::string>("lang_../../x", "translations/../x",
                                               [](const std::string& bytes) { return bytes; },
                                               {this, [&](const EngineVekClient::Loaded<std::string>& loaded) {
                                                    // The callback has to come even for a refused name,
                                                    // and without a value. The flag is needed as well,
                                                    // because this check would pass unnoticed if the
                                                    // callback never ran.
                                                    EXPECT_FALSE(loaded.value);
                                                    ended = true;
                                                }});
    EXPECT_TRUE(StepUntil([&] { return ended; }));
}

// With a player who has money.
struct PurchaseTest : EngineVekClientTest {
    // Static, because the lambda that fills it captures nothing. It outlives a test, so SetUp
    // clears it before the login.
    static inline std::vector<std::int32_t> cash; // each balance reported since
    std::int32_t before = 0;

    void SetUp() override {
        STAND_IN_FOR(HasUserData, [] { return true; });
        STAND_IN_FOR(UpdateCountableItems, [](const ChangedRecords<CountableItemDTO>& items) {
            for (const auto& item : items)
                if (item->BaseItemId == 1000) cash.push_back(item->Count);
        });
        cash.clear();
        client->AuthStringFactory = [] { return std::string("0|device|veteran|token|||"); };
        client->SendOperationRequest(Operations::UserInfoOp, {});
        // The balance arrives with the changes that follow the first request. It is kept as the
        // starting point, and the list is emptied, so a test only sees the balances that its own
        // purchases cause.
        ASSERT_TRUE(StepUntil([&] { return !cash.empty(); }));
        before = cash.back();
        cash.clear();
    }
};

TEST_F(PurchaseTest, IsPaidOnceWhenSentTwice) {
    // The first answer is lost, so the client sends the request again.
    Pull(R"({"path": "BuyGym", "sentPart": 0, "times": 1})");
    BuyGymRequest request;
    request.StorageGymTypeId = 15;
    bool ready = false;
    bool settled = false;
    client->SendOperationRequest(Operations::BuyGymOp, request, {}, {this, [](std::int16_t code) { FAIL() << code; }},
                                 {this, [&] { ready = true; }}, {this, [&] { settled = true; }});
    // The callbacks come in separate frames: first success, then the changed balance, then the
    // end. Each wait stops at one of them, and the check after it shows that the next has not come
    // yet.
    ASSERT_TRUE(StepUntil([&] { return ready; }));
    EXPECT_TRUE(cash.empty()) << "the success callback comes first";
    ASSERT_TRUE(StepUntil([&] { return !cash.empty(); }));
    EXPECT_FALSE(settled) << "the changes come first";
    ASSERT_TRUE(StepUntil([&] { return settled; }));
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    // Exactly one balance may be reported. With 1000 before and a price of 300, the list has to be
    // 700 alone; a second payment would show as 400.
    EXPECT_THAT(cash, testing::ElementsAre(before - Storage::GetGrid<GymTypeGSI>()->Get(15)->Price.front().Count));
}

// The player presses the button again after the client has given up.
struct LostResponseTest : PurchaseTest {
    std::int16_t refusal = 0; // the last one

    // The server carries out the request, but the client doesn't know.
    template<class Request, class Response>
    void Lose(const Operation<Request, Response>& operation, const std::type_identity_t<Request>& request) {
        // Replaces one response with an empty body after the server has done its work, so the
        // client can only report that it can't read it. For an operation with the code name
        // BuyGymItem, the path is GameRequest/BuyGymItem.
        Pull(R"({"path": "GameRequest/)" + operation.CodeName() + R"(", "times": 1, "body": ""})");
        EXPECT_FALSE(Works(operation, request));
        EXPECT_EQ(refusal, static_cast<std::int16_t>(CustomErrorCode::ClientParsingResponseError));
    }
    // Sends a request and waits until it has ended, either with a code or after its changes were
    // applied. Returns nothing on failure. std::type_identity_t keeps the second parameter out of
    // the deduction, so callers can write the request as {.StorageGymItemId = 1}.
    template<class Request, class Response>
    std::optional<Response> Ask(const Operation<Request, Response>& operation,
                                const std::type_identity_t<Request>& request) {
        std::optional<Response> given;
        bool hasEnded = false;
        const auto end = [&] { hasEnded = true; };
        client->SendOperationRequest(operation, request, {this, [&](const Response& response) { given = response; }},
                                     {this,
                                      [&](std::int16_t code) {
                                          refusal = code;
                                          end();
                                      }},
                                     {}, {this, end});
        EXPECT_TRUE(StepUntil([&] { return hasEnded; }));
        return given;
    }
    template<class Request, class Response>
    bool Works(const Operation<Request, Response>& operation, const std::type_identity_t<Request>& request) {
        return Ask(operation, request).has_value();
    }
    bool Buys(std::int16_t item) { return Works(Operations::BuyGymItemOp, {.StorageGymItemId = item}); }
    // Only means something right after a failed request, since a success leaves the old code in
    // place.
    bool WasDoneBefore() const { return refusal == static_cast<std::int16_t>(CustomErrorCode::AlreadyDone); }
    // Asks the server for the balances instead of using what the client was told, so it also shows
    // payments whose response was lost. After a failed request the map is empty.
    std::map<std::int16_t, std::int32_t> Balances() {
        std::map<std::int16_t, std::int32_t> counts;
        if (const auto wallet = Ask(Operations::UserCountableItemsOp, {}))
            for (const auto& item : wallet->CountableItems)
                counts[item->BaseItemId] = item->Count;
        return counts;
    }
};

TEST_F(LostResponseTest, APurchaseIsPaidOnce) {
    Lose(Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    // Taken after the loss, so the payment is already in it. The repeated purchase must leave
    // these balances as they are.
    const auto paid = Balances();
    // The game sends these by itself.
    EXPECT_TRUE(Works(Operations::SetClientDataOp, {}));
    EXPECT_TRUE(Works(Operations::TrackUserEcpmOp, {.Ecpm = 2}));
    // A purchase that the server refuses must not make it forget the lost one either.
    EXPECT_FALSE(Buys(-1));
    // Counts as the purchase whose response was lost. It succeeds and takes nothing, and with that
    // the matter is settled, so the one after it is paid again.
    EXPECT_TRUE(Buys(1));
    EXPECT_EQ(Balances(), paid);
    EXPECT_TRUE(Buys(1));
    EXPECT_NE(Balances(), paid) << "the next one is another purchase";
}

// The wait sign may be missing or covered, and the player presses again.
TEST_F(LostResponseTest, PressingAgainDuringAPurchaseBuysNothingMore) {
    // Presses the button several times, 0.05 seconds apart, while the server delays its answers,
    // and returns what was spent in total. It keeps the balances between its calls, so each call
    // measures only its own presses.
    auto spent = [last = Balances(), this](int presses) mutable {
        Pull(R"({"path": "GameRequest/BuyGymItem", "delay": 300})");
        int answers = 0;
        for (int press = 0; press < presses; ++press) {
            client->SendOperationRequest(Operations::BuyGymItemOp, {.StorageGymItemId = 1}, {}, {}, {},
                                         {this, [&] { ++answers; }});
            StepUntil([] { return false; }, 0.05);
        }
        EXPECT_TRUE(StepUntil([&] { return answers == presses; }));
        const auto before = std::exchange(last, Balances());
        std::int32_t sum = 0;
        // An item that fell from 500 to 440 adds 60. One that is missing from the new balances
        // counts as 0 there, because the map creates it on access.
        for (const auto& [item, count] : before)
            sum += count - last[item];
        return sum;
    };
    const std::int32_t price = spent(3);
    EXPECT_GT(price, 0);
    // A single press costs as much as the three together, so the three were one purchase. Without
    // this comparison, the first sum could also be three times the price.
    EXPECT_EQ(spent(1), price) << "the next one is another purchase";
}

// The first response may be wrong by now, but the player must not pay twice without knowing it.
TEST_F(LostResponseTest, APurchaseIsNotPaidAgainBeforeThePlayerKnowsOfTheFirst) {
    Lose(Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    // Unlike the requests that the game sends by itself, a message is something the player does.
    // After it, the same purchase may be meant as a new one, so the server no longer repeats the
    // lost success.
    EXPECT_TRUE(Works(Operations::PublicChatSendOp, {.Message = "Is it me?", .Channel = "Global"}));
    EXPECT_TRUE(Buys(2)) << "another item";
    const auto paid = Balances();
    announced.clear();
    // Nothing is taken, but the player gets a code that says so, and the game loads its data to
    // show the first purchase. Now the player knows, so the next press is a real one.
    EXPECT_FALSE(Buys(1));
    EXPECT_TRUE(WasDoneBefore());
    EXPECT_THAT(announced, testing::ElementsAre("restored, reload"));
    EXPECT_EQ(Balances(), paid);
    EXPECT_TRUE(Buys(1));
    EXPECT_NE(Balances(), paid);
}

// The page has shown the new level or the stamina by then, so the first response would tell the player nothing.
TEST_F(LostResponseTest, PlayersReadThatAnUpgradeHasWorkedBefore) {
    const auto batch = Ask(Operations::LoginBatchOp, {});
    ASSERT_TRUE(batch);
    const std::int64_t fighter = batch->Fighters.front()->Id;
    // Here the server refuses the first repetition even though the player has done nothing in
    // between. It takes no money for it, and only the press after that is carried out and paid.
    const auto press = [this](const auto& operation, const auto& request) {
        SCOPED_TRACE(operation.CodeName());
        Lose(operation, request);
        const auto paid = Balances();
        EXPECT_FALSE(Works(operation, request));
        EXPECT_TRUE(WasDoneBefore());
        EXPECT_EQ(Balances(), paid);
        EXPECT_TRUE(Works(operation, request));
        EXPECT_NE(Balances(), paid);
    };
    // The requests are written with their types because the parameters of press are deduced, which
    // isn't possible from braces alone.
    press(Operations::UpgradeFighterAbilityOp, UpgradeFighterAbilityRequest{.AbilityID = 1, .FighterId = fighter});
    press(Operations::BuyStaminaOp, BuyStaminaRequest{.FighterId = fighter});
    press(Operations::BuyFocusPointOp, BuyFocusPointRequest());
}

TEST_F(LostResponseTest, ADealForCreditsIsPaidOnce) {
    constexpr std::int32_t scrolls = 25;
    const auto player = std::to_string(Ask(Operations::UserInfoOp, {})->Id);
    const PurchaseRequest deal{.TransactionID = "FreeProduct_" + player + "_1", .IapId = scrolls};
    Lose(Operations::BankPurchaseOp, deal);
    const auto paid = Balances();
    // The transaction has the same name each time. Directly after the loss its success is repeated
    // without giving or taking anything; after the message below it is refused as already done.
    EXPECT_TRUE(Works(Operations::BankPurchaseOp, deal));
    EXPECT_EQ(Balances(), paid);
    EXPECT_TRUE(Works(Operations::PublicChatSendOp, {.Message = "Is it me?", .Channel = "Global"}));
    EXPECT_FALSE(Works(Operations::BankPurchaseOp, deal));
    EXPECT_TRUE(WasDoneBefore());
    EXPECT_EQ(Balances(), paid);
}

TEST_F(LostResponseTest, FightersArePaidForOnce) {
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    const auto batch = Ask(Operations::LoginBatchOp, {});
    ASSERT_TRUE(batch);
    const std::int64_t fighter = batch->Fighters.front()->Id;

    const ResetFighterSkillsRequest clear{
        .FighterId = fighter, .StorageSkillId = SkillGSIExt::ResettableSkills(*Storage::GetGrid<SkillGSI>()).front()};
    Lose(Operations::ResetFighterSkillsOp, clear);
    auto paid = Balances();
    EXPECT_TRUE(Works(Operations::ResetFighterSkillsOp, clear));
    EXPECT_EQ(Balances(), paid);

    const NextFighterOpponentRequest next{.FightCategory = FightCategory::QuickFightUnranked, .FighterId = fighter};
    Lose(Operations::NextFighterOpponentOp, next);
    paid = Balances();
    // The repetition has to return an opponent and not merely succeed, because the fight below
    // needs its Id.
    const auto opponent = Ask(Operations::NextFighterOpponentOp, next);
    ASSERT_TRUE(opponent);
    EXPECT_EQ(Balances(), paid);

    const FightRequest fight{
        .FightCategory = next.FightCategory, .FighterId = fighter, .OpponentId = opponent->FightOpponent->Id};
    Lose(Operations::FightOp, fight);
    paid = Balances();
    UpdateFighterTacticRequest plan{.FighterId = fighter}; // the game sends changes of a plan a little later
    for (const auto& [tactic, points] : {std::pair(18, 1), std::pair(24, 1), std::pair(2, 4), std::pair(3, 6)})
        plan.Tactics.Set(static_cast<std::uint8_t>(tactic), static_cast<std::uint8_t>(points));
    // Sent between the lost fight and its repetition. It must not count as a new action of the
    // player, or the fight would be refused and its rounds never shown.
    EXPECT_TRUE(Works(Operations::UpdateFighterTacticOp, plan));
    const auto held = Ask(Operations::FightOp, fight);
    ASSERT_TRUE(held);
    EXPECT_FALSE(held->Fight->Rounds.empty()) << "the player sees the fight";
    EXPECT_EQ(Balances(), paid);
}

// The player turns each thing on, but the response is lost; then off, and on again.
TEST_F(LostResponseTest, TheLastPressCountsAfterALostResponse) {
    // Registration isn't open on every day, so the test lets up to 14 days pass, one at a time,
    // until it succeeds.
    for (int day = 0; day < 14 && !Works(Operations::RegisterForGladiatorEventOp, {}); ++day) // nobody joins later
        Pull(R"({"pass": 86400})");
    const auto batch = Ask(Operations::LoginBatchOp, {});
    ASSERT_TRUE(batch);
    // One of the two has to work: finishing is only tried if the training can't be cancelled.
    for (const auto& training : batch->Trainings) // the player can't move to another gym during a training
        EXPECT_TRUE(Works(Operations::CancelTrainingOp, {.FighterId = training->FighterId}) ||
                    Works(Operations::FinishTrainingOp, {.FighterId = training->FighterId}));
    for (const auto& item : batch->GymItems)
        if (item->ReadyDate) EXPECT_TRUE(Works(Operations::FinishUpgradeGymItemOp, {.GymItemId = item->Id}));
    // Needs a machine that already stands somewhere, because its position is reused below and is
    // known to be allowed. The list dates from before the upgrades were finished, so those
    // machines are left out.
    const GymItemDTO machine = **std::ranges::find_if(
        batch->GymItems, [](const auto& item) { return item->PositionX.has_value() && !item->ReadyDate; });
    const PutGymItemDTO place{.GymItemId = machine.Id,
                              .PositionX = *machine.PositionX,
                              .PositionY = *machine.PositionY,
                              .Rotation = machine.Rotation.value_or(0),
                              .HasEntranceConnection = machine.HasEntranceConnection};
    const CreatePrivateTournamentRequest cup{.Name = "Old Cup", .Level = 1, .Stages = 3, .Duration = 300};
    CreatePrivateTournamentRequest prizeCup = cup;
    prizeCup.Reward = 100;
    // Makes a function that sends the request either with a lost response or normally. The
    // operation is held by reference and the request as a copy, since the request given here is
    // gone by the time the function runs. A lost one returns false, so its result says nothing.
    const auto press = [this](const auto& operation, const auto& request) {
        return [this, &operation, request](bool isLost) {
            if (isLost) Lose(operation, request);
            return !isLost && Works(operation, request);
        };
    };
    const auto hasCup = [this, self = Ask(Operations::UserInfoOp, {})->Id] {
        // The list also has cups of other players, so only those with the player's own Id count.
        const auto cups = Ask(Operations::GetPrivateTournamentsOp, {})->PrivateTournaments; // and invitations
        return std::ranges::find(cups, self, &PrivateTournamentListDTO::UserId) != cups.end();
    };
    struct Switch {
        const char* name;
        std::function<bool(bool isLost)> on, off;
        std::function<bool()> isOn;
        // Turning it on costs something. Then the press after a lost response is refused once, so
        // that the player doesn't pay again without knowing it.
        bool isPaid = false;
    };
    const std::vector<Switch> switches{
        {"the gladiator season", press(Operations::RegisterForGladiatorEventOp, RegisterForGladiatorEventRequest()),
         press(Operations::UnregisterForGladiatorEventOp, UnregisterForGladiatorEventRequest()),
         [&] { return Ask(Operations::GetGladiatorStatusOp, {})->IsRegistered; }},
        {"a machine in its place", press(Operations::PutGymItemOp, PutGymItemRequest{.Items = {place}}),
         press(Operations::UnPutGymItemOp, UnPutGymItemRequest{.GymItemIds = {place.GymItemId}}),
         [&] {
             // The machine stays in the list when it is taken away and only loses its position.
             const auto items = Ask(Operations::GetGymItemsOp, {})->GymItems;
             return (*std::ranges::find(items, place.GymItemId, &GymItemDTO::Id))->PositionX.has_value();
         }},
        {"the other gym", press(Operations::ChangeGymOp, ChangeGymRequest{.StorageGymTypeId = 6}),
         press(Operations::ChangeGymOp, ChangeGymRequest{.StorageGymTypeId = 7}),
         [&] { return Ask(Operations::GetUserGymInfoOp, {})->StorageGymTypeId == 6; }},
        {"private fighters", press(Operations::SetFightersToPrivateOp, SetFightersToPrivateRequest{.IsPrivate = true}),
         press(Operations::SetFightersToPrivateOp, SetFightersToPrivateRequest{.IsPrivate = false}),
         [&] { return Ask(Operations::UserInfoOp, {})->FightersArePrivate; }},
        {"a cup", press(Operations::CreatePrivateTournamentOp, cup),
         press(Operations::DeletePrivateTournamentOp, DeletePrivateTournamentRequest()), hasCup},
        {"a cup with a prize", press(Operations::CreatePrivateTournamentOp, prizeCup),
         press(Operations::DeletePrivateTournamentOp, DeletePrivateTournamentRequest()), hasCup, true},
        {"a trainer", press(Operations::HireGymTrainerOp, HireGymTrainerRequest{.StorageTrainerId = 1}),
         press(Operations::RemoveGymTrainerOp, RemoveGymTrainerRequest{.StorageTrainerId = 1}),
         [&] {
             const auto trainers = Ask(Operations::LoginBatchOp, {})->GymTrainers;
             return std::ranges::find(trainers, 1, &GymTrainerDTO::StorageTrainerId) != trainers.end();
         },
         true},
    };
    for (const Switch& tried : switches) {
        SCOPED_TRACE(tried.name);
        // Brings each switch to off first, so that the lost press really changes something.
        if (tried.isOn()) EXPECT_TRUE(tried.off(false));
        tried.on(true);
        EXPECT_TRUE(tried.isOn());
        EXPECT_TRUE(tried.off(false));
        // A price is only taken again when the player knows that it was taken before.
        EXPECT_EQ(tried.on(false), !tried.isPaid);
        // The server must act on the last press and not just repeat its old success. That would
        // return true as well, but leave the switch off as the press before had set it.
        EXPECT_EQ(tried.isOn(), !tried.isPaid);
        if (!tried.isPaid) continue;
        EXPECT_TRUE(WasDoneBefore());
        EXPECT_TRUE(tried.on(false));
        EXPECT_TRUE(tried.isOn());
        // Leaves it off for the next entry. The two cups need this, because both are looked up and
        // deleted in the same way.
        EXPECT_TRUE(tried.off(false));
    }
}

// The club is over when the player presses again.
TEST_F(LostResponseTest, AnOldResponseIsNotRepeated) {
    const auto batch = Ask(Operations::LoginBatchOp, {});
    ASSERT_TRUE(batch);
    JoinTournamentRequest join;
    // Asks the server whether the team from the current request is in a tournament that still
    // runs. It reads the request by reference, so it follows the loop below from fighter to
    // fighter.
    const auto isIn = [&] {
        const auto teams = Ask(Operations::ListTournamentTeamsOp, {.FightCategory = FightCategory::FightClub});
        return std::ranges::any_of(teams->TournamentTeams, [&](const auto& team) {
            return team->FighterIds == join.FighterIds && team->Tournament->State != TournamentState::Finished;
        });
    };
    for (const auto& fighter : batch->Fighters) { // not all of them may join
        join = JoinTournamentRequest::For({fighter->Id}, FightCategory::FightClub, TournamentTierType::Small, false);
        // The empty body hides whether the fighter was accepted, so this passes in both cases and
        // the next line has to ask.
        Lose(Operations::JoinTournamentOp, join);
        if (isIn()) break;
    }
    ASSERT_TRUE(isIn());
    Pull(R"({"pass": 7200})");
    ASSERT_FALSE(isIn());
    // Repeating the old success would tell the player about a club that has ended. The press is
    // refused instead, and the next one joins a new club.
    EXPECT_FALSE(Works(Operations::JoinTournamentOp, join));
    EXPECT_TRUE(WasDoneBefore());
    EXPECT_TRUE(Works(Operations::JoinTournamentOp, join));
    EXPECT_TRUE(isIn());
}

TEST_F(PurchaseTest, IsReportedEvenIfOtherChangesAreUnreadable) {
    ChangePropertiesDTO changes;
    changes.ChangedCountableItems.push_back(
        std::make_shared<CountableItemDTO>(CountableItemDTO{.BaseItemId = 1000, .Count = 7}));
    auto parameters = ServerOperationMapper::ToDictionary(changes);
    constexpr std::uint8_t changedFighters = 5;
    // Overwrites the fighters with a list that holds a bare number where a record belongs. The
    // money in the same message must still be reported, or the game would show an old balance.
    parameters.Set(changedFighters, std::vector<WireValue>{ParameterDictionary(), 3});
    PropertyChanges::Apply(parameters);
    EXPECT_THAT(cash, testing::ElementsAre(7));
}

TEST_F(PurchaseTest, UsesTheCurrentLogin) {
    // The body can't be read in either case, so neither request succeeds. The status shows how far
    // it came: 401 means that the login was refused, 400 that it was accepted and only the body
    // was not.
    for (const auto& [login, status] : {std::pair("stranger", 401), std::pair("veteran", 400)}) {
        client->AuthStringFactory = {this, [login] { return std::string("0|device|") + login + "|token|||"; }};
        int answered = 0;
        client->Post("Partners/PaymentDesk/Pay", "?",
                     {this, [&](const HttpAnswer& answer) { answered = answer.status; }});
        ASSERT_TRUE(StepUntil([&] { return answered != 0; }));
        EXPECT_EQ(answered, status) << login;
    }
}

TEST_F(PurchaseTest, ALateAnswerReportsNoOldBalance) {
    // The first request is answered again after the second one.
    Pull(R"({"path": "BuyGym", "sentPart": 0, "times": 1})");
    int settled = 0;
    for (const int gym : {15, 11}) {
        BuyGymRequest request;
        request.StorageGymTypeId = static_cast<std::uint8_t>(gym);
        client->SendOperationRequest(Operations::BuyGymOp, request, {},
                                     {this, [](std::int16_t code) { FAIL() << code; }}, {}, {this, [&] { ++settled; }});
        // Gives the first request time to reach the server before the second one. Its repeated
        // answer then comes when the second purchase has already changed the balance.
        StepUntil([] { return false; }, 0.1);
    }
    ASSERT_TRUE(StepUntil([&] { return settled == 2; }));
    EXPECT_EQ(cash.size(), 1U) << "the old balance is not reported";
}

TEST_F(EngineVekClientTest, EveryRequestEndsExactlyOnce) {
    client.reset();
    client = Connect(0.1);
    betweenFrames = std::chrono::microseconds(20);
    constexpr int Count = 1000;
    std::vector<int> ends(Count);
    // The fixed seed gives the same series of troubles in each run.
    std::mt19937 random(7);
    // Returns a random disturbance for the following requests: delays, wrong statuses, responses
    // cut after 0 to 90 percent, closed connections, silence, a refusal or nothing at all.
    const auto trouble = [&]() -> std::string {
        const std::string some = R"({"path": "Time", )";
        switch (random() % 7) {
        case 0:
            return some + "\"delay\": " + std::to_string(random() % 80) + "}";
        case 1:
            return some + "\"status\": " + std::to_string(std::array{301, 404, 500, 503}[random() % 4]) + "}";
        case 2:
            return some + "\"sentPart\": 0." + std::to_string(random() % 10) + "}";
        case 3:
            return some + R"("close": true})";
        case 4:
            return some + R"("silent": true})";
        case 5:
            return some + R"("code": 32488})";
        default:
            return "{}";
        }
    };
    for (int i = 0; i < Count; ++i) {
        // Success and failure raise the same counter, so a request that reports both ends up at 2
        // and one that is forgotten stays at 0.
        client->SendOperationRequest(Operations::TimeOp, {}, {},
                                     {this, [&ends, i](std::int16_t) { ++ends[static_cast<std::size_t>(i)]; }},
                                     {this, [&ends, i] { ++ends[static_cast<std::size_t>(i)]; }});
        if (i % 10 == 0) PullLevers(server, trouble());
        world.Step(1.0 / 60);
    }
    PullLevers(server, "{}");
    ASSERT_TRUE(StepUntil([&] { return std::ranges::count(ends, 0) == 0; }, 120));
    // Every request has ended at least once by now. These frames give a second callback the chance
    // to arrive, which would make the last count smaller than 1000.
    for (int i = 0; i < 300; ++i)
        world.Step(1.0 / 60);
    EXPECT_EQ(std::ranges::count(ends, 1), Count);
}

}
}
