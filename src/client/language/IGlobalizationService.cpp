/*
 * Implements the part of the service that needs only the current language and the invariant region
 * from a derived class. Each Localize method lets ChooseRegion pick one of the two by its flag,
 * then gives WriteIn a lambda that calls the matching method of Region. While the chosen region is
 * missing, the result is an empty optional instead of a text.
 */
#include "client/language/IGlobalizationService.h"

#include "client/language/FontBindings.h"

namespace tolvex {

namespace {

// Calls write only if there is a region, so the lambdas can take it by reference. The explicit
// optional is needed because a string and std::nullopt have no common type for the conditional.
template<class Write>
std::optional<std::string> WriteIn(const Region* region, Write write) {
    return region ? std::optional<std::string>(write(*region)) : std::nullopt;
}

}

const Region* IGlobalizationService::CurrentRegion() const {
    const Language* const language = CurrentLanguage();
    // Points into the Language that CurrentLanguage returns, so it is valid no longer than that
    // object.
    return language ? &language->region : nullptr;
}

const FontCollection& IGlobalizationService::CurrentFontCollection() const {
    const Language* const language = CurrentLanguage();
    // Falls back to the Latin fonts in two cases: no language is chosen yet, or the language has
    // no collection of its own. Callers therefore need no check for null.
    return language && language->fontCollection ? *language->fontCollection : FontBindings::Default();
}

const Region* IGlobalizationService::ChooseRegion(bool useInvariantRegion) const {
    // The invariant region does not depend on the language, so it can be there while CurrentRegion
    // is still null.
    return useInvariantRegion ? InvariantRegion() : CurrentRegion();
}

std::optional<std::string> IGlobalizationService::LocalizeToCurrency(const AnyNumber& amount, bool invariant) const {
    // Capturing by reference is enough, as WriteIn runs the lambda before it returns; the methods
    // below rely on this too.
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) { return region.LocalizeToCurrency(amount); });
}

std::optional<std::string> IGlobalizationService::LocalizeToLongDate(const DateTime& moment, bool invariant) const {
    // The moment is handed on as it is; no time zone is converted at this level.
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) { return region.LocalizeToLongDate(moment); });
}

std::optional<std::string> IGlobalizationService::LocalizeToLongDateTime(const DateTime& moment, bool invariant) const {
    return WriteIn(ChooseRegion(invariant),
                   [&](const Region& region) { return region.LocalizeToLongDateTime(moment); });
}

std::optional<std::string> IGlobalizationService::LocalizeToLongTime(const DateTime& moment, bool invariant) const {
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) { return region.LocalizeToLongTime(moment); });
}

std::optional<std::string> IGlobalizationService::LocalizeToNumber(const AnyNumber& number, bool invariant) const {
    // Passes no number of decimals and so leaves it to Region's defaults; the overload below sets
    // it.
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) { return region.LocalizeToNumber(number); });
}

std::optional<std::string> IGlobalizationService::LocalizeToNumber(const AnyNumber& number, unsigned decimals,
                                                                   bool forceAdditionalZeros, bool invariant,
                                                                   bool round) const {
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) {
        // The invariant flag is already used up by ChooseRegion and is not passed on. It stands
        // between two other flags in the parameter list, so take care with the order when calling.
        return region.LocalizeToNumber(number, decimals, forceAdditionalZeros, round);
    });
}

std::optional<std::string> IGlobalizationService::LocalizeToPercent(const AnyNumber& fraction, bool invariant) const {
    // Expects a fraction, as the formatter does: 0.25 stands for 25 percent.
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) { return region.LocalizeToPercent(fraction); });
}

std::optional<std::string> IGlobalizationService::LocalizeToPercent(const AnyNumber& fraction, unsigned decimals,
                                                                    bool forceAdditionalZeros, bool invariant) const {
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) {
        return region.LocalizeToPercent(fraction, decimals, forceAdditionalZeros);
    });
}

std::optional<std::string> IGlobalizationService::LocalizeToShortDate(const DateTime& moment, bool invariant) const {
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) { return region.LocalizeToShortDate(moment); });
}

std::optional<std::string> IGlobalizationService::LocalizeToShortDateTime(const DateTime& moment,
                                                                          bool invariant) const {
    return WriteIn(ChooseRegion(invariant),
                   [&](const Region& region) { return region.LocalizeToShortDateTime(moment); });
}

std::optional<std::string> IGlobalizationService::LocalizeToShortTime(const DateTime& moment, bool invariant) const {
    return WriteIn(ChooseRegion(invariant), [&](const Region& region) { return region.LocalizeToShortTime(moment); });
}

}
