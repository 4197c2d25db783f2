/*
 * Runs event connections over libwebsockets on a single thread. Connect looks up proxy and
 * addresses on a thread of its own, then posts the link to the loop, whose Begin starts an
 * attempt. The library reports progress to Handle; a failed attempt comes back through EndAttempt,
 * which tries the next address or tells the handlers that the link has ended. Other threads reach
 * the loop only through Post. Releasing the returned Connection closes the link.
 */
#include "client/link/WebSocketClient.h"

#include "base/core/Log.h"
#include "client/link/SocksTunnel.h"
#include "client/link/SystemProxy.h"

#include <libwebsockets.h>

#include <algorithm>
#include <arpa/inet.h>
#include <array>
#include <atomic>
#include <map>
#include <mutex>
#include <netdb.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <thread>

namespace tolvex {

namespace {

// 16 MiB, counted over all fragments of one message.
constexpr std::size_t LongestMessage = std::size_t{16} << 20;

struct Place {
    std::string host;
    int port = 443;
};

Place PlaceOf(std::string_view origin) {
    origin.remove_prefix(std::min(origin.size(), origin.find("://") + 3));
    const auto colon = origin.rfind(':');
    if (colon == std::string_view::npos || origin.ends_with(']')) return {std::string(origin), 443};
    return {std::string(origin.substr(0, colon)), std::atoi(std::string(origin.substr(colon + 1)).c_str())};
}

bool IsIpv6(std::string_view host) {
    return host.starts_with('[');
}

std::string WithoutBrackets(const std::string& host) {
    return IsIpv6(host) ? host.substr(1, host.size() - 2) : host;
}

bool HasCertificateFor(lws* wsi, const std::string& address) {
    // This call returns a reference of its own, which must be freed.
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(SSL_get1_peer_certificate(lws_get_ssl(wsi)),
                                                                  X509_free);
    // Only 1 means a match; the function returns 0 for a mismatch and negative numbers for errors.
    return certificate && X509_check_ip_asc(certificate.get(), address.c_str(), 0) == 1;
}

// Addresses of a host, IPv4 first; empty when it has none.
std::vector<std::string> Resolve(const std::string& host) {
    addrinfo wanted{};
    // Otherwise each address would be listed once per socket type.
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    std::vector<std::string> addresses;
    const bool isKnown = getaddrinfo(WithoutBrackets(host).c_str(), nullptr, &wanted, &found) == 0;
    // After a failure `found` holds nothing that may be freed.
    const std::unique_ptr<addrinfo, void (*)(addrinfo*)> list(isKnown ? found : nullptr, freeaddrinfo);
    // One pass per family puts IPv4 first and otherwise keeps the system's order.
    for (const int family : {AF_INET, AF_INET6})
        for (const addrinfo* entry = list.get(); entry; entry = entry->ai_next) {
            if (entry->ai_family != family) continue;
            std::array<char, INET6_ADDRSTRLEN> text{};
            getnameinfo(entry->ai_addr, entry->ai_addrlen, text.data(), text.size(), nullptr, 0, NI_NUMERICHOST);
            addresses.emplace_back(text.data());
        }
    // Some machines don't know this name, or only with the other kind of address. Requests reach them anyway.
    constexpr const char* own = "127.0.0.1";
    if (host == "localhost" && std::ranges::find(addresses, own) == addresses.end()) addresses.emplace_back(own);
    return addresses;
}

}

// Owns the library's context and the thread that serves it. The library isn't thread-safe apart
// from lws_cancel_service, so everything else that touches a connection runs on this thread, or in
// Stop once the thread has finished.
class WebSocketClient::Loop : public std::enable_shared_from_this<Loop> {
public:
    // One requested connection through all its attempts. The library keeps only a plain pointer to
    // it, so `links` must hold it until the attempt is destroyed.
    struct Link {
        Place place;
        std::string path;
        std::vector<std::pair<std::string, std::string>> headers;
        Handlers handlers;
        std::string proxy{};                  // "host:port"; empty without one
        int tunnel = 0;                       // the port that leads through a SOCKS proxy
        std::vector<std::string> addresses{}; // not tried yet; the next one is the last
        lws* wsi = nullptr;
        std::string partial;
        std::string error;
        // Set by whichever thread releases the Connection and read by the loop, hence atomic.
        std::atomic<bool> dropped{false};
        bool ended = false;

