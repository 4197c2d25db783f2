#pragma once

#include "base/core/Delegate.h"
#include "client/device/http/HttpFailCode.h"
#include "client/device/http/HttpStatusCode.h"
#include "client/device/http/MimeType.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(RequestPriority, std::int32_t, Lowest = 10000000, Low = 20000000, Normal = 30000000, High = 50000000,
            Highest = 100000000);

enum class Method : std::int32_t { GET = 0, POST = 1 };

struct HttpRequestProgress {
    std::int64_t fileSizeBytes = 0; // 0 while unknown
    std::int64_t bytesDownloaded = 0;
    float percentage = 0; // from 0 to 1
    std::int64_t downloadRateBytesPerSecond = 0;
    bool sizeKnown = false;
};

struct HttpSuccessfulResponse {
    std::string data;
    std::map<std::string, std::string> headers; // names in their usual capitals: "Date"
    HttpStatusCode statusCode{};
    std::string location; // the URL that responded

    const std::string& text() const { return data; }
};

struct HttpFailedResponse {
    std::optional<HttpStatusCode> statusCode;
    HttpFailCode failCode = HttpFailCode::InternalError;
    std::string location;
    std::string message;
};

using HttpSuccess = Delegate<const HttpSuccessfulResponse&>;
using HttpFailure = Delegate<const HttpFailedResponse&>;
using HttpProgress = Delegate<const HttpRequestProgress&>;

struct HttpCall {
    std::string url;
    HttpSuccess onSuccess;
    HttpFailure onFail;
    HttpProgress onProgress;
    std::map<std::string, std::string> headers;
    int priority = static_cast<int>(RequestPriority::Normal); // higher ones go first
    float timeout = 10;                                       // seconds until the response's headers
};

// Requests to any host: a few at a time, and the most urgent first. Equal requests share one transfer. Callbacks run on
// the main thread in a later frame; only requests that can't be queued fail at once.
class IHttpService {
public:
    virtual ~IHttpService() = default;

    virtual void Get(HttpCall call) = 0;
    virtual void PostNoData(HttpCall call) = 0;
    virtual void PostString(HttpCall call, MimeType mimeType, std::string text) = 0;
    virtual void PostBinary(HttpCall call, MimeType mimeType, std::string data) = 0;
    // Moves a waiting request; a running one isn't changed.
    virtual void UpdatePriority(const std::string& url, Method httpMethod, int requestPriority) = 0;
    virtual void Cancel(const std::string& url, Method httpMethod) = 0;
    virtual void CancelAll() = 0;
};

}
