/*
 * Serves HTTPS requests and WebSocket event connections through the callbacks of libwebsockets, on
 * the thread that runs the loop. A request is collected in an exchange, handed to a handler with a
 * responder, and answered in pieces whenever the connection can take more. The handler may answer
 * at once or later, because loop and responder share the exchange. Event sockets queue their
 * messages likewise, and timed actions run between two rounds of the library. Apart from stopping,
 * calls belong on the loop's thread, since the shared state has no lock.
 */
#include "server/foundation/HttpServer.h"

#include <libwebsockets.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <ctime>
#include <deque>
#include <iostream>
#include <map>
#include <memory>
#include <netdb.h>
#include <set>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

namespace tolvex::server {

namespace {

constexpr std::size_t ChunkSize = std::size_t{32} << 10;
constexpr std::size_t MaximumBody = std::size_t{4} << 20;
constexpr std::size_t MaximumOfAllBodies = std::size_t{64} << 20;
constexpr std::size_t SmallBody = std::size_t{64} << 10;     // as all actions of players; always has room
constexpr std::size_t MaximumUnread = std::size_t{16} << 20; // bytes of events that wait for one client
constexpr int OwnFiles = 50;                                 // that the server itself may have open

// The name must be in lower case and end with a colon. A missing header and an empty one both give
// an empty string. The extra byte is for the library's terminating null.
std::string CustomHeader(lws* wsi, std::string_view name) {
    const int length = lws_hdr_custom_length(wsi, name.data(), static_cast<int>(name.size()));
    if (length <= 0) return "";
    std::string value(static_cast<std::size_t>(length) + 1, '\0');
    lws_hdr_custom_copy(wsi, value.data(), length + 1, name.data(), static_cast<int>(name.size()));
    value.resize(static_cast<std::size_t>(length));
    return value;
}

std::string KnownHeader(lws* wsi, lws_token_indexes token) {
    const int length = lws_hdr_total_length(wsi, token);
    if (length <= 0) return "";
    std::string value(static_cast<std::size_t>(length) + 1, '\0');
    lws_hdr_copy(wsi, value.data(), length + 1, token);
    value.resize(static_cast<std::size_t>(length));
    return value;
}

std::string HttpDate() {
    const std::time_t now = std::time(nullptr);
    std::tm utc{};
    gmtime_r(&now, &utc);
    std::array<char, 64> text{};
    std::strftime(text.data(), text.size(), "%a, %d %b %Y %H:%M:%S GMT", &utc);
    return text.data();
}

// The library doesn't report an address that doesn't belong to this machine.
void CheckAddress(const std::string& address) {
    // Tries to bind a socket of its own to the address. Host names are refused without a lookup,
    // and port 0 avoids ports in use.
    addrinfo hints{};
    hints.ai_flags = AI_NUMERICHOST | AI_PASSIVE;
    hints.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    const int unknown = getaddrinfo(address.c_str(), "0", &hints, &found);
    const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> place(found, freeaddrinfo);
    const int probe = unknown ? -1 : socket(place->ai_family, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const bool isHere = probe >= 0 && bind(probe, place->ai_addr, place->ai_addrlen) == 0;
    if (probe >= 0) close(probe);
    if (!isHere) throw std::runtime_error("This machine does not have the address " + address + ".");
}

std::string AddressOf(lws* wsi) {
    std::array<char, 64> text{};
    lws_get_peer_simple(wsi, text.data(), text.size());
    return text.data();
}

}

// Owned jointly by the loop and the responders. It can outlive the connection, so a late answer
// finds a null `wsi` instead of a dangling one.
struct Responder::Exchange {
    lws* wsi = nullptr; // null once the client has left
    Request request;
    Answer answer;
    std::size_t sent = 0;
    bool answered = false;
    bool headersSent = false;
    bool close = false;
};

// Stores the answer and asks for a writable callback, in which Write sends it. Only the first
// answer or Close counts.
void Responder::operator()(Answer answer) const {
    if (!exchange->wsi || exchange->answered) return;
    exchange->answered = true;
    exchange->answer = std::move(answer);
    lws_callback_on_writable(exchange->wsi);
}

void Responder::Close() const {
    if (!exchange->wsi || exchange->answered) return;
    exchange->answered = exchange->close = true;
    lws_callback_on_writable(exchange->wsi);
}

class HttpServer::Loop {
public:
    Loop(int port, const std::filesystem::path& certificate, const std::filesystem::path& key, Handlers handlers,
         const std::string& address)
        : handlers(std::move(handlers)) {
        CheckAddress(address);
        lws_set_log_level(LLL_ERR, [](int, const char* line) { std::cerr << line; });
        lws_context_creation_info info{};
        info.port = port; // 0 lets the system choose one
        info.iface = address.c_str();
        info.protocols = protocols.data();
        info.user = this;
        // Without the last flag, the library creates a context even if the port is taken, and the
        // check below would miss that.
        info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT | LWS_SERVER_OPTION_DISABLE_OS_CA_CERTS |
                       LWS_SERVER_OPTION_FAIL_UPON_UNABLE_TO_BIND;
        // With IPv6 enabled, the library mistakes an IPv4 address for an interface name, and listens on all interfaces.
        if (address.find(':') == std::string::npos) info.options |= LWS_SERVER_OPTION_DISABLE_IPV6;
        info.ssl_cert_filepath = certificate.c_str();
        info.ssl_private_key_filepath = key.c_str();
        // HTTP/2 isn't offered, so a connection carries one exchange at a time, as `exchanges`
        // assumes.
        info.alpn = "http/1.1";
        info.max_http_header_data = 16384;
        info.keepalive_timeout = 60;
        info.timeout_secs = 60;
        // TCP probes find clients that vanished silently: 30 seconds of silence, then three probes
        // 10 seconds apart, so about a minute.
        info.ka_time = 30;
        info.ka_interval = 10;
        info.ka_probes = 3;
        // Further clients wait until another one leaves. Without this, accepting them would fail again and again.
        info.simultaneous_ssl_restriction = static_cast<int>(sysconf(_SC_OPEN_MAX)) - OwnFiles;
        context = lws_create_context(&info);
        if (!context)
            throw std::runtime_error("The server cannot listen on " + address + ", port " + std::to_string(port) + ".");
    }
    // The timers are linked into the context and must leave it first. Destroying the context still
    // calls OnEvent for open connections, and through it `closed`, so what the handlers use must
    // exist until then.
    ~Loop() {
        for (const auto& timer : timers)
            lws_sul_cancel(&timer->sul);
        lws_context_destroy(context);
    }

