/*
 * Keeps the mental ability levels of fighters, as the server last reported or confirmed them, in
 * one session-wide object, and answers questions about caps, prices and bonuses from the game's
 * tables and configuration. Loads fill that object through Store, while upgrades and resets change
 * it through SetLevel; both also update the fighter objects of the current gym. These changes are
 * made once the server has answered, so a refused request leaves the levels as they were.
 * GetAbilityLevel and the checks for resets and notifications read only what is held, so the
 * levels must be loaded first.
 */
#include "client/training/MentalTrainingController.h"

#include "base/core/Completion.h"
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "client/fighters/FighterHooks.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/tables/FighterAbilitiesGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"

#include <algorithm>
#include <map>
#include <set>

namespace tolvex {

namespace {

// A caller that waits for several fighters, some of which other callers may have requested already.
struct Load {
    // Fighters still outstanding. Zero means that the caller has already been told, whatever the
    // result was.
    std::size_t remaining;
    Delegate<bool> onComplete;

    // Reports exactly once. Three successes count 2, 1, 0 and end in one call with true. A success
    // and then a failure count 2, 0 and end in one call with false; the third result is ignored,
    // because the count is already zero.
    void HandleFighter(bool success) {
        if (remaining == 0) return;
        remaining = success ? remaining - 1 : 0;
        if (remaining == 0) onComplete(success);
    }
};

// A fighter's entry in waiters means that a request for him is under way, so the entry has to go
// when that request ends, with or without success. Otherwise later callers would join a request
// that nobody answers.
struct Abilities : Trackable {
    std::map<std::int64_t, std::map<std::int32_t, std::int32_t>> levels; // by fighter and ability
    std::map<std::int64_t, std::vector<std::shared_ptr<Load>>> waiters;

