#include "base/ui/ListData.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace tolvex::ui {

void ListData::Set(std::vector<ListEntry> all) {
    ++request;
    load = {};
    loading = renewing = failed = false;
    complete = true;
    renewed.clear();
    entries = std::move(all);
    seen = std::min(seen, static_cast<int>(entries.size()) - 1);
    OnChanged.Raise(0);
}

void ListData::Clear() {
    Set({});
    complete = false;
}

void ListData::Load(Delegate<Page> loader) {
    load = std::move(loader);
    failed = complete = false;
    total.reset();
    renewed.clear();
    renewing = true;
    Ask();
}

void ListData::SeenUpTo(int index) {
    seen = index;
    const int loaded = static_cast<int>(entries.size());
    if (load && !loading && !failed && !complete && (renewing || loaded - seen < ahead)) Ask();
}

void ListData::Ask() {
    const int from = static_cast<int>(renewing ? renewed.size() : entries.size());
    const int count = total ? std::min(pageSize, *total - from) : pageSize;
    loading = true;
    const int asked = ++request;
    load(Page(from, count, {this, [this, asked](Page::Answer answer) {
                                if (asked == request) Receive(std::move(answer));
                            }}));
}

void ListData::Receive(Page::Answer answer) {
    loading = false;
    failed = answer.failed;
    if (failed) return;
    auto& target = renewing ? renewed : entries;
    const int before = static_cast<int>(target.size());
    std::ranges::move(answer.entries, std::back_inserter(target));
    if (answer.total) total = answer.total;
    const int now = static_cast<int>(target.size());
    complete = now == before || (total && now >= *total);
    if (!renewing) {
        OnChanged.Raise(before);
    } else if (complete || now > seen) {
        renewing = false;
        entries = std::exchange(renewed, {});
        OnChanged.Raise(0);
    } else {
        Ask();
    }
}

}
