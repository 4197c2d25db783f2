#pragma once

#include "client/gym/GymGrid.h"
#include "client/gym/views/GymMember.h"

#include <vector>

namespace tolvex {

class GymType;

// Lets those of the player's fighters walk about in the gym who do not train just now.
class GymMembersManager : public Component {
public:
    static constexpr std::size_t MembersDisplayMaxCap = 30;

    std::size_t MembersCount() const { return gymMembers.size(); }
    const std::vector<Ref<GymMember>>& Members() const { return gymMembers; }

    // Lets in who is missing, a few a frame, and takes out who has begun to train or has left the gym.
    void Refresh();
    bool IsSpawning() const { return isSpawning; }
    // Runs when everybody for whom there is room is there, perhaps at once.
    void WhenSpawned(Delegate<> done);

    // Sends everybody on a new way, since items have moved.
    void UpdateAllMemberPath();
    void ShowAllMembers();
    void HideAllMembers();

    void Created() override;

    DESCRIBED(GymMembersManager)

private:
    std::vector<FighterPointer> FightersToShow() const;
    Routine Spawn();
    bool SpawnNewMember(const FighterPointer& fighter);
    std::optional<GridVector> FreeCell() const;
    std::vector<Vector2> GetRandomPath(GridVector from) const;
    void GoOn(GymMember& member);

    Ref<GymType> gym;
    Ref<SceneObject> rootMembers;
    std::vector<Ref<GymMember>> gymMembers;
    Event<> allMembersSpawned;
    bool isSpawning = false;
};

}
