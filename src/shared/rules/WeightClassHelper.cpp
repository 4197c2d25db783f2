/*
 * Compares the number of fighters per weight class to find where new ones may go and which classes
 * are the fullest or emptiest. IsMostPopulated and IsLeastPopulated compare a class only with
 * those that OthersOf finds in its gender group. OpenToRecruits compares all classes of the table
 * at once.
 */
#include "shared/rules/WeightClassHelper.h"

#include "shared/data/Storage.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// A class that is missing from the map has 0 fighters, so it can still be the least populated.
std::int32_t AmountIn(const WeightClassHelper::Amounts& amounts, std::uint8_t weightClass) {
    const auto found = amounts.find(weightClass);
    return found == amounts.end() ? 0 : found->second;
}

}

std::vector<std::uint8_t> WeightClassHelper::OthersOf(std::uint8_t weightClass) {
    std::vector<std::uint8_t> others;
    const auto classes = Storage::GetGrid<WeightClassGSI>();
    // A class that is not in the table has no others, which makes both population checks true for
    // it.
    if (const auto own = classes->Get(weightClass))
        for (const auto& [id, row] : classes->Values())
            if (id != weightClass && row->GenderGroupId == own->GenderGroupId) others.push_back(id);
    return others;
}

std::vector<std::uint8_t> WeightClassHelper::OpenToRecruits(const Amounts& amounts) {
    std::vector<std::uint8_t> open = Storage::GetGrid<WeightClassGSI>()->Keys();
    std::int32_t least = INT32_MAX;
    for (const std::uint8_t weightClass : open)
        least = std::min(least, AmountIn(amounts, weightClass));
    // Ties stay open: with the amounts 3, 1 and 1, both classes with 1 remain.
    std::erase_if(open, [&](std::uint8_t weightClass) { return AmountIn(amounts, weightClass) > least; });
    return open;
}

bool WeightClassHelper::IsMostPopulated(const Amounts& amounts, std::uint8_t weightClass) {
    return std::ranges::all_of(OthersOf(weightClass), [&](std::uint8_t other) {
        return AmountIn(amounts, other) <= AmountIn(amounts, weightClass);
    });
}

bool WeightClassHelper::IsLeastPopulated(const Amounts& amounts, std::uint8_t weightClass) {
    return std::ranges::all_of(OthersOf(weightClass), [&](std::uint8_t other) {
        return AmountIn(amounts, other) >= AmountIn(amounts, weightClass);
    });
}

}
