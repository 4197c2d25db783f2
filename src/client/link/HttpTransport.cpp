/*
 * Runs HTTP exchanges with libcurl's multi interface on one thread. The public methods wrap their
 * work in actions and post them to `Loop`, whose thread runs them between the steps of curl, so
 * that transfers and timers need no lock. `Begin` sets up a transfer; curl's callbacks then move
 * its state forward and set its deadline. Each exchange leaves through `End`, whether it is
 * finished, overdue or cancelled, and there its callback gets the answer.
 */
#include "client/link/HttpTransport.h"

#include "base/core/Log.h"
#include "client/link/SystemProxy.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <list>
#include <map>
#include <mutex>
#include <strings.h>
#include <sys/socket.h>
#include <thread>

namespace tolvex {

namespace {

using Clock = std::chrono::steady_clock;
using Moment = Clock::time_point;

Clock::duration Duration(double seconds) {
    return std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
}

Moment In(double seconds) {
    return Clock::now() + Duration(seconds);
}

// The peer is known once the connection is established; while it is pending or after it was
// refused, the call fails.
bool IsConnected(int socket) {
    sockaddr_storage server{};
    socklen_t size = sizeof server;
    return getpeername(socket, reinterpret_cast<sockaddr*>(&server), &size) == 0;
}

// The result is a view into the caller's buffer. " text/html\r\n" becomes "text/html", and the
// line that ends the headers, "\r\n", becomes empty.
std::string_view TrimmedHeader(std::string_view text) {
    while (!text.empty() && (text.front() == ' ' || text.front() == '\t'))
        text.remove_prefix(1);
    while (!text.empty() && (text.back() == '\r' || text.back() == '\n' || text.back() == ' '))
        text.remove_suffix(1);
    return text;
}

// For results that curl reports. Requests that time out or are cancelled don't come through here
// and keep the fault `None`.
HttpAnswer::Fault FaultOf(CURLcode code) {
    using enum HttpAnswer::Fault;
    switch (code) {
    case CURLE_OK:
        return None;
    case CURLE_COULDNT_RESOLVE_HOST:
        return NameResolution;
    case CURLE_COULDNT_CONNECT:
        return Connect;
    case CURLE_SEND_ERROR:
        return Send;
    case CURLE_RECV_ERROR:
        return Receive;
    case CURLE_GOT_NOTHING:
    case CURLE_PARTIAL_FILE:
        return ConnectionClosed;
    case CURLE_PEER_FAILED_VERIFICATION:
        return Trust;
    case CURLE_SSL_CONNECT_ERROR:
        return SecureChannel;
    // `OnBody` causes this by taking fewer bytes than it was given.
    case CURLE_WRITE_ERROR:
        return TooLarge;
    default:
        return Other;
    }
}

}

// The sizes are compared first, as `strncasecmp` alone would accept a longer key that starts with
// the name. The pointer leads into `headers`.
const std::string* FindHeader(const HttpHeaders& headers, std::string_view name) {
    for (const auto& [key, value] : headers)
        if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return &value;
    return nullptr;
}

namespace {

// The caller frees the list.
curl_slist* ListOf(const HttpHeaders& headers) {
    curl_slist* list = curl_slist_append(nullptr, "Expect:"); // no header that the library would add by itself
    // With a body, curl would add a form type by itself; a name with nothing after the colon
    // prevents that.
    if (!FindHeader(headers, "Content-Type")) list = curl_slist_append(list, "Content-Type:");
    for (const auto& [name, value] : headers) {
        // A line break would allow others to add headers.
        if ((name + value).find_first_of("\r\n") != std::string::npos) continue;
        // Curl takes "Name:" as an order to leave the header out, so an empty value is written as
        // "Name;". The list copies the text, so the temporary string may go.
        list = curl_slist_append(list, value.empty() ? (name + ";").c_str() : (name + ": " + value).c_str());
    }
    return list;
}

}

// Other threads may call `Post` and `NextTicket`. `Begin`, `Cancel` and `After` touch the
// transfers and timers without a lock and belong in a posted action.
class HttpTransport::Loop {
public:
    explicit Loop(Settings settings) : settings(std::move(settings)), multi(curl_multi_init()) {
        curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, static_cast<long>(this->settings.connectionsPerHost));
        // Started last, since `Run` uses the other members at once.
        thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
    }