    void Run() {
        while (!stopping) {
            lws_service(context, 0);
            const auto due = std::exchange(dueActions, {});
            for (const auto& action : due)
                action();
        }
    }
    // The flag must be set before the wake-up; otherwise Run could wake, see no reason to stop and
    // sleep again.
    void Stop() {
        stopping = true;
        lws_cancel_service(context);
    }
    int Port() const { return lws_get_vhost_listen_port(lws_get_vhost_by_name(context, "default")); }

    // The library keeps a pointer to `sul`, so each timer has its own place on the heap until it
    // has fired. Half a second becomes 500,001 microseconds; the added one keeps a delay of 0
    // above zero.
    void After(double seconds, std::function<void()> action) {
        const auto& timer = *timers.insert(std::make_unique<Timer>(Timer{{}, this, std::move(action)})).first;
        lws_sul_schedule(context, 0, &timer->sul, &OnTimer, static_cast<lws_usec_t>(seconds * LWS_US_PER_SEC) + 1);
    }

private:
    // `sul` must stay the first member: OnTimer gets its address and casts it to the whole timer.
    struct Timer {
        lws_sorted_usec_list_t sul;
        Loop* loop;
        std::function<void()> action;
    };
    struct Socket final : EventSocket {
        lws* wsi = nullptr;
        std::deque<std::string> waiting;
        std::size_t waitingBytes = 0;

