#include "client/widgets/ReportButton.h"

#include "client/widgets/WidgetHooks.h"

namespace tolvex {

DESCRIBE(ReportButton) {
    d.Base<Component>()
        .Field("reportStringID", &ReportButton::reportStringID)
        .Handler("OnReportButton", &ReportButton::OnReportButton);
}

void ReportButton::TryToActivate() {
    Object().SetActive(IsHelpCenterActivated());
}

void ReportButton::OnReportButton() {
    OpenHelpCenter(reportStringID, HelpTopic::Loading);
}

}
