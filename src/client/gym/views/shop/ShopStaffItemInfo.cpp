#include "client/gym/views/shop/ShopStaffItemInfo.h"

#include "base/ui/Markup.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Gym.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ShopStaffItemInfo) {
    d.Base<VekScreen>()
        .Field("portrait", &ShopStaffItemInfo::portrait)
        .Field("nameLabel", &ShopStaffItemInfo::nameLabel)
        .Field("tier", &ShopStaffItemInfo::tier)
        .Field("description", &ShopStaffItemInfo::description)
        .Field("skills", &ShopStaffItemInfo::skills)
        .Field("priceDisplay", &ShopStaffItemInfo::priceDisplay)
        .Field("hireButton", &ShopStaffItemInfo::hireButton)
        .Handler("OnPurchase", &ShopStaffItemInfo::OnPurchase);
}

void ShopStaffItemInfo::RefreshScreen() {
    const TrainerGRSI& row = *Subject()->WrappedGrsi();
    NavigationPanelHelper::ChangeCrossPanelTitle({}, !Subject()->IsHired());
    nameLabel->SetText(ui::Markup::Escape(row.Name()));
    tier->SetText(Game_Item::tier(row.Tier));
    description->SetText(row.Biography());
    auto taught = row.TrainingSkillIdPoint.begin();
    for (const auto& skill : skills) {
        const bool isShown = taught != row.TrainingSkillIdPoint.end();
        skill->Object().SetActive(isShown);
        if (!isShown) continue;
        skill->Show(taught->first, taught->second);
        ++taught;
    }
    priceDisplay->Object().SetActive(!Subject()->IsHired());
    priceDisplay->Init(Subject()->Price());
    priceDisplay->ValidateAmountAgainstUserCurrencies();
    hireButton->Object().SetActive(!Subject()->IsHired());
    Subject()->LoadCharacterPortrait(
        {this, [this](const std::shared_ptr<Texture>& texture) { portrait->SetTexture(texture); }});
}

void ShopStaffItemInfo::OnPurchase() {
    if (waiting || !UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(Subject()->Price(), {}, {}))
        return;
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_Popup::purchase_trainerConfirm(Subject()->WrappedGrsi()->Name()),
        {this, &ShopStaffItemInfo::OnPurchaseConfirmed});
}

void ShopStaffItemInfo::OnPurchaseConfirmed() {
    waiting = PopupSystem::Instance().CoverWithLoading();
    const auto hired = [this] {
        waiting = nullptr;
        PopupSystem::Instance().ShowMessagePopup(
            Screens_Popup::purchase_trainerSucceed(Subject()->WrappedGrsi()->Name()),
            {this, [] { ScreensManager::Instance().OpenPreviousBundleScreen(true); }});
    };
    Gym::HireTrainer(Subject()->ID(),
                     {.settled = {this, hired}, .failed = {this, [this](std::int16_t) { waiting = nullptr; }}});
}

}
