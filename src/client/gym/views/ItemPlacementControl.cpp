/*
 * Lets the player pick up, move, turn and put down one gym item. Lift frees the item's cells,
 * MoveMiddleTo changes its spot while Frame follows the finger, and PutDown takes cells again if
 * the position is valid. The last valid spot is kept in home, and ClearSelection uses it to undo
 * an unfinished move. Stored items arrive through TakeOut, which waits for the gym to spawn them
 * before the same steps begin.
 */
#include "client/gym/views/ItemPlacementControl.h"

#include "client/device/audio/AudioManager.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"
#include "client/screens/PopupSystem.h"
#include "texts/Errors.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

Vector2 OnFloor(Vector3 place) {
    return {place.x, place.z};
}

// Out of view until the target position is known.
constexpr GymSpot Outside{{255, 255}, 0};

}

DESCRIBE(ItemPlacementControl, Component) {}

void ItemPlacementControl::Shown() {
    gym = GymType::Own();
}

void ItemPlacementControl::Select(GymItem* item) {
    selected = item;
    OnSelectionChanged();
}

// Freeing the cells comes first, or the item's own cells would make its current position invalid.
void ItemPlacementControl::Lift(GymItem& item) {
    gym->Grid().RemoveFromGrid(item.BoughtID());
    item.Hover();
    ShowWhetherItFits();
}

void ItemPlacementControl::ItemPressed(GymItem& item) {
    wasSelected = selected == &item;
    if (!wasSelected) {
        // The earlier item must be settled before home is overwritten, because its way back is
        // stored there.
        ClearSelection();
        home = item.Spot();
        Select(&item);
    }
    pressedAt = item.Spot();
    isMoving = true;
    const auto finger = gym->CameraManager().FloorUnderPointer();
    // Keeps the item from jumping to the finger: a middle at (6, 4) and a finger at (5.5, 4) give
    // (0.5, 0), which Follow adds again.
    held = finger ? GymGrid::MiddleOf(item.Area()) - OnFloor(*finger) : Vector2();
    Lift(item);
}

void ItemPlacementControl::ItemReleased() {
    if (!isMoving || !selected) return;
    isMoving = false;
    // A finger that moves without changing the item's cell still counts as a tap, because spots
    // are compared, not pixels.
    const bool isTap = pressedAt == selected->Spot();
    PutDown();
    if (isTap && wasSelected) ClearSelection();
}

void ItemPlacementControl::Frame() {
    if (isMoving && selected) Follow();
}

void ItemPlacementControl::Follow() {
    if (const auto finger = gym->CameraManager().FloorUnderPointer()) MoveMiddleTo(OnFloor(*finger) + held);
}

void ItemPlacementControl::MoveMiddleTo(Vector2 place) {
    GymSpot spot = selected->Spot();
    const GridArea area = selected->Area();
    // For a width of 3 and a middle at 5.2, the corner is 3.7; half a cell more gives 4.2 and so
    // cell 4.
    const Vector2 corner = place - Vector2{static_cast<float>(area.width), static_cast<float>(area.height)} * 0.5F;
    // The cell with the nearest corner.
    spot.corner = GymGrid::CellUnder(corner + Vector2{0.5F, 0.5F});
    if (spot == selected->Spot()) return;
    selected->SetSpot(spot);
    ShowWhetherItFits();
}

// A landed item takes its own cells, so the grid would call its position invalid.
bool ItemPlacementControl::Fits() const {
    return selected->IsLanded() || gym->Grid().IsValidPosition(selected->Area());
}

void ItemPlacementControl::ShowWhetherItFits() {
    if (gym->Grid().IsValidPosition(selected->Area()))
        selected->MarkCorrect();
    else
        selected->MarkIncorrect();
}

// Places the item at its current position, if it fits.
bool ItemPlacementControl::PutDown() {
    if (!gym->Grid().IsValidPosition(selected->Area())) return false;
    home = selected->Spot();
    gym->Grid().PlaceOnGrid(selected->Area(), selected->BoughtID());
    selected->Land();
    return true;
}

