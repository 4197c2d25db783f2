#pragma once

#include "client/device/http/HttpFailCode.h"
#include "client/device/http/HttpStatusCode.h"

#include <optional>

namespace tolvex {

namespace HTTPDiagnosticsHelper {

// Tells the analytics why a login failed. Without a code it was our own fault.
void SendAnalyticsData(std::optional<HttpFailCode> failCode, std::optional<HttpStatusCode> statusCode);

}

}
