// Buying, placing and upgrading gym items.
#include "base/core/CustomDate.h"
#include "base/core/Json.h"
#include "base/core/Process.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/gym/Floors.h"
#include "server/gym/Gym.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"
#include "server/quests/Quests.h"
#include "server/tables/Manager.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/UserHelper.h"
#include "shared/tables/ClientConfigGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// The price already includes the effect of the player's perk levels, so the deed counts the cash
// that is asked for, not the table price. Only the cash part of a machine's price counts;
// decorations and other currencies report nothing. Whether the player can afford the item isn't
// checked here but left to Wallet::Pay.
void PayFor(Player& player, const ItemGRSI& item) {
    const ItemIdCounts price = ItemGRSIExt::GetPrice(item, Perks::LevelsOf(player));
    Wallet::Pay(player, price);
    for (const ItemIdCount& paid : price)
        if (!item.IsDecoration && paid.CurrencyType() == CurrencyType::Cash)
            Deeds::Report(player, QuestAction::SpendXCashOnEquipment, paid.Count);
}

// The lesson about base stats gives its trainer and its machine for free, once. Both are free even before it.
constexpr std::int16_t LessonTrainer = 1;
// Login offers this id and Buy compares against it, so both follow when it changes.
constexpr std::int16_t LessonMachine = 5;
// LessonGifts holds trainer ids and item ids side by side. The two lesson constants must therefore
// differ, or taking one gift would use up the other.
bool HasTakenLessonGift(Player& player, std::int16_t id) {
    return std::ranges::count(player.Get<GymState>().LessonGifts, id) != 0;
}
// Asking already takes the gift: the first call for an id returns true and records it, and later
// calls return false. Callers must compare the id first, so that other purchases don't use the
// gift up.
bool TakeLessonGift(Player& player, std::int16_t id) {
    if (HasTakenLessonGift(player, id)) return false;
    player.Get<GymState>().LessonGifts.push_back(id);
    return true;
}
// The client hears of the free machine at each login until Buy has recorded it as taken.
const Adds<LoginBatchResponse> lessonMachine([](Player& player, LoginBatchResponse& response) {
    if (!HasTakenLessonGift(player, LessonMachine)) response.FreeGymItem = LessonMachine;
});

// Rings need a larger gym; the client settings contain the tier.
bool IsOutOfReach(Player& player, const ItemGRSI& item) {
    // The tier matters only for rings, and only while the account's creation date doesn't already
    // unlock all equipment. Anything else returns here without reading the settings.
    if (item.ItemCategory() != ItemCategory::Rings || UserHelper::EquipmentAndItemsUnlocked(player.Profile().Created))
        return false;
    const auto settings = Storage::GetGrid<ClientConfigGSI>()->Get(ClientConfigTypes::client_settings);
    // The tier is read as text and then converted. With a setting of 3, a player whose highest
    // tier is 2 is refused, and one with tier 3 is not.
    return Gyms::HighestTier(player) < std::stoi(Json::Parse(settings->Value)["RingsAreUnlockedAtGymTier"].ToText());
}

// The number of machines of each kind is limited, whatever their tiers; decorations are unlimited.
bool HasEnough(Player& player, const ItemGRSI& item) {
    // Items are compared by name because each tier has a row of its own. Machines in the store
    // room count as well. With a limit of 2, one machine of tier 1 and one of tier 3 with the same
    // name leave no room for another.
    const auto owned = std::ranges::count_if(player.Get<GymState>().Items, [&](const GymItemDTO& held) {
        const auto row = Storage::GetGrid<ItemGSI>()->Get(held.StorageItemId);
        return row && row->Name == item.Name;
    });
    return !item.IsDecoration &&
           static_cast<float>(owned) >= ConfigHelper::Get(ConfigTypes::max_amount_of_each_training_item);
}

// Everything that can refuse the item itself is tested before the gift is taken, the price is paid
// or the item is added.
void Buy(Player& player, const BuyGymItemRequest& request, BuyGymItemResponse&) {
    const auto row = Storage::GetGrid<ItemGSI>()->Get(request.StorageGymItemId);
    if (!row || !row->DisplayInShop || IsOutOfReach(player, *row) || HasEnough(player, *row))
        throw Refusal(CustomErrorCode::BuyGymItemFailed);
    const bool isGift = Quests::IsGift(player, QuestAction::BuyFreeItem, request.StorageGymItemId);
    // The id is compared first, so buying anything else leaves the lesson's gift untouched.
    const bool isOfLesson = request.StorageGymItemId == LessonMachine && TakeLessonGift(player, LessonMachine);
    // A decoration is paid for even if a quest names it as its gift. A machine is free if either
    // the quest or the lesson gives it.
    if (row->IsDecoration || (!isGift && !isOfLesson)) PayFor(player, *row);
    Gyms::AddItem(player, request.StorageGymItemId);
    // isGift was worked out before the purchase, so the reports that follow can't change whether
    // this one was free.
    if (isGift) Deeds::Report(player, QuestAction::BuyFreeItem, 1, request.StorageGymItemId);
    Deeds::Report(player, QuestAction::BuyItem);
    Deeds::Report(player, QuestAction::BuyItemX, 1, request.StorageGymItemId);
    if (!row->IsDecoration) Deeds::Report(player, QuestAction::BuyXEquipment);
}

