/*
 * Asks a time server over UDP and reports how far the device's clock differs. GetCurrentOffset
 * moves the blocking work to the thread pool, where Ask resolves the name, sends one request and
 * waits for one datagram, which ReadTime checks and decodes. Problems on that path are thrown as
 * exceptions; the error delegate logs them and calls `onFail`.
 */
#include "client/device/time/NTPClient.h"

#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/ThreadPool.h"

#include <array>
#include <memory>
#include <netdb.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <system_error>
#include <unistd.h>

namespace tolvex {

namespace {

constexpr int TimeOutMilliseconds = 2000;
constexpr std::size_t MessageSize = 48;
using Message = std::array<std::uint8_t, MessageSize>;

// Owns the descriptor, so Ask closes it on return and on an exception alike. A copy would close
// the same number a second time.
struct Socket {
    int number;
    explicit Socket(int number) : number(number) {}
    Socket(const Socket&) = delete;
    ~Socket() { close(number); }
};

// Must directly follow the system call it tests, since another call could overwrite errno.
void Check(bool succeeded) {
    if (!succeeded) throw std::system_error(errno, std::generic_category());
}

Message Ask(const std::string& host, std::uint16_t port) {
    addrinfo wanted{};
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    const int problem = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
    if (problem != 0) throw std::runtime_error(gai_strerror(problem));
    const std::unique_ptr<addrinfo, void (*)(addrinfo*)> address(found, freeaddrinfo);

    const Socket socket(::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0));
    Check(socket.number >= 0);
    const timeval limit{.tv_sec = TimeOutMilliseconds / 1000, .tv_usec = 0};
    Check(setsockopt(socket.number, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit) == 0);
    // Sends nothing on a datagram socket. It fixes the peer, so send needs no address and recv
    // accepts datagrams from that peer only.
    Check(connect(socket.number, address->ai_addr, address->ai_addrlen) == 0);
    Message message{0x1B}; // version 3, from a client
    Check(send(socket.number, message.data(), message.size(), 0) >= 0);
    // When the time limit passes, this returns -1 and Check throws.
    const auto size = recv(socket.number, message.data(), message.size(), 0);
    Check(size >= 0);
    // The buffer still holds the request, so after a short answer its tail would be bytes of our
    // own message.
    if (static_cast<std::size_t>(size) < message.size()) throw FormatError("The answer is too short.");
    return message;
}

}

DateTime NTPClient::ReadTime(std::span<const std::uint8_t> answer) {
    constexpr std::uint8_t FromServer = 4;
    constexpr std::uint8_t LastStratum = 15;
    if (answer.size() < MessageSize) throw FormatError("The answer is too short.");
    const std::uint8_t stratum = answer[1];
    // The lowest three bits of the first byte tell the sender's role. A stratum outside 1 to 15
    // means that the server has no usable time.
    if ((answer[0] & 7) != FromServer || stratum == 0 || stratum > LastStratum)
        throw FormatError("The server does not know the time.");
    const auto word = [&](std::size_t at) {
        std::uint64_t value = 0;
        for (std::size_t i = 0; i < 4; ++i)
            value = value << 8 | answer[at + i];
        return value;
    };
    // Big-endian seconds since 1900, at which the server sent its answer. Zero must be rejected
    // before the next step, which would turn it into a date in 2036.
    std::uint64_t seconds = word(40);
    if (seconds == 0) throw FormatError("The answer contains no time.");
    if (seconds >> 31 == 0) seconds += std::uint64_t{1} << 32; // the counter restarts in 2036
    // The second word counts fractions of 1/2^32 second: 0x80000000 * 1000 >> 32 gives 500
    // milliseconds.
    const std::uint64_t milliseconds = seconds * 1000 + (word(44) * 1000 >> 32);
    return DateTime::Utc(1900, 1, 1) + TimeSpan{static_cast<std::int64_t>(milliseconds) * 10'000};
}

void NTPClient::GetCurrentOffset(const std::string& host, Delegate<float> onSuccess, Delegate<> onFail,
                                 std::uint16_t port) {
    if (Text::IsBlank(host)) {
        Log::e("Unable to get a NTP offset as the host is empty", LogGroup::Time);
        // Calls back before this function returns, unlike the failures on the pool.
        return onFail();
    }
    Process::Get<ThreadPool>().Run<float>(
        [host, port](const std::stop_token&) {
            const DateTime time = ReadTime(Ask(host, port));
            return static_cast<float>((time - DateTime::UtcNow()).TotalSeconds());
        },
        std::move(onSuccess), {std::make_shared<std::string>(host), [host, onFail](const std::exception_ptr& error) {
                                   // The text of an exception_ptr can only be read by throwing it
                                   // again and catching it.
                                   try {
                                       std::rethrow_exception(error);
                                   } catch (const std::exception& reason) {
                                       Log::i("The time server " + host + " could not be reached: " + reason.what());
                                   }
                                   onFail();
                               }});
}

}
