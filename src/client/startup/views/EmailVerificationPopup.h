#pragma once

#include "client/screens/views/PopupPanel.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
class TextInput;
}

// The player enters their e-mail address, and then the server's code for it. The caller requests and checks the code,
// and hides the popup after the right one.
class EmailVerificationPopup : public PopupPanel {
public:
    using PopupPanel::Show;
    // `onClose` is always called when the popup closes.
    void Show(Delegate<const std::string&> onConfirmEmailPressed, Delegate<const std::string&> onConfirmCodePressed,
              const Delegate<>& onClose);
    void UpdateEmailAddress(const std::string& email);
    // Shows the code to players on their own server.
    void TellCode(const std::string& code);
    // With an empty field, for another try.
    void AskCode() { ShowPart(Part::Code); }

    void OnConfirmEmailSend();
    void OnConfirmCodeSend();
    void OnBackFromEmailCodePanel() { ShowPart(Part::Address); }

    static bool IsValidEmail(const std::string& email);
    static bool IsVerificationCodeValid(const std::string& code);

    DESCRIBED(EmailVerificationPopup)

private:
    enum class Part : bool { Address, Code };
    void ShowPart(Part part);

    Ref<SceneObject> emailCodeSendPanel;
    Ref<SceneObject> emailVerificationPanel;
    Ref<ui::TextInput> emailInput;
    Ref<ui::TextInput> codeVerificationInput;
    Ref<ui::Label> enterCodeLabel;
    std::string currentEmailAddress;
    Delegate<const std::string&> onConfirmEmailPressed;
    Delegate<const std::string&> onConfirmCodePressed;
};

}
