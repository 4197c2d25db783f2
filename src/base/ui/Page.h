#pragma once

#include "base/core/Completion.h"
#include "base/ui/ListEntry.h"

#include <optional>

namespace tolvex::ui {

// A list's request for a part of its data:
//
//   void HighscoreScreen::Load(ui::Page page) {
//       Ask(Operations::GetHighscoresOp, {.SkipIndex = page.from, .TakeCount = 20},
//           page.Takes(&GetHighscoresResponse::List));
//   }
//
// All copies belong to one request. Only the first answer counts; if the last copy is destroyed without one, the
// request has failed and the list can retry. Answers are ignored once the list shows other data.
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

    // An empty page ends the list. `total` is the number of all entries, if known.
    template<class T>
    void Add(std::vector<T> entries, std::optional<int> total = {}) const {
        answer({.entries = ListEntry::Of(std::move(entries)), .total = total});
    }
    void Fail() const { answer({.failed = true}); }

    // Adds this list of a response when it arrives.
    template<class Response, class List>
    Delegate<const Response&> Takes(List Response::* list) const {
        auto page = std::make_shared<Page>(*this);
        return {page, [&page = *page, list](const Response& response) { page.Add(response.*list); }};
    }

private:
    Completion<Answer> answer;
};

}
