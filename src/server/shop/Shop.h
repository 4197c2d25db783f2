#pragma once

#include "server/foundation/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/TempDealTriggerEvent.h"
#include "shared/messages/Shop.h"
#include "shared/tables/IapGSI.h"

#include <memory>
#include <vector>

namespace tolvex::server {

namespace Shop {

// With the prices and contents for this player's test groups.
std::shared_ptr<IapGSI> Products(Player& player);
std::vector<PurchaseHistoryDTO> History(Player& player);

// Refuses products that are not on sale, used up, not offered to this player, or contain clothes that they own.
void CheckSale(Player& player, std::int32_t iapId);
// Whether a free product is open for the player. New players have to wait for their first one.
bool HasGift(Player& player);
// Whether the player has bought or paid as many as they may have now.
bool IsUsedUp(Player& player, std::int32_t iapId);
// The contents of a product; cash and prestige grow with the player's progress.
ItemIdCounts ContentsOf(Player& player, const IapGRSI& product);
// The contents of a pack that are left for a buyer. In a test, players can get parts of some packs step by step.
ItemIdCounts TakeRestOf(Player& player, const IapGRSI& product);

// Call this after an event that may trigger a limited offer.
void OfferDeal(Player& player, TempDealTriggerEvent event);
// The offer congratulates the player on the new level of a fighter, so call this only after one.
void OfferDealForNewLevel(Player& player);
// Opens a deal without a trigger.
void OpenDeal(Player& player, std::int32_t iapId, std::int32_t until);
bool IsDealOpen(Player& player, std::int32_t iapId);
void EndDeal(Player& player, std::int32_t iapId); // after its purchase

}

}