        // A client that doesn't read loses its connection before it fills the server's memory.
        void Send(std::string message) override {
            if (!wsi) return;
            waitingBytes += message.size();
            if (waitingBytes > MaximumUnread) return Close();
            waiting.push_back(std::move(message));
            lws_callback_on_writable(wsi);
        }
        // The connection is closed later, from the loop, so a caller that is going through its
        // sockets doesn't lose one meanwhile.
        void Close() override {
            if (wsi) lws_set_timeout(wsi, PENDING_TIMEOUT_CLOSE_SEND, LWS_TO_KILL_ASYNC);
        }
    };

    // Runs inside the library, so it only moves the action to `dueActions`. The wake-up makes
    // lws_service return, so that Run carries it out soon.
    static void OnTimer(lws_sorted_usec_list_t* sul) {
        auto* const timer = reinterpret_cast<Timer*>(sul);
        Loop* const loop = timer->loop;
        loop->dueActions.push_back(std::move(timer->action));
        std::erase_if(loop->timers, [&](const auto& one) { return one.get() == timer; });
        lws_cancel_service(loop->context);
    }

    // Exceptions must not pass through the library's C code. They are logged, and -1 closes the
    // connection.
    static int OnEvent(lws* wsi, lws_callback_reasons reason, void*, void* in, std::size_t size) {
        auto* loop = static_cast<Loop*>(lws_context_user(lws_get_context(wsi)));
        try {
            return loop->Handle(wsi, reason, std::string_view(static_cast<const char*>(in), in ? size : 0));
        } catch (const std::exception& error) {
            std::cerr << "The server could not handle a request: " << error.what() << '\n';
            return -1;
        }
    }

    int Handle(lws* wsi, lws_callback_reasons reason, std::string_view data) {
        switch (reason) {
        case LWS_CALLBACK_HTTP:
            return BeginRequest(wsi, data);
        case LWS_CALLBACK_HTTP_BODY: {
            const auto found = exchanges.find(wsi);
            if (found == exchanges.end()) return -1;
            std::string& body = found->second->request.body;
            const std::size_t size = body.size() + data.size();
            // Checked before the piece is stored. If 64 MiB are held already, a body of 60 KiB
            // still gets in, but one of 100 KiB is cut off once it grows beyond 64 KiB.
            if (size > MaximumBody || (size > SmallBody && bytesOfBodies + data.size() > MaximumOfAllBodies)) return -1;
            body += data;
            bytesOfBodies += data.size();
            return 0;
        }
        case LWS_CALLBACK_HTTP_BODY_COMPLETION:
            return HandOver(wsi);
        case LWS_CALLBACK_HTTP_WRITEABLE:
            return Write(wsi);
        case LWS_CALLBACK_CLOSED_HTTP:
            Leave(wsi);
            return 0;
        // The headers can be read during the handshake, so `authdata` is taken here. The handler
        // hears of the socket once the connection is established.
        case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: {
            if (KnownHeader(wsi, WSI_TOKEN_GET_URI) != "/clientEvents") return -1;
            auto socket = std::make_shared<Socket>();
            socket->wsi = wsi;
            socket->authdata = CustomHeader(wsi, "authdata:");
            sockets[wsi] = std::move(socket);
            return 0;
        }
        case LWS_CALLBACK_ESTABLISHED:
            if (const auto found = sockets.find(wsi); found != sockets.end()) handlers.opened(found->second);
            return 0;
        case LWS_CALLBACK_SERVER_WRITEABLE:
            return WriteMessage(wsi);
        case LWS_CALLBACK_CLOSED:
            if (const auto found = sockets.find(wsi); found != sockets.end()) {
                // Keeps the socket alive after the erase. Its `wsi` is cleared before the handler
                // runs, so a message sent from there goes nowhere.
                const auto socket = found->second;
                sockets.erase(found);
                socket->wsi = nullptr;
                handlers.closed(socket);
            }
            return 0;
        // Also covers connections that end without a closing event, such as an unfinished
        // handshake, for which neither `opened` nor `closed` is called. After a normal close, both
        // steps find nothing.
        case LWS_CALLBACK_WSI_DESTROY:
            Leave(wsi);
            sockets.erase(wsi);
            return 0;
        default:
            return 0;
        }
    }

