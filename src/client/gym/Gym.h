#pragma once

#include "client/gym/GymBoughtItem.h"
#include "client/gym/GymFighters.h"
#include "client/gym/Trainer.h"
#include "client/link/Ask.h"

#include <span>

namespace tolvex {

struct LoginBatchResponse;

// What the player has in his gym: fighters, items and trainers, in the order in which they came.
class Gym : public GymFighters {
public:
    // Null before the login has brought it.
    static Gym* Current();
    static void Load(const LoginBatchResponse& response);

    Event<> OnItemsUpdated;
    Event<> OnTrainersUpdated;

    const OrderedMap<std::int64_t, GymItemPointer>& Items() const { return items; }
    // Null when there is none.
    GymItemPointer GetBoughtItem(std::int64_t boughtId) const;
    // The bought ids of each row in the table of items.
    const OrderedMap<std::int16_t, std::vector<std::int64_t>>& PairedItems() const { return pairedItems; }

    // By their row in the table of trainers.
    using Trainers = OrderedMap<std::int16_t, TrainerPointer>;
    const Trainers& AllTrainers() const;
    Trainers HiredTrainers() const;
    Trainers AvailableTrainers() const; // for hire

    // What is bought comes with the player's state, before `settled`.
    static void BuyGymItem(std::int16_t itemId, Answering<BuyGymItemResponse> then);
    static void HireTrainer(std::int16_t trainerId, Answering<HireGymTrainerResponse> then);

    // What is there already stays the same object.
    void UpdateItems(std::span<const Record<GymItemDTO>> changed);
    void DeleteItems(std::span<const std::int64_t> boughtIds);
    void UpdateTrainers(std::span<const Record<GymTrainerDTO>> changed);
    void RemoveTrainers(std::span<const std::int16_t> ids);

private:
    void HandleItemsChanged();

    bool isLoaded = false;
    OrderedMap<std::int64_t, GymItemPointer> items;
    OrderedMap<std::int16_t, std::vector<std::int64_t>> pairedItems;
    mutable Trainers trainers;
};

}
