#include "client/gym/views/GymMembersManager.h"

#include "base/core/RandomGenerator.h"
#include "client/gym/views/GymType.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr int StepsOfAWay = 15;
constexpr float PathNoise = 0.05F;

float Noise() {
    return PathNoise * (2 * static_cast<float>(CustomRandom::Random().NextDouble()) - 1);
}

}

DESCRIBE(GymMembersManager) {
    d.Base<Component>();
}

void GymMembersManager::Created() {
    gym = GetComponent<GymType>();
    rootMembers = SceneObject::Make("RootMembers", &Object());
}

std::vector<FighterPointer> GymMembersManager::FightersToShow() const {
    std::vector<FighterPointer> free = gym->PeopleAround();
    free.resize(std::min(free.size(), MembersDisplayMaxCap));
    return free;
}

void GymMembersManager::Refresh() {
    const auto wanted = FightersToShow();
    std::erase_if(gymMembers, [&](const Ref<GymMember>& member) {
        const bool stays = member && std::ranges::find(wanted, member->FighterData()) != wanted.end();
        if (member && !stays) member->Object().Destroy();
        return !stays;
    });
    if (!isSpawning && gymMembers.size() < wanted.size()) StartRoutine(Spawn());
}

void GymMembersManager::WhenSpawned(Delegate<> done) {
    if (!isSpawning) return done();
    allMembersSpawned += std::move(done);
}

Routine GymMembersManager::Spawn() {
    isSpawning = true;
    const auto wanted = FightersToShow();
    const std::size_t portion = std::min<std::size_t>(wanted.size() / 10 + 1, 3); // a frame
    std::size_t spawned = 0;
    for (const FighterPointer& fighter : wanted) {
        if (std::ranges::any_of(gymMembers,
                                [&](const auto& member) { return member && member->FighterData() == fighter; }))
            continue;
        if (!SpawnNewMember(fighter)) break;
        if (++spawned % portion == 0) co_await NextFrame();
    }
    isSpawning = false;
    std::exchange(allMembersSpawned, {})();
}

std::optional<GridVector> GymMembersManager::FreeCell() const {
    std::vector<GridVector> taken;
    for (const Ref<GymMember>& member : gymMembers)
        if (member) taken.push_back(GymGrid::CellUnder(member->CurrentPosition()));
    return gym->Grid().GetRandomPathCell(taken);
}

bool GymMembersManager::SpawnNewMember(const FighterPointer& fighter) {
    const auto cell = FreeCell();
    if (!cell) return false;
    GymMember* const member = TemplateOf<GymMember>("Gyms/Stuff/GymMemberParent").Make(rootMembers.Get());
    if (!member) return false;
    member->Init(fighter, {this, &GymMembersManager::GoOn});
    member->StandAt(GymGrid::GetGridCellPosition(*cell));
    member->Object().SetActive(!gym->IsDesigning());
    gymMembers.push_back(member);
    GoOn(*member);
    return true;
}

std::vector<Vector2> GymMembersManager::GetRandomPath(GridVector from) const {
    std::vector<Vector2> path;
    for (const GridVector cell : gym->Grid().GetWalkablePath(from, StepsOfAWay))
        path.push_back(GymGrid::GetGridCellPosition(cell) + Vector2{Noise(), Noise()});
    return path;
}

void GymMembersManager::GoOn(GymMember& member) {
    GridVector here = GymGrid::CellUnder(member.CurrentPosition());
    // An item was put where he stood.
    if (!gym->Grid().IsWalkable(here)) {
        const auto cell = FreeCell();
        if (!cell) return member.StartMoving({});
        here = *cell;
        member.StandAt(GymGrid::GetGridCellPosition(here));
    }
    member.StartMoving(GetRandomPath(here));
}

void GymMembersManager::UpdateAllMemberPath() {
    for (const Ref<GymMember>& member : gymMembers)
        if (member) GoOn(*member);
}

void GymMembersManager::ShowAllMembers() {
    for (const Ref<GymMember>& member : gymMembers)
        if (member) member->Object().SetActive(true);
    UpdateAllMemberPath();
}

void GymMembersManager::HideAllMembers() {
    for (const Ref<GymMember>& member : gymMembers)
        if (member) member->Object().SetActive(false);
}

}
