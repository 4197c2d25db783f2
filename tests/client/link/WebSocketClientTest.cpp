/*
 * Checks that the WebSocket client reports an error when a server finishes the TLS handshake,
 * reads the request and then says nothing. The server accepts clients on its own thread, one after
 * the other, and uses the certificate of a LocalServer so that the client can verify it. It never
 * hangs up first, so the client has to end the wait.
 */
#include "client/link/WebSocketClient.h"

#include "support/LocalServer.h"

#include <arpa/inet.h>
#include <array>
#include <future>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <thread>

namespace tolvex {
namespace {

// Reads a request and never answers.
struct SilentServer {
    const LocalServer real; // for its certificate
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    // Declared last and so destroyed first: the thread is joined while the certificate folder
    // still exists.
    std::jthread thread;

    SilentServer() {
        // Without a bind, the system picks a free port here; Url() asks for it afterwards.
        listen(listener, 9);
        thread = std::jthread([this] { Serve(); });
    }
    // Wakes the blocked accept with an error, which ends Serve. A client that is still connected
    // would keep the thread in SSL_read, so clients must go before the server.
    ~SilentServer() { shutdown(listener, SHUT_RDWR); }

    std::string Url() const {
        sockaddr_in place{};
        socklen_t size = sizeof place;
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
        return "https://localhost:" + std::to_string(ntohs(place.sin_port));
    }
    void Serve() const {
        const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(SSL_CTX_new(TLS_server_method()), SSL_CTX_free);
        SSL_CTX_use_certificate_chain_file(context.get(), (real.Folder() / "certificate.pem").c_str());
        SSL_CTX_use_PrivateKey_file(context.get(), (real.Folder() / "certificate.key").c_str(), SSL_FILETYPE_PEM);
        for (int client = 0; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
            const std::unique_ptr<SSL, decltype(&SSL_free)> secure(SSL_new(context.get()), SSL_free);
            SSL_set_fd(secure.get(), client);
            std::array<char, 4096> bytes{};
            // Once the handshake is done, SSL_accept returns 1 immediately on each further pass.
            while (SSL_accept(secure.get()) == 1 && SSL_read(secure.get(), bytes.data(), bytes.size()) > 0) {
            }
        }
    }
};

TEST(WebSocketClientTest, ReportsAServerThatNeverAnswers) {
    const SilentServer server;
    std::promise<std::string> result;
    auto ended = result.get_future();
    WebSocketClient client(server.real.Certificate(), 1);
    auto connection = client.Connect(server.Url(), "/clientEvents", {},
                                     {.opened = [] {},
                                      .message = [](const std::string&) {},
                                      .closed = [&](const std::string& error) { result.set_value(error); }});
    ASSERT_EQ(ended.wait_for(std::chrono::seconds(60)), std::future_status::ready);
    EXPECT_NE(ended.get(), "");
    connection.reset(); // must not touch the connection that the library has freed
}

}
}