    int BeginRequest(lws* wsi, std::string_view path) {
        Leave(wsi);
        auto exchange = std::make_shared<Responder::Exchange>();
        exchange->wsi = wsi;
        Request& request = exchange->request;
        request.path = path;
        request.method = lws_hdr_total_length(wsi, WSI_TOKEN_POST_URI) > 0 ? "POST" : "GET";
        request.query = KnownHeader(wsi, WSI_TOKEN_HTTP_URI_ARGS);
        request.acceptEncoding = KnownHeader(wsi, WSI_TOKEN_HTTP_ACCEPT_ENCODING);
        request.authdata = CustomHeader(wsi, "authdata:");
        request.requestId = CustomHeader(wsi, "request-id:");
        request.triesAgain = !CustomHeader(wsi, "tried-again:").empty();
        request.clientVersion = CustomHeader(wsi, "clientversion:");
        request.client = AddressOf(wsi);
        const std::string length = KnownHeader(wsi, WSI_TOKEN_HTTP_CONTENT_LENGTH);
        exchanges[wsi] = exchange;
        // HandOver looks the exchange up, so it must be registered by now. A POST with a length
        // above 0 waits for its body; other requests are handed over at once.
        return request.method == "POST" && length != "0" && !length.empty() ? 0 : HandOver(wsi);
    }

    // The request stays valid as long as the handler keeps a copy of the responder. Returning 0
    // leaves the connection open until the answer comes.
    int HandOver(lws* wsi) {
        const auto found = exchanges.find(wsi);
        if (found == exchanges.end()) return -1;
        Responder responder;
        responder.exchange = found->second;
        handlers.request(found->second->request, responder);
        return 0;
    }

    // The library needs LWS_PRE free bytes before the text. Headers that don't fit the buffer give
    // a nonzero result, and Write closes the connection. The announced length is that of the whole
    // body, so a client can tell when `sentPart` cut it short.
    int WriteHeaders(lws* wsi, Responder::Exchange& exchange) {
        std::array<unsigned char, 8192> buffer;
        unsigned char* place = buffer.data() + LWS_PRE;
        unsigned char* const begin = place;
        unsigned char* const end = buffer.data() + buffer.size();
        const Answer& answer = exchange.answer;
        if (lws_add_http_common_headers(wsi, static_cast<unsigned>(answer.status), answer.contentType.c_str(),
                                        answer.body.size(), &place, end))
            return -1;
        const auto add = [&](std::string name, const std::string& value) {
            name += ":";
            return lws_add_http_header_by_name(wsi, reinterpret_cast<const unsigned char*>(name.c_str()),
                                               reinterpret_cast<const unsigned char*>(value.data()),
                                               static_cast<int>(value.size()), &place, end);
        };
        if (add("Date", HttpDate())) return -1;
        for (const auto& [name, value] : answer.headers)
            if (add(name, value)) return -1;
        return lws_finalize_write_http_header(wsi, begin, &place, end);
    }

