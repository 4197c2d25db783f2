#pragma once

#include "server/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/TempDealTriggerEvent.h"
#include "shared/messages/Shop.h"
#include "shared/tables/IapGSI.h"

#include <memory>
#include <string_view>
#include <vector>

namespace tolvex::server {

namespace Shop {

// As this player's cohorts see them.
std::shared_ptr<IapGSI> Products(Player& player);
std::vector<PurchaseHistoryDTO> History(Player& player);
bool IsInTest(Player& player, std::string_view test);

// Refuses what he may not have now: it is not on sale, used up, or nobody has offered it to him.
void CheckSale(Player& player, std::int32_t iapId);
// With cash and prestige grown by how far he has come.
ItemIdCounts ContentsOf(Player& player, const IapGRSI& product);
// What a pack still holds for who buys it now, if others have a path to it piece by piece: the rest of it.
ItemIdCounts TakeRestOf(Player& player, const IapGRSI& product);

// Something has happened after which a deal may be offered to him for a while.
void OfferDeal(Player& player, TempDealTriggerEvent event);
// He could not pay with this once more what he has just paid.
void OfferMoreOf(Player& player, CurrencyType item);
// For a reason of its own.
void OpenDeal(Player& player, std::int32_t iapId, std::int32_t until);
bool IsDealOpen(Player& player, std::int32_t iapId);
void EndDeal(Player& player, std::int32_t iapId); // he has bought it

}

}
