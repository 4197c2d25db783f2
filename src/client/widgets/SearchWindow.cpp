/*
 * Connects a text field, a search engine and a list. Each change of the text starts a search, the
 * engine reports new results through an event, and the list is rebuilt from them. The engine comes
 * from the setup and is held only while the window is open.
 */
#include "client/widgets/SearchWindow.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"

namespace tolvex {

DESCRIBE(SearchResultElement, ui::ListRow) {
    FIELDS(label);
}
DESCRIBE(SearchWindow, PopupPanel) {
    FIELDS(searchInput, results);
}

void SearchResultElement::Fill(const UISearchResultData& result) {
    label->SetText(ui::Markup::Escape(result.text));
}

void SearchWindow::Created() {
    PopupPanel::Created();
    searchInput->onChange += {this, &SearchWindow::PerformSearch};
    results->OnPressed += {this, &SearchWindow::SelectElement};
}

void SearchWindow::Refresh() {
    engine = Subject().engine;
    engine->resultsUpdated += {this, &SearchWindow::OnSearchSuccess};
    // Set silently so that onChange doesn't start a search of its own; the call below does it
    // once.
    searchInput->SetValueSilently(Subject().existingQuery);
    PerformSearch();
}

void SearchWindow::Hidden() {
    // The engine is shared and may outlive this window, so the subscription must go.
    if (engine) engine->resultsUpdated -= {this, &SearchWindow::OnSearchSuccess};
    engine = nullptr;
    PopupPanel::Hidden();
}

void SearchWindow::PerformSearch() {
    if (engine) engine->PerformSearch({.query = searchInput->Value()});
}

void SearchWindow::OnSearchSuccess() {
    std::vector<UISearchResultData> shown;
    for (const SearchResultDataRow& row : engine->Results()->dataRows)
        if (auto result = Subject().processSearchResult(*row.data)) shown.push_back(std::move(*result));
    results->Clear();
    results->Show(std::move(shown));
}

void SearchWindow::SelectElement(ui::ListRow& row) {
    // The value and the callback are copied before Hide, since closing may discard the list
    // entries and the setup.
    const std::string chosen = results->EntryAt<UISearchResultData>(row.Index()).value;
    const auto heard = Subject().onResultSelected;
    Hide();
    heard(chosen);
}

}
