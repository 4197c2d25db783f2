#pragma once

#include "client/gym/GymBoughtItem.h"
#include "client/gym/GymFighters.h"
#include "client/gym/Trainer.h"
#include "client/link/Ask.h"

#include <span>

namespace tolvex {

struct LoginBatchResponse;

// The player's fighters, gym items and trainers, in order of acquisition.
class Gym : public GymFighters {
public:
    // Null before login.
    static Gym* Current();
    static void Load(const LoginBatchResponse& response);

    Event<> OnItemsUpdated;

    const OrderedMap<std::int64_t, GymItemPointer>& Items() const { return items; }
    // Null if the player doesn't own it.
    GymItemPointer GetBoughtItem(std::int64_t boughtId) const;
    // Bought IDs by row of the item table.
    const OrderedMap<std::int16_t, std::vector<std::int64_t>>& PairedItems() const { return pairedItems; }
    // The machine of the lesson about base stats, until the player has taken it; then 0.
    std::int16_t FreeItem() const { return freeItem; }

    // By row of the trainer table.
    using Trainers = OrderedMap<std::int16_t, TrainerPointer>;
    const Trainers& AllTrainers() const;
    Trainers HiredTrainers() const;
    Trainers AvailableTrainers() const; // that can be hired

    // The player's state contains the purchase before `settled` is called.
    static void BuyGymItem(std::int16_t itemId, Answering<BuyGymItemResponse> then);
    static void HireTrainer(std::int16_t trainerId, Answering<HireGymTrainerResponse> then);

    // Existing entries keep their object.
    void UpdateItems(std::span<const Record<GymItemDTO>> changed);
    void DeleteItems(std::span<const std::int64_t> boughtIds);
    void UpdateTrainers(std::span<const Record<GymTrainerDTO>> changed);
    void RemoveTrainers(std::span<const std::int16_t> ids);

private:
    void HandleItemsChanged();

    bool isLoaded = false;
    std::int16_t freeItem = 0;
    OrderedMap<std::int64_t, GymItemPointer> items;
    OrderedMap<std::int16_t, std::vector<std::int64_t>> pairedItems;
    mutable Trainers trainers;
};

}
