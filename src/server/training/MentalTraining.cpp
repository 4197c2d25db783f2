/*
 * Lets players raise their fighters' abilities, take back what they paid by a reset, and buy focus
 * points. UpgradeAbility charges the price, remembers what a discount saved and may open a limited
 * time for a free reset. ResetAbilities accepts only within that time and pays out what RefundOf
 * derives from the levels and the savings, so these two values must change together. Gladiators
 * take their own path with other prices and limits. Purchases of focus points are counted per day
 * in MentalTrainingState, which is also read at login.
 */
#include "server/training/MentalTraining.h"

#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/gladiator/Gladiators.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Possession.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/tables/FighterAbilitiesGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(MentalTrainingState) {
    FIELDS(PurchaseDay, PurchasesOnThatDay);
}

namespace {

// Finds a fighter of the player or of a team mate.
const Fighter& FindToLookAt(Player& player, std::int64_t id) {
    const Fighter* const fighter = player.Tx.Read<Fighter>(id);
    // A fighter who doesn't exist or has no owner leaves the manager null, and both cases are
    // refused below like a stranger's fighter.
    const Manager* const manager = fighter && fighter->UserId ? player.Tx.Read<Manager>(*fighter->UserId) : nullptr;
    const std::int64_t team = player.Profile().TeamId;
    // Team 0 means no team. Without this test, two managers who both have none would count as team
    // mates.
    if (!manager || (manager->Id != player.Id() && (team == 0 || manager->TeamId != team)))
        throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return *fighter;
}

// The amount that the player paid, including event discounts.
ItemIdCounts RefundOf(const Fighter& fighter) {
    ItemIdCounts refund;
    // Adds up the full cost of each level from the one reached down to 1, then takes off the
    // savings. Levels that cost 10, 20 and 30 with 6 saved give back 54. The savings are a single
    // number, so they come off the first item; an empty refund has no item to reduce.
    const auto levels = Storage::GetGrid<FighterAbilityLevelsGSI>();
    for (const auto& [ability, reached] : fighter.Abilities)
        for (std::int32_t level = reached; level > 0; --level)
            ItemIdCountArrayExt::AddTo(refund, levels->GetLevelUpgradeCost(ability, level));
    if (!refund.empty()) refund.front().Count -= fighter.SavedOnAbilities;
    return refund;
}

void GetAbilities(Player& player, const GetFighterAbilitiesRequest& request, GetFighterAbilitiesResponse& response) {
    response.FightersAbilities.Emplace();
    for (const std::int64_t id : FewOf(request.FightersIds)) {
        const Fighter& fighter = FindToLookAt(player, id);
        auto abilities = std::make_shared<FighterAbilitiesDTO>();
        abilities->FighterId = id;
        abilities->FighterAbilities.Emplace();
        // Goes through the game's abilities rather than the fighter's, so that those never trained
        // are listed too, with level 0.
        for (const std::int32_t ability : Storage::GetGrid<FighterAbilitiesGSI>()->Keys())
            abilities->FighterAbilities.push_back(std::make_shared<FighterAbilityDTO>(FighterAbilityDTO{
                ability, fighter.Abilities.Contains(ability) ? fighter.Abilities.At(ability) : 0, id}));
        abilities->MentalTrainingResetExpireDate = fighter.FreeFighterMentalResetExpireDate;
        // This only says that an expiry date is set. The date is sent along, and ResetAbilities
        // compares it with the clock.
        abilities->MentalTrainingResetAvailable = fighter.FreeFighterMentalResetExpireDate.has_value();
        abilities->MentalTrainingRefund.Emplace();
        if (abilities->MentalTrainingResetAvailable)
            abilities->MentalTrainingRefund = CountableItemDTO::FromItemIdCountArray(RefundOf(fighter));
        response.FightersAbilities.push_back(abilities);
    }
}

// Gladiators gain several ability levels at once, without a limit by their own level.
void UpgradeGladiator(Player& player, const UpgradeFighterAbilityRequest& request) {
    constexpr auto problem = CustomErrorCode::UpgradeFighterAbilityFailed;
    constexpr auto type = GladiatorUpgradeType::MentalTraining;
    Fighter& gladiator = Gladiators::Find(player, request.FighterId, problem);
    std::int32_t& level = gladiator.Abilities[request.AbilityID];
    // The highest level is the largest in the table for this ability. An ability without rows
    // keeps 0, so the check below refuses it before anything is paid.
    std::int32_t highest = 0;
    for (const auto& [key, row] : Storage::GetGrid<FighterAbilityLevelsGSI>()->Values())
        if (row->AbilityId == request.AbilityID) highest = std::max<std::int32_t>(highest, row->Level);
    const ItemIdCounts price = GladiatorHelper::GetUpgradeCost(type, request.AbilityID);
    if (price.empty() || level >= highest) throw Refusal(problem);
    Wallet::Pay(player, price);
    // The gain is cut off at the top: level 8 plus 5 points becomes 10 if 10 is the highest. The
    // price is the same in that case.
    level = std::min(level + GladiatorHelper::GetUpgradePoints(type, request.AbilityID), highest);
    Roster::Changed(player, gladiator);
}

void UpgradeAbility(Player& player, const UpgradeFighterAbilityRequest& request, UpgradeFighterAbilityResponse&) {
    if (Roster::FindAny(player, request.FighterId).Role == FighterRole::Gladiator)
        return UpgradeGladiator(player, request);
    auto& fighter = Roster::Find(player, request.FighterId);
    // Checked before the ability is looked up in the fighter's map, because that lookup adds a
    // missing entry.
    if (!Storage::GetGrid<FighterAbilitiesGSI>()->Get(request.AbilityID))
        throw Refusal(CustomErrorCode::UpgradeFighterAbilityFailed);
    std::int32_t& abilityLevel = fighter.Abilities[request.AbilityID];
    const auto levels = Storage::GetGrid<FighterAbilityLevelsGSI>();
    const auto findLevel = [&](std::int32_t level) {
        return levels->First([&](const FighterAbilityLevelsGRSI& row) {
            return row.AbilityId == request.AbilityID && row.Level == level;
        });
    };
    // A level can be reached if it isn't above the fighter's own level and the table has a row for
    // it. With a fighter of level 5, an ability can rise to 5 but not to 6.
    const auto canRise = [&](std::int32_t level) {
        return level <= FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills) && findLevel(level);
    };
    if (!canRise(abilityLevel + 1)) throw Refusal(CustomErrorCode::UpgradeFighterAbilityFailed);
    const ItemIdCounts full = findLevel(abilityLevel + 1)->UpgradeCost;
    const ItemIdCounts price = PlayerPerks::PriceDuringEvent(GameEventPerksGSI::MentalTrainingDiscountPercent, full);
    Wallet::Pay(player, price);
    // If an upgrade costs 100 and an event lowers it to 80, 20 are added to the savings, and a
    // later refund returns 80. Both lists are compared position by position, so they need the same
    // order of items.
    for (std::size_t i = 0; i < price.size(); ++i)
        fighter.SavedOnAbilities += full[i].Count - price[i].Count;
    ++abilityLevel;
    // After reaching the highest possible ability level, a reset is free for one day or until the next upgrade.
    auto& freeReset = fighter.FreeFighterMentalResetExpireDate;
    const std::int32_t now = player.Server().CustomNow();
    const bool isAsFarAsItGoes = !canRise(abilityLevel + 1);
    // Here abilityLevel is already the new one, so canRise asks about the level after it. An
    // upgrade while a free reset is still open closes it, even if the ability is at its limit
    // again. A new day begins only if none was open or the old one has expired.
    if (freeReset.value_or(0) > now || !isAsFarAsItGoes)
        freeReset.reset();
    else
        freeReset = now + day;
    Roster::Changed(player, fighter);
    Deeds::Report(player, QuestAction::UpgradeXAbilities);
    // The count is the fighter's level.
    Deeds::Report(player, QuestAction::ReachAbilityLevelX, FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills),
                  abilityLevel);
}

