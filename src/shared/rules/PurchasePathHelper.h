#pragma once

#include "shared/data/ItemIdCount.h"
#include "shared/enums/PurchasePathNodeType.h"

#include <optional>
#include <string_view>
#include <vector>

namespace tolvex {

// Some packs can be claimed in parts along a path: small shares are free or need an advertisement, and a purchase gives
// the rest. The server pays what these functions return, and the client shows it.
class PurchasePathHelper {
public:
    struct Node {
        std::int32_t NodeId = 0; // position among the path's rows, from 1
        std::int32_t Index = 0;
        PurchasePathNodeType Type{};
        CurrencyType Currency = CurrencyType::None;
        float Share = 0; // fraction of the pack's amount of this currency

        bool IsPurchase() const { return Type == PurchasePathNodeType::Purchase; }
    };
    using Nodes = std::vector<Node>;

    // "hlgp2_otp_screen1_2" and "hlgp2_otp_screen1_2_x3" belong to path 2.
    static std::optional<std::int32_t> GetPathIdFromProductId(std::string_view productId);

    // In path order. Uses the product's own rows, or else those of any product on the path.
    static Nodes GetNodes(std::int32_t pathId, std::string_view productId);
    // The part of the pack's contents that a node gives. Each share is rounded separately.
    static ItemIdCounts BuildReward(const Node& node, const ItemIdCounts& contents, const Nodes& path);
};

}
