#pragma once

#include "base/engine/Component.h"
#include "client/hub/Places.h"

#include <vector>

namespace tolvex {

class Building;
class WorldUICamera;

// The city by night. Every house is a way to a feature; the first touch tells what it is, later ones lead there.
class CityMap : public Component {
public:
    // While the champions are shown, nothing else is to be pressed.
    void Show(bool winnersComeFirst);
    void Hide();
    void SetUpBuildings();

    WorldUICamera& Camera() const { return *worldCamera; }
    Building* BuildingOf(Place place) const;
    bool Spamlock() const { return spamlock; }

    void Created() override;

    DESCRIBED(CityMap)

private:
    void OnBuildingClicked(Building& building);

    Ref<WorldUICamera> worldCamera;
    std::vector<Ref<Building>> buildings;
    bool spamlock = false; // while what a house is stands before the player
};

}
