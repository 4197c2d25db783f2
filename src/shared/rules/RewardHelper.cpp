/*
 * Multiplies reward amounts by factors from the static tables and the configuration. For currency
 * scaling, the player's cohorts select a plan, the plan yields a map of factors by item id, and
 * each amount is looked up there. Daily objectives take their factors from a gym tier instead, and
 * shop packs get theirs from the caller. In each case the product is first limited to the 32-bit
 * range and then rounded to the wanted number of digits.
 */
#include "shared/rules/RewardHelper.h"

#include "base/core/Errors.h"
#include "base/core/Numbers.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/CohortScalingMapGSI.h"
#include "shared/tables/CurrencyScalingGSI.h"
#include "shared/tables/GymTierGSI.h"

namespace tolvex {

namespace {

// The first table row with one of the player's cohorts decides.
CurrencyScalingCohorts PlanOf(const Cohorts& cohorts) {
    // The default plan applies both to a player without cohorts and to one whose cohorts are all
    // absent from the table.
    if (cohorts.empty()) return CurrencyScalingCohorts::Default;
    const auto row = Storage::GetGrid<CohortScalingMapGSI>()->First([&](const CohortScalingMapGRSI& candidate) {
        return std::ranges::find(cohorts, candidate.Cohort) != cohorts.end();
    });
    return row ? row->CurrencyScalingPlan : CurrencyScalingCohorts::Default;
}

float FactorOf(const std::map<std::int16_t, float>& factors, std::int16_t itemId) {
    const auto found = factors.find(itemId);
    // An item without a configured factor keeps its amount.
    return found == factors.end() ? 1.0F : found->second;
}

// A quotient in single precision; 0 if the divisor is not configured.
double Quotient(std::int64_t amount, ConfigTypes divisor) {
    const float by = ConfigHelper::Get(divisor);
    return by == 0 ? 0 : static_cast<float>(amount) / by;
}

}

double RewardHelper::GetScaledResourcesMultiplyer(std::int64_t campaignTokens, std::int64_t maxGymTier) {
    const double tier = Quotient(maxGymTier, ConfigTypes::iap_scaling_gym_tier_modifier);
    const double tokens = Quotient(campaignTokens, ConfigTypes::iap_scaling_campaign_tokens_modifier);
    const double constant = ConfigHelper::Get(ConfigTypes::iap_scaling_constant_modifier);
    // The tier counts squared. With quotients of 0.5 for the tier and 2 for the tokens and a
    // constant of 4, the factor is 0.25 * 2 / 4 + 1 = 1.125. If either divisor is 0, its quotient
    // is 0 and the factor is 1, as it is for a constant of 0.
    return constant == 0 ? 1 : tier * tier * tokens / constant + 1;
}

ItemIdCounts RewardHelper::GetScaledRewards(const ItemIdCounts& reward, int maxGymTier, int scalingRoundDigits) {
    const auto tier = Storage::GetGrid<GymTierGSI>()->Get(static_cast<std::uint8_t>(maxGymTier));
    if (!tier) throw ArgumentError("maxGymTier", "There is no gym tier " + std::to_string(maxGymTier) + ".");
    ItemIdCounts scaled;
    for (const ItemIdCount& amount : reward) {
        // Items other than cash and prestige keep this count and aren't rounded either.
        std::int32_t count = amount.Count;
        if (amount.CurrencyType() == CurrencyType::Cash)
            count = Scale(count, tier->DailyObjectivesCashMultiplier, scalingRoundDigits);
        else if (amount.CurrencyType() == CurrencyType::Prestige)
            count = Scale(count, tier->DailyObjectivesPrestigeMultiplier, scalingRoundDigits);
        scaled.emplace_back(amount.ItemId, count);
    }
    return scaled;
}

ItemIdCounts RewardHelper::GetScaledCurrency(const ItemIdCounts& rewards, const Cohorts& cohorts,
                                             int scalingRoundDigits) {
    const auto factors = Storage::GetGrid<CurrencyScalingGSI>()->GetCurrencyScaling(PlanOf(cohorts), false);
    ItemIdCounts scaled;
    // Each item passes through Scale, so even one without a factor is rounded to the given digits.
    for (const ItemIdCount& amount : rewards)
        scaled.emplace_back(amount.ItemId, Scale(amount.Count, FactorOf(factors, amount.ItemId), scalingRoundDigits));
    return scaled;
}

float RewardHelper::GetDefaultStartMultiplier(std::int16_t itemKey, const Cohorts& cohorts) {
    // Differs from GetScaledCurrency in the flag, which requests another set of factors for the
    // same plan. The caller multiplies and rounds.
    return FactorOf(Storage::GetGrid<CurrencyScalingGSI>()->GetCurrencyScaling(PlanOf(cohorts), true), itemKey);
}

ItemIdCounts RewardHelper::ScalePack(const ItemIdCounts& contents, double cashFactor, double prestigeFactor) {
    const int digits = ConfigHelper::GetInt(ConfigTypes::iap_scaling_round_digits);
    const auto grow = [&](std::int32_t count, double factor) {
        // Saturation has to come before the rounding, which works on 32-bit counts. With 2 digits,
        // 1234 * 1.5 = 1851 becomes 1800.
        return Utils::RoundToNNumbers(Numbers::Saturate<std::int32_t>(factor * count), digits);
    };
    ItemIdCounts scaled;
    for (const ItemIdCount& item : contents) {
        std::int32_t count = item.Count;
        if (item.CurrencyType() == CurrencyType::Cash) count = grow(count, cashFactor);
        if (item.CurrencyType() == CurrencyType::Prestige) count = grow(count, prestigeFactor);
        scaled.emplace_back(item.ItemId, count);
    }
    return scaled;
}

std::int32_t RewardHelper::Scale(std::int32_t count, float factor, int scalingRoundDigits) {
    // A float holds whole numbers exactly only up to 16777216, so multiplying 16777217 by 1 would
    // lose one. The rounding below still applies to a factor of 1.
    const std::int32_t product =
        factor == 1 ? count : Numbers::Saturate<std::int32_t>(factor * static_cast<float>(count));
    return Utils::RoundToNNumbers(product, scalingRoundDigits);
}

}
