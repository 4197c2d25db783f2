/*
 * Maps weights to weight classes and their ranges, and classes to their tickets. A class is found
 * by the smallest MaxWeight that still allows the weight, and the id and the range by weight build
 * on that search. The range by class id uses the neighbouring key instead.
 */
#include "shared/tables/WeightClassGSI.h"

#include "base/core/Errors.h"
#include "shared/tables/GenderGroupGSI.h"

namespace tolvex {

DESCRIBE(WeightClassGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, MaxWeight);
    MEMBER(2, GenderGroupId);
    MEMBER(3, GenerateInOnboarding);
    MEMBER(4, SpeedModifier);
    MEMBER(5, CampaignPrerenderAsset);
}
GRID(WeightClassGSI);

RowPointer<GenderGroupGRSI> WeightClassGRSI::GenderGroupGRSI() const {
    return GetGrid<GenderGroupGSI>()->Get(GenderGroupId);
}

// The keys are weight class ids. The map is built on the first call and lives until the program
// ends, so the reference stays valid.
const std::map<std::uint8_t, CurrencyType>& WeightClassGSIExt::TicketWeightMap() {
    using enum CurrencyType;
    static const std::map<std::uint8_t, CurrencyType> tickets{
        {1, FlyWeightTicket},    {2, BantamWeightTicket}, {3, FeatherWeightTicket},    {4, LightWeightTicket},
        {5, WelterWeightTicket}, {6, MiddleWeightTicket}, {7, LightHeavyWeightTicket}, {8, HeavyWeightTicket}};
    return tickets;
}

RowPointer<WeightClassGRSI> WeightClassGSIExt::GetWeightClass(const WeightClassGSI& classes, float weight) {
    RowPointer<WeightClassGRSI> lightest;
    // Limits are inclusive: with 57, 61 and 66, a weight of 61 gets the class of 61, and 61.5 gets
    // that of 66.
    for (const auto& [key, row] : classes.Values())
        if (row->MaxWeight >= weight && (!lightest || row->MaxWeight < lightest->MaxWeight)) lightest = row;
    return lightest;
}

std::uint8_t WeightClassGSIExt::GetWeightClassId(const WeightClassGSI& classes, float weight) {
    const auto found = GetWeightClass(classes, weight);
    return found ? static_cast<std::uint8_t>(found->InnerKey()) : 0;
}

WeightRange WeightClassGSIExt::GetWeightClassRange(const WeightClassGSI& classes, float weight) {
    const auto found = GetWeightClass(classes, weight);
    if (!found) throw OutOfRangeError("weight", "No weight class allows this weight.");
    WeightRange range{0, found->MaxWeight};
    // Raises the start to the highest limit below the found one, in any row order. For a weight of
    // 63 and limits 57, 61 and 66, the range is 61 to 66. The lightest class keeps its start of 0.
    for (const auto& [key, row] : classes.Values())
        if (row->MaxWeight < range.ToWeight) range.FromWeight = std::max(range.FromWeight, row->MaxWeight);
    return range;
}

WeightRange WeightClassGSIExt::GetWeightClassRange(const WeightClassGSI& classes, std::uint8_t weightClass) {
    const auto found = classes.Get(weightClass);
    if (!found) throw OutOfRangeError("weightClass", "There is no weight class " + std::to_string(weightClass) + ".");
    // This relies on ids that rise by one with the weight. A class without a predecessor starts at
    // 0. The subtraction gives an int, so it is cast back to the key type.
    const auto below = classes.Get(static_cast<std::uint8_t>(weightClass - 1));
    return {below ? below->MaxWeight : std::uint8_t{0}, found->MaxWeight};
}

}
