/*
 * Keeps a player's gyms, items and trainers, and answers the requests for them. A new account gets
 * its gyms first and then, depending on its kind, a copy of the matching furniture. Items without
 * a position are in storage. Prestige isn't counted by a timer: Generated marks the time up to
 * which it has been credited, and KeepPrestige settles the rest when needed, for example before an
 * item leaves the floor.
 */
#include "server/gym/Gym.h"

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/gym/Floors.h"
#include "server/gym/Furniture.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Vip.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tolvex::server {

DESCRIBE(GymState) {
    FIELDS(Current, Owned, Items, Trainers, LastItemId, NewHome, LessonGifts);
}

// The new item has no position, so it starts in storage. The reference points into the Items
// vector and is valid only until that grows again.
GymItemDTO& Gyms::AddItem(Player& player, std::int16_t storageItemId) {
    auto& gym = player.Get<GymState>();
    GymItemDTO& item = gym.Items.emplace_back();
    item.Id = ++gym.LastItemId;
    item.StorageItemId = storageItemId;
    item.Changed = item.Generated = player.Server().CustomNow();
    Changed(player, item);
    return item;
}

void Gyms::Furnish(Player& player, std::size_t items, std::initializer_list<std::int16_t> trainers) {
    const std::int32_t now = player.Server().CustomNow();
    auto& gym = player.Get<GymState>();
    // Replaces all items with a copy of the layout for the current gym, so Current must be set
    // before.
    gym.Items = Process::Get<Furniture>().Of(gym.Current);
    // The minimum lets SIZE_MAX stand for all items; resize alone would try to add empty ones.
    gym.Items.resize(std::min(items, gym.Items.size()));
    // The layout numbers its items from 1 and is cut at the end, so the count is also the highest
    // id, and AddItem goes on from there.
    gym.LastItemId = std::ssize(gym.Items);
    for (GymItemDTO& item : gym.Items)
        item.Changed = item.Generated = now;
    for (const std::int16_t trainer : trainers)
        gym.Trainers.push_back({.Created = now, .StorageTrainerId = trainer});
}

void Gyms::Changed(Player& player, const GymItemDTO& item) {
    Report(player.Changes.ChangedGymItems, item, &GymItemDTO::Id);
}

PrestigeBonuses Gyms::BonusesOf(Player& player) {
    return {.Vip = PerksOf(player).ValueOf(VipRewardType::PrestigeIncome),
            .ManagerPerk =
                ManagerPerksHelper::GetPerkLevelModifier(Perks::LevelsOf(player), ManagerPerks::perk_pr_expertise),
            .AdPerk = PerksOf(player).AdvertisedGain(AdPerkRewardType::PrestigeGeneration)};
}

// Time that hasn't brought a whole point yet still counts.
void Gyms::KeepPrestige(Player& player, GymItemDTO& item) {
    const std::int32_t now = player.Server().CustomNow();
    // Restarts the clock even for items in storage, which return below without earning: time spent
    // there never counts later.
    const std::int32_t since = std::exchange(item.Generated, now);
    const auto row = Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId);
    if (!row || !item.PositionX) return;
    const PrestigeBonuses bonuses = BonusesOf(player);
    const std::int32_t earned = ItemGRSIExt::Regenerate(*row, CustomDate::ToDateTime(since), bonuses);
    item.UnCollectedPrestige += earned;
    const double perHour = ItemGRSIExt::GetPrestigePerHour(*row, bonuses);
    // Moves the clock back to when the last whole point was earned. At 6 points an hour, 25
    // minutes earn 2 points, which take 20 minutes; the other 5 stay for the next time. The
    // minimum keeps the rounding from passing the present. At the limit the clock stays at now, so
    // surplus time is lost.
    if (perHour > 0 && earned < ItemGRSIExt::GetPrestigeLimit(*row, bonuses))
        item.Generated = std::min(now, since + static_cast<std::int32_t>(std::ceil(earned / perHour * hour)));
}

void Gyms::PutAway(Player& player, GymItemDTO& item) {
    // Must come first: without a position KeepPrestige would credit nothing.
    KeepPrestige(player, item);
    item.PositionX = item.PositionY = item.Rotation = std::nullopt;
    item.HasEntranceConnection = false;
    Changed(player, item);
}

GymFloor Gyms::FloorOf(Player& player, Misfits misfits) {
    const auto& floors = Process::Get<Floors>();
    auto& gym = player.Get<GymState>();
    GymFloor floor = floors.Of(gym.Current);
    for (GymItemDTO& item : gym.Items) {
        if (!item.PositionX) continue;
        // Each item is checked against those placed before it, so of two that overlap the earlier
        // in the list stays. The other is put away or, without Misfits::PutAway, just left off
        // this floor.
        if (floor.IsValidPosition(floors.AreaOf(item)))
            floor.PlaceOnGrid(floors.AreaOf(item), item.Id);
        else if (misfits == Misfits::PutAway)
            PutAway(player, item);
    }
    return floor;
}

void Gyms::Use(Player& player, std::uint8_t gym) {
    // The gym is stored in the state and in the profile; both have to change together.
    player.Get<GymState>().Current = player.Profile().Gym = gym;
    player.Changes.ChangedGym = gym;
}

std::uint8_t Gyms::HighestTier(Player& player) {
    // Stays 0 if the player owns no gym with a known type.
    std::uint8_t highest = 0;
    for (const std::uint8_t gym : player.Get<GymState>().Owned)
        if (const auto type = Storage::GetGrid<GymTypeGSI>()->Get(gym)) highest = std::max(highest, type->Tier);
    return highest;
}

static const Adds<AccountStart> firstGym([](Player& player, AccountStart& start) {
    auto& gym = player.Get<GymState>();
    gym.Owned = start.IsSeasoned ? std::vector<std::uint8_t>{1, 2, 3, 5, 6, 7} : std::vector<std::uint8_t>{1};
    // The last gym owned becomes the current one: 7 for a seasoned account, otherwise 1. Furnish
    // below picks the layout by it.
    gym.Current = player.Profile().Gym = gym.Owned.back();
    // A new player who still has the tutorial ahead starts with an empty gym.
    if (!start.IsSeasoned && !start.IsTutorialDone) return;
    if (!start.IsSeasoned) return Gyms::Furnish(player, 2, {1, 2}); // the player buys the others
    Gyms::Furnish(player, SIZE_MAX, {16, 17, 18, 19, 20, 21});
    // Needs at least six machines in the layout of gym 7.
    gym.Items[5].ReadyDate = player.Server().CustomNow() + 2 * hour; // one item is being upgraded
});

static const Adds<LoginBatchResponse> itemsAndTrainers([](Player& player, LoginBatchResponse& response) {
    // Sends stored items as well as placed ones, as does getGymItems below.
    response.GymItems = Records(player.Get<GymState>().Items);
    response.GymTrainers = Records(player.Get<GymState>().Trainers);
});

static const Handles getGyms(Operations::GetGymsOp,
                             [](Player& player, const GetGymsRequest&, GetGymsResponse& response) {
                                 response.GymTypes = player.Get<GymState>().Owned;
                             });

static const Handles getUserGymInfo(Operations::GetUserGymInfoOp,
                                    [](Player& player, const GetUserGymInfoRequest&, GetUserGymInfoResponse& response) {
                                        response.StorageGymTypeId = player.Get<GymState>().Current;
                                    });

static const Handles getGymItems(Operations::GetGymItemsOp,
                                 [](Player& player, const GetGymItemsRequest&, GetGymItemsResponse& response) {
                                     response.GymItems = Records(player.Get<GymState>().Items);
                                 });

}
