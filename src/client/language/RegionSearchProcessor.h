#pragma once

#include "base/core/Culture.h"
#include "client/language/SearchEngine.h"

namespace tolvex {

struct RegionSearchData : ISearchResultData {
    explicit RegionSearchData(const Culture& culture) : cultureInfo(&culture) {}
    const Culture* cultureInfo;
};

// Finds regions by their native names. It responds at once and ignores filters.
class RegionSearchProcessor : public ISearchProcessor {
public:
    RegionSearchProcessor();

    void PerformSearch(const SearchRequest& request, const OnSuccess& onSuccess, const Delegate<>& onFail) override;

private:
    std::vector<std::shared_ptr<const RegionSearchData>> regions;
};

}
