#pragma once

#include "base/engine/Component.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/physics/Collider.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/GymBoughtItem.h"
#include "client/gym/views/ItemGridSelection.h"
#include "shared/messages/Training.h"

namespace tolvex {

// One of the player's items as it stands on the gym's floor. Its object never turns, only the model below it.
class GymItem : public Component {
public:
    // Cells that it takes while it is not turned.
    int width = 1;
    int height = 1;

    // The cells that an item of the table takes, whether it stands somewhere or not.
    static GridArea SizeOf(std::int16_t itemId, GymSpot where = {});

    void Init(GymItemPointer item);
    const GymItemPointer& BoughtItem() const { return boughtItem; }
    std::int64_t BoughtID() const { return boughtItem->BoughtID(); }

    GymSpot Spot() const { return spot; }
    void SetSpot(GymSpot value);
    // The cells that it would take there.
    GridArea AreaAt(GymSpot where) const;
    GridArea Area() const { return AreaAt(spot); }
    // Where there is room for it, as close to a place on the floor as possible.
    std::optional<GymSpot> FreeSpotNear(const GymGrid& grid, Vector2 place) const;

    // The fighter is seen at work here, and the parts of the item that he moves go along.
    void PutFighterOnTraining(const FighterInfo& fighter, std::uint8_t trainingType);
    bool IsAnimated() const { return static_cast<bool>(trainee); }

    // Lifted up, while the player moves it.
    void Hover();
    void Land();
    bool IsLanded() const { return isLanded; }
    // Shows whether it may stand where it is.
    void MarkCorrect() { Mark(Color::FromBytes(60, 220, 90)); }
    void MarkIncorrect() { Mark(Color::FromBytes(235, 60, 50)); }
    void Unmark();
    // Stands in light, while the player looks what he can do with it.
    void SetSelected(bool value);

    // Sparks over what is being upgraded, and when it is done.
    void CheckUpgradingFX();
    // For a moment, when the player could upgrade it.
    void CheckUpgradability(bool onlyIfNew);

    float Top() const { return top; } // in metres
    // What rays hit when the player touches it.
    SceneObject& HitObject() const { return *model; }

    void Created() override;
    void Frame() override;

    DESCRIBED(GymItem)

private:
    void Mark(Color color);
    void Tint(Color color);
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
    bool isMarked = false;     // which hides that it is being upgraded
    bool isLanded = true;
    float hovering = 0; // seconds
};

}
