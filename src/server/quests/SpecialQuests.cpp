/*
 * Runs the quests of two tables, one about items and one about skills. BeginNext starts those
 * whose required quests are done, while the ItemsMoved and SkillTrained handlers report what
 * happens later. Both ways lead to Advance, which moves a held quest forward and pays for it on
 * completion. The quest book is the only shared state, so a report for a quest that hasn't begun
 * has no effect.
 */
#include "server/quests/SpecialQuests.h"

#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/quests/QuestBook.h"
#include "server/quests/Quests.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestItemsGSI.h"
#include "shared/tables/QuestSkillsGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

void Advance(Player& player, std::int16_t id, const IDayQuest& row, std::int32_t progress) {
    const auto held = QuestBook(player).Find(id);
    // The second half lets a completing value through even if it isn't higher. If 80 of 100 was
    // reached and the table now asks for 50, 80 is stored as 50 and the quest ends.
    if (!held || held->QuestStatus != QuestStatus::InProgress ||
        (progress <= held->Progress && progress < row.ActionCount))
        return;
    UserQuestDTO quest = *held;
    quest.Progress = std::min(progress, row.ActionCount);
    const bool isDone = quest.Progress == row.ActionCount;
    if (isDone) {
        quest.QuestStatus = QuestStatus::Rewarded;
        quest.CompletedAt = player.Tx.Now();
    }
    // The Rewarded status is saved before the reward is given, so anything that the reward sets
    // off finds the quest closed and can't pay for it again.
    Quests::Change(player, quest);
    if (isDone)
        Wallet::Give(player, row.GetScaledRewards(Gyms::HighestTier(player), player.Get<AccountState>().Cohorts));
}

void AdvanceBy(Player& player, std::int16_t id, const IDayQuest& row, std::int32_t more) {
    const auto held = QuestBook(player).Find(id);
    // Negative amounts count as 0 and huge ones as one full quest: 40 of 100 plus 5000 gives 140,
    // which Advance cuts to 100.
    if (held) Advance(player, id, row, held->Progress + std::clamp(more, 0, row.ActionCount));
}

// False if the player already has the quest, or hasn't completed one that it requires.
bool Begin(Player& player, std::int16_t id, const IDayQuest& row) {
    if (QuestBook(player).Find(id) ||
        !std::ranges::all_of(row.QuestIds, [&](std::int16_t before) { return Quests::IsRewarded(player, before); }))
        return false;
    Quests::Change(player, {.QuestStatus = QuestStatus::InProgress, .StorageQuestId = id});
    return true;
}

// The skill points of the player's best fighter in this skill.
std::int32_t HighestPoints(Player& player, std::int16_t skill) {
    // Stays 0 if there are no fighters or none has an entry for the skill.
    std::int32_t highest = 0;
    for (const Fighter* fighter : Roster::All(player))
        if (const std::int32_t* points = fighter->Skills.Find(static_cast<std::uint8_t>(skill)))
            highest = std::max(highest, *points);
    return highest;
}

}

void SpecialQuests::BeginNext(Player& player) {
    if (Quests::IsInFirstSteps(player)) return;
    for (const auto& [id, row] : Storage::GetGrid<QuestItemsGSI>()->Values())
        if (!Begin(player, id, *row)) AdvanceBy(player, id, *row, 0); // an update may ask for less
    // A new Acquire quest starts from the points that the best fighter already has, so it may be
    // completed at once. Other skill quests count only what is gained after they begin.
    for (const auto& [id, row] : Storage::GetGrid<QuestSkillsGSI>()->Values())
        if (!Begin(player, id, *row))
            AdvanceBy(player, id, *row, 0);
        else if (row->Action == QuestActionWithSkills::Acquire)
            Advance(player, id, *row, HighestPoints(player, row->SkillId));
}

static const Adds<ItemsMoved> items([](Player& player, ItemsMoved& moved) {
    const auto action = moved.AreSpent ? QuestActionWithItems::Spend : QuestActionWithItems::Collect;
    for (const auto& [id, row] : Storage::GetGrid<QuestItemsGSI>()->Values())
        for (const ItemIdCount& item : moved.Items)
            if (row->Action == action && row->ItemId == item.ItemId) AdvanceBy(player, id, *row, item.Count);
});
// Training adds up over all fighters. Otherwise the total that one fighter reached counts, and
// Advance ignores it if a better fighter has already set a higher mark.
static const Adds<SkillTrained> skills([](Player& player, SkillTrained& trained) {
    for (const auto& [id, row] : Storage::GetGrid<QuestSkillsGSI>()->Values()) {
        if (row->SkillId != trained.Skill) continue;
        if (row->Action == QuestActionWithSkills::Train)
            AdvanceBy(player, id, *row, trained.Gained);
        else
            Advance(player, id, *row, trained.Reached);
    }
});

}
