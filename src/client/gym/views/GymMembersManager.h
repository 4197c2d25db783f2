#pragma once

#include "client/gym/GymGrid.h"
#include "client/gym/views/GymMember.h"

#include <map>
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
    // Runs when everybody for whom there is room is there, perhaps at once.
    void WhenSpawned(Delegate<> done);

    // Who trained there steps into the gym beside it later.
    void RememberPlace(std::int64_t fighterId, Vector2 machine) { machines[fighterId] = machine; }

    // Somebody who can train at once comes to the front, halfway across the view, and waits there as long as he is called
    // again and again. Null when there is nobody.
    static constexpr float ForwardInView = 0.35F; // below what is said to the player, and above his buttons
    GymMember* CallForward();

    std::vector<GridVector> TakenCells(const GymMember* except = nullptr) const;
    // Sends somebody elsewhere who has arrived or can't go on, perhaps after a break.
    void HandleWayEnded(GymMember& member);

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
    void TellThatNobodyFits();
    // Near that place, or anywhere. Nobody stands there but perhaps that one.
    std::optional<GridVector> FreeCell(std::optional<Vector2> near = {}, const GymMember* except = nullptr) const;
    std::vector<Vector2> GetRandomPath(const GymMember& member) const;
    std::vector<GridVector> WayToSomebody(const GymMember& from) const;
    bool IsOutOfTheWay(const GymMember& standing) const;
    GymMember* CompanyFor(const GymMember& member) const;
    void GoOn(GymMember& member);

    Ref<GymType> gym;
    Ref<SceneObject> rootMembers;
    std::vector<Ref<GymMember>> gymMembers;
    std::map<std::int64_t, Vector2> machines; // where fighters trained last
    Event<> allMembersSpawned;
    bool isSpawning = false;
    bool hasToldThatNobodyFits = false;
};

}
