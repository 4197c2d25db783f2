// Clients that take all of the server's room, by mistake or on purpose.
#include "server/foundation/HttpServer.h"

#include "server/foundation/Certificate.h"
#include "support/LocalServer.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <openssl/ssl.h>
#include <semaphore>
#include <sys/resource.h>
#include <sys/socket.h>
#include <thread>

namespace tolvex::server {

namespace {

// A blocking TLS client. The constructor connects and sends a whole request, and Answer then waits
// for the response, so a client that is merely kept holds its connection open.
class Client {
public:
    Client(int port, std::size_t bodySize) {
        BIO_set_conn_hostname(bio.get(), ("127.0.0.1:" + std::to_string(port)).c_str());
        const std::string request =
            "POST / HTTP/1.1\r\nHost: localhost\r\nContent-Length: " + std::to_string(bodySize) + "\r\n\r\n" +
            std::string(bodySize, 'x');
        BIO_write(bio.get(), request.data(), static_cast<int>(request.size()));
    }
    std::string Answer() {
        std::string text(1000, '\0');
        // BIO_read returns 0 or less if the connection is closed or fails; the answer is then
        // empty and matches no status line.
        text.resize(static_cast<std::size_t>(std::max(0, BIO_read(bio.get(), text.data(), 1000))));
        return text;
    }

private:
    // Declared before `bio`, which is made from it.
    std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context{SSL_CTX_new(TLS_client_method()), &SSL_CTX_free};
    std::unique_ptr<BIO, decltype(&BIO_free_all)> bio{BIO_new_ssl_connect(context.get()), &BIO_free_all};
};

}

TEST(HttpServerTest, AnswersPlayersWhileOthersFillItWithUploads) {
    constexpr std::size_t longest = std::size_t{4} << 20;
    const TempFolder folder;
    EnsureCertificate(folder / "certificate", folder / "key", HttpServer::ThisMachine);
    std::counting_semaphore<> uploads{0};
    HttpServer server(0, folder / "certificate", folder / "key",
                      {.request = [&](const Request& request, const Responder& respond) {
                          // Uploads of the full 4 MiB are counted but get no response, so 16 of
                          // them keep 64 MiB of bodies in open requests. Other sizes are answered
                          // at once.
                          request.body.size() == longest ? uploads.release() : respond({.status = 200});
                      }});
    // At the end of the test the thread's destructor requests a stop, which makes Run return, and
    // then joins. It is declared after the server so that this happens while the server still
    // exists.
    const std::jthread thread([&](const std::stop_token& end) {
        const std::stop_callback stop(end, [&] { server.Stop(); });
        server.Run();
    });
    std::vector<Client> others;
    for (int i = 0; i < 16; ++i) {
        others.emplace_back(server.Port(), longest);
        // Waits until the handler has the whole body, so that the uploads really are in place
        // before the small request.
        ASSERT_TRUE(uploads.try_acquire_for(std::chrono::seconds(20)));
    }
    EXPECT_TRUE(Client(server.Port(), 1000).Answer().starts_with("HTTP/1.1 200"));
}

// The server's only complaint would be that it can't accept a client, again and again.
TEST(HttpServerTest, FurtherClientsWaitWithoutTroublingIt) {
    constexpr int most = 100;
    testing::internal::CaptureStderr();
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // Only the soft limit is lowered, since a process may raise that again up to the hard one. It
    // holds while the server starts; the test needs the old limit for its own hundred sockets.
    const rlimit few{.rlim_cur = most, .rlim_max = files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &few);
    LocalServer server;
    setrlimit(RLIMIT_NOFILE, &files);
    const std::string url = server.Url();
    const sockaddr_in place{.sin_family = AF_INET,
                            .sin_port = htons(static_cast<std::uint16_t>(std::stoi(url.substr(url.rfind(':') + 1)))),
                            .sin_addr = {htonl(INADDR_LOOPBACK)}};
    std::vector<int> clients;
    // With standard streams and a listening socket open as well, a server with 100 descriptors
    // can't accept 100 clients. They can still connect, because the kernel completes connections
    // that wait in the queue.
    for (int i = 0; i < most; ++i) {
        clients.push_back(socket(AF_INET, SOCK_STREAM, 0));
        EXPECT_EQ(connect(clients.back(), reinterpret_cast<const sockaddr*>(&place), sizeof(place)), 0);
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    server.Kill();
    for (const int client : clients)
        close(client);
    // Shortened, so that a flood of complaints doesn't fill the test's output.
    EXPECT_EQ(testing::internal::GetCapturedStderr().substr(0, 200), "");
}

}