        void End(std::string reason) {
            // Several paths can lead here, but `closed` must be called only once.
            if (std::exchange(ended, true)) return;
            wsi = nullptr;
            // An exception from the handler would otherwise end the program when this runs on the
            // lookup thread.
            try {
                handlers.closed(std::move(reason));
            } catch (...) {
                LogCaughtError("the end of an event connection");
            }
        }
    };
    struct Holder final : Connection {
        Holder(std::shared_ptr<Loop> loop, std::shared_ptr<Link> link) : loop(std::move(loop)), link(std::move(link)) {}
        ~Holder() override {
            // Set before posting: a link still waiting for its name lookup has no connection to
            // close yet, and Begin ends it when it sees this.
            link->dropped = true;
            loop->Post([link = link] {
                // Runs on the loop's thread, the only one that may use `wsi`. The action holds the
                // link, which thus outlives the Holder.
                if (link->wsi) lws_set_timeout(link->wsi, PENDING_TIMEOUT_USER_OK, LWS_TO_KILL_ASYNC);
            });
        }
        std::shared_ptr<Loop> loop;
        std::shared_ptr<Link> link;
    };

    Loop(std::string trusted, int patience) : trusted(std::move(trusted)) {
        lws_set_log_level(0, nullptr);
        lws_context_creation_info info{};
        info.port = CONTEXT_PORT_NO_LISTEN;
        info.protocols = protocols.data();
        // OnEvent finds its way back to this object through the context.
        info.user = this;
        info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
        // The member, because the parameter of the same name has been moved from.
        if (!this->trusted.empty()) {
            info.options |= LWS_SERVER_OPTION_DISABLE_OS_CA_CERTS;
            info.client_ssl_ca_mem = this->trusted.data();
            info.client_ssl_ca_mem_len = static_cast<unsigned>(this->trusted.size());
        }
        // A silent peer is noticed after about 30 + 3 * 10 = 60 seconds, even if no event is due.
        info.ka_time = 30;
        info.ka_interval = 10;
        info.ka_probes = 3;
        info.timeout_secs = static_cast<unsigned>(patience);
        info.connect_timeout_secs = 8; // for each address
        context = lws_create_context(&info);
        // Started last, since the thread uses the context at once. Post wakes lws_service, which
        // otherwise sleeps until something happens on a connection.
        thread = std::jthread([this](const std::stop_token& stop) {
            while (!stop.stop_requested()) {
                RunPosted();
                lws_service(context, 0);
            }
        });
    }

    // Must not be called on the loop's own thread, which it waits for. The stop request comes
    // before the wake-up; otherwise the thread could go back to sleep without seeing it.
    void Stop() {
        thread.request_stop();
        lws_cancel_service(context);
        thread.join();
        RunPosted();
        lws_context* const ending = context;
        {
            const std::scoped_lock guard(lock);
            // From here on Post refuses actions, so links that end during the destruction report
            // their end instead of trying another address.
            context = nullptr;
        }
        // Outside the lock, because the library calls back into EndAttempt, which may lock again
        // through Post.
        lws_context_destroy(ending);
        // Links that never got a connection are told about the end here.
        for (const auto& link : links)
            link->End("The client has ended.");
        links.clear();
    }

    // False when the client has ended.
    bool Post(std::function<void()> action) {
        const std::scoped_lock guard(lock);
        // Checked under the lock, so the context can't be destroyed between this test and the
        // wake-up.
        if (!context) return false;
        posted.push_back(std::move(action));
        lws_cancel_service(context);
        return true;
    }

