/*
 * Describes the quest table, applies cohort changes to a row, scales a quest's rewards and answers
 * two queries over the whole table. Override edits the row's fields in place, so reward scaling
 * and the queries work with the values it leaves behind. Both queries scan all rows; the
 * onboarding one then follows the QuestIds links from quest to quest until one is left.
 */
#include "shared/tables/QuestGSI.h"

#include "base/core/Errors.h"
#include "shared/rules/RewardHelper.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/DistinctNumbers.h"

namespace tolvex {

DESCRIBE(QuestGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Action);
    MEMBER(2, ActionCount);
    MEMBER(3, NavigationValues);
    MEMBER(4, QuestIds);
    MEMBER(5, Reward);
    MEMBER(6, Type);
    MEMBER(7, Category);
    MEMBER(8, ForceNavigate);
    MEMBER(9, Series);
    MEMBER(10, Tier);
    MEMBER(11, Unlocks);
    MEMBER(12, RewardCustomizationItems);
    MEMBER(13, ActionValue);
    MEMBER(14, DialoguesIds);
    MEMBER(15, AssetId);
    MEMBER(16, StartFromZero);
    MEMBER(17, OTPs);
    MEMBER(18, Enabled);
}
GRID(QuestGSI);

// Property names must match exactly, including case. A change for a column without a line here,
// such as Type or Tier, leaves the row as it is.
void QuestGRSI::Override(const CohortOverrideGRSI& change) {
    // A lambda, so that StringValue is parsed as numbers only for the three list columns; for
    // LocKey it is plain text.
    const auto numbers = [&] { return DistinctNumbers(change.StringValue, NoNumbers::LeftOut); };
    if (change.Property == "LocKey") LocKey = change.StringValue;
    if (change.Property == "Action") Action = change.Read<QuestAction>();
    if (change.Property == "ActionCount") ActionCount = change.IntValue();
    if (change.Property == "ActionValue") ActionValue = change.TruncatedValue();
    if (change.Property == "AssetId") AssetId = change.IntValue();
    if (change.Property == "StartFromZero") StartFromZero = change.IntValue() != 0;
    if (change.Property == "ForceNavigate") ForceNavigate = change.IntValue() != 0;
    // Only 1 enables a quest, while the two flags above accept any nonzero number: 2 would set
    // ForceNavigate but clear Enabled.
    if (change.Property == "Enabled") Enabled = change.IntValue() == 1;
    if (change.Property == "Reward") Reward = change.CountableItems;
    if (change.Property == "QuestIds") QuestIds = change.ReadList<std::int16_t>();
    if (change.Property == "Unlocks") Unlocks = numbers();
    if (change.Property == "DialoguesIds") DialoguesIds = numbers();
    if (change.Property == "OTPs") OTPs = numbers();
}

// Daily rewards are scaled by gym tier first, and the result is then scaled for the cohorts. Other
// quest types ignore maxGymTier.
ItemIdCounts QuestGRSI::GetScaledRewards(int maxGymTier, const Cohorts& cohorts) const {
    const bool isDaily = Type == QuestType::Daily;
    return RewardHelper::GetScaledCurrency(isDaily ? RewardHelper::GetScaledRewards(Reward, maxGymTier, 0) : Reward,
                                           cohorts);
}

std::vector<RowPointer<QuestGRSI>> QuestGSIExt::WithAction(const QuestGSI& quests, QuestAction action) {
    std::vector<RowPointer<QuestGRSI>> found;
    for (const auto& [key, row] : quests.Values())
        if (row->Action == action) found.push_back(row);
    return found;
}

// Removes quests from the front of the chain until one is left. With 5 (no QuestIds), 6 (needs 5)
// and 7 (needs 6), it erases 5, then 6, and returns 7.
RowPointer<QuestGRSI> QuestGSIExt::GetFinalOnboardingQuest(const QuestGSI& quests) {
    constexpr std::size_t longest = 200;
    std::vector<RowPointer<QuestGRSI>> chain;
    for (const auto& [key, row] : quests.Values())
        if (row->ForceNavigate) chain.push_back(row);

    auto current = std::ranges::find_if(chain, [](const auto& quest) { return quest->QuestIds.empty(); });
    while (current != chain.end() && chain.size() <= longest) {
        // Checked only after a link has led to this quest, so a leftover that nothing leads to
        // isn't returned.
        if (chain.size() == 1) return *current;
        // Read before the erase, which invalidates current.
        const auto id = static_cast<std::int16_t>((*current)->InnerKey());
        chain.erase(current);
        current = std::ranges::find_if(
            chain, [&](const auto& quest) { return std::ranges::find(quest->QuestIds, id) != quest->QuestIds.end(); });
    }
    // Also reached for a fork: if 6 and 7 both need 5, one of them remains, but it doesn't list
    // the other.
    throw InvalidOperationError("There is a storage error with the quest onboarding system or there are > 200 quests "
                                "in onboarding system");
}

}