    // The wakeup ends a wait that could last up to a second. The thread must be joined before the
    // cleanup, because on its way out `Run` still removes the open transfers from `multi`.
    ~Loop() {
        thread.request_stop();
        curl_multi_wakeup(multi);
        thread.join();
        curl_multi_cleanup(multi);
    }

    // Passes an action to the thread.
    void Post(std::function<void()> action) {
        {
            const std::scoped_lock guard(lock);
            posted.push_back(std::move(action));
        }
        // If the thread isn't waiting now, its next wait returns at once, so the action isn't left
        // lying.
        curl_multi_wakeup(multi);
    }

    // The first ticket is 1. It is drawn on the caller's thread, so that `Send` can return it
    // before the request has begun.
    Ticket NextTicket() {
        const std::scoped_lock guard(lock);
        return ++lastTicket;
    }

    void Begin(Ticket ticket, HttpRequest request, Done done);
    // Posted actions keep their order, so a cancellation posted after its request finds it in
    // `transfers`, unless it has ended.
    void Cancel(Ticket ticket) { End(ticket, HttpAnswer::Outcome::Cancelled, "The request was cancelled."); }
    void After(Moment when, std::function<void()> action) { timers.emplace(when, std::move(action)); }

private:
    // Curl keeps pointers to the transfer and its request body, so both must stay at one address
    // until `End`; the map therefore holds it by pointer.
    struct Transfer {
        Loop* loop;
        Ticket ticket;
        HttpRequest request;
        Done done;
        HttpAnswer answer;
        CURL* easy = nullptr;
        curl_slist* headers = nullptr;
        Moment began;
        std::optional<Moment> deadline;
        // The order counts, as `HasReachedServer` compares with `>=`. On an open connection,
        // `Waiting` goes straight to `Asking`.
        enum class State : std::uint8_t { Waiting, Connecting, Asking, Reading } state = State::Waiting;
        std::vector<int> sockets; // one for each address of the server that was tried
        std::uint64_t announced = 0;
        std::string refusal;

        // `End` has already taken the handle out of `multi`. The list is freed after the handle
        // that refers to it.
        ~Transfer() {
            curl_easy_cleanup(easy);
            curl_slist_free_all(headers);
        }
        // Starts the time limit: with the search for the server, not while the request is queued.
        void Connects() {
            // The lookup and each new socket report here, but the first one sets the clock. From
            // `Asking` it starts again, as curl may repeat a request on a new connection when an
            // open one turns out to be dead.
            if (state == State::Connecting || state == State::Reading) return;
            state = State::Connecting;
            began = Clock::now();
            LimitTo(request.connectLimit > 0 ? request.connectLimit : request.headerLimit, began);
        }
        void Asks() {
            const Moment now = Clock::now();
            if (state == State::Connecting)
                loop->connecting = now - began;
            else
                began = now; // on an open connection
            state = State::Asking;
            // With a header limit of 10 s, a limit for connecting and a last connection that took
            // 2 s, the deadline is 12 s from now. Without a limit for connecting, it is 10 s from
            // `began`.
            LimitTo(request.headerLimit, request.connectLimit > 0 ? now + loop->connecting : began);
        }
        void LimitTo(double seconds, Moment from) {
            deadline.reset();
            if (seconds > 0) deadline = from + Duration(seconds);
        }
        // The library only reports this when the encryption is agreed on as well.
        bool HasReachedServer() const { return state >= State::Asking || std::ranges::any_of(sockets, IsConnected); }
        // May move the deadline. With a `connectLimit` of 5 s and a socket that is connected at 5
        // s, it becomes 15 s after `began`. Past 15 s, the same calculation gives the same moment
        // again, and the transfer is overdue.
        bool IsOverdue() {
            if (!deadline || *deadline > Clock::now()) return false;
            if (state != State::Connecting || request.connectLimit <= 0 || !HasReachedServer()) return true;
            LimitTo(3 * request.connectLimit, began); // agreeing on encryption takes up to two more round trips
            return *deadline <= Clock::now();
        }
    };

