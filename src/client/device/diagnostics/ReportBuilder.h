#pragma once

#include "base/core/Log.h"
#include "client/partners/ICRMService.h"

#include <memory>
#include <string>

namespace tolvex {

class IUserReport {
public:
    virtual ~IUserReport() = default;
    virtual UserReportType reportType() const = 0;
    // Created anew for each call.
    virtual std::string StringData() const = 0;
};

// Writes reports about the game and its player: the build, device and server, the log, and the player's complaint. They
// contain nothing that lets others log in as this player.
class ReportBuilder {
public:
    static std::string GetFullEnvironmentInfo();
    static std::string GetEnvironmentInfo();
    // Includes all log entries of this level or higher.
    static std::string GetFullLogsContent(LogCategory logFilter);
    static std::unique_ptr<IUserReport> GetReport(UserReportType reportType);
};

}
