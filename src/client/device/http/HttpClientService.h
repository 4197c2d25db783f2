/*
 * Declares the HTTP service, whose public calls all work on one list of requests. The private
 * methods follow a request's path from being queued to being closed.
 */
#pragma once

#include "base/core/Event.h"
#include "base/core/Trackable.h"
#include "client/device/http/IHttpService.h"
#include "client/foundation/Service.h"
#include "client/link/HttpTransport.h"
#include "client/link/VekServerSetupFactory.h"

#include <chrono>

namespace tolvex {

// Being Trackable lets callbacks of a transfer check whether the service still exists before they
// call it.
class HttpClientService : public IHttpService, public IServiceBase, public Trackable {
public:
    HttpClientService() : HttpClientService(DeploymentSettings::Current()) {}
    explicit HttpClientService(DeploymentSettings deployment);
    ~HttpClientService() override;
    void Initialise() override {}

    void Get(HttpCall call) override;
    void PostNoData(HttpCall call) override;
    void PostString(HttpCall call, MimeType mimeType, std::string text) override;
    void PostBinary(HttpCall call, MimeType mimeType, std::string data) override;
    void UpdatePriority(const std::string& url, Method httpMethod, int requestPriority) override;
    void Cancel(const std::string& url, Method httpMethod) override;
    void CancelAll() override;

private:
    // Defined in the source file, as only the service's own methods look inside.
    struct Request;
    using RequestPointer = std::shared_ptr<Request>;

    void Post(HttpCall call, MimeType mimeType, std::string body);
    void ProcessRequest(HttpCall call, Method method, std::string contentType, std::optional<std::string> body);
    RequestPointer FindEqual(const Request& wanted) const;
    void RunWaitingTasks();
    void StartDownload(const RequestPointer& request, const std::string& url);
    // Runs on the main thread, and so do the three handlers below that it leads to.
    void HandleAnswer(const RequestPointer& request, HttpAnswer answer);
    void HandleRedirect(const RequestPointer& request, const HttpAnswer& answer);
    void HandleSuccesfulResponse(const RequestPointer& request, HttpAnswer answer);
    void HandleFailedRequest(const RequestPointer& request, HttpFailedResponse response);
    void Close(const RequestPointer& request);
    // Runs on the transport's thread, so it must not touch the list of requests.
    void HandleProgressCallback(const RequestPointer& request, std::uint64_t received, std::uint64_t total);

    std::vector<RequestPointer> requests; // waiting and running ones, in order of arrival
    VekServerSetupFactory deployment;     // its servers may have a certificate of their own
    // Declared last and therefore destroyed first, while the list and the deployment still exist.
    std::unique_ptr<HttpTransport> transport;
};

}
