/*
 * Answers requests for past fights, either of one fighter or of a whole manager, page by page with
 * the newest first. The handler turns the request into a Side, FightsOf selects the rows of that
 * page, and EntryOf builds an entry from each row as seen from the side's corner.
 */
#include "server/fights/FightHistory.h"

#include "server/fights/FightRecords.h"
#include "server/fights/Fights.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Manager.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// The owner of a fight history: a fighter, or a manager with all fighters.
struct Side {
    // Becomes part of the SQL text, so it must come from a literal in the code and not from a
    // request; the id is bound as a parameter.
    std::string column; // "Id" or "UserId"; the corner is put before it
    std::int64_t id = 0;
};

std::vector<const Fight*> FightsOf(Transaction& tx, const Side& side, const FightHistoryRequest& request) {
    // In SQLite the unary plus keeps this condition from choosing the index, which leaves that to
    // the other conditions.
    const std::string kind = request.FightCategory ? " AND +Category = ?3" : "";
    constexpr auto newest = " ORDER BY Date DESC, Id DESC ";
    // Each corner is limited on its own, so that a long career doesn't make this slow.
    const auto in = [&](const std::string& corner) {
        // A whole page may come from one corner, so each must offer the skipped rows too: to skip
        // 20 and take 10, both give their newest 30.
        return "SELECT * FROM (SELECT Id, Date FROM fights WHERE " + corner + side.column + " = ?1 AND State = ?2" +
               kind + newest + "LIMIT ?4 + ?5)";
    };
    // UNION drops the second copy of a fight whose corners both belong to the manager, which would
    // otherwise shift the pages. The order is repeated outside because IN doesn't keep it, and Id
    // settles equal dates.
    const std::string page = "WHERE Id IN (SELECT Id FROM (" + in("Red") + " UNION " + in("Blue") + ")" + newest +
                             "LIMIT ?4 OFFSET ?5)" + newest;
    // ?3 is bound even if the text doesn't use it, so that ?4 and ?5 keep their places. A negative
    // skip counts as 0.
    return tx.ReadAll<Fight>(page, side.id, FightState::Seen, request.FightCategory.value_or(FightCategory::None),
                             std::int64_t{request.TakeCount},
                             std::int64_t{std::max<std::int16_t>(request.SkipIndex, 0)});
}

}

// The corner only decides who is the opponent; the red and blue fields are never swapped.
std::shared_ptr<FightHistoryDTO> FightHistory::EntryOf(Transaction& tx, const Fight& fight, bool isRed) {
    auto entry = std::make_shared<FightHistoryDTO>();
    static_cast<FightSimpleDTO&>(*entry) = fight;
    entry->RedName = fight.RedName;
    entry->BlueName = fight.BlueName;
    entry->OpponentUserId = isRed ? fight.BlueUserId : fight.RedUserId;
    if (const Manager* opponent = entry->OpponentUserId ? tx.Read<Manager>(*entry->OpponentUserId) : nullptr)
        entry->OpponentManagerName = opponent->ManagerName;
    entry->FightCategory = fight.Category;
    // Judged by the age of the fight alone, without looking for the record itself.
    entry->HasRecord = FightRecords::IsKept(tx, fight);
    entry->Score = Fights::ScoreOf(tx, fight.RedId, fight.BlueId);
    entry->WeightClass = fight.WeightClass;
    entry->RedRankDifference = fight.RedRankDifference;
    entry->BlueRankDifference = fight.BlueRankDifference;
    entry->RedDivision = fight.RedDivision;
    entry->BlueDivision = fight.BlueDivision;
    entry->RedTeamId = fight.RedTeamId;
    entry->RedTeamTag = fight.RedTeamTag;
    entry->BlueTeamId = fight.BlueTeamId;
    entry->BlueTeamTag = fight.BlueTeamTag;
    return entry;
}

static const Handles history(Operations::FightHistoryOp, [](Player& player, const FightHistoryRequest& request,
                                                            FightHistoryResponse& response) {
    const std::int64_t manager = request.UserId.value_or(player.Id());
    // A fighter in the request takes precedence over a manager; with neither, the player's own
    // fights are listed.
    const Side side = request.FighterId ? Side{"Id", *request.FighterId} : Side{"UserId", manager};
    response.Fights.Emplace();
    response.FighterIds.Emplace();
    for (const Fight* fight : FightsOf(player.Tx, side, request)) {
        // If both corners belong to the manager, the fight is shown from the red one.
        const bool isRed = side.id == (request.FighterId ? fight->RedId : fight->RedUserId.value_or(0));
        const std::int64_t fighter = isRed ? fight->RedId : fight->BlueId;
        response.Fights.push_back(FightHistory::EntryOf(player.Tx, *fight, isRed));
        // Lists the side's own fighters on this page, each once, in the order of their latest
        // fights.
        if (!std::ranges::count(response.FighterIds, fighter)) response.FighterIds.push_back(fighter);
    }
});

}
