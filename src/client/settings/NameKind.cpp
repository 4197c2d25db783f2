/*
 * Holds what the manager's name and the gym's name have in common: their current values, texts,
 * checks and the request that changes them. Forms ask ProblemOf for a message before they call
 * Send, which updates the local player data once the server has accepted the names and then
 * reports back.
 */
#include "client/settings/NameKind.h"

#include "base/core/Text.h"
#include "client/foundation/Service.h"
#include "client/link/Ask.h"
#include "client/partners/ICRMService.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/settings/Screens.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/rules/NameGuru.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

bool IsManager(NameKind kind) {
    return kind == NameKind::Manager;
}

}

std::string Names::CurrentOf(NameKind kind) {
    const UserInfo* const user = UserController::User();
    // Without a loaded user the name is empty, just like one that wasn't chosen yet.
    return !user ? "" : IsManager(kind) ? user->ManagerName : user->GymName;
}

std::string Names::TitleOf(NameKind kind) {
    return IsManager(kind) ? Game_Common::ManagerName : Game_Gym::gymName;
}

std::string Names::WantsMoreLetters(NameKind kind) {
    return IsManager(kind) ? Screens_Popup::welcome_chooseManager : Screens_Popup::welcome_chooseGymName;
}

std::string Names::ProblemOf(NameKind kind, const std::string& name) {
    const std::string former = CurrentOf(kind);
    const NameStatus status = NameGuru::FullValidCheck(name, former);
    if (status == NameStatus::Valid) return {};
    // Needs a former name: if both were empty, they would be equal, and a new player would read
    // that the name is the same instead of that it is too short.
    if (!former.empty() && Text::EqualsIgnoringCase(name, former)) return Screens_Popup::SameName;
    if (status == NameStatus::TooShort || status == NameStatus::Empty)
        return IsManager(kind) ? Screens_Popup::LongerManagerName : Screens_Popup::LongerGymName;
    return IsManager(kind) ? Screens_Popup::InvalidManagerName : Screens_Popup::InvalidGymName;
}

void Names::OfferChange(NameKind kind) {
    if (UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen({NameGuru::NameChangeCost()}))
        PopupSystem::Instance().Show(Popups::ChangeNamePopup, kind);
}

void Names::Send(const std::string& managerName, const std::string& gymName, const Delegate<bool>& done) {
    // Both callbacks share this copy of `done`, which lives as long as they do and also serves as
    // their target.
    const auto kept = std::make_shared<Delegate<bool>>(done);
    const auto accepted = [kept, managerName, gymName] {
        // Comes before the rest, so that the code below and `done` see the new names. The
        // manager's name is read back from the user because the parameter is empty when only the
        // gym is renamed.
        UserController::ChangeNames(managerName, gymName);
        if (const UserInfo* const user = UserController::User())
            if (auto* const desk = Service::TryGet<ICRMService>()) desk->AuthenticateUser(user->Id, user->ManagerName);
        (*kept)(true);
    };
    Ask(Operations::UpdateUserInfoOp, UpdateUserInfoRequest::For(managerName, gymName),
        {.settled = {kept, accepted}, .failed = {kept, [kept](std::int16_t) { (*kept)(false); }}});
}

}
