#pragma once

#include "client/partners/ICRMService.h"

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

class HelpDesk;

// The windows that the help desk opens.

struct HelpCenterVisit {
    HelpDesk* desk = nullptr;
    std::string subject;
    std::vector<std::string> tags;
    std::filesystem::path report; // attached to a new ticket
    bool showsTickets = false;    // the player comes to read answers, not to write
    bool reportsPlayer = false;   // the player comes to write about somebody, not to read
    Delegate<> onClose;
};
void ShowHelpCenter(const HelpCenterVisit& visit);

// Asks what the player's question is about. `onChosen` gets its tag, unless the player cancels.
struct IssueQuestion {
    ZendeskHelpCenterSettings settings;
    bool hasTicketResponse = false;
    Delegate<const std::string&> onChosen;
};
void AskForIssue(const IssueQuestion& question);

// Covers the game until the last copy is destroyed.
std::shared_ptr<const void> CoverForSupport();
void RefreshSupportRedDot();

}
