/*
 * Asks for an age and consent to the legal texts, then passes the answer on. Init has to come
 * first: it stores the three callbacks, and whether `revoke` is set decides between the first
 * question and the view for the settings. Accepting switches the privacy scope and data collection
 * on, while declining and revoking switch both off; after that the matching callback runs. Legal
 * texts open as web pages or in a window inside the popup.
 */
#include "client/startup/views/UserAgreementPopup.h"

#include "base/ui/Label.h"
#include "client/foundation/Service.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/partners/DataCollection.h"
#include "client/player/UserController.h"
#include "client/screens/WebPage.h"
#include "client/startup/GameManager.h"
#include "client/widgets/AgeSlider.h"
#include "texts/Legal.h"
#include "texts/Startup.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(UserAgreementPopup, PopupPanel) {
    FIELDS(theLabel, ageSlider, gdprWindow, privacy, decline, revokeButton);
    HANDLERS(OnAccept, OnDeclined, OnRevoke, OpenTermsOfService, OpenPrivacyPolicy, ShowGDPR, HideGDPR);
}

namespace {

constexpr int YoungestAge = 3;
constexpr int OldestAge = 80;
constexpr int UsualAge = 20;

}

void UserAgreementPopup::Init(Delegate<> success, Delegate<> declined, Delegate<> revoke) {
    onSuccess = std::move(success);
    onDeclined = std::move(declined);
    onRevoke = std::move(revoke);
    Show();
    gdprWindow->SetActive(false);
    // Without a web page for the privacy policy, the text in this popup takes its place.
    privacy->SetActive(!DeploymentSettings::Current().privacyPolicyURL.empty());
    // In the settings, the player has agreed before and may leave it at that. "Not now" would withdraw the consent, and
    // looks harmless.
    const bool isInSettings = static_cast<bool>(onRevoke);
    Object().Find("frame/head/cross")->SetActive(isInSettings);
    decline->SetActive(!isInSettings);
    revokeButton->SetActive(isInSettings);
    // An age below 1 counts as not given, so 0 starts the slider at 20, while a stored 35 starts
    // it at 35.
    currentAgeValue = UserController::UserAge() < 1 ? UsualAge : UserController::UserAge();
    ageSlider->Init(currentAgeValue, YoungestAge, OldestAge);
    // The field already holds the start value, so accepting without moving the slider stores that
    // age.
    ageSlider->OnAgeValueChanged += {this, [this](std::int32_t age) { currentAgeValue = age; }};
}

void UserAgreementPopup::OnAccept() {
    // A second tap must not run the success callback again. The lock is not released, since Hide()
    // destroys the popup.
    if (std::exchange(spamlock, true)) return;
    Service::EnableScope(Scope::UserPrivacy);
    DataCollection::SetAllowed(true);
    UserController::SetUserAge(currentAgeValue);
    // Copied first because Hide() destroys the popup, so the member can't be relied on afterwards.
    const Delegate<> next = onSuccess;
    Hide();
    next();
}

void UserAgreementPopup::DeclineAgreement() {
    Service::DisableScope(Scope::UserPrivacy);
    DataCollection::SetAllowed(false);
}

void UserAgreementPopup::OnDeclined() {
    DeclineAgreement();
    const Delegate<> next = onDeclined;
    Hide();
    next();
}

void UserAgreementPopup::OnRevoke() {
    DeclineAgreement();
    // Unlike the other two answers, this one doesn't hide the popup; that is left to the callback.
    onRevoke();
}

void UserAgreementPopup::OpenTermsOfService() {
    // Without a web page, shows the text that ships with the game.
    const std::string& address = DeploymentSettings::Current().termsOfServiceURL;
    address.empty() ? ShowDocument(Screens_UserAgreement::Terms, Screens_UserAgreement::TermsText)
                    : WebPage::Open(address);
}
void UserAgreementPopup::OpenPrivacyPolicy() {
    WebPage::Open(DeploymentSettings::Current().privacyPolicyURL);
}
void UserAgreementPopup::ShowGDPR() {
    ShowDocument(Screens_UserAgreement::YourData, Screens_UserAgreement::YourDataText);
}
void UserAgreementPopup::ShowDocument(const std::string& title, const std::string& text) {
    gdprWindow->Find("frame/head/title")->GetComponent<ui::Label>()->SetText(title);
    theLabel->SetText(text);
    gdprWindow->SetActive(true);
}
void UserAgreementPopup::HideGDPR() {
    gdprWindow->SetActive(false);
}

void UserAgreementPopup::CloseOnBackButton() {
    // Closing in the settings runs no callback and leaves the consent as it was. The first
    // question needs an answer, so the back key offers to quit the game there.
    if (gdprWindow->ActiveSelf()) return HideGDPR();
    if (onRevoke) return Hide();
    GameManager::Instance().ShowCloseGamePopup();
}

}
