/*
 * Shows two gyms side by side and makes the player give up one of them. Init fills both panels and
 * connects their buttons, so that a choice in one panel changes the state of both. Confirming
 * takes a typed code in the panel of the gym that is given up. The screen then runs exactly one of
 * the subject's delegates: the chosen one through Decide, or `cancel` when it closes without a
 * decision.
 */
#include "client/settings/views/ChooseProgressScreen.h"

#include "base/core/TypedDigits.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "base/ui/TextInput.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/screens/ScreensManager.h"
#include "client/settings/TypedCode.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GymTypeGSI.h"
#include "texts/Settings.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChooseProgressScreenPanel, Component) {
    FIELDS(gymIcon, gymName, userID, cash, credits, prestige, currentRank, fighters, gymInfo, confirmChoice,
           panelHighlight, chooseButton, keptGym, codeLabel, codeInput, confirmButton);
    HANDLERS(OnChoosePressed, OnConfirmPressed, OnCancelPressed, OnCodeInputChanged);
}
DESCRIBE(ChooseProgressScreen, VekScreen) {
    FIELDS(currentProgress, otherProgress, progressMessage);
}

namespace {

using GymData = ChooseProgressScreenPanel::GymData;

// Takes the same values from the running game that GymOf takes from a login's account; the two
// must fill the fields alike, or the panels can't be compared.
GymData CurrentGym() {
    const UserInfo& user = *UserController::User();
    const UserEconomy& economy = UserController::UserEconomy();
    return {.gymType = UserController::UserGymData()->CurrentGymId,
            .userID = user.Id,
            .gymName = user.GymName,
            .currentRank = economy.Points().Count,
            .credits = economy.Tokens().Count,
            .cash = economy.Gold().Count,
            .prestige = economy.Prestige().Count};
}

GymData GymOf(const GetAccountInfoResponse& account) {
    // A currency that the account doesn't list counts as 0.
    const auto count = [&](CurrencyType type) {
        for (const auto& item : account.CountableItems)
            if (item->BaseItemId == static_cast<std::int16_t>(type)) return item->Count;
        return std::int32_t{0};
    };
    return {.gymType = account.StorageGymTypeId,
            .userID = account.UserId,
            .gymName = account.GymName,
            .currentRank = count(CurrencyType::Trophies),
            .credits = count(CurrencyType::Credits),
            .cash = count(CurrencyType::Cash),
            .prestige = count(CurrencyType::Prestige)};
}

// A new player may not have named the gym yet.
std::string NameOf(const GymData& gym) {
    // The player typed this name, so it is escaped for the label; the fallback is the name of the
    // gym's type, or nothing if the type is unknown.
    if (!gym.gymName.empty()) return ui::Markup::Escape(gym.gymName);
    const auto kind = Storage::GetGrid<GymTypeGSI>()->Get(gym.gymType);
    return kind ? kind->Name() : "";
}

}

void ChooseProgressScreenPanel::SetGymData(const GymData& gym, const GymData& otherGym) {
    const auto show = [](const Ref<ui::Label>& label, std::int32_t number) {
        label->SetText(GlobalizationServiceFormatter::NumberToString(number));
    };
    gymIcon->SetSpriteName("GymPreRenders_" + std::to_string(gym.gymType));
    gymName->SetText(NameOf(gym));
    userID->SetText(Screens_Settings::UserID(gym.userID));
    show(cash, gym.cash);
    show(credits, gym.credits);
    show(prestige, gym.prestige);
    show(currentRank, gym.currentRank);
    CountFighters(gym.userID);
    // Names the other gym first, since typing the code in this panel keeps that one.
    keptGym->SetText(Screens_Settings::KeepOther(NameOf(otherGym), NameOf(gym)));
}

// Requests the number of the manager's fighters, which the account data of a login doesn't contain.
void ChooseProgressScreenPanel::CountFighters(std::int64_t manager) {
    const auto told = [this](const ManagerProfileInfoResponse& profile) {
        fighters->SetText(GlobalizationServiceFormatter::NumberToString(profile.Fighters));
    };
    // A failure shows no message, and the label keeps its text: the number is helpful, but the
    // choice doesn't depend on it.
    Ask(Operations::ManagerProfileInfoOp, {.UserId = manager},
        {.answered = {this, told}, .failure = Failure::IsSilent});
}

// In Choose the panel offers its button. In Confirm it is highlighted as the gym to keep, and in
// ConfirmOther its details make way for the code, as this gym would be given up.
void ChooseProgressScreenPanel::ChangeState(PanelState state) {
    panelHighlight->SetActive(state == PanelState::Confirm);
    gymInfo->SetActive(state != PanelState::ConfirmOther);
    chooseButton->Object().SetActive(state == PanelState::Choose);
    confirmChoice->SetActive(state == PanelState::ConfirmOther);
    // Each change of state draws a new code and empties the input, so a code typed for an earlier
    // choice can't confirm a later one.
    code = TypedCode::Draw();
    codeLabel->SetText(TypedCode::Spaced(code));
    codeInput->SetValue("");
    // Called directly to disable the button now: an empty input never equals four digits.
    OnCodeInputChanged();
}

void ChooseProgressScreenPanel::OnCodeInputChanged() {
    // The label spaces the digits, as in "4   7   1   2", but the input is compared with the plain
    // code "4712".
    confirmButton->SetInteractable(TypedDigits(codeInput->Value()) == code);
}

void ChooseProgressScreen::Init() {
    VekScreen::Init();
    const GymData own = CurrentGym();
    const GymData other = GymOf(Subject().other);
    // Each panel also needs the other gym, whose name appears in its confirmation text.
    currentProgress->SetGymData(own, other);
    otherProgress->SetGymData(other, own);
    // Builds a button's action from the two states it leads to. Choosing the current gym gives
    // Confirm to its own panel and ConfirmOther to the other one, so the code must be typed in the
    // other gym's panel.
    const auto show = [this](State current, State others) {
        return Delegate<>(this, [this, current, others] { Show(current, others); });
    };
    currentProgress->ChoosePressed = show(State::Confirm, State::ConfirmOther);
    otherProgress->ChoosePressed = show(State::ConfirmOther, State::Confirm);
    currentProgress->CancelPressed = otherProgress->CancelPressed = show(State::Choose, State::Choose);
    // Typing the code in one gym's panel gives up that gym.
    currentProgress->ConfirmPressed = {this, [this] { Decide(Subject().chooseOther); }};
    otherProgress->ConfirmPressed = {this, [this] { Decide(Subject().chooseCurrent); }};
    Show(State::Choose, State::Choose);
}

void ChooseProgressScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Settings::TwoGyms);
}

void ChooseProgressScreen::Show(State current, State other) {
    currentProgress->ChangeState(current);
    otherProgress->ChangeState(other);
    // The general message is visible only while no gym is chosen; a choice puts both panels out of
    // Choose together.
    progressMessage->SetActive(current == State::Choose);
}

void ChooseProgressScreen::Decide(const Delegate<>& action) {
    // Set before the screen is left, because Close would otherwise run `cancel` in addition to the
    // chosen action.
    isDecided = true;
    const Delegate<> decided = action; // a copy that outlives the screen
    ScreensManager::Instance().OpenPreviousBundleScreen();
    // Runs after the previous screen is back, so that popups or a reload started by the action
    // don't meet this screen.
    decided();
}

void ChooseProgressScreen::Close() {
    VekScreen::Close();
    // The exchange reads the flag and sets it in one step, so a second Close doesn't cancel again.
    if (!std::exchange(isDecided, true)) Subject().cancel();
}

}
