/*
 * Keeps the gym's fighters in line with a wanted list, plans their paths and decides what they do
 * when a path ends. Refresh removes those who no longer belong and starts Spawn, a routine that
 * adds the others over several frames. Members come back through HandleWayEnded for their next
 * activity and through TakenCells before each step. Paths are planned with the cells taken at that
 * moment; conflicts that arise later are settled by the members, who wait and then ask for another
 * path.
 */
#include "client/gym/views/GymMembersManager.h"

#include "base/core/Guarded.h"
#include "base/core/RandomGenerator.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Hub.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr int StepsOfAWay = 15;
constexpr float PathNoise = 0.05F;
constexpr float InFront = 2.5F;          // metres from the point that the camera shows
constexpr double BreaksAfterAWay = 0.45; // share of fighters who take a break after a walk
constexpr double VisitsAmongWays = 0.4;  // share of walks that lead to another fighter, if one is free

bool Happens(double share) {
    return CustomRandom::Random().NextDouble() < share;
}

float Noise() {
    // Maps a random number from 0 to 1 onto the range around zero: 0 gives -0.05, 0.5 gives 0 and
    // 0.75 gives 0.025.
    return PathNoise * (2 * static_cast<float>(CustomRandom::Random().NextDouble()) - 1);
}

// Random offsets make the paths look natural.
std::vector<Vector2> InMetres(const std::vector<GridVector>& cells) {
    std::vector<Vector2> path;
    for (const GridVector cell : cells)
        path.push_back(GymGrid::GetGridCellPosition(cell) + Vector2{Noise(), Noise()});
    return path;
}

}

DESCRIBE(GymMembersManager, Component) {}

void GymMembersManager::Created() {
    // Nearly everything below reads gym, so a GymType must sit on the same object.
    gym = GetComponent<GymType>();
    rootMembers = SceneObject::Make("RootMembers", &Object());
}

std::vector<FighterPointer> GymMembersManager::FightersToShow() const {
    std::vector<FighterPointer> free = gym->PeopleAround();
    // Taking the smaller size means that the list is only ever cut, never filled up with null
    // fighters.
    free.resize(std::min(free.size(), MembersDisplayMaxCap));
    return free;
}

void GymMembersManager::Refresh() {
    const auto wanted = FightersToShow();
    std::erase_if(gymMembers, [&](const Ref<GymMember>& member) {
        // References whose member is gone are dropped as well, with nothing left to destroy.
        const bool stays = member && std::ranges::find(wanted, member->FighterData()) != wanted.end();
        if (member && !stays) member->Object().Destroy();
        return !stays;
    });
    // An item may block their path now.
    for (const Ref<GymMember>& member : gymMembers)
        if (!member->HasFreeWay(gym->Grid())) StartWalking(*member);
    if (!isSpawning && gymMembers.size() < wanted.size()) StartRoutine(Spawn());
}

void GymMembersManager::WhenSpawned(Delegate<> done) {
    // Calls back at once if nothing is being spawned, otherwise when Spawn ends, even if it
    // stopped early for lack of space.
    if (!isSpawning) return done();
    allMembersSpawned += std::move(done);
}

Routine GymMembersManager::Spawn() {
    isSpawning = true;
    const auto wanted = FightersToShow();
    // Between one and three: 8 wanted fighters give 1, 15 give 2, and 40 would give 5 but are held
    // at 3.
    const std::size_t portion = std::min<std::size_t>(wanted.size() / 10 + 1, 3); // per frame
    std::size_t spawned = 0;
    for (const FighterPointer& fighter : wanted) {
        // Checked anew for each fighter, because the list may change in the frames between two
        // portions.
        if (std::ranges::any_of(gymMembers,
                                [&](const auto& member) { return member && member->FighterData() == fighter; }))
            continue;
        if (!SpawnNewMember(fighter)) {
            // A full gym is only worth a message if not a single fighter found a place.
            if (gymMembers.empty()) ReportFullGym();
            break;
        }
        if (++spawned % portion == 0) co_await NextFrame();
    }
    // Reset before the callbacks, so that one which calls WhenSpawned or Refresh sees spawning as
    // finished. The exchange empties the list first, so each callback runs once.
    isSpawning = false;
    std::exchange(allMembersSpawned, {}).RaiseEach();
}

