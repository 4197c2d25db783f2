/*
 * Fills the account inputs from the tool settings, writes them back, and keeps them consistent
 * while they are edited. Show reads the settings and Keep stores them; in between, the handlers
 * adjust inputs that contradict the one just changed, using silent setters where a further handler
 * must not run. The login kind is not part of these settings: it goes straight to
 * CredentialsManager.
 */
#include "client/devtools/views/AccountToolUI.h"

#include "base/core/Text.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/startup/AccountManager.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LocalUserData.h"

namespace tolvex {

DESCRIBE(AccountToolUI, DevToolPanel) {
    FIELDS(loginType, socialCheckbox, socialInput, worldCheckbox, worldInput, newAccount, isCRM);
    HANDLERS(SocialCheckboxChanged, SocialInputChanged, WorldCheckboxChanged, WorldInputChanged, NewAccountChanged,
             CrmChanged);
}

namespace {

void TakeCohortsOfServer() {
    UserController::UserCohort().SetCohortsSource(CohortSource::backendUser, true);
}

}

void AccountToolUI::Show(const DevTools::ToolSettings& settings) {
    std::vector<ui::DropDownItemData> kinds;
    // The ids are the numeric values of the kinds, which OnLoginTypeChanged casts back.
    for (const LoginInfoKind kind : Enumeration::Values<LoginInfoKind>())
        kinds.push_back({std::to_string(static_cast<int>(kind)), Enumeration::Name(kind)});
    loginType->Init(std::move(kinds), {this, &AccountToolUI::OnLoginTypeChanged},
                    std::to_string(static_cast<int>(CredentialsManager::ActiveInfoKind())));
    const std::string id = settings.socialIdString.value_or("");
    // Without a saved id, the device's own is displayed.
    socialInput->SetValueSilently(id.empty() ? LocalUserData::deviceID() : id);
    socialCheckbox->SetValueSilently(settings.customSocialIdEnabled);
    worldInput->SetValueSilently(settings.worldIdString.value_or(""));
    worldCheckbox->SetValueSilently(settings.worldIdEnabled);
    newAccount->SetValueSilently(settings.newAccount);
    isCRM->SetValueSilently(settings.isCRMAccount);
    // The checkbox was set silently, so CrmChanged does not do this for a saved setting.
    if (settings.isCRMAccount) TakeCohortsOfServer();
}

void AccountToolUI::Keep(DevTools::ToolSettings& settings) {
    settings.customSocialIdEnabled = socialCheckbox->Value();
    // A blank social id leaves the saved one in place, whereas a blank world id is stored as it
    // is.
    if (!Text::IsBlank(socialInput->Value())) settings.socialIdString = socialInput->Value();
    settings.worldIdEnabled = worldCheckbox->Value();
    settings.worldIdString = worldInput->Value();
    settings.newAccount = newAccount->Value();
    settings.isCRMAccount = isCRM->Value();
}

void AccountToolUI::UpdateOverrideIDString(const std::string& id) {
    // Not the silent setter, so that SocialInputChanged can follow as it does for typed text.
    socialInput->SetValue(id);
}

void AccountToolUI::OnLoginTypeChanged(const ui::DropDownItemData& item, bool byPlayer) {
    if (const auto kind = item.IdAs<std::int32_t>(); byPlayer && kind)
        CredentialsManager::SetActiveInfoKind(static_cast<LoginInfoKind>(*kind));
}

void AccountToolUI::LogInByDevice() {
    CredentialsManager::SetActiveInfoKind(LoginInfoKind::DeviceId);
    loginType->ExternalSelection(std::to_string(static_cast<int>(LoginInfoKind::DeviceId)));
}

void AccountToolUI::SocialCheckboxChanged() {
    newAccount->SetValueSilently(false);
    // Unticking brings back the device's id. Ticking keeps any text already there, and only a
    // blank input gets a random id together with the device login.
    if (!socialCheckbox->Value()) return socialInput->SetValueSilently(LocalUserData::deviceID());
    if (!Text::IsBlank(socialInput->Value())) return;
    socialInput->SetValueSilently(AccountManager::GenerateRandomID());
    LogInByDevice();
}

void AccountToolUI::SocialInputChanged() {
    newAccount->SetValueSilently(false);
    socialCheckbox->SetValueSilently(!Text::IsBlank(socialInput->Value()));
    // Case is ignored, so both "crm1" and "MyCRM" tick the box. Removing the letters does not
    // untick it.
    if (Text::ToLower(socialInput->Value()).find("crm") != std::string::npos) isCRM->SetValue(true);
}

void AccountToolUI::WorldCheckboxChanged() {
    if (!worldCheckbox->Value()) worldInput->SetValueSilently("");
}

void AccountToolUI::WorldInputChanged() {
    worldCheckbox->SetValueSilently(!Text::IsBlank(worldInput->Value()));
}

void AccountToolUI::NewAccountChanged() {
    if (!newAccount->Value()) return;
    socialCheckbox->SetValueSilently(true);
    // Has to be silent: SocialInputChanged would untick newAccount again.
    socialInput->SetValueSilently(AccountManager::GenerateRandomID());
    worldCheckbox->SetValueSilently(false);
    worldInput->SetValueSilently("");
    LogInByDevice();
}

void AccountToolUI::CrmChanged() {
    if (isCRM->Value()) TakeCohortsOfServer();
}

}
