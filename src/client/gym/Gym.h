#pragma once

#include "client/gym/GymBoughtItem.h"
#include "client/gym/GymFighters.h"

#include <span>

namespace tolvex {

struct LoginBatchResponse;

// What the player has in his gym: fighters and items, in the order in which they came.
class Gym : public GymFighters {
public:
    // Null before the login has brought it.
    static Gym* Current();
    static void Load(const LoginBatchResponse& response);

    Event<> OnItemsUpdated;

    const OrderedMap<std::int64_t, GymItemPointer>& Items() const { return items; }
    // Null when there is none.
    GymItemPointer GetBoughtItem(std::int64_t boughtId) const;

    // What is there already stays the same object.
    void UpdateItems(std::span<const Record<GymItemDTO>> changed);
    void DeleteItems(std::span<const std::int64_t> boughtIds);

private:
    bool isLoaded = false;
    OrderedMap<std::int64_t, GymItemPointer> items;
};

}
