/*
 * Supplies the factors by which a plan scales currencies. A plan selects one column of the table,
 * and the rows selected by the Starting flag provide one factor per currency.
 */
#include "shared/tables/CurrencyScalingGSI.h"

#include "base/core/Errors.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(CurrencyScalingGRSI) {
    MEMBER(0, CurrencyId);
    MEMBER(1, Starting);
    MEMBER(2, Default);
    MEMBER(3, A);
    MEMBER(4, B);
    MEMBER(5, C);
    MEMBER(6, D);
}
GRID(CurrencyScalingGSI);

void CurrencyScalingGRSI::Override(const CohortOverrideGRSI& change) {
    // Only A to D can be overridden; a change to another column, Default included, has no effect.
    if (change.Property == "A") A = change.FloatValue();
    if (change.Property == "B") B = change.FloatValue();
    if (change.Property == "C") C = change.FloatValue();
    if (change.Property == "D") D = change.FloatValue();
}

std::map<std::int16_t, float> CurrencyScalingGSI::GetCurrencyScaling(CurrencyScalingCohorts plan, bool starting) const {
    // The order must match the numeric values of CurrencyScalingCohorts, because the plan is used
    // as the index: value 0 reads Default and value 2 reads B. A value beyond the last column
    // makes at() throw.
    static constexpr std::array columns{&CurrencyScalingGRSI::Default, &CurrencyScalingGRSI::A, &CurrencyScalingGRSI::B,
                                        &CurrencyScalingGRSI::C, &CurrencyScalingGRSI::D};
    const auto column = columns.at(static_cast<std::size_t>(plan));
    std::map<std::int16_t, float> factors;
    // A currency may have one row for starting amounts and one for rewards, but a second row with
    // the same flag throws.
    for (const auto& [key, row] : Values())
        if (row->Starting == starting && !factors.emplace(row->CurrencyId, (*row).*column).second)
            throw FormatError("Currency " + std::to_string(row->CurrencyId) + " is scaled twice.");
    return factors;
}

}
