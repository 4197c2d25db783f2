#pragma once

#include "base/core/Completion.h"
#include "base/engine/Component.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/gym/views/GymItem.h"
#include "client/gym/visit/GymVisitScreenInfo.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

class GymCameraManager;
class GymMembersManager;

// The root of a gym's scene. Shows placed items, their tiers and training fighters from the player's state. For another
// manager's gym, shows its state at the start of the visit.
class GymType : public Component {
public:
    // The floor in GymGrid's format.
    std::vector<std::string> cells;

    // The loaded gym, whoever owns it. Null while another scene is shown.
    static GymType* Current();
    // The same if the player lives there now, or else null. Whatever changes the player's gym must use this one.
    static GymType* Own();

    const GymVisitPointer& Visit() const { return visit; } // null in the player's own gym
    // Fighters who are here and not training.
    std::vector<FighterPointer> PeopleAround() const;

    GymGrid& Grid() { return grid; }
    GymMembersManager& Members() { return *members; }
    GymCameraManager& CameraManager() { return *camera; }
    // Null if it isn't placed, is still loading, or couldn't be loaded.
    GymItem* GetItem(std::int64_t boughtId) const;
    bool HasPlaceFor(std::int64_t boughtId) const { return standing.contains(boughtId); }
    std::vector<GymItem*> ItemsInGym() const;

    // The item that the player touches now, or null.
    GymItem* ItemUnderPointer() const;

    // Position of the sign for the gym's income: in the middle of the back wall, where the hub covers nothing.
    SceneObject& StashLocation() const { return *stashLocation; }

    // On the main screen: touching an item or fighter counts when the touch ends without moving the camera.
    GymItemActions itemActions;
    void TouchBegins();
    void TouchEnds();

    // Updates the scene, a few items per frame.
    void Refresh();
    bool IsSpawningItems() const { return arriving > 0; }
    double SecondsShown() const;
    // Runs when all items are loaded, possibly immediately.
    void WhenSpawned(Delegate<> done);

    // Shows effects over items that can be upgraded now; optionally only over new ones.
    void ShowUpgradableItems(bool onlyNewOnes);
    // Highlights one item while its actions are shown; 0 for none.
    void Select(std::int64_t boughtId);

    // While the player arranges the gym, items stay where they are put, and no training is shown.
    void StartDesign();
    void StopDesign();
    bool IsDesigning() const { return isDesigning; }
    // Places a stored item before the server knows. The callback receives null if it couldn't be loaded.
    void Spawn(const GymItemPointer& item, GymSpot spot, const Delegate<GymItem*>& onSpawned);
    void Remove(std::int64_t boughtId);

    void Created() override;
    void Started() override;

    DESCRIBED(GymType)

private:
    SceneObject* ObjectUnderPointer() const;

    struct Trainee {
        std::int64_t fighter = 0;
        std::uint8_t training = 0;

        friend bool operator==(Trainee, Trainee) = default;
    };
    struct Standing {
        std::int16_t row = 0; // in the item table
        std::optional<Trainee> trainee;
        Ref<GymItem> item; // null while loading
        std::uint64_t order = 0;
    };

    void CheckTime();
    void BringUpToDate();
    void Begin(const GymItemPointer& item, GymSpot spot, std::optional<Trainee> trainee,
               const Delegate<GymItem*>& onSpawned = {});
    void Arrive(std::uint64_t order, const GymItemPointer& item, GymSpot spot, SceneObject* made);
    void FinishSpawning();
    std::optional<Trainee> TraineeOn(const GymBoughtItem& item) const;
    const OrderedMap<std::int64_t, GymItemPointer>& Items() const;
    bool IsAnybodysHere() const { return visit || Gym::Current(); }
    void PutAwayMisfits();

    GymVisitPointer visit;
    GymGrid grid;
    Ref<SceneObject> itemsParent;
    Ref<SceneObject> stashLocation;
    Ref<SceneObject> floorPlan; // while the player arranges the gym
    Ref<GymMembersManager> members;
    Ref<GymCameraManager> camera;
    Ref<SceneObject> touched;
    std::map<std::int64_t, Standing> standing;
    Event<> onSpawned;
    std::optional<std::vector<std::int64_t>> misfits; // items that don't fit, during the check
    std::int64_t selected = 0;
    double startedAt = 0;
    int arriving = 0;
    std::uint64_t orders = 0;
    bool isDesigning = false;
};

}