    void Store(const GetFighterAbilitiesResponse& response);
    void SetLevel(std::int64_t fighterId, std::int32_t abilityId, std::int32_t level);
    void CompleteWaiters(const std::vector<std::int64_t>& fighterIds, bool success);
};

Abilities& GetAbilities() {
    return Session::Get<Abilities>();
}

void Abilities::Store(const GetFighterAbilitiesResponse& response) {
    for (const auto& fighter : response.FightersAbilities) {
        if (fighter->FighterAbilities.IsMissing()) continue; // no abilities learned yet
        // Merges into what is held: an ability that the response doesn't mention keeps its old
        // level.
        auto& known = levels[fighter->FighterId];
        for (const auto& ability : fighter->FighterAbilities)
            known[ability->AbilityId] = ability->LevelId;
        // The gym may be absent or may not have this fighter. The levels are held in either case.
        Gym* const gym = Gym::Current();
        if (const FighterPointer info = gym ? gym->GetFighter(fighter->FighterId) : nullptr)
            info->SetFighterAbilities(fighter->FighterAbilities);
    }
}

// Changes the held level and the matching ability of the gym's fighter together, so that both
// agree. If the fighter's own list lacks the ability, nothing is added there.
void Abilities::SetLevel(std::int64_t fighterId, std::int32_t abilityId, std::int32_t level) {
    levels[fighterId][abilityId] = level;
    const Gym* const gym = Gym::Current();
    if (const FighterPointer fighter = gym ? gym->GetFighter(fighterId) : nullptr)
        for (const auto& ability : fighter->FighterAbilities())
            if (ability->AbilityId == abilityId) ability->LevelId = level;
}

void Abilities::CompleteWaiters(const std::vector<std::int64_t>& fighterIds, bool success) {
    for (const std::int64_t id : fighterIds) {
        // Takes the list out of the map before anyone is called. A callback may request the same
        // fighter again, which must start a new request and must not change the list that this
        // loop walks through.
        const auto loads = waiters.extract(id);
        if (!loads) continue;
        for (const auto& load : loads.mapped())
            load->HandleFighter(success);
    }
}

}

// Puts one shared Load on the waiting list of each wanted fighter and sends only the ids that
// nobody has requested yet. If fighter 7 is already under way and the caller wants 7 and 8, only 8
// is sent, and the Load completes after both answers.
void MentalTrainingController::RequestFighterAbilities(std::span<const std::int64_t> fighterIds,
                                                       const Delegate<bool>& onComplete) {
    // The set drops repeated ids, so the Load's count equals the number of lists that it joins.
    const std::set<std::int64_t> wanted(fighterIds.begin(), fighterIds.end());
    if (wanted.empty()) return onComplete(true);

    Abilities& abilities = GetAbilities();
    const auto load = std::make_shared<Load>(wanted.size(), onComplete);
    std::vector<std::int64_t> idsToSend;
    for (const std::int64_t id : wanted) {
        auto& waiters = abilities.waiters[id];
        // Must be tested before the Load is added, since an empty list is the sign that no request
        // is under way.
        if (waiters.empty()) idsToSend.push_back(id);
        waiters.push_back(load);
    }
    if (idsToSend.empty()) return;

    Ask(Operations::GetFighterAbilitiesOp, {.FightersIds = idsToSend},
        {.answered = {&abilities,
                      [&abilities, idsToSend](const GetFighterAbilitiesResponse& response) {
                          // Stored first, so that the callbacks can already read the new levels.
                          abilities.Store(response);
                          // Goes by the ids that were sent, not by those in the response, so
                          // callers don't wait forever for a fighter whom the server left out.
                          abilities.CompleteWaiters(idsToSend, true);
                      }},
         .failed = {&abilities,
                    [&abilities, idsToSend](std::int16_t) { abilities.CompleteWaiters(idsToSend, false); }}});
}

std::optional<std::int32_t> MentalTrainingController::GetAbilityLevel(std::int64_t fighterId, std::int32_t abilityId) {
    const auto& levels = GetAbilities().levels;
    const auto fighter = levels.find(fighterId);
    if (fighter == levels.end()) return std::nullopt;
    const auto level = fighter->second.find(abilityId);
    return level == fighter->second.end() ? std::nullopt : std::optional(level->second);
}

void MentalTrainingController::UpgradeFighterAbility(std::int32_t abilityId, std::int64_t fighterId,
                                                     const Delegate<bool>& onComplete) {
    Abilities& abilities = GetAbilities();
    const auto upgraded = [=, &abilities](const UpgradeFighterAbilityResponse&) {
        const auto before = GetAbilityLevel(fighterId, abilityId);
        if (!before) return void(abilities.levels.erase(fighterId)); // so that the next load sends a new request
        // The level is calculated here from the held one; nothing is read from the response. With
        // 9 held, an increase of 3 and a highest level of 10, the result is 10.
        const std::int32_t level =
            std::min(*before + GetAbilityIncreaseAmount(abilityId, IsGladiatorFighter(fighterId)),
                     GetMaxAbilityLevel(abilityId));
        abilities.SetLevel(fighterId, abilityId, level);
        VekAnalytics::SendMentalTrainingUpgrade(abilityId, level);
    };
    Ask(Operations::UpgradeFighterAbilityOp, {.AbilityID = abilityId, .FighterId = fighterId},
        {.answered = {&abilities, upgraded},
         .settled = {&abilities, [=] { onComplete(true); }},
         .failed = {&abilities, [=](std::int16_t) { onComplete(false); }}});
}

// Sends the same operation as a load but uses only the refund and leaves the held levels alone.
// One fighter is requested, so the loop is expected to assign once; a response without fighters
// gives an empty refund.
void MentalTrainingController::AskForRefund(std::int64_t fighterId, const Delegate<const ItemIdCounts&>& onAnswered,
                                            const std::shared_ptr<const void>& during) {
    const auto answered = [onAnswered](const GetFighterAbilitiesResponse& response) {
        ItemIdCounts refund;
        for (const auto& fighter : response.FightersAbilities)
            refund = CountableItemDTO::ToItemIdCountArray(fighter->MentalTrainingRefund);
        onAnswered(refund);
    };
    Ask(Operations::GetFighterAbilitiesOp, {.FightersIds = std::vector{fighterId}},
        {.answered = {&GetAbilities(), answered}, .during = during});
}

void MentalTrainingController::ResetFighterMentalTrainingPoints(
    std::int64_t fighterId, const Delegate<const CurrencyDataCollection&>& onSuccess, const Delegate<>& onFail) {
    Abilities& abilities = GetAbilities();
    // Shared between two callbacks: one fills it from the response, the other passes it on when
    // the request is settled.
    const auto refund = std::make_shared<CurrencyDataCollection>(CurrencyDataCollection::Empty());
    const auto reset = [=, &abilities](const ResetFighterMentalTrainingResponse& response) {
        // Levels become 0 instead of being removed, so GetAbilityLevel still returns a value and
        // the fighter still counts as loaded. The loop walks through a copy, because SetLevel
        // writes to the same map.
        if (const auto held = abilities.levels.find(fighterId); held != abilities.levels.end())
            for (const auto& [ability, level] : std::map(held->second))
                abilities.SetLevel(fighterId, ability, 0);
        *refund = CurrencyDataCollection::Create(response.CountableItems);
    };
    Ask(Operations::ResetFighterMentalTrainingOp, {.FighterId = fighterId},
        {.answered = {&abilities, reset},
         .settled = {&abilities, [=] { onSuccess(*refund); }},
         .failed = {&abilities, [=](std::int16_t) { onFail(); }}});
}

void MentalTrainingController::BuyFocusPoint(const Delegate<bool>& onComplete) {
    Abilities& abilities = GetAbilities();
    const auto bought = [=](const BuyFocusPointResponse& response) {
        // The server's count replaces the old one instead of being added to it.
        // GetAvailableFocusPointsPurchases subtracts it from the daily limit: a limit of 5 and a
        // count of 2 leave 3.
        UserController::UserBonuses().LastfocusPointPurchase = response.TodayPurchases;
        // Continues when the popup is closed, or at once if there is none.
        const auto closed = std::make_shared<Completion<bool>>(onComplete, true);
        PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{{FocusPointRewardAmount()}},
                                     {closed, [closed] { (*closed)(true); }});
    };
    Ask(Operations::BuyFocusPointOp, {},
        {.answered = {&abilities, bought}, .failed = {&abilities, [=](std::int16_t) { onComplete(false); }}});
}