void Hire(Player& player, const HireGymTrainerRequest& request, HireGymTrainerResponse&) {
    auto& trainers = player.Get<GymState>().Trainers;
    const auto row = Storage::GetGrid<TrainerGSI>()->Get(request.StorageTrainerId);
    // A trainer can be hired once at a time, which is why the table id is enough to identify them
    // in the player's list.
    const bool isHired =
        std::ranges::find(trainers, request.StorageTrainerId, &GymTrainerDTO::StorageTrainerId) != trainers.end();
    // This is a lambda so that the row is only read after the null check in the condition below
    // has passed.
    const auto isOutOfReach = [&] {
        return row->Tier > Gyms::HighestTier(player) &&
               !UserHelper::EquipmentAndItemsUnlocked(player.Profile().Created);
    };
    if (!row || !row->Enabled || isHired || isOutOfReach()) throw Refusal(CustomErrorCode::HireGymTrainerFailed);
    const bool isGift = Quests::IsGift(player, QuestAction::RecruitFreeTrainer, request.StorageTrainerId);
    const bool isOfLesson = request.StorageTrainerId == LessonTrainer && TakeLessonGift(player, LessonTrainer);
    // Unlike in Buy, there is no exception here: either gift makes the trainer free.
    if (!isGift && !isOfLesson) Wallet::Pay(player, TrainerGRSIExt::GetPrice(*row, Perks::LevelsOf(player)));
    trainers.push_back({.Created = player.Server().CustomNow(), .StorageTrainerId = request.StorageTrainerId});
    // The new entry is reported through back(), so this has to follow the push_back directly.
    Report(player.Changes.ChangedGymTrainers, trainers.back(), &GymTrainerDTO::StorageTrainerId);
    if (isGift) Deeds::Report(player, QuestAction::RecruitFreeTrainer, 1, request.StorageTrainerId);
    Deeds::Report(player, QuestAction::RecruitTrainer);
    if (row->IsCoach) Deeds::Report(player, QuestAction::RecruitXCoaches);
}

// The reference points into the player's item vector, so it must not be used after an item has
// been added or erased. The caller passes the error code, so that each operation refuses with its
// own.
GymItemDTO& Find(Player& player, std::int64_t id, CustomErrorCode problem) {
    auto& items = player.Get<GymState>().Items;
    const auto item = std::ranges::find(items, id, &GymItemDTO::Id);
    if (item == items.end()) throw Refusal(problem);
    return *item;
}

// Finds an item that isn't used for training or being upgraded.
GymItemDTO& FindIdle(Player& player, std::int64_t id, CustomErrorCode problem) {
    GymItemDTO& item = Find(player, id, problem);
    const auto& trainings = player.Get<TrainingState>().Trainings;
    const bool isTrainedOn = std::ranges::find(trainings, id, &TrainingDTO::GymItemId) != trainings.end();
    // An upgrade counts as running for as long as ReadyDate is set; the date isn't compared with
    // the current time here.
    if (item.ReadyDate || isTrainedOn) throw Refusal(problem);
    return item;
}

void Fire(Player& player, const RemoveGymTrainerRequest& request, RemoveGymTrainerResponse&) {
    auto& trainers = player.Get<GymState>().Trainers;
    const auto& trainings = player.Get<TrainingState>().Trainings;
    const auto trainer = std::ranges::find(trainers, request.StorageTrainerId, &GymTrainerDTO::StorageTrainerId);
    const bool teaches =
        std::ranges::find(trainings, request.StorageTrainerId, &TrainingDTO::StorageTrainerId) != trainings.end();
    // A trainer who is teaching can't leave, as the training refers to them by id. Nobody can be
    // fired during the first steps.
    if (trainer == trainers.end() || teaches || Quests::IsInFirstSteps(player))
        throw Refusal(CustomErrorCode::RemoveGymTrainerFailed);
    // The iterator is invalid from here on, so the lines below take the id from the request.
    trainers.erase(trainer);
    player.Changes.DeletedGymTrainerIds.Emplace().push_back(request.StorageTrainerId);
    // A trainer without a row in the table is still removed, but brings no refund.
    if (const auto row = Storage::GetGrid<TrainerGSI>()->Get(request.StorageTrainerId))
        Wallet::Give(player, TrainerGRSIExt::GetRefund(*row));
}

