#include "client/player/CurrencyData.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/CountableItem.h"
#include "shared/messages/Items.h"
#include "texts/Common.h"
#include "texts/Currencies.h"

namespace tolvex {

CurrencyData::CurrencyData(const CountableItemDTO& record) : CurrencyData(record.ConvertToItemIdCount()) {}

CurrencyData::CurrencyData(const CountableItem& item) : CurrencyData(ItemIdCount(item.ItemId, item.Count)) {}

std::string CurrencyData::GetLocalizedFullDescriptionForCurrency(tolvex::CurrencyType itemID, std::int32_t amount,
                                                                 bool showManagerPerkBonus) {
    using namespace ScriptLocalization;
    const std::string number = GlobalizationServiceFormatter::NumberToString(amount);
    using enum tolvex::CurrencyType;
    switch (itemID) {
    case Cash:
        return Game_Common::cash(number);
    case Credits:
        return Game_Common::credits(number);
    case Prestige:
        return Screens_Common::prestige(number);
    case Keys:
        return Game_Common::CountableItem_GoldenKey(number);
    case TournamentTicket:
        return showManagerPerkBonus ? Game_Common::FightClubTicketWithPerkBonus(number)
                                    : Game_Common::FightClubTicket(number);
    case QiPoints:
        return Game_Common::CountableItem_FocusPoints(number);
    case VipPoints:
        return Game_Common::CountableItem_VIPPoints(number);
    case DisciplineRerollTokens:
        return Game_Common::CountableItem_RerollTokens(number);
    case DisciplineCommonKnowledgeScrolls:
        return showManagerPerkBonus
                   ? Game_Common::KnowledgeScrollsWithPerkBonus(number, Currencies_Name::_1028.Text())
                   : Game_Common::CountableItem_KnowledgeScrolls(number);
    case DisciplineLegendaryKnowledgeScrolls:
        return Game_Common::CountableItem_LegendaryScrolls(number);
    case ChampionshipTicket:
        return Game_Common::CountableItem_ChampionshipTickets(number);
    case GladiatorSerum:
        return Game_Common::GladiatorSerum(number);
    case Stamina:
        return Game_Common::CountableItem_Stamina(number);
    default:
        return {};
    }
}

}
