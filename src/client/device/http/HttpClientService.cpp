/*
 * Queues HTTP requests, runs at most four at once and reports their results through callbacks.
 * ProcessRequest joins a call to an equal request or adds a new one, RunWaitingTasks picks the
 * most urgent, and StartDownload hands them to the transport. The answer returns through the main
 * thread to HandleAnswer, which finishes the request or sends it on to a redirect's target.
 * Finishing takes the request off the shared list, runs its callbacks and fills the free slot;
 * that list alone tells how many slots are in use.
 */
#include "client/device/http/HttpClientService.h"

#include "base/core/Awaited.h"
#include "base/core/Compression.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "client/foundation/VekServiceRegistar.h"

#include <algorithm>
#include <cstdio>

namespace tolvex {

OFFER_SERVICE(IHttpService, HttpClientService);

namespace {

// Limits all running requests together and also the connections to one host, so the four may all
// go to the same host.
constexpr std::size_t MaximumRunning = 4;
// Counts the first URL too, so a request follows at most 49 redirects.
constexpr std::size_t MaximumAddresses = 50;
constexpr auto ProgressInterval = std::chrono::milliseconds(16);

using Clock = std::chrono::steady_clock;

// Accepts only a lower-case scheme with something after it and no blank or line break anywhere.
// HostOf and Resolve rely on this check, since they search for "://" without testing the result.
bool IsAbsolute(std::string_view url) {
    for (std::string_view scheme : {"https://", "http://"})
        if (url.starts_with(scheme) && url.size() > scheme.size() &&
            url.find_first_of(" \r\n\t") == std::string_view::npos)
            return true;
    return false;
}

// Changes "content-type" to "Content-Type", since servers use any letter case.
std::string UsualCapitals(std::string name) {
    bool first = true;
    for (char& c : name) {
        c = static_cast<char>(first ? std::toupper(static_cast<unsigned char>(c))
                                    : std::tolower(static_cast<unsigned char>(c)));
        // The letter after a hyphen starts a new word.
        first = c == '-';
    }
    return name == "Etag" ? "ETag" : name;
}

// Including scheme and port.
std::string_view HostOf(std::string_view url) {
    // The search starts behind "://", so that the slashes of the scheme don't end the host.
    return url.substr(0, url.find_first_of("/?#", url.find("://") + 3));
}

// Turns a redirect's location into a full URL. With a base path of "/a/b?c=/d", the location "e"
// gives "/a/e" and "/e" gives "/e", both on the same host. The base must be absolute.
std::string Resolve(const std::string& base, const std::string& location) {
    if (IsAbsolute(location)) return location;
    const auto host = base.find("://") + 3;
    const auto path = std::min(base.find('/', host), base.size());
    // Only the scheme is kept here, as the location brings its own host. This must be tested
    // before the single slash, which would match as well.
    if (location.starts_with("//")) return base.substr(0, host - 2) + location;
    if (location.starts_with("/")) return base.substr(0, path) + location;
    // Searching backwards from the question mark keeps slashes within the query from counting as
    // folders. If the URL has no path, the slash found belongs to "://" and lies before path, so
    // the host gets a "/" of its own.
    const auto folder = base.rfind('/', base.find('?'));
    return (folder == std::string::npos || folder < path ? base.substr(0, path) + "/" : base.substr(0, folder + 1)) +
           location;
}

// The outcome is looked at first: a timeout or a cancellation is reported as such, whatever fault
// comes with it. Faults without a code of their own become UnknownError.
HttpFailCode FailCodeOf(const HttpAnswer& answer) {
    switch (answer.outcome) {
    case HttpAnswer::Outcome::TimedOut:
        return HttpFailCode::Timeout;
    case HttpAnswer::Outcome::Cancelled:
        return HttpFailCode::Canceled;
    default:
        break;
    }
    switch (answer.fault) {
    case HttpAnswer::Fault::NameResolution:
        return HttpFailCode::DNSError;
    case HttpAnswer::Fault::Connect:
        return HttpFailCode::ConnectFailure;
    case HttpAnswer::Fault::Send:
        return HttpFailCode::SendFailure;
    case HttpAnswer::Fault::Receive:
        return HttpFailCode::ReceiveFailure;
    case HttpAnswer::Fault::ConnectionClosed:
        return HttpFailCode::ConnectionClosed;
    case HttpAnswer::Fault::Trust:
        return HttpFailCode::TrustFailure;
    case HttpAnswer::Fault::SecureChannel:
        return HttpFailCode::SecureChannelFailure;
    case HttpAnswer::Fault::TooLarge:
        return HttpFailCode::MessageLengthLimitExceeded;
    default:
        return HttpFailCode::UnknownError;
    }
}

template<class... A>
void AddOnce(Event<A...>& event, const Delegate<A...>& callback) {
    // Removing the callback first leaves a single entry if it was already there, so a caller that
    // repeats its request isn't told twice.
    event -= callback;
    event += callback;
}

}

// One transfer together with the callbacks of all the calls that share it. Lambdas under way hold
// it by shared pointer, so it outlives its removal from the list.
struct HttpClientService::Request {
    // Stays the URL of the call even after redirects, so Cancel, UpdatePriority and FindEqual
    // still find the request by it.
    std::string url;
    Method method;
    std::map<std::string, std::string> headers;
    std::string contentType;
    std::optional<std::string> body;
    int priority;
    float timeout;

