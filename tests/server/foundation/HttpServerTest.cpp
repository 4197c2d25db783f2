// Clients that take all of the server's room, by mistake or on purpose.
#include "support/LocalServer.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <thread>

namespace tolvex::server {

// The server's only complaint would be that it can't accept a client, again and again.
TEST(HttpServerTest, FurtherClientsWaitWithoutTroublingIt) {
    constexpr int most = 100;
    testing::internal::CaptureStderr();
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    const rlimit few{.rlim_cur = most, .rlim_max = files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &few);
    LocalServer server;
    setrlimit(RLIMIT_NOFILE, &files);
    const std::string url = server.Url();
    const sockaddr_in place{.sin_family = AF_INET,
                            .sin_port = htons(static_cast<std::uint16_t>(std::stoi(url.substr(url.rfind(':') + 1)))),
                            .sin_addr = {htonl(INADDR_LOOPBACK)}};
    std::vector<int> clients;
    for (int i = 0; i < most; ++i) {
        clients.push_back(socket(AF_INET, SOCK_STREAM, 0));
        EXPECT_EQ(connect(clients.back(), reinterpret_cast<const sockaddr*>(&place), sizeof(place)), 0);
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    server.Kill();
    for (const int client : clients)
        close(client);
    EXPECT_EQ(testing::internal::GetCapturedStderr().substr(0, 200), "");
}

}
