#include "base/ui/ListView.h"

#include "base/core/Culture.h"
#include "base/core/Errors.h"
#include "base/core/Guarded.h"
#include "base/core/TypeName.h"
#include "base/engine/World.h"
#include "base/ui/Canvas.h"
#include "base/ui/Panel.h"
#include "base/ui/ScrollView.h"
#include "base/ui/SpringPanel.h"

#include <algorithm>
#include <limits>

namespace tolvex::ui {

namespace {

// The height of some rows is only known after filling them. Repeats the layout at most this often before drawing.
constexpr int MostAttempts = 12;
constexpr float ScrollTolerance = 0.5F;
constexpr float Unknown = -1;
constexpr float PullDistance = 150;
constexpr double PauseBetweenPulls = 5; // seconds

// Placeholder entries for previews: rows show the content of their template.
struct SampleEntry {};

}

DESCRIBE(ListView, Widget) {
    FIELDS(row, view, content);
    OPTIONAL_FIELDS(loading, failure, empty);
    FIELDS(gap, cellSize, staysAtEnd, samples);
    HANDLERS(TryAgain);
}

ListView::ListView() {
    data.OnChanged += {this, &ListView::HandleChange};
}

void ListView::Started() {
    Widget::Started();
    if (samples > 0) data.Set(ListEntry::Of(std::vector<SampleEntry>(static_cast<std::size_t>(samples))));
}

void ListView::Shown() {
    Widget::Shown();
    Canvas::Get().OnArranged += {this, &ListView::Settle};
}

void ListView::Hidden() {
    Canvas::Get().OnArranged -= {this, &ListView::Settle};
    Widget::Hidden();
}

void ListView::Show(std::vector<ListEntry> entries) {
    if (!entries.empty()) samples = 0;
    data.Set(std::move(entries));
}

void ListView::Show(Delegate<Page> load) {
    data.Load(std::move(load));
}

void ListView::Clear() {
    data.Clear();
    wanted = Spot{0, 0};
}

void ListView::Refresh() {
    refillFrom = 0;
}

void ListView::Choose(std::int64_t id) {
    chosen = id;
    for (const Ref<ListRow>& shown : rows)
        shown->Choose(id);
}

ListRow* ListView::RowAt(int index) const {
    const auto found = std::ranges::find(rows, index, [](const Ref<ListRow>& shown) { return shown->Index(); });
    return found == rows.end() ? nullptr : found->Get();
}

void ListView::GoTo(int index, float part) {
    StopMoving();
    wanted = Spot{index / columns, 0, part};
}

void ListView::GoToEnd() {
    StopMoving();
    wanted = Spot{std::numeric_limits<int>::max(), 0, 1};
}

void ListView::StopMoving() {
    view->SetMomentum({});
    SpringPanel::Stop(view->Object());
}

void ListView::WhenPulled(const Delegate<>& reload) {
    if (!pulled) view->onDragFinished += {this, &ListView::HandleDragFinished};
    pulled = reload;
    view->disableDragIfFits = false;
}

void ListView::HandleDragFinished() {
    const double now = World::Current().GetTime().RealNow();
    if (start - Along(view->View()).from < PullDistance || (pulledAt > 0 && now - pulledAt < PauseBetweenPulls)) return;
    pulledAt = now;
    pulled();
}

ListRow& ListView::AnyRow() {
    if (!rows.empty()) return *rows.front();
    if (spare.empty()) spare.emplace_back(MakeRow());
    return *spare.back();
}

ListRow* ListView::MakeRow() {
    ListRow* const made = row.Make(&content->Object(), samples > 0 ? Template::Sample::Fill : Template::Sample::Leave);
    if (!made || !made->GetComponent<Area>())
        throw InvalidOperationError("The list " + Object().Name() + " needs a row, but the template \"" + row.Path() +
                                    "\" has none.");
    return made;
}

void ListView::HandleChange(int from) {
    if (from < Count() && samples == 0) {
        const ListEntry& entry = data.Entries()[static_cast<std::size_t>(from)];
        const ListRow& any = AnyRow();
        if (!any.Takes(entry))
            throw InvalidOperationError("The list " + Object().Name() + " was given " + TypeName(entry.Type()) +
                                        ", which its row " + TypeName(typeid(any)) + " cannot show.");
    }
    if (staysAtEnd && isAtEnd)
        GoToEnd();
    else if (from == 0 && !wanted)
        wanted = SpotInNewData();
    refillFrom = std::min(refillFrom, from);
    if (lengths.size() > static_cast<std::size_t>(from / columns))
        lengths.resize(static_cast<std::size_t>(from / columns));
    OnChanged.Raise();
}

bool ListView::IsSideways() const {
    return view->movement == ScrollMovement::Horizontal;
}

// Horizontal lists begin on the side where reading begins.
bool ListView::BeginsAtRight() const {
    return IsSideways() && Culture::Current().IsRightToLeft();
}

ListView::Span ListView::Along(Rect rect) const {
    if (!IsSideways()) return {-rect.Top(), -rect.y};
    return BeginsAtRight() ? Span{-rect.Right(), -rect.x} : Span{rect.x, rect.Right()};
}

Rect ListView::RectOf(Span span, Rect around) const {
    if (!IsSideways()) return {around.x, -span.to, around.width, span.Length()};
    return {BeginsAtRight() ? -span.to : span.from, around.y, span.Length(), around.height};
}

float ListView::LengthOf(int line) const {
    const auto at = static_cast<std::size_t>(line);
    return at < lengths.size() && lengths[at] != Unknown ? lengths[at] : usualLength;
}

float ListView::StartOf(int line) const {
    float position = start;
    for (int before = 0; before < line; ++before)
        position += LengthOf(before) + gap;
    return position;
}

int ListView::LineAt(float position) const {
    int line = 0;
    for (float end = start; line < Lines() - 1; ++line) {
        end += LengthOf(line) + gap;
        if (end > position) break;
    }
    return line;
}

ListView::Spot ListView::SpotNow() const {
    const float from = Along(view->View()).from;
    const int line = LineAt(from);
    return {line, StartOf(line) - from};
}

// Keeps the first visible entry that still exists in place. At the start of the list, new entries become visible.
ListView::Spot ListView::SpotInNewData() const {
    if (rows.empty()) return {0, 0}; // it may never have been shown
    const float from = Along(view->View()).from;
    if (start > from - ScrollTolerance) return {0, 0};
    const auto& entries = data.Entries();
    for (const Ref<ListRow>& shown : rows) {
        const int line = shown->Index() / columns;
        if (shown->Id() == 0 || StartOf(line) + LengthOf(line) < from) continue;
        const auto same =
            std::ranges::find(entries, shown->Id(), [&](const ListEntry& entry) { return shown->IdOf(entry); });
        if (same != entries.end()) return {static_cast<int>(same - entries.begin()) / columns, StartOf(line) - from};
    }
    return SpotNow();
}

void ListView::Arrange() {
    Widget::Arrange();
    view->GetPanel()->UpdateAnchors();
    if (!std::exchange(hasBegun, true)) view->ResetPosition(); // from now on the list controls the position
    if (empty) empty->SetActive(Count() == 0 && data.IsComplete());

    content->SetPivot(BeginsAtRight() ? Pivot::TopRight : Pivot::TopLeft);
    FitAcross();
    const Spot spot = wanted.value_or(SpotNow());
    for (int attempt = 0; attempt < MostAttempts; ++attempt) {
        PutAt(spot);
        if (!ShowLines()) break;
    }
    const Rect around = view->View();
    const float length = std::max(StartOf(Lines()) - gap - start, 0.F);
    // A list that can be pulled returns to its start even if everything fits.
    const float held = pulled ? std::max(length, Along(around).Length()) : length;
    Place(*content, RectOf({start, start + held}, around));
    ShowWaiting(start + length);
}

void ListView::ShowWaiting(float end) {
    if (loading) PutBehind(end, *loading, Count() == 0 ? data.IsLoading() : data.IsLoadingMore());
    if (failure) PutBehind(end, *failure, data.HasFailed());
}

void ListView::PutBehind(float end, Area& waiting, bool isShown) {
    waiting.Object().SetActive(isShown);
    if (!isShown) return;
    const Rect around = view->View();
    const Vector2 wanted = PreferredSizeOf(waiting, around.width);
    const Span span = Count() == 0 ? Along(around) : Span{end, end + (IsSideways() ? wanted.x : wanted.y)};
    Place(waiting, RectOf(span, around));
}

void ListView::FitAcross() {
    const Rect around = view->View();
    const float now = IsSideways() ? around.height : around.width;
    if (now == across) return;
    if (!wanted) wanted = SpotNow();
    const int entry = wanted->line * columns;
    across = now;
    columns = cellSize > 0 ? std::max(static_cast<int>((across + gap) / (cellSize + gap)), 1) : 1;
    wanted->line = entry / columns;
    lengths.clear();
    usualLength = Along(around).Length();
}

void ListView::PutAt(const Spot& spot) {
    const Span span = Along(view->View());
    const int line = std::min(spot.line, Lines());
    const float room = span.Length() - (line < Lines() ? LengthOf(line) : 0);
    start += span.from + spot.at + room * spot.part - StartOf(line);
    if (!wanted) return;
    const float length = StartOf(Lines()) - gap - start;
    start = std::min(std::max(start, span.to - length), span.from);
}

// True if lines were longer or shorter than estimated, so that others may be visible now.
bool ListView::ShowLines() {
    const Span seen = Along(view->GetPanel()->LocalRect());
    int first = LineAt(seen.from);
    int last = std::min(LineAt(seen.to) + 1, Lines());
    // Keeps existing rows in use, since hiding and showing them would cost more.
    const int made = static_cast<int>(rows.size() + spare.size()) / columns;
    last = std::min(std::max(last, first + made), Lines());
    first = std::max(std::min(first, last - made), 0);
    ShowEntries(first * columns, std::min(last * columns, Count()));
    return PutRows(first);
}

void ListView::ShowEntries(int from, int to) {
    std::vector<Ref<ListRow>> now(static_cast<std::size_t>(std::max(to - from, 0)));
    for (const Ref<ListRow>& shown : rows) {
        const int index = shown->Index();
        (index >= from && index < to ? now[static_cast<std::size_t>(index - from)] : spare.emplace_back()) = shown;
    }
    for (std::size_t i = 0; i < now.size(); ++i) {
        const int index = from + static_cast<int>(i);
        const bool keeps = now[i] && index < refillFrom;
        if (!now[i]) {
            if (spare.empty()) spare.emplace_back(MakeRow());
            now[i] = spare.back();
            spare.pop_back();
        }
        SceneObject& object = now[i]->Object();
        object.SetActive(true);
        // Later rows are drawn over earlier ones, in case they extend beyond their frames.
        if (object.IndexInParent() != i) object.SetIndexInParent(i);
        if (keeps) continue;
        Guarded("the filling of a row",
                [&] { now[i]->Show(data.Entries()[static_cast<std::size_t>(index)], index, chosen); });
    }
    for (const Ref<ListRow>& left : spare)
        left->Object().SetActive(false);
    rows = std::move(now);
    refillFrom = std::numeric_limits<int>::max();
}

bool ListView::PutRows(int firstLine) {
    const float cell = (across + gap) / static_cast<float>(columns) - gap;
    const auto measured = [&](Area& area) {
        // The list sets a row's size across the scroll direction; along it, the row chooses its own.
        if (IsSideways()) {
            if (area.Height() != cell) area.SetHeight(cell);
            return PreferredSizeOf(area, std::numeric_limits<float>::infinity()).x;
        }
        if (area.Width() != cell) area.SetWidth(cell);
        return PreferredSizeOf(area, cell).y;
    };
    const bool fromRight = Culture::Current().IsRightToLeft();
    bool changed = false;
    float position = StartOf(firstLine) - start;
    auto line = static_cast<std::size_t>(firstLine);
    for (std::size_t next = 0; next < rows.size(); ++line) {
        float longest = 0;
        for (int column = 0; column < columns && next < rows.size(); ++column, ++next) {
            auto& area = *rows[next]->GetComponent<Area>();
            const float length = measured(area);
            const float aside = static_cast<float>(column) * (cell + gap);
            const Rect place = IsSideways() ? Rect{0, -aside - cell, 0, cell}
                                            : Rect{fromRight ? across - aside - cell : aside, 0, cell, 0};
            Place(area, RectOf({position, position + length}, place));
            longest = std::max(longest, length);
        }
        position += longest + gap;
        if (lengths.size() <= line) lengths.resize(line + 1, Unknown);
        changed = changed || std::abs(lengths[line] - longest) > ScrollTolerance;
        lengths[line] = longest;
    }
    if (changed) FindUsualLength();
    return changed;
}

void ListView::FindUsualLength() {
    float sum = 0;
    int known = 0;
    for (const float length : lengths) {
        if (length == Unknown) continue;
        sum += length;
        ++known;
    }
    usualLength = sum / static_cast<float>(known);
}

void ListView::Settle() {
    wanted.reset();
    const Vector3 position = view->Object().LocalPosition();
    const bool moves = position != lastPosition;
    // Scrolling again retries a failed page.
    if (moves && hasRested) data.TryAgain();
    hasRested = !moves;
    lastPosition = position;
    isAtEnd = rows.empty() || StartOf(Lines()) - gap <= Along(view->View()).to + ScrollTolerance;
    data.SeenUpTo(rows.empty() ? -1 : rows.back()->Index());
}

}
