/*
 * Holds the session's gym: bought items, trainers and fighters. Load fills it from the login
 * response, and the hooks at the end pass later changes on to the update and removal methods. Item
 * changes finish in HandleItemsChanged, which rebuilds the index by item before listeners are
 * told. Trainers are built from the table on first use and then receive their records. Load has to
 * run before the update hooks, because Current gives null until then.
 */
#include "client/gym/Gym.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/appearance/AppearanceHooks.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/fighters/Stamina.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/PropertyChanges.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/push/ComingNotices.h"
#include "client/player/GameMoments.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>

namespace tolvex {

// A gym object may exist in the session before it is filled, so the flag is tested as well. Load
// uses Session::Get instead, as Current would still give it null.
Gym* Gym::Current() {
    Gym* const gym = Session::TryGet<Gym>();
    return gym && gym->isLoaded ? gym : nullptr;
}

TAKE_PART(LoginBatchReceived, FeatureStage::Gym, &Gym::Load);
// One notice when the last fighter is rested.
TAKE_PART(ListComingNotices, NoticeOrder::Any, [](std::vector<ComingNotice>& notices) {
    if (!Gym::Current()) return;
    std::optional<DateTime> rested;
    // An empty optional compares less than any date, so fighters without a rest time don't affect
    // the maximum. Results of 14:00, none and 16:00 give 16:00, and if all are empty no notice is
    // added.
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters())
        rested = std::max(rested, RestedAt(*fighter));
    if (rested) notices.push_back({*rested, PushMessage::FullStaminaReminder, "hollowgrip://trainingqueue"});
});

void Gym::Load(const LoginBatchResponse& response) {
    Gym& gym = Session::Get<Gym>();
    gym.isLoaded = true;
    // Items that are still owned keep their objects across a repeated login, so pointers held
    // elsewhere stay current. With 1 and 2 held and 2 and 3 in the response, 2 is kept and
    // updated, 1 is dropped and 3 is created.
    OrderedMap<std::int64_t, GymItemPointer> kept;
    for (const auto& record : response.GymItems)
        if (GymItemPointer held = gym.GetBoughtItem(record->Id)) kept[record->Id] = std::move(held);
    gym.items = std::move(kept);
    gym.trainers.Clear();
    gym.SetGymFighters(response.Fighters);
    gym.UpdateItems(response.GymItems);
    // Set after UpdateItems, which clears freeItem when a newly added item matches it. In the
    // other order, an item from this same response could wipe the new value.
    gym.freeItem = response.FreeGymItem;
    gym.UpdateTrainers(response.GymTrainers);
}

GymItemPointer Gym::GetBoughtItem(std::int64_t boughtId) const {
    const GymItemPointer* const held = items.Find(boughtId);
    return held ? *held : nullptr;
}

void Gym::UpdateItems(std::span<const Record<GymItemDTO>> changed) {
    for (const auto& record : changed) {
        // An unknown id gets an empty pointer from the map, and that is how new items are told
        // from known ones below.
        GymItemPointer& held = items[record->Id];
        if (held) {
            held->Update(record);
        } else {
            held = std::make_shared<GymBoughtItem>(record);
            if (held->ID() == freeItem) freeItem = 0; // taken, maybe on another device
        }
    }
    HandleItemsChanged();
}

void Gym::DeleteItems(std::span<const std::int64_t> boughtIds) {
    for (const std::int64_t id : boughtIds)
        items.Erase(id);
    HandleItemsChanged();
}

void Gym::HandleItemsChanged() {
    pairedItems.Clear();
    // Groups bought ids under their item's ID: bought items 7 and 9 of item 3 give 3 -> {7, 9}. It
    // is rebuilt whole, so deleted ids can't linger.
    for (const auto& [id, item] : items)
        pairedItems[item->ID()].push_back(id);
    OnItemsUpdated();
}

const Gym::Trainers& Gym::AllTrainers() const {
    // Runs on the first call and again after Load has cleared the map, so hires from an earlier
    // login are not carried over.
    if (trainers.Empty())
        for (const auto& [id, row] : Storage::GetGrid<TrainerGSI>()->Values())
            trainers[id] = std::make_shared<Trainer>(id, row);
    return trainers;
}

