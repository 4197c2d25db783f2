#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/GymBoughtItem.h"

#include <span>

namespace tolvex {

struct LoginBatchResponse;

// What the player has in his gym: fighters and items, in the order in which they came.
class Gym {
public:
    // Null before the login has brought it.
    static Gym* Current();
    static void Load(const LoginBatchResponse& response);

    Event<> OnFighterUpdated;
    Event<> OnItemsUpdated;

    const OrderedMap<std::int64_t, FighterPointer>& AllFighters() const { return fighters; }
    const OrderedMap<std::int64_t, GymItemPointer>& Items() const { return items; }
    // Null when there is none.
    FighterPointer GetFighter(std::int64_t id) const;
    GymItemPointer GetBoughtItem(std::int64_t boughtId) const;

    // Who is there already stays the same object.
    void UpdateFighters(std::span<const Record<FighterSimpleDTO>> changed);
    void DeleteFighters(std::span<const std::int64_t> ids);
    void UpdateItems(std::span<const Record<GymItemDTO>> changed);
    void DeleteItems(std::span<const std::int64_t> boughtIds);

private:
    bool isLoaded = false;
    OrderedMap<std::int64_t, FighterPointer> fighters;
    OrderedMap<std::int64_t, GymItemPointer> items;
};

}
