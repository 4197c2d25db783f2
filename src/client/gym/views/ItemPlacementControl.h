#pragma once

#include "client/gym/views/GymItem.h"

#include <optional>

namespace tolvex {

class GymType;

// Moves one item at a time while the player arranges the gym. A moving item takes no cells.
class ItemPlacementControl : public Component {
public:
    GymItem* Selected() const { return selected.Get(); }
    // Whether the selected item can stay where it is.
    bool Fits() const;
    Event<> OnSelectionChanged;

    // Start and end of a touch on a placed item. A second tap places it permanently.
    void ItemPressed(GymItem& item);
    void ItemReleased();
    bool IsMovingItem() const { return isMoving; }

    // A stored item follows the finger from now on.
    void TakeFromStore(const GymItemPointer& item);
    // Places the item near the center of the view; reports whether there was a free spot.
    void TryAutoPositionItem(const GymItemPointer& item, const Delegate<bool>& done);

    // Moves the selected item to the tapped floor position.
    void PlaceItemByTouch();
    void RotateLeft() { Rotate(-1); }
    void RotateRight() { Rotate(1); }
    // Returns the item to its last valid spot, or else to storage.
    void ClearSelection();
    void RemoveItem();
    void RemoveAll();

    void Shown() override;
    void Frame() override;

    DESCRIBED(ItemPlacementControl)

private:
    void Select(GymItem* item);
    void Rotate(int turns);
    void TakeOut(const GymItemPointer& item, const Delegate<GymItem&>& then);
    void Lift(GymItem& item);
    void Follow();
    void MoveMiddleTo(Vector2 place);
    bool PutDown();
    void ShowWhetherItFits();

    Ref<GymType> gym;
    Ref<GymItem> selected;
    std::optional<GymSpot> home; // last valid spot
    std::optional<GymSpot> pressedAt;
    Vector2 held; // from the finger to the item's center
    bool isMoving = false;
    bool wasSelected = false;
    bool isArriving = false;
};

}