Gym::Trainers Gym::HiredTrainers() const {
    Trainers hired;
    for (const auto& [id, trainer] : AllTrainers())
        if (trainer->IsHired()) hired[id] = trainer;
    return hired;
}

Gym::Trainers Gym::AvailableTrainers() const {
    Trainers available;
    for (const auto& [id, trainer] : AllTrainers())
        if (trainer->IsAvailableForPurchase()) available[id] = trainer;
    return available;
}

void Gym::UpdateTrainers(std::span<const Record<GymTrainerDTO>> changed) {
    for (const auto& record : changed)
        if (const TrainerPointer* const trainer = AllTrainers().Find(record->StorageTrainerId))
            (*trainer)->Update(record);
}

void Gym::RemoveTrainers(std::span<const std::int16_t> ids) {
    for (const std::int16_t id : ids) {
        const TrainerPointer* const trainer = AllTrainers().Find(id);
        // The trainer stays in the map, which mirrors the table, and only loses its record. Ids
        // that are unknown or not hired are just logged.
        if (trainer && (*trainer)->IsHired())
            (*trainer)->Update(nullptr);
        else
            Log::e(Format("Can't remove trainer with id {0}", id));
    }
}

void Gym::BuyGymItem(std::int16_t itemId, Answering<BuyGymItemResponse> then) {
    // The caller's callback is moved into shared storage before then.answered is replaced. The
    // wrapper holds that pointer, so the callback lives until the answer, and it runs last, when
    // the purchase date is already stored.
    const auto answered = std::make_shared<Delegate<const BuyGymItemResponse&>>(std::move(then.answered));
    then.answered = {answered, [answered, itemId](const BuyGymItemResponse& response) {
                         if (const auto row = Storage::GetGrid<ItemGSI>()->Get(itemId))
                             VekAnalytics::SendBuyGymItemEvent(*row);
                         UserPlayerPrefs::SetDateTime(Constant::PlayerPref::PlayerPrefsLastBoughtItemString,
                                                      CustomDate::ServerNow());
                         (*answered)(response);
                     }};
    Ask(Operations::BuyGymItemOp, {.StorageGymItemId = itemId}, std::move(then));
}

void Gym::HireTrainer(std::int16_t trainerId, Answering<HireGymTrainerResponse> then) {
    const auto answered = std::make_shared<Delegate<const HireGymTrainerResponse&>>(std::move(then.answered));
    // Wrapped as in BuyGymItem, but the event needs only the id, so there is no table lookup.
    then.answered = {answered, [answered, trainerId](const HireGymTrainerResponse& response) {
                         VekAnalytics::SendTrainerHireEvent(trainerId);
                         (*answered)(response);
                     }};
    Ask(Operations::HireGymTrainerOp, {.StorageTrainerId = trainerId}, std::move(then));
}

FILL_HOOK(HasGym, [] { return Gym::Current() != nullptr; });
// Gives false rather than failing while no gym is loaded.
FILL_HOOK(IsFighterOwned, [](std::int64_t id) { return Gym::Current() && Gym::Current()->GetFighter(id); });
FILL_HOOK(UpdateGymItems, [](const ChangedRecords<GymItemDTO>& items) { Gym::Current()->UpdateItems(items); });
FILL_HOOK(DeleteGymItems, [](const DeletedIds& ids) { Gym::Current()->DeleteItems(ids); });
FILL_HOOK(UpdateGymTrainers, [](const ChangedRecords<GymTrainerDTO>& trainers) {
    Log::i("UpdatingTrainers trainers count: " + std::to_string(trainers.size()), LogGroup::Gym);
    Gym::Current()->UpdateTrainers(trainers);
});
FILL_HOOK(DeleteGymTrainers, [](const std::vector<std::int16_t>& ids) { Gym::Current()->RemoveTrainers(ids); });
// Covers the trainers that aren't hired too, and does nothing before the gym is loaded.
FILL_HOOK(ClearTrainerPortraits, [] {
    if (!Gym::Current()) return;
    for (const auto& [id, trainer] : Gym::Current()->AllTrainers())
        trainer->ClearPortraitTexture();
});

}
