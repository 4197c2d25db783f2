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

// One of the things to choose in a drop-down list: its key, what the player reads, and a picture, such as a flag.
struct DropDownItemData {
    std::string id;
    std::string text;
    std::string icon{};

    // The key as a number; nothing when it is none, or too large.
    template<class T>
    std::optional<T> IdAs() const {
        T number{};
        const auto [end, error] = std::from_chars(id.data(), id.data() + id.size(), number);
        if (error != std::errc() || end != id.data() + id.size() || id.empty()) return std::nullopt;
        return number;
    }
};

// Names in the order of the player's language; what has an order of its own, such as weights, keeps it.
std::vector<DropDownItemData> SortedByText(std::vector<DropDownItemData> values);

// A button that shows what is chosen, and unfolds the list of all that can be:
//   region->Init(regions, {this, &HighscoreScreen::RegionChosen});    // void RegionChosen(const ui::DropDownItemData&, bool byPlayer)
// A tap beside the list or the back key folds it again.
class DropDownGrid : public Component, public PointerListener {
public:
    using Changed = Delegate<const DropDownItemData&, bool>;

    // Chooses the value with this key, or the first one, and tells so. While it is locked a tap runs `lockedAction`.
    void Init(std::vector<DropDownItemData> values, Changed onChanged, std::string_view preSelectID = {},
              Delegate<> lockedAction = {});
    void UpdateContent(std::vector<DropDownItemData> values, std::string_view preSelectID = {});

    // Null when there is nothing to choose.
    const DropDownItemData* GetSelectedValue() const;
    // The player has picked what was chosen already, which is no change.
    Event<> OnChosenAgain;
    // By the player, who is told so; the others tell nobody.
    void ValueSelected(const DropDownItemData& value);
    void ExternalSelection(std::string_view id);

    void ToggleOpen();
    void Expand();
    void Collapse();
    // Who presses another list means that one.
    void PressedBeside();
    bool IsOpen() const { return isOpen; }
    // Whether it stands in the list from the next time on.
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

// A row of the unfolded list.
class DropDownItem : public RowOf<DropDownItemData> {
public:
    static std::int64_t NumberOf(std::string_view id);

    DESCRIBED(DropDownItem)

protected:
    void Fill(const DropDownItemData& value) override;
    void ShowChosen(bool isChosen) override;
    std::int64_t IdOf(const DropDownItemData& value) const override { return NumberOf(value.id); }

private:
    Ref<Label> text;
    Ref<Sprite> icon;
};

}
