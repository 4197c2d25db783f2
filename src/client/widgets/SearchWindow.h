#pragma once

#include "base/ui/ListRow.h"
#include "client/language/SearchEngine.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
class ListView;
class TextInput;
}

// The text of a search result, and the value that identifies it.
struct UISearchResultData {
    std::string text;
    std::string value;
};

// The entries that a search window searches, and the callback for the chosen one:
//   PopupSystem::Instance().Show(Popups::SearchWindow,
//       SearchWindowSetup{.engine = regions, .processSearchResult = …, .onResultSelected = …});
struct SearchWindowSetup {
    std::shared_ptr<SearchEngine> engine;
    // Return nothing to skip a result.
    std::function<std::optional<UISearchResultData>(const ISearchResultData&)> processSearchResult;
    Delegate<const std::string&> onResultSelected;
    std::string existingQuery;
};

class SearchResultElement : public ui::RowOf<UISearchResultData> {
public:
    DESCRIBED(SearchResultElement)

protected:
    void Fill(const UISearchResultData& result) override;

private:
    Ref<ui::Label> label;
};

// Finds an entry in a very long list by typing.
class SearchWindow : public PopupOf<SearchWindowSetup> {
public:
    void Created() override;
    void Refresh() override;
    void Hidden() override;

    DESCRIBED(SearchWindow)

private:
    void PerformSearch();
    void OnSearchSuccess();
    void SelectElement(ui::ListRow& row);

    Ref<ui::TextInput> searchInput;
    Ref<ui::ListView> results;
    std::shared_ptr<SearchEngine> engine; // set only while the window is open
};

}
