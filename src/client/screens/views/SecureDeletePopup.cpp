/*
 * Guards a permanent deletion behind a typed code. Refresh draws the code and keeps it in
 * secureString, and the yes handler compares the typed digits with it. Both answers hide the popup
 * before they call back, so what they still need is taken from it first.
 */
#include "client/screens/views/SecureDeletePopup.h"

#include "base/core/RandomGenerator.h"
#include "base/core/TypedDigits.h"
#include "base/ui/Ink.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SecureDeletePopup, PopupPanel) {
    FIELDS(textLabel, secureLabel, input);
    HANDLERS(YesBtnClicked, NoBtnClicked);
}

void SecureDeletePopup::Refresh() {
    // From 1000 up, so the code has four digits and no leading zero.
    secureString = std::to_string(CustomRandom::Random().Between(1000, 9999));
    textLabel->SetText(Subject().text);
    secureLabel->SetText(Screens_Popup::secureWord(Util::ForLabel(ui::Ink::Named("accent")) + secureString + "[-]"));
    input->SetValue("");
}

void SecureDeletePopup::YesBtnClicked() {
    const bool isRight = TypedDigits(input->Value()) == secureString;
    const auto question = std::make_shared<SecureQuestion>(Subject()); // hiding may destroy the popup
    Hide();
    if (isRight) return question->onConfirm();
    // The lambda shares the question, so it can be asked again even if this popup is gone.
    const auto askAgain = [question] { PopupSystem::Instance().Show(Popups::SecureDeletePopup, *question); };
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::game_noMatchKeyphrase, {question, askAgain});
}

void SecureDeletePopup::NoBtnClicked() {
    const SecureQuestion question = Subject();
    Hide();
    question.onCancel();
}

}