void ItemPlacementControl::PlaceItemByTouch() {
    const auto finger = gym->CameraManager().FloorUnderPointer();
    if (!selected || isMoving || !finger) return;
    Lift(*selected);
    MoveMiddleTo(OnFloor(*finger));
    PutDown();
}

void ItemPlacementControl::Rotate(int turns) {
    if (!selected) return;
    // Width and height can swap in a turn, which would shift the middle, so it is restored
    // afterwards.
    const Vector2 middle = GymGrid::MiddleOf(selected->Area());
    gym->Grid().RemoveFromGrid(selected->BoughtID());
    GymSpot spot = selected->Spot();
    // Adding 4 keeps a left turn from 0 positive: -1 becomes 3.
    spot.turns = (spot.turns + turns + 4) % 4;
    selected->SetSpot(spot);
    MoveMiddleTo(middle);
    // MoveMiddleTo may return early without updating the mark.
    ShowWhetherItFits();
    AudioManager::Instance().PlaySound(GymSound::Designer_Rotate);
    if (!PutDown()) selected->Hover();
}

void ItemPlacementControl::ClearSelection() {
    isMoving = false;
    if (!selected) return;
    GymItem& item = *selected;
    // An item from the store has no home until it has been put down once.
    if (!home) return RemoveItem();
    item.SetSpot(*home);
    gym->Grid().PlaceOnGrid(item.Area(), item.BoughtID());
    item.Land();
    item.Unmark();
    Select(nullptr);
}

void ItemPlacementControl::RemoveItem() {
    if (!selected) return;
    const std::int64_t id = selected->BoughtID();
    isMoving = false;
    gym->Remove(id);
    Select(nullptr);
}

void ItemPlacementControl::RemoveAll() {
    RemoveItem();
    for (const GymItem* item : gym->ItemsInGym())
        gym->Remove(item->BoughtID());
    // RemoveItem announces nothing if no item was selected.
    OnSelectionChanged();
}

// Only one item at a time.
void ItemPlacementControl::TakeOut(const GymItemPointer& item, const Delegate<GymItem&>& then) {
    // A request during an arrival is dropped, and its then isn't called.
    if (isArriving) return;
    ClearSelection();
    isArriving = true;
    gym->Spawn(item, Outside, {this, [this, then](GymItem* arrived) {
                                   isArriving = false;
                                   if (arrived) return then(*arrived);
                                   PopupSystem::Instance().ShowMessagePopup(
                                       ScriptLocalization::ErrorMessages::ClientLoadingOperationFail);
                               }});
}

void ItemPlacementControl::TakeFromStore(const GymItemPointer& item) {
    TakeOut(item, {this, [this](GymItem& arrived) {
                       home.reset();
                       // With no spot to compare, the first release can't be mistaken for a tap.
                       pressedAt.reset();
                       held = {};
                       isMoving = true;
                       Select(&arrived);
                       Lift(arrived);
                       Follow();
                   }});
}

void ItemPlacementControl::TryAutoPositionItem(const GymItemPointer& item, const Delegate<bool>& done) {
    TakeOut(item, {this, [this, done](GymItem& arrived) {
                       const auto spot = arrived.FreeSpotNear(gym->Grid(), OnFloor(gym->CameraManager().FloorInView()));
                       if (!spot) {
                           gym->Remove(arrived.BoughtID());
                           return done(false);
                       }
                       home = spot;
                       arrived.SetSpot(*spot);
                       // The selection must be set first, because the calls below work on
                       // selected.
                       Select(&arrived);
                       arrived.Hover();
                       ShowWhetherItFits();
                       PutDown();
                       gym->CameraManager().LookAt(GymGrid::MiddleOf(arrived.Area()));
                       done(true);
                   }});
}

}
