#pragma once

#include "client/gym/views/GymItem.h"

#include <optional>

namespace tolvex {

class GymType;

// Moves one item at a time over the floor while the player furnishes his gym. What is in hand takes no cells.
class ItemPlacementControl : public Component {
public:
    GymItem* Selected() const { return selected.Get(); }
    // Whether the selected one can stay where it is.
    bool Fits() const;
    Event<> OnSelectionChanged;

    // A touch of an item that stands there, and its end. A second tap puts it down for good.
    void ItemPressed(GymItem& item);
    void ItemReleased();
    bool IsMovingItem() const { return isMoving; }

    // A thing from the store room follows the finger from now on.
    void TakeFromStore(const GymItemPointer& item);
    // It finds a free place near the middle of the view by itself; tells whether there was one.
    void TryAutoPositionItem(const GymItemPointer& item, const Delegate<bool>& done);

    // A tap on the floor brings the selected one there.
    void PlaceItemByTouch();
    void RotateLeft() { Rotate(-1); }
    void RotateRight() { Rotate(1); }
    // Back to where it last could stand, or else to the store room.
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
    std::optional<GymSpot> home; // where it may stand, for sure
    std::optional<GymSpot> pressedAt;
    Vector2 held; // from the finger to the item's middle
    bool isMoving = false;
    bool wasSelected = false;
    bool isArriving = false;
};

}
