/*
 * Keeps the manager perks by joining rows of the static table with the player's records from the
 * server. When the controllers are initialized, GetManagerPerks builds the list, subscribes to the
 * coin balance and asks for the levels. Answers to that request and to a purchase both end in
 * UpdateCurrentPerks, which replaces the records and informs the listeners. The list must be built
 * before records arrive, because a record without a matching entry isn't kept. Other features get
 * the levels through the CurrentManagerPerkLevels hook.
 */
#include "client/player/ManagerPerksController.h"

#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "client/device/assets/AssetEntry.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserEconomy.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"
#include "shared/tables/ManagerPerksTiersGSI.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

TAKE_PART(InitializeControllers, FeatureStage::Player, [] { ManagerPerksController::Instance().GetManagerPerks(); });
// The prices and the training time in GameLookups.cpp get their levels here.
FILL_HOOK(CurrentManagerPerkLevels, [] { return ManagerPerksController::Instance().GetPerksLevels(); });

bool ManagerPerkData::ValueIsPercentage() const {
    return WrappedGrsi()->ModifierType == ModifierType::Multiply ||
           WrappedGrsi()->ModifierType == ModifierType::Division;
}

bool ManagerPerkData::IsReduction() const {
    return WrappedGrsi()->ModifierType == ModifierType::Division ||
           WrappedGrsi()->ModifierType == ModifierType::Subtraction;
}

float ManagerPerkData::GetTotalBonusValue() const {
    return Storage::GetGrid<ManagerPerksLevelsPriceGSI>()->GetLevelBonus(GrsiId(), Level());
}

// The top level has no next row to read, so the bonus is 0 there.
float ManagerPerkData::GetUpgradedTotalBonusValue() const {
    return IsAtTop() ? 0 : Storage::GetGrid<ManagerPerksLevelsPriceGSI>()->GetLevelBonus(GrsiId(), Level() + 1);
}

// A cost is stored with the level that it leads to: going from 2 to 3 reads level 3. At the top
// the result is a single entry with an amount of 0, not an empty list, so callers can still show a
// price.
ItemIdCounts ManagerPerkData::GetPerkUpgradeCost() const {
    if (IsAtTop()) return {{CurrencyType::TeamChallengeCoin, 0}};
    return Storage::GetGrid<ManagerPerksLevelsPriceGSI>()->GetLevelUpgradeCost(GrsiId(), Level() + 1);
}

ManagerPerksController& ManagerPerksController::Instance() {
    return Session::Get<ManagerPerksController>();
}

void ManagerPerksController::GetManagerPerks() {
    // This can run again, so the list starts empty. Pointers from GetPerkData become invalid here.
    perks.clear();
    for (const auto& [id, row] : Storage::GetGrid<ManagerPerksGSI>()->Values())
        if (row->Show) perks.emplace_back(id, row);
    // Each upgrade costs coins, also one on another device.
    const Delegate<std::int64_t> hear{this, &ManagerPerksController::LoadLevels};
    // Removing the same delegate first keeps a repeated call from subscribing twice, which would
    // send the request twice for each change.
    UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::TeamChallengeCoin, hear);
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::TeamChallengeCoin, hear);
    LoadLevels({});
}

// The amount isn't used; its change is just the signal to ask again. If the request fails, the
// known levels stay.
void ManagerPerksController::LoadLevels(std::int64_t) {
    GetManagerPerksRequest request;
    request.ManagerId = UserController::CurrentUserData().UserId;
    const auto received = [this](const GetManagerPerksResponse& response) {
        UpdateCurrentPerks(response.ManagerPerks);
    };
    Ask(Operations::GetManagerPerksOp, request, {.answered = {this, received}, .failure = Failure::IsSilent});
}

void ManagerPerksController::AddOrUpdateManagerPerk(ManagerPerks perk) {
    AddorUpgradeManagerPerkRequest request;
    request.StoragePerkId = static_cast<std::int32_t>(perk);
    request.ManagerId = UserController::CurrentUserData().UserId;
    // The callbacks outlive this method, so they share a holder on the heap. The answer puts the
    // record in it, and the settled callback passes it on as a list of one.
    const auto bought = std::make_shared<Record<ManagerPerkDTO>>();
    Ask(Operations::AddorUpgradeManagerPerkOp, request,
        {.answered = {bought, [bought](const auto& response) { *bought = response.Perk; }},
         .settled = {this, [this, bought] { UpdateCurrentPerks(std::span(bought.get(), 1)); }},
         .failed = {this, [this](std::int16_t) { OnPerksUpdated(); }}});
}

