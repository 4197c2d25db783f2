#pragma once

#include "shared/data/ItemIdCount.h"
#include "shared/enums/PurchasePathNodeType.h"

#include <optional>
#include <string_view>
#include <vector>

namespace tolvex {

// Some packs can be had piece by piece, along a path: small shares for free or for an advertisement, and the rest for
// whoever buys the pack. The server gives what this says, and the client shows it.
class PurchasePathHelper {
public:
    struct Node {
        std::int32_t NodeId = 0; // its place among the path's rows, from 1
        std::int32_t Index = 0;
        PurchasePathNodeType Type{};
        CurrencyType Currency = CurrencyType::None;
        float Share = 0; // of that currency in the pack

        bool IsPurchase() const { return Type == PurchasePathNodeType::Purchase; }
    };
    using Nodes = std::vector<Node>;

    // "hlgp2_otp_screen1_2" and "hlgp2_otp_screen1_2_x3" lie on path 2.
    static std::optional<std::int32_t> GetPathIdFromProductId(std::string_view productId);

    // In their order along the path. The product's own rows, or else those of any product on its path.
    static Nodes GetNodes(std::int32_t pathId, std::string_view productId);
    // What a node gives of a pack with these contents. Each share is rounded by itself.
    static ItemIdCounts BuildReward(const Node& node, const ItemIdCounts& contents, const Nodes& path);
};

}
