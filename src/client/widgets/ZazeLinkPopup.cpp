#include "client/widgets/ZazeLinkPopup.h"

#include "base/ui/Label.h"
#include "client/link/OperationErrorHandler.h"
#include "client/widgets/WidgetHooks.h"

namespace tolvex {

DESCRIBE(ZazeLinkPopup, PopupPanel) {
    FIELDS(codeLabel);
}

void ZazeLinkPopup::Show() {
    PopupPanel::Show();
    codeLabel->SetText("");
    GetZazeLinkCode({this, &ZazeLinkPopup::ShowCode},
                    [](CustomErrorCode error) { OperationErrorHandler::SimpleMessageShowPopup(error); });
}

void ZazeLinkPopup::ShowCode(const std::string& code) {
    codeLabel->SetText(code);
}

}
