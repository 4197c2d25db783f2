/*
 * Fills a popup that compares a gym item with the next one in its upgrade chain, and starts the
 * upgrade on a tap. Refresh finds the next item in the ItemGSI table, hands old and new values to
 * the comparison rows, and shows the next item's price. OnTapConfirm passes the subject to
 * ItemUpgradeController, with Hide as the callback.
 */
#include "client/gym/views/GymItemUpgradePopup.h"

#include "client/gym/ItemGSIExt.h"
#include "client/gym/ItemUpgradeController.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/widgets/ButtonText.h"
#include "shared/data/Storage.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Training.h"

#include <cmath>

namespace tolvex {

DESCRIBE(GymItemUpgradePopup, PopupPanel) {
    FIELDS(portrait, descriptionLabel, upgradeTimeLabel, generationPowerElement, prestigeGainElement,
           prestigeCapElement, trainingSpeedElement, maxSkillpointsElement, priceDisplay, upgradeButton);
    HANDLERS(OnTapConfirm);
}

void GymItemUpgradePopup::Refresh() {
    using namespace ScriptLocalization;
    const auto table = Storage::GetGrid<ItemGSI>();
    const auto old = Subject()->ItemGRSI();
    const auto next = old ? table->GetNextUpgradeItem(*old) : nullptr;
    // A subject without a table row and one at the end of its chain both stop here, before any
    // element is touched.
    if (!next) return;
    // Undoes the lock that OnTapConfirm sets.
    upgradeButton->SetInteractable(true);
    portrait->ShowItem(static_cast<std::int16_t>(next->InnerKey()));
    descriptionLabel->SetText(Screens_Popup_GymItemUpgradePopup::FromToTier(next->DisplayName(), next->Tier));
    upgradeTimeLabel->SetText(Util::IntToTimeString(next->UpgradeTime(), 2));

    // Power only matters for decorations and fully upgraded items.
    if (old->IsDecoration || !table->GetNextUpgradeItem(*next))
        generationPowerElement->Set(Screens_Popup_GymItemUpgradePopup::UpgradedGenerationPower,
                                    ItemGSIExt::GetItemGenerationPower(*old),
                                    ItemGSIExt::GetItemGenerationPower(*next));
    else
        generationPowerElement->Hide();
    // The literal "{0}" is the argument here, so the localized text keeps a placeholder that Set
    // fills with each number later.
    prestigeGainElement->Set(Screens_Popup_GymItemUpgradePopup::UpgradedPrestigeGeneration, old->GeneratePrestige,
                             next->GeneratePrestige, Screens_Popup_GymItemUpgradePopup::NewPrestigeGain("{0}"));
    // Rounded down before the comparison: limits of 10.2 and 10.8 both become 10, and Set then
    // hides the row.
    prestigeCapElement->Set(Screens_Popup_GymItemUpgradePopup::UpgradedMaxPrestigeCap, std::floor(old->PrestigeLimit),
                            std::floor(next->PrestigeLimit));
    trainingSpeedElement->Set(Screens_Popup_GymItemUpgradePopup::TrainingTimeReduction, old->TrainingTimeReduce,
                              next->TrainingTimeReduce, Game_Common::Percentage("{0}"));
    const auto oldTier = old->TierGRSI();
    const auto nextTier = next->TierGRSI();
    if (!old->IsDecoration && oldTier && nextTier)
        maxSkillpointsElement->Set(Screens_Popup_GymItemUpgradePopup::MaxTrainableSkillpoints, oldTier->MaxSkillPoints,
                                   nextTier->MaxSkillPoints);
    else
        maxSkillpointsElement->Hide();

    priceDisplay->Init(ItemGSIExt::GetItemPrice(*next));
    priceDisplay->ValidateAmountAgainstUserCurrencies();
    // If CanUpgrade is false, the button keeps its upgrade text whatever the balance is.
    const bool lacksMoney =
        Subject()->CanUpgrade() && !UserController::UserEconomy().CanBuy(ItemGSIExt::GetItemPrice(*next));
    SetButtonText(*upgradeButton, lacksMoney ? Screens_MentalTraining::GetResources : Screens_MentalTraining::Upgrade);
}

void GymItemUpgradePopup::OnTapConfirm() {
    // Locked before the request, so that a second tap can't start another upgrade.
    upgradeButton->SetInteractable(false);
    ItemUpgradeController::UpgradeItem(*Subject(), {this, &GymItemUpgradePopup::Hide});
}

}
