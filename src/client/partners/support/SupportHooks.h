#pragma once

#include "base/core/Hooks.h"
#include "client/partners/ICRMService.h"

#include <filesystem>
#include <memory>

namespace tolvex {

class HelpDesk;

// The data for the help desk's windows, which are in `views`.
struct HelpCenterVisit {
    HelpDesk* desk = nullptr;
    std::string subject;
    std::vector<std::string> tags;
    std::filesystem::path report; // attached to a new ticket
    bool showsTickets = false;    // the player comes to read answers, not to write
    Delegate<> onClose;
};
HOOK(ShowHelpCenter, partners, void(const HelpCenterVisit&));

// Asks what the player's question is about. `onChosen` gets its tag, unless the player cancels.
struct IssueQuestion {
    ZendeskHelpCenterSettings settings;
    bool hasTicketResponse = false;
    Delegate<const std::string&> onChosen;
};
HOOK(AskForIssue, partners, void(const IssueQuestion&));
// Covers the game until the last copy is destroyed.
HOOK(CoverForSupport, partners, std::shared_ptr<const void>());
HOOK(RefreshSupportRedDot, partners, void());

// The report about the game that goes with a ticket.
HOOK(GetUserReport, device, std::string(UserReportType));

}
