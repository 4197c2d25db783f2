#pragma once

#include <string>

namespace tolvex {

// Fills the reports of crashes and sends them to the developers. The start-up code calls these functions in their
// order.
class VekCrashReportHandler {
public:
    static void Setup();
    static void LinkToLogging();
    static void AppStartupFinished();
    // Call this when the device's allowed features are known. Sends the report of the last crash, once.
    static void SetInitialUserProperties();

    static void SetUserID(const std::string& userID);
    static void SetUserMetadata(const std::string& key, const std::string& value);
};

}
