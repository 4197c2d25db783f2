#include "client/widgets/CurrencyCountDisplay.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/FirstSteps.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/ManagerPerksController.h"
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

void ShowUnlessEmpty(ui::Label& label, const std::string& text) {
    label.SetText(text);
    label.Object().SetActive(!text.empty());
}

}

DESCRIBE(CurrencyCountDisplay) {
    d.Base<Component>()
        .Field("countLabel", &CurrencyCountDisplay::countLabel)
        .Field("icon", &CurrencyCountDisplay::icon)
        .OptionalField("rarityEdge", &CurrencyCountDisplay::rarityEdge)
        .OptionalField("bonusCountLabel", &CurrencyCountDisplay::bonusCountLabel)
        .OptionalField("bonusChanceLabel", &CurrencyCountDisplay::bonusChanceLabel)
        .Field("maxAmountForXTimesPrefix", &CurrencyCountDisplay::maxAmountForXTimesPrefix)
        .Field("useXTimesPrefix", &CurrencyCountDisplay::useXTimesPrefix)
        .Field("selectiveCurrencyTypeForXTimesPrefix", &CurrencyCountDisplay::selectiveCurrencyTypeForXTimesPrefix)
        .Field("useSmallSprite", &CurrencyCountDisplay::useSmallSprite)
        .Field("shouldTintBasedOnRarity", &CurrencyCountDisplay::shouldTintBasedOnRarity)
        .Field("iconMaxWidth", &CurrencyCountDisplay::iconMaxWidth)
        .Handler("OnClickCurrency", &CurrencyCountDisplay::OnClickCurrency);
}

void CurrencyCountDisplay::Show(const CurrencyData& currency, bool addPlus, bool hideOnZero) {
    currencyData.emplace(currency.Clone());
    const bool isShown = Count() > 0 || !hideOnZero;
    Object().SetActive(isShown);
    countLabel->SetText(isShown ? Wording(addPlus) : "");
    if (isShown) {
        ShowIcon();
        if (shouldTintBasedOnRarity) TintBasedOnRarity();
    }
    TryToShowBonus();
}

std::string CurrencyCountDisplay::Wording(bool addPlus) const {
    const std::string number = GlobalizationServiceFormatter::NumberToString(Count());
    if (addPlus) return Game_Common::UnitIncrease(number);
    const bool countsUnits =
        useXTimesPrefix && Count() <= maxAmountForXTimesPrefix &&
        (!selectiveCurrencyTypeForXTimesPrefix || RewardUIHelper::IsConsideredIndividualItem(Type()));
    return countsUnits ? Game_Common::XUnits(number) : number;
}

void CurrencyCountDisplay::ShowIcon() {
    icon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(Type(), useSmallSprite));
    if (!iconHeight) iconHeight = icon->Height();
    icon->SetHeight(*iconHeight);
    Util::AdjustAspectRatio(*icon, true, {}, iconMaxWidth > 0 ? std::optional(iconMaxWidth) : std::nullopt);
}

void CurrencyCountDisplay::TintBasedOnRarity() {
    const RewardRarity rarity = RewardUIHelper::GetRarityForCurrency(Type());
    countLabel->SetGradient(RewardUIHelper::GetLabelGradientTopColor(rarity),
                            RewardUIHelper::GetLabelGradientBottomColor(rarity));
    if (!rarityEdge) return;
    const Color edge = RewardUIHelper::GetBackgroundEdgeColor(rarity);
    for (ui::Sprite* sprite : rarityEdge->Object().GetComponentsInChildren<ui::Sprite>(Inactive::Include))
        sprite->SetColor(sprite == rarityEdge ? edge : edge.WithAlpha(sprite->Alpha()));
}

// A label without a value is not changed.
void CurrencyCountDisplay::TryToShowBonus() {
    const std::optional<std::int32_t> chance = currencyData->BonusChance;
    const std::optional<std::int32_t> bonus = currencyData->Bonus;
    if (chance && bonusChanceLabel)
        ShowUnlessEmpty(
            *bonusChanceLabel,
            *chance > 0 ? ManagerPerksController::Instance().GetStringForManagerPerkBonusChance(Type(), *chance) : "");
    if (!bonus || !bonusCountLabel) return;
    const std::string number = GlobalizationServiceFormatter::NumberToString(*bonus);
    ShowUnlessEmpty(*bonusCountLabel, *bonus > 0 ? Game_Common::UnitIncrease(number) : "");
}

void CurrencyCountDisplay::ResetCount() {
    if (currencyData) currencyData->CountDouble = 0;
}

bool CurrencyCountDisplay::ToggleValidColor(bool valid) {
    if (!originalColor) originalColor = countLabel->Color();
    countLabel->SetColor(valid ? *originalColor : UIstandardColors::SubtractRed());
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
