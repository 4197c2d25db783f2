// Buying gyms, and moving into them.
#include "server/foundation/Operations.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"

#include <algorithm>

namespace tolvex::server {

// How the player has left their gyms.
struct GymLayoutsState {
    // The key is the gym's id. The value is a copy of all items as they were when the player left,
    // but only their placement is read again.
    OrderedMap<std::uint8_t, std::vector<GymItemDTO>> Items;
    DESCRIBED(GymLayoutsState)
};
DESCRIBE(GymLayoutsState) {
    FIELDS(Items);
}

namespace {

// Items that the player has bought since then stay where they are if there is room.
void Restore(Player& player, const std::vector<GymItemDTO>& layout) {
    for (GymItemDTO& item : player.Get<GymState>().Items) {
        const auto left = std::ranges::find(layout, item.Id, &GymItemDTO::Id);
        // Matching by the item's own id keeps the layout valid after an upgrade, and skips items
        // that have been sold since.
        if (left == layout.end()) continue;
        // The prestige has to be saved before the position changes. Tier and prestige stay as they
        // are now; they don't come from the layout.
        Gyms::KeepPrestige(player, item);
        item.PositionX = left->PositionX;
        item.PositionY = left->PositionY;
        item.Rotation = left->Rotation;
        item.HasEntranceConnection = left->HasEntranceConnection;
        Gyms::Changed(player, item);
    }
}

void Buy(Player& player, const BuyGymRequest& request, BuyGymResponse&) {
    auto& gym = player.Get<GymState>();
    if (std::ranges::find(gym.Owned, request.StorageGymTypeId) != gym.Owned.end())
        throw Refusal(CustomErrorCode::GymAlreadyBought);
    const auto type = Storage::GetGrid<GymTypeGSI>()->Get(request.StorageGymTypeId);
    const auto tier = type ? type->GymTierGRSI() : nullptr;
    // Prestige is a threshold here, separate from the price paid below.
    if (!tier || !GymGRSIExt::IsSold(request.StorageGymTypeId) ||
        Wallet::Count(player, CurrencyType::Prestige) < tier->RequiredPrestigeToUnlock)
        throw Refusal(CustomErrorCode::BuyGymFailed);
    Features::Require(player, GymGRSIExt::UnlockOf(type->Tier), CustomErrorCode::BuyGymFailed);
    // This is compared before the gym joins Owned, so it is measured against the gyms held so far.
    // With tier 2 as the highest, a gym of tier 3 becomes the new home.
    if (type->Tier > Gyms::HighestTier(player)) gym.NewHome = request.StorageGymTypeId;
    Wallet::Pay(player, GymGRSIExt::GetPrice(*type, Perks::LevelsOf(player)));
    gym.Owned.push_back(request.StorageGymTypeId);
    Deeds::Report(player, QuestAction::BuyGym);
    Deeds::Report(player, QuestAction::BuyGymTierX, 1, type->Tier);
}

// Moving to a new, better gym finishes all upgrades and trainings. Any other move is refused while one is running.
void Change(Player& player, const ChangeGymRequest& request, ChangeGymResponse&) {
    auto& gym = player.Get<GymState>();
    if (std::ranges::find(gym.Owned, request.StorageGymTypeId) == gym.Owned.end())
        throw Refusal(CustomErrorCode::InvalidOperation);
    // Staying put is no error, and it leaves NewHome as it is.
    if (gym.Current == request.StorageGymTypeId) return;
    Gyms::Stash(player);
    const bool movesUp = gym.NewHome == request.StorageGymTypeId;
    for (GymItemDTO& item : gym.Items) {
        if (!item.ReadyDate) continue;
        if (!movesUp) throw Refusal(CustomErrorCode::CantChangeGymFinishItemUpgrading);
        item.ReadyDate.reset();
        Gyms::Changed(player, item);
    }
    if (movesUp)
        DeliverTrainings(player);
    else if (!player.Get<TrainingState>().Trainings.empty())
        throw Refusal(CustomErrorCode::CantChangeGymFinishTraining);
    // The free finish is used up by any move, even one to a different gym.
    gym.NewHome = 0;
    auto& layouts = player.Get<GymLayoutsState>().Items;
    // The copy must be taken before Use, while Current still names the old gym.
    layouts[gym.Current] = gym.Items;
    Gyms::Use(player, request.StorageGymTypeId);
    // Current now names the new gym. On a first visit its layout is empty, so nothing is restored.
    Restore(player, layouts[gym.Current]);
    // The floor itself isn't needed; the call is made to move items that don't fit to the store
    // room.
    Gyms::FloorOf(player, Gyms::Misfits::PutAway);
}

const Handles buyGym(Operations::BuyGymOp, &Buy);
const Handles changeGym(Operations::ChangeGymOp, &Change);

}

}
