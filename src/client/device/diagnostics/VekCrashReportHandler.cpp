/*
 * Feeds CrashReporter with log lines and facts about the player and build, and passes on the
 * report that an earlier crash left behind. Setup starts the capture in the data folder,
 * LinkToLogging adds the log, and AppStartupFinished keeps the user id up to date through a
 * notification. SetInitialUserProperties adds the version and then arranges for SendLastReport.
 * Facts go through SetUserMetadata, which other code also reaches through a hook.
 */
#include "client/device/diagnostics/VekCrashReportHandler.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "client/device/diagnostics/CrashReporter.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/GameSessionLogsController.h"
#include "client/foundation/IGameNotificationService.h"
#include "client/foundation/Secrets.h"
#include "client/foundation/Service.h"
#include "client/partners/DataCollection.h"
#include "client/partners/FirebaseApplication.h"
#include "client/partners/PartnerLink.h"
#include "client/partners/analytics/AnalyticsHooks.h"
#include "shared/messages/Login.h"

#include <chrono>

namespace tolvex {

FILL_HOOK(SetCrashMetadata, &VekCrashReportHandler::SetUserMetadata);

FILL_HOOK(LastCrashReport, []() -> std::optional<CrashReport> {
    const auto report = CrashReporter::LastReport(DataCollection::Folder());
    if (!report) return std::nullopt;
    // The report's time is the last write time of its file, converted from the file clock to the
    // system clock to get Unix seconds.
    const auto written = std::chrono::file_clock::to_sys(std::filesystem::last_write_time(report->file));
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(written.time_since_epoch());
    return CrashReport{DateTime::FromUnixSeconds(seconds.count()), report->text};
});

namespace {

void LogCallback(const LogEntry& entry) {
    // Entries without a message are skipped here, but LogExceptionCallback keeps them, because an
    // exception matters even without text.
    if (!entry.message.empty()) CrashReporter::AddLogLine(entry.ToString(false, false));
}
void LogExceptionCallback(const LogEntry& entry) {
    CrashReporter::AddLogLine(entry.ToString());
}

// The report identifies the player by a number, and never contains login data.
void SendLastReport() {
    const auto report = CrashReporter::LastReport(DataCollection::Folder());
    // Stops when there is no report, when it was sent before, or when data collection isn't
    // allowed; in the last case the report stays unsent.
    if (!report || report->isSent || !DataCollection::IsAllowed()) return;
    // The answer comes after this function has returned, so the callback shares ownership of a
    // copy.
    const auto kept = std::make_shared<CrashReporter::Report>(*report);
    PartnerLink::Ask("Crashes/Report", Json(Json::Object{{"Text", Secrets::TakenOut(report->text)}}),
                     {kept, [kept](const Json* answer) {
                          // Without an answer the report isn't marked, so a later start can try
                          // again.
                          if (answer) CrashReporter::MarkSent(*kept);
                      }});
}

}

void VekCrashReportHandler::Setup() {
    // No capture is started in the editor.
    if (!Application::Get().isEditor) CrashReporter::Begin(DataCollection::Folder());
}

void VekCrashReportHandler::LinkToLogging() {
    for (const LogCategory category : {LogCategory::Info, LogCategory::Warning, LogCategory::Error}) {
        // Unsubscribing first makes a repeated call harmless; otherwise lines would be added
        // twice.
        Log::Unsubscribe(category, &LogCallback);
        Log::Subscribe(category, &LogCallback);
    }
    Log::Unsubscribe(LogCategory::Exception, &LogExceptionCallback);
    Log::Subscribe(LogCategory::Exception, &LogExceptionCallback);
}

void VekCrashReportHandler::AppStartupFinished() {
    Service::Get<IGameNotificationService>().Subscribe<UserInfoUpdatedGM>(
        [](const UserInfoUpdatedGM& message) { SetUserID(std::to_string(message.Response.Id)); });
}

void VekCrashReportHandler::SetInitialUserProperties() {
    SetUserMetadata("Version", ApplicationInfo::Version());
    SetUserMetadata("Build", std::to_string(ApplicationInfo::BuildNumber()));
    FirebaseApplication::RunOnActivated(&SendLastReport);
}

void VekCrashReportHandler::SetUserID(const std::string& userID) {
    if (Text::IsBlank(userID)) return void(Log::e("Can't set crashlytics user id, wrong value"));
    SetUserMetadata("GameUserID", userID);
}

void VekCrashReportHandler::SetUserMetadata(const std::string& key, const std::string& value) {
    // Blank keys or values are logged as errors and dropped, so a fact set earlier keeps its
    // value.
    if (Text::IsBlank(key) || Text::IsBlank(value))
        return void(Log::e("Can't set crashlytics metadata, wrong key or value"));
    CrashReporter::SetFact(key, value);
}

}
