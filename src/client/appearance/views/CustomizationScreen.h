#pragma once

#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/appearance/CustomizationSession.h"
#include "client/appearance/FighterFigure.h"
#include "client/appearance/views/CustomizationTab.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/AdvancedColorSlider.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// The dressing room: a fighter wears at once what one picks. Whoever is new here gets his name, his home and his hair; one's
// own fighters also clothes, for what it says.
//
// It is opened with a fighter, or with nobody for the one whom the player is signing.
class CustomizationScreen : public VekScreen {
public:
    void Take(const tolvex::Subject& given) override;
    void Open() override;
    void RefreshScreen() override;
    void ReturnTo() override;
    void Close() override;
    void OnBack() override;

    void OnApply();
    void OnRandomize();
    void Revert();
    void OnNameInputChanged();
    void OnItemTap(std::int32_t assetId);
    void OnGridBuy(std::int32_t assetId); // it alone, whatever else he puts on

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
    void TakeToPast(); // a gladiator has none, and is ready
    void Unlock(const std::vector<std::int32_t>& ids, const Delegate<>& unlocked);
    void UnlockAndSave();
    void Save();

    FighterPointer fighter; // null for somebody new
    std::shared_ptr<CustomizationSession> session;
    std::optional<AssetEntryType> activeCategory; // nothing: name and home
    bool isMixing = false;                        // a colour of his own
    Ref<FighterFigure> figure;
    Ref<SceneObject> clothesComing; // while some of them are on their way
    Ref<ui::Label> nameLabel;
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
    Ref<MultiCurrencyDisplay> namePrice, countryPrice, cityPrice;
    std::int32_t boughtId = 0; // shines until the player looks elsewhere
};

}
