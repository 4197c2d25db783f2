// Drawing, upgrading, rerolling, boosting and recycling cards.
#include "server/disciplines/Disciplines.h"
#include "server/events/EventScores.h"
#include "server/fighters/CardSlots.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"
#include "server/shop/Shop.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/DisciplineHelper.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/DisciplineStatGSI.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace tolvex::server {

struct DrawState {
    std::int32_t LegendaryPulls = 0; // since the last boost token
    DESCRIBED(DrawState)
};

DESCRIBE(DrawState) {
    FIELDS(LegendaryPulls);
}

namespace {

using enum DisciplineRarity;

// The size of a tenfold pull and also the most scrolls that one purchase can bring.
constexpr std::int32_t manyCards = 10;

DisciplineRarity RarityOf(const Card& card) {
    return static_cast<DisciplineRarity>(card.Rarity);
}

// Upgrade, Reroll and ValueOf handle a level without a row. Pull and BuyScrolls rely on a row for
// level 1 of Common and Legendary.
RowPointer<DisciplineCostsGRSI> CostsOf(DisciplineRarity rarity, std::int32_t level) {
    return Storage::GetGrid<DisciplineCostsGSI>()->Of(rarity, level);
}

bool IsAtTop(const Card& card) {
    return card.Level >= Disciplines::TopLevel(RarityOf(card));
}

// Draws

// The lever sets the first rarities, the others are random.
DisciplineRarity RarityOfDraw(Player& player, std::size_t number, RandomGenerator& random) {
    const auto& wanted = player.Server().Pulled().draw;
    if (number < wanted.size()) return wanted[number];
    const auto chances = DisciplineHelper::GetDrawChances(Perks::LevelsOf(player));
    // One roll decides between all rarities. With chances of 0.05 for Legendary and 0.2 for Epic,
    // a roll of 0.03 is legendary, 0.15 epic and 0.3 common.
    const double luck = random.NextDouble();
    if (luck < chances.Legendary) return Legendary;
    return luck < chances.Legendary + chances.Epic ? Epic : Common;
}

// With a limit of 10, the tenth pull gives a token and the player is told 0, not 10. The
// comparison also holds if the limit drops below a count already reached.
void CountLegendaryPull(Player& player, DisciplinePullResponse& response) {
    std::int32_t& count = player.Get<DrawState>().LegendaryPulls;
    if (++count >= ConfigHelper::Get(ConfigTypes::discipline_legendary_pulls_to_boost)) {
        count = 0;
        Wallet::Give(player, {{CurrencyType::BoostToken, 1}});
    }
    response.LegendaryPullsCount = count;
    Bonuses::Changed(player).LegendaryPullsCount = count;
}

void Pull(Player& player, const DisciplinePullRequest& request, DisciplinePullResponse& response) {
    Features::Require(player, Unlocks::Disciplines, CustomErrorCode::DisciplinePullFailed);
    const bool isLegendary = request.Rarity == static_cast<std::int16_t>(Legendary);
    // Credits don't pay for a pull directly; BuyScrolls sells the scrolls instead. Ten at once are
    // refused for legendary pulls.
    if (request.PullWithCredit || (isLegendary && request.Pull10)) throw Refusal(CustomErrorCode::DisciplinePullFailed);
    const std::int32_t count = request.Pull10 ? manyCards : 1;
    // A request for any rarity other than Legendary counts as a common pull. Ten cards cost ten
    // times the single price here; the cheaper offer is in BuyScrolls.
    const ItemIdCounts price = CostsOf(isLegendary ? Legendary : Common, 1)->PullCost;
    Wallet::Pay(player, ItemIdCountArrayExt::MultiplyBy(price, static_cast<float>(count)));

    auto& random = CustomRandom::Random();
    response.NewDisciplinesDto.Emplace();
    for (std::int32_t number = 0; number < count; ++number) {
        const DisciplineRarity rarity =
            isLegendary ? Legendary : RarityOfDraw(player, static_cast<std::size_t>(number), random);
        response.NewDisciplinesDto.push_back(
            std::make_shared<DisciplineDTO>(Disciplines::Give(player, Disciplines::Draw(random, rarity))));
    }
    if (isLegendary) CountLegendaryPull(player, response);
    using enum QuestAction;
    // Both quests count cards, so a tenfold pull reports 10 to each.
    Deeds::Report(player, isLegendary ? UseXLegendaryKnowledgeScrolls : UseXCommonKnowledgeScrolls, count);
    Deeds::Report(player, ReadXDisciplineScrolls, count);
}

// Ten scrolls are cheaper, but the player can only buy as many as they lack.
void BuyScrolls(Player& player, const BuyDisciplineCommonKnowledgeScrollsRequest& request,
                BuyDisciplineCommonKnowledgeScrollsResponse&) {
    const std::int32_t count = request.CommonKnowledgeScrollsCount;
    // With 7 scrolls in hand, 3 are missing, so the price for ten applies to 3 at most. With 10 or
    // more in hand the result is 0 or less, and no count passes the check below. The normal price
    // ignores what the player has and allows up to 10.
    const std::int32_t missing = manyCards - Wallet::Count(player, CurrencyType::DisciplineCommonKnowledgeScrolls);
    if (count < 1 || count > (request.Pull10 ? missing : manyCards))
        throw Refusal(CustomErrorCode::BuyDisciplineCommonKnowledgeScrollsFailed);
    const auto costs = CostsOf(Common, 1);
    // Both prices are for one scroll, since either is multiplied by the count.
    Wallet::Pay(player,
                ItemIdCountArrayExt::MultiplyBy(request.Pull10 ? costs->PullCost10TimesCredit : costs->PullCostCredit,
                                                static_cast<float>(count)));
    Wallet::Give(player, {{CurrencyType::DisciplineCommonKnowledgeScrolls, count}});
    EventScores::Report(player, GameEventTaskType::DisciplineScrollPurchasedForCredits, count);
}

// Upgrades

void Upgrade(Player& player, const DisciplineUpgradeRequest& request, DisciplineUpgradeResponse&) {
    constexpr auto problem = CustomErrorCode::DisciplineUpgradeFailed;
    Card& card = Disciplines::Own(player, request.DisciplineId, problem);
    // The row of the current level holds the price of the next one. It is looked up before the
    // level rises, so the deeds below report the price that was paid.
    const auto costs = CostsOf(RarityOf(card), card.Level);
    if (IsAtTop(card) || !costs) throw Refusal(problem);
    Wallet::Pay(player, costs->UpgradeCost);
    ++card.Level;
    Disciplines::Changed(player, card);
    for (const ItemIdCount& points : costs->UpgradeCost) {
        using enum QuestAction;
        const QuestAction deed = card.Rarity == static_cast<std::int32_t>(Common) ? UseXCommonDisciplinePoints
                                 : card.Rarity == static_cast<std::int32_t>(Epic) ? UseXEpicDisciplinePoints
                                                                                  : UseXLegendaryDisciplinePoints;
        Deeds::Report(player, deed, points.Count);
    }
    // Levels rise one by one here, so a card reaches 5 once and triggers the offer only then.
    if (card.Level == 5) Shop::OfferDeal(player, TempDealTriggerEvent::Level5Discipline);
}

// Returns a reference into card.Stats, not a copy: Boost changes the stat through it, and Reroll
// works out its index from the address.
const Record<DisciplineStatDTO>& StatOf(const Card& card, std::int64_t id, CustomErrorCode problem) {
    const auto stat = std::ranges::find(card.Stats, id, &DisciplineStatDTO::Id);
    if (stat == card.Stats.end()) throw Refusal(problem);
    return *stat;
}

void Boost(Player& player, const DisciplineStatBoostRequest& request, DisciplineStatBoostResponse&) {
    constexpr auto problem = CustomErrorCode::DisciplineStatBoostFailed;
    Card& card = Disciplines::Own(player, request.DisciplineId, problem);
    DisciplineStatDTO& stat = *StatOf(card, request.StatId, problem);
    const auto row = Storage::GetGrid<DisciplineStatGSI>()->Get(stat.DisciplineStatId);
    // Only legendary cards at their top level can be boosted. A stat that has reached its maximum
    // is refused before the token is paid.
    if (RarityOf(card) != Legendary || !IsAtTop(card) || !row || stat.Value >= row->LegendaryMax)
        throw Refusal(problem);
    Wallet::Pay(player, {{CurrencyType::BoostToken, 1}});
    // The step is a share of the whole range, not of the current value. With a range from 10 to 20
    // and a modifier of 0.1 it is 1, and a stat of 19.5 stops at 20.
    const double step =
        (row->LegendaryMax - row->LegendaryMin) * ConfigHelper::Get(ConfigTypes::discipline_stat_boost_modifier);
    stat.Value = std::min(row->LegendaryMax, stat.Value + step);
    Disciplines::Changed(player, card);
}

// Rerolls: the player sees three cards that differ from the old one in one stat, and keeps one of the four

std::vector<const Card*> OffersFor(Player& player, std::int64_t cardId) {
    // Offers are stored as cards of the player; their DeleteId names the card that they would
    // replace and tells them from all others.
    std::vector<const Card*> offers = player.Tx.ReadAll<Card>("WHERE UserId = ? ORDER BY Id", player.Id());
    std::erase_if(offers, [&](const Card* card) { return card->DeleteId != cardId; });
    return offers;
}

void Reroll(Player& player, const DisciplineRerollRequest& request, DisciplineRerollResponse& response) {
    constexpr auto problem = CustomErrorCode::DisciplineRerollFailed;
    const Card& card = Disciplines::Own(player, request.DisciplineId, problem);
    const auto costs = CostsOf(RarityOf(card), card.Level);
    if (!IsAtTop(card) || !costs) throw Refusal(problem);
    // The index of the stat, taken from the address that StatOf returned. Each offer is a copy
    // with the same order of stats, so the index fits there too.
    const auto place = &StatOf(card, request.StatId, problem) - card.Stats.data();
    Wallet::Pay(player, costs->RerollCost);

    response.OldDisciplineDto = std::make_shared<DisciplineDTO>(card);
    response.NewDisciplines.Emplace();
    for (const auto& stat : Disciplines::DrawOtherStats(card)) {
        Card offer = card;
        offer.Stats[static_cast<std::size_t>(place)] = stat;
        offer.Temporary = true;
        offer.Store = false; // the old card may have its place there; the offer gets it when the player keeps it
        offer.DeleteId = card.Id;
        response.NewDisciplines.push_back(std::make_shared<DisciplineDTO>(Disciplines::Give(player, std::move(offer))));
    }
    // Other currencies in the price don't count for this quest.
    for (const ItemIdCount& paid : costs->RerollCost)
        if (paid.CurrencyType() == CurrencyType::DisciplineRerollTokens)
            Deeds::Report(player, QuestAction::UseXRerollTokens, paid.Count);
}

void Keep(Player& player, const DisciplineKeepRequest& request, DisciplineKeepResponse&) {
    // The kept card decides the case. Suppose card 5 has the offers 8, 9 and 10. Keeping 9 and
    // discarding 5 makes isNew true, and 5, 8 and 10 go. Keeping 5 and discarding 8 makes it
    // false, and all three offers go. In both cases old is 5.
    const Card* const kept = player.Tx.Read<Card>(request.KeepDisciplineId);
    const bool isNew = kept && kept->DeleteId == request.DiscardDisciplineId;
    const std::int64_t old = isNew ? request.DiscardDisciplineId : request.KeepDisciplineId;
    const auto offers = OffersFor(player, old);
    const bool isOffered = std::ranges::any_of(offers, [&](const Card* offer) {
        return offer->Id == (isNew ? request.KeepDisciplineId : request.DiscardDisciplineId);
    });
    // The kept card can be null or belong to somebody else, so nothing may change before this
    // check. isOffered looks only at the player's own cards.
    if (!kept || kept->UserId != player.Id() || !isOffered) throw Refusal(CustomErrorCode::DisciplineKeepFailed);

    if (isNew) {
        // The new card takes over the state of the old one, which has to be read before the old
        // one is removed. Without its DeleteId, OffersFor no longer finds it as an offer.
        Card& card = *player.Tx.Change<Card>(kept->Id);
        const Card& before = *player.Tx.Read<Card>(old);
        card.Temporary = false;
        card.DeleteId.reset();
        card.Store = before.Store;
        card.Locked = before.Locked;
        card.DormantUntil = before.DormantUntil;
        card.TotalDormant = before.TotalDormant;
        Disciplines::Changed(player, card);
        // A fighter who wore the old card now wears the new one.
        if (FighterDisciplineDTO* const slot = CardSlots::With(player, old)) {
            slot->DisciplineId = card.Id;
            player.Changes.ChangedFighterDisciplines.Emplace().push_back(std::make_shared<FighterDisciplineDTO>(*slot));
        }
        // Comes after the change of the slot, so that no fighter is left wearing a removed card.
        Disciplines::Remove(player, old);
    }
    // Runs in both cases: the offers that weren't chosen disappear, and if the old card stays,
    // that is all of them.
    for (const Card* offer : offers)
        if (offer->Id != request.KeepDisciplineId) Disciplines::Remove(player, offer->Id);
}

// Recycling

ItemIdCounts ValueOf(const Card& card) {
    // A card whose level has no row is worth nothing but can still be recycled.
    const auto costs = CostsOf(RarityOf(card), card.Level);
    return costs ? costs->RecycleRewards : ItemIdCounts();
}

// Extra items that the player's perks find when recycling.
ItemIdCounts LuckWith(Player& player, const Card& card, RandomGenerator& random) {
    ItemIdCounts found;
    const auto levels = Perks::LevelsOf(player);
    // The perk's modifier serves as a chance between 0 and 1, and each call rolls anew, so one
    // card can bring both extras.
    const auto isLucky = [&](ManagerPerks perk) {
        return random.NextDouble() < ManagerPerksHelper::GetPerkLevelModifier(levels, perk);
    };
    if (isLucky(ManagerPerks::perk_Perfectionist)) found.emplace_back(CurrencyType::DisciplineRerollTokens, 1);
    const ItemIdCount all = DisciplineHelper::GetfullDisciplinePointsBonus(card.Rarity, card.Level);
    if (all.Count > 0 && isLucky(ManagerPerks::perk_OptimizedSalvage)) found.push_back(all);
    return found;
}

void Recycle(Player& player, const DisciplineRecycleRequest& request, DisciplineRecycleResponse& response) {
    constexpr auto problem = CustomErrorCode::DisciplineRecycleFailed;
    // The set drops duplicates, so a card named twice is paid only once. The single id counts as
    // absent when it is 0.
    std::set<std::int64_t> ids(request.DisciplineIds.begin(), request.DisciplineIds.end());
    if (request.DisciplineId != 0) ids.insert(request.DisciplineId);
    if (ids.empty()) throw Refusal(problem);
    // Collected in advance so that CardSlots::With is asked only about cards that a fighter wears;
    // its result is dereferenced at once.
    std::set<std::int64_t> worn;
    for (const Fighter* fighter : Roster::All(player))
        for (const auto& slot : fighter->FighterDisciplines)
            worn.insert(slot->DisciplineId);
    ItemIdCounts value, luck;
    for (const Card* card : Disciplines::Own(player, std::vector(ids.begin(), ids.end()), problem)) {
        // One locked card refuses the whole request, and the rewards are given only after the
        // loop.
        if (card->Locked) throw Refusal(problem);
        ItemIdCountArrayExt::AddTo(value, ValueOf(*card));
        ItemIdCountArrayExt::AddTo(luck, LuckWith(player, *card, CustomRandom::Random()));
        const std::int64_t id = card->Id;
        if (worn.contains(id)) CardSlots::Fill(player, *CardSlots::With(player, id), nullptr);
        Disciplines::Remove(player, id);
    }
    response.DismantlingValue = Wallet::Reward(player, value);
    // Luck is rewarded separately so that the response can show it. If the cards brought 40 of an
    // item and luck 15 more, the entry for 40 gets a Bonus of 15; an item that only luck brought
    // becomes an entry of its own.
    for (const auto& more : Wallet::Reward(player, luck)) {
        auto& told = response.DismantlingValue;
        const auto same = std::ranges::find(told, more->BaseItemId, &CountableItemDTO::BaseItemId);
        if (same == told.end())
            told.push_back(more);
        else
            (*same)->Bonus = more->Count;
    }
    Deeds::Report(player, QuestAction::RecycleXDisciplineCards, static_cast<std::int32_t>(ids.size()));
}

void Lock(Player& player, const LockUnlockDisciplineRequest& request, LockUnlockDisciplineResponse&) {
    Card& card = Disciplines::Own(player, request.DisciplineId, CustomErrorCode::LockUnlockDisciplineFailed);
    // If the request has no value, the lock switches to its opposite.
    card.Locked = request.Locked.value_or(!card.Locked);
    Disciplines::Changed(player, card);
}

// Nothing here calls the functions above directly; building these constants ties each one to its
// operation.
const Handles pull(Operations::DisciplinePullOp, &Pull);
const Handles buyScrolls(Operations::BuyDisciplineCommonKnowledgeScrollsOp, &BuyScrolls);
const Handles upgrade(Operations::DisciplineUpgradeOp, &Upgrade);
const Handles boost(Operations::DisciplineStatBoostOp, &Boost);
const Handles reroll(Operations::DisciplineRerollOp, &Reroll);
const Handles keep(Operations::DisciplineKeepOp, &Keep);
const Handles recycle(Operations::DisciplineRecycleOp, &Recycle);
const Handles lock(Operations::LockUnlockDisciplineOp, &Lock);
const Adds<LoginBatchResponse> pulls([](Player& player, LoginBatchResponse& response) {
    response.LegendaryPullsCount = player.Get<DrawState>().LegendaryPulls;
});

}

}
