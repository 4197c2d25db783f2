/*
 * Draws, equips, upgrades, rerolls and recycles the player's cards. Each of these sends a request
 * through CardOrder, which reports success after the player's state was updated, so callbacks can
 * read the new cards from the collection. Equipping has a second half: a slot change reaches
 * HandleSlotChanged through a hook, which corrects the fighter stored in the cards and raises the
 * event for equipped cards. Another part watches the scroll currencies and stores whether the
 * player should be notified. Pending rerolls are read from the collection and not kept here.
 */
#include "client/disciplines/DisciplinesController.h"

#include "base/core/Process.h"
#include "client/disciplines/CardOrder.h"
#include "client/fighters/FighterHooks.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/DisciplineCooldownGSI.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/DisciplineFighterLeveGSI.h"
#include "texts/Disciplines.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

struct DisciplineEvents {
    Event<> equippedChanged;
};

UserDisciplines& Collection() {
    return UserController::UserDisciplines();
}

// Costs depend only on whether the draw is legendary. The result is never null, so callers use the
// row without a test.
RowPointer<DisciplineCostsGRSI> CostsOf(const DisciplineDrawOption& option) {
    const auto row = Storage::GetGrid<DisciplineCostsGSI>()->Of(
        option.IsLegendary() ? DisciplineRarity::Legendary : DisciplineRarity::Common, 1);
    if (!row) throw InvalidOperationError("No card can be drawn.");
    return row;
}

void PullDiscipline(const DisciplineDrawOption& option, const Delegate<const UserDisciplines::Cards&>& drawn) {
    DisciplinePullRequest request;
    const DisciplineRarity rarity = option.IsLegendary() ? DisciplineRarity::Legendary : DisciplineRarity::Common;
    request.Rarity = static_cast<std::int16_t>(rarity);
    request.Pull10 = option.UsesDiscountedPrice;
    // No callback is passed for the result, so `drawn` runs only after a successful draw; the
    // caller isn't told of a failure.
    CardOrder(Operations::DisciplinePullOp, request, {}, [drawn, rarity](const DisciplinePullResponse& response) {
        if (response.LegendaryPullsCount)
            UserController::UserBonuses().LegendaryPullsCount = *response.LegendaryPullsCount;
        UserDisciplines::Cards cards;
        // Hands out the cards held by the collection instead of those in the response. Ids that
        // the collection lacks are left out.
        for (const auto& card : response.NewDisciplinesDto)
            if (const auto held = Collection().GetDiscipline(card->Id)) cards.push_back(held);
        drawn(cards);
        VekAnalytics::SendDisciplineEvent("Pull", rarity);
    });
}

void OfferScrolls(const DisciplineDrawOption& option, const Delegate<>& bought) {
    // A function instead of a number, because scrolls can arrive while the question is open. With
    // 10 needed and 7 held it prices 3; after 2 more arrive, only 1.
    const auto price = [option] { return DisciplinesController::PriceOfMissingScrolls(option); };
    const auto buy = [option, price, bought] {
        const std::int32_t missing = DisciplinesController::MissingScrolls(option);
        if (missing <= 0) return bought(); // they came while the question was open
        if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(price())) return;
        BuyDisciplineCommonKnowledgeScrollsRequest request;
        request.CommonKnowledgeScrollsCount = missing;
        request.Pull10 = option.UsesDiscountedPrice;
        CardOrder(Operations::BuyDisciplineCommonKnowledgeScrollsOp, request, {}, [missing, bought](const auto&) {
            VekAnalytics::SendDisciplineEvent("BuyScrolls", DisciplineRarity::Common);
            PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                         ReceivedReward{{{CurrencyType::DisciplineCommonKnowledgeScrolls, missing}}},
                                         bought);
        });
    };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_GachaScreen::BuyCommonScrolls,
                                                          {&PopupSystem::Instance(), buy}, {}, price);
}

