/*
 * Adds the members' payments to a gym's stash, up to a limit, and calculates the amount of a
 * boosted collection. Calculate changes the given record in place, and does so only when it
 * returns true.
 */
#include "shared/rules/MemberHelper.h"

#include "base/core/CustomDate.h"
#include "base/core/Errors.h"
#include "base/core/Numbers.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"

#include <algorithm>

namespace tolvex {

bool MemberHelper::Calculate(std::uint8_t storageGymTypeId, Members& members, float vipModifier,
                             float gymCashGameEventIncrease, float managerPerksModifier) {
    const DateTime now = CustomDate::ServerNow();
    const double minutes = (now - CustomDate::ToDateTime(members.LastCalculation)).TotalMinutes();
    const auto gym = Storage::GetGrid<GymTypeGSI>()->Get(storageGymTypeId);
    const auto tier = gym ? gym->GymTierGRSI() : nullptr;
    // LastCalculation stays as it is here, so time below a minute isn't lost but counts in a later
    // call.
    if (minutes < 1 || !tier) return false;

    const float modifier = 1 + vipModifier + gymCashGameEventIncrease + managerPerksModifier;
    const double paid = minutes * tier->CashCollectionPerMemberPerMinute * tier->MemberLimit * modifier;
    // The limit grows with the bonuses too: modifiers of 0.2, 0.1 and 0.2 raise a limit of 1000 to
    // 1500. When a bonus ends, a stash above the new limit is cut down to it.
    const double limit = Numbers::Saturate<std::int32_t>(modifier * static_cast<float>(tier->CashStashLimit));
    members.Stash = Numbers::Saturate<std::int32_t>(std::min(paid + members.Stash, limit));
    members.Count = tier->MemberLimit;
    members.LastCalculation = CustomDate::ToCustomDate(now);
    return true;
}

std::int32_t CollectableHelper::GetBoostedGymCashAmount(std::int32_t gymStashAmount) {
    const float boosted =
        std::ceil(ConfigHelper::Get(ConfigTypes::gym_stash_boost_multiplier) * static_cast<float>(gymStashAmount));
    // The bound is 2 to the power of 31, which a float holds exactly, unlike the largest int32.
    // Casting such a value would be undefined.
    if (std::abs(boosted) >= 2147483648.0F) throw OutOfRangeError("gymStashAmount", "The boosted amount is too large.");
    return static_cast<std::int32_t>(boosted);
}

}
