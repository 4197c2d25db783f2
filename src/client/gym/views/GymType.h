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

// The root of a gym's scene. It shows what the player's state says: which items stand where, in which tier, and who trains
// on them. In another manager's gym it shows his, as they were when the player came.
class GymType : public Component {
public:
    // The floor, as GymGrid reads it.
    std::vector<std::string> cells;

    // Null while another scene is shown.
    static GymType* Current();

    // The next gym that is loaded is this one, and not the player's own.
    static void ShowNext(const GymVisitPointer& visit);
    const GymVisitPointer& Visit() const { return visit; } // null in his own
    // Who is here and not at work.
    std::vector<FighterPointer> PeopleAround() const;

    GymGrid& Grid() { return grid; }
    GymMembersManager& Members() { return *members; }
    GymCameraManager& CameraManager() { return *camera; }
    // Null when it does not stand here, is still on its way, or could not be loaded.
    GymItem* GetItem(std::int64_t boughtId) const;
    bool HasPlaceFor(std::int64_t boughtId) const { return standing.contains(boughtId); }
    std::vector<GymItem*> ItemsInGym() const;

    // That the player touches now; null when it is something else.
    GymItem* ItemUnderPointer() const;

    // Over the door, if that is in view, where the stash shows that it can be emptied.
    SceneObject& StashLocation() const { return *stashLocation; }

    // On the main screen: a touch of an item or a member counts when it ends without having moved the camera.
    GymItemActions itemActions;
    void TouchBegins();
    void TouchEnds();

    // Brings the scene up to date, a few items a frame.
    void Refresh();
    bool IsSpawningItems() const { return arriving > 0; }
    // Runs when all that stands here is there, perhaps at once.
    void WhenSpawned(Delegate<> done);

    // Sparks over what the player could upgrade now, perhaps only where he could not before.
    void ShowUpgradableItems(bool onlyNewOnes);
    // One thing stands in light while the player looks what he can do with it; 0 for none.
    void Select(std::int64_t boughtId);

    // While the player furnishes it, items stay where he puts them and nobody trains.
    void StartDesign();
    void StopDesign();
    bool IsDesigning() const { return isDesigning; }
    // Takes an item out of the store room, before the server knows. Hands over null when it could not be loaded.
    void Spawn(const GymItemPointer& item, GymSpot spot, const Delegate<GymItem*>& onSpawned);
    void Remove(std::int64_t boughtId);

    void Created() override;
    void Started() override;
    void Destroyed() override;

    DESCRIBED(GymType)

private:
    SceneObject* ObjectUnderPointer() const;

    struct Trainee {
        std::int64_t fighter = 0;
        std::uint8_t training = 0;

        friend bool operator==(Trainee, Trainee) = default;
    };
    struct Standing {
        std::int16_t row = 0; // of the table of items
        std::optional<Trainee> trainee;
        Ref<GymItem> item; // null until it has arrived
        std::uint64_t order = 0;
    };

    void BringUpToDate();
    void Begin(const GymItemPointer& item, GymSpot spot, std::optional<Trainee> trainee,
               const Delegate<GymItem*>& onSpawned = {});
    void Arrive(std::uint64_t order, const GymItemPointer& item, GymSpot spot, SceneObject* made);
    std::optional<Trainee> TraineeOn(const GymBoughtItem& item) const;
    const OrderedMap<std::int64_t, GymItemPointer>& Items() const;
    bool IsAnybodysHere() const { return visit || Gym::Current(); }
    void Follow(bool follow);
    void PutAwayMisfits();

    GymVisitPointer visit;
    GymGrid grid;
    Ref<SceneObject> itemsParent;
    Ref<SceneObject> stashLocation;
    Ref<SceneObject> floorPlan; // while the player furnishes
    Ref<GymMembersManager> members;
    Ref<GymCameraManager> camera;
    Ref<SceneObject> touched;
    std::map<std::int64_t, Standing> standing;
    Event<> onSpawned;
    std::optional<std::vector<std::int64_t>> misfits; // what has no place here, while that is being looked for
    std::int64_t selected = 0;
    int arriving = 0;
    std::uint64_t orders = 0;
    bool isDesigning = false;
};

}
