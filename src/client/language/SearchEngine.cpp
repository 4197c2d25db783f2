/*
 * Passes a search to the data source and turns its callbacks into events; without a source,
 * `searchFailed` is raised before PerformSearch returns, and the old results stay.
 */
#include "client/language/SearchEngine.h"

#include "base/core/Log.h"

namespace tolvex {

void SearchEngine::PerformSearch(const SearchRequest& request) {
    if (!dataSource) {
        Log::e("Failed to retrieve data from search as there is no data source");
        searchFailed();
        return;
    }
    dataSource->PerformSearch(request, {this, &SearchEngine::OnSearchSuccessful},
                              {this, &SearchEngine::OnSearchFailed});
}

void SearchEngine::OnSearchSuccessful(const std::shared_ptr<const SearchResultDataSet>& found) {
    results = found;
    resultsUpdated();
}

}
