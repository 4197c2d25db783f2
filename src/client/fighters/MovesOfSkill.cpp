/*
 * Lists the executable moves of a skill and marks them by comparing their required points with the
 * skill's points. MoveOnTheWay picks one line from that list and relies on its order.
 */
#include "client/fighters/MovesOfSkill.h"

#include "shared/data/Storage.h"
#include "shared/tables/MoveGSI.h"

#include <algorithm>

namespace tolvex {

std::vector<MoveLine> MovesOfSkill(AllSkillsEnum skill, std::int32_t points, std::optional<std::int32_t> before) {
    std::vector<MoveLine> lines;
    // With `before` at 30 and `points` at 40, a move that needs 30 is learned but not new, one
    // that needs 35 is both, and one that needs 45 is neither.
    for (const auto& [id, row] : Storage::GetGrid<MoveGSI>()->Values())
        if (row->Executable && row->AttackSkillId == static_cast<std::uint8_t>(skill))
            lines.push_back({.Id = id,
                             .name = row->Name(),
                             .needed = row->SkillRequirement,
                             .damage = row->BasicDamage,
                             .points = row->Points,
                             .isLearned = row->SkillRequirement <= points,
                             .isNew = before && row->SkillRequirement > *before && row->SkillRequirement <= points});
    std::ranges::stable_sort(lines, {}, &MoveLine::needed);
    return lines;
}

std::optional<MoveLine> MoveOnTheWay(AllSkillsEnum skill, std::int32_t before, std::int32_t points) {
    const std::vector<MoveLine> moves = MovesOfSkill(skill, points, before);
    // New moves need at most `points` and unlearned ones need more, so in sorted order a new move
    // is found first.
    const auto next = std::ranges::find_if(moves, [](const MoveLine& move) { return move.isNew || !move.isLearned; });
    return next == moves.end() ? std::nullopt : std::optional(*next);
}

}
