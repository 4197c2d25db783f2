#pragma once

#include <string>

namespace tolvex {

// What a report of the game's death tells, and its way to those who can mend it. The start-up calls these in their order.
class VekCrashReportHandler {
public:
    static void Setup();
    static void LinkToLogging();
    static void AppStartupFinished();
    // When it is known what this device may use. What happened last time leaves now, once.
    static void SetInitialUserProperties();

    static void SetUserID(const std::string& userID);
    static void SetUserMetadata(const std::string& key, const std::string& value);
};

}
