/*
 * Splits the contents of a shop pack over the nodes of a purchase path. GetNodes picks the table
 * rows of the path, sorts them and turns them into nodes with a currency and a share, and
 * BuildReward then computes what one node gives. A free node gives its share of one currency, or a
 * small default part if it names none. The purchase node gives what the configured shares leave,
 * so BuildReward needs the whole path and not just the node. The functions keep no state; the rows
 * come from the static data on each call.
 */
#include "shared/rules/PurchasePathHelper.h"

#include "base/core/Text.h"
#include "shared/data/Storage.h"
#include "shared/tables/PurchasePathNodeGSI.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>

namespace tolvex {

namespace {

constexpr float DefaultFreeShare = 0.04F;

using Rows = std::vector<RowPointer<PurchasePathNodeGRSI>>;

// An id that is blank after trimming matches nothing, so rows without a product aren't selected by
// a blank product id.
bool MatchesProductId(std::string_view a, std::string_view b) {
    return !Text::Trim(a).empty() && Text::EqualsIgnoringCase(Text::Trim(a), Text::Trim(b));
}

template<class F>
Rows RowsThat(F isWanted) {
    Rows rows;
    for (const auto& [key, row] : Storage::GetGrid<PurchasePathNodeGSI>()->Values())
        if (isWanted(*row)) rows.push_back(row);
    return rows;
}

Rows SelectPathRows(std::int32_t pathId, std::string_view productId) {
    // Rows of the product itself win. Only if there are none does the path number decide, and then
    // rows of several products can be selected together. An id without a path number yields
    // nullopt, which equals no pathId.
    Rows rows = RowsThat([&](const auto& row) { return MatchesProductId(row.IapProductID, productId); });
    if (rows.empty())
        rows = RowsThat(
            [&](const auto& row) { return PurchasePathHelper::GetPathIdFromProductId(row.IapProductID) == pathId; });
    // Rows without an index come last.
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->Index > 0 ? row->Index : INT32_MAX; });
    return rows;
}

// 25 and 0.25 both mean a quarter.
float NormalizeImportedShare(float share) {
    // The limit belongs to the percent side: 1 becomes 0.01, not the whole amount, while 0.99
    // stays 99 percent.
    return share >= 1 ? share / 100 : share;
}

std::int32_t ScaleAmount(std::int32_t amount, float share) {
    // A positive amount never shrinks to nothing: 10 * 0.04 is 0.4, which rounds to 0 and is
    // raised to 1. Only amounts below 1 give 0.
    if (amount < 1) return 0;
    return std::max(1, static_cast<std::int32_t>(std::round(static_cast<float>(amount) * share)));
}

// Adds up all entries of the currency before scaling, so that rounding happens once and not for
// each entry. A pack without this currency gives a count of 0.
ItemIdCount PercentOf(const ItemIdCounts& contents, CurrencyType currency, float share) {
    std::int32_t sum = 0;
    for (const ItemIdCount& item : contents)
        if (item.CurrencyType() == currency) sum += item.Count;
    return {currency, ScaleAmount(sum, share)};
}

// Tries cash, then credits, then the first item with a positive count, and gives 4 percent of just
// that one. A pack with 500 cash and 100 credits gives 20 cash and no credits.
ItemIdCounts FallbackFreeReward(const ItemIdCounts& contents) {
    for (const CurrencyType currency : {CurrencyType::Cash, CurrencyType::Credits})
        if (const ItemIdCount part = PercentOf(contents, currency, DefaultFreeShare); part.Count > 0) return {part};
    for (const ItemIdCount& item : contents)
        if (item.Count > 0) return {{item.ItemId, ScaleAmount(item.Count, DefaultFreeShare)}};
    return {};
}

ItemIdCounts BuildPurchaseRemainderRewards(const ItemIdCounts& contents, const PurchasePathHelper::Nodes& path) {
    // The shares of all free nodes, added up by currency. With cash nodes of 0.1 and 0.15, the
    // purchase keeps 0.75, so 1000 cash becomes 750. A currency that is absent here is given in
    // full.
    std::map<CurrencyType, float> given;
    for (const auto& node : path)
        if (!node.IsPurchase() && node.Currency != CurrencyType::None && node.Share > 0)
            given[node.Currency] += node.Share;
    ItemIdCounts rest;
    for (const ItemIdCount& item : contents) {
        const auto share = given.find(item.CurrencyType());
        // Shares that add up to more than 1 must not produce a negative factor.
        const float left = share == given.end() ? 1 : std::max(0.0F, 1 - share->second);
        if (const std::int32_t count = ScaleAmount(item.Count, left); count > 0) rest.emplace_back(item.ItemId, count);
    }
    std::ranges::stable_sort(rest, {}, [](const ItemIdCount& item) {
        return item.CurrencyType() == CurrencyType::Cash ? 0 : item.CurrencyType() == CurrencyType::Credits ? 1 : 2;
    });
    return rest;
}

}

std::optional<std::int32_t> PurchasePathHelper::GetPathIdFromProductId(std::string_view productId) {
    constexpr std::string_view beginning = "hlgp2_otp_screen1_";
    for (std::size_t at = productId.find(beginning); at != std::string_view::npos;
         at = productId.find(beginning, at + 1)) {
        const std::string_view digits = productId.substr(at + beginning.size());
        // The check also rejects a minus sign, which from_chars would accept. The search then goes
        // on, since the beginning may occur again later in the id.
        if (digits.empty() || digits.front() < '0' || digits.front() > '9') continue;
        std::int32_t path = 0;
        const auto read = std::from_chars(digits.data(), digits.data() + digits.size(), path);
        // Reading stops at the first character that isn't a digit, so "2_x3" gives 2. A number too
        // large for 32 bits gives nullopt.
        return read.ec == std::errc() ? std::optional(path) : std::nullopt;
    }
    return std::nullopt;
}

PurchasePathHelper::Nodes PurchasePathHelper::GetNodes(std::int32_t pathId, std::string_view productId) {
    Nodes nodes;
    for (const auto& row : SelectPathRows(pathId, productId)) {
        // Counted before the final sort, so NodeId follows the order of SelectPathRows even where
        // Index moves a node.
        const auto place = static_cast<std::int32_t>(nodes.size()) + 1;
        Node& node =
            nodes.emplace_back(Node{.NodeId = place, .Index = row->Index > 0 ? row->Index : place, .Type = row->Type});
        // Purchase nodes keep no currency and a share of 0, because BuildReward derives their part
        // from the other nodes.
        if (node.IsPurchase()) continue;
        node.Currency = row->RewardsCurrency();
        node.Share = NormalizeImportedShare(row->RewardsPercentage);
    }
    std::ranges::stable_sort(nodes, {}, &Node::Index);
    return nodes;
}

ItemIdCounts PurchasePathHelper::BuildReward(const Node& node, const ItemIdCounts& contents, const Nodes& path) {
    if (node.IsPurchase()) return BuildPurchaseRemainderRewards(contents, path);
    if (contents.empty()) return {};
    // For a share of 0.25, a pack with 2000 cash gives 500.
    if (node.Currency != CurrencyType::None && node.Share > 0) return {PercentOf(contents, node.Currency, node.Share)};
    return FallbackFreeReward(contents);
}

}
