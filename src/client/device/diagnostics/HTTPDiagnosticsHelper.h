#pragma once

#include "client/device/http/HttpFailCode.h"
#include "client/device/http/HttpStatusCode.h"

#include <optional>

namespace tolvex {

namespace HTTPDiagnosticsHelper {

// Reports to the analytics why a login failed. Without a code the client itself caused the failure.
void SendAnalyticsData(std::optional<HttpFailCode> failCode, std::optional<HttpStatusCode> statusCode);

}

}
