/*
 * Sorts a list of fighters and remembers the chosen sorting in the user's preferences. Saved and
 * Save share one key, built from the screen and the select mode, so that two lists can keep
 * different choices. Sorted works on its own copy of the list, returns it and doesn't touch the
 * preferences.
 */
#include "client/fighters/FighterOrder.h"

#include "client/foundation/UserPlayerPrefs.h"

#include <algorithm>

namespace tolvex {

// The enumerator names become part of the stored key, so after renaming one, the game looks under
// a new key and misses the old choice.
static std::string SortingKey(VekScreen_Type screen, FighterSelectMode mode) {
    return "FighterSelectSorting_" + Enumeration::Name(screen) + "_" + Enumeration::Name(mode);
}

FighterSelectSorting FighterOrder::Saved(VekScreen_Type screen, FighterSelectMode mode) {
    return static_cast<FighterSelectSorting>(UserPlayerPrefs::GetInt(SortingKey(screen, mode)));
}

void FighterOrder::Save(VekScreen_Type screen, FighterSelectMode mode, FighterSelectSorting sorting) {
    UserPlayerPrefs::SetInt(SortingKey(screen, mode), static_cast<std::int32_t>(sorting));
}

std::vector<FighterPointer> FighterOrder::Sorted(std::vector<FighterPointer> fighters, FighterSelectSorting sorting) {
    // Has to be stable: a later call keeps the order of the earlier one wherever its keys are
    // equal. Descending orders negate the key, so ties still put the stronger fighter first.
    const auto sort = [&](const auto& key) { std::ranges::stable_sort(fighters, std::less(), key); };
    // By strength first, as the order for fighters that are otherwise equal.
    sort([](const FighterPointer& fighter) {
        const FighterSimpleDTO& record = *fighter->fighterSimpleDTO();
        // 30 skill points with 5 unassigned give -35, which comes before -32.
        return -(record.SumSkills + record.UnassignedFighterSkillPoints.value_or(0));
    });
    switch (sorting) {
    case FighterSelectSorting::BySkillPointsAscending:
        sort([](const FighterPointer& fighter) { return fighter->fighterSimpleDTO()->SumSkills; });
        break;
    case FighterSelectSorting::ByResourcesAscending:
        sort([](const FighterPointer& fighter) { return fighter->Stamina(); });
        break;
    case FighterSelectSorting::ByResourcesDescending:
        sort([](const FighterPointer& fighter) { return -fighter->Stamina(); });
        break;
    case FighterSelectSorting::ByTrophyCountAscending:
        sort([](const FighterPointer& fighter) { return fighter->TrophiesAmount(); });
        break;
    case FighterSelectSorting::ByTrophyCountDescending:
        sort([](const FighterPointer& fighter) { return -fighter->TrophiesAmount(); });
        break;
    case FighterSelectSorting::ByWeightclassAscending:
        sort([](const FighterPointer& fighter) { return fighter->WeightclassID(); });
        break;
    case FighterSelectSorting::ByWeightclassDescending:
        sort([](const FighterPointer& fighter) { return -fighter->WeightclassID(); });
        break;
    // Sortings without a case keep the order by strength.
    default:
        break;
    }
    return fighters;
}

}
