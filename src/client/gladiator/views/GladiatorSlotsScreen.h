#pragma once

#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "base/ui/Toggle.h"
#include "base/ui/TweenScale.h"
#include "client/appearance/FighterFigure.h"
#include "client/disciplines/DisciplineWork.h"
#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// A gladiator's slot for a talent of one rarity.
class GladiatorTalentSlot : public Component {
public:
    TalentType slotRarity = TalentType::common;

    void Init(const FighterPointer& gladiator);
    void OnClicked();

    DESCRIBED(GladiatorTalentSlot)

private:
    FighterPointer fighter;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name, effect;
};

// A gladiator's slot for a card, with the available actions.
class GladiatorDisciplineSlot : public Component {
public:
    std::int32_t DisciplineSlotId = 0;

    void UpdateSlotData(const FighterPointer& gladiator);

    void Hidden() override;

    void OnBoost();
    void OnReroll();
    void OnDetails(); // opens the card, or the selection for an empty slot
    void OnSwitchOrEquip();

    DESCRIBED(GladiatorDisciplineSlot)

private:
    // Identifies a card; upgrades don't change these values.
    using Face = std::pair<std::int64_t, std::int32_t>;

    const FighterDisciplineSlot* Slot() const; // null if empty
    DisciplinePointer Card() const;            // also null until the card is loaded
    void WorkOn(DisciplinesCollectionPopupRightSectionType section);
    void ShowCard();
    Routine ChangeCard();

    FighterPointer fighter;
    std::optional<Face> displayed;
    RoutineHandle changing;
    Ref<DisciplineDisplay> disciplineDisplay;
    Ref<SceneObject> card, empty;
    Ref<ui::TweenScale> turn;
    Ref<ui::Label> costLabel; // briefly shows the price of the new card
    Ref<SceneObject> assignButton, changeButton, boostBtn, rerollBtn;
};

// A gladiator's four talents and two cards.
class GladiatorSlotsScreen : public ScreenOf<FighterVisit> {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(GladiatorSlotsScreen)

private:
    void UpdateInformation();
    void UpdateView(const GladiatorFighter&) { UpdateInformation(); }

    Ref<FighterFigure> figure;
    Ref<ui::Label> nameLabel;
    Ref<MultiCurrencyDisplay> userCurrency;
    std::vector<Ref<GladiatorTalentSlot>> talentSlots;
    std::vector<Ref<GladiatorDisciplineSlot>> disciplineSlots;
};

// The slot for a new card.
struct GladiatorPlace {
    FighterPointer fighter;
    std::int32_t slot = 0;

    std::int32_t DisciplineOfOther() const; // 0 for none
    std::string Loss() const;               // what the new card replaces; empty for an empty slot
};

// Chooses a gladiator's new card: any discipline except that of the other card, in any rarity.
class AssignGladiatorDisciplinePopup : public PopupOf<GladiatorPlace> {
public:
    void Refresh() override;

    void OnRaritySelection();
    void OnBuyClicked();

    DESCRIBED(AssignGladiatorDisciplinePopup)

private:
    void HandleTypeChosen(const ui::DropDownItemData& type, bool byPlayer);
    void ShowSummary();
    void Learn();
    static ItemIdCounts PriceOf(DisciplineRarity rarity);
    ItemIdCounts Price() const { return PriceOf(selectedRarity); }

    DisciplineRarity selectedRarity = DisciplineRarity::Common;
    std::int32_t selectedDisciplineType = 0;
    Ref<ui::DropDownGrid> disciplineTypeDropdown;
    std::vector<Ref<ui::Toggle>> raritySelection;
    std::vector<Ref<SingleCurrencyDisplay>> rarityPrices;
    Ref<DisciplineDisplay> disciplinePreview;
    Ref<ui::Label> description, disciplineUsedDisclaimer;
    Ref<SingleCurrencyDisplay> disciplineCost;
    Ref<MultiCurrencyDisplay> userCurrency;
    Ref<ui::Button> learnButton;
};

// All effects of one of the gladiator's cards.
class GladiatorDisciplineDetailsPopup : public PopupOf<std::int64_t> {
public:
    void Refresh() override;

    DESCRIBED(GladiatorDisciplineDetailsPopup)

private:
    Ref<DisciplineDetails> disciplineDetails;
};

}
