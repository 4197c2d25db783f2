/*
 * Lets the player set the look of a new fighter, then opens the customization screen with a
 * recruit made from it. Refresh and the OnChanged of the choices both lead to UpdateFighter, which
 * keeps appearance, the figure and the button in step. OnProceed reads the stored appearance.
 */
#include "client/recruiting/views/CustomFighterPopup.h"

#include "client/appearance/Screens.h"
#include "client/foundation/FirstSteps.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/GymTierGSI.h"

namespace tolvex {

DESCRIBE(CustomFighterPopup, PopupPanel) {
    FIELDS(cross, figure, choices, proceed);
    HANDLERS(OnProceed);
}

void CustomFighterPopup::Created() {
    PopupPanel::Created();
    choices->OnChanged += {this, &CustomFighterPopup::UpdateFighter};
}

void CustomFighterPopup::Refresh() {
    // Matches CloseOnBackButton, which ignores the back button in the same state: change one and
    // the other must follow.
    cross->SetActive(!IsOnboardingRunning());
    choices->Show(Subject() ? (*Subject())->AppearanceData : SkinAndWeight::DrawRandomFighter());
    choices->Light(IsOnboardingRunning());
    UpdateFighter();
}

void CustomFighterPopup::UpdateFighter() {
    appearance = choices->Look();
    proceed->SetInteractable(choices->IsAllowed());
    figure->Show(appearance);
}

void CustomFighterPopup::OnProceed() {
    // The starting points come from the table row of the user's highest gym tier.
    const auto tier = Storage::GetGrid<GymTierGSI>()->Get(UserController::UserGymData()->HighestGymTier());
    const auto recruit = std::make_shared<RecruitableFighter>(
        RecruitableFighter::CreateStandardFighterBase(appearance, tier->RecuitedFighterSkillPoints));
    recruit->UpdateFromCustomization(CustomizationWrapper::WithRandomNameAndCity(appearance));
    Hide();
    ScreensManager::Instance().Open(Screens::Recruit_CustomizationScreen, recruit);
}

void CustomFighterPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

// The player can't skip the first fighter.
void CustomFighterPopup::CloseOnBackButton() {
    if (!IsOnboardingRunning()) Hide();
}

}
