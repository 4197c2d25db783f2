#pragma once

#include "client/foundation/Service.h"
#include "client/partners/ICRMService.h"
#include "client/partners/support/HelpDesk.h"

#include <filesystem>
#include <optional>

namespace tolvex {

struct UserInfoUpdatedGM;

// Opens the help desk for the player. The game server stores their token, so they find their tickets on every device. A
// report about the game goes with a ticket.
class ZenDeskService : public ICRMService, public IServiceBase, public IServiceScope, public Trackable {
public:
    void Initialise() override;
    void Enable() override;
    void Disable() override {}

    void AuthenticateUser(std::int64_t id, const std::string& fullName) override;
    void OpenHelpCenter(UserReportType reportType, const ZendeskHelpCenterSettings& settings) override;
    bool isActivated() const override { return activated; }
    bool IsOpened() const override { return opened; }
    bool IsInitialized() const override { return mode != Mode::Undefined; }
    void HasUnreadMessages(const Delegate<bool>& callback) override;
    void GetUserCRMTokenAndChatsData(const Delegate<bool>& callback) override;
    void ClearAllZendeskLocalData() override;
    void InitializeCRMAssets() override { mode = Mode::Undefined; }

    // The token from the login, so that new answers are found without a visit.
    void TakeToken(const std::string& token);

    // The folder of the reports. A report stays there until its visit ends.
    static std::filesystem::path ReportsDirectory();

private:
    // Temporal: a visitor without a token from the game server.
    enum class Mode : std::uint8_t { Undefined, Full, Temporal };

    void OnUserInfoUpdated(const UserInfoUpdatedGM& message);
    void InitZendeskMode(Mode wanted);
    void KeepToken(const std::string& token);

    void AskForIssueFirst(const ZendeskHelpCenterSettings& settings);
    void CreateTicketRequest(UserReportType reportType, const std::string& placement, const std::string& issueTag);
    // Empty when the disk can't store it; the ticket is then sent without a report.
    std::filesystem::path WriteReport(UserReportType reportType) const;
    void HandleClosed();
    static void CleanLogFiles();

    HelpDesk desk;
    Mode mode = Mode::Undefined;
    bool activated = false;
    bool opened = false;
    std::optional<std::int64_t> userID;
    std::string zendeskGameUserAccessToken;
    bool hasRetrievedCrmToken = false;
    bool isRetrievingCrmToken = false;
};

}