    static std::size_t OnHeader(char* text, std::size_t size, std::size_t count, void* context);
    static std::size_t OnBody(char* data, std::size_t size, std::size_t count, void* context);
    static int OnLookup(void*, void*, void* context) {
        static_cast<Transfer*>(context)->Connects();
        return 0;
    }
    static int OnConnected(void* context, char*, char*, int, int) {
        static_cast<Transfer*>(context)->Asks();
        return CURL_PREREQFUNC_OK;
    }
    // Opens the socket itself to keep its number for `IsConnected`. A cached address needs no
    // lookup, so the clock may have to start here. If `socket` fails, its -1 is also curl's value
    // for a bad socket.
    static curl_socket_t OnSocket(void* context, curlsocktype, curl_sockaddr* address) {
        auto& transfer = *static_cast<Transfer*>(context);
        transfer.Connects();
        transfer.sockets.push_back(socket(address->family, address->socktype, address->protocol));
        return transfer.sockets.back();
    }

    void Run(const std::stop_token& stop);
    void RunPosted();
    void RunTimers();
    void EndOverdue();
    void EndFinished();
    int MillisecondsToWait() const;
    void End(Ticket ticket, HttpAnswer::Outcome outcome, std::string error);

    Settings settings;
    // While the thread runs, other threads may only call `curl_multi_wakeup` on it.
    CURLM* multi;
    // Guards `posted` and `lastTicket`.
    std::mutex lock;
    std::vector<std::function<void()>> posted;
    Ticket lastTicket = 0;
    // Only the thread touches these.
    std::map<Ticket, std::unique_ptr<Transfer>> transfers;
    std::multimap<Moment, std::function<void()>> timers;
    Clock::duration connecting{}; // how long the last new connection took
    std::jthread thread;
};

