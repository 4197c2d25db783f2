/*
 * Keeps the objects in a gym's scene in step with the item data of the player or the visit.
 * Refresh removes what is gone and lets BringUpToDate request what is new or changed; Begin starts
 * a load, Arrive puts the loaded object in place, and FinishSpawning follows when no load is
 * pending. They share the map of standing items, which has an entry from the moment a load begins.
 * A touch is resolved to an object when it begins and acted on when it ends.
 */
#include "client/gym/views/GymType.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/World.h"
#include "base/ui/VekInput.h"
#include "client/device/audio/AudioHooks.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/NewGym.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymFloorPlan.h"
#include "client/gym/views/GymMemberWidget.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymSigns.h"
#include "client/link/Ask.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/training/Trainings.h"
#include "client/widgets/GymFollower.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>
#include <limits>
#include <ranges>
#include <set>
#include <utility>

namespace tolvex {

namespace {

// Trainings end by time and raise no event.
constexpr double TimerCheck = 1;

// The size of an item that couldn't be loaded: all tiers have the same size. One cell if no tier can be loaded.
GridArea AreaOfUnseen(const GymBoughtItem& item, GymSpot spot) {
    if (const auto row = item.ItemGRSI())
        for (const auto& tier : Storage::GetGrid<ItemGSI>()->GetItemsByName(row->Name)) {
            const GridArea area = GymItem::SizeOf(static_cast<std::int16_t>(tier->InnerKey()), spot);
            // The cell count shows whether this tier's size was really found: an area of 2 by 3 is
            // accepted only if the row's size is 6.
            if (area.width * area.height == row->Size) return area;
        }
    return {spot.corner};
}

}

DESCRIBE(GymType, Component) {
    FIELDS(cells);
}

namespace {

struct CurrentGym {
    Ref<GymType> gym;
};

// Carries the visit from the SetNextGym hook to the next gym that is created.
struct NextVisit {
    GymVisitPointer visit;
};

}

GymType* GymType::Current() {
    Ref<GymType>& gym = Process::Get<CurrentGym>().gym;
    // Searches all objects, which takes too long for each frame.
    if (!gym) gym = World::Current().FindComponent<GymType>(Inactive::Include);
    return gym.Get();
}

GymType* GymType::Own() {
    GymType* const gym = Current();
    // The scene's name ends with the number of the gym type, so a loaded gym stops being the
    // player's own as soon as their current type differs from it.
    const std::string scene = Constant::SceneName::GymScenePrefix + std::to_string(static_cast<int>(CurrentGymType()));
    return gym && !gym->visit && World::Current().ActiveScene().Name() == scene ? gym : nullptr;
}

FILL_HOOK(IsOwnGymLoaded, [] { return GymType::Own() != nullptr; });
FILL_HOOK(SetNextGym, [](const GymVisitPointer& visit) { Process::Get<NextVisit>().visit = visit; });

void GymType::Created() {
    // Taking the visit also empties the handover, so the gym after this one is the player's own
    // unless another visit is set.
    visit = std::exchange(Process::Get<NextVisit>().visit, nullptr);
    grid = GymGrid(cells);
    itemsParent = SceneObject::Make("items", &Object());
    stashLocation = SceneObject::Make("stash", &Object());
    // The middle of the last row: {4, 11} on a grid of 9 by 12. The cell position's y becomes the
    // scene's z, and 1.2 is the height.
    const GridVector farMiddle{grid.GridSize().x / 2, grid.GridSize().y - 1};
    const Vector2 place = GymGrid::GetGridCellPosition(farMiddle);
    stashLocation->SetPosition({place.x, 1.2F, place.y});
    members = Object().GetOrAddComponent<GymMembersManager>();
    camera = Object().GetComponentInChildren<GymCameraManager>(Inactive::Include);
}

void GymType::Started() {
    startedAt = World::Current().GetTime().Now();
    // A present list, even an empty one, means that the check for misplaced items is running. It
    // must exist before the first Refresh, because Arrive consults it.
    if (!visit && !UserPlayerPrefs::HasKey(FurnitureCheckedKey)) misfits.emplace();
    // A visit shows a fixed state, so it has no updates to listen to.
    if (Gym* const gym = visit ? nullptr : Gym::Current()) {
        gym->OnItemsUpdated += {this, &GymType::Refresh};
        gym->OnFighterUpdated += {this, &GymType::Refresh};
    }
    Refresh();
    CallRepeatedly({this, &GymType::CheckTime}, TimerCheck, TimerCheck);
}

double GymType::SecondsShown() const {
    return World::Current().GetTime().Now() - startedAt;
}

void GymType::CheckTime() {
    // The player may have moved to another gym on another device. Loading it closes popups, so it waits for their end.
    const PopupSystem& popups = PopupSystem::Instance();
    const bool isBusy = popups.CurrentShowingPopup() || popups.IsBlockingPopupActive();
    // While a popup is open, the scene check isn't even called. When it returns true, the refresh
    // is skipped.
    if (isBusy || !ScreensManager::Instance().LoadMissingScene()) Refresh();
}

GymItem* GymType::GetItem(std::int64_t boughtId) const {
    const auto found = standing.find(boughtId);
    return found == standing.end() ? nullptr : found->second.item.Get();
}

GymItem* GymType::ItemUnderPointer() const {
    const SceneObject* const object = ObjectUnderPointer();
    return object ? object->GetComponentInParent<GymItem>() : nullptr;
}

// A remaining time or stamina stands for its item or fighter, unless it hangs before a lifted item, which the player wants
// to move on. Colliders also surround the gaps between leaves or bars. There, the player means the item or fighter that is
// visible through the gap. If only the room is visible, the nearest collider counts.
SceneObject* GymType::ObjectUnderPointer() const {
    const Vector2 pointer = ui::VekInput::mousePosition();
    const Ray ray = camera->Camera()->ScreenToRay(pointer);
    const std::vector<RayHit> hits = Physics::RayCastAll(ray, 500, Layer::Gym);
    const auto isLifted = [](const RayHit& hit) {
        const auto* const item = hit.Object().GetComponentInParent<GymItem>();
        return item && !item->IsLanded();
    };
    const GymSigns* const signs = GymSigns::Current();
    if (signs && std::ranges::none_of(hits, isLifted))
        for (const GymFollower* sign : signs->Object().GetComponentsInChildren<GymFollower>() | std::views::reverse)
            if (!sign->GetComponent<CollectIcon>()) // collected ones are still fading
                if (SceneObject* const marked = sign->TargetAt(pointer)) return marked;
    // This first guess remains only if nothing below is accepted by take.
    SceneObject* nearest = hits.empty() ? nullptr : &hits.front().Object();
    float distance = std::numeric_limits<float>::max();
    // Keeps the closest object so far. An object without a distance is ignored, and at equal
    // distance the earlier one stays.
    const auto take = [&](SceneObject& object, std::optional<float> at) {
        if (!at || *at >= distance) return;
        nearest = &object;
        distance = *at;
    };
    std::set<const SceneObject*> touched;
    for (const RayHit& hit : hits) {
        touched.insert(&hit.Object());
        // A lifted item may hover in front of others, and the player wants to move it on.
        const auto* const item = hit.Object().GetComponentInParent<GymItem>();
        // A landed item is only noted as touched here, and the next loop measures it with HitBy.
        // If its collider is hit at 4 but HitBy finds nothing, a fighter behind it at 6 is chosen.
        if (!item || !item->IsLanded()) take(hit.Object(), hit.distance);
    }
    for (const GymItem* item : ItemsInGym()) // training fighters reach beyond the colliders
        if (item->IsAnimated() || touched.contains(&item->HitObject())) take(item->HitObject(), item->HitBy(ray));
    return nearest;
}

std::vector<GymItem*> GymType::ItemsInGym() const {
    std::vector<GymItem*> items;
    for (const auto& [id, place] : standing)
        if (place.item) items.push_back(place.item.Get());
    return items;
}

// Without a visit, the player's gym must exist, which Refresh checks through IsAnybodysHere before
// it gets here.
const OrderedMap<std::int64_t, GymItemPointer>& GymType::Items() const {
    return visit ? visit->BoughtItems : Gym::Current()->Items();
}

std::vector<FighterPointer> GymType::PeopleAround() const {
    std::vector<FighterPointer> free;
    if (visit) {
        std::ranges::copy_if(visit->Fighters, std::back_inserter(free),
                             [this](const auto& fighter) { return !visit->IsTraining(fighter->ID()); });
    } else if (Gym::Current()) {
        for (const auto& [id, fighter] : Gym::Current()->AllFighters())
            if (!Trainings::Find(id)) free.push_back(fighter);
    }
    return free;
}

// A fighter is shown training until the time is up.
std::optional<GymType::Trainee> GymType::TraineeOn(const GymBoughtItem& item) const {
    const auto training = isDesigning ? std::nullopt
                          : visit     ? visit->TrainingAt(item.BoughtID())
                                      : Trainings::AtItem(item.BoughtID());
    // This also ends a training on screen: once its time is up, the result differs from the stored
    // trainee, and the next BringUpToDate loads the item again without the fighter.
    if (!training || training->FinishesAt <= CustomDate::ToCustomDate(CustomDate::ServerNow())) return std::nullopt;
    return Trainee{training->FighterId, training->StorageTrainingId};
}

void GymType::TouchBegins() {
    camera->OnPressed(true);
    touched = ObjectUnderPointer(); // fighters keep walking while the touch lasts
    if (touched && touched->GetComponentInParent<GymItem>()) itemActions.press();
}

void GymType::TouchEnds() {
    camera->OnPressed(false);
    if (camera->IsCameraPositionDirtySinceLastPress()) return;
    auto* const member = touched ? touched->GetComponentInParent<GymMember>() : nullptr;
    const auto* const item = touched ? touched->GetComponentInParent<GymItem>() : nullptr;
    // Read before the widget is hidden, so that touching the same fighter again just closes the
    // widget instead of reopening it.
    const GymMember* const shown = GymMemberWidget::ActiveMember();
    // In the tutorial, a selected fighter stays selected.
    if (!IsOnboardingRunning() || item) GymMemberWidget::HideActiveWidget();
    if (visit) {
        if (member) NavigationBundlesHelper::OpenVistedPlayerfighterInfoLimited(member->FighterData());
    } else if (member) {
        if (member != shown) GymMemberWidget::Show(*member);
    } else if (item) {
        AudioManager::Instance().PlaySound(UISound::General);
        GymSigns* const signs = GymSigns::Current();
        // Collecting comes first. The item's own action runs only if there was nothing to collect.
        if (!signs || !signs->TryCollect(item->BoughtID())) itemActions.release(*item->BoughtItem());
    }
}

void GymType::Refresh() {
    if (!IsAnybodysHere()) return;
    // Remove erases from the map, so the loop runs over a copy.
    const auto here = standing;
    for (const auto& [id, place] : here)
        if (!Items().Contains(id)) Remove(id);
    if (!isDesigning) BringUpToDate();
    for (GymItem* item : ItemsInGym())
        item->CheckUpgradingFX();
    // BringUpToDate may just have started loads. In that case FinishSpawning refreshes the members
    // later.
    if (!isDesigning && !IsSpawningItems()) members->Refresh();
}

void GymType::BringUpToDate() {
    for (const auto& [id, item] : Items()) {
        const auto spot = item->Spot();
        if (!spot) {
            // An item without a spot isn't placed. Remove does nothing if it wasn't shown either.
            Remove(id);
            continue;
        }
        const auto trainee = TraineeOn(*item);
        const auto found = standing.find(id);
        // Another tier or trainee needs another object, while a new spot only needs a move. An
        // item that is still loading is moved by a later Refresh. One that failed to load keeps
        // its entry, so it isn't requested again at every check.
        if (found == standing.end() || found->second.row != item->ID() || found->second.trainee != trainee)
            Begin(item, *spot, trainee);
        else if (GymItem* const there = found->second.item.Get(); there && there->Spot() != *spot) {
            there->SetSpot(*spot);
            grid.PlaceOnGrid(there->Area(), id);
        }
    }
}

void GymType::WhenSpawned(Delegate<> done) {
    if (!IsSpawningItems()) return done();
    onSpawned += std::move(done);
}

void GymType::Spawn(const GymItemPointer& item, GymSpot spot, const Delegate<GymItem*>& spawned) {
    Begin(item, spot, std::nullopt, {this, [this, id = item->BoughtID(), spawned](GymItem* arrived) {
                                         // Arrive reserves cells even for an item that couldn't be
                                         // loaded. Removing it frees them again.
                                         if (!arrived) Remove(id);
                                         spawned(arrived);
                                     }});
}

// The previous object stays until the new one is loaded.
void GymType::Begin(const GymItemPointer& item, GymSpot spot, std::optional<Trainee> trainee,
                    const Delegate<GymItem*>& spawned) {
    Standing& place = standing[item->BoughtID()];
    // Needs the old trainee and the old object, so it must run before the entry is overwritten
    // below.
    if (place.trainee && place.item)
        members->RememberPlace(place.trainee->fighter, GymGrid::MiddleOf(place.item->Area()));
    place.row = item->ID();
    place.trainee = trainee;
    // Marks the latest request for this item. If a load with order 7 is followed by one with order
    // 8, the object from 7 is discarded on arrival, whichever finishes first.
    place.order = ++orders;
    // Raised before the loader is called, because the callback lowers it again and must find it
    // counted.
    ++arriving;
    // The order is copied into the callback, since the counter moves on with each further request.
    const AssetsLoader::OnObject arrive(this, [this, item, spot, spawned, order = orders](SceneObject* made) {
        --arriving;
        Guarded("the arrival of an item", [&] { Arrive(order, item, spot, made); });
        if (!IsSpawningItems()) FinishSpawning();
        // Looked up again instead of passing the loaded object, because Arrive may have discarded
        // it or put the item away as a misfit.
        spawned(GetItem(item->BoughtID()));
    });
    // The animated variant is used only for an item with a trainee, and only if the loader has
    // one.
    if (trainee && AssetsLoader::ContainsAnimatedItem(item->ID()))
        AssetsLoader::InstantiateAnimatedItemAsync(item->ID(), arrive);
    else
        AssetsLoader::InstantiateItemAsync(item->ID(), arrive);
}

void GymType::Arrive(std::uint64_t order, const GymItemPointer& item, GymSpot spot, SceneObject* made) {
    const auto found = standing.find(item->BoughtID());
    auto* const arrived = made ? made->GetComponent<GymItem>() : nullptr;
    // The item may have been removed or changed while it loaded.
    const bool isWanted = found != standing.end() && found->second.order == order;
    if (!arrived || !isWanted) {
        if (made) made->Destroy();
        // The item still takes up floor in the data, so its cells are reserved although nothing is
        // visible. If an older object is still standing, it keeps its own cells.
        if (isWanted && !found->second.item) grid.PlaceOnGrid(AreaOfUnseen(*item, spot), item->BoughtID());
        return;
    }
    Standing& place = found->second;
    if (place.item) place.item->Object().Destroy();
    place.item = arrived;
    made->SetParent(itemsParent.Get());
    arrived->Init(item);
    arrived->SetSpot(spot);
    grid.RemoveFromGrid(item->BoughtID()); // so that it doesn't block itself when it is loaded again
    // Tested against what is already on the grid, so of two overlapping items the one that arrives
    // later is put away.
    if (misfits && !isDesigning && !grid.IsValidPosition(arrived->Area())) {
        Log::i(Format("Item {0} {1} has invalid position. Removing item from gym", item->ID(), item->BoughtID()));
        misfits->push_back(item->BoughtID());
        return Remove(item->BoughtID());
    }
    grid.PlaceOnGrid(arrived->Area(), item->BoughtID());
    const auto fighter = !place.trainee ? nullptr
                         : visit        ? visit->GetFighter(place.trainee->fighter)
                                        : Gym::Current()->GetFighter(place.trainee->fighter);
    if (fighter) arrived->PutFighterOnTraining(*fighter, place.trainee->training);
    // The selection is stored as an id, so it survives the replacement of the object and also
    // reaches an item selected while loading.
    if (item->BoughtID() == selected) arrived->SetSelected(true);
}

void GymType::FinishSpawning() {
    PutAwayMisfits();
    if (GymSigns* const signs = GymSigns::Current()) signs->Refresh();
    if (!isDesigning) members->Refresh();
    // The event is emptied before it is raised, so each callback runs once, and one that calls
    // WhenSpawned again doesn't change the list being worked through.
    std::exchange(onSpawned, {}).RaiseEach();
}

// Runs once in each new gym, and again after an item couldn't be loaded, because the player may have placed another
// item there. Misplaced items go to storage.
void GymType::PutAwayMisfits() {
    // A visited gym, or one the player has moved out of, must not change the player's items.
    if (Own() != this) return;
    const bool isAllHere =
        std::ranges::all_of(standing, [](const auto& one) { return one.second.item.Get() != nullptr; });
    // Without the key, the next start of the player's gym begins the check again.
    if (!isAllHere) UserPlayerPrefs::DeleteKey(FurnitureCheckedKey);
    if (!misfits) return;
    UnPutGymItemRequest request;
    request.CancelOngoingTrainings = true;
    // Taking the list ends the check, so items that arrive later are no longer tested.
    request.GymItemIds = *std::exchange(misfits, std::nullopt);
    // The key is set only if every item was there to be tested. When there are misfits, it also
    // waits for the server's answer, so a failed request leaves the check to be repeated.
    const auto checked = [isAllHere] {
        if (isAllHere) UserPlayerPrefs::SetBool(FurnitureCheckedKey, true);
    };
    if (request.GymItemIds.empty()) return checked();
    const auto putAway = [checked](const UnPutGymItemResponse&) { checked(); };
    Ask(Operations::UnPutGymItemOp, request,
        {.answered = {this, putAway}, .failure = Failure::IsSilent, .during = InBackground});
}

void GymType::Remove(std::int64_t boughtId) {
    const auto found = standing.find(boughtId);
    if (found == standing.end()) return;
    if (found->second.item) found->second.item->Object().Destroy();
    // Also cancels a pending load: Arrive finds no entry and destroys the object that comes in.
    standing.erase(found);
    grid.RemoveFromGrid(boughtId);
}

void GymType::ShowUpgradableItems(bool onlyNewOnes) {
    if (!Gym::Current() || isDesigning) return;
    for (const auto& [id, item] : Gym::Current()->Items())
        if (item->ReadyDate()) return; // only one upgrade can run
    for (GymItem* item : ItemsInGym())
        item->CheckUpgradability(onlyNewOnes);
}

void GymType::Select(std::int64_t boughtId) {
    if (GymItem* const before = GetItem(selected)) before->SetSelected(false);
    selected = boughtId;
    if (GymItem* const now = GetItem(selected)) now->SetSelected(true);
}

void GymType::StartDesign() {
    // Must precede the flag, because Refresh no longer adds or moves items once the design has
    // started.
    Refresh();
    isDesigning = true;
    members->HideAllMembers();
    camera->StartDesign(grid.GridSize());
    floorPlan = SceneObject::Make("floorPlan", &Object());
    floorPlan->AddComponent<GymFloorPlan>();
    const auto here = standing;
    // Training items are loaded again without their fighters, at the spot where they stand.
    for (const auto& [id, place] : here)
        if (place.trainee && place.item) Begin(place.item->BoughtItem(), place.item->Spot(), std::nullopt);
}

void GymType::StopDesign() {
    // Cleared before Refresh, which then moves items to the spots in the data and brings back the
    // trainings.
    isDesigning = false;
    floorPlan->Destroy();
    members->ShowAllMembers();
    camera->StopDesign();
    Refresh();
}

}