// Collects as much as the player can hold; the rest stays on the item. False without any room.
bool CollectPrestige(Player& player, GymItemDTO& item) {
    // With a cap of 1000, 950 held and 80 waiting on the item, the room is 50: the player gets 50
    // and 30 stay on the item.
    const auto most = ConfigHelper::GetInt(ConfigTypes::prestige_max_cap);
    const std::int32_t room = most - Wallet::Count(player, CurrencyType::Prestige);
    if (room <= 0) return false;
    // This brings UnCollectedPrestige up to date; without it, only what was saved earlier would be
    // collected.
    Gyms::KeepPrestige(player, item);
    const std::int32_t collected = std::min(item.UnCollectedPrestige, room);
    item.UnCollectedPrestige -= collected;
    Wallet::Give(player, {{CurrencyType::Prestige, collected}});
    Deeds::Report(player, QuestAction::CollectPopularity, collected);
    // True means that there was room, even if the item had nothing to collect.
    return true;
}

// Items can be moved while a fighter trains on them.
void Put(Player& player, const PutGymItemRequest& request, PutGymItemResponse&) {
    // The income up to now has to be counted with the old placement, since an item from the store
    // room starts to earn once it has a position.
    Gyms::Stash(player);
    GymFloor floor = Gyms::FloorOf(player);
    // All named items leave the grid before any is placed, so that two machines can swap places in
    // one request. Placed one by one, the first would collide with the old position of the second.
    for (const PutGymItemDTO& wish : request.Items)
        floor.RemoveFromGrid(wish.GymItemId);
    for (const PutGymItemDTO& wish : request.Items) {
        GymItemDTO& item = Find(player, wish.GymItemId, CustomErrorCode::PutGymItemFailed);
        // An empty PositionX means that the item is in the store room. Only such an item counts as
        // placed for quests; moving one around the floor doesn't, nor does naming it a second time
        // in the same request.
        if (!item.PositionX) {
            Gyms::KeepPrestige(player, item);
            Deeds::Report(player, QuestAction::PlaceItem, 1, item.StorageItemId);
        }
        item.PositionX = wish.PositionX;
        item.PositionY = wish.PositionY;
        item.Rotation = wish.Rotation;
        item.HasEntranceConnection = wish.HasEntranceConnection;
        floor.RemoveFromGrid(item.Id); // the request may name it twice
        // The area is worked out from the item itself, so the new position and rotation must be
        // set before this line.
        const GridArea area = Process::Get<Floors>().AreaOf(item);
        if (!floor.IsValidPosition(area)) throw Refusal(CustomErrorCode::PutGymItemFailed);
        // The item takes its place on the grid at once, so that the next items in the request are
        // checked against it.
        floor.PlaceOnGrid(area, item.Id);
        Gyms::Changed(player, item);
    }
}

void UnPut(Player& player, const UnPutGymItemRequest& request, UnPutGymItemResponse&) {
    // The items must still have their positions here, or the income since the last calculation
    // would be counted without them.
    Gyms::Stash(player);
    for (const std::int64_t id : request.GymItemIds) {
        // The trainings have to go first, because FindIdle refuses an item that is trained on.
        // Without the flag such an item is refused, and an item being upgraded is refused either
        // way.
        if (request.CancelOngoingTrainings) CancelTrainingsAt(player, id);
        Gyms::PutAway(player, FindIdle(player, id, CustomErrorCode::UnPutGymItemFailed));
    }
}

void Sell(Player& player, const SellGymItemRequest& request, SellGymItemResponse&) {
    if (Quests::IsInFirstSteps(player)) throw Refusal(CustomErrorCode::SellGymItemFailed);
    GymItemDTO& item = FindIdle(player, request.GymItemId, CustomErrorCode::SellGymItemFailed);
    // This must come before the item is erased, so that a placed item still earns up to the moment
    // of the sale.
    Gyms::Stash(player);
    // The result is ignored on purpose of the sale going on: prestige that doesn't fit under the
    // cap is lost together with the item.
    CollectPrestige(player, item);
    if (const auto row = Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId))
        Wallet::Give(player, {ItemGRSIExt::GetSellPrice(*row)});
    // The reference `item` must not be used after this, which is why the id comes from the
    // request.
    std::erase_if(player.Get<GymState>().Items, [&](const GymItemDTO& other) { return other.Id == request.GymItemId; });
    player.Changes.DeletedGymItemIds.Emplace().push_back(request.GymItemId);
}

