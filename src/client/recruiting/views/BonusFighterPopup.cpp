/*
 * Shows the fighter that comes with a purchase and, once they are claimable, turns the chosen look
 * into a recruit. Refresh fills the texts, the timer and the choices. It and each change of the
 * choices lead to UpdateFighter, which stores the look in appearance. OnClaim builds the recruit
 * from that stored look and hands it to the customization screen.
 */
#include "client/recruiting/views/BonusFighterPopup.h"

#include "client/appearance/Screens.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/FighterRecords.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/BonusFighterSetupGSI.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

bool IsClaimable() {
    return UserController::UserBonuses().BonusFighterClaimState() == BonusFighterClaimState::Claimable;
}

}

DESCRIBE(BonusFighterPopup, PopupPanel) {
    FIELDS(figure, choices, description, fighterLevelDescription, levelBar, expirationTimer, storeButton,
           activeClaimButton);
    HANDLERS(OnVisitStore, OnClaim);
}

void BonusFighterPopup::Created() {
    PopupPanel::Created();
    choices->OnChanged += {this, &BonusFighterPopup::UpdateFighter};
}

void BonusFighterPopup::Refresh() {
    const auto gift = Storage::GetGrid<BonusFighterSetupGSI>()->Offered();
    const bool isClaimable = IsClaimable();
    description->SetText(isClaimable ? Screens_Popup_BonusFighter::DescriptionAfterBoughtOTP
                                     : Screens_Popup_BonusFighter::DescriptionPartOne);
    fighterLevelDescription->SetText(Screens_Popup_BonusFighter::DescriptionPartTwo(
        GlobalizationServiceFormatter::NumberToString(FighterSkillHelper::GetFighterLevel(gift->SkillPoints))));
    // Both sums get the same value: a gift of 300 points is passed as 300 of 300.
    levelBar->Init(FighterSimpleDTO{.SumSkills = gift->SkillPoints, .MaxSumSkills = gift->SkillPoints}, true);
    storeButton->SetActive(!isClaimable);
    const auto begin = UserController::User()->OnboardCompletionTime;
    // The countdown runs only while the fighter isn't claimable and the onboarding has a
    // completion time. It ends at that time plus the configured seconds: with 86400, one day after
    // the onboarding.
    if (isClaimable || !begin)
        expirationTimer->ClearAndHide();
    else
        expirationTimer->StartupNewCountdown(
            *begin + TimeSpan::FromSeconds(ConfigHelper::Get(ConfigTypes::otp_bonus_fighter_validity_time)),
            Screens_Popup_BonusFighter::OfferExpiresIn, {{0, {this, &BonusFighterPopup::Hide}}});
    // Without a subject, each Refresh draws a new random look.
    choices->Show(Subject() ? (*Subject())->AppearanceData : SkinAndWeight::DrawRandomFighter());
    UpdateFighter();
}

void BonusFighterPopup::UpdateFighter() {
    appearance = choices->Look();
    // Look() has just replaced the whole appearance, so the gift's assets must be set again after
    // it on each change.
    appearance.SetAssetIds(Storage::GetGrid<BonusFighterSetupGSI>()->Offered()->Assets);
    // Two conditions must hold: the fighter is claimable, and the choices are allowed. A look can
    // therefore be tried out before the purchase, but not claimed.
    activeClaimButton->SetInteractable(IsClaimable() && choices->IsAllowed());
    figure->Show(appearance);
}

void BonusFighterPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

void BonusFighterPopup::OnVisitStore() {
    Hide();
    OpenShopScreen(Screens::Shop_OneTimePurchaseScreen);
}

void BonusFighterPopup::OnClaim() {
    // With a full roster it stops here, before a recruit is made or any popup is hidden.
    if (Gym::Current()->IsRosterFull()) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::roaster_full);
    const auto gift = Storage::GetGrid<BonusFighterSetupGSI>()->Offered();
    const auto recruit =
        std::make_shared<RecruitableFighter>(RecruitableFighter::CreateBonusFighterBase(appearance, gift->SkillPoints));
    recruit->UpdateFromCustomization(CustomizationWrapper::WithRandomNameAndCity(appearance));
    // The window of the pack that the fighter came with would cover the next screen.
    PopupSystem::Instance().HideAll({.loginTypeStays = true});
    ScreensManager::Instance().Open(Screens::Recruit_CustomizationScreen, recruit);
}

}
