/*
 * Shows a button only while the help desk service exists and is activated, and opens the help
 * center from it as a bug report.
 */
#include "client/widgets/ReportButton.h"

#include "client/foundation/Service.h"
#include "client/partners/ICRMService.h"

namespace tolvex {

DESCRIBE(ReportButton, Component) {
    FIELDS(reportStringID);
    HANDLERS(OnReportButton);
}

void ReportButton::TryToActivate() {
    // The service may be absent, which hides the button just as an inactive one does.
    const auto* const desk = Service::TryGet<ICRMService>();
    Object().SetActive(desk && desk->isActivated());
}

void ReportButton::OnReportButton() {
    // Get is enough here, as the button is shown only when the service was found.
    Service::Get<ICRMService>().OpenHelpCenter(UserReportType::Bug,
                                               {.PlacementID = reportStringID,
                                                .PreselectIssueTag = ZendeskIssueTags::GameLoadingIssue,
                                                .CustomOptionsType = DropdownOptionsFilteringType::IncludeOnly});
}

}