// The item changes to the next tier at once, but can't be used until the upgrade is finished.
void Upgrade(Player& player, const UpgradeGymItemRequest& request, UpgradeGymItemResponse&) {
    const auto& items = player.Get<GymState>().Items;
    // Only one item of the player can be upgraded at a time, so all items are searched and not
    // just the requested one.
    const bool isAnyUpgrading = std::ranges::any_of(items, [](const auto& item) { return item.ReadyDate.has_value(); });
    GymItemDTO& item = FindIdle(player, request.GymItemId, CustomErrorCode::UpgradeGymItemFailed);
    const auto table = Storage::GetGrid<ItemGSI>();
    const auto row = table->Get(item.StorageItemId);
    // Without a row there is no next one either. The condition below tests `next` before it reads
    // the row, and so covers both cases.
    const auto next = row ? table->GetNextUpgradeItem(*row) : nullptr;
    if (isAnyUpgrading || !next || !table->CanUpgradeItem(row->Name, row->Tier, Gyms::HighestTier(player)))
        throw Refusal(CustomErrorCode::UpgradeGymItemFailed);
    // The price is that of the next tier's row, and its cash counts for quests like that of a
    // purchase.
    PayFor(player, *next);
    // The stash is calculated from the item's table id, so it has to be updated while that is
    // still the old tier.
    Gyms::Stash(player);
    Gyms::KeepPrestige(player, item);
    item.Generated = player.Server().CustomNow(); // the next tier earns more, but not for the time before
    // Only the table id changes; the item keeps its own id and its place on the floor.
    item.StorageItemId = static_cast<std::int16_t>(next->InnerKey());
    // A tier without an upgrade time sets no ReadyDate, so the item is ready at once.
    if (next->UpgradeTime() > 0) item.ReadyDate = player.Server().CustomNow() + next->UpgradeTime();
    Gyms::Changed(player, item);
}

void FinishUpgrade(Player& player, const FinishUpgradeGymItemRequest& request, FinishUpgradeGymItemResponse&) {
    GymItemDTO& item = Find(player, request.GymItemId, CustomErrorCode::FinishUpgradeGymItemFailed);
    // The item has carried the id of its new tier since the upgrade began, so the cost comes from
    // the tier being upgraded to.
    const auto row = Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId);
    const auto tier = row ? row->TierGRSI() : nullptr;
    if (!tier || !item.ReadyDate) throw Refusal(CustomErrorCode::FinishUpgradeGymItemFailed);
    // The cost depends on the time that is left, so finishing is priced at the moment of the
    // request.
    const TimeSpan left = CustomDate::ToDateTime(*item.ReadyDate) - player.Server().Now();
    Wallet::Pay(player, {{CurrencyType::Credits, tier->GetUpgradeCost(left)}});
    // An empty ReadyDate is what marks the upgrade as finished, and FindIdle accepts the item
    // again.
    item.ReadyDate.reset();
    Gyms::Changed(player, item);
}

void Generate(Player& player, const GymItemGenerateRequest& request, GymItemGenerateResponse& response) {
    std::vector<std::int64_t> ids = request.GymItemsCollected;
    // Here -1 stands for no single item. Otherwise the single id joins the list and is handled
    // like the others.
    if (request.GymItemId != -1) ids.push_back(request.GymItemId);
    auto& items = player.Get<GymState>().Items;
    for (const std::int64_t id : ids) {
        const auto item = std::ranges::find(items, id, &GymItemDTO::Id);
        // An unknown id or a lack of room doesn't refuse the request; the id is only listed as
        // failed. Room is worked out anew for each id, so earlier items fill it first and later
        // ones may fail.
        const bool isCollected = item != items.end() && CollectPrestige(player, *item);
        if (isCollected) Gyms::Changed(player, *item);
        (isCollected ? response.GymItemsCollected : response.GymItemsFailedCollection).Emplace().push_back(id);
    }
}

// Constructing these objects at program start ties each operation to its function; nothing refers
// to them by name.
const Handles buyGymItem(Operations::BuyGymItemOp, &Buy);
const Handles hire(Operations::HireGymTrainerOp, &Hire);
const Handles fire(Operations::RemoveGymTrainerOp, &Fire);
const Handles put(Operations::PutGymItemOp, &Put);
const Handles unPut(Operations::UnPutGymItemOp, &UnPut);
const Handles sell(Operations::SellGymItemOp, &Sell);
const Handles upgradeGymItem(Operations::UpgradeGymItemOp, &Upgrade);
const Handles finishUpgrade(Operations::FinishUpgradeGymItemOp, &FinishUpgrade);
const Handles generate(Operations::GymItemGenerateOp, &Generate);

}

}