// Curl passes one whole line at a time, and aborts the transfer if the result isn't its full size.
std::size_t HttpTransport::Loop::OnHeader(char* text, std::size_t size, std::size_t count, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    const std::string_view line(text, size * count);
    if (line.starts_with("HTTP/")) {
        // A status line begins a new response, so the headers of an interim one, such as 103,
        // don't stay.
        transfer.answer.headers.clear();
    } else if (TrimmedHeader(line).empty()) {
        long status = 0;
        curl_easy_getinfo(transfer.easy, CURLINFO_RESPONSE_CODE, &status);
        // The end of an interim response: the real one is still to come, under the same deadline.
        if (status < 200) return line.size();
        // From here on, a failure counts as `CutShort` instead of `NoConnection`.
        transfer.state = Transfer::State::Reading;
        curl_off_t length = -1;
        curl_easy_getinfo(transfer.easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        transfer.announced = length > 0 ? static_cast<std::uint64_t>(length) : 0;
        transfer.deadline.reset();
        if (transfer.request.stallLimit > 0) transfer.deadline = In(transfer.request.stallLimit);
    } else if (const auto colon = line.find(':'); colon != std::string_view::npos) {
        transfer.answer.headers.emplace_back(line.substr(0, colon), TrimmedHeader(line.substr(colon + 1)));
    }
    return line.size();
}

std::size_t HttpTransport::Loop::OnBody(char* data, std::size_t size, std::size_t count, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    const std::size_t bytes = size * count;
    // Checked before appending, so the body never grows beyond the limit: with a maximum of 10
    // bytes and 8 received, a piece of 3 is refused.
    if (transfer.answer.body.size() + bytes > transfer.request.maximumBody) {
        transfer.refusal = "The answer is too large.";
        // Any number other than `bytes` makes curl end the transfer with `CURLE_WRITE_ERROR`.
        return 0;
    }
    transfer.answer.body.append(data, bytes);
    if (transfer.request.stallLimit > 0) transfer.deadline = In(transfer.request.stallLimit);
    if (transfer.request.progress) transfer.request.progress(transfer.answer.body.size(), transfer.announced);
    return bytes;
}

void HttpTransport::Loop::Begin(Ticket ticket, HttpRequest request, Done done) {
    auto& transfer = *(transfers[ticket] = std::make_unique<Transfer>());
    transfer.loop = this;
    transfer.ticket = ticket;
    transfer.request = std::move(request);
    transfer.done = std::move(done);
    // For requests that end while still queued; `Connects` and `Asks` set it anew, so the reported
    // seconds leave out the queue.
    transfer.began = Clock::now();
    transfer.easy = curl_easy_init();

    // `curl_easy_setopt` is variadic and converts nothing, so each value must have the exact type
    // that the option expects; hence `1L` and the casts.
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(transfer.easy, option, value); };
    set(CURLOPT_PRIVATE, &transfer);
    set(CURLOPT_URL, transfer.request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "https,http");
    set(CURLOPT_PROXY, FindProxy(transfer.request.url).c_str());
    set(CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L); // what the proxy says isn't the server's response
    set(CURLOPT_CUSTOMREQUEST, transfer.request.method.c_str());
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));
    // The request's certificates replace those of the settings. If both are empty, curl keeps its
    // defaults.
    const std::string& trusted = transfer.request.trusted.empty() ? settings.trusted : transfer.request.trusted;
    if (!trusted.empty()) {
        // Curl copies the bytes and doesn't change them, so the cast does no harm. The directory
        // is unset below, or its certificates would be trusted as well.
        curl_blob certificates{const_cast<char*>(trusted.data()), trusted.size(), CURL_BLOB_COPY};
        set(CURLOPT_CAINFO_BLOB, &certificates);
        set(CURLOPT_CAPATH, static_cast<char*>(nullptr));
    }
    // Curl doesn't copy the body, so the pointer must lead into the stored request. The explicit
    // size allows null bytes in it.
    if (transfer.request.body) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer.request.body->size()));
        set(CURLOPT_POSTFIELDS, transfer.request.body->data());
    }
    transfer.headers = ListOf(transfer.request.headers);
    set(CURLOPT_HTTPHEADER, transfer.headers);
    set(CURLOPT_HEADERFUNCTION, &OnHeader);
    set(CURLOPT_HEADERDATA, &transfer);
    set(CURLOPT_WRITEFUNCTION, &OnBody);
    set(CURLOPT_WRITEDATA, &transfer);
    set(CURLOPT_RESOLVER_START_FUNCTION, &OnLookup);
    set(CURLOPT_RESOLVER_START_DATA, &transfer);
    set(CURLOPT_PREREQFUNCTION, &OnConnected);
    set(CURLOPT_PREREQDATA, &transfer);
    set(CURLOPT_OPENSOCKETFUNCTION, &OnSocket);
    set(CURLOPT_OPENSOCKETDATA, &transfer);
    // The transfer starts at the next `curl_multi_perform`. Beyond the connections allowed per
    // host, curl queues it, and it stays `Waiting` without a deadline.
    curl_multi_add_handle(multi, transfer.easy);
}

// Posted actions come first, so that new requests start in the same round. Finished transfers are
// ended before overdue ones: an answer that is complete counts even if its deadline has just
// passed.
void HttpTransport::Loop::Run(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
        RunPosted();
        RunTimers();
        int running = 0;
        curl_multi_perform(multi, &running);
        EndFinished();
        EndOverdue();
        curl_multi_poll(multi, nullptr, 0, MillisecondsToWait(), nullptr);
    }
    // Requests posted just before the stop are begun too, so that their callbacks learn of the
    // cancellation. Remaining timers are dropped.
    RunPosted();
    while (!transfers.empty())
        Cancel(transfers.begin()->first);
}

// The actions run without the lock, because they may post others, and the mutex can't be locked
// twice by one thread. What they post runs in the next round.
void HttpTransport::Loop::RunPosted() {
    std::vector<std::function<void()>> actions;
    {
        const std::scoped_lock guard(lock);
        actions.swap(posted);
    }
    for (const auto& action : actions)
        action();
}

void HttpTransport::Loop::RunTimers() {
    while (!timers.empty() && timers.begin()->first <= Clock::now()) {
        // Taken out before it runs. A new timer that the action asks for through the transport is
        // posted first, so even a delay of 0 can't keep this loop going.
        const auto action = std::move(timers.begin()->second);
        timers.erase(timers.begin());
        action();
    }
}

