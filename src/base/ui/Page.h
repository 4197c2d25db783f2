#pragma once

#include "base/core/Completion.h"
#include "base/ui/ListEntry.h"

#include <optional>

namespace tolvex::ui {

// A piece of its data that a list asks for:
//   void HighscoreScreen::Load(ui::Page page) {
//       Ask(Operations::GetHighscoresOp, {.SkipIndex = page.from, .TakeCount = page.count}, page.Takes(&GetHighscoresResponse::List));
//   }
// All copies are one request. Its first answer counts; when the last copy goes without any, the request has failed, and the
// list is free to ask again. What comes after the list has turned to other data is dropped.
class Page {
public:
    struct Answer {
        std::vector<ListEntry> entries;
        std::optional<int> total;
        bool failed = false;
    };

    Page(int from, int count, Delegate<Answer> list)
        : from(from), count(count), answer(std::move(list), Answer{.failed = true}) {}

    int from;
    int count;

    // An empty page is the end of the list, and so is the number of all entries, where one knows it.
    template<class T>
    void Add(std::vector<T> entries, std::optional<int> total = {}) const {
        answer({.entries = ListEntry::Of(std::move(entries)), .total = total});
    }
    void Fail() const { answer({.failed = true}); }

    // Adds this list of a response, whenever that comes.
    template<class Response, class List>
    Delegate<const Response&> Takes(List Response::* list) const {
        auto page = std::make_shared<Page>(*this);
        return {page, [&page = *page, list](const Response& response) { page.Add(response.*list); }};
    }

private:
    Completion<Answer> answer;
};

}
