/*
 * Answers region searches at once from a list built in the constructor, one entry for each culture
 * that can be found. PerformSearch narrows the list to native names that contain the query, unless
 * the query is blank, then fits the asked window into what is left and hands over one page. Row
 * ids are positions in that narrowed list, so the same region can have another id under another
 * query. A window beyond the full list gives an empty page, while a window beyond the matches
 * moves to the nearest one.
 */
#include "client/language/RegionSearchProcessor.h"

#include "base/core/Text.h"

#include <algorithm>

namespace tolvex {

namespace {

using Regions = std::vector<std::shared_ptr<const RegionSearchData>>;
using Window = SearchRequest::Window;

// An empty page: with both ends at -1, the loop in PerformSearch adds no row and the page reports
// -1 for both.
constexpr Window Nowhere{-1, -1};

// Keeps the order of the list and shares its entries, so a match costs a pointer and not a copy of
// the region.
Regions Matching(const Regions& regions, const std::string& query) {
    Regions matches;
    for (const auto& region : regions)
        if (region->cultureInfo->Contains(region->cultureInfo->NativeName(), query)) matches.push_back(region);
    return matches;
}

// For the list of all regions: a window outside of it is empty.
Window HoldInList(Window asked, int count) {
    // Both ends are inclusive. Of 10 regions, 7 to 15 becomes 7 to 9 and -3 to 4 becomes 0 to 4,
    // while 10 to 19 is wholly outside and becomes Nowhere.
    if (asked.lastId < 0 || asked.firstId >= count) return Nowhere;
    const int first = std::clamp(asked.firstId, 0, count - 1);
    return {first, std::clamp(asked.lastId, first, count - 1)};
}

// For the matches of a text: a window outside of them shows the nearest match.
Window HoldInMatches(Window asked, int count) {
    // Has to come before the clamp, whose upper bound would be -1 without a match.
    if (count == 0) return Nowhere;
    const int first = std::clamp(asked.firstId, 0, count - 1);
    // With 3 matches, 10 to 19 becomes 2 to 2, the last match. For -5 to -2 the start is held at
    // 0, which lies after the asked end, so the first match alone is shown.
    return {first, first > asked.lastId ? first : std::min(asked.lastId, count - 1)};
}

}

RegionSearchProcessor::RegionSearchProcessor() {
    // A name without a culture is skipped. An entry holds only a pointer, so the cultures must
    // outlive this object and each page it hands out.
    for (const std::string& name : Culture::AllNames())
        if (const Culture* culture = Culture::Find(name))
            regions.push_back(std::make_shared<const RegionSearchData>(*culture));
}

void RegionSearchProcessor::PerformSearch(const SearchRequest& request, const OnSuccess& onSuccess,
                                          const Delegate<>& onFail) {
    const bool hasQuery = !Text::IsBlank(request.query);
    // A window that ends before it starts fails only for the full list. With a query it goes on to
    // HoldInMatches, which turns it into a single row.
    if (!hasQuery && request.window && request.window->lastId < request.window->firstId) {
        onFail();
        return;
    }
    const Regions found = hasQuery ? Matching(regions, request.query) : regions;
    const int count = static_cast<int>(found.size());

    auto page = std::make_shared<SearchResultDataSet>();
    // Without a window all rows are shown. When nothing is found this is 0 to -1, and the loop
    // below does not run.
    Window shown{0, count - 1};
    if (request.window) shown = hasQuery ? HoldInMatches(*request.window, count) : HoldInList(*request.window, count);
    // Nowhere starts at -1 and ends at -1, so without the max the loop would run once and read
    // before the first entry.
    for (int id = std::max(shown.firstId, 0); id <= shown.lastId; ++id)
        page->dataRows.push_back({id, found[static_cast<std::size_t>(id)]});
    page->firstId = shown.firstId;
    // A page that holds everything ends one past its last row.
    page->lastId = request.window ? shown.lastId : count;
    // Counts the rows of this page, not all the matches: a window of 0 to 9 over 40 matches gives
    // 10.
    page->totalValues = static_cast<int>(page->dataRows.size());
    // The query is passed back only with a page that was asked for without a window.
    if (hasQuery && !request.window) page->query = request.query;
    onSuccess(page);
}

}
