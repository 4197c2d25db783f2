#pragma once

#include "base/ui/ListRow.h"
#include "client/language/SearchEngine.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/Screens.h"

namespace tolvex {

namespace ui {
class Label;
class ListView;
class TextInput;
}

// How one thing that was found reads, and what tells its owner which it is.
struct UISearchResultData {
    std::string text;
    std::string value;
};

// What a search window looks for, and who hears what was chosen:
//   PopupSystem::Instance().Show(Popups::SearchWindow, SearchWindowSetup{.engine = regions, .processSearchResult = …, .onResultSelected = …});
struct SearchWindowSetup {
    std::shared_ptr<SearchEngine> engine;
    // None leaves a thing out.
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

// Finds one of very many things by typing.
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
    std::shared_ptr<SearchEngine> engine; // while it is open
};

}
