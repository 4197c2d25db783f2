#pragma once

#include "base/engine/Component.h"
#include "client/hub/Places.h"

#include <vector>

namespace tolvex {

class Building;
class WorldUICamera;

// The city at night. Each building leads to a feature; the first touch explains it, later ones open it.
class CityMap : public Component {
public:
    // `winnersComeFirst`: dims the other buildings while the champions are shown.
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
    bool spamlock = false; // while the description of a building is open
};

}
