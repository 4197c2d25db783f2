#pragma once

#include "base/core/Hooks.h"
#include "client/partners/ICRMService.h"

#include <filesystem>
#include <memory>

namespace tolvex {

class HelpDesk;

// What the help desk's windows need to know. They are filled by `views`.
struct HelpCenterVisit {
    HelpDesk* desk = nullptr;
    std::string subject;
    std::vector<std::string> tags;
    std::filesystem::path report; // goes along with a new ticket
    bool showsTickets = false;    // he comes for his answers, and not to write
    Delegate<> onClose;
};
HOOK(ShowHelpCenter, partners, void(const HelpCenterVisit&));

// What is his question about? `onChosen` hears the tag of it, unless he changes his mind.
struct IssueQuestion {
    ZendeskHelpCenterSettings settings;
    bool hasTicketResponse = false;
    Delegate<const std::string&> onChosen;
};
HOOK(AskForIssue, partners, void(const IssueQuestion&));
// Until the last copy is gone.
HOOK(CoverForSupport, partners, std::shared_ptr<const void>());
HOOK(RefreshSupportRedDot, partners, void());

// What a ticket tells about the game.
HOOK(GetUserReport, device, std::string(UserReportType));

}