// Perks without a record in the list keep their level. A record of a perk that isn't shown is
// skipped, though ManagerPerkChanged is still raised for it. During that event later records
// aren't applied yet; OnPerksUpdated comes once, after all of them.
void ManagerPerksController::UpdateCurrentPerks(std::span<const Record<ManagerPerkDTO>> records) {
    for (const auto& record : records) {
        const auto perk = std::ranges::find(perks, record->PerkId, &ManagerPerkData::GrsiId);
        if (perk != perks.end()) perk->Update(record);
        ManagerPerkChanged(static_cast<ManagerPerks>(record->PerkId));
    }
    OnPerksUpdated();
}

// Null for a perk that isn't shown or before the list is built. The pointer leads into the list,
// so don't keep it.
const ManagerPerkData* ManagerPerksController::GetPerkData(ManagerPerks perk) const {
    const auto found = std::ranges::find(perks, static_cast<std::int32_t>(perk), &ManagerPerkData::GrsiId);
    return found == perks.end() ? nullptr : &*found;
}

PerkLevels ManagerPerksController::GetPerksLevels() const {
    PerkLevels levels;
    for (const ManagerPerkData& perk : perks)
        levels[static_cast<ManagerPerks>(perk.GrsiId())] = perk.Level();
    return levels;
}

// Each level counts as one point: perks at levels 2 and 3 in the same tier give 5.
std::int32_t ManagerPerksController::GetTotalPerkPointsInTier(std::int32_t tier) const {
    std::int32_t points = 0;
    for (const ManagerPerkData& perk : perks)
        if (perk.Tier() == tier) points += perk.Level();
    return points;
}

std::int32_t ManagerPerksController::PointsToUnlockPerkTier(std::int32_t tier) {
    return Storage::GetGrid<ManagerPerksTiersGSI>()->getUnlockPointsForTier(tier);
}

std::string ManagerPerksController::GetStringForManagerPerkBonusChance(CurrencyType currency,
                                                                       std::int32_t bonus) const {
    // Without the perk, or at level 0, there is no bonus chance and the text is empty.
    const auto text = [&](ManagerPerks perk, double count) {
        const ManagerPerkData* const owned = GetPerkData(perk);
        if (!owned || owned->Level() == 0) return std::string();
        return Game_Common::ManagerPerkBonusChance(
            GlobalizationServiceFormatter::PercentToString(owned->GetTotalBonusValue()),
            Game_Common::UnitIncrease(GlobalizationServiceFormatter::NumberToString(count)));
    };
    // Tickets and scrolls take their extra amount from the configuration and ignore `bonus`; the
    // other currencies here show `bonus` itself.
    switch (currency) {
    case CurrencyType::TournamentTicket:
        return text(ManagerPerks::perk_FightClubRegular, ConfigHelper::Get(ConfigTypes::perk_bonus_FCticket_count));
    case CurrencyType::CommonDisciplinePoints:
    case CurrencyType::EpicDisciplinePoints:
    case CurrencyType::LegendaryDisciplinePoints:
        return text(ManagerPerks::perk_OptimizedSalvage, bonus);
    case CurrencyType::DisciplineRerollTokens:
        return text(ManagerPerks::perk_Perfectionist, bonus);
    case CurrencyType::DisciplineCommonKnowledgeScrolls:
        return text(ManagerPerks::perk_Bookworm, ConfigHelper::Get(ConfigTypes::perk_bonus_scroll_count));
    default:
        return {};
    }
}

std::string ManagerPerksController::GetBonusChances(const ItemIdCounts& bonuses) const {
    std::vector<std::string> lines;
    for (const ItemIdCount& bonus : bonuses) {
        const std::string chance = GetStringForManagerPerkBonusChance(bonus.CurrencyType(), bonus.Count);
        // A currency without a bonus chance gets no line, so the whole text can be empty.
        if (!chance.empty())
            lines.push_back(Texts::Get("Currencies/Name/" + std::to_string(bonus.ItemId)) + " · " + chance);
    }
    return Text::Join(lines, "\n");
}

}
