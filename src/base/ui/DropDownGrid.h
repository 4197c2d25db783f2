#pragma once

#include "base/ui/ListRow.h"

#include <set>
#include <string>

namespace tolvex::ui {

class Label;
class ListView;

struct DropDownItemData {
    std::string id;
    std::string text;
};

// A button that shows what is chosen and unfolds a list of all that can be:
//   region->Init({{"1", "Asia"}, {"2", "Europe"}}, {this, &MyScreen::RegionChosen}, "1");
// One that unfolds folds the others.
class DropDownGrid : public Component {
public:
    // Hears each choice, and whether the player made it; `chosen` is the first one when it is empty.
    using Changed = Delegate<const DropDownItemData&, bool>;
    void Init(std::vector<DropDownItemData> values, Changed onChanged, const std::string& chosen = {});

    const DropDownItemData& GetSelectedValue() const { return selectedValue; }
    // Nobody is told. An unknown id is the first one.
    void ExternalSelection(const std::string& id);
    void ToggleOption(const std::string& id, bool shown);

    bool IsUp() const { return isUp; }
    void ToggleOpen();
    void Expand();
    void Collapse();
    void Hidden() override;

    DESCRIBED(DropDownGrid)

private:
    friend class DropDownItem;
    void ValueSelected(const DropDownItemData& value);
    void Show();

    Ref<Label> buttonLabel;
    Ref<SceneObject> sheet;
    Ref<SceneObject> deselectionBlocker; // catches taps beside the list
    Ref<ListView> rows;
    std::vector<DropDownItemData> values;
    std::set<std::string> disabledOptions;
    DropDownItemData selectedValue;
    Changed onChanged;
    bool isUp = false;
};

class DropDownItem : public RowOf<DropDownItemData> {
public:
    void GotClicked();

    DESCRIBED(DropDownItem)

protected:
    void Fill(const DropDownItemData& value) override;

private:
    Ref<Label> label;
    DropDownItemData data;
};

}
