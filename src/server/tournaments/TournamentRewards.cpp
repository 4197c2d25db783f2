/*
 * Works out and pays the rewards for places in fight clubs and official tournaments. For
 * calculates a reward without changing anything, Take applies it to the fighter and clears the
 * entry's flag, and Claim adds the checks and pays the items into the wallet. HasReward is the
 * shared state: it decides whether a claim is accepted and whether a red dot is counted.
 */
#include "server/tournaments/TournamentRewards.h"

#include "base/core/CustomDate.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/gladiator/Gladiators.h"
#include "server/people/Rivals.h"
#include "server/player/Account.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "server/tournaments/Trees.h"
#include "shared/data/Storage.h"
#include "shared/messages/RedDots.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/rules/TournamentRewardHelper.h"

#include <algorithm>

namespace tolvex::server {

TournamentRewards::Reward TournamentRewards::For(Player& player, const Tournament& tournament,
                                                 const TournamentEntry& entry) {
    const Fighter* fighter = player.Tx.Read<Fighter>(entry.FighterId);
    // Place 0 earns nothing, and neither does an entry whose fighter no longer exists.
    if (!fighter || entry.Place == 0) return {};
    const Cohorts& cohorts = player.Get<AccountState>().Cohorts;
    const bool hasWon = entry.Place == 1;
    if (tournament.Category == FightCategory::FightClub) {
        const auto row = TournamentRewardHelper::GetRewards(*Storage::GetGrid<FightClubRewardsGSI>(), fighter->Level,
                                                            entry.Stage, tournament.Stages(), hasWon);
        // Worked from the inside out: the row is scaled for the player's cohorts, then the perk is
        // applied as of the tournament's creation, then old serum is removed. Skill points stay 0
        // in this category.
        return {GladiatorHelper::WithoutOldSerum(PerksOf(player).OfFight(row->GetScaledRewards(cohorts),
                                                                         ManagerPerks::perk_fight_club_veteran,
                                                                         CustomDate::ToDateTime(tournament.Created)),
                                                 tournament.Created, player.Tx.Now())};
    }
    // Other categories, such as private tournaments, have no reward here.
    if (tournament.Category != FightCategory::OfficialTournament) return {};
    const auto row = TournamentRewardHelper::GetRewards(*Storage::GetGrid<OfficialTournamentRewardsGSI>(),
                                                        fighter->Level, entry.Stage, tournament.Stages(), hasWon);
    if (!row) return {};
    // Skill points are capped by the room the fighter has left: a row with 5 points and room for 3
    // gives 3, and the other 2 are lost.
    return {Perks::OnFightReward(player, ManagerPerks::perk_tournament_hero, row->GetScaledRewards(cohorts)),
            std::min(row->SkillPoints, FighterSkillHelper::GetRoomForSkillPoints(StrengthOf(*fighter)))};
}

ItemIdCounts TournamentRewards::Take(Player& player, const Tournament& tournament, TournamentEntry& entry) {
    // For doesn't look at HasReward, so callers must check it first; a second Take would give the
    // points again.
    const Reward reward = For(player, tournament, entry);
    entry.HasReward = false;
    if (reward.skillPoints > 0) {
        Fighter& fighter = Roster::Find(player, entry.FighterId);
        fighter.UnassignedFighterSkillPoints = fighter.UnassignedFighterSkillPoints.value_or(0) + reward.skillPoints;
        Roster::Changed(player, fighter);
    }
    return Gladiators::RewardFor(player, reward.items);
}

RecordList<CountableItemDTO> TournamentRewards::Claim(Player& player, std::int64_t id) {
    Transaction& tx = player.Tx;
    const Tournament* tournament = tx.Read<Tournament>(id);
    const auto* own =
        tx.ReadFirst<TournamentEntry>("WHERE TournamentId = ? AND UserId = ? AND IsPlayed", id, player.Id());
    // One refusal covers an unknown tournament, a player without a played entry, and a reward
    // already claimed.
    if (!tournament || !own || !own->HasReward) throw Refusal(CustomErrorCode::ClaimTournamentRewardsFailed);
    TournamentEntry& entry = *tx.Change<TournamentEntry>(own->Id);
    const ItemIdCounts items = Take(player, *tournament, entry);
    // Comes after Take, so the entry passed on already has its flag cleared.
    Trees::Tell(tx, *tournament, entry);
    return Wallet::Reward(player, items);
}

void TournamentRewards::ClaimAllOf(Player& player, std::int64_t fighter) {
    // Claim throws for an entry without a reward, so those are skipped; otherwise one of them
    // would stop the remaining claims.
    for (const TournamentEntry* entry : player.Tx.ReadAll<TournamentEntry>("WHERE FighterId = ? AND IsPlayed", fighter))
        if (entry->HasReward) Claim(player, entry->TournamentId);
}

static const Adds<RedDotNotificationsDataDTO> waiting([](Player& player, RedDotNotificationsDataDTO& data) {
    for (const TournamentEntry* entry :
         player.Tx.ReadAll<TournamentEntry>("WHERE UserId = ? AND IsPlayed AND IsOver", player.Id())) {
        // Without a reward the tournament isn't read, and the null pointer fails both conditions
        // below.
        const Tournament* tournament = entry->HasReward ? player.Tx.Read<Tournament>(entry->TournamentId) : nullptr;
        if (tournament && tournament->Category == FightCategory::FightClub)
            ++data.RedDotNotifications[RedDotType::FightClubRewards];
        if (tournament && tournament->Category == FightCategory::OfficialTournament)
            ++data.RedDotNotifications[RedDotType::OfficialTournamentRewards];
    }
});

}
