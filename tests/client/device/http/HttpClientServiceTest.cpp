/*
 * Drives the HTTP client against a local server and compares the exact order and outcome of its
 * requests. A test first pulls levers that decide how the server answers a path, then queues calls
 * and steps the world until enough of them have ended. Every call made by the fixture reports to
 * one shared list, with its name alone on success and with a failure code otherwise. The order of
 * that list is therefore the order in which the client finished its work.
 */
#include "client/device/http/HttpClientService.h"

#include "support/ServedWorld.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

using testing::ElementsAre;

struct HttpClientServiceTest : ServedWorld {
    // Declared before the client, because members are initialised in order and the client is built
    // from these settings. They enter the server's second name as the test deployment, which the
    // redirect test relies on.
    DeploymentSettings deployment = [this] {
        DeploymentSettings settings = DeploymentSettings::Current();
        settings.test = OtherHost();
        return settings;
    }();
    std::optional<HttpClientService> http{deployment};
    std::vector<std::string> heard;

    // The callbacks write to the list, which is declared after the client and would otherwise be
    // destroyed before it.
    ~HttpClientServiceTest() override { http.reset(); }

    // The same server under another name.
    std::string OtherHost() const { return "https://127.0.0.1" + server.Url().substr(server.Url().rfind(':')); }

    // The name is captured by value since the callbacks outlive this call. An answer without data
    // is heard as "x empty", and a failure as "x BadStatusCode 404". Without a status code the
    // number is left out.
    HttpCall Call(const std::string& path, std::string name, int priority = 1) {
        HttpCall call{.url = server.Url() + path, .priority = priority};
        call.onSuccess = {this, [this, name](const HttpSuccessfulResponse& response) {
                              heard.push_back(name + (response.data.empty() ? " empty" : ""));
                          }};
        call.onFail = {this, [this, name](const HttpFailedResponse& response) {
                           const auto status = response.statusCode ? static_cast<int>(*response.statusCode) : 0;
                           heard.push_back(name + " " + Enumeration::Name(response.failCode) +
                                           (status ? " " + std::to_string(status) : ""));
                       }};
        return call;
    }
    bool Hear(std::size_t count) {
        return StepUntil([&] { return heard.size() >= count; });
    }
};

TEST_F(HttpClientServiceTest, RunsFourRequestsAtOnceAndTheMostUrgentFirst) {
    Pull(R"({"path": "stuck", "silent": true})");
    for (const char* path : {"/stuck?1", "/stuck?2", "/stuck?3"})
        http->Get(Call(path, "stuck"));
    // One slot is left, so these run one after the other.
    http->Get(Call("/translations/en?1", "first", 1));
    // The first call takes the free slot at once, so its priority of 1 doesn't matter. The others
    // wait and leave by priority: 9, then the raised 5, then 2.
    http->Get(Call("/translations/en?2", "low", 2));
    http->Get(Call("/translations/en?3", "high", 9));
    http->Get(Call("/translations/en?4", "raised", 1));
    http->Get(Call("/translations/en?5", "dropped", 8));
    http->UpdatePriority(server.Url() + "/translations/en?4", Method::GET, 5);
    // This call is still waiting, so it ends as ClientCanceled, before any answer is heard.
    // Transfers that have already started end as Canceled, as the stuck ones do below.
    http->Cancel(server.Url() + "/translations/en?5", Method::GET);
    ASSERT_TRUE(Hear(5));
    EXPECT_THAT(heard, ElementsAre("dropped ClientCanceled", "first", "high", "raised", "low"));
    heard.clear();
    http->CancelAll();
    ASSERT_TRUE(Hear(3));
    EXPECT_THAT(heard, testing::Each("stuck Canceled"));
}

TEST_F(HttpClientServiceTest, ARequestRightAfterACancelIsAnswered) {
    Pull(R"({"path": "translations", "delay": 200})");
    http->Get(Call("/translations/en", "gone"));
    // The condition never holds, so this steps for its full limit. The request gets under way,
    // while its delayed answer is still to come.
    StepUntil([] { return false; }, 0.05);
    http->Cancel(server.Url() + "/translations/en", Method::GET);
    // It has the same address and method as the cancelled call, so it must not be joined to that
    // dying transfer.
    http->Get(Call("/translations/en", "back"));
    ASSERT_TRUE(Hear(2));
    EXPECT_THAT(heard, ElementsAre("gone Canceled", "back"));
}

