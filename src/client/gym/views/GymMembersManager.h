#pragma once

#include "client/gym/GymGrid.h"
#include "client/gym/views/GymMember.h"

#include <map>
#include <vector>

namespace tolvex {

class GymType;

// Lets fighters who aren't training walk through the gym.
class GymMembersManager : public Component {
public:
    static constexpr std::size_t MembersDisplayMaxCap = 30;

    std::size_t MembersCount() const { return gymMembers.size(); }
    const std::vector<Ref<GymMember>>& Members() const { return gymMembers; }

    // Adds missing fighters, a few per frame, and removes those who train or have left.
    void Refresh();
    // Runs when all fighters that fit are in the gym, possibly immediately.
    void WhenSpawned(Delegate<> done);

    // After training there, the fighter appears beside this machine.
    void RememberPlace(std::int64_t fighterId, Vector2 machine) { machines[fighterId] = machine; }

    // Calls a fighter who can train to the front center of the view. They wait there while this is called repeatedly.
    // Null if there is none.
    static constexpr float ForwardInView = 0.35F; // below the dialogue and above the buttons
    GymMember* CallForward();

    std::vector<GridVector> TakenCells(const GymMember* except = nullptr) const;
    // Chooses a new path for a fighter who has arrived or is blocked, perhaps after a break.
    void HandleWayEnded(GymMember& member);

    // Gives all fighters new paths after items have moved.
    void UpdateAllMemberPath();
    void ShowAllMembers();
    void HideAllMembers();

    void Created() override;

    DESCRIBED(GymMembersManager)

private:
    std::vector<FighterPointer> FightersToShow() const;
    Routine Spawn();
    bool SpawnNewMember(const FighterPointer& fighter);
    void ReportFullGym();
    // A free cell near this position, or anywhere. `except` is ignored.
    std::optional<GridVector> FreeCell(std::optional<Vector2> near = {}, const GymMember* except = nullptr) const;
    std::vector<Vector2> GetRandomPath(const GymMember& member) const;
    std::vector<GridVector> WayToOtherMember(const GymMember& from) const;
    bool IsOutOfTheWay(const GymMember& standing) const;
    GymMember* CompanyFor(const GymMember& member) const;
    void StartWalking(GymMember& member);

    Ref<GymType> gym;
    Ref<SceneObject> rootMembers;
    std::vector<Ref<GymMember>> gymMembers;
    std::map<std::int64_t, Vector2> machines; // last training place by fighter
    Event<> allMembersSpawned;
    bool isSpawning = false;
    bool hasReportedFullGym = false;
};

}