void ResetAbilities(Player& player, const ResetFighterMentalTrainingRequest& request,
                    ResetFighterMentalTrainingResponse& response) {
    auto& fighter = Roster::Find(player, request.FighterId);
    // A missing date counts as 0 and is refused like an expired one. At the exact second of expiry
    // it is already too late.
    if (fighter.FreeFighterMentalResetExpireDate.value_or(0) <= player.Server().CustomNow())
        throw Refusal(CustomErrorCode::ResetFighterMentalTrainingFailed);
    // The refund is calculated from the levels and savings, so it has to come before both are
    // cleared.
    response.CountableItems = Wallet::Reward(player, RefundOf(fighter));
    for (auto& [ability, level] : fighter.Abilities)
        level = 0;
    fighter.SavedOnAbilities = 0;
    // Closes the offer, so that a second reset is refused until another upgrade opens it again.
    fighter.FreeFighterMentalResetExpireDate.reset();
    Roster::Changed(player, fighter);
}

void BuyFocusPoint(Player& player, const BuyFocusPointRequest&, BuyFocusPointResponse& response) {
    auto& state = player.Get<MentalTrainingState>();
    // Whole days since the clock's zero, by integer division. The daily limit therefore starts
    // afresh at a fixed time and not 24 hours after a purchase.
    const std::int32_t today = player.Server().CustomNow() / day;
    const std::int32_t bought = state.PurchasesOn(today);
    if (bought >= ConfigHelper::GetInt(ConfigTypes::max_focus_point_bought_per_day))
        throw Refusal(CustomErrorCode::BuyFocusPointFailed);
    const auto currency = ConfigHelper::GetInt(ConfigTypes::buy_focus_point_currency);
    // The limit is checked before this, and payment comes before the points, so that a purchase
    // refused on either account gives nothing.
    Wallet::Pay(player,
                {{static_cast<std::int16_t>(currency), ConfigHelper::GetInt(ConfigTypes::buy_focus_point_price)}});
    Wallet::Give(player, {{CurrencyType::QiPoints, ConfigHelper::GetInt(ConfigTypes::focus_point_bought_reward)}});
    // The count only has a meaning together with its day, so both are written at once. The
    // response and the bonuses get the same number.
    state.PurchaseDay = today;
    state.PurchasesOnThatDay = response.TodayPurchases = bought + 1;
    Bonuses::Changed(player).PurchasedFocusPoints = bought + 1;
}

}