std::int32_t MentalTrainingController::GetAvailableFocusPointsPurchases() {
    return ConfigHelper::GetInt(ConfigTypes::max_focus_point_bought_per_day) -
           UserController::UserBonuses().LastfocusPointPurchase;
}

ItemIdCount MentalTrainingController::FocusPointRewardAmount() {
    return {CurrencyType::QiPoints, ConfigHelper::GetInt(ConfigTypes::focus_point_bought_reward)};
}

ItemIdCount MentalTrainingController::FocusPointPurchaseCost() {
    return {static_cast<std::int16_t>(ConfigHelper::Get(ConfigTypes::buy_focus_point_currency)),
            ConfigHelper::GetInt(ConfigTypes::buy_focus_point_price)};
}

// Looks through all rows for the highest level of this ability. An ability without rows gives 0,
// so GetUpgradeAbilityCost has no price for level 1 or above.
std::int32_t MentalTrainingController::GetMaxAbilityLevel(std::int32_t abilityId) {
    std::int32_t highest = 0;
    for (const auto& [key, row] : Storage::GetGrid<FighterAbilityLevelsGSI>()->Values())
        if (row->AbilityId == abilityId) highest = std::max(highest, row->Level);
    return highest;
}

// If the table goes up to 30, a fighter of level 12 is capped at 12, while a gladiator or a
// fighter of the highest level gets 30. If the table ends at 10, all of them get 10.
std::int32_t MentalTrainingController::GetAbilityMaxedCap(std::uint8_t fighterLevel, std::int32_t abilityId,
                                                          bool isGladiator) {
    const std::int32_t most = GetMaxAbilityLevel(abilityId);
    return isGladiator || fighterLevel >= FighterSkillHelper::GetMaxLevel()
               ? most
               : std::min<std::int32_t>(fighterLevel, most);
}

std::int32_t MentalTrainingController::GetMaxAbilitiesLevelCap(std::uint8_t fighterLevel) {
    std::int32_t furthest = 0;
    for (const std::int32_t ability : Storage::GetGrid<FighterAbilitiesGSI>()->Keys())
        furthest = std::max(furthest, GetAbilityMaxedCap(fighterLevel, ability, false));
    return furthest;
}

std::int32_t MentalTrainingController::GetAbilityIncreaseAmount(std::int32_t abilityId, bool isGladiator) {
    if (!isGladiator) return 1;
    // At least 1, so that an upgrade still counts when the gladiator rules give no points for this
    // ability.
    return std::max(GladiatorHelper::GetUpgradePoints(GladiatorUpgradeType::MentalTraining, abilityId), 1);
}

// Expects the level to be reached, not the current one: for an ability at level 4,
// CheckNotification asks for the price of 5.
std::optional<ItemIdCounts> MentalTrainingController::GetUpgradeAbilityCost(std::int32_t abilityId,
                                                                            std::int32_t level) {
    if (level > GetMaxAbilityLevel(abilityId)) return std::nullopt;
    return PlayerPerks::PriceDuringEvent(
        GameEventPerksGSI::MentalTrainingDiscountPercent,
        Storage::GetGrid<FighterAbilityLevelsGSI>()->GetLevelUpgradeCost(abilityId, level));
}

float MentalTrainingController::GetLevelBonus(std::int32_t abilityId, std::int32_t level) {
    // The table holds fractions, so 0.05 becomes 5 percent.
    return Storage::GetGrid<FighterAbilityLevelsGSI>()->GetLevelBonus(abilityId, level) * 100;
}

// Needs a date that hasn't expired, a fighter level that is high enough and at least one held
// level above 0. After a reset all held levels are 0, so the result is false until one of them is
// raised again.
bool MentalTrainingController::IsFighterHasMentalTrainingReset(std::int64_t fighterId, std::uint8_t fighterLevel,
                                                               std::optional<std::int32_t> resetDate) {
    if (!resetDate || ServerDateTime::TimeHasExpired(*resetDate)) return false;
    const auto& levels = GetAbilities().levels;
    const auto fighter = levels.find(fighterId);
    return fighter != levels.end() &&
           std::ranges::any_of(fighter->second, [](const auto& ability) { return ability.second > 0; }) &&
           ConfigHelper::Get(ConfigTypes::min_fighter_level_to_show_mental_reset) <= fighterLevel;
}

bool MentalTrainingController::CheckNotification(const FighterInfo& fighter) {
    const std::uint8_t fighterLevel = fighter.Level();
    return std::ranges::any_of(Storage::GetGrid<FighterAbilitiesGSI>()->Keys(), [&](std::int32_t ability) {
        const auto level = GetAbilityLevel(fighter.ID(), ability);
        // Passes over abilities whose level isn't held, and those at their cap, before any price
        // is looked up.
        if (!level || *level >= GetAbilityMaxedCap(fighterLevel, ability, false)) return false;
        const auto cost = GetUpgradeAbilityCost(ability, *level + 1);
        return cost && UserController::UserEconomy().CanBuy(*cost);
    });
}

}
