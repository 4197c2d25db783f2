/*
 * Checks how the offset between the local clock and the true time is read, combined and fetched.
 * Handmade time server messages test the reading, and a small UDP server on this machine answers a
 * real request with one of them. The service collects offsets from such answers or, when no time
 * server replies, from the date of a web page.
 */
#include "client/device/time/AccurateTimeService.h"

#include "base/core/Errors.h"
#include "base/engine/World.h"
#include "client/device/time/NTPClient.h"
#include "support/ServedWorld.h"

#include <arpa/inet.h>

namespace tolvex {
namespace {

// Builds a 48-byte NTP message. The first byte holds version 3 above the three mode bits, so mode
// 4, a server, gives 28. The seconds since 1900 stand in bytes 40 to 43, highest byte first. The
// 0x80 after them sets the top bit of the fraction, which is half a second.
std::array<std::uint8_t, 48> Answer(std::uint32_t seconds, std::uint8_t mode = 4, std::uint8_t stratum = 2) {
    std::array<std::uint8_t, 48> message{};
    message[0] = static_cast<std::uint8_t>(3 << 3 | mode);
    message[1] = stratum;
    for (std::size_t i = 0; i < 4; ++i)
        message[40 + i] = static_cast<std::uint8_t>(seconds >> (24 - 8 * i));
    message[44] = 0x80;
    return message;
}

TEST(NTPClientTest, ReadsOnlyValidTimeServerAnswers) {
    // Less the 2,208,988,800 seconds from 1900 to 1970, this is 1,704,067,200 in Unix time, the
    // start of 2024.
    EXPECT_EQ(NTPClient::ReadTime(Answer(3'913'056'000)), DateTime::Utc(2024, 1, 1) + TimeSpan::FromMilliseconds(500));
    // The 32-bit counter wraps in February 2036, so a tiny value belongs to the next era and not
    // to 1900.
    EXPECT_EQ(NTPClient::ReadTime(Answer(1)).Year(), 2036);
    EXPECT_THROW(NTPClient::ReadTime(Answer(0)), FormatError);
    // Mode 3 marks a client's question, and stratum 0 in the next line a server without a valid
    // time.
    EXPECT_THROW(NTPClient::ReadTime(Answer(3'913'056'000, 3)), FormatError);
    EXPECT_THROW(NTPClient::ReadTime(Answer(3'913'056'000, 4, 0)), FormatError);
}

// Answers one request with a time that is an hour ahead.
struct TimeServer {
    int number = socket(AF_INET, SOCK_DGRAM, 0);
    std::uint16_t port = 0;
    std::jthread thread;

    TimeServer() {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(number, reinterpret_cast<sockaddr*>(&address), size);
        // No port is given to bind, so the system picks a free one, which is read back here.
        getsockname(number, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        thread = std::jthread([this] {
            std::array<std::uint8_t, 48> question{};
            sockaddr_in from{};
            socklen_t length = sizeof from;
            recvfrom(number, question.data(), question.size(), 0, reinterpret_cast<sockaddr*>(&from), &length);
            const auto answer =
                Answer(static_cast<std::uint32_t>(DateTime::UtcNow().ToUnixSeconds() + 2'208'988'800 + 3600));
            sendto(number, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&from), length);
        });
    }
    ~TimeServer() {
        // The thread uses the socket, so it must end before the socket is closed. It waits for one
        // request, so a test that creates this server has to send one.
        thread.join();
        close(number);
    }
};

struct AccurateTimeServiceTest : ServedWorld {
    AccurateTimeService time;
};

TEST_F(AccurateTimeServiceTest, AsksAServerOverTheNetwork) {
    const TimeServer clock;
    NTPClient::GetCurrentOffset("127.0.0.1", {&time, &AccurateTimeService::AddClockOffset}, {}, clock.port);
    ASSERT_TRUE(StepUntil([&] { return time.clockOffsetSeconds() != 0; }));
    // The tolerance covers the half second in the answer, whole-second rounding and the time on
    // the way.
    EXPECT_NEAR(time.clockOffsetSeconds(), 3600, 2);
    EXPECT_NEAR((time.utcTime() - DateTime::UtcNow()).TotalSeconds(), 3600, 2);
}

TEST_F(AccurateTimeServiceTest, IgnoresASingleWrongMeasurement) {
    EXPECT_EQ(time.clockOffsetSeconds(), 0);
    time.AddClockOffset(12);
    time.AddClockOffset(10);
    EXPECT_EQ(time.clockOffsetSeconds(), 11);
    // The median is used: 10 and 12 give their mean of 11, while with this outlier the middle
    // value is 10. A mean of all three would be far off.
    time.AddClockOffset(-3e9F);
    EXPECT_EQ(time.clockOffsetSeconds(), 10);
}

TEST_F(AccurateTimeServiceTest, AsksWebSitesWhenTheTimeServersAreSilent) {
    VekServiceRegistar::RegisterAndRunAllServices();
    DeploymentSettings::Current().timeServers = {"", ""};
    DeploymentSettings::Current().timePages = {server.Url() + "/translations/en"};
    // The game's clock stands on a test's date; web pages name the machine's date.
    const DateTime today = DateTime::FromUnixSeconds(std::time(nullptr));
    // This is the fixture's own service, and it must start after the pages have been set.
    time.Initialise();
    EXPECT_TRUE(StepUntil([&] { return time.clockOffsetSeconds() != 0; }));
    EXPECT_NEAR(time.clockOffsetSeconds(), (today - DateTime::UtcNow()).TotalSeconds(), 60);
}

}
}
