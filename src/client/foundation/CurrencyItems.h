#pragma once

#include "shared/messages/Items.h"

#include <span>

// Amounts in prices, rewards and inventories. Only the first entry of a currency counts, so sum the amounts when
// joining lists.
namespace tolvex::CurrencyItems {

std::int32_t CurrencyTypeAmount(std::span<const ItemIdCount> items, CurrencyType currency);
std::int32_t CurrencyTypeAmount(std::span<const CountableItemDTO> items, CurrencyType currency);

template<class Items>
std::int32_t Cash(const Items& items) {
    return CurrencyTypeAmount(items, CurrencyType::Cash);
}
template<class Items>
std::int32_t Credits(const Items& items) {
    return CurrencyTypeAmount(items, CurrencyType::Credits);
}
inline std::int32_t FightClubTickets(std::span<const ItemIdCount> items) {
    return CurrencyTypeAmount(items, CurrencyType::TournamentTicket);
}
inline std::int32_t OfficialTournamentTickets(std::span<const ItemIdCount> items) {
    return CurrencyTypeAmount(items, CurrencyType::OfficialTournamentTicket);
}

}