void Assign(std::int64_t cardId, std::int32_t slot, std::int64_t fighterId, const Delegate<bool>& done) {
    DisciplineAssignRequest request;
    request.FighterId = fighterId;
    // Slots travel as one byte, so the number has to lie between 0 and 255; 256 would become 0.
    request.Slot = static_cast<std::uint8_t>(slot);
    request.DisciplineId = cardId;
    CardOrder(Operations::DisciplineAssignOp, request, done);
}

// A card stays with its last fighter until it is released explicitly.
void HandleSlotChanged(const FighterDisciplineSlot* before, const FighterDisciplineSlot& now) {
    if (!UserController::HasUserData()) return;
    // The card is released only if it still names the fighter who lost it. Say card 7 moves from
    // fighter 1 to fighter 2, whose slot is handled first: the card then names fighter 2, and
    // emptying the slot of fighter 1 must not erase that.
    if (const auto left = before ? Collection().GetDiscipline(before->DisciplineId) : nullptr)
        if (left->FighterID == before->FighterId) left->FighterID.reset();
    // Comes after the release, so a card that is in the slot before and after the change keeps its
    // fighter.
    if (const auto worn = Collection().GetDiscipline(now.DisciplineId)) worn->FighterID = now.FighterId;
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::UnassignedDisciplineSlot);
    DisciplinesController::OnEquippedDisciplinesChanged()();
}

bool HasScrollsToRead() {
    const UserEconomy& economy = UserController::UserEconomy();
    return economy.DisciplineCommonKnowledgeScrolls().Count >=
               ConfigHelper::Get(ConfigTypes::CommonDisciplineScrolls_RedDotCheck) ||
           economy.DisciplineLegendaryKnowledgeScrolls().Count > 0;
}

// After a visit to the scroll screen, the player is notified again only about new scrolls.
struct NewScrolls : Trackable {
    void Follow() {
        const Delegate<std::int64_t> hear{this, &NewScrolls::Handle};
        UserEconomy& economy = UserController::UserEconomy();
        for (const CurrencyType scroll :
             {CurrencyType::DisciplineCommonKnowledgeScrolls, CurrencyType::DisciplineLegendaryKnowledgeScrolls}) {
            // This can run for more than one login in a process. Removing the old subscription
            // first keeps Handle from running twice for each change.
            economy.UnsubscribeToCurrencyNotifier(scroll, hear);
            economy.SubscribeToCurrencyNotifier(scroll, hear);
        }
    }
    void Handle(std::int64_t) {
        UserPlayerPrefs::SetInt(Constant::PlayerPref::PlayerHasAnyDisciplineScrollRedDot, HasScrollsToRead() ? 1 : 0);
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::AnyDisciplineScrollPoints);
    }
};

TAKE_PART(LoginBatchReceived, FeatureStage::Player,
          [](const LoginBatchResponse&) { Process::Get<NewScrolls>().Follow(); });

const RedDotRule scrolls(NotificationTypes::AnyDisciplineScrollPoints, [] {
    // User data is tested first, since the other conditions read the player's unlocks and scrolls.
    return UserController::HasUserData() && UserController::UserUnlocks().IsUnlocked(Unlocks::Disciplines) &&
           DisciplinesController::ShouldShowRedDotOnGacha();
});

}

FILL_HOOK(FighterDisciplineChanged, &HandleSlotChanged);

Event<>& DisciplinesController::OnEquippedDisciplinesChanged() {
    return Process::Get<DisciplineEvents>().equippedChanged;
}

ItemIdCounts DisciplinesController::GetScrollCostForDraw(const DisciplineDrawOption& option) {
    return ItemIdCountArrayExt::MultiplyBy(CostsOf(option)->PullCost, static_cast<float>(option.Amount));
}

// Counts one common scroll per card: 10 cards with 7 scrolls lack 3, and with 12 scrolls none.
std::int32_t DisciplinesController::MissingScrolls(const DisciplineDrawOption& option) {
    const std::int32_t held = UserController::UserEconomy().DisciplineCommonKnowledgeScrolls().Count;
    return std::max(option.Amount - held, 0);
}

