/*
 * Holds the player's quests and decides which are shown and in what order. An incoming quest goes
 * either to the list of special quests or to two maps, by id and by type, whose entries share the
 * same object, so an update through one is seen through the other. Reading works on copies: the
 * list of a type is filtered for quests that watch advertisements, then sorted if wanted. Hidden
 * quests stay stored, so a later change of the settings can show them without new data.
 */
#include "client/player/UserQuests.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/player/CohortsABTestingController.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// A lower rank is listed earlier: completed quests come first, as 1, and those in progress follow
// as 2.
int RankOf(QuestStatus status) {
    if (status == QuestStatus::Complete) return 1;
    return status == QuestStatus::InProgress ? 2 : 3;
}

float ProgressOf(const UserQuest& quest) {
    // At least 1 is used as the divisor, so a quest without actions doesn't divide by zero. 3 of 4
    // actions give 0.75.
    return static_cast<float>(quest.Progress) / static_cast<float>(std::max(quest.ActionCount(), 1));
}

bool ComesBefore(const UserQuestPointer& a, const UserQuestPointer& b) {
    if (RankOf(a->QuestStatus) != RankOf(b->QuestStatus)) return RankOf(a->QuestStatus) < RankOf(b->QuestStatus);
    if (!a->IsInProgress()) return a->CompletedAt > b->CompletedAt;
    // Equal shares are decided by the smaller quest: 3 of 4 comes before 1 of 2, but 1 of 2 comes
    // before 2 of 4.
    if (ProgressOf(*a) != ProgressOf(*b)) return ProgressOf(*a) > ProgressOf(*b);
    return a->ActionCount() < b->ActionCount();
}

// Rewards for watching advertisements are only for some of the players whose advertisements earn little.
std::string_view WhyHidden(const UserQuest& quest) {
    // An empty text means that the quest is visible. Other quests leave here, before the test
    // group and the table are consulted.
    if (!quest.IsWatchAd()) return {};
    if (!CohortsABTestingController::IsAdsWatchingIncentiveTestActive()) return "feature inactive.";
    const auto row = Storage::GetGrid<QuestGSI>()->Get(quest.StorageQuestId);
    if (!row) return "row not found in QuestGSI storage.";
    if (row->Enabled) return {};
    return "QuestGSI.Enabled=false (check CohortOverride OverrideId/Property/Value and ECPM cohort apply).";
}

auto Is(std::int16_t id) {
    return [id](const UserQuestPointer& quest) { return quest->StorageQuestId == id; };
}

}

void UserQuests::AddNewQuest(const UserQuestPointer& quest) {
    const std::int16_t id = quest->StorageQuestId;
    if (quest->IsStorageQuestItem()) {
        const auto held = std::ranges::find_if(specialQuests, Is(id));
        if (held != specialQuests.end())
            (*held)->Update(*quest);
        else
            specialQuests.push_back(quest);
        return;
    }
    // Returning here keeps a known quest from being added to the list of its type a second time.
    if (const auto held = GetUserQuest(id)) return held->Update(*quest);
    userQuestsIDMapped[id] = quest;
    userQuestsTypeMapped[quest->Type()].push_back(quest);
    if (!quest->IsWatchAd()) return;
    const std::string_view reason = WhyHidden(*quest);
    Log::i(Format("[WatchAdQuest] Received from server: id={0}, type={1}, visibleAfterFilter={2}", id, quest->Type(),
                  reason.empty()));
    if (!reason.empty()) Log::i(Format("[WatchAdQuest] Hiding quest {0}: {1}", id, reason));
}

void UserQuests::ClearAllQuests() {
    userQuestsTypeMapped.clear();
    userQuestsIDMapped.clear();
    specialQuests.clear();
}

UserQuests::Quests UserQuests::GetQuests(QuestType questType) const {
    const auto quests = userQuestsTypeMapped.find(questType);
    if (quests == userQuestsTypeMapped.end()) return {};
    Quests visible = quests->second;
    std::erase_if(visible, [](const UserQuestPointer& quest) { return !WhyHidden(*quest).empty(); });
    return visible;
}

UserQuests::Quests UserQuests::GetQuestsWithSorting(QuestType questType) const {
    Quests quests = GetQuests(questType);
    // The stable sort leaves quests that compare as equal in order of arrival.
    std::ranges::stable_sort(quests, ComesBefore);
    return quests;
}

UserQuestPointer UserQuests::GetUserQuest(std::int16_t questStorageID) const {
    const auto quest = userQuestsIDMapped.find(questStorageID);
    return quest == userQuestsIDMapped.end() ? nullptr : quest->second;
}

void UserQuests::RefreshStorageData(const std::function<RowPointer<IDayQuest>(std::int16_t)>& resolveStorageData) {
    for (const auto& [id, quest] : userQuestsIDMapped)
        quest->RefreshStorageData(resolveStorageData(id));
    // Special quests are in neither map, so they need a pass of their own.
    for (const auto& quest : specialQuests)
        quest->RefreshStorageData(resolveStorageData(quest->StorageQuestId));
}

}
