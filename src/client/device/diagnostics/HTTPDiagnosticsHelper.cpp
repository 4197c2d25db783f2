#include "client/device/diagnostics/HTTPDiagnosticsHelper.h"

namespace tolvex {

void HTTPDiagnosticsHelper::SendAnalyticsData(std::optional<HttpFailCode> failCode,
                                              std::optional<HttpStatusCode> statusCode) {
    std::map<std::string, std::string> parameters{
        {"HTTPFailCode", failCode ? Enumeration::Name(*failCode) : "SelfDiagnosticsError"}};
    if (statusCode) parameters["HTTPStatusCode"] = Enumeration::Name(*statusCode);
    RegisterCustomEvent("LoginServerDiagnostics", parameters);
}

}
