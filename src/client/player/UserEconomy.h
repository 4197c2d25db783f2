/*
 * Keeps the player's item counts in one map keyed by item id and answers from it what the player
 * owns and can pay. The named getters turn a CurrencyType into an id and end in the same lookup,
 * so a currency is simply an item whose id equals its enum value. Price checks accept a single
 * item, a list or currency data, and come in a plain form and in forms that also show a popup. A
 * second map holds an event for each currency, which hands subscribers the count from before a
 * change.
 */
#pragma once

#include "base/core/Event.h"
#include "client/foundation/MessageHub.h"
#include "client/player/CountableItem.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CurrencyType.h"
#include "shared/enums/ItemType.h"

#include <map>
#include <span>

namespace tolvex {

// Declared only, since this header uses them just in references and spans. A source file that
// builds a price or an item list must include the full definitions itself.
struct CountableItemDTO;
class CurrencyData;
class CurrencyDataCollection;

// The player's counted items. Each count is the last one that the server sent; an item that the server never named
// counts 0.
class UserEconomy : public Trackable {
public:
    UserEconomy();
    // Nothing changes here after this call.
    void Clear();

    // Returned by value, so the caller gets a result of its own and not a reference into the map.
    CountableItem GetCurrencyItem(std::int16_t id) const;
    // The cast relies on the enum value being the item's id and fitting in 16 bits; a larger value
    // would wrap and read another item.
    CountableItem GetCurrencyItem(CurrencyType currency) const {
        return GetCurrencyItem(static_cast<std::int16_t>(currency));
    }
    // An item that regenerates.
    RegeneratingItem GetRegeneratingItem(std::int16_t id) const;
    // The items of one type that the server has named, sorted by id.
    std::vector<CountableItem> Items(ItemType type) const;
    // Chosen by item type, not by the enum values that the getters below use. A currency that the
    // server never named is absent from this list, whereas its getter still answers with count 0.
    std::vector<CountableItem> Currencies() const { return Items(ItemType::Currency); }
    ItemIdCounts GetUserCurrencies() const;
    // Pairs the id asked for with its count, so an item with id 7 that the server never named
    // gives {7, 0}.
    ItemIdCount GetCurrencyAsItemIDCount(std::int16_t id) const { return {id, GetCurrencyItem(id).Count}; }