    // Makes at most one write for each writable callback: first the headers, then chunk after
    // chunk. Before there is an answer, it does nothing.
    int Write(lws* wsi) {
        const auto found = exchanges.find(wsi);
        if (found == exchanges.end() || !found->second->answered) return 0;
        Responder::Exchange& exchange = *found->second;
        if (exchange.close) return -1;
        if (!exchange.headersSent) {
            if (WriteHeaders(wsi, exchange)) return -1;
            exchange.headersSent = true;
            if (!exchange.answer.body.empty()) {
                lws_callback_on_writable(wsi);
                return 0;
            }
        }
        const std::string& body = exchange.answer.body;
        // With 100,000 bytes and a `sentPart` of 0.5, the limit is 50,000: chunks of 32,768 and
        // 17,232 bytes go out, and the next call cuts the connection.
        const auto limit =
            static_cast<std::size_t>(static_cast<double>(body.size()) * std::clamp(exchange.answer.sentPart, 0.0, 1.0));
        if (!body.empty()) {
            if (exchange.sent >= limit && limit < body.size()) return -1;
            const std::size_t size = std::min(ChunkSize, limit - exchange.sent);
            std::vector<unsigned char> chunk(LWS_PRE + size);
            std::copy_n(body.data() + exchange.sent, size, chunk.data() + LWS_PRE);
            exchange.sent += size;
            // Compared with the whole body, not the limit, so that a response cut short is not
            // marked as complete.
            const bool last = exchange.sent == body.size();
            if (lws_write(wsi, chunk.data() + LWS_PRE, size, last ? LWS_WRITE_HTTP_FINAL : LWS_WRITE_HTTP) <
                static_cast<int>(size))
                return -1;
            if (!last) {
                lws_callback_on_writable(wsi);
                return 0;
            }
        }
        // Frees the connection's place for its next request. `exchange` and `body` may dangle from
        // here on.
        Leave(wsi);
        return lws_http_transaction_completed(wsi) ? -1 : 0;
    }

    // Sends one message and asks for another callback; the call that finds the queue empty ends
    // the chain.
    int WriteMessage(lws* wsi) {
        const auto found = sockets.find(wsi);
        if (found == sockets.end()) return 0;
        Socket& socket = *found->second;
        if (socket.waiting.empty()) return 0;
        const std::string message = std::move(socket.waiting.front());
        socket.waiting.pop_front();
        socket.waitingBytes -= message.size();
        std::vector<unsigned char> bytes(LWS_PRE + message.size());
        std::ranges::copy(message, bytes.data() + LWS_PRE);
        if (lws_write(wsi, bytes.data() + LWS_PRE, message.size(), LWS_WRITE_BINARY) < static_cast<int>(message.size()))
            return -1;
        lws_callback_on_writable(wsi);
        return 0;
    }

    // May be called repeatedly. The body is subtracted with its present size, so it must not
    // change after it was received.
    void Leave(lws* wsi) {
        const auto found = exchanges.find(wsi);
        if (found == exchanges.end()) return;
        found->second->wsi = nullptr;
        bytesOfBodies -= found->second->request.body.size();
        exchanges.erase(found);
    }

    // The library keeps a pointer to this table, whose empty entry marks the end. The first
    // protocol also gets the plain HTTP requests.
    static constexpr std::array<lws_protocols, 2> protocols{
        {{"hollowgrip", &OnEvent, 0, 65536, 0, nullptr, 0}, {nullptr, nullptr, 0, 0, 0, nullptr, 0}}};

    Handlers handlers;
    lws_context* context = nullptr;
    std::atomic<bool> stopping{false};
    std::map<lws*, std::shared_ptr<Responder::Exchange>> exchanges;
    std::size_t bytesOfBodies = 0; // of all `exchanges`
    std::map<lws*, std::shared_ptr<Socket>> sockets;
    std::vector<std::function<void()>> dueActions;
    std::set<std::unique_ptr<Timer>> timers; // not run yet
};

// The port is open when the constructor returns, so Port works before Run. Throws if the address
// or port can't be used.
HttpServer::HttpServer(int port, const std::filesystem::path& certificate, const std::filesystem::path& key,
                       Handlers handlers, const std::string& address)
    : loop(std::make_unique<Loop>(port, certificate, key, std::move(handlers), address)) {}
HttpServer::~HttpServer() = default;

int HttpServer::Port() const {
    return loop->Port();
}
void HttpServer::Run() {
    loop->Run();
}
void HttpServer::Stop() {
    loop->Stop();
}
void HttpServer::After(double seconds, std::function<void()> action) {
    loop->After(seconds, std::move(action));
}

}
