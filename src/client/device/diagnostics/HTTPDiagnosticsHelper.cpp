/*
 * Turns the outcome of a failed login into one analytics event, with a fixed text in place of a
 * missing fail code.
 */
#include "client/device/diagnostics/HTTPDiagnosticsHelper.h"

#include "client/partners/VekAnalytics.h"

namespace tolvex {

void HTTPDiagnosticsHelper::SendAnalyticsData(std::optional<HttpFailCode> failCode,
                                              std::optional<HttpStatusCode> statusCode) {
    AnalyticsParameters parameters{{"HTTPFailCode", failCode ? Enumeration::Name(*failCode) : "SelfDiagnosticsError"}};
    // Without a status code the parameter is left out.
    if (statusCode) parameters.emplace("HTTPStatusCode", *statusCode);
    VekAnalytics::SendEvent("LoginServerDiagnostics", parameters);
}

}
