#pragma once

#include "base/engine/Template.h"
#include "base/ui/ListData.h"
#include "base/ui/ListRow.h"
#include "base/ui/Widget.h"

#include <algorithm>

namespace tolvex::ui {

class ScrollView;

// A list of any length. It creates only two rows more than fit into its view, and reuses them while scrolling:
//
//   rows->Show(entries);                          // all of them
//   rows->Show({this, &MyScreen::Load});          // page by page: void Load(ui::Page page)
//
// In a template: `use: GUI/Kit/Rows, with: { row: … }`. Rows choose their own height; with a `cellSize`, as many as fit
// are side by side. The list runs in the direction of its scroll view. Reloaded data keep the current position. Call
// Clear before showing something else.
class ListView : public Widget {
public:
    template<class T>
    void Show(std::vector<T> entries) {
        Show(ListEntry::Of(std::move(entries)));
    }
    void Show(std::vector<ListEntry> entries);
    void Show(Delegate<Page> load);
    void Clear();
    // Sorts new entries like those that are shown now, so that the player doesn't press the wrong row. Entries that
    // aren't shown yet follow at the end.
    template<class T, class Key>
    void KeepOrder(std::vector<T>& entries, const Key& keyOf) const {
        std::ranges::stable_sort(entries, {}, [&](const T& entry) {
            int place = 0;
            while (place < Count() && keyOf(EntryAt<T>(place)) != keyOf(entry))
                ++place;
            return place;
        });
    }
    // Fills the visible rows again, after a change of anything but the entries.
    void Refresh();

    // The loaded entries.
    int Count() const { return static_cast<int>(data.Entries().size()); }
    template<class T>
    const T& EntryAt(int index) const {
        return *data.Entries().at(static_cast<std::size_t>(index)).As<T>();
    }
    bool IsLoading() const { return data.IsLoading(); }
    // Requests the failed page again.
    void TryAgain() { data.TryAgain(); }
    // Raised after entries were replaced or added.
    Event<> OnChanged;

    // Raised by a row with `click: Press`; EntryAt(row.Index()) is its entry.
    Event<ListRow&> OnPressed;

    // Calls `reload` when the player pulls the list away from its start and releases it; at most every few seconds.
    void WhenPulled(const Delegate<>& reload);

    // Marks the entry with this id. 0: none.
    void Choose(std::int64_t id);
    std::int64_t Chosen() const { return chosen; }

    // Scrolls to an entry, at the start (0), middle or end (1) of the view, without a gap at the ends of the list.
    void GoTo(int index, float part = 0);
    void GoToEnd();
    // True if the last entry was visible after the last layout.
    bool IsAtEnd() const { return isAtEnd; }

    // The row of an entry; null if it has none.
    ListRow* RowAt(int index) const;
    const std::vector<Ref<ListRow>>& Rows() const { return rows; }

    ListView();
    void Started() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(ListView)

protected:
    void Arrange() override;

private:
    // A range in the scroll direction, in the scroll view's coordinates.
    struct Span {
        float from;
        float to;
        float Length() const { return to - from; }
    };
    // The position of a line: an offset from the start of the view, plus a share of the free space.
    struct Spot {
        int line;
        float at = 0;
        float part = 0;
    };

    void HandleChange(int from);
    void Settle();
    void StopMoving();
    void HandleDragFinished();

    bool IsSideways() const;
    bool BeginsAtRight() const;
    Span Along(Rect rect) const;
    // A rectangle with this range in the scroll direction and the full size across it.
    Rect RectOf(Span span, Rect around) const;
    int Lines() const { return (Count() + columns - 1) / columns; }
    float LengthOf(int line) const;
    float StartOf(int line) const;
    int LineAt(float position) const;
    Spot SpotNow() const;
    Spot SpotInNewData() const;

    void FitAcross();
    void PutAt(const Spot& spot);
    bool ShowLines();
    void ShowWaiting(float end);
    void PutBehind(float end, Area& waiting, bool isShown);
    void ShowEntries(int from, int to);
    bool PutRows(int firstLine);
    void FindUsualLength();
    ListRow& AnyRow();
    ListRow* MakeRow();

    TemplateOf<ListRow> row;
    Ref<ScrollView> view;
    Ref<Widget> content;
    // Shown in the middle of an empty list, otherwise after the last entry:
    Ref<Area> loading;      // while a page is loading
    Ref<Area> failure;      // when loading has failed; calls TryAgain
    Ref<SceneObject> empty; // shown if there are no entries
    float gap = 0;
    float cellSize = 0;      // 0: one row in each line
    bool staysAtEnd = false; // for chats: shows new entries at the end, unless the player has scrolled away
    int samples = 0;         // number of rows in a preview

    ListData data;
    std::int64_t chosen = 0;
    std::vector<Ref<ListRow>> rows; // in entry order
    std::vector<Ref<ListRow>> spare;
    int refillFrom = 0; // rows must be filled again from this entry on

    int columns = 1;
    float across = 0;           // the size of a line across the scroll direction
    std::vector<float> lengths; // known lengths of lines
    float usualLength = 0;      // estimated length of all others
    float start = 0;            // position of the first line
    std::optional<Spot> wanted;
    bool hasBegun = false;
    bool isAtEnd = true;

    Delegate<> pulled;
    double pulledAt = 0;
    Vector3 lastPosition;
    bool hasRested = true;
};

}
