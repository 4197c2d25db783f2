/*
 * Joins a quest from the server with its static row and derives the rewards, the texts and the way
 * progress is shown. The row comes from the first of three tables that knows the id. When none
 * does, the quest still works, but its rewards and texts are empty and it has no action.
 */
#include "client/player/UserQuest.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "shared/data/Storage.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/QuestItemsGSI.h"
#include "shared/tables/QuestSkillsGSI.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// The text's first placeholder gets the count, the second the value, or the tier if the value is
// below 1. A count of 3, a value of 0 and tier 2 fill in 3 and 2.
std::string Filled(const std::string& text, const IDayQuest& row) {
    using Formatter = GlobalizationServiceFormatter;
    return Format(text, Formatter::NumberToString(row.ActionCount),
                  Formatter::NumberToString(row.ActionValue < 1 ? row.Tier : row.ActionValue));
}

// The quest counts divisions from the lowest one, the table from the highest.
std::string DivisionToReach(std::int32_t count) {
    const auto& divisions = *Storage::GetGrid<LeagueDivisionsGSI>();
    // Relies on keys that run from 1 to the number of rows. With 10 divisions, a count of 1 gives
    // key 10 and a count of 3 gives key 8.
    const auto division = divisions.Get(static_cast<std::int32_t>(divisions.Count()) - count + 1);
    return division ? division->Name() : std::string();
}

}

UserQuest::UserQuest(const UserQuestDTO& record, RowPointer<IDayQuest> row)
    : UserQuestDTO(record), storageData(std::move(row)) {
    // Tests the member, since `row` has already been moved from.
    if (!storageData) Log::e(Format("Null storage data for quest: {0}", StorageQuestId));
}

UserQuest::UserQuest(const UserQuestDTO& record) : UserQuest(record, FindStorageData(record.StorageQuestId)) {}

void UserQuest::RefreshStorageData(RowPointer<IDayQuest> row) {
    if (row) storageData = std::move(row);
}

ItemIdCounts UserQuest::Rewards() const {
    if (!storageData) return {};
    const UserGymData* const gyms = UserController::UserGymData();
    // Without gym data the rewards are scaled for tier 0.
    return storageData->GetScaledRewards(gyms ? gyms->HighestGymTier() : 0, UserController::UserCohort().OfServer());
}

std::string UserQuest::LocalizedName() const {
    return storageData ? Filled(storageData->Name(), *storageData) : std::string();
}

std::string UserQuest::LocalizedDiscription() const {
    if (!storageData) return {};
    // The count stands for a division here, so the text gets the division's name instead of a
    // number.
    if (ActionCode() == QuestAction::ReachDivisionX)
        return Format(storageData->Description(), DivisionToReach(storageData->ActionCount));
    return Filled(storageData->Description(), *storageData);
}

bool UserQuest::QuestProgressIsNumberBased() const {
    const QuestAction action = ActionCode();
    // A count of 1 has no steps between open and done. ReachDivisionX is excluded because its
    // count names a division, not an amount.
    return ActionCount() >= 2 && action != QuestAction::ReachDivisionX && action != QuestAction::BeatCampaignLevelX &&
           action != QuestAction::BuyGymTierX;
}

bool UserQuest::HasSingularProgress() const {
    // Not the same set as in QuestProgressIsNumberBased: ReachDivisionX, for one, is excluded
    // there but absent here.
    constexpr std::array actions{
        QuestAction::WriteChatMessage,
        QuestAction::ConnectAccount,
        QuestAction::ComeBackOnDayX,
        QuestAction::BuyGymTierX,
        QuestAction::BuyItemX,
        QuestAction::BeatCampaignStageX,
        QuestAction::BeatCampaignLevelX,
        QuestAction::WinFightWithXTacticEnabled,
        QuestAction::UnlockMoveX,
        QuestAction::BuyXEquipment,
        QuestAction::BuyAnyTierXEquipment,
        QuestAction::RecruitAnyTierXTrainer,
        QuestAction::RecruitAnyTierXCoach,
        QuestAction::ReachRankXInRankedAmateur,
    };
    return std::ranges::count(actions, ActionCode()) != 0;
}

RowPointer<IDayQuest> UserQuest::FindStorageData(std::int16_t storageQuestId) {
    // The order matters if an id occurs in several tables: the earlier one wins. A miss in the
    // last gives the null row that the other methods check for.
    if (const auto quest = Storage::GetGrid<QuestGSI>()->Get(storageQuestId)) return quest;
    if (const auto quest = Storage::GetGrid<QuestItemsGSI>()->Get(storageQuestId)) return quest;
    return Storage::GetGrid<QuestSkillsGSI>()->Get(storageQuestId);
}

}
