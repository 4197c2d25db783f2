/*
 * Stores the perks that a manager has bought, sells further levels, and turns these levels into
 * advantages. Upgrade is the one place here that changes the stored list. Fights, rewards and
 * prices read it through LevelsOf, which converts it into a map from perk to level. Helpers then
 * translate a level into a modifier, which serves as a chance in LuckWith and as the strength of a
 * bonus in InFight.
 */
#include "server/player/ManagerPerks.h"

#include "server/combat/Bonus.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/player/Deeds.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/tables/ManagerPerksGSI.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"
#include "shared/tables/ManagerPerksTiersGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(ManagerPerksState) {
    FIELDS(Perks);
}

namespace {

// A tier opens when the tier below has enough levels.
bool IsTierOpen(Player& player, std::int32_t tier) {
    // Counts levels rather than perks, and only those of the tier directly below: two perks at
    // levels 3 and 2 give 5 points, which open the next tier if it needs 5 or fewer.
    std::int32_t below = 0;
    for (const ManagerPerkDTO& perk : player.Get<ManagerPerksState>().Perks)
        if (perk.Tier == tier - 1) below += perk.LevelId;
    return below >= Storage::GetGrid<ManagerPerksTiersGSI>()->getUnlockPointsForTier(tier);
}

// Returns the perks of the player, or of the manager they look at.
void Get(Player& player, const GetManagerPerksRequest& request, GetManagerPerksResponse& response) {
    Player& manager = request.ManagerId == 0 ? player : player.Tx.PlayerOf(request.ManagerId);
    response.ManagerPerks = Records(manager.Get<ManagerPerksState>().Perks);
}

void Upgrade(Player& player, const AddorUpgradeManagerPerkRequest& request, AddorUpgradeManagerPerkResponse& response) {
    constexpr auto problem = CustomErrorCode::AddorUpgradeManagerPerkFailed;
    const auto row = Storage::GetGrid<ManagerPerksGSI>()->Get(static_cast<std::uint8_t>(request.StoragePerkId));
    // The cast above keeps only the low 8 bits, so an id of 257 would find the row of perk 1.
    // Comparing the row's own key with the full id refuses such a request.
    if (!row || row->InnerKey() != request.StoragePerkId || !row->Show || !IsTierOpen(player, row->Tier))
        throw Refusal(problem);
    auto& perks = player.Get<ManagerPerksState>().Perks;
    auto perk = std::ranges::find(perks, request.StoragePerkId, &ManagerPerkDTO::PerkId);
    // A perk that isn't in the list has level 0, so the first purchase pays the price of level 1.
    const std::int32_t level = perk == perks.end() ? 0 : perk->LevelId;
    if (level >= row->MaxLevels) throw Refusal(problem);
    const ItemIdCounts price =
        Storage::GetGrid<ManagerPerksLevelsPriceGSI>()->GetLevelUpgradeCost(request.StoragePerkId, level + 1);
    // Comes before any change to the perk, so if the payment throws, no level has been added.
    Wallet::Pay(player, price);
    if (perk == perks.end())
        perk = perks.insert(
            perks.end(), ManagerPerkDTO{.PerkId = request.StoragePerkId, .ManagerId = player.Id(), .Tier = row->Tier});
    ++perk->LevelId;
    response.Perk = std::make_shared<ManagerPerkDTO>(*perk);
    Deeds::Report(player, QuestAction::ReachLevelXInAnyManagerPerk, perk->LevelId);
    for (const ItemIdCount& coins : price)
        Deeds::Report(player, QuestAction::UseXTeamChallengeCoins, coins.Count);
}

const Handles getPerks(Operations::GetManagerPerksOp, &Get);
const Handles upgradePerk(Operations::AddorUpgradeManagerPerkOp, &Upgrade);

}

PerkLevels Perks::LevelsOf(Player& player) {
    PerkLevels levels;
    for (const ManagerPerkDTO& perk : player.Get<ManagerPerksState>().Perks)
        levels[static_cast<ManagerPerks>(perk.PerkId)] = perk.LevelId;
    return levels;
}

ItemIdCounts Perks::OnFightReward(Player& player, ManagerPerks perk, const ItemIdCounts& reward) {
    // Only the manager's levels are filled in, so the player's other kinds of perks have no part
    // in this result.
    return PlayerPerks{.Manager = LevelsOf(player)}.OfFight(reward, perk);
}

// Returns only the extra items; the caller still has to give the reward itself.
ItemIdCounts Perks::LuckWith(Player& player, const ItemIdCounts& reward, RandomGenerator& random) {
    struct Luck {
        CurrencyType thing;
        ManagerPerks perk;
        ConfigTypes count;
    };
    constexpr Luck kinds[] = {
        {CurrencyType::TournamentTicket, ManagerPerks::perk_FightClubRegular, ConfigTypes::perk_bonus_FCticket_count},
        {CurrencyType::DisciplineCommonKnowledgeScrolls, ManagerPerks::perk_Bookworm,
         ConfigTypes::perk_bonus_scroll_count}};
    const PerkLevels levels = LevelsOf(player);
    ItemIdCounts more;
    // The thing must already be in the reward, and only then is a number drawn. With a modifier of
    // 0.1, a draw of 0.07 brings the bonus and 0.3 doesn't. Changing the order of the kinds or of
    // the two conditions would change what the same dice produce.
    for (const Luck& kind : kinds)
        if (std::ranges::any_of(reward, [&](const ItemIdCount& item) { return item.CurrencyType() == kind.thing; }) &&
            random.NextDouble() < ManagerPerksHelper::GetPerkLevelModifier(levels, kind.perk))
            more.emplace_back(kind.thing, ConfigHelper::GetInt(kind.count));
    return more;
}

std::vector<Bonus> Perks::InFight(Player& player, bool againstBoss) {
    using enum ManagerPerks;
    const PlayerPerks perks = PerksOf(player);
    std::vector<Bonus> bonuses;
    // Perks without an effect add no bonus. The factor can turn the sign: a modifier of 0.2 with
    // the factor -1 becomes -0.2, so that damage_taken goes down.
    const auto add = [&](ManagerPerks perk, FightEffect effect, double factor = 1,
                         FightEngineEffectType type = FightEngineEffectType::Relative) {
        const double value = factor * ManagerPerksHelper::GetPerkLevelModifier(perks.Manager, perk);
        if (value != 0) bonuses.emplace_back(FightTrigger::Always, effect, value, type);
    };
    add(perk_strong_resolve, FightEffect::energy, 1, FightEngineEffectType::Absolute);
    add(perk_adrenaline_pump, FightEffect::energy_regeneration);
    add(perk_fighting_spirit, FightEffect::health);
    if (!againstBoss) return bonuses;
    add(perk_weak_point_analysis, FightEffect::damage);
    add(perk_SteelBuster, FightEffect::damage_taken, -1);
    // The value is a percentage, so 15 becomes 0.15. It is a separate bonus beside the one from
    // perk_weak_point_analysis, and unlike those made by add, it is included even when it is zero.
    bonuses.emplace_back(FightTrigger::Always, FightEffect::damage,
                         perks.ValueOf(VipRewardType::TeamChallengeDamage) / 100);
    return bonuses;
}

}
