#include "client/widgets/CurrencyCountDisplay.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/FirstSteps.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/RewardUIHelper.h"
#include "client/player/SceneHelpers.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyInfoPopup.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/Screens.h"
#include "client/widgets/UIstandardColors.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Bonuses are hidden from new players, who have enough to learn.
bool KnowsTheGame() {
    const UserInfo* const user = UserController::User();
    return user && user->OnboardCompletionTime && !IsTutorialRunning();
}

}

DESCRIBE(CurrencyCountDisplay, Component) {
    FIELDS(countLabel, icon);
    HANDLERS(OnClickCurrency);
}

void CurrencyCountDisplay::Show(const CurrencyData& currency, bool hasPlus) {
    currencyData.emplace(currency.Clone());
    Object().SetActive(true);
    const std::string count = GlobalizationServiceFormatter::NumberToString(Count());
    countLabel->SetText(hasPlus ? Game_Common::UnitIncrease(count) : count);
    icon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(Type()));
    Util::AdjustAspectRatio(*icon);
}

void CurrencyCountDisplay::ResetCount() {
    if (currencyData) currencyData->CountDouble = 0;
}

bool CurrencyCountDisplay::ToggleValidColor(bool valid) {
    if (!originalColor) originalColor = countLabel->Color();
    // The bright red is for dark grounds, the deep one for light buttons.
    const Color red = originalColor->r > 0.5F ? ui::Ink::Named("bad") : UIstandardColors::SubtractRed();
    countLabel->SetColor(valid ? *originalColor : red);
    return valid;
}

void CurrencyCountDisplay::SetGradientColor(Color bottomColor, Color topColor) {
    countLabel->SetGradient(topColor, bottomColor);
}

bool CurrencyCountDisplay::IsTappable() const {
    using enum CurrencyType;
    const CurrencyType type = Type();
    return type != None && type != Members && type != Keys && type != StarCoins && type != DailyObjectivePoints &&
           type != SkillpointTokens;
}

void CurrencyCountDisplay::OnClickCurrency() {
    if (!KnowsTheGame()) return;
    if (onClick && currencyData) return onClick(Type());
    if (IsTappable()) PopupSystem::Instance().Show(Popups::CurrencyTipPopup, CurrencyTip{&Object(), Type()});
}

}
