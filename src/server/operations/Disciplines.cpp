/*
 * Turns the cards that a fighter wears into bonuses for a fight, and removes a player's cards when
 * his account ends.
 */
#include "server/operations/Disciplines.h"

#include "server/Adds.h"
#include "server/tables/Card.h"
#include "shared/data/Storage.h"
#include "shared/tables/DisciplineEffectGSI.h"
#include "shared/tables/DisciplineStatGSI.h"

namespace tolvex::server {

std::vector<Bonus> Disciplines::BonusesOf(Transaction& work, const Fighter& fighter) {
    std::vector<Bonus> bonuses;
    const auto stats = Storage::GetGrid<DisciplineStatGSI>();
    for (const auto& slot : fighter.FighterDisciplines) {
        // The slot's DisciplineId is the id of a card, and 0 means an empty place.
        const Card* card = slot->DisciplineId != 0 ? work.See<Card>(slot->DisciplineId) : nullptr;
        if (!card) continue;
        // Only rows of exactly the card's level count; those of lower levels are not added.
        for (const auto& [key, row] : Storage::GetGrid<DisciplineEffectGSI>()->Values())
            if (row->DisciplineId == card->DisciplineId && row->DisciplineLevel == card->Level)
                bonuses.emplace_back(*row);
        // Each level opens one more of them.
        std::int32_t opensAt = 0;
        // The count goes up even for a stat without a row, so a level 2 card gets its first two
        // stats at most.
        for (const auto& stat : card->Stats)
            if (const auto row = stats->Get(stat->DisciplineStatId); ++opensAt <= card->Level && row)
                bonuses.emplace_back(*row, stat->Value);
    }
    return bonuses;
}

static const Adds<AccountEnd> cardsGo([](Player& player, AccountEnd&) {
    for (const Card* card : player.Work.SeeAll<Card>("WHERE UserId = ?", player.Id()))
        player.Work.Remove<Card>(card->Id);
});

}