static const Adds<LoginBatchResponse> focusPoints([](Player& player, LoginBatchResponse& response) {
    // Passes today's number to PurchasesOn, since the stored count may belong to an earlier day.
    response.PurchasedFocusPoints = player.Get<MentalTrainingState>().PurchasesOn(player.Server().CustomNow() / day);
});

// Shows the player how far they are. The task's count is a fighter's level, which no ability exceeds, so this never
// completes the task too early. A level that was high enough still counts after a reset.
static const Possession highestAbility(QuestAction::ReachAbilityLevelX, [](Player& player, std::int32_t) {
    // Looks at all of the player's fighters and takes the best single ability. It stays 0 if there
    // are no fighters or none has trained.
    std::int32_t highest = 0;
    for (const Fighter* fighter : Roster::All(player))
        for (const auto& [ability, level] : fighter->Abilities)
            highest = std::max(highest, level);
    return highest;
});

static const Handles getAbilities(Operations::GetFighterAbilitiesOp, GetAbilities);
static const Handles upgradeAbility(Operations::UpgradeFighterAbilityOp, UpgradeAbility);
static const Handles resetAbilities(Operations::ResetFighterMentalTrainingOp, ResetAbilities);
static const Handles buyFocusPoint(Operations::BuyFocusPointOp, BuyFocusPoint);

}
