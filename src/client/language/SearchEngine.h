#pragma once

#include "base/core/Event.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// A search result; each source has its own class.
class ISearchResultData {
public:
    virtual ~ISearchResultData() = default;
};

struct SearchResultDataRow {
    int id = 0;
    std::shared_ptr<const ISearchResultData> data;
};

struct SearchResultDataSet {
    std::vector<SearchResultDataRow> dataRows;
    int firstId = 0;
    int lastId = 0;
    std::optional<int> totalValues;
    std::optional<std::string> query;
    std::map<std::string, std::string> filters;
};

// Fields that are left out don't narrow the search.
struct SearchRequest {
    struct Window {
        int firstId;
        int lastId;
    };
    std::optional<Window> window;
    std::string query;
    std::map<std::string, std::string> filters;
};

class ISearchProcessor {
public:
    using OnSuccess = Delegate<const std::shared_ptr<const SearchResultDataSet>&>;

    virtual ~ISearchProcessor() = default;
    virtual void PerformSearch(const SearchRequest& request, const OnSuccess& onSuccess, const Delegate<>& onFail) = 0;
};

// Sends searches to its source and keeps the last page received.
class SearchEngine : public Trackable {
public:
    std::shared_ptr<ISearchProcessor> dataSource;
    Event<> resultsUpdated;
    Event<> searchFailed;

    // Null until a search succeeds; a failed search keeps the old results.
    const std::shared_ptr<const SearchResultDataSet>& Results() const { return results; }
    void PerformSearch(const SearchRequest& request = {});

private:
    void OnSearchSuccessful(const std::shared_ptr<const SearchResultDataSet>& found);
    void OnSearchFailed() { searchFailed(); }

    std::shared_ptr<const SearchResultDataSet> results;
};

}
