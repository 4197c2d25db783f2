#pragma once

#include "base/engine/Component.h"
#include "base/ui/Area.h"

#include <vector>

namespace tolvex {

class MainScreenMenuDrawer;

// Signs stay with their items while the camera moves, and make room for one another and for the hub when it rests. From
// then on, only those move that something new covers, because the player may be about to press another.
class SignPlaces : public Component {
public:
    // From back to front. Within each layer, the nearer sign is in front. The first two may be covered.
    enum class Layer { Prestige, Strength, Time, Reward, Stash };
    struct Sign {
        Layer layer{};
        float nearness = 0;
        Ref<SceneObject> object;
    };
    // Needed whenever a sign may have come, gone or changed its item's place.
    void Place(std::vector<Sign> all);

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(SignPlaces)

private:
    void WatchCamera();
    std::vector<Rect> TakenByHub() const;
    void KeepApart();

    std::vector<Ref<ui::Area>> covers; // everything of the hub that lies over the gym, except for the menus
    Ref<MainScreenMenuDrawer> menus;
    std::vector<Sign> signs; // from back to front
    Vector3 seenFrom;        // the camera's position
    float resting = 0;       // seconds since the camera has moved
    bool mayMove = false;    // whether signs may leave places that are still free
    bool isArranged = false;
};

}