    void Begin(const std::shared_ptr<Link>& link) {
        if (link->dropped) return link->End("");
        // Connect has reversed the list, so the preferred address is at the back.
        const std::string address = link->addresses.back();
        link->addresses.pop_back();
        // Must precede the connect call, which can fail and report the destroyed attempt before it
        // returns.
        links.push_back(link);
        // The server's name, while `address` may be a numeric one. The port is added only if it
        // isn't 443: "a.example:8443".
        const std::string host =
            link->place.port == 443 ? link->place.host : link->place.host + ":" + std::to_string(link->place.port);
        // Otherwise the library uses `http_proxy` for every server.
        lws_set_proxy(lws_get_vhost_by_name(context, "default"), link->proxy.empty() ? ":0" : link->proxy.c_str());
        lws_client_connect_info info{};
        info.context = context;
        info.address = address.c_str();
        info.port = link->tunnel ? link->tunnel : link->place.port;
        info.path = link->path.c_str();
        info.host = host.c_str();
        info.origin = host.c_str();
        info.ssl_connection = LCCSCF_USE_SSL;
        // The library reads the name of the server up to the first colon, so Handle checks IPv6 addresses.
        if (IsIpv6(link->place.host)) info.ssl_connection |= LCCSCF_SKIP_SERVER_CERT_HOSTNAME_CHECK;
        info.protocol = nullptr;
        info.local_protocol_name = protocols[0].name;
        info.alpn = "http/1.1";
        info.userdata = link.get();
        info.pwsi = &link->wsi;
        // Set before connecting, so that a more precise error from a callback can replace it.
        link->error = "The server cannot be reached.";
        // Does nothing if the callback has already taken the link out of `links`.
        if (!lws_client_connect_via_info(&info)) EndAttempt(link.get());
    }

private:
    void RunPosted() {
        std::vector<std::function<void()>> actions;
        {
            const std::scoped_lock guard(lock);
            // Taken out under the lock but run without it, since actions may post others.
            actions.swap(posted);
        }
        for (const auto& action : actions)
            action();
    }

    // Tries the host's next address, but not at once: the library is still busy with the failed attempt.
    void EndAttempt(const Link* link) {
        const auto found = std::ranges::find(links, link, &std::shared_ptr<Link>::get);
        // Also covers a null link and an attempt that has already been handled.
        if (found == links.end()) return;
        const auto taken = std::move(*found);
        links.erase(found);
        taken->wsi = nullptr; // the library frees it now
        // An empty reason tells the handler that the end was intended.
        if (taken->addresses.empty() || !Post([this, taken] { Begin(taken); }))
            taken->End(taken->dropped ? "" : taken->error);
    }

    // Exceptions must not pass through the library's C code. They are logged, and -1 closes the
    // connection.
    static int OnEvent(lws* wsi, lws_callback_reasons reason, void* user, void* in, std::size_t size) {
        auto* loop = static_cast<Loop*>(lws_context_user(lws_get_context(wsi)));
        auto* link = static_cast<Link*>(user);
        try {
            return loop->Handle(wsi, reason, link, std::string_view(static_cast<const char*>(in), in ? size : 0), in,
                                size);
        } catch (...) {
            LogCaughtError("an event connection");
            return -1;
        }
    }

