#include "client/link/HttpTransport.h"
#include "client/link/WebSocketClient.h"

#include "support/LocalServer.h"

#include <arpa/inet.h>
#include <atomic>
#include <dlfcn.h>
#include <future>
#include <gtest/gtest.h>
#include <netdb.h>
#include <thread>

namespace {

std::promise<void> nameServerAnswers;
const std::shared_future<void> nameServer = nameServerAnswers.get_future().share();
enum class Localhost { TwoAddresses, Unknown, OnlyIpv6 };
std::atomic<Localhost> localhost = Localhost::TwoAddresses;

}

// Replaces the system's function: one name never resolves, and localhost is unknown or has no server at its first or
// only address.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** found) {
    static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    const std::string_view asked = name ? name : "";
    if (asked == "silent.example") {
        nameServer.wait();
        return EAI_AGAIN;
    }
    if (asked != "localhost") return real(name, service, wanted, found);
    if (localhost == Localhost::Unknown) return EAI_NONAME;
    if (localhost == Localhost::OnlyIpv6) return real("::1", service, wanted, found);
    real("127.0.0.2", service, wanted, found);
    return real("127.0.0.1", service, wanted, &(*found)->ai_next);
}

namespace tolvex {
namespace {

TEST(NameLookup, ObeysTheTimeoutOfTheRequest) {
    std::promise<HttpAnswer> answered;
    {
        HttpTransport transport{{}};
        transport.Send({.url = "https://silent.example/", .headerLimit = 0.1},
                       [&](HttpAnswer answer) { answered.set_value(std::move(answer)); });
        auto future = answered.get_future();
        ASSERT_EQ(future.wait_for(std::chrono::seconds(20)), std::future_status::ready);
        const HttpAnswer answer = future.get();
        EXPECT_EQ(answer.outcome, HttpAnswer::Outcome::TimedOut);
        EXPECT_FALSE(answer.reached);
    }
    nameServerAnswers.set_value();
}

TEST(NameLookup, EventsUseTheFirstAddressThatAnswers) {
    const LocalServer server;
    for (const Localhost known : {Localhost::OnlyIpv6, Localhost::Unknown, Localhost::TwoAddresses}) {
        localhost = known;
        std::promise<std::string> result;
        WebSocketClient client(server.Certificate());
        const auto connection =
            client.Connect(server.Url(), "/clientEvents", {{"Authdata", "0|device|player|token||| "}},
                           {.opened = [&] { result.set_value("open"); },
                            .message = [](const std::string&) {},
                            .closed =
                                [&](const std::string& error) {
                                    if (!error.empty()) result.set_value(error);
                                }});
        EXPECT_EQ(result.get_future().get(), "open") << static_cast<int>(known);
    }
}

// The game may log in again while the connection tries the addresses of the server.
TEST(NameLookup, EventsCanEndBetweenTwoAddresses) {
    std::atomic<int> ended = 0;
    constexpr int connections = 400;
    WebSocketClient client("");
    for (int i = 0; i < connections; ++i) {
        const auto connection = client.Connect(
            "https://localhost:1", "/clientEvents", {},
            {.opened = [] {}, .message = [](const std::string&) {}, .closed = [&](const std::string&) { ++ended; }});
        std::this_thread::sleep_for(std::chrono::microseconds(i * 5));
    }
    while (ended < connections)
        std::this_thread::yield();
}

}
}