// Collected first, since `End` erases from the map that is being walked through.
void HttpTransport::Loop::EndOverdue() {
    std::vector<Ticket> overdue;
    for (const auto& [ticket, transfer] : transfers)
        if (transfer->IsOverdue()) overdue.push_back(ticket);
    for (Ticket ticket : overdue)
        End(ticket, HttpAnswer::Outcome::TimedOut, "The server did not answer in time.");
}

void HttpTransport::Loop::EndFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        // Copied now, as the message is no longer valid once `End` removes the handle.
        const CURLcode result = message->data.result;
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        auto outcome = HttpAnswer::Outcome::Answered;
        if (result != CURLE_OK)
            outcome = transfer->state == Transfer::State::Reading ? HttpAnswer::Outcome::CutShort
                                                                  : HttpAnswer::Outcome::NoConnection;
        std::string error = result == CURLE_OK          ? ""
                            : transfer->refusal.empty() ? curl_easy_strerror(result)
                                                        : transfer->refusal;
        transfer->answer.fault = FaultOf(result);
        End(transfer->ticket, outcome, std::move(error));
    }
}

// Waits one second at most. Rounding up matters: for a deadline in 0.4 ms, 0 would make the loop
// spin until then, while 1 lets it sleep. A deadline in the past gives 0.
int HttpTransport::Loop::MillisecondsToWait() const {
    Moment next = In(1);
    if (!timers.empty()) next = std::min(next, timers.begin()->first);
    for (const auto& [ticket, transfer] : transfers)
        if (transfer->deadline) next = std::min(next, *transfer->deadline);
    const auto wait = std::chrono::ceil<std::chrono::milliseconds>(next - Clock::now()).count();
    return static_cast<int>(std::max<std::int64_t>(wait, 0));
}

// The entry is erased before the callback runs, and an unknown ticket is ignored, so each request
// is answered once, even if a cancellation comes late.
void HttpTransport::Loop::End(Ticket ticket, HttpAnswer::Outcome outcome, std::string error) {
    const auto found = transfers.find(ticket);
    if (found == transfers.end()) return;
    const auto transfer = std::move(found->second);
    transfers.erase(found);
    // Status and connection are read before the handle is removed, which may close the sockets.
    // Without a response, the status is 0.
    long status = 0;
    curl_easy_getinfo(transfer->easy, CURLINFO_RESPONSE_CODE, &status);
    transfer->answer.reached = transfer->HasReachedServer();
    curl_multi_remove_handle(multi, transfer->easy);

    HttpAnswer answer = std::move(transfer->answer);
    answer.outcome = outcome;
    answer.status = static_cast<int>(status);
    answer.error = std::move(error);
    answer.seconds = std::chrono::duration<double>(Clock::now() - transfer->began).count();
    // An exception that left the thread's function would end the program.
    try {
        transfer->done(std::move(answer));
    } catch (...) {
        LogCaughtError("the end of a request");
    }
}

HttpTransport::HttpTransport(Settings settings) : loop(std::make_unique<Loop>(std::move(settings))) {}
// Defined here because `unique_ptr` needs the complete `Loop` to delete it.
HttpTransport::~HttpTransport() = default;

HttpTransport::Ticket HttpTransport::Send(HttpRequest request, Done done) {
    const Ticket ticket = loop->NextTicket();
    // The plain pointer stays valid: actions run on the loop's thread, which is joined before the
    // loop is gone.
    loop->Post([loop = loop.get(), ticket, request = std::move(request), done = std::move(done)]() mutable {
        loop->Begin(ticket, std::move(request), std::move(done));
    });
    return ticket;
}

void HttpTransport::Cancel(Ticket ticket) {
    loop->Post([loop = loop.get(), ticket] { loop->Cancel(ticket); });
}

void HttpTransport::After(double seconds, std::function<void()> action) {
    // The moment is fixed by the caller, so time spent in the queue counts towards the delay.
    loop->Post([loop = loop.get(), when = In(seconds), action = std::move(action)]() mutable {
        loop->After(when, std::move(action));
    });
}

}
