#pragma once

#include "base/engine/Template.h"
#include "base/ui/ListData.h"
#include "base/ui/ListRow.h"
#include "base/ui/Widget.h"

namespace tolvex::ui {

class ScrollView;

// A list of any length, which makes no more rows than fit into its view and two, and fills them anew while it scrolls:
//   rows->Show(entries);                    // all of them
//   rows->Show({this, &MyScreen::Load});    // page by page: void Load(ui::Page page)
// It is used by `use: GUI/Kit/Rows, with: { row: … }`. Rows are as high as they want to be; with a `cellSize` there are as
// many beside one another as fit. It runs the way its scroll view moves.
//
// Data that come again leave the list at the entry where it was. Before it shows something else, Clear it.
class ListView : public Widget {
public:
    template<class T>
    void Show(std::vector<T> entries) {
        Show(ListEntry::Of(std::move(entries)));
    }
    void Show(std::vector<ListEntry> entries);
    void Show(Delegate<Page> load);
    void Clear();
    // Fills the rows in view again, where something else than the entries has changed.
    void Refresh();

    // Those that have been loaded.
    int Count() const { return static_cast<int>(data.Entries().size()); }
    template<class T>
    const T& EntryAt(int index) const {
        return *data.Entries().at(static_cast<std::size_t>(index)).As<T>();
    }
    bool IsLoading() const { return data.IsLoading(); }
    // Asks anew for the page that has failed.
    void TryAgain() { data.TryAgain(); }
    // After other entries have come, or more of them.
    Event<> OnChanged;

    // A row says `click: Press`; EntryAt(row.Index()) is what it shows.
    Event<ListRow&> OnPressed;

    // Whoever pulls the list away from its beginning and lets go wishes to see what is new; every few seconds at most.
    void WhenPulled(const Delegate<>& reload);

    // Marks the entry of this id, whenever it is in view. 0: none.
    void Choose(std::int64_t id);
    std::int64_t Chosen() const { return chosen; }

    // Brings an entry to the start of the view, or to its middle or end; the ends of the list leave no gap.
    void GoTo(int index, float part = 0);
    void GoToEnd();
    // Whether the last entry was in view when the list was last laid out.
    bool IsAtEnd() const { return isAtEnd; }

    // The row that shows an entry; null while it has none.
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
    // Along the way that the list runs, in the space of its scroll view.
    struct Span {
        float from;
        float to;
        float Length() const { return to - from; }
    };
    // Where a line is to begin: so far from the start of the view, and so much of the room that it leaves.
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
    // What covers this span, and is as wide as what lies around it across.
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
    // In the middle of an empty list, else behind its last entry:
    Ref<Area> loading;      // while a page is on its way
    Ref<Area> failure;      // when it did not come; leads to TryAgain
    Ref<SceneObject> empty; // shown when there is nothing
    float gap = 0;
    float cellSize = 0;      // 0: a line is one row
    bool staysAtEnd = false; // as a talk does: what comes last is seen, unless the player looks at what was before
    int samples = 0;         // so many rows for a preview

    ListData data;
    std::int64_t chosen = 0;
    std::vector<Ref<ListRow>> rows; // in the order of their entries
    std::vector<Ref<ListRow>> spare;
    int refillFrom = 0; // entries from here on are newer than what rows show

    int columns = 1;
    float across = 0;           // the room that a line has
    std::vector<float> lengths; // of the lines, as far as they have been seen
    float usualLength = 0;      // what the others count as
    float start = 0;            // where the first line begins
    std::optional<Spot> wanted;
    bool hasBegun = false;
    bool isAtEnd = true;

    Delegate<> pulled;
    double pulledAt = 0;
    Vector3 lastPosition;
    bool hasRested = true;
};

}
