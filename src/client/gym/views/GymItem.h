#pragma once

#include "base/engine/Component.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/physics/Collider.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/GymBoughtItem.h"
#include "client/gym/views/ItemGridSelection.h"
#include "shared/messages/Training.h"

namespace tolvex {

// A placed item. Its object never rotates, only the model below it.
class GymItem : public Component {
public:
    // Size in cells without rotation.
    int width = 1;
    int height = 1;

    // The cells of any item in the item table, placed or not.
    static GridArea SizeOf(std::int16_t itemId, GymSpot where = {});

    void Init(GymItemPointer item);
    const GymItemPointer& BoughtItem() const { return boughtItem; }
    std::int64_t BoughtID() const { return boughtItem->BoughtID(); }

    GymSpot Spot() const { return spot; }
    void SetSpot(GymSpot value);
    // The cells it would take at this spot.
    GridArea AreaAt(GymSpot where) const;
    GridArea Area() const { return AreaAt(spot); }
    // The closest free spot to a floor position, if there is one.
    std::optional<GymSpot> FreeSpotNear(const GymGrid& grid, Vector2 place) const;

    // Shows the fighter training here, and animates the item's moving parts.
    void PutFighterOnTraining(const FighterInfo& fighter, std::uint8_t trainingType);
    bool IsAnimated() const { return static_cast<bool>(trainee); }

    // Raises the item while the player moves it.
    void Hover();
    void Land();
    bool IsLanded() const { return isLanded; }
    // Shows whether the item can be placed at this spot.
    void MarkCorrect() { Mark(Color::FromBytes(60, 220, 90), 0); }
    void MarkIncorrect() { Mark(Color::FromBytes(235, 60, 50), 0.4F); }
    void Unmark();
    // Highlights the item while its actions are shown.
    void SetSelected(bool value);

    // Shows effects during an upgrade and when it is done.
    void CheckUpgradingFX();
    // Shows an effect for a moment if the player can upgrade the item.
    void CheckUpgradability(bool onlyIfNew);

    float Top() const { return top; } // in metres
    // The object that raycasts hit when the player touches the item.
    SceneObject& HitObject() const { return *model; }
    // The distance at which a ray meets the visible item or somebody who trains there.
    std::optional<float> HitBy(const Ray& ray) const;

    void Created() override;
    void Frame() override;

    DESCRIBED(GymItem)

private:
    void Mark(Color color, float glow);
    void Tint(Color color, Color glow = {0, 0, 0, 0});
    void Blink();
    SceneObject* ShowEffect(const char* name);
    void RaiseDust();
    void AddCollider();
    void StartSound();

    Ref<SceneObject> model;
    float top = 0;
    GymItemPointer boughtItem;
    GymSpot spot;
    Ref<Animator> trainee;
    Ref<ItemGridSelection> selectionGrid;
    Ref<SceneObject> fxWhileUpgrading;
    bool isUpgradable = false; // as last checked
    bool isMarked = false;     // hides the upgrade effect
    bool isLanded = true;
    float hovering = 0; // seconds
};

}
