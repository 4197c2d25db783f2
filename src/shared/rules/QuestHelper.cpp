/*
 * Answers questions about quests from their action and their series name. FeatureFor and LevelFor
 * depend on the action alone. TrialDayOf reads the day from the end of the series name, and
 * TrialDays takes the highest such day in the quest table, which in turn sets the length of the
 * newcomer event.
 */
#include "shared/rules/QuestHelper.h"

#include "shared/data/Storage.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>
#include <charconv>

namespace tolvex {

Unlocks QuestHelper::FeatureFor(QuestAction action) {
    using enum QuestAction;
    switch (action) {
    case ViewArenaOpponent:
    case FightAmateurRankedFight:
    case WinAmateurRankedFight:
    case ReachDivisionX:
        return Unlocks::ProfessionalLeague;
    case JoinFightClub:
    case WinFightClub:
    case SetFightClubGameplan:
        return Unlocks::FightClub;
    case ReadXDisciplineScrolls:
    case UseXCommonKnowledgeScrolls:
    case UseXCommonDisciplinePoints:
    case RecycleXDisciplineCards:
    case HaveDisciplineOnXFighters:
        return Unlocks::Disciplines;
    case HaveXCommonTalentsEquipped:
    case HaveXRareTalentsEquipped:
    case UnlockXCommonTalents:
    case UnlockXRareTalents:
    case UnlockXEpicTalents:
    case UnlockXLegendaryTalents:
        return Unlocks::Talents;
    case JoinOrCreateTeam:
    case ParticipateInXTeamChallenges:
    case DealXDamageToTeamChallengeBosses:
        return Unlocks::Teams;
    case HaveXPointsInAllBaseStatsOnXFighters:
        return Unlocks::BaseSkills;
    case JoinOfficialTournament:
    case WinOfficialTournament:
        return Unlocks::Tournaments;
    default:
        // An action that isn't listed above counts as needing no feature, so a new action with a
        // requirement needs its own case.
        return Unlocks::None;
    }
}

std::int32_t QuestHelper::LevelFor(QuestAction action) {
    using enum QuestAction;
    if (action == TrainFightersLevel12) return 12; // was added later than the others
    if (action < TrainFightersLevel2 || action > TrainFightersLevel11) return 0;
    // Relies on the enumerators for levels 2 to 11 being consecutive and in order:
    // TrainFightersLevel5 is 3 after TrainFightersLevel2, and 3 + 2 gives 5.
    return static_cast<std::int32_t>(action) - static_cast<std::int32_t>(TrainFightersLevel2) + 2;
}

std::int32_t QuestHelper::TrialDayOf(const IDayQuest& quest) {
    std::int32_t day = 0;
    const char* const end = quest.Series.data() + quest.Series.size();
    // Parses what follows the last underscore, so a series ending in "_3" is day 3. Without an
    // underscore, npos + 1 wraps to 0 and the whole name is parsed. If no number is found,
    // from_chars leaves day at 0.
    std::from_chars(quest.Series.data() + quest.Series.find_last_of('_') + 1, end, day);
    return day;
}

std::int32_t QuestHelper::TrialDays() {
    std::int32_t last = 0;
    // The highest day counts, not the number of different days, so a gap still takes up time.
    // Without any trial quests the result is 0.
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (IsOfTrialEvent(*row)) last = std::max(last, TrialDayOf(*row));
    return last;
}

}
