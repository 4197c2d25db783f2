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
    // Written anew each time.
    virtual std::string StringData() const = 0;
};

// Writes what a report tells about the game and its player: which build, device and server, what was logged, and what the
// player complains about. None of it lets anybody sign in as him.
class ReportBuilder {
public:
    static std::string GetFullEnvironmentInfo();
    static std::string GetEnvironmentInfo();
    // With all entries of this level or a higher one.
    static std::string GetFullLogsContent(LogCategory logFilter);
    static std::unique_ptr<IUserReport> GetReport(UserReportType reportType);
};

}