    int Handle(lws* wsi, lws_callback_reasons reason, Link* link, std::string_view data, void* in, std::size_t size) {
        switch (reason) {
        case LWS_CALLBACK_CLIENT_APPEND_HANDSHAKE_HEADER: {
            const std::string& host = link->place.host;
            // Happens before the request is sent, so its headers never reach a server with the
            // wrong certificate.
            if (IsIpv6(host) && !HasCertificateFor(wsi, WithoutBrackets(host))) return -1;
            // The library passes its write position, which each added header advances. It expects
            // names with their colon.
            auto** place = static_cast<unsigned char**>(in);
            for (const auto& [name, value] : link->headers)
                if (lws_add_http_header_by_name(wsi, reinterpret_cast<const unsigned char*>((name + ":").c_str()),
                                                reinterpret_cast<const unsigned char*>(value.data()),
                                                static_cast<int>(value.size()), place, *place + size))
                    return -1;
            return 0;
        }
        case LWS_CALLBACK_CLIENT_ESTABLISHED:
            // A connection that is lost later ends the link; the remaining addresses are only for
            // reaching the server.
            link->addresses.clear();
            link->error = "The connection was lost.";
            link->handlers.opened();
            return 0;
        case LWS_CALLBACK_CLIENT_RECEIVE:
            if (link->partial.size() + data.size() > LongestMessage) {
                link->error = "An event is too large.";
                return -1;
            }
            link->partial += data;
            // A large message arrives in several calls, both as fragments and as parts of one
            // fragment. It is passed on only when neither has more to come.
            if (lws_is_final_fragment(wsi) && lws_remaining_packet_payload(wsi) == 0)
                link->handlers.message(std::exchange(link->partial, {}));
            // The message handler may have released the Connection.
            return link->dropped ? -1 : 0;
        case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
            // Without a text from the library, the earlier one remains.
            if (!data.empty()) link->error = data;
            return 0;
        case LWS_CALLBACK_WS_PEER_INITIATED_CLOSE: {
            // The code is sent as two bytes, high byte first: 0x03 0xE8 is 1000, a normal close.
            // The casts keep bytes above 127 from turning negative. A close without a code counts
            // as normal.
            const int code = data.size() < 2
                                 ? LWS_CLOSE_STATUS_NORMAL
                                 : static_cast<unsigned char>(data[0]) << 8 | static_cast<unsigned char>(data[1]);
            link->error =
                code == LWS_CLOSE_STATUS_NORMAL ? "" : "Unexpected web socket close code " + std::to_string(code);
            return 0;
        }
        // Comes for each attempt, even if the server never answers. The library reports no error then.
        case LWS_CALLBACK_WSI_DESTROY:
            EndAttempt(link);
            return 0;
        default:
            return 0;
        }
    }

    // Static because the library keeps using the list. The empty entry marks its end.
    static constexpr std::array<lws_protocols, 2> protocols{
        {{"events", &OnEvent, 0, 65536, 0, nullptr, 0}, {nullptr, nullptr, 0, 0, 0, nullptr, 0}}};

    std::string trusted;
    lws_context* context = nullptr;
    // Guards `context` and `posted`. `links` needs no lock, as only the loop's thread uses it
    // until Stop has joined that thread.
    std::mutex lock;
    std::vector<std::function<void()>> posted;
    std::vector<std::shared_ptr<Link>> links;
    std::jthread thread;
};

WebSocketClient::WebSocketClient(std::string trusted, int patience)
    : loop(std::make_shared<Loop>(std::move(trusted), patience)) {}
WebSocketClient::~WebSocketClient() {
    // Holders and lookups may keep the loop object alive beyond this, but their posts are then
    // refused.
    loop->Stop();
}

// Returns at once, before anything is connected. The caller must keep the result, since releasing
// it closes the link. Handlers run on other threads than the caller's, normally the loop's.
std::shared_ptr<WebSocketClient::Connection>
WebSocketClient::Connect(const std::string& origin, const std::string& path,
                         std::vector<std::pair<std::string, std::string>> headers, Handlers handlers) {
    auto link = std::make_shared<Loop::Link>();
    link->place = PlaceOf(origin);
    link->path = path;
    link->headers = std::move(headers);
    link->handlers = std::move(handlers);
    // A slow name lookup must not delay the other connections.
    std::thread([loop = loop, link, origin] {
        const std::string proxy = FindProxy(origin);
        link->proxy = AddressOfHttpProxy(proxy);
        if (proxy.starts_with("socks")) link->tunnel = OpenSocksTunnel(proxy, link->place.host, link->place.port);
        // The proxy looks up the name itself; the machine may not know it.
        if (link->tunnel)
            link->addresses = {"127.0.0.1"};
        else
            link->addresses = link->proxy.empty() ? Resolve(link->place.host) : std::vector{link->place.host};
        // Begin takes addresses from the back.
        std::ranges::reverse(link->addresses);
        // Captures a plain pointer: a shared one in the loop's own queue would keep the loop alive
        // through itself.
        const bool served = loop->Post([loop = loop.get(), link] {
            if (link->addresses.empty())
                link->End("The host " + link->place.host + " is not known.");
            else
                loop->Begin(link);
        });
        // The loop will never see this link, so its end is reported from here.
        if (!served) link->End("The client has ended.");
    }).detach();
    return std::make_shared<Loop::Holder>(loop, link);
}

}
