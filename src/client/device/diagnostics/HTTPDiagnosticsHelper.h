#pragma once

#include "base/core/Hooks.h"
#include "client/device/http/HttpFailCode.h"
#include "client/device/http/HttpStatusCode.h"

#include <map>
#include <optional>
#include <string>

namespace tolvex {

HOOK(RegisterCustomEvent, partners,
     void(const std::string& eventName, const std::map<std::string, std::string>& parameters));

namespace HTTPDiagnosticsHelper {

// Tells the analytics why a login failed. Without a code it was our own fault.
void SendAnalyticsData(std::optional<HttpFailCode> failCode, std::optional<HttpStatusCode> statusCode);

}

}
