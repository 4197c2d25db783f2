#include "client/link/SocksTunnel.h"

#include <arpa/inet.h>
#include <array>
#include <curl/curl.h>
#include <memory>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace tolvex {

namespace {

constexpr int LongestWait = 10'000; // in milliseconds

struct Socket {
    explicit Socket(int number) : number(number) {}
    ~Socket() {
        if (number >= 0) close(number);
    }
    Socket(const Socket&) = delete;

    const int number;
};

bool IsReady(int socket, short event, int wait) {
    pollfd one{.fd = socket, .events = event, .revents = 0};
    return poll(&one, 1, wait) > 0;
}

// False when one side has closed the connection.
bool Pass(int from, int to) {
    std::array<char, 16384> bytes{};
    const ssize_t size = recv(from, bytes.data(), bytes.size(), MSG_DONTWAIT);
    if (size < 0) return errno == EAGAIN || errno == EINTR;
    for (ssize_t sent = 0; sent < size;) {
        const auto rest = static_cast<std::size_t>(size - sent);
        const ssize_t now = send(to, bytes.data() + sent, rest, MSG_NOSIGNAL | MSG_DONTWAIT);
        if (now < 0 && (errno != EAGAIN || !IsReady(to, POLLOUT, LongestWait))) return false;
        sent += std::max(now, ssize_t{0});
    }
    return size > 0;
}

void Carry(int near, int far) {
    std::array<pollfd, 2> both{
        {{.fd = near, .events = POLLIN, .revents = 0}, {.fd = far, .events = POLLIN, .revents = 0}}};
    while (poll(both.data(), both.size(), -1) > 0 || errno == EINTR) {
        if (both[0].revents && !Pass(near, far)) return;
        if (both[1].revents && !Pass(far, near)) return;
    }
}

void Serve(int listener, const std::string& proxy, const std::string& server) {
    const Socket owned(listener);
    if (!IsReady(listener, POLLIN, LongestWait)) return;
    const Socket near(accept4(listener, nullptr, nullptr, SOCK_CLOEXEC));
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> link(curl_easy_init(), curl_easy_cleanup);
    curl_easy_setopt(link.get(), CURLOPT_URL, server.c_str());
    curl_easy_setopt(link.get(), CURLOPT_PROXY, proxy.c_str());
    curl_easy_setopt(link.get(), CURLOPT_CONNECT_ONLY, 1L);
    curl_easy_setopt(link.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(link.get(), CURLOPT_CONNECTTIMEOUT_MS, long{LongestWait});
    curl_socket_t far = CURL_SOCKET_BAD;
    if (near.number >= 0 && curl_easy_perform(link.get()) == CURLE_OK &&
        curl_easy_getinfo(link.get(), CURLINFO_ACTIVESOCKET, &far) == CURLE_OK && far != CURL_SOCKET_BAD)
        Carry(near.number, far);
}

}

int OpenSocksTunnel(const std::string& proxy, const std::string& host, int port) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    auto* const address = reinterpret_cast<sockaddr*>(&place);
    const int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    if (listener < 0 || bind(listener, address, size) != 0 || listen(listener, 1) != 0 ||
        getsockname(listener, address, &size) != 0) {
        const Socket unused(listener);
        return 0;
    }
    // Without TLS, because the web socket library adds it.
    const std::string server = "http://" + host + ":" + std::to_string(port);
    std::thread([listener, proxy, server] { Serve(listener, proxy, server); }).detach();
    return ntohs(place.sin_port);
}

}
