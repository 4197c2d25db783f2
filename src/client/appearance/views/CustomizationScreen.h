#pragma once

#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/appearance/CustomizationSession.h"
#include "client/appearance/FighterFigure.h"
#include "client/appearance/views/CustomizationTab.h"
#include "client/recruiting/RecruitableFighter.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/AdvancedColorSlider.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// The customization screen, which shows each choice on the fighter at once. New fighters get a name, a home and hair;
// for owned fighters, clothes are available too, at the shown price.
class CustomizationScreen : public VekScreen {
public:
    void SetSubject(const tolvex::Subject& given) override;
    void Open() override;
    void RefreshScreen() override;
    void Close() override;
    void OnBack() override;

    void OnApply();
    void OnRandomize();
    void Revert();
    void OnNameInputChanged();
    void OnItemTap(std::int32_t assetId);
    void OnGridBuy(std::int32_t assetId); // buys only this asset, whatever else is worn

    DESCRIBED(CustomizationScreen)

private:
    void ShowAll();
    void WaitForClothes();
    void ShowTabs();
    void ShowAssetType();
    void ShowColors();
    Color WornColor() const; // of hair or beard
    void ShowBasicInfo();
    void TabPressed(ui::ListRow& row);
    void ColorPressed(ui::ListRow& row);
    void OnCountryChosen(const ui::DropDownItemData& country, bool byPlayer);
    void OnCityChosen(const ui::DropDownItemData& city, bool byPlayer);
    void ShowApply();
    void ShowCheckout();
    void TakeToPast(); // gladiators have no past, so they are complete
    void Unlock(const std::vector<std::int32_t>& ids, const Delegate<>& unlocked);
    void UnlockAndSave();
    void Save();

    static constexpr Color unmixed{1, 1, 1, 1};

    RecruitPointer recruit; // null for a fighter in the gym
    std::shared_ptr<CustomizationSession> session;
    std::optional<AssetEntryType> activeCategory; // nothing: name and home
    bool isMixing = false;                        // a custom colour
    Color mixture = unmixed;                      // kept beside the ready colours until the player changes the tab
    Ref<FighterFigure> figure;
    Ref<SceneObject> clothesComing; // visible while clothes are loading
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> debugLabel; // names the worn piece for developers
    Ref<ui::ListView> tabs;
    Ref<ui::ListView> items;
    Ref<ui::ListView> colors;
    Ref<AdvancedColorSlider> mixer;
    Ref<SceneObject> basicInfo;
    Ref<ui::TextInput> firstName;
    Ref<ui::TextInput> lastName;
    Ref<ui::DropDownGrid> country;
    Ref<ui::DropDownGrid> city;
    Ref<MultiCurrencyDisplay> totalPrice;
    Ref<SceneObject> proceed;
    Ref<ui::Button> wear;
    Ref<MultiCurrencyDisplay> firstNamePrice, lastNamePrice, countryPrice, cityPrice;
    std::int32_t boughtId = 0; // highlighted until the player changes the tab
};

}