    Event<const HttpSuccessfulResponse&> onSuccess;
    Event<const HttpFailedResponse&> onFail;
    Event<const HttpRequestProgress&> onProgress;

    bool running = false;
    bool cancelled = false; // while running: it only waits for the end
    // Belongs to the latest transfer; each redirect replaces it.
    HttpTransport::Ticket ticket = 0;
    std::vector<std::string> addresses; // all URLs that it was sent to
    // Data of the running transfer; only the transport's thread accesses it then.
    Clock::time_point reported;
    // 0 means that this transfer has no earlier report to compute a rate from.
    std::uint64_t reportedBytes = 0;
};

HttpClientService::HttpClientService(DeploymentSettings deployment)
    : deployment(std::move(deployment)),
      transport(std::make_unique<HttpTransport>(
          HttpTransport::Settings{.connectionsPerHost = static_cast<int>(MaximumRunning)})) {}

HttpClientService::~HttpClientService() {
    // Runs while the list and the transport still exist, since members are destroyed only after
    // the destructor's body.
    EndLife();
}

void HttpClientService::Get(HttpCall call) {
    ProcessRequest(std::move(call), Method::GET, "", std::nullopt);
}
void HttpClientService::PostNoData(HttpCall call) {
    ProcessRequest(std::move(call), Method::POST, "", std::nullopt);
}
void HttpClientService::PostString(HttpCall call, MimeType mimeType, std::string text) {
    Post(std::move(call), mimeType, std::move(text));
}
void HttpClientService::PostBinary(HttpCall call, MimeType mimeType, std::string data) {
    Post(std::move(call), mimeType, std::move(data));
}

// An unsupported type fails within this call. Such a request never enters the list, so there is no
// slot to free.
void HttpClientService::Post(HttpCall call, MimeType mimeType, std::string body) {
    const std::string_view contentType = ContentTypeOf(mimeType);
    if (!contentType.empty())
        return ProcessRequest(std::move(call), Method::POST, std::string(contentType), std::move(body));
    Log::e("Unable to process request as the mimetype is not supported", LogGroup::Http);
    call.onFail({.failCode = HttpFailCode::InvalidArguments, .location = call.url});
}

void HttpClientService::ProcessRequest(HttpCall call, Method method, std::string contentType,
                                       std::optional<std::string> body) {
    if (!IsAbsolute(call.url)) {
        Log::e("Unable to process request as the URL is malformed", LogGroup::Http);
        return call.onFail({.failCode = HttpFailCode::InvalidArguments, .location = call.url});
    }
    auto request = std::make_shared<Request>();
    request->url = std::move(call.url);
    request->method = method;
    request->headers = std::move(call.headers);
    request->contentType = std::move(contentType);
    request->body = std::move(body);
    request->timeout = call.timeout;
    // When a call joins an equal request, its own headers and timeout are dropped and those of the
    // held request stay in force.
    if (const auto equal = FindEqual(*request))
        request = equal;
    else
        requests.push_back(request);
    // The latest call decides, even if it lowers the priority that an earlier one asked for.
    request->priority = call.priority;
    AddOnce(request->onSuccess, call.onSuccess);
    AddOnce(request->onFail, call.onFail);
    AddOnce(request->onProgress, call.onProgress);
    // If a slot is free, the request may start right here; otherwise it waits until another one
    // ends.
    RunWaitingTasks();
}

// Returns null if there is no request to share. A call without headers accepts a request with any
// headers, but a call with headers needs exactly the same ones. Cancelled requests are left out,
// because they can only end in failure.
HttpClientService::RequestPointer HttpClientService::FindEqual(const Request& wanted) const {
    const auto equal = [&](const RequestPointer& held) {
        return !held->cancelled && held->url == wanted.url && held->method == wanted.method &&
               held->contentType == wanted.contentType && held->body == wanted.body &&
               (wanted.headers.empty() || held->headers == wanted.headers);
    };
    const auto found = std::ranges::find_if(requests, equal);
    return found == requests.end() ? nullptr : *found;
}

// Nothing needs to be sorted here, as RunWaitingTasks orders the waiting requests anew each time
// it runs.
void HttpClientService::UpdatePriority(const std::string& url, Method method, int priority) {
    for (const auto& request : requests)
        if (request->url == url && request->method == method) request->priority = priority;
}

void HttpClientService::Cancel(const std::string& url, Method method) {
    // Works on a copy, because failing a request erases it from the list and its callbacks may add
    // others.
    for (const auto& request : std::vector(requests)) {
        if (request->url != url || request->method != method) continue;
        if (request->running) {
            // A running request keeps its slot and its place in the list until the transport
            // answers. HandleAnswer then reports Canceled, whereas a waiting request fails at once
            // with ClientCanceled.
            request->cancelled = true;
            transport->Cancel(request->ticket);
        } else {
            HandleFailedRequest(request, {.failCode = HttpFailCode::ClientCanceled,
                                          .location = url,
                                          .message = "Request canceled manually from client"});
        }
    }
}

void HttpClientService::CancelAll() {
    // The copy is needed for the same reason as in Cancel, which changes the list while this loop
    // runs.
    for (const auto& request : std::vector(requests))
        Cancel(request->url, request->method);
}

void HttpClientService::RunWaitingTasks() {
    std::vector<RequestPointer> waiting;
    for (const auto& request : requests)
        if (!request->running) waiting.push_back(request);
    // Cancelled requests whose answer is still due count as running.
    const std::size_t running = requests.size() - waiting.size();
    // The stable sort keeps requests of equal priority in order of arrival.
    std::ranges::stable_sort(waiting, std::greater(), [](const auto& request) { return request->priority; });
    // With 3 running and 5 waiting, one is started. The inner minimum keeps the unsigned
    // subtraction from wrapping around.
    waiting.resize(std::min(waiting.size(), MaximumRunning - std::min(running, MaximumRunning)));
    for (const auto& request : waiting)
        StartDownload(request, request->url);
}

// Sends the request to the given URL, both at first and for each redirect. A redirected request is
// still marked as running and so keeps its slot.
void HttpClientService::StartDownload(const RequestPointer& request, const std::string& url) {
    request->running = true;
    request->reported = {};
    request->reportedBytes = 0;
    // The last entry is thus the URL in use, which answers report as their location and redirects
    // are resolved against.
    request->addresses.push_back(url);
    HttpRequest sent;
    sent.method = request->method == Method::POST ? "POST" : "GET";
    sent.url = url;
    // The deployment's own trust settings apply only to origins it knows. As this is decided for
    // each URL, a redirect elsewhere doesn't carry them along.
    if (deployment.IsKnown(OriginOf(url))) sent.trusted = deployment.Settings().trusted;
    sent.headers.assign(request->headers.begin(), request->headers.end());
    // HandleSuccesfulResponse unpacks the body according to the header that the server sends back.
    sent.headers.emplace_back("Accept-Encoding", "gzip");
    if (!request->contentType.empty()) sent.headers.emplace_back("Content-Type", request->contentType);
    // A POST always gets a body, if need be an empty one; a GET never does.
    sent.body = request->method == Method::POST ? std::optional(request->body.value_or("")) : std::nullopt;
    sent.headerLimit = request->timeout;
    const Ref<HttpClientService> self = this;
    // Called on the transport's thread, unlike the handling of the answer below.
    sent.progress = [this, self, request](std::uint64_t received, std::uint64_t total) {
        if (self) HandleProgressCallback(request, received, total);
    };
    request->ticket = transport->Send(std::move(sent), [self, request, awaited = Awaited()](HttpAnswer answer) {
        // The list and the callbacks are handled on the main thread, so the answer is passed on
        // there. Only then is self tested, since the service may have ended in the meantime.
        MainThread::Post([self, request, answer = std::move(answer)]() mutable {
            if (self) self->HandleAnswer(request, std::move(answer));
        });
    });
}

void HttpClientService::HandleAnswer(const RequestPointer& request, HttpAnswer answer) {
    const std::string& address = request->addresses.back();
    // A cancellation can come after the transfer has finished but before this method runs. Even a
    // good answer is then reported as cancelled.
    if (request->cancelled) answer.outcome = HttpAnswer::Outcome::Cancelled;
    if (answer.outcome != HttpAnswer::Outcome::Answered) {
        const HttpFailCode code = FailCodeOf(answer);
        const std::string told = "HTTP request failed: " + Enumeration::Name(code) + " " + answer.error;
        request->cancelled ? Log::i(told, LogGroup::Http) : Log::e(told, LogGroup::Http); // no error if the player left
        return HandleFailedRequest(request, {.failCode = code, .location = address, .message = answer.error});
    }
    // Redirects are sorted out before success is tested; whatever is left after both tests is a
    // bad status.
    if (answer.status >= 300 && answer.status < 400) return HandleRedirect(request, answer);
    if (answer.Succeeded()) return HandleSuccesfulResponse(request, std::move(answer));
    const auto status = static_cast<HttpStatusCode>(answer.status);
    Log::e("HTTP request returned bad status code. Code: " + std::to_string(answer.status) + " " +
               Enumeration::Name(status),
           LogGroup::Http);
    HandleFailedRequest(request, {.statusCode = status, .failCode = HttpFailCode::BadStatusCode, .location = address});
}

void HttpClientService::HandleRedirect(const RequestPointer& request, const HttpAnswer& answer) {
    // If the server's status is to blame, the failure carries that status and an empty message;
    // otherwise it carries only the message.
    const auto refuse = [&](const std::string& message, std::optional<HttpStatusCode> status) {
        Log::e(message, LogGroup::Http);
        HandleFailedRequest(
            request, {.statusCode = status, .failCode = HttpFailCode::NetworkError, .message = status ? "" : message});
    };
    const auto status = static_cast<HttpStatusCode>(answer.status);
    const std::string* location = FindHeader(answer.headers, "Location");
    if (answer.status == 300)
        return refuse("Network error - Mulitple Choice redirect is not supported. Code: 300", status);
    if (answer.status == 304)
        return refuse("Network error - Not Modified redirect is not supported. Code: 304", status);
    if (answer.status == 305)
        return refuse(
            "Network error - Use Proxy is disabled due to security concerns as recommended per the spec. Code: 305",
            status);
    if (!location)
        return refuse("Network error - Redirect requested by server but location is not available. Code: " +
                          std::to_string(answer.status),
                      status);
    if (request->addresses.size() >= MaximumAddresses)
        return refuse("Attempted to send HTTP request after the max number of redirects has been reached",
                      std::nullopt);
    // Relative locations refer to the URL that sent the redirect, not to the first one.
    const std::string target = Resolve(request->addresses.back(), *location);
    if (!IsAbsolute(target))
        return refuse("Network error - Unable to construct URL for next redirection", std::nullopt);
    // Scheme and port are part of the comparison, so a step from http to https on one host also
    // counts as a change of host: content is refused and the headers are dropped.
    if (HostOf(target) != HostOf(request->addresses.back())) {
        if (target.starts_with("http://") && request->addresses.back().starts_with("https://"))
            return refuse("Network error - Redirect from a secure to an open connection is refused", std::nullopt);
        if (request->body)
            return refuse("Network error - Redirect of a request with content to another host is refused",
                          std::nullopt);
        request->headers.clear(); // they are only meant for the first host
    }
    StartDownload(request, target);
}

void HttpClientService::HandleSuccesfulResponse(const RequestPointer& request, HttpAnswer answer) {
    HttpSuccessfulResponse response;
    response.statusCode = static_cast<HttpStatusCode>(answer.status);
    response.location = request->addresses.back();
    for (const auto& [name, value] : answer.headers) {
        // Names that differ only in letter case share one entry. The values "a" and "b" become "a
        // b", while a value equal to the one held is not repeated.
        std::string& held = response.headers[UsualCapitals(name)];
        if (held.empty())
            held = value;
        else if (held != value)
            held += " " + value;
    }
    // Unpacking throws on data it can't handle. The request must still be closed and its callers
    // told, so this becomes a failure that keeps the server's status.
    try {
        const std::string* encoding = FindHeader(answer.headers, "Content-Encoding");
        response.data = Unpack(answer.body, encoding ? PackingOf(*encoding) : Packing::None);
    } catch (const std::exception& error) {
        Log::ex("Request failed due to unhandled exception", error, LogGroup::Http);
        return HandleFailedRequest(request, {.statusCode = response.statusCode,
                                             .failCode = HttpFailCode::InternalError,
                                             .location = response.location,
                                             .message = error.what()});
    }
    std::array<char, 32> seconds{};
    std::snprintf(seconds.data(), seconds.size(), "%.2f", answer.seconds);
    Log::i("HTTP request successful. Code: " + std::to_string(answer.status) + " " +
               Enumeration::Name(response.statusCode) + " Time: " + seconds.data() + "s",
           LogGroup::Http);
    Close(request);
    request->onSuccess.RaiseEach(response);
    // Callbacks run first, so the requests they make are already in the list when the slot is
    // given away.
    RunWaitingTasks();
}

// Each failure of a request that was in the list ends here, which is what frees its slot. Calls
// rejected before that invoke onFail directly.
void HttpClientService::HandleFailedRequest(const RequestPointer& request, HttpFailedResponse response) {
    Close(request);
    request->onFail.RaiseEach(response);
    RunWaitingTasks();
}

// Removes the request before its callbacks run, so that a new call from a callback gets its own request.
void HttpClientService::Close(const RequestPointer& request) {
    // Callers must pass a pointer of their own, not a reference to an element of the list, as
    // erasing would change it under them.
    std::erase(requests, request);
}

void HttpClientService::HandleProgressCallback(const RequestPointer& request, std::uint64_t received,
                                               std::uint64_t total) {
    const auto now = Clock::now();
    // Reports that come too early are dropped, not delayed. The last one may be among them, so
    // completion has to be taken from onSuccess and not from a percentage of 1.
    if (now - request->reported < ProgressInterval) return;
    HttpRequestProgress progress;
    progress.bytesDownloaded = static_cast<std::int64_t>(received);
    progress.fileSizeBytes = static_cast<std::int64_t>(total);
    progress.sizeKnown = total > 0;
    progress.percentage = total > 0 ? static_cast<float>(received) / static_cast<float>(total) : 0;
    const double elapsed = std::chrono::duration<double>(now - request->reported).count();
    // The first report has no earlier time to measure from and leaves the rate at 0. Later, 50000
    // more bytes in 0.02 seconds give 2500000; the interval check keeps elapsed above zero.
    if (request->reportedBytes > 0)
        progress.downloadRateBytesPerSecond =
            static_cast<std::int64_t>(static_cast<double>(received - request->reportedBytes) / elapsed);
    request->reported = now;
    request->reportedBytes = received;
    // Uses only the request, which the lambda keeps alive, so the service needn't exist any more.
    MainThread::Post([request, progress] { request->onProgress.RaiseEach(progress); });
}

}
