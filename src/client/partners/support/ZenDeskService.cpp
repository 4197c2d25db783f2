/*
 * Opens the help center and manages the token under which a player's tickets are found. A
 * logged-in player's token is fetched from the game server and saved there; without a login it is
 * encrypted and stored on the device. OpenHelpCenter gets a missing token first, then settles the
 * mode, asks about the issue if it is a bug, and lets CreateTicketRequest write the report and
 * show the window. HandleClosed ends the visit. When the user changes, the token is cleared and
 * the next visit fetches another.
 */
#include "client/partners/support/ZenDeskService.h"

#include "base/core/CustomDate.h"
#include "base/core/EncryptionManager.h"
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/BlockedFeatures.h"
#include "client/foundation/Constant.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/GameSessionLogsController.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/IGameNotificationService.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Secrets.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/Ask.h"
#include "client/link/CustomNetwork.h"
#include "client/partners/support/SupportHooks.h"
#include "client/partners/support/views/HelpWindows.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

OFFER_SERVICE(ICRMService, ZenDeskService);

namespace {

constexpr std::string_view gamePrefix = "Vek2";
constexpr std::uint8_t setToken = 1;
constexpr std::uint8_t getToken = 2;
constexpr float secondsUntilNextTry = 60;
constexpr float longestWaitForNews = 3; // in seconds; players who need help don't wait for an unreachable desk

// The token of a player who can't log in, so that they find the answer at the next try.
const StringPlayerPrefs visitorToken("ZendeskAccessToken");

std::string TokenOfVisitor() {
    try {
        return EncryptionManager::DecryptString(visitorToken.GetValue().value_or(""));
    } catch (const Error&) {
        return ""; // the key has changed
    }
}

void KeepTokenOfVisitor(const std::string& token) {
    try {
        visitorToken.SetValue(EncryptionManager::EncryptString(token));
    } catch (const Error& error) {
        Log::ex("The visitor's help desk token was not saved, so answers are lost after a restart", error);
    }
}

bool IsOldTicketOffered(const ZendeskHelpCenterSettings& settings) {
    const bool isListed =
        std::ranges::find(settings.CustomOptions, ZendeskIssueTags::OldTicket) != settings.CustomOptions.end();
    // The list names either the options to show or those to leave out. With Exclude, a listed
    // OldTicket gives true != true, so it isn't offered, and an unlisted one gives false != true,
    // so it is.
    return isListed != (settings.CustomOptionsType == DropdownOptionsFilteringType::Exclude);
}

}

std::filesystem::path ZenDeskService::ReportsDirectory() {
    return Application::Get().dataFolder / "ZendeskLogs";
}

void ZenDeskService::Initialise() {
    // Reports can be left from a run that ended before HandleClosed.
    CleanLogFiles();
    desk.OnNewToken += {this, &ZenDeskService::KeepToken};
    Service::Get<IGameNotificationService>().Subscribe<UserInfoUpdatedGM>({this, &ZenDeskService::OnUserInfoUpdated});
    CustomNetwork::SubscribeEvent(CustomEventCode::ZenDeskTicketReplay,
                                  {this, [](const ParameterDictionary&) { RefreshSupportRedDot(); }});
}

void ZenDeskService::Enable() {
    activated = !IsDeviceFeatureBlocked(DeviceFeature::Zendesk);
    if (!activated) Log::i("Zendesk feature disabled", LogGroup::Services);
}

// The player's identity

void ZenDeskService::OnUserInfoUpdated(const UserInfoUpdatedGM& message) {
    AuthenticateUser(message.Response.Id, message.Response.ManagerName);
    // Id and name are refreshed by each message, but the token and tickets are dropped only for a
    // different player. Otherwise an update of the same player would cost another token request.
    if (!message.IsUserChanged) return;
    hasRetrievedCrmToken = false;
    ClearAllZendeskLocalData();
}

void ZenDeskService::AuthenticateUser(std::int64_t id, const std::string& fullName) {
    userID = id;
    desk.SetName(fullName);
}

