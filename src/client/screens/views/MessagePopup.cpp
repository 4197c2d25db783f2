#include "client/screens/views/MessagePopup.h"

#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/ui/Label.h"
#include "base/ui/Toggle.h"
#include "base/ui/TweenAlpha.h"

namespace tolvex {

DESCRIBE(MessagePopup) {
    d.Base<PopupPanel>()
        .Field("textLabel", &MessagePopup::textLabel)
        .Field("subTextLabel", &MessagePopup::subTextLabel)
        .Field("confirmButton", &MessagePopup::confirmButton)
        .Field("cancelButton", &MessagePopup::cancelButton)
        .Field("okayButton", &MessagePopup::okayButton)
        .Field("alphaTween", &MessagePopup::alphaTween)
        .OptionalField("checkbox", &MessagePopup::checkbox)
        .OptionalField("checkboxLabel", &MessagePopup::checkboxLabel)
        .Handler("OnConfirmClicked", &MessagePopup::OnConfirmClicked)
        .Handler("OnOkayClicked", &MessagePopup::OnOkayClicked)
        .Handler("OnCancelClicked", &MessagePopup::OnCancelClicked)
        .Handler("HandleCheckbox", &MessagePopup::HandleCheckbox);
}

void MessagePopup::Show(const MessagePopupConfiguration& configuration) {
    staysOpen = false;
    alphaTween->SetAndApply(0);
    Show();
    const MessagePopupConfiguration& c = messagePopupConfiguration = configuration;
    ShowButton(confirmButton, c.OnConfirmCallback, c.ForceShowConfirmButton, c.OnConfirmText, "common_yes");
    ShowButton(okayButton, c.OnOkayCallback, c.ForceShowOkayButton, c.OnOkayText, "common_ok");
    ShowButton(cancelButton, c.OnCancelCallback, c.ForceShowCancelButton, c.OnCancelText, "common_no");

    for (const auto& [label, text] : {std::pair(textLabel, c.Text), std::pair(subTextLabel, c.SubText)}) {
        label->Object().SetActive(!Text::IsBlank(text));
        label->SetText(text);
    }
    if (checkboxLabel) checkboxLabel->SetText(c.CheckboxText);
    if (checkbox) {
        checkbox->SetValue(c.InitialCheckboxValue, false);
        checkbox->Object().SetActive(static_cast<bool>(c.CheckboxAction));
    }
    alphaTween->PlayForward();
}

void MessagePopup::ShowButton(const Ref<SceneObject>& button, const Delegate<>& callback, bool forced,
                              const std::string& text, const char* usualTerm) {
    const bool hasText = !Text::IsBlank(text);
    button->SetActive(callback || forced || hasText);
    button->GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(hasText ? text : Texts::Get(std::string("Screens/Popup/") + usualTerm));
}

void MessagePopup::HandleCheckbox() {
    messagePopupConfiguration.CheckboxAction(checkbox->Value());
}

void MessagePopup::Hide() {
    PopupPanel::Hide();
}

// The callback may show this popup anew, so it is closed and its values are copied first.
void MessagePopup::Press(const Delegate<>& callback) {
    const Delegate<> kept = callback;
    if (!staysOpen) Hide();
    kept();
}

void MessagePopup::OnConfirmClicked() {
    Press(messagePopupConfiguration.OnConfirmCallback);
}

void MessagePopup::OnOkayClicked() {
    Press(messagePopupConfiguration.OnOkayCallback);
}

void MessagePopup::OnCancelClicked() {
    Press(messagePopupConfiguration.OnCancelCallback);
}

void MessagePopup::CloseOnBackButton() {
    if (cancelButton->ActiveSelf()) return OnCancelClicked();
    if (GetPanelType() != PanelType::message) return;
    const bool asksOkay = okayButton->ActiveSelf();
    const bool asksConfirm = confirmButton->ActiveSelf();
    if (asksOkay && !asksConfirm) return OnOkayClicked();
    if (asksConfirm && !asksOkay) return OnConfirmClicked();
    OnCancelClicked();
}

}
