/*
 * Leads the player through two panels, one for the e-mail address and one for the code, and hands
 * each checked input to a delegate of the caller. ShowPart is the only switch between the panels
 * and prepares both inputs each time. The popup checks only the form of the input; whether the
 * code is right is up to the caller, who can call AskCode for another try.
 */
#include "client/startup/views/EmailVerificationPopup.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/TextInput.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/OwnMachine.h"
#include "texts/Startup.h"
#include "texts/Trouble.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(EmailVerificationPopup, PopupPanel) {
    FIELDS(emailCodeSendPanel, emailVerificationPanel, emailInput, codeVerificationInput, enterCodeLabel);
    HANDLERS(OnConfirmEmailSend, OnConfirmCodeSend, OnBackFromEmailCodePanel);
}

namespace {

// The length must be greater than this: "123" is refused and "1234" is accepted.
constexpr std::size_t minimumVerificationCodeLength = 3;

// Non-empty parts between dots, made of letters, digits, non-ASCII characters and the given signs.
bool IsDotted(std::string_view text, std::string_view signs) {
    // Refuses empty parts at the start, at the end and in the middle, such as ".a", "a." and
    // "a..b". A text without a dot is fine.
    if (text.empty() || text.starts_with('.') || text.ends_with('.') || text.find("..") != std::string_view::npos)
        return false;
    return std::ranges::all_of(text, [signs](char c) {
        // `std::isalnum` is undefined for negative values, which a plain `char` can have for bytes
        // outside ASCII.
        const auto byte = static_cast<unsigned char>(c);
        return byte >= 0x80 || std::isalnum(byte) != 0 || c == '.' || signs.find(c) != std::string_view::npos;
    });
}

}

void EmailVerificationPopup::Show(Delegate<const std::string&> confirmEmail, Delegate<const std::string&> confirmCode,
                                  const Delegate<>& onClose) {
    onConfirmEmailPressed = std::move(confirmEmail);
    onConfirmCodePressed = std::move(confirmCode);
    PopupPanel::Show(onClose);
    ShowPart(Part::Address);
}

void EmailVerificationPopup::ShowPart(Part part) {
    emailCodeSendPanel->SetActive(part == Part::Address);
    emailVerificationPanel->SetActive(part == Part::Code);
    // Cleared on each switch, so a refused code doesn't stay in the field.
    codeVerificationInput->SetValue("");
    const ICredential* const credential = CredentialsManager::GetCredentialKind(LoginInfoKind::Email);
    const std::string known = credential ? credential->LoginId() : "";
    // The address of the stored e-mail login comes first. The one from `UpdateEmailAddress` fills
    // the field only when there is no such login, or its id is empty.
    emailInput->SetValue(known.empty() ? currentEmailAddress : known);
    (part == Part::Address ? emailInput : codeVerificationInput)->SetSelected(true);
}

void EmailVerificationPopup::UpdateEmailAddress(const std::string& email) {
    currentEmailAddress = email;
    // The address is the player's input, so it is escaped to keep its characters from acting as
    // markup in the label.
    enterCodeLabel->SetText(Game_Connection::emailVerifyCode(ui::Markup::Escape(email)));
}

void EmailVerificationPopup::TellCode(const std::string& code) {
    enterCodeLabel->SetText(Game_Trouble::codeIsHere(code) + OwnMachine::HowToMove());
}

void EmailVerificationPopup::OnConfirmEmailSend() {
    const std::string email(Text::Trim(emailInput->Value()));
    if (!IsValidEmail(email)) return PopupSystem::Instance().ShowMessagePopup(Game_Connection::wrongEmail);
    onConfirmEmailPressed(email);
    // The delegate returns nothing, so the code panel opens whatever becomes of the request.
    // `OnBackFromEmailCodePanel` leads back to the address.
    ShowPart(Part::Code);
}

void EmailVerificationPopup::OnConfirmCodeSend() {
    const std::string code = codeVerificationInput->Value();
    if (!IsVerificationCodeValid(code))
        return PopupSystem::Instance().ShowMessagePopup(Game_Connection::wrongVerificationCode);
    onConfirmCodePressed(code);
}

// A plain address, without a name or brackets. It must not contain '|', which would allow a forged login.
bool EmailVerificationPopup::IsValidEmail(const std::string& email) {
    const std::string_view address = Text::Trim(email);
    const auto at = address.find('@');
    if (at == std::string_view::npos) return false;
    const std::string_view host = address.substr(at + 1);
    // The split is at the first '@', so a second one lands in the host and is refused there:
    // "a@b@c" gives the host "b@c", where '-' is the only extra sign allowed.
    return IsDotted(address.substr(0, at), "!#$%&'*+-/=?^_`{}~") && IsDotted(host, "-");
}

bool EmailVerificationPopup::IsVerificationCodeValid(const std::string& code) {
    return Text::Length(Text::Trim(code)) > minimumVerificationCodeLength;
}

}