void ZenDeskService::ClearAllZendeskLocalData() {
    zendeskGameUserAccessToken.clear();
    desk.Start("");
}

void ZenDeskService::InitZendeskMode(Mode wanted) {
    mode = wanted;
    // Full uses the player's own token. Temporal uses the device's token if nobody is logged in;
    // for a known player whose token couldn't be fetched it starts empty, so that tickets written
    // before login aren't mixed with theirs.
    desk.Start(mode == Mode::Full ? zendeskGameUserAccessToken : userID ? "" : TokenOfVisitor());
}

void ZenDeskService::GetUserCRMTokenAndChatsData(const Delegate<bool>& callback) {
    if (!userID) {
        Log::w("Can't request Zendesk token, user is not loaded", LogGroup::Services);
        return callback(false);
    }
    const auto received = [this, callback](const ZenDeskAccessTokenResponse& response) {
        TakeToken(response.ZenDeskAccessToken);
        callback(true);
    };
    const auto failed = [this, callback](std::int16_t code) {
        // A failure counts as retrieved too. OpenHelpCenter calls itself again after the answer
        // and would otherwise request the token without end; now it goes on without one.
        hasRetrievedCrmToken = true;
        Log::e("Zendesk data retrival failed! errCode: " + std::to_string(code), LogGroup::Services);
        callback(false);
    };
    Ask(Operations::ZenDeskAccessTokenOp, {.ActionId = getToken},
        {.answered = {this, received}, .failed = {this, failed}});
}

void ZenDeskService::TakeToken(const std::string& token) {
    hasRetrievedCrmToken = true;
    zendeskGameUserAccessToken = token;
    // InitZendeskMode passes the stored token to the desk, so it must come after the assignment.
    InitZendeskMode(Mode::Full);
}

void ZenDeskService::KeepToken(const std::string& token) {
    if (token.empty()) return;
    if (!userID) return KeepTokenOfVisitor(token);
    if (mode != Mode::Full) return; // a visitor without a login isn't this player
    zendeskGameUserAccessToken = token;
    // Without this token, the player wouldn't find their tickets after a restart.
    const auto again = [this, token] {
        // If the user has changed or the desk has given a newer token, this retry has nothing left
        // to save.
        if (zendeskGameUserAccessToken == token) KeepToken(token);
    };
    const auto failed = [this, again](std::int16_t code) {
        Log::e("Zendesk data save failed! errCode: " + std::to_string(code), LogGroup::Services);
        Service::Get<IFrameHookService>().DelayInvoke(secondsUntilNextTry, {this, again});
    };
    Ask(Operations::ZenDeskAccessTokenOp, {.ActionId = setToken, .ZenDeskAccessToken = token},
        {.failed = {this, failed}, .failure = Failure::IsSilent});
}

// Answers

void ZenDeskService::HasUnreadMessages(const Delegate<bool>& callback) {
    // Without the player's own token the answer is false, and the desk isn't asked.
    if (!activated || mode != Mode::Full) return callback(false);
    // Whether loading succeeded is ignored: after a failure the answer comes from the tickets
    // loaded last.
    desk.LoadTickets({this, [this, callback](bool) { callback(desk.HasNews()); }});
}

// The visit

void ZenDeskService::OpenHelpCenter(UserReportType reportType, const ZendeskHelpCenterSettings& settings) {
    if (!activated || opened) return;
    if (userID && !hasRetrievedCrmToken) {
        // Further clicks while the token is on its way do nothing; the first one opens the help
        // center.
        if (std::exchange(isRetrievingCrmToken, true)) return;
        // The cover is captured so that it lives as long as the callback. Without the capture it
        // would be gone before the answer comes.
        return GetUserCRMTokenAndChatsData({this, [this, reportType, settings, cover = CoverForSupport()](bool) {
                                                isRetrievingCrmToken = false;
                                                OpenHelpCenter(reportType, settings);
                                            }});
    }
    // The mode is still undefined if nobody is logged in or the token request failed. The visit
    // then goes on as a temporary one.
    if (mode == Mode::Undefined) InitZendeskMode(Mode::Temporal);
    if (reportType == UserReportType::Bug) return AskForIssueFirst(settings);
    CreateTicketRequest(reportType, settings.PlacementID, "");
}