    // Some getters don't share the name of their enum value: Gold reads Cash, Tokens reads Credits
    // and Points reads Trophies. Follow the enum value, not the getter's name, when tracing a
    // count.
    CountableItem Gold() const { return GetCurrencyItem(CurrencyType::Cash); }
    CountableItem Tokens() const { return GetCurrencyItem(CurrencyType::Credits); }
    CountableItem Prestige() const { return GetCurrencyItem(CurrencyType::Prestige); }
    CountableItem Members() const { return GetCurrencyItem(CurrencyType::Members); }
    CountableItem Points() const { return GetCurrencyItem(CurrencyType::Trophies); }
    CountableItem Keys() const { return GetCurrencyItem(CurrencyType::Keys); }
    CountableItem StarCoins() const { return GetCurrencyItem(CurrencyType::StarCoins); }
    // Reads TournamentTicket, a different item from the OfficialTournamentTicket that
    // OfficialTournamentTickets reads below.
    CountableItem FightClubTickets() const { return GetCurrencyItem(CurrencyType::TournamentTicket); }
    // Whether `more` tickets would exceed the usual maximum. Players keep the surplus, but are asked first.
    bool CheckIfMaxFightClubTickets(std::int32_t more) const;
    CountableItem DailyObjectivePoints() const { return GetCurrencyItem(CurrencyType::DailyObjectivePoints); }
    CountableItem OfficialTournamentTickets() const { return GetCurrencyItem(CurrencyType::OfficialTournamentTicket); }
    CountableItem QiPoints() const { return GetCurrencyItem(CurrencyType::QiPoints); }
    CountableItem VIPPoints() const { return GetCurrencyItem(CurrencyType::VipPoints); }
    CountableItem CommonTalentPoints() const { return GetCurrencyItem(CurrencyType::CommonTalentPoints); }
    CountableItem RareTalentPoints() const { return GetCurrencyItem(CurrencyType::RareTalentPoints); }
    CountableItem EpicTalentPoints() const { return GetCurrencyItem(CurrencyType::EpicTalentPoints); }
    CountableItem LegendaryTalentPoints() const { return GetCurrencyItem(CurrencyType::LegendaryTalentPoints); }
    CountableItem CommonDisciplinePoints() const { return GetCurrencyItem(CurrencyType::CommonDisciplinePoints); }
    CountableItem EpicDisciplinePoints() const { return GetCurrencyItem(CurrencyType::EpicDisciplinePoints); }
    CountableItem LegendaryDisciplinePoints() const { return GetCurrencyItem(CurrencyType::LegendaryDisciplinePoints); }
    CountableItem DisciplineRerollTokens() const { return GetCurrencyItem(CurrencyType::DisciplineRerollTokens); }
    CountableItem DisciplineCommonKnowledgeScrolls() const {
        return GetCurrencyItem(CurrencyType::DisciplineCommonKnowledgeScrolls);
    }
    CountableItem DisciplineLegendaryKnowledgeScrolls() const {
        return GetCurrencyItem(CurrencyType::DisciplineLegendaryKnowledgeScrolls);
    }
    CountableItem ChampionshipTicket() const { return GetCurrencyItem(CurrencyType::ChampionshipTicket); }
    CountableItem FlyWeightTicket() const { return GetCurrencyItem(CurrencyType::FlyWeightTicket); }
    CountableItem BantamWeightTicket() const { return GetCurrencyItem(CurrencyType::BantamWeightTicket); }
    CountableItem FeatherWeightTicket() const { return GetCurrencyItem(CurrencyType::FeatherWeightTicket); }
    CountableItem LightWeightTicket() const { return GetCurrencyItem(CurrencyType::LightWeightTicket); }
    CountableItem WelterWeightTicket() const { return GetCurrencyItem(CurrencyType::WelterWeightTicket); }
    CountableItem MiddleWeightTicket() const { return GetCurrencyItem(CurrencyType::MiddleWeightTicket); }
    CountableItem LightHeavyWeightTicket() const { return GetCurrencyItem(CurrencyType::LightHeavyWeightTicket); }
    CountableItem HeavyWeightTicket() const { return GetCurrencyItem(CurrencyType::HeavyWeightTicket); }
    CountableItem TeamChallengeCoins() const { return GetCurrencyItem(CurrencyType::TeamChallengeCoin); }
    // Gives the plain CountableItem, like the getters above; the RegeneratingItem form of the same
    // id comes from GetRegeneratingItem.
    CountableItem StaminaItems() const { return GetCurrencyItem(CurrencyType::Stamina); }

    // The span is only a view, so the caller's items must stay alive until the call returns.
    void UpdateCountableItem(std::span<const CountableItemDTO> items);

    // Whether the player can pay the whole price.
    bool CanBuy(const ItemIdCount& price) const;
    bool CanBuy(const CurrencyData& price) const;
    bool CanBuy(std::span<const ItemIdCount> price) const;
    bool CanBuy(const CurrencyDataCollection& price) const;
    // The same, but also tells the player what is missing.
    bool CheckIfCanBuyWithPopup(const ItemIdCounts& price) const;
    // Wraps the price in a list of one, so a single item goes through the same check and popup as
    // a list.
    bool CheckIfCanBuyWithPopup(const ItemIdCount& price) const { return CheckIfCanBuyWithPopup(ItemIdCounts{price}); }
    bool CheckIfCanBuyWithPopup(const CurrencyData& price) const;
    // The same, but also offers the shop, and a gift for watching an advertisement if there is one.
    bool CanBuyCheckWithPopupSuggestingShopScreen(const ItemIdCounts& price) const;

    // Subscribers get the old count, and can read the new one here.
    void SubscribeToCurrencyNotifier(CurrencyType currencyType, const Delegate<std::int64_t>& subscriber);
    void UnsubscribeToCurrencyNotifier(CurrencyType currencyType, const Delegate<std::int64_t>& subscriber);
    // The new count must be stored before this is called, because subscribers receive only the old
    // one and read the new one from this object. When a count goes from 100 to 70, they get 100
    // and read 70.
    void TriggerCurrencyNotifier(CurrencyType currencyType, std::int64_t oldCurrencyValue) const;

private:
    // A std::map iterates by ascending id, the order in which Items returns its results. Every
    // item is stored in the regenerating form, whichever getter reads it.
    std::map<std::int16_t, RegeneratingItem> items;
    // Kept apart from the counts and keyed by the enum, so a currency can have subscribers before
    // the server has named it.
    std::map<CurrencyType, Event<std::int64_t>> currenciesSubscriptions;
    MessageHub::Token subscription;
};

}
