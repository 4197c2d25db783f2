// Packs that some players can also get step by step, and what is left of them for buyers.
#include "server/foundation/Operations.h"
#include "server/player/Account.h"
#include "server/player/Advertising.h"
#include "server/player/Wallet.h"
#include "server/shop/Shop.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/PurchasePathHelper.h"
#include "shared/rules/UserAdsEcpmHelper.h"

#include <algorithm>

namespace tolvex::server {

// The nodes that the player has, by path.
struct PurchasePathsState {
    OrderedMap<std::int32_t, std::vector<std::int32_t>> Claimed;
    // Nodes whose reward came with the bought pack. The client claims them again.
    OrderedMap<std::int32_t, std::vector<std::int32_t>> Bought;
    DESCRIBED(PurchasePathsState)
};

DESCRIBE(PurchasePathsState) {
    FIELDS(Claimed, Bought);
}

namespace {

constexpr std::string_view test = "ab_key_pack_breakdown_test";

bool HasNode(const std::vector<std::int32_t>& ids, std::int32_t id) {
    return std::ranges::find(ids, id) != ids.end();
}

// The pack for a path.
RowPointer<IapGRSI> PackOf(Player& player, std::int32_t path) {
    for (const auto& [id, row] : Shop::Products(player)->Values())
        if (row->Type == IapType::OTP && PurchasePathHelper::GetPathIdFromProductId(row->ProductId) == path) return row;
    return nullptr;
}

// Some steps require an advertisement, but only for players who have never paid and whose advertisements earn little.
// For others they are free.
bool PaysByWatching(Player& player) {
    const auto products = Storage::GetGrid<IapGSI>();
    const bool hasPaid = std::ranges::any_of(Shop::History(player), [&](const PurchaseHistoryDTO& purchase) {
        const auto row = products->Get(purchase.IapId);
        return !row || row->ReferencePriceUSD > Decimal();
    });
    return UserAdsEcpmHelper::IsInAdMonTrackGroup(hasPaid, player.Get<AdvertisingState>().Ecpms);
}

void GetStatus(Player& player, const GetPurchasePathStatusRequest&, GetPurchasePathStatusResponse& response) {
    response.ClaimedNodes.Emplace();
    for (const auto& [path, nodes] : player.Get<PurchasePathsState>().Claimed)
        response.ClaimedNodes[path] = nodes;
}

void Claim(Player& player, const ClaimPurchasePathNodeRequest& request, ClaimPurchasePathNodeResponse& response) {
    auto& state = player.Get<PurchasePathsState>();
    const auto pack = PackOf(player, request.PathId);
    const auto path =
        pack ? PurchasePathHelper::GetNodes(request.PathId, pack->ProductId) : PurchasePathHelper::Nodes();
    const auto node = std::ranges::find(path, request.NodeId, &PurchasePathHelper::Node::NodeId);
    if (!player.Get<AccountState>().IsInTest(test) || node == path.end())
        throw Refusal(CustomErrorCode::ClaimPurchasePathNodeFailed);
    const ItemIdCounts reward = PurchasePathHelper::BuildReward(*node, Shop::ContentsOf(player, *pack), path);

    // Nodes that came with the pack are confirmed again, but not given twice.
    auto& bought = state.Bought[request.PathId];
    if (std::erase(bought, request.NodeId) > 0) {
        response.CountableItems = CountableItemDTO::FromItemIdCountArray(reward);
        return;
    }
    auto& claimed = state.Claimed[request.PathId];
    const bool isNext =
        std::all_of(path.begin(), node, [&](const auto& earlier) { return HasNode(claimed, earlier.NodeId); });
    if (HasNode(claimed, request.NodeId)) throw Refusal(CustomErrorCode::ItemAlreadyClaimed);
    if (!isNext || node->IsPurchase()) throw Refusal(CustomErrorCode::ClaimPurchasePathNodeFailed);
    if (node->Type == PurchasePathNodeType::Ad && PaysByWatching(player))
        Advertising::Redeem(player, VideoAd::PurchasePath, CustomErrorCode::ClaimPurchasePathNodeFailed);
    claimed.push_back(request.NodeId);
    response.CountableItems = Wallet::Reward(player, reward);
}

const Handles getPathStatus(Operations::GetPurchasePathStatusOp, &GetStatus);
const Handles claimPathNode(Operations::ClaimPurchasePathNodeOp, &Claim);

}

ItemIdCounts Shop::TakeRestOf(Player& player, const IapGRSI& product) {
    const ItemIdCounts contents = ContentsOf(player, product);
    const auto pathId = PurchasePathHelper::GetPathIdFromProductId(product.ProductId);
    if (product.Type != IapType::OTP || !pathId) return contents;
    const auto path = PurchasePathHelper::GetNodes(*pathId, product.ProductId);
    auto& state = player.Get<PurchasePathsState>();
    if (!player.Get<AccountState>().IsInTest(test)) {
        // The player has every step of the pack, even if they join the test later.
        for (const auto& step : path)
            state.Claimed[*pathId].push_back(step.NodeId);
        return contents;
    }
    const auto node = std::ranges::find_if(path, &PurchasePathHelper::Node::IsPurchase);
    if (node == path.end()) return contents;
    state.Claimed[*pathId].push_back(node->NodeId);
    state.Bought[*pathId].push_back(node->NodeId);
    return PurchasePathHelper::BuildReward(*node, contents, path);
}

}