TEST_F(HttpClientServiceTest, EqualRequestsShareOneTransfer) {
    // The server fails only once. Had the two calls used separate transfers, one of them would
    // have succeeded.
    Pull(R"({"path": "translations", "status": 503, "times": 1})");
    HttpCall again = Call("/translations/en", "second");
    HttpCall retrying = Call("/translations/en", "first");
    // This replaces the handler that writes to the list, so "first" is never heard. The new call
    // is made from inside the failure callback and must not join the transfer that is just ending.
    retrying.onFail = {this, [this](const HttpFailedResponse&) { http->Get(Call("/translations/en", "retry")); }};
    http->Get(retrying);
    http->Get(again);
    ASSERT_TRUE(Hear(2));
    EXPECT_THAT(heard, ElementsAre("second BadStatusCode 503", "retry")) << "each retry uses its own transfer";
}

TEST_F(HttpClientServiceTest, EveryFailureHasItsCode) {
    struct Case {
        std::string levers;
        std::string outcome;
    };
    // A redirect without a location fails with its status. The relative "de" resolves against
    // /translations/en to /translations/de, which that lever doesn't cover, so the call succeeds.
    // A lever on all of "translations" that points to /translations/en leads back to itself, and
    // this ends without a status.
    const Case cases[] = {
        {R"({"path": "translations", "status": 404})", "x BadStatusCode 404"},
        {R"({"path": "translations", "status": 304})", "x NetworkError 304"},
        {R"({"path": "translations", "status": 302})", "x NetworkError 302"},
        {R"({"path": "translations/en", "status": 302, "location": "de"})", "x"},
        {R"({"path": "translations/en", "status": 302, "location": "/translations/de"})", "x"},
        {R"({"path": "translations", "status": 302, "location": "/translations/en"})", "x NetworkError"},
        {R"({"path": "translations", "status": 302, "location": "http://localhost/"})", "x NetworkError"},
        {R"({"path": "translations", "sentPart": 0.5})", "x ConnectionClosed"},
        {R"({"path": "translations", "silent": true})", "x Timeout"},
    };
    for (const Case& one : cases) {
        Pull(one.levers);
        heard.clear();
        HttpCall call = Call("/translations/en", "x");
        // Only the silent case may run out of time. The long limit keeps a slow machine from
        // turning the other outcomes into Timeout.
        call.timeout = one.levers.find("silent") == std::string::npos ? 30 : 0.2F;
        http->Get(call);
        ASSERT_TRUE(Hear(1));
        EXPECT_THAT(heard, ElementsAre(one.outcome)) << one.levers;
    }
    heard.clear();
    // There is no stepping here: the failure must be reported before Get returns.
    http->Get({.url = "nowhere", .onFail = Call("", "malformed").onFail});
    EXPECT_THAT(heard, ElementsAre("malformed InvalidArguments"));
}

TEST_F(HttpClientServiceTest, RedirectsOnlyDownloadsToOtherHosts) {
    // The target lies under "translations" too, so the lever must work only once, or the
    // redirected request would be redirected again.
    Pull(R"({"path": "translations", "times": 1, "status": 307, "location": ")" + OtherHost() +
         R"(/translations/de"})");
    http->Get(Call("/translations/en", "download"));
    ASSERT_TRUE(Hear(1));
    Pull(R"({"path": "levers2", "times": 1, "status": 307, "location": ")" + OtherHost() + R"(/levers"})");
    // Status 307 asks for the same method and body to be sent again. The download above follows it
    // to the other host, but a post must not.
    http->PostString(Call("/levers2", "post"), MimeType::application_json, "{}");
    ASSERT_TRUE(Hear(2));
    EXPECT_THAT(heard, ElementsAre("download", "post NetworkError"));
}

}
}
