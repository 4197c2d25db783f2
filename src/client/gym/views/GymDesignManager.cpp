/*
 * Compares the items in the player's own gym scene with their saved spots, and sends the
 * differences as up to two requests, removals before placements. GetChanges also notes the saved
 * layout, by which Repeat later decides whether the same changes still apply.
 */
#include "client/gym/views/GymDesignManager.h"

#include "client/gym/views/GymType.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "shared/messages/Operations.h"

namespace tolvex {

namespace {

GymDesignManager::Layout SavedLayout() {
    GymDesignManager::Layout saved{.gym = UserController::UserGymData()->CurrentGymId};
    // Stored items have no spot and are left out.
    for (const auto& [id, item] : Gym::Current()->Items())
        if (const auto spot = item->Spot()) saved.spots.emplace(id, *spot);
    return saved;
}

}

GymDesignManager::Changes GymDesignManager::GetChanges() {
    Changes changes;
    GymType* const scene = GymType::Own();
    if (!scene || !Gym::Current()) return changes;
    changes.before = SavedLayout();
    for (const auto& [id, item] : Gym::Current()->Items()) {
        const GymItem* const there = scene->GetItem(id);
        // An item stays in the gym if the player has meanwhile begun to use or upgrade it on another device.
        if (!scene->HasPlaceFor(id) && item->Spot() && item->GymItemStateIsFree()) changes.gone.push_back(id);
        // An item from storage has no saved spot, so it differs from any place in the scene and
        // counts as moved.
        if (!there || there->Spot() == item->Spot()) continue;
        const GymSpot spot = there->Spot();
        changes.moved.push_back({.GymItemId = id,
                                 .PositionX = static_cast<std::uint8_t>(spot.corner.x),
                                 .PositionY = static_cast<std::uint8_t>(spot.corner.y),
                                 .Rotation = static_cast<std::uint8_t>(spot.turns),
                                 .HasEntranceConnection = true});
    }
    return changes;
}

void GymDesignManager::Repeat(const Changes& changes) {
    // If item 7 stood at (2, 3) when the changes were noted, but is now saved at (0, 0), the
    // layouts differ and nothing is applied.
    if (changes.before != SavedLayout()) return;
    GymType& scene = *GymType::Own();
    for (const std::int64_t id : changes.gone)
        scene.Remove(id);
    for (const PutGymItemDTO& put : changes.moved)
        if (const GymItemPointer item = Gym::Current()->GetBoughtItem(put.GymItemId))
            scene.Spawn(item, {{put.PositionX, put.PositionY}, put.Rotation}, {});
}

void GymDesignManager::SaveGymItemsPosition(const Delegate<bool>& done) {
    if (!GymType::Own()) return done(false);
    const Changes changes = GetChanges();
    if (changes.gone.empty()) return Put(changes.moved, done);
    UnPutGymItemRequest request;
    request.GymItemIds = changes.gone;
    // Moved items may need the freed cells.
    const auto put = std::make_shared<Changes>(changes);
    // If the removal fails, the placements aren't sent. If only the placements fail, the removal
    // stands, and the next attempt compares again and sends what still differs.
    Ask(Operations::UnPutGymItemOp, request,
        {.settled = {put, [put, done] { Put(put->moved, done); }},
         .failed = {put, [done](std::int16_t) { done(false); }},
         .failure = Failure::IsSilent});
}

void GymDesignManager::Put(const std::vector<PutGymItemDTO>& items, const Delegate<bool>& done) {
    if (items.empty()) return done(true);
    // The answer comes after this function has returned, so the lambdas share ownership of the
    // callback.
    const auto answer = std::make_shared<Delegate<bool>>(done);
    Ask(Operations::PutGymItemOp, {.Items = items},
        {.settled = {answer, [answer] { (*answer)(true); }},
         .failed = {answer, [answer](std::int16_t) { (*answer)(false); }},
         .failure = Failure::IsSilent});
}

}
