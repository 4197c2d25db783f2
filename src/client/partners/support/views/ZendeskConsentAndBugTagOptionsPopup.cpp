/*
 * Lets the player pick what a question is about and passes the matching tag on. AskForIssue opens
 * the popup, Refresh lists the issues that the settings allow, and HandleChosen turns the pressed
 * row into its tag, closes the popup and calls onChosen. LookOf ties an issue to its tag, icon and
 * title, and serves the rows as well as the choice.
 */
#include "client/partners/support/views/ZendeskConsentAndBugTagOptionsPopup.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Constant.h"
#include "client/partners/support/Screens.h"
#include "client/screens/PopupSystem.h"
#include "texts/Settings.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(HelpIssueRow, ui::ListRow) {
    FIELDS(icon, title, dot);
}
DESCRIBE(ZendeskConsentAndBugTagOptionsPopup, PopupPanel) {
    FIELDS(issues);
}

void AskForIssue(const IssueQuestion& question) {
    PopupSystem::Instance().Show(Popups::ZendeskConsentAndBugTagOptionsPopup, question);
}

namespace {

std::string LoadingIssueTag() {
    switch (Constant::Platform().currentPlatform) {
    case TargetPlatform::Android:
        return Constant::ZendeskTag::GameLoadingIssueAndroid;
    case TargetPlatform::iOS:
        return Constant::ZendeskTag::GameLoadingIssueIOS;
    default:
        return Constant::ZendeskTag::GameLoadingIssueEditor;
    }
}

struct IssueLook {
    std::string tag;
    std::string icon;
    std::string title;
};

// A value without a case gets three empty strings.
IssueLook LookOf(ZendeskIssueTags issue) {
    using namespace Constant;
    switch (issue) {
    case ZendeskIssueTags::OldTicket:
        return {ZendeskTag::OldTicket, "Mail", Screens_Zendesk_IssueTag::ReviewSubmittedTicket};
    case ZendeskIssueTags::IAP:
        return {ZendeskTag::InAppPurchase, "Shop", Screens_Zendesk_IssueTag::IAP};
    case ZendeskIssueTags::LostAccount:
        return {ZendeskTag::LostAccount, "Search", Screens_Zendesk_IssueTag::LostAccount};
    case ZendeskIssueTags::GameIssue:
        return {ZendeskTag::GameIssue, "Warning", Screens_Zendesk_IssueTag::GameIssue};
    case ZendeskIssueTags::GameRelatedQuestion:
        return {ZendeskTag::GameRelatedQuestion, "Help", Screens_Zendesk_IssueTag::GameRelatedQuestion};
    case ZendeskIssueTags::SuggestionsAndReviews:
        return {ZendeskTag::SuggestionsAndReviews, "Brain", Screens_Zendesk_IssueTag::SuggestionsAndReviews};
    case ZendeskIssueTags::GameLoadingIssue:
        return {LoadingIssueTag(), "Refresh", Screens_Zendesk_IssueTag::GameLoadingIssue};
    }
    return {};
}

// With IAP as the one entry in CustomOptions, IncludeOnly offers just IAP and Exclude offers the
// others. Other filter types ignore the list. An empty list with IncludeOnly offers nothing.
bool IsOffered(const ZendeskHelpCenterSettings& settings, ZendeskIssueTags issue) {
    const bool isListed = std::ranges::find(settings.CustomOptions, issue) != settings.CustomOptions.end();
    switch (settings.CustomOptionsType) {
    case DropdownOptionsFilteringType::IncludeOnly:
        return isListed;
    case DropdownOptionsFilteringType::Exclude:
        return !isListed;
    default:
        return true;
    }
}

}

void HelpIssueRow::Fill(const HelpIssue& shown) {
    const IssueLook kind = LookOf(shown.issue);
    icon->SetSpriteName(kind.icon);
    title->SetText(kind.title);
    dot->SetActive(shown.hasNews);
}

void ZendeskConsentAndBugTagOptionsPopup::Created() {
    issues->OnPressed += {this, &ZendeskConsentAndBugTagOptionsPopup::HandleChosen};
}

void ZendeskConsentAndBugTagOptionsPopup::Refresh() {
    // An Id is the enum value plus 1, so that 0 can stand for no choice in Choose below: a value
    // of 2 gets Id 3.
    std::vector<HelpIssue> offered;
    for (const ZendeskIssueTags issue : Enumeration::Values<ZendeskIssueTags>())
        if (IsOffered(Subject().settings, issue))
            offered.push_back({.Id = static_cast<std::int64_t>(issue) + 1,
                               .issue = issue,
                               .hasNews = issue == ZendeskIssueTags::OldTicket && Subject().hasTicketResponse});
    // Looks at the offered rows, not at hasTicketResponse itself, so an unread answer doesn't
    // preselect an OldTicket row that the settings left out.
    const bool hasAnswer = std::ranges::any_of(offered, &HelpIssue::hasNews);
    const auto preselected = hasAnswer ? ZendeskIssueTags::OldTicket : Subject().settings.PreselectIssueTag;
    issues->Clear();
    issues->Choose(preselected ? static_cast<std::int64_t>(*preselected) + 1 : 0);
    issues->Show(std::move(offered));
}

void ZendeskConsentAndBugTagOptionsPopup::HandleChosen(ui::ListRow& row) {
    const std::string tag = LookOf(issues->EntryAt<HelpIssue>(row.Index()).issue).tag;
    // Tag and callback are copied before Hide, so the call after it needs nothing from the row or
    // the subject of the closed popup.
    const Delegate<const std::string&> next = Subject().onChosen;
    Hide();
    next(tag);
}

}
