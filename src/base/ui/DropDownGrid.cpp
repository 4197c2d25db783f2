#include "base/ui/DropDownGrid.h"

#include "base/core/Process.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"

#include <algorithm>

namespace tolvex::ui {

namespace {

struct Unfolded {
    Ref<DropDownGrid> one;
};

}

DESCRIBE(DropDownGrid) {
    d.Base<Component>()
        .Field("buttonLabel", &DropDownGrid::buttonLabel)
        .Field("sheet", &DropDownGrid::sheet)
        .Field("deselectionBlocker", &DropDownGrid::deselectionBlocker)
        .Field("rows", &DropDownGrid::rows)
        .Handler("ToggleOpen", &DropDownGrid::ToggleOpen);
}

DESCRIBE(DropDownItem) {
    d.Base<ListRow>().Field("label", &DropDownItem::label).Handler("GotClicked", &DropDownItem::GotClicked);
}

void DropDownItem::Fill(const DropDownItemData& value) {
    data = value;
    label->SetText(Markup::Escape(value.text));
}

void DropDownItem::GotClicked() {
    if (auto* const all = Object().GetComponentInParent<DropDownGrid>()) all->ValueSelected(data);
}

void DropDownGrid::Init(std::vector<DropDownItemData> newValues, Changed changed, const std::string& chosen) {
    values = std::move(newValues);
    onChanged = std::move(changed);
    disabledOptions.clear();
    ExternalSelection(chosen);
    if (!values.empty()) onChanged(selectedValue, false);
}

void DropDownGrid::ExternalSelection(const std::string& id) {
    if (values.empty()) return;
    const auto found = std::ranges::find(values, id, &DropDownItemData::id);
    selectedValue = found == values.end() ? values.front() : *found;
    buttonLabel->SetText(Markup::Escape(selectedValue.text));
}

void DropDownGrid::ToggleOption(const std::string& id, bool shown) {
    if (shown)
        disabledOptions.erase(id);
    else
        disabledOptions.insert(id);
}

void DropDownGrid::ToggleOpen() {
    if (isUp)
        Collapse();
    else
        Expand();
}

void DropDownGrid::Expand() {
    auto& unfolded = Process::Get<Unfolded>().one;
    if (unfolded && unfolded != this) unfolded->Collapse();
    unfolded = this;
    isUp = true;
    Show();
    std::vector<DropDownItemData> shown;
    std::ranges::copy_if(values, std::back_inserter(shown),
                         [&](const DropDownItemData& value) { return !disabledOptions.contains(value.id); });
    const auto chosen = std::ranges::find(shown, selectedValue.id, &DropDownItemData::id);
    const auto at = static_cast<int>(chosen - shown.begin());
    constexpr float entry = 70, border = 24, highest = 480;
    if (auto* const area = sheet->GetComponent<Area>())
        area->SetHeight(std::min(static_cast<float>(shown.size()) * entry + border, highest));
    rows->Show(std::move(shown));
    rows->GoTo(at, 0.5F);
}

void DropDownGrid::Collapse() {
    isUp = false;
    Show();
}

void DropDownGrid::Hidden() {
    Collapse();
}

void DropDownGrid::Show() {
    sheet->SetActive(isUp);
    deselectionBlocker->SetActive(isUp);
}

void DropDownGrid::ValueSelected(const DropDownItemData& value) {
    selectedValue = value;
    buttonLabel->SetText(Markup::Escape(value.text));
    Collapse();
    onChanged(selectedValue, true);
}

}
