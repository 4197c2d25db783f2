#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(UserReportType, std::int32_t, Bug = 0, Member = 1, Chat = 2, BugFull = 3, Support = 4);
ENUMERATION(ZendeskIssueTags, std::int32_t, OldTicket = 0, IAP = 1, LostAccount = 2, GameIssue = 3,
            GameRelatedQuestion = 4, SuggestionsAndReviews = 5, GameLoadingIssue = 6);
ENUMERATION(DropdownOptionsFilteringType, std::int32_t, None = 0, IncludeOnly = 1, Exclude = 2);

// The place where the player asks for help, and the issues that it offers.
struct ZendeskHelpCenterSettings {
    std::string PlacementID;
    std::optional<ZendeskIssueTags> PreselectIssueTag;
    bool CanCreateNewTicket = true;
    std::vector<ZendeskIssueTags> CustomOptions{ZendeskIssueTags::GameLoadingIssue};
    DropdownOptionsFilteringType CustomOptionsType = DropdownOptionsFilteringType::Exclude;
};

// The help desk: its articles, the player's questions and the answers. Every callback is called once.
class ICRMService {
public:
    virtual ~ICRMService() = default;

    virtual void AuthenticateUser(std::int64_t id, const std::string& fullName) = 0;
    virtual void OpenHelpCenter(UserReportType reportType, const ZendeskHelpCenterSettings& settings) = 0;
    virtual bool isActivated() const = 0; // whether there is one
    virtual bool IsOpened() const = 0;    // it covers the game
    virtual bool IsInitialized() const = 0;
    virtual void HasUnreadMessages(const Delegate<bool>& callback) = 0;
    virtual void GetUserCRMTokenAndChatsData(const Delegate<bool>& callback) = 0;
    virtual void ClearAllZendeskLocalData() = 0;
    virtual void InitializeCRMAssets() = 0; // again, for example after the player entered another world
};

}
