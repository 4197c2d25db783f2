// Functions of the 3D gym for training plans.
#include "client/device/resources/AssetsLoader.h"
#include "client/gym/views/GymItem.h"
#include "client/gym/views/GymItemTrainingFight.h"
#include "client/gym/views/GymType.h"
#include "client/gym/views/GymWorkout.h"
#include "client/link/Ask.h"
#include "client/training/TrainingHooks.h"
#include "shared/messages/Operations.h"

namespace tolvex {

namespace {

// Searches from the center of the floor.
std::optional<GymSpot> FindRoomFor(const GymItem& item, const GymGrid& grid) {
    // Integer division: on a floor of 9 by 7 cells, the search starts at cell 4, 3.
    const GridVector size = grid.GridSize();
    return item.FreeSpotNear(grid, GymGrid::GetGridCellPosition({size.x / 2, size.y / 2}));
}

}

FILL_HOOK(ShowFighterAtWork, [](const FighterPointer& fighter, std::int16_t itemId, std::uint8_t trainingType,
                                const Delegate<SceneObject*>& done) {
    // Copies what it needs, because loading may finish after the hook has returned. `done` gets
    // the object only after it has been set up, and it is called even if nothing was made.
    const auto begin = [=](SceneObject* made) {
        if (auto* const item = made ? made->GetComponent<GymItem>() : nullptr) {
            // The player needn't own this item, so Init gets a makeshift bought item that knows
            // only its type. It comes before the fighter is put on it.
            item->Init(
                std::make_shared<GymBoughtItem>(std::make_shared<GymItemDTO>(GymItemDTO{.StorageItemId = itemId})));
            item->PutFighterOnTraining(*fighter, trainingType);
        }
        done(made);
    };
    if (AssetsLoader::ContainsAnimatedItem(itemId))
        AssetsLoader::InstantiateAnimatedItemAsync(itemId, {fighter, begin});
    else
        AssetsLoader::InstantiateItemAsync(itemId, {fighter, begin});
});

// An item may have a sparring, a workout, both or neither; what it lacks is skipped.
FILL_HOOK(ShowTrainingVariation, [](SceneObject& item, float variation) {
    if (auto* const sparring = item.GetComponentInChildren<GymItemTrainingFight>())
        sparring->SetVariationValue(variation);
    if (auto* const workout = item.GetComponentInChildren<GymWorkout>()) workout->SetVariationValue(variation);
});

// Makes a temporary copy of the item to measure it, looks for a free spot and asks the server to
// put it there. `done` gets true only once the operation has settled, and false without an own
// gym, the item, its template or a spot, or if the operation fails.
FILL_HOOK(PutUpInGym, [](std::int64_t boughtItemId, const Delegate<bool>& done) {
    GymType* const gym = GymType::Own();
    const GymItemPointer item = Gym::Current()->GetBoughtItem(boughtItemId);
    if (!gym || !item) return done(false);
    // The size is only known after loading the template.
    AssetsLoader::InstantiateItemAsync(
        item->ID(),
        {gym, [=](SceneObject* made) {
             const auto* const measured = made ? made->GetComponent<GymItem>() : nullptr;
             const auto spot = measured ? FindRoomFor(*measured, gym->Grid()) : std::nullopt;
             // The copy has served its purpose once the spot is known. The spot is a value of its
             // own and outlives it.
             if (made) made->Destroy();
             if (!spot) return done(false);
             // The message holds the position and rotation in one byte each, so the grid's
             // coordinates must stay below 256.
             const PutGymItemDTO place{.GymItemId = boughtItemId,
                                       .PositionX = static_cast<std::uint8_t>(spot->corner.x),
                                       .PositionY = static_cast<std::uint8_t>(spot->corner.y),
                                       .Rotation = static_cast<std::uint8_t>(spot->turns),
                                       .HasEntranceConnection = true};
             Ask(Operations::PutGymItemOp, {.Items = {place}},
                 {.settled = {gym, [done] { done(true); }}, .failed = {gym, [done](std::int16_t) { done(false); }}});
         }});
});

}