ItemIdCounts DisciplinesController::PriceOfMissingScrolls(const DisciplineDrawOption& option) {
    // The row is that of a single random draw, whatever the option is. A discounted option keeps
    // its own unit price even for a few scrolls: at 90 credits each, 3 missing ones cost 270.
    const auto costs = CostsOf(DisciplineDrawOption::DrawOneRandom());
    return ItemIdCountArrayExt::MultiplyBy(option.UsesDiscountedPrice ? costs->PullCost10TimesCredit
                                                                      : costs->PullCostCredit,
                                           static_cast<float>(MissingScrolls(option)));
}

std::int32_t DisciplinesController::MaxLegendaryPulls() {
    return ConfigHelper::GetInt(ConfigTypes::discipline_legendary_pulls_to_boost);
}

ItemIdCounts DisciplinesController::GetBoostStatCost() {
    return {{CurrencyType::BoostToken, 1}};
}

// Slots count from 0, so slot 2 needs a row with at least 3 slots. The first such row wins, which
// gives the lowest level as long as the rows are ordered by level. Without such a row the result
// is 0.
std::int32_t DisciplinesController::GetRequiredLevelToUnlockDisciplineSlot(std::int32_t slot) {
    const auto row = Storage::GetGrid<DisciplineFighterLeveGSI>()->First(
        [&](const DisciplineFighterLevelGRSI& one) { return one.DisciplineSlotCount > slot; });
    return row ? row->FighterLevel : 0;
}

// Owning a fighter isn't enough: one of them has to reach the level of the first slot. Without a
// gym the answer is no.
bool DisciplinesController::UserHasAtLeastOneFighter() {
    const Gym* const gym = Gym::Current();
    const std::int32_t level = GetRequiredLevelToUnlockDisciplineSlot(0);
    return gym &&
           std::ranges::any_of(gym->OwnedFighters(), [&](const auto& fighter) { return fighter->Level() >= level; });
}

bool DisciplinesController::ShouldShowRedDotOnGacha() {
    // A flag that was never stored counts as 1, so scrolls are announced until something writes 0.
    return HasScrollsToRead() &&
           UserPlayerPrefs::GetInt(Constant::PlayerPref::PlayerHasAnyDisciplineScrollRedDot, 1) == 1;
}

void DisciplinesController::TryToPullDiscipline(const DisciplineDrawOption& option, const Delegate<const Cards&>& drawn,
                                                const Delegate<>& bought) {
    // Enough scrolls lead straight to the draw. Otherwise nothing is drawn: a lack of legendary
    // scrolls only shows a message, and for common ones `bought` tells the caller that the missing
    // scrolls are there, so that it can try again.
    if (UserController::UserEconomy().CanBuy(GetScrollCostForDraw(option))) return PullDiscipline(option, drawn);
    if (option.IsLegendary())
        PopupSystem::Instance().ShowMessagePopup(Screens_GachaScreen::NoLegendaryScrolls);
    else
        OfferScrolls(option, bought);
}

void DisciplinesController::EquipDiscipline(std::int64_t cardId, std::int32_t slot, std::int64_t fighterId,
                                            const Delegate<bool>& done) {
    Assign(cardId, slot, fighterId, done);
}

void DisciplinesController::UnequipDiscipline(std::int32_t slot, std::int64_t fighterId, const Delegate<bool>& done) {
    // Card id 0 empties the slot.
    Assign(0, slot, fighterId, done);
}

FighterPointer DisciplinesController::WearerOf(const UserDiscipline& card) {
    const Gym* const gym = Gym::Current();
    return gym && card.FighterID ? gym->GetFighter(*card.FighterID) : nullptr;
}

std::int32_t DisciplinesController::GetEquippedDisciplineCooldownSeconds(const UserDiscipline& card) {
    const FighterPointer wearer = WearerOf(card);
    // The table's value is multiplied by 60 to get seconds, so 5 becomes 300. A card that nobody
    // wears gives 0.
    return wearer ? 60 * Storage::GetGrid<DisciplineCooldownGSI>()->GetDisciplineCooldown(card.Rarity, wearer->Level())
                  : 0;
}