// Shown only once, when the player can see the gym.
void GymMembersManager::ReportFullGym() {
    const bool isInView = ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main) &&
                          gym->CameraManager().Camera()->Enabled() && !PopupSystem::Instance().IsShowingPopup();
    // The flag is set only if the gym is in view, since the first condition returns early. A
    // report that comes at a bad time can thus still be shown later.
    if (!isInView || std::exchange(hasReportedFullGym, true)) return;
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup_MainScreen::NoSpaceToSpawnFighters);
}

std::vector<GridVector> GymMembersManager::TakenCells(const GymMember* except) const {
    std::vector<GridVector> taken;
    for (const Ref<GymMember>& member : gymMembers) {
        if (!member || member.Get() == except) continue;
        const auto cells = member->TakenCells();
        taken.insert(taken.end(), cells.begin(), cells.end());
    }
    return taken;
}

std::optional<GridVector> GymMembersManager::FreeCell(std::optional<Vector2> near, const GymMember* except) const {
    const auto taken = TakenCells(except);
    return near ? gym->Grid().GetNearestPathCell(*near, taken) : gym->Grid().GetRandomPathCell(taken);
}

bool GymMembersManager::SpawnNewMember(const FighterPointer& fighter) {
    // Extracting removes the entry, so a remembered place serves for one arrival; without one, the
    // cell is random.
    const auto machine = machines.extract(fighter->ID());
    const auto cell = FreeCell(machine ? std::optional(machine.mapped()) : std::nullopt);
    if (!cell) return false;
    GymMember* const member = TemplateOf<GymMember>("Gyms/Stuff/GymMemberParent").Make(rootMembers.Get());
    if (!member) return false;
    // If the setup fails, the unfinished object is destroyed and never joins the list. The result
    // is still true, because false would make Spawn give up on the remaining fighters.
    const bool isThere = Guarded("the arrival of a fighter", [&] {
        member->Init(fighter, *this);
        member->StandAt(GymGrid::GetGridCellPosition(*cell));
        member->Object().SetActive(!gym->IsDesigning());
        StartWalking(*member);
    });
    if (isThere)
        gymMembers.push_back(member);
    else
        member->Object().Destroy();
    return true;
}

std::vector<Vector2> GymMembersManager::GetRandomPath(const GymMember& member) const {
    // If no fighter can be visited, the list is empty and the random path below takes over.
    std::vector<GridVector> cells = Happens(VisitsAmongWays) ? WayToOtherMember(member) : std::vector<GridVector>();
    if (cells.empty()) cells = gym->Grid().GetWalkablePath(member.Cell(), StepsOfAWay, TakenCells(&member));
    return InMetres(cells);
}

// A path to a fighter who takes a break alone.
std::vector<GridVector> GymMembersManager::WayToOtherMember(const GymMember& from) const {
    const auto taken = TakenCells(&from);
    for (const Ref<GymMember>& member : gymMembers) {
        if (!member || !member->IsOnBreak() || member->IsTalking() || member.Get() == &from) continue;
        // Aims beside the other fighter, whose own cell is taken. A way needs more than one point,
        // as the first is where the walker already stands.
        for (const GridVector step : GymGrid::ToNeighbours)
            if (auto way = gym->Grid().GetWalkablePath(from.Cell(), member->Cell() + step, taken); way.size() > 1)
                return way;
    }
    return {};
}

// Whether no other fighter's path leads through this one's cell.
bool GymMembersManager::IsOutOfTheWay(const GymMember& standing) const {
    return std::ranges::none_of(gymMembers, [&](const Ref<GymMember>& member) {
        return member && member.Get() != &standing &&
               (member->Cell() == standing.Cell() || member->WillPass(standing.Cell()));
    });
}

