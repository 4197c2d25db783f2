/*
 * Fills the popup from its subject, a place and the way into it, and calls that way when the
 * button is clicked.
 */
#include "client/hub/views/GoPopup.h"

#include "texts/Hub.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GoPopup, PopupPanel) {
    FIELDS(titleLabel, descriptionLabel, unlockLabel, goButton, unlockedButtonFX, buttonLabel);
    HANDLERS(OnGoButtonClicked);
}

void GoPopup::Refresh() {
    const Place place = Subject().place;
    const bool isUnlocked = Places::IsUnlocked(place);
    const bool canGo = isUnlocked && place != Place::UnderConstruction;
    titleLabel->SetText(Places::Title(place));
    descriptionLabel->SetText(Places::Description(place));
    unlockLabel->SetText(Places::UnlockText(place));
    unlockLabel->Object().SetActive(!isUnlocked && !Places::UnlockText(place).empty());
    goButton->SetInteractable(canGo);
    // An open place without an unlock text gets the plain button, without the effect.
    unlockedButtonFX->SetActive(canGo && !Places::UnlockText(place).empty());
    buttonLabel->SetText(canGo ? Screens_Main_CityMap_GoPopup::Go : Screens_CityMap::LockedBuildingButton);
}

void GoPopup::OnGoButtonClicked() {
    // Copied before Hide, so that the call below doesn't depend on the popup still holding its
    // subject.
    const Delegate<> go = Subject().go;
    Hide();
    go();
}

}
