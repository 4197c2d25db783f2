#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/settings/NameKind.h"

namespace tolvex {

class NameField;
namespace ui {
class Button;
class Label;
}

// Changes the name of the manager or the gym, for a price.
class ChangeNamePopup : public PopupOf<NameKind> {
public:
    void Refresh() override;
    void Apply();

    void Created() override;

    DESCRIBED(ChangeNamePopup)

private:
    void CheckApplyButton();
    void Go();
    void HandleSent(bool succeeded);

    Ref<NameField> nameField;
    Ref<ui::Label> priceLabel;
    Ref<ui::Button> applyButton;
};

}