GymMember* GymMembersManager::CompanyFor(const GymMember& member) const {
    for (const Ref<GymMember>& other : gymMembers) {
        if (!other || other.Get() == &member || other->IsFrozen() || other->IsTalking() || other->IsBetweenCells())
            continue;
        const GridVector apart = other->Cell() - member.Cell();
        // Only side by side counts: an offset of (1,0) adds up to 1, a diagonal (1,1) to 2. The
        // other fighter must not block anyone while they talk.
        if (std::abs(apart.x) + std::abs(apart.y) == 1 && IsOutOfTheWay(*other)) return other.Get();
    }
    return nullptr;
}

void GymMembersManager::HandleWayEnded(GymMember& member) {
    // Comes first, so that the path is ready when a talk or break ends; those only pause the walk.
    // It may also move the fighter, and the checks below need the final cell.
    StartWalking(member);
    if (!IsOutOfTheWay(member)) return;
    if (GymMember* const company = CompanyFor(member)) return member.TalkTo(*company);
    if (!Happens(BreaksAfterAWay)) return;
    // A single blocked neighbour is enough to rule out the breaks that need room.
    member.TakeBreak(std::ranges::all_of(
        GymGrid::ToNeighbours, [&](GridVector step) { return gym->Grid().IsWalkable(member.Cell() + step); }));
}

void GymMembersManager::StartWalking(GymMember& member) {
    // An item was placed where the fighter stood.
    if (!gym->Grid().IsWalkable(member.Cell())) {
        const auto cell = FreeCell();
        // The fighter stays and waits; when patience runs out, HandleWayEnded leads here again and
        // another cell is tried.
        if (!cell) return member.StartMoving({});
        member.StandAt(GymGrid::GetGridCellPosition(*cell));
    }
    member.StartMoving(GetRandomPath(member));
}

GymMember* GymMembersManager::CallForward() {
    const auto found = std::ranges::find_if(gymMembers, [](const Ref<GymMember>& member) {
        return member && !member->FighterData()->HasUnassignedSkillpoints();
    });
    if (found == gymMembers.end()) return nullptr;
    GymMember& member = **found;
    const Vector3 inView = gym->CameraManager().FloorInView(ForwardInView);
    const Vector2 front{inView.x, inView.z};
    // A fighter who already stands in front doesn't move to a closer place that becomes free.
    if (member.IsFrozen() && (member.CurrentPosition() - front).Length() < InFront) {
        // Renews the freeze, so repeated calls keep the fighter in front.
        member.LookUp();
        return &member;
    }
    const auto place = FreeCell(front, &member);
    const auto way =
        place ? gym->Grid().GetWalkablePath(member.Cell(), *place, TakenCells(&member)) : std::vector<GridVector>();
    // Either there is no way, or the fighter is already in the best free cell.
    if (way.size() < 2) {
        member.LookUp();
    } else if (!member.IsGoingTo(*place) || way.size() < member.StepsLeft()) {
        // Reached only if the fighter is heading elsewhere, is on a break or gets a shorter way,
        // so repeated calls don't restart a good walk. StepsLeft is read only after IsGoingTo has
        // confirmed remaining points; on an empty path, its subtraction would wrap around.
        member.EndBreak();
        member.StartMoving(InMetres(way));
    }
    return &member;
}

void GymMembersManager::UpdateAllMemberPath() {
    for (const Ref<GymMember>& member : gymMembers)
        if (member) StartWalking(*member);
}

void GymMembersManager::ShowAllMembers() {
    for (const Ref<GymMember>& member : gymMembers)
        if (member) member->Object().SetActive(true);
    // Cells may have been blocked in the meantime, so everyone gets a new path, and StartWalking
    // moves those whose own cell is no longer walkable.
    UpdateAllMemberPath();
}

void GymMembersManager::HideAllMembers() {
    // Hidden fighters stay in the list, so their cells still count as taken.
    for (const Ref<GymMember>& member : gymMembers)
        if (member) member->Object().SetActive(false);
}

}
