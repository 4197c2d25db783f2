#include "client/link/SocksTunnel.h"

#include "client/link/HttpTransport.h"
#include "support/LocalServer.h"

#include <arpa/inet.h>
#include <array>
#include <cstring>
#include <future>
#include <poll.h>
#include <sys/socket.h>
#include <thread>

namespace tolvex {
namespace {

// A SOCKS 5 proxy for one connection. It leads all names to this machine.
struct Proxy {
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::string wanted;
    std::jthread thread;

    Proxy() {
        listen(listener, 1);
        thread = std::jthread([this] { Serve(); });
    }
    ~Proxy() { close(listener); }

    int Port() const {
        sockaddr_in place{};
        socklen_t size = sizeof place;
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
        return ntohs(place.sin_port);
    }
    void Serve() {
        const int client = accept(listener, nullptr, nullptr);
        std::array<char, 512> bytes{};
        recv(client, bytes.data(), bytes.size(), 0);
        send(client, "\5\0", 2, 0); // without a password
        const auto size = static_cast<std::size_t>(recv(client, bytes.data(), bytes.size(), 0));
        wanted = std::string(bytes.data() + 5, size - 7);
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        std::memcpy(&place.sin_port, bytes.data() + size - 2, 2);
        const int server = socket(AF_INET, SOCK_STREAM, 0);
        const bool isReached = connect(server, reinterpret_cast<sockaddr*>(&place), sizeof place) == 0;
        send(client, isReached ? "\5\0\0\1\0\0\0\0\0\0" : "\5\5\0\1\0\0\0\0\0\0", 10, 0);
        std::array<pollfd, 2> both{{{client, POLLIN, 0}, {server, POLLIN, 0}}};
        while (isReached && poll(both.data(), 2, -1) > 0) {
            const int from = both[0].revents ? client : server;
            const ssize_t read = recv(from, bytes.data(), bytes.size(), 0);
            if (read <= 0) break;
            send(from == client ? server : client, bytes.data(), static_cast<std::size_t>(read), MSG_NOSIGNAL);
        }
        close(client);
        close(server);
    }
};

TEST(SocksTunnelTest, LeadsToTheServerThroughTheProxy) {
    const LocalServer server;
    const int port = std::stoi(server.Url().substr(server.Url().rfind(':') + 1));
    Proxy proxy;
    const int tunnel = OpenSocksTunnel("socks5h://127.0.0.1:" + std::to_string(proxy.Port()), "game.example", port);
    ASSERT_NE(tunnel, 0);
    std::promise<HttpAnswer> answer;
    {
        HttpTransport transport({.trusted = server.Certificate()});
        transport.Send({.url = "https://localhost:" + std::to_string(tunnel) + "/DeviceFeaturesV2/GetFeatureList"},
                       [&](HttpAnswer given) { answer.set_value(std::move(given)); });
        EXPECT_EQ(answer.get_future().get().status, 200);
    }
    EXPECT_EQ(proxy.wanted, "game.example");
}

}
}
