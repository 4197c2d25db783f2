/*
 * Puts together the texts of user reports and the header that other code gets through hooks.
 * GetReport only chooses an object; its StringData gathers the data at the moment of the call and
 * passes the result through Secrets::TakenOut. The bug reports build on GetFullEnvironmentInfo and
 * the log, the others on the short GetEnvironmentInfo. Data about the player, login and chat comes
 * from the hooks in ReportHooks.h, which have empty defaults.
 */
#include "client/device/diagnostics/ReportBuilder.h"

#include "base/core/CustomDate.h"
#include "base/core/DateFormat.h"
#include "base/core/Format.h"
#include "base/engine/Application.h"
#include "client/device/diagnostics/IPManager.h"
#include "client/device/diagnostics/ReportHooks.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/BuildManifest.h"
#include "client/foundation/Constant.h"
#include "client/foundation/GameSessionLogsController.h"
#include "client/foundation/Secrets.h"
#include "client/foundation/Service.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/INetworkService.h"
#include "client/link/StorageClient.h"
#include "client/partners/SDKSettings.h"
#include "client/partners/support/SupportHooks.h"

namespace tolvex {

FILL_HOOK(ReportHeader, &ReportBuilder::GetFullEnvironmentInfo);
FILL_HOOK(GetUserReport, [](UserReportType type) { return ReportBuilder::GetReport(type)->StringData(); });

namespace {

constexpr std::size_t maximumChatLogs = 20;

std::string TimeStampLine() {
    return Format("TimeStamp:   {0:yyyy-MM-dd HH:mm:ss}\n", CustomDate::ServerNow());
}

std::string ServerLine() {
    // Services are only tried here, so a report can still be written when the network service
    // doesn't exist; the line is then left out.
    const auto* const network = Service::TryGet<INetworkService>();
    return network ? "ServerID:   " + network->GetActiveUri() + "\n" : "";
}

std::string LanguageCode() {
    const auto* const globalization = Service::TryGet<IGlobalizationService>();
    const Language* const language = globalization ? globalization->CurrentLanguage() : nullptr;
    // The placeholder covers both a missing service and a service that has no current language
    // yet.
    return language ? language->languageCode : "??";
}

std::string Headline(const char* name) {
    const ReportedPlayer player = PlayerForReport();
    // Before the login there is no id, and the brackets stay empty.
    return ReportBuilder::GetEnvironmentInfo() +
           Format("\n{0} from {1} ({2})\n", name, player.managerName, player.id ? std::to_string(*player.id) : "");
}

// Binds a report type to the function that writes its text. The function is a template argument,
// so the objects hold no data, and a new kind of report needs just an alias and a case in
// GetReport.
template<UserReportType Type, std::string (*Text)()>
struct Report : IUserReport {
    UserReportType reportType() const override { return Type; }
    // The text is cleaned here, after it is complete, so that the writing functions needn't do it
    // for each part.
    std::string StringData() const override { return Secrets::TakenOut(Text()); }
};

std::string ChatText() {
    std::string text = Headline("ChatReport") + "\nChats:\n";
    const std::vector<ReportedMessage> messages = ChatForReport();
    // Keeps the newest messages, which are at the end: with 25 messages, first is 5 and the
    // entries 5 to 24 are written. The comparison also prevents the unsigned subtraction from
    // wrapping around when there are fewer than 20.
    const std::size_t first = messages.size() > maximumChatLogs ? messages.size() - maximumChatLogs : 0;
    for (std::size_t i = first; i < messages.size(); ++i)
        text += Format("({0}) {1}: {2}\n", messages[i].author, messages[i].authorName, messages[i].text);
    return text;
}

std::string MemberText() {
    return ReportBuilder::GetEnvironmentInfo() + Format("\nReport against UserId ({0})", LastShownManager());
}

using BugReport = Report<UserReportType::Bug, [] { return ReportBuilder::GetFullLogsContent(LogCategory::Exception); }>;
using BugReportFull =
    Report<UserReportType::BugFull, [] { return ReportBuilder::GetFullLogsContent(LogCategory::Debug); }>;
using ChatReport = Report<UserReportType::Chat, &ChatText>;
using MemberReport = Report<UserReportType::Member, &MemberText>;
using SupportReport = Report<UserReportType::Support, [] { return Headline("SupportReport") + "\n"; }>;

}

std::string ReportBuilder::GetEnvironmentInfo() {
    return TimeStampLine() + ServerLine() + "\n";
}

std::string ReportBuilder::GetFullEnvironmentInfo() {
    const Application& application = Application::Get();
    const BuildManifest& build = BuildManifest::Current();
    const ReportedPlayer player = PlayerForReport();
    const ReportedLogin login = LoginForReport();
    std::string text = TimeStampLine();
    text += "Build GUID:  " + build.buildId + "\n";
    text += "Git Info:    " + build.branch + "  [" + build.commit + "]\n\n";
    text += "App Id:      " + SDKSettings::AppsFlyerAppID() + "\n";
    text += Format("Version:     {0}#{1}\n", ApplicationInfo::Version(), ApplicationInfo::BuildNumber());
    text += "Platform:    " + Enumeration::Name(Constant::Platform().currentPlatform) + "\n";
    text += "Device:      " + application.deviceModel + "\n";
    text += "SystemInfo:  " + application.systemText + "\n";
    text += "Language:    " + LanguageCode() + "\n";
    // A missing IPv4 address leaves the value blank, but the line remains.
    text += "IP:          " + IPManager::GetIP(ADDRESSFAM::IPv4).value_or("") + "\n\n";
    // Before the login this is 0, while the next line still shows the last known id.
    text += Format("UserID:      {0}\n", player.id.value_or(0));
    text += Format("LastUserID:  {0}\n", player.lastId);
    // The world is written only together with a player id, even if the hook supplies one without
    // it.
    text += "World:       " + (player.id ? player.world : "") + "\n";
    text += "LoginType:   " + Enumeration::Name(login.kind) + "\n";
    text += "LoginId:     " + Secrets::Sign(login.id) + "\n";
    text += Format("Storage:     {0}\n", StorageClient::Version());
    return text + ServerLine() + "\n";
}

std::string ReportBuilder::GetFullLogsContent(LogCategory logFilter) {
    std::string content = GetFullEnvironmentInfo();
    // The filter relies on the order of the LogCategory values: BugReport passes Exception and
    // gets few entries, BugReportFull passes Debug.
    for (const LogEntryPointer& entry : Log::GetAllLogs())
        if (entry->logCategory >= logFilter) content += entry->ToString() + "\n";
    // Callers can use this text without a report object, so it is cleaned here as well.
    return Secrets::TakenOut(std::move(content));
}

std::unique_ptr<IUserReport> ReportBuilder::GetReport(UserReportType reportType) {
    switch (reportType) {
    case UserReportType::Bug:
        return std::make_unique<BugReport>();
    case UserReportType::Member:
        return std::make_unique<MemberReport>();
    case UserReportType::Chat:
        return std::make_unique<ChatReport>();
    case UserReportType::Support:
        return std::make_unique<SupportReport>();
    // BugFull has no case of its own; it and unknown values get the report with the most log
    // entries.
    default:
        return std::make_unique<BugReportFull>();
    }
}

}