void DisciplinesController::UpgradeDiscipline(std::int64_t cardId, const Delegate<bool>& done) {
    CardOrder(Operations::DisciplineUpgradeOp, {.DisciplineId = cardId}, done);
}

void DisciplinesController::BoostStat(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done) {
    DisciplineStatBoostRequest request;
    request.DisciplineId = cardId;
    request.StatId = statId;
    CardOrder(Operations::DisciplineStatBoostOp, request, done);
}

void DisciplinesController::LockDisciplineFromMassRecycling(const UserDiscipline& card, const Delegate<bool>& done) {
    // Sends the opposite of the card's present state, so one method both locks and unlocks.
    CardOrder(Operations::LockUnlockDisciplineOp, {.DisciplineId = card.Id, .Locked = !card.MassRecycleLocked}, done);
}

void DisciplinesController::RecycleDisciplines(const std::vector<std::int64_t>& cardIds, const Delegate<bool>& done) {
    DisciplineRecycleRequest request;
    request.DisciplineIds = cardIds;
    // The ids are copied into the callback, because the caller's vector may be gone when the
    // answer comes.
    CardOrder(Operations::DisciplineRecycleOp, request, done, [cardIds](const DisciplineRecycleResponse& response) {
        // Has to come before the removal, as the rarity is read from the cards.
        for (const std::int64_t id : cardIds)
            if (const auto card = Collection().GetDiscipline(id))
                VekAnalytics::SendDisciplineEvent("Recycle", card->Rarity);
        Collection().RemoveDisciplines(cardIds);
        PopupSystem::Instance().Show(
            Popups::GenericRewardPopup,
            ReceivedReward{.items = CountableItemDTO::ToItemIdCountArray(response.DismantlingValue),
                           .closesByItself = true});
    });
}

void DisciplinesController::RerollDiscipline(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done) {
    DisciplineRerollRequest request;
    request.DisciplineId = cardId;
    request.StatId = statId;
    CardOrder(Operations::DisciplineRerollOp, request, done);
}

void DisciplinesController::RerollKeepDiscipline(std::int64_t keepId, std::int64_t discardId,
                                                 const Delegate<bool>& done) {
    DisciplineKeepRequest request;
    request.KeepDisciplineId = keepId;
    request.DiscardDisciplineId = discardId;
    CardOrder(Operations::DisciplineKeepOp, request, done);
}

// Finds the stat that the offers replace: the first whose level has a different stat in each
// offer. If the card has A at level 1 and B at level 5, and the offers have A and C, and A and D,
// the result is B. An offer without that level rules it out. The pointer leads into the card's own
// stats, so it must not outlive them.
const DisciplineStat* DisciplinesController::RerollChoice::OldStat() const {
    for (const auto& [level, stat] : card->DisciplineStats)
        if (std::ranges::all_of(offers, [&](const DisciplinePointer& offer) {
                const auto offered = offer->DisciplineStats.find(level);
                return offered != offer->DisciplineStats.end() &&
                       offered->second.DisciplineStatId != stat.DisciplineStatId;
            }))
            return &stat;
    return nullptr;
}

std::optional<DisciplinesController::RerollChoice>
DisciplinesController::GetRerollChoice(std::optional<std::int64_t> cardId) {
    RerollChoice choice{.offers = Collection().GetAllRerollDisciplines()};
    // Without an id, the first offer decides which card the choice is about.
    if (!cardId && !choice.offers.empty()) cardId = choice.offers.front()->DeleteId;
    std::erase_if(choice.offers, [&](const DisciplinePointer& offer) { return offer->DeleteId != cardId; });
    choice.card = Collection().GetDiscipline(cardId);
    // A choice without offers must not get out: OldStat would return the card's first stat, since
    // a test of all offers succeeds when there are none.
    return choice.card && !choice.offers.empty() ? std::optional(std::move(choice)) : std::nullopt;
}

bool DisciplinesController::IsWaitingForChoice(const UserDiscipline& card) {
    return GetRerollChoice(card.Id).has_value();
}

}
