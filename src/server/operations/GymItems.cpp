// What a player buys for his gym, and does with it.
#include "server/GameServer.h"
#include "server/Operations.h"
#include "server/operations/Deeds.h"
#include "server/operations/Gym.h"
#include "server/operations/Report.h"
#include "server/operations/Training.h"
#include "server/operations/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Operations.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

constexpr int SellShare = 10; // a tenth of the price comes back

void Buy(Player& player, const BuyGymItemRequest& request, BuyGymItemResponse&) {
    // Refuses an item that the table lacks or the shop does not show before Wallet::Pay is called,
    // so that such a refusal never comes after the price was taken.
    const auto row = Storage::GetGrid<ItemGSI>()->Get(request.StorageGymItemId);
    if (!row || !row->DisplayInShop) throw Refusal(CustomErrorCode::BuyGymItemFailed);
    Wallet::Pay(player, ItemGRSIExt::GetPrice(*row, {}));
    Gyms::AddItem(player, request.StorageGymItemId);
    Deeds::Did(player, QuestAction::BuyItem);
    // Carries the item's id as the deed's value, which a quest for one certain item compares with
    // its ActionValue; the BuyItem deed before it names no item.
    Deeds::Did(player, QuestAction::BuyItemX, 1, request.StorageGymItemId);
}

void Hire(Player& player, const HireGymTrainerRequest& request, HireGymTrainerResponse&) {
    auto& trainers = player.Get<GymState>().Trainers;
    const auto row = Storage::GetGrid<TrainerGSI>()->Get(request.StorageTrainerId);
    // Nobody hires the same trainer twice: StorageTrainerId is also the key by which the new
    // record is reported below.
    const bool isHired =
        std::ranges::find(trainers, request.StorageTrainerId, &GymTrainerDTO::StorageTrainerId) != trainers.end();
    if (!row || !row->Enabled || isHired) throw Refusal(CustomErrorCode::HireGymTrainerFailed);
    Wallet::Pay(player, TrainerGRSIExt::GetPrice(*row, {}));
    trainers.push_back({.Created = player.Server().CustomNow(), .StorageTrainerId = request.StorageTrainerId});
    Report(player.Changes.ChangedGymTrainers, trainers.back(), &GymTrainerDTO::StorageTrainerId);
    Deeds::Did(player, QuestAction::RecruitTrainer);
}

// One that stands still: it is neither trained on nor upgraded.
GymItemDTO& FindIdle(Player& player, std::int64_t id, CustomErrorCode problem) {
    // The reference that comes back points into the Items vector, so it must not be used after an
    // item is added or erased.
    auto& items = player.Get<GymState>().Items;
    const auto& trainings = player.Get<TrainingState>().Trainings;
    const auto item = std::ranges::find(items, id, &GymItemDTO::Id);
    const bool isTrainedOn = std::ranges::find(trainings, id, &TrainingDTO::GymItemId) != trainings.end();
    // The test for end() stands first because the next one dereferences the iterator. An id that
    // the player does not own is refused with the caller's own code, like a busy item.
    if (item == items.end() || item->ReadyDate || isTrainedOn) throw Refusal(problem);
    return *item;
}

void Put(Player& player, const PutGymItemRequest& request, PutGymItemResponse&) {
    for (const PutGymItemDTO& wish : request.Items) {
        GymItemDTO& item = FindIdle(player, wish.GymItemId, CustomErrorCode::PutGymItemFailed);
        item.PositionX = wish.PositionX;
        item.PositionY = wish.PositionY;
        item.Rotation = wish.Rotation;
        item.HasEntranceConnection = wish.HasEntranceConnection;
        Gyms::Changed(player, item);
    }
}

void UnPut(Player& player, const UnPutGymItemRequest& request, UnPutGymItemResponse&) {
    for (const std::int64_t id : request.GymItemIds) {
        // Has to come before FindIdle, which refuses an item with a training at it. Without the
        // flag such an item stays where it is and the request is refused.
        if (request.CancelOngoingTrainings) CancelTrainingsAt(player, id);
        GymItemDTO& item = FindIdle(player, id, CustomErrorCode::UnPutGymItemFailed);
        // An empty position, unlike 0, says that the item is owned but stands nowhere.
        item.PositionX = item.PositionY = item.Rotation = std::nullopt;
        item.HasEntranceConnection = false;
        Gyms::Changed(player, item);
    }
}

void Sell(Player& player, const SellGymItemRequest& request, SellGymItemResponse&) {
    const GymItemDTO& item = FindIdle(player, request.GymItemId, CustomErrorCode::SellGymItemFailed);
    // Only the cash in the price counts: an item for 5000 cash gives back 500, and one sold for
    // another currency gives nothing. An item whose row is gone from the table can still be
    // removed, without a refund.
    if (const auto row = Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId))
        for (const ItemIdCount& price : ItemGRSIExt::GetPrice(*row, {}))
            if (price.ItemId == static_cast<std::int16_t>(CurrencyType::Cash))
                Wallet::Give(player, {{price.ItemId, price.Count / SellShare}});
    // Erasing comes after the refund because `item` is a reference into this vector. From here on
    // only the id from the request is used.
    std::erase_if(player.Get<GymState>().Items, [&](const GymItemDTO& other) { return other.Id == request.GymItemId; });
    player.Changes.DeletedGymItemIds.Give().push_back(request.GymItemId);
}

const Handles buy(Operations::BuyGymItemOp, &Buy);
const Handles hire(Operations::HireGymTrainerOp, &Hire);
const Handles put(Operations::PutGymItemOp, &Put);
const Handles unPut(Operations::UnPutGymItemOp, &UnPut);
const Handles sell(Operations::SellGymItemOp, &Sell);

}

}