void ZenDeskService::AskForIssueFirst(const ZendeskHelpCenterSettings& settings) {
    const auto ask = [this, settings, cover = CoverForSupport()] {
        const auto chosen = [this, settings](const std::string& tag) {
            CreateTicketRequest(UserReportType::BugFull, settings.PlacementID, tag);
        };
        AskForIssue({.settings = settings, .hasTicketResponse = desk.HasNews(), .onChosen = {this, chosen}});
    };
    // News matters only for the option to open an old ticket, so without that option there is no
    // wait.
    if (!IsOldTicketOffered(settings)) return ask();
    // The flag is shared because the desk's answer and the end of the wait can come in either
    // order. The question opens after the answer or after 3 seconds, and reads HasNews at that
    // moment.
    const auto isKnown = std::make_shared<bool>(false);
    HasUnreadMessages({isKnown, [known = isKnown.get()](bool) { *known = true; }});
    Service::Get<IFrameHookService>().WaitUntil({this, [isKnown] { return *isKnown; }}, {this, ask},
                                                longestWaitForNews);
}

void ZenDeskService::CreateTicketRequest(UserReportType reportType, const std::string& placement,
                                         const std::string& issueTag) {
    std::vector<std::string> tags{
        Format("{0}-{1}", gamePrefix, Enumeration::Name(Constant::Platform().currentPlatform))};
    // Either can be empty: a report that isn't about a bug has no issue tag.
    for (const std::string& tag : {placement, issueTag})
        if (!tag.empty()) tags.push_back(tag);
    // Until HandleClosed resets this, OpenHelpCenter returns at once, so there is no second
    // window.
    opened = true;
    ShowHelpCenter(
        {.desk = &desk,
         .subject = Format("[{0}-{1}#{2}]", gamePrefix, Enumeration::Name(reportType), ApplicationInfo::Version()),
         .tags = std::move(tags),
         .report = WriteReport(reportType),
         .showsTickets = issueTag == Constant::ZendeskTag::OldTicket,
         .reportsPlayer = reportType == UserReportType::Member || reportType == UserReportType::Chat,
         .onClose = {this, &ZenDeskService::HandleClosed}});
}

std::filesystem::path ZenDeskService::WriteReport(UserReportType reportType) const {
    try {
        std::string report = "\n" + GetUserReport(reportType);
        if (reportType == UserReportType::BugFull)
            report += "\n\n=========================================\nPrevious Session Log Content\n" +
                      GameSessionLogsController::GetPreviousSessionLog();
        const DateTime now = CustomDate::ServerNow();
        // The name has the day but no time, so a second report of the same type and player on one
        // day has the same name. Without a login the user number is 0.
        const std::string name = Format("{0}-{1}-{2}-{3}-{4}-{5}.log", gamePrefix, userID.value_or(0),
                                        Enumeration::Name(reportType), now.Year(), now.Month(), now.Day());
        // TakenOut gets the complete text, including the previous session's log, before anything
        // is written to the disk.
        Files::Write(ReportsDirectory() / name, Secrets::TakenOut(report), Files::Readers::OnlyTheUser);
        return ReportsDirectory() / name;
    } catch (const std::exception& error) {
        Log::ex("Creating log file exception", error);
        // An empty path means that there is no report. The help center opens all the same, because
        // a failed log shouldn't keep a player from writing.
        return {};
    }
}

void ZenDeskService::HandleClosed() {
    opened = false;
    // The window has the path of the report, so the files may go only after it has closed.
    CleanLogFiles();
    // Tickets may have been read or answered during the visit.
    RefreshSupportRedDot();
}

void ZenDeskService::CleanLogFiles() {
    DirectoryExtension::DeleteDirectory(ReportsDirectory());
}

}
