/*
 * Decides which account a login opens and which accounts belong to the same player, based on the
 * `worlds` table. `HomeOf` looks up one account and `AccountsOf` builds on it to collect the
 * player's accounts; the other functions start from these two. `Enter` and `GiveUp` add or change
 * rows through `Settle`, and `Leave` deletes one. The handler at the end lists the worlds with the
 * player's manager in each.
 */
#include "server/foundation/Worlds.h"

#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "shared/tables/WorldGroupGSI.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <map>

namespace tolvex::server {

namespace {

struct World {
    std::int64_t id;
    std::string name;
};
// The ids are stored in the database. The first world is the one for accounts without a row, and
// also the recommended one.
const std::array worlds{World{1, "Local"}, World{2, "Harbour"}};

struct Home {
    std::int64_t player; // the player's first account
    std::int64_t world;
};

Home HomeOf(Store& store, std::int64_t account) {
    auto row = store.GetDatabase().Query("SELECT Player, World FROM worlds WHERE Account = ?", account);
    // An account without a row is its player's first account and lies in the first world.
    return row.Next() ? Home{row.Number(0), row.Number(1)} : Home{account, worlds.front().id};
}

// The player's accounts by world.
std::map<std::int64_t, std::int64_t> AccountsOf(Store& store, std::int64_t account) {
    const std::int64_t player = HomeOf(store, account).player;
    // The first account may have no row, so it is entered separately. If account 9 has a row with
    // player 5 and world 2, and 5 has none, both accounts give {1: 5, 2: 9}.
    std::map<std::int64_t, std::int64_t> accounts{{HomeOf(store, player).world, player}};
    for (auto rows = store.GetDatabase().Query("SELECT World, Account FROM worlds WHERE Player = ?", player);
         rows.Next();)
        accounts[rows.Number(0)] = rows.Number(1);
    return accounts;
}

void Settle(Store& store, std::int64_t account, const Home& home) {
    store.GetDatabase().Run("INSERT OR REPLACE INTO worlds VALUES (?, ?, ?)", account, home.player, home.world);
}

}

const std::string& Worlds::NameOf(Store& store, std::int64_t account) {
    return std::ranges::find(worlds, HomeOf(store, account).world, &World::id)->name;
}

bool Worlds::IsFirst(Store& store, std::int64_t account) {
    return HomeOf(store, account).player == account;
}

std::int64_t Worlds::Beside(Store& store, std::int64_t other, std::int64_t account) {
    const auto accounts = AccountsOf(store, account);
    const auto there = accounts.find(HomeOf(store, other).world);
    return there == accounts.end() ? account : there->second;
}

// If account 5 lies in world 1 and its player also has account 9 in world 2, this is true for any
// other player with an account in world 2.
bool Worlds::MeetElsewhere(Store& store, std::int64_t account, std::int64_t other) {
    const auto others = AccountsOf(store, other);
    return HomeOf(store, account).player != HomeOf(store, other).player &&
           std::ranges::any_of(AccountsOf(store, account),
                               [&](const auto& own) { return own.second != account && others.contains(own.first); });
}

std::int64_t Worlds::Enter(Store& store, const AuthData& login, std::int32_t now) {
    const std::string key = login.CacheKey();
    store.ForgetCapitals(key);
    const auto here = store.FindAccount(key);
    const auto* const wanted = std::ranges::find(worlds, login.World, &World::name);
    // A known login that names no existing world stays where it is. A new one goes to the first
    // world.
    if (here && wanted == worlds.end()) return *here;
    const std::int64_t world = wanted == worlds.end() ? worlds.front().id : wanted->id;
    if (here) {
        const auto accounts = AccountsOf(store, *here);
        const auto there = accounts.find(world);
        if (there != accounts.end()) {
            // The login now leads to this account, so the next login without a world returns here.
            if (there->second != *here) store.LinkLogin(key, there->second);
            return there->second;
        }
    }
    const std::int64_t account = store.AddAccount(key, now);
    // A new player in the first world needs no row, as `HomeOf` assumes just that. An additional
    // account needs one to name its player.
    if (here || world != worlds.front().id)
        Settle(store, account, {here ? HomeOf(store, *here).player : account, world});
    return account;
}

std::vector<std::int64_t> Worlds::GiveUp(Store& store, std::int64_t from, std::int64_t to) {
    const std::int64_t player = HomeOf(store, to).player;
    if (HomeOf(store, from).player == player) return {};
    const auto left = AccountsOf(store, from);
    // Logins of all the player's accounts count, not just those of `from`: if any is left, nothing
    // moves.
    std::vector<KeptLogin> logins;
    for (const auto& [world, account] : left)
        std::ranges::copy(store.LoginsOf(account), std::back_inserter(logins));
    if (!logins.empty()) {
        // Somebody may still play on these devices. Or they have signed out, and nobody could open the other gym again.
        if (left.size() > 1 && std::ranges::all_of(logins, &KeptLogin::DependsOnDevice))
            throw Refusal(CustomErrorCode::LinkDeviceFailed);
        return {};
    }
    // If `from` has accounts in worlds 1 and 2 and the other player only in 1, the account in
    // world 2 changes its player. The one in world 1 is returned as lost and keeps its row.
    const auto taken = AccountsOf(store, to);
    std::vector<std::int64_t> lost;
    for (const auto& [world, account] : left)
        if (taken.contains(world))
            lost.push_back(account);
        else
            Settle(store, account, {player, world});
    return lost;
}

void Worlds::Leave(Store& store, std::int64_t account) {
    // With accounts in other worlds, the row and the logins stay, so the player can still get to
    // them.
    if (AccountsOf(store, account).size() > 1) return;
    store.ForgetLogins(account);
    store.GetDatabase().Run("DELETE FROM worlds WHERE Account = ?", account);
}

static const Handles getWorlds(Operations::GetWorldsOp, [](Player& player, const GetWorldsRequest&,
                                                           GetWorldsResponse& response) {
    const auto accounts = AccountsOf(player.Server().GetStore(), player.Id());
    response.Worlds.Emplace();
    for (const World& world : worlds) {
        auto shown = std::make_shared<WorldDTO>();
        shown->WorldId = world.id;
        shown->WorldGroup = Storage::GetGrid<WorldGroupGSI>()->WorldToWorldGroup(world.id);
        shown->Name = world.name;
        // Compares addresses, so the loop has to take the worlds by reference.
        shown->Recommended = &world == &worlds.front();
        const auto own = accounts.find(world.id);
        const Manager* const manager = own == accounts.end() ? nullptr : player.Tx.Read<Manager>(own->second);
        if (manager && manager->Gym != 0) { // an account without a gym was deleted
            shown->UserId = manager->Id;
            shown->ManagerName = manager->ManagerName;
            shown->ManagerScore = manager->Trophies;
        }
        response.Worlds.push_back(std::move(shown));
    }
});

}
