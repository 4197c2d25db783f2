/*
 * Lets a player buy a gym or change to one that he owns. Both handlers work on his GymState and
 * note the new gym in his changes.
 */
#include "shared/messages/Gym.h"
#include "server/Operations.h"
#include "server/PlayerState.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"

#include <algorithm>

namespace tolvex::server {

static const Handles buyGym(Operations::BuyGymOp, [](Player& player, const BuyGymRequest& request, BuyGymResponse&) {
    auto& gym = player.Get<GymState>();
    const auto type = Storage::GetGrid<GymTypeGSI>()->Get(request.StorageGymTypeId);
    // Refuses a type that is not in the table, and one that he already has, so Owned gets no
    // duplicates from here.
    if (!type || std::ranges::find(gym.Owned, request.StorageGymTypeId) != gym.Owned.end())
        throw Refusal(CustomErrorCode::InvalidOperation);
    const auto tier = type->GymTierGRSI();
    // Prestige is only compared, not spent. A type without a tier asks for none.
    if (tier && Wallet::Count(player, CurrencyType::Prestige) < tier->RequiredPrestigeToUnlock)
        throw Refusal(CustomErrorCode::InvalidOperation);
    // Comes after the checks, so a purchase refused by them costs nothing.
    Wallet::Pay(player, type->Price);
    gym.Owned.push_back(request.StorageGymTypeId);
    gym.Current = request.StorageGymTypeId;
    player.Changes.ChangedGym = gym.Current;
});

static const Handles changeGym(Operations::ChangeGymOp,
                               [](Player& player, const ChangeGymRequest& request, ChangeGymResponse&) {
                                   auto& gym = player.Get<GymState>();
                                   // Owning it is the only condition; changing costs nothing.
                                   if (std::ranges::find(gym.Owned, request.StorageGymTypeId) == gym.Owned.end())
                                       throw Refusal(CustomErrorCode::InvalidOperation);
                                   gym.Current = request.StorageGymTypeId;
                                   player.Changes.ChangedGym = gym.Current;
                               });

}
