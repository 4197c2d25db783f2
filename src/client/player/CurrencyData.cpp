/*
 * Turns the various records of an item into a currency amount, and an amount into a localized text
 * such as a price or reward. The constructors all go through ItemIdCount, so the currency type is
 * derived from the item's id in one place. The text is built from the amount alone: a Bonus isn't
 * part of it.
 */
#include "client/player/CurrencyData.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/CountableItem.h"
#include "shared/messages/Items.h"
#include "texts/Common.h"
#include "texts/Currencies.h"

namespace tolvex {

CurrencyData::CurrencyData(const CountableItemDTO& record) : CurrencyData(record.ConvertToItemIdCount()) {}

// Passes no bonus, as a CountableItem has none.
CurrencyData::CurrencyData(const CountableItem& item) : CurrencyData(ItemIdCount(item.ItemId, item.Count)) {}

// The type is written with its namespace because plain CurrencyType means the data member inside
// this class.
std::string CurrencyData::GetLocalizedFullDescriptionForCurrency(tolvex::CurrencyType itemID, std::int32_t amount,
                                                                 bool showManagerPerkBonus) {
    using namespace ScriptLocalization;
    const std::string number = GlobalizationServiceFormatter::NumberToString(amount);
    // Takes the singular for exactly 1, so 0 and negative amounts get the plural. With Credits, 1
    // gives credits_One and 1500 gives credits, both with the formatted number.
    const auto counted = [&](const LocalizedTerm& one, const LocalizedTerm& several) {
        return amount == 1 ? one(number) : several(number);
    };
    using enum tolvex::CurrencyType;
    switch (itemID) {
    case Cash:
        // Cash, prestige and the serum have one text for all amounts.
        return Game_Common::cash(number);
    case Credits:
        return counted(Game_Common::credits_One, Game_Common::credits);
    case Prestige:
        return Screens_Common::prestige(number);
    case Keys:
        return counted(Game_Common::CountableItem_GoldenKey_One, Game_Common::CountableItem_GoldenKey);
    case TournamentTicket:
        // The text with the perk bonus has no singular, so it is used for 1 as well.
        return showManagerPerkBonus ? Game_Common::FightClubTicketWithPerkBonus(number)
                                    : counted(Game_Common::FightClubTicket_One, Game_Common::FightClubTicket);
    case QiPoints:
        return counted(Game_Common::CountableItem_FocusPoints_One, Game_Common::CountableItem_FocusPoints);
    case VipPoints:
        return counted(Game_Common::CountableItem_VIPPoints_One, Game_Common::CountableItem_VIPPoints);
    case DisciplineRerollTokens:
        return counted(Game_Common::CountableItem_RerollTokens_One, Game_Common::CountableItem_RerollTokens);
    case DisciplineCommonKnowledgeScrolls:
        return showManagerPerkBonus ? Game_Common::KnowledgeScrollsWithPerkBonus(number, Currencies_Name::_1028.Text())
                                    : counted(Game_Common::CountableItem_KnowledgeScrolls_One,
                                              Game_Common::CountableItem_KnowledgeScrolls);
    case DisciplineLegendaryKnowledgeScrolls:
        return counted(Game_Common::CountableItem_LegendaryScrolls_One, Game_Common::CountableItem_LegendaryScrolls);
    case ChampionshipTicket:
        return counted(Game_Common::CountableItem_ChampionshipTickets_One,
                       Game_Common::CountableItem_ChampionshipTickets);
    case GladiatorSerum:
        return Game_Common::GladiatorSerum(number);
    case Stamina:
        return counted(Game_Common::CountableItem_Stamina_One, Game_Common::CountableItem_Stamina);
    // A new currency needs its own case, or its description stays empty.
    default:
        return {};
    }
}

}
