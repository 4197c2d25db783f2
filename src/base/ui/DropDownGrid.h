#pragma once

#include "base/core/Event.h"
#include "base/ui/ListRow.h"
#include "base/ui/PointerListener.h"

#include <charconv>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex::ui {

class Label;
class ListView;
class Panel;
class Sprite;

// An item of a drop-down list: its key, its text, and an optional picture, such as a flag.
struct DropDownItemData {
    std::string id;
    std::string text;
    std::string icon{};

    // The key as a number; empty if it is invalid or too large.
    template<class T>
    std::optional<T> IdAs() const {
        T number{};
        const auto [end, error] = std::from_chars(id.data(), id.data() + id.size(), number);
        if (error != std::errc() || end != id.data() + id.size() || id.empty()) return std::nullopt;
        return number;
    }
};

// Sorts names for the player's language. Don't use it for values with their own order, such as weights.
std::vector<DropDownItemData> SortedByText(std::vector<DropDownItemData> values);

// A button that shows the selected item and opens a list of all items:
//
//   region->Init(regions, {this, &HighscoreScreen::RegionChosen});
//   void HighscoreScreen::RegionChosen(const ui::DropDownItemData& region, bool byPlayer) { … }
//
// A tap beside the list or the back key closes it.
class DropDownGrid : public Component, public PointerListener {
public:
    using Changed = Delegate<const DropDownItemData&, bool>;

    // Selects the item with this key, or the first one, and calls `onChanged`. While the list is locked, a tap calls
    // `lockedAction`.
    void Init(std::vector<DropDownItemData> values, Changed onChanged, std::string_view preSelectID = {},
              Delegate<> lockedAction = {});
    void UpdateContent(std::vector<DropDownItemData> values, std::string_view preSelectID = {});

    // Null for an empty list.
    const DropDownItemData* GetSelectedValue() const;
    // Raised when the player selects the current item again.
    Event<> OnChosenAgain;
    // A selection by the player, which calls `onChanged`; the other functions don't.
    void ValueSelected(const DropDownItemData& value);
    void ExternalSelection(std::string_view id);

    void ToggleOpen();
    void Expand();
    void Collapse();
    // Closes the list; another list that was pressed opens instead.
    void PressedBeside();
    bool IsOpen() const { return isOpen; }
    // Shows or hides an item from the next opening on.
    void ToggleOption(const std::string& id, bool active);
    void ToggleLocked(bool locked);

    void Created() override;
    void Hidden() override;
    bool OnKey(Key key) override;

    DESCRIBED(DropDownGrid)

private:
    void Select(const DropDownItemData& value);
    void Pressed(ListRow& row);
    void Place(std::size_t rows);

    Ref<Label> buttonLabel;
    Ref<Sprite> buttonIcon;
    Ref<SceneObject> arrow; // hidden while it is locked
    Ref<Panel> sheet;
    Ref<ListView> options;

    std::vector<DropDownItemData> values;
    std::vector<std::string> disabledOptions;
    std::string selected;
    Changed changed;
    Delegate<> lockedAction;
    bool isOpen = false;
    bool isLocked = false;
};

// A row of the open list.
class DropDownItem : public RowOf<DropDownItemData> {
public:
    static std::int64_t NumberOf(std::string_view id);

    DESCRIBED(DropDownItem)

protected:
    void Fill(const DropDownItemData& value) override;
    std::int64_t IdOf(const DropDownItemData& value) const override { return NumberOf(value.id); }

private:
    Ref<Label> text;
    Ref<Sprite> icon;
};

}
