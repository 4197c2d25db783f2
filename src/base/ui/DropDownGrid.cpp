/*
 * Shows the selected value on a button and opens a list of choices below or above it. Init stores
 * the handler that UpdateContent calls, so it must come first. A pressed row goes through Pressed
 * and ValueSelected, which closes the list and reports the choice. While open, the sheet with the
 * list is moved to the UI root, if there is one, so closing must go through Collapse, which brings
 * it back.
 */
#include "base/ui/DropDownGrid.h"

#include "base/core/Culture.h"
#include "base/core/Log.h"
#include "base/ui/Button.h"
#include "base/ui/Canvas.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/Panel.h"
#include "base/ui/Pointers.h"
#include "base/ui/Sprite.h"
#include "base/ui/UICamera.h"
#include "base/ui/UIRoot.h"

#include <algorithm>

namespace tolvex::ui {

namespace {

constexpr float RowHeight = 72;
constexpr std::size_t MostRows = 7; // visible at once
constexpr float Padding = 12;
constexpr float Distance = 6; // between the button and its list
constexpr float LeastWidth = 380;

// Keeps the shape of the picture: flags are wider than high.
void ShowIcon(Sprite& icon, const std::string& name) {
    icon.SetSpriteName(name);
    // The width stays: 48 wide with an aspect of 1.5 gives a height of 32. The check avoids
    // dividing by zero.
    if (icon.ImageAspect() > 0) icon.SetHeight(icon.Width() / icon.ImageAspect());
}

}

DESCRIBE(DropDownGrid, Component) {
    FIELDS(buttonLabel);
    OPTIONAL_FIELDS(buttonIcon, arrow);
    FIELDS(sheet, options);
    HANDLERS(ToggleOpen, PressedBeside);
}

DESCRIBE(DropDownItem, ListRow) {
    FIELDS(text, icon);
}

std::vector<DropDownItemData> SortedByText(std::vector<DropDownItemData> values) {
    std::ranges::stable_sort(values, [](const DropDownItemData& a, const DropDownItemData& b) {
        return Culture::Current().Compare(a.text, b.text) < 0;
    });
    return values;
}

// Setting the lowest bit keeps the number from being 0, but ids whose hashes are 6 and 7 both get
// 7. The hash may differ between runs of the program, so it mustn't be saved.
std::int64_t DropDownItem::NumberOf(std::string_view id) {
    return static_cast<std::int64_t>(std::hash<std::string_view>()(id) | 1U);
}

void DropDownItem::Fill(const DropDownItemData& value) {
    text->SetText(Markup::Escape(value.text));
    ShowIcon(*icon, value.icon);
}

void DropDownGrid::Created() {
    options->OnPressed += {this, &DropDownGrid::Pressed};
}

void DropDownGrid::Init(std::vector<DropDownItemData> all, Changed onChanged, std::string_view preSelectID,
                        Delegate<> whileLocked) {
    changed = std::move(onChanged);
    lockedAction = std::move(whileLocked);
    disabledOptions.clear();
    UpdateContent(std::move(all), preSelectID);
}

void DropDownGrid::UpdateContent(std::vector<DropDownItemData> all, std::string_view preSelectID) {
    Collapse();
    values = std::move(all);
    // With no values, the old selection and label stay, and the handler isn't called.
    if (values.empty()) return;
    const auto found = std::ranges::find(values, preSelectID, &DropDownItemData::id);
    const DropDownItemData first = found == values.end() ? values.front() : *found;
    Select(first);
    // False tells the handler that no row was pressed.
    changed(first, false);
}

// The pointer leads into the list of values, so it is valid only until they are replaced. It is
// null if the selected id isn't among them.
const DropDownItemData* DropDownGrid::GetSelectedValue() const {
    const auto found = std::ranges::find(values, selected, &DropDownItemData::id);
    return found == values.end() ? nullptr : &*found;
}

void DropDownGrid::Select(const DropDownItemData& value) {
    selected = value.id;
    buttonLabel->SetText(Markup::Escape(value.text));
    if (buttonIcon) ShowIcon(*buttonIcon, value.icon);
}

void DropDownGrid::ValueSelected(const DropDownItemData& value) {
    const DropDownItemData kept = value; // copied, since a handler may replace the values
    // Compared before Select overwrites the old id.
    const bool isNew = kept.id != selected;
    Select(kept);
    Collapse();
    isNew ? changed(kept, true) : OnChosenAgain();
}

// Changes only the selection and what the button shows; the handler isn't called.
void DropDownGrid::ExternalSelection(std::string_view id) {
    if (values.empty()) return;
    const auto found = std::ranges::find(values, id, &DropDownItemData::id);
    if (found == values.end())
        Log::i("Can't find selection element for value: " + std::string(id) + " taking first one");
    Select(found == values.end() ? values.front() : *found);
}

void DropDownGrid::ToggleOption(const std::string& id, bool active) {
    // Erasing first keeps an id from being listed twice. An open list isn't updated, since the
    // disabled options are read in Expand.
    std::erase(disabledOptions, id);
    if (!active) disabledOptions.push_back(id);
}

void DropDownGrid::ToggleLocked(bool locked) {
    isLocked = locked;
    if (arrow) arrow->SetActive(!locked);
    if (locked) Collapse();
}

void DropDownGrid::ToggleOpen() {
    if (isLocked)
        lockedAction();
    else if (isOpen)
        Collapse();
    else
        Expand();
}

void DropDownGrid::Expand() {
    if (isOpen || isLocked) return;
    isOpen = true;
    std::vector<DropDownItemData> shown;
    std::ranges::copy_if(values, std::back_inserter(shown), [this](const DropDownItemData& value) {
        return std::ranges::find(disabledOptions, value.id) == disabledOptions.end();
    });
    // Place needs the count and the search below needs the entries, so both come before the
    // entries are moved into the list view.
    Place(shown.size());
    const auto at = std::ranges::find(shown, selected, &DropDownItemData::id);
    const int index = at == shown.end() ? 0 : static_cast<int>(at - shown.begin());
    options->Show(std::move(shown));
    options->Choose(DropDownItem::NumberOf(selected));
    options->GoTo(index, 0.5F);
    Canvas::Get().Arrange(); // makes the rows
    if (ListRow* const row = options->RowAt(index)) Pointers::Get().SetSelectedObject(&row->Object());
    Pointers::Get().openList = &Object();
}

// Opens the list below the button, or above it if there is no room, and on top of everything else, so that no other
// list clips it.
void DropDownGrid::Place(std::size_t rows) {
    SceneObject& button = Object();
    // Three rows give 240 and ten give 528, since at most seven are visible.
    const float height = static_cast<float>(std::min(rows, MostRows)) * RowHeight + 2 * Padding;
    const auto corners = GetComponent<Area>()->WorldCorners();
    const UICamera* const camera = UICamera::For(button.GetLayer());
    const float needed = (height + Distance) * button.Scale().y;
    // Upwards only if there is too little room below and enough above; if neither side has enough,
    // the list opens downwards.
    const bool opensUpwards =
        camera && corners[0].y - needed < camera->WorldRect().y && corners[1].y + needed < camera->WorldRect().Top();
    // The list of a narrow button is wider than the button, towards the middle of the screen.
    const float more = std::max(LeastWidth - GetComponent<Area>()->Width(), 0.F);
    const bool isOnTheRight = camera && corners[0].x + corners[2].x > 2 * camera->WorldRect().Center().x;

    if (UIRoot* const root = sheet->Root()) sheet->Object().SetParent(&root->Object());
    sheet->SetDepth(Panel::HighestDepth() + 1);
    sheet->Detach();
    sheet->SetHeight(height);
    // A button 300 wide gets 80 more: on the left half of the screen the right edge moves out, on
    // the right half the left edge.
    sheet->SetAnchor(Side::Left, {&button, 0, isOnTheRight ? -more : 0});
    sheet->SetAnchor(Side::Right, {&button, 1, isOnTheRight ? 0 : more});
    if (opensUpwards)
        sheet->SetAnchor(Side::Bottom, {&button, 1, Distance});
    else
        sheet->SetAnchor(Side::Top, {&button, 0, -Distance});
    sheet->Object().SetActive(true);
}

void DropDownGrid::Collapse() {
    // Further calls do nothing, so callers needn't check whether the list is open.
    if (!std::exchange(isOpen, false)) return;
    sheet->Object().SetActive(false);
    sheet->Object().SetParent(&Object());
}

void DropDownGrid::PressedBeside() {
    Collapse();
    const Pointer* const pointer = Pointers::Get().CurrentTouch();
    const SceneObject* const under = pointer ? Pointers::Get().ObjectAt(pointer->position) : nullptr;
    auto* const other = under ? under->GetComponent<DropDownGrid>() : nullptr;
    // Opens another drop-down with the same press that closed this one. This one is excluded,
    // since it would open again at once. The other object must have a button too.
    if (other && other != this && other->GetComponent<Button>()->Interactable()) other->ToggleOpen();
}

void DropDownGrid::Hidden() {
    // The open sheet lies below the UI root and wouldn't disappear with this object.
    Collapse();
}

void DropDownGrid::Pressed(ListRow& row) {
    // The row index counts the shown entries, without the disabled ones, so it mustn't be used on
    // the full list of values.
    ValueSelected(options->EntryAt<DropDownItemData>(row.Index()));
}

bool DropDownGrid::OnKey(Key key) {
    if (!isOpen || key != Key::Escape) return false;
    Collapse();
    return true;
}

}
