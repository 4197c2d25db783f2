/*
 * Rebuilds the lost parts of accounts from those that remain. For a StoreRepair, each known
 * account goes through Repair, which works out the player's gym and then either ends the account
 * or renews its state, gym, profile and wallet where they are empty. Profile and wallet can each
 * restore the other's points and trophies; the gym comes from the gym state, the profile or the
 * number of fighters.
 */
#include "base/core/CustomDate.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Wallet.h"
#include "server/quests/Quests.h"
#include "server/shop/Shop.h"
#include "server/tables/Manager.h"
#include "server/tables/TeamMember.h"
#include "shared/data/Storage.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/QuestGSI.h"

#include <vector>

namespace tolvex::server {

namespace {

void RenewProfile(Player& player) {
    Manager& manager = player.Profile();
    const auto names = NameGuru::SuggestNames();
    manager.ManagerName = names.manager;
    manager.GymName = names.gym;
    manager.Gym = player.Get<GymState>().Current;
    manager.Points = Wallet::Count(player, CurrencyType::Prestige);
    manager.Trophies = Wallet::Count(player, CurrencyType::Trophies);
    const std::int64_t start = player.Get<AccountState>().OnboardingCompletedTicks;
    // Without a completed tutorial, the account counts as created now.
    manager.Created = start == 0 ? player.Tx.Now() : CustomDate::ToCustomDate({start, DateTimeKind::Utc});
    if (const auto* member = player.Tx.ReadFirst<TeamMember>("WHERE UserId = ? AND Level <> ?", player.Id(),
                                                             TeamMembershipLevel::Pending))
        manager.TeamId = member->TeamId;
}

// The smallest gym with room for this many fighters, for players whose own one is unknown.
std::uint8_t GymFor(std::size_t fighters) {
    std::uint8_t found = 0;
    std::size_t room = 0;
    // Relies on rows that go from small to large. With room for 4, 8 and 12, 6 fighters take the
    // first gym, then the second, and stay there. If none is large enough, the largest remains;
    // without fighters, it is the first.
    for (const auto& [gym, row] : Storage::GetGrid<GymTypeGSI>()->Values())
        if (const std::size_t places = row->GymTierGRSI()->MaxRoster; room < fighters ? places > room : found == 0) {
            found = gym;
            room = places;
        }
    return found;
}

void RenewGym(Player& player, std::uint8_t home) {
    auto& gym = player.Get<GymState>();
    gym.Current = home;
    gym.Owned = {1};
    // Gyms between the first and the current one aren't restored: home 4 gives {1, 4}.
    if (gym.Current != 1) gym.Owned.push_back(gym.Current);
    Gyms::Furnish(player, SIZE_MAX, {1, 2});
}

void RenewWallet(Player& player) {
    // A copy, so that the gifts below can't alter the counts to restore.
    const Manager before = player.Profile();
    Wallet::GiveFirst(player, player.Get<AccountState>().Cohorts);
    const auto give = [&](CurrencyType item, std::int32_t count) {
        // With 500 in the profile and 100 in the wallet, 400 are given. A surplus stays.
        if (const std::int32_t missing = count - Wallet::Count(player, item); missing > 0)
            Wallet::Give(player, {{item, missing}});
    };
    give(CurrencyType::Prestige, before.Points);
    give(CurrencyType::Trophies, before.Trophies);
}

// Unlocks what the player has earned or bought, and ends the tutorial.
void RenewState(Player& player) {
    player.Get<AccountState>().OnboardingCompletedTicks = player.Server().Now().Ticks;
    player.Get<AccountState>().ClientData = {255};
    // Has to precede both loops, because it replaces the list that they add to.
    Accounts::UnlockFirst(player);
    for (const auto& [quest, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (!row->Unlocks.empty() && Quests::IsRewarded(player, quest))
            for (const std::int32_t feature : row->Unlocks)
                Features::Unlock(player, feature);
    const auto products = Shop::Products(player);
    for (const PurchaseHistoryDTO& bought : Shop::History(player))
        if (const auto product = products->Get(bought.IapId))
            for (const std::int32_t feature : product->UnlocksContents)
                Features::Unlock(player, feature);
}

void Repair(Player& player) {
    const auto& gym = player.Get<GymState>();
    const bool hasProfile = player.Profile().Gym != 0;
    // A lost record has gym 0, so the larger number is the one that is known.
    const std::uint8_t known = std::max(gym.Current, player.Profile().Gym);
    const std::size_t fighters = Roster::All(player).size();
    const bool hasPlayed = fighters > 0 || player.Get<AccountState>().OnboardingCompletedTicks != 0;
    const std::uint8_t home = known != 0 || !hasPlayed ? known : GymFor(fighters);
    // In their first gym, players have lost little, and the tutorial needs all of it.
    const bool isBeginner = home <= 1 && player.Get<AccountState>().OnboardingCompletedTicks == 0;
    // Gym 0 means that nothing shows the player has ever played. A beginner who lacks only the
    // profile or the wallet is still repaired below.
    if (home == 0 || (isBeginner && (gym.Owned.empty() || player.Get<AccountState>().Unlocks.empty())))
        return Accounts::End(player);
    // The order counts: RenewProfile reads the end of the tutorial and the gym that the first two
    // steps set, and RenewWallet reads the points and trophies of the profile.
    if (player.Get<AccountState>().Unlocks.empty()) RenewState(player);
    if (gym.Owned.empty()) RenewGym(player, home);
    if (!hasProfile) RenewProfile(player);
    if (player.Get<WalletState>().Items.empty()) RenewWallet(player);
}

}

static const Adds<StoreRepair, Transaction> accounts([](Transaction& tx, StoreRepair&) {
    // UNION gives each account once. The ids are collected first, so that the query has ended
    // before repairs change or delete anything.
    std::vector<std::int64_t> players;
    for (auto rows = tx.GetDatabase().Query("SELECT account FROM logins UNION"
                                            " SELECT account FROM parts WHERE account <> 0");
         rows.Next();)
        players.push_back(rows.Number(0));
    for (const std::int64_t id : players)
        Repair(tx.PlayerOf(id));
});

}
