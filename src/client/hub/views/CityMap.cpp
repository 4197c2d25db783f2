/*
 * Runs the city view: it collects the buildings once, sets up their look on each opening and
 * unlock change, and decides what a touch does. A touch enters the place at once or opens a popup
 * that describes it, and spamlock blocks further touches until that popup has closed. After
 * Show(true) the caller has to call SetUpBuildings when the champions are done, or the dimmed
 * buildings stay dark.
 */
#include "client/hub/views/CityMap.h"

#include "client/foundation/FirstSteps.h"
#include "client/hub/Screens.h"
#include "client/hub/views/Building.h"
#include "client/hub/views/GoPopup.h"
#include "client/hub/views/WorldUICamera.h"
#include "client/player/UserController.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

DESCRIBE(CityMap, Component) {}

void CityMap::Created() {
    worldCamera = Object().GetComponentInChildren<WorldUICamera>(Inactive::Include);
    for (Building* const building : Object().GetComponentsInChildren<Building>(Inactive::Include)) {
        building->onClick += {this, &CityMap::OnBuildingClicked};
        buildings.emplace_back(building);
    }
    // The player may claim a chapter while the city is open.
    UserController::OnUserUnlocksUpdated() += {this, &CityMap::SetUpBuildings};
}

void CityMap::Show(bool winnersComeFirst) {
    spamlock = false;
    Object().SetActive(true);
    worldCamera->ZoomOutFromClose();
    if (!winnersComeFirst) return SetUpBuildings();
    for (const Ref<Building>& building : buildings)
        if (building->Place() != Place::ProfessionalLeague) building->DisableBuildingForAnimation();
}

void CityMap::SetUpBuildings() {
    using Lessons = FeaturesTutorialController;
    // ShowUnlockGraphics ends with a Refresh, so each branch of the loop below refreshes its
    // building.
    const auto invite = [](Building& building, Unlocks feature) {
        building.ShowUnlockGraphics(Lessons::IsFeatureOnStep(feature, 1),
                                    ManagerJourneyController::GetChapterCharacterToUnlock(feature));
    };
    for (const Ref<Building>& building : buildings) {
        if (building->Place() == Place::DisciplineAcademy)
            invite(*building, Unlocks::Disciplines);
        else if (building->Place() == Place::Gladiator)
            invite(*building, Unlocks::Gladiator);
        else if (building->Place() == Place::Shop)
            building->ShowUnlockGraphics(Lessons::IsFeatureBetweenSteps(Unlocks::BaseSkills, 3, 11));
        else
            building->Refresh();
    }
}

void CityMap::Hide() {
    Object().SetActive(false);
}

Building* CityMap::BuildingOf(Place place) const {
    for (const Ref<Building>& building : buildings)
        if (building->Place() == place) return building.Get();
    return nullptr;
}

void CityMap::OnBuildingClicked(Building& building) {
    // A touch while the camera is pulled moves the map and doesn't open a building.
    if (spamlock || worldCamera->IsPulled()) return;
    const Place place = building.Place();
    // An unlocked place that isn't new is entered at once. A new or locked one and the
    // construction site get the popup.
    const bool isOpen = place != Place::UnderConstruction && Places::IsUnlocked(place);
    // Skips the explanation when the onboarding sends the player to a building.
    if (IsOnboardingRunning() || (isOpen && !Places::IsNew(place))) return Places::Enter(place);
    spamlock = true;
    // The first delegate is the way in, for the popup's button. The second runs at the popup's
    // end, lifts the lock and redraws the signs.
    PopupSystem::Instance().Show(Popups::GoPopup, WayToPlace{place, {this, [place] { Places::Enter(place); }}},
                                 {this, [this] {
                                      spamlock = false;
                                      SetUpBuildings();
                                  }});
    // A locked place isn't marked, so its first visit is still to come when it opens.
    if (isOpen) Places::MarkVisited(place);
}

}
