/*
 * Queues file requests and sends them over HTTP, with a limit on how many run at once.
 * RequestAsset adds a request or joins one for the same uri, the routine begun in Started picks
 * waiting ones, and Send hands them to the HTTP service. Success, final failure and cancelling end
 * in Finish, which takes the request off the list and calls its callers; empty data tells them of
 * a failure. A request counts as alive while it is in requests, and HandleFailure relies on this.
 */
#include "client/device/assets/AssetsDownloader.h"

#include "base/core/CallAll.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/World.h"
#include "client/foundation/Service.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr int ConcurrentRequests = 3;
constexpr double SecondsBetweenChecks = 0.1;
constexpr int MostAttempts = 2;
constexpr float SecondsToAnswer = 10;

struct Verdict {
    AssetResponseStatus status;
    std::string message;
};

Verdict Judge(const HttpFailedResponse& response) {
    using enum AssetResponseStatus;
    const int status = response.statusCode ? static_cast<int>(*response.statusCode) : 0;
    const std::string code = status == 0 ? "" : Format(" Status code: {0}", status);
    // Tested before failCode, so a 404 is a RequestError whatever failCode says. HandleFailure
    // repeats only Timeout and Exception, so neither this nor a 503 reported as BadStatusCode is
    // sent again.
    if (status >= 300 && status < 500) return {RequestError, "There was an error with the request." + code};
    switch (response.failCode) {
    case HttpFailCode::BadStatusCode:
        return {ResponseError, "The asset server returned a non 2xx Request Successful status code." + code};
    case HttpFailCode::Timeout:
        return {Timeout, "Timeout occurred when downloading requested asset"};
    case HttpFailCode::NetworkError:
        return {ResponseError, "The asset failed to download due to network error"};
    case HttpFailCode::RedirectionLoop:
        return {OutOfRetries, "Failed to download AssetDatabase due to detected redirection loop"};
    case HttpFailCode::Canceled:
    case HttpFailCode::ThreadCanceled:
    case HttpFailCode::ClientCanceled:
        return {Canceled, "Downloading requested asset canceled"};
    case HttpFailCode::InternalError:
    case HttpFailCode::InvalidArguments:
        return {Exception, "There was an internal error when downloading the requested asset"};
    default:
        return {Exception, "Failed to download requested asset due to unknown error"};
    }
}

}

DESCRIBE(AssetsDownloader, Component) {}

// Type, priority and frame come from the first caller; those who join add only their callback.
struct AssetsDownloader::Request {
    AssetURI uri;
    AssetDownloadType type;
    int priority;
    std::vector<DataCallback> callbacks;
    std::uint64_t frame = World::Current().GetTime().FrameNumber(); // in which it was requested
    bool isRunning = false;
    int failures = 0;
};

void AssetsDownloader::Started() {
    StartRoutine(SendQueued());
}

void AssetsDownloader::RequestAsset(const AssetURI& uri, AssetDownloadType assetDownloadType, DataCallback callback,
                                    int requestPriority) {
    auto& requests = Instance().requests;
    // Equality covers the asset id and extension too, so the same address under another id is a
    // separate download.
    const auto same = std::ranges::find_if(requests, [&](const RequestPointer& held) { return held->uri == uri; });
    if (same == requests.end())
        return requests.push_back(
            std::make_shared<Request>(Request{uri, assetDownloadType, requestPriority, {std::move(callback)}}));
    auto& callbacks = (*same)->callbacks;
    if (std::ranges::find(callbacks, callback) == callbacks.end()) callbacks.push_back(std::move(callback));
}

void AssetsDownloader::CancelDownloadsOfType(AssetDownloadType assetDownloadType) {
    AssetsDownloader* const downloader = TryInstance();
    if (!downloader) return;
    // Loops over a copy because Finish erases from requests, and a callback may add to it.
    for (const RequestPointer& request : std::vector(downloader->requests)) {
        if (request->type != assetDownloadType) continue;
        // Finish comes first: if Cancel reports a failure, the request is already off the list and
        // HandleFailure ignores it.
        downloader->Finish(request, AssetResponseStatus::Canceled, "", "");
        if (request->isRunning) Service::Get<IHttpService>().Cancel(request->uri.AssetURIString(), Method::GET);
    }
}

Routine AssetsDownloader::SendQueued() {
    for (;;) {
        co_await Seconds(SecondsBetweenChecks);
        const auto isRunning = [](const RequestPointer& request) { return request->isRunning; };
        if (std::ranges::count_if(requests, isRunning) >= ConcurrentRequests) continue;
        RequestPointer next;
        // The newest frame wins; within a frame the strict comparison keeps the earliest arrival.
        // Waiting frames 7, 9, 9 give the first 9.
        for (const RequestPointer& request : requests)
            if (!request->isRunning && (!next || request->frame > next->frame)) next = request;
        if (next) Send(next);
    }
}

void AssetsDownloader::Send(const RequestPointer& request) {
    // Stays set during a repeat, so the request keeps its slot and SendQueued does not pick it
    // again.
    request->isRunning = true;
    Service::Get<IHttpService>().Get(
        {.url = request->uri.AssetURIString(),
         .onSuccess = {this,
                       [this, request](const HttpSuccessfulResponse& response) {
                           Finish(request, AssetResponseStatus::Succeed, "", response.data);
                       }},
         .onFail = {this, [this, request](const HttpFailedResponse& response) { HandleFailure(request, response); }},
         .priority = request->priority,
         .timeout = SecondsToAnswer});
}

void AssetsDownloader::HandleFailure(const RequestPointer& request, const HttpFailedResponse& response) {
    if (std::ranges::find(requests, request) == requests.end()) return; // it was cancelled, and all callers know
    const Verdict verdict = Judge(response);
    const bool mayRepeat =
        verdict.status == AssetResponseStatus::Timeout || verdict.status == AssetResponseStatus::Exception;
    if (!mayRepeat) return Finish(request, verdict.status, verdict.message, "");
    // The first timeout makes failures 1, below 2, so the request is sent again; the second makes
    // it 2 and ends as OutOfRetries.
    if (++request->failures < MostAttempts) return Send(request);
    Finish(request, AssetResponseStatus::OutOfRetries, verdict.message, "");
}

void AssetsDownloader::Finish(const RequestPointer& request, AssetResponseStatus status, const std::string& message,
                              const std::string& data) {
    // Erased before the callbacks run, so a callback that asks for the same file again starts a
    // new request instead of joining this one.
    std::erase(requests, request);
    Log::i(Format("Response for uri: {0} with status: {1} data: {2} {3}", request->uri.AssetURIString(),
                  Enumeration::Name(status), data.size(), message),
           LogGroup::Assets);
    CallAll(request->callbacks, request->uri.AssetID(), data);
}

}
