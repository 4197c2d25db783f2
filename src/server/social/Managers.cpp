/*
 * Answers questions about a manager that have different sources for players and server-made
 * managers. Player data comes through tx.PlayerOf, which the code here calls only once IsMadeUp is
 * ruled out.
 */
#include "server/social/Managers.h"

#include "server/foundation/GameServer.h"
#include "server/foundation/Transaction.h"
#include "server/people/Career.h"
#include "server/player/Wallet.h"
#include "server/social/ManagerScore.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/tables/VipLevelGSI.h"

#include <algorithm>

namespace tolvex::server {

std::int32_t Managers::LastSeen(const Transaction& tx, const Manager& manager) {
    if (tx.Server().Online().Has(manager.Id)) return tx.Now();
    // The career gives a time derived from the seed, but the saved time can be later, for example
    // after joining a team.
    return manager.IsMadeUp ? std::max(Career::LastSeen(manager.Seed, tx.Now()), manager.LastSeen) : manager.LastSeen;
}

std::int32_t Managers::VipBadge(Transaction& tx, const Manager& manager) {
    if (!manager.ShowVipStatus || manager.IsMadeUp) return 0;
    return Storage::GetGrid<VipLevelGSI>()->GetVipLevel(
        Wallet::Count(tx.PlayerOf(manager.Id), CurrencyType::VipPoints));
}

int Managers::CountFighters(Transaction& tx, std::int64_t manager) {
    auto row = tx.GetDatabase().Query("SELECT COUNT(*) FROM fighters WHERE UserId = ? AND Role = ?", manager,
                                      FighterRole::User);
    return row.Next() ? static_cast<int>(row.Number(0)) : 0;
}

std::int32_t Managers::ChangeTrophies(Transaction& tx, std::int64_t manager, std::int32_t change) {
    if (!tx.Read<Manager>(manager)->IsMadeUp) return ManagerScore::Tell(tx.PlayerOf(manager));
    Manager& profile = *tx.Change<Manager>(manager);
    // With 20 trophies and a change of -50, this becomes -20, so the caller learns what was really
    // taken.
    change = std::max(change, -profile.Trophies);
    profile.Trophies += change;
    return change;
}

}
