/*
 * Shows a gladiator's talents and discipline cards, and lets the player choose, learn and work on
 * disciplines. The screen passes its fighter to each slot component, and a discipline slot
 * remembers the face it last displayed so that it can turn the card over when that changes. A slot
 * names its discipline before the whole card is available, so the code keeps the two apart: Slot()
 * reads the fighter, and Card() asks the controller. An empty slot leads to the assignment popup,
 * which gets a GladiatorPlace with the fighter and the slot, and sends the choice after a
 * confirmation.
 */
#include "client/gladiator/views/GladiatorSlotsScreen.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/disciplines/Screens.h"
#include "client/fighters/TalentScreens.h"
#include "client/fighters/TalentsController.h"
#include "client/gladiator/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/DisciplineGSI.h"
#include "shared/tables/DisciplineRarityGSI.h"
#include "shared/tables/TalentV2GSI.h"
#include "texts/Common.h"
#include "texts/Gladiator.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GladiatorTalentSlot, Component) {
    FIELDS(slotRarity, icon, name, effect);
    HANDLERS(OnClicked);
}
DESCRIBE(GladiatorDisciplineSlot, Component) {
    FIELDS(DisciplineSlotId, disciplineDisplay, card, empty, turn, costLabel, assignButton, changeButton, boostBtn,
           rerollBtn);
    HANDLERS(OnBoost, OnReroll, OnDetails, OnSwitchOrEquip);
}
DESCRIBE(GladiatorSlotsScreen, VekScreen) {
    FIELDS(figure, nameLabel, userCurrency, talentSlots, disciplineSlots);
}
DESCRIBE(AssignGladiatorDisciplinePopup, PopupPanel) {
    FIELDS(disciplineTypeDropdown, raritySelection, rarityPrices, disciplinePreview, description,
           disciplineUsedDisclaimer, disciplineCost, userCurrency, learnButton);
    HANDLERS(OnRaritySelection, OnBuyClicked);
}
DESCRIBE(GladiatorDisciplineDetailsPopup, PopupPanel) {
    FIELDS(disciplineDetails);
}

// Talents

void GladiatorTalentSlot::Init(const FighterPointer& gladiator) {
    fighter = gladiator;
    const auto slot = fighter->Talents().find(slotRarity);
    // Id 0 stands for no talent, so a missing slot and a slot holding 0 are treated alike.
    const std::int16_t id = slot == fighter->Talents().end() ? std::int16_t{0} : slot->second.TalentID;
    const auto talent = id == 0 ? nullptr : Storage::GetGrid<TalentV2GSI>()->Get(id);
    // An id without a row in the table also ends up here as no talent and gets the plus sign.
    icon->SetSpriteName(talent ? TalentSpriteName(slotRarity, id) : "Plus");
    name->SetText(talent ? talent->Name() : std::string(Screens_GladiatorSlotsScreen::OpenTalentSlot));
    effect->SetText(talent ? talent->Description() : "");
}

void GladiatorTalentSlot::OnClicked() {
    ScreensManager::Instance().Open(Screens::Talents_TalentsCategoryScreen, TalentsVisit{fighter, slotRarity});
}

// Cards

const FighterDisciplineSlot* GladiatorDisciplineSlot::Slot() const {
    // Returns null both for a missing slot and for one without a discipline, so callers need a
    // single check before they read DisciplineId.
    const auto slot = fighter->Disciplines().find(DisciplineSlotId);
    return slot == fighter->Disciplines().end() || !slot->second.DisciplineId ? nullptr : &slot->second;
}

// Null has two meanings here: the slot is empty, or its card is not loaded yet. Callers that must
// tell them apart check Slot() as well.
DisciplinePointer GladiatorDisciplineSlot::Card() const {
    return Slot() ? GladiatorController::Instance().GetDiscipline(*Slot()->DisciplineId) : nullptr;
}

void GladiatorDisciplineSlot::UpdateSlotData(const FighterPointer& gladiator) {
    // Stores the new fighter and compares the old one with it. This has to come before Slot(),
    // which reads the stored fighter.
    const bool isOtherFighter = std::exchange(fighter, gladiator) != gladiator;
    const FighterDisciplineSlot* const slot = Slot();
    // The face is the pair of type and rarity, with 1 for a missing value; an empty slot has no
    // face. Going from type 4, rarity 2 to type 4, rarity 3 is a change, but a boost that keeps
    // both is not.
    const auto now =
        slot ? std::optional(Face(slot->DisciplineStorageId.value_or(1), slot->Rarity.value_or(1))) : std::nullopt;
    // The exchange stands first so that the new face is stored even when the other conditions
    // fail. An emptied slot or another fighter then updates the memory without an animation.
    const bool isNew = std::exchange(displayed, now) != now && slot && !isOtherFighter;
    // A turn under way is not started again, because ChangeCard reads the slot afresh after its
    // wait and so shows the latest card.
    if (isNew && !changing && ActiveAndEnabled()) changing = StartRoutine(ChangeCard());
    // Without a turn the card is drawn at once. During one it is left to ChangeCard, or the new
    // card would appear before the old one has turned away.
    if (!changing) ShowCard();
    assignButton->SetActive(!slot);
    for (const Ref<SceneObject>& button : {changeButton, boostBtn, rerollBtn})
        button->SetActive(slot != nullptr);
}

// Turns the card over and shows the new one.
Routine GladiatorDisciplineSlot::ChangeCard() {
    turn->PlayForward();
    // Waits for the whole forward turn, so that the card is replaced while it is turned away.
    co_await Seconds(turn->duration);
    ShowCard();
    turn->PlayReverse();
    // The slot may have been emptied during the wait, and then there is no cost to show.
    if (!displayed) co_return;
    // The label shows the price of the rarity now displayed, taken from the same rule that prices
    // the choice in the popup.
    const auto price = GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Discipline, displayed->second);
    if (price.empty()) co_return;
    costLabel->SetText(Game_Common::UnitDecrease(GlobalizationServiceFormatter::NumberToString(price.front().Count)));
    costLabel->Object().SetActive(false);
    costLabel->Object().SetActive(true); // restarts the fade animation
}

// Hiding can interrupt a turn, so the card goes back to its starting position and the cost label
// is put away for the next visit.
void GladiatorDisciplineSlot::Hidden() {
    turn->SetAndApply(0);
    costLabel->Object().SetActive(false);
}

void GladiatorDisciplineSlot::ShowCard() {
    const FighterDisciplineSlot* const slot = Slot();
    card->SetActive(slot != nullptr);
    empty->SetActive(!slot);
    if (!slot) return;
    // The full card is loaded a moment after its slot.
    if (const DisciplinePointer whole = Card())
        disciplineDisplay->Display(*whole);
    else
        disciplineDisplay->DisplayTypeAndRarity(static_cast<std::int32_t>(slot->DisciplineStorageId.value_or(1)),
                                                static_cast<DisciplineRarity>(slot->Rarity.value_or(1)));
}

void GladiatorDisciplineSlot::OnBoost() {
    WorkOn(DisciplinesCollectionPopupRightSectionType::BoostStat);
}

void GladiatorDisciplineSlot::OnReroll() {
    WorkOn(DisciplinesCollectionPopupRightSectionType::Reroll);
}

// Loads the card again if it is missing.
void GladiatorDisciplineSlot::WorkOn(DisciplinesCollectionPopupRightSectionType section) {
    // Looks up the card when it runs, not when it is created, so the same code serves both before
    // and after loading. If the card is still missing, nothing opens.
    const auto open = [this, section] {
        if (const DisciplinePointer whole = Card())
            PopupSystem::Instance().Show(Popups::DisciplinesCollectionPopup, DisciplineWork{whole->Id, section, true});
    };
    // With the card at hand the popup opens directly, and an empty slot ends here as well because
    // open finds no card. The request below can therefore read DisciplineId.
    if (!Slot() || Card()) return open();
    // The callback holds the loading cover, which ties the cover to the request. It ignores the
    // result, because open checks for the card itself.
    const auto loaded = [open, cover = PopupSystem::Instance().CoverWithLoading()](bool) { open(); };
    GladiatorController::Instance().GetGladiatorDiscipline(*Slot()->DisciplineId, {this, loaded});
}

void GladiatorDisciplineSlot::OnDetails() {
    // Without a card, as in an empty slot, a press leads to the choice of a discipline instead of
    // the details.
    if (const DisciplinePointer whole = Card())
        return void(PopupSystem::Instance().Show(Popups::GladiatorDisciplineDetailsPopup, whole->Id));
    OnSwitchOrEquip();
}

void GladiatorDisciplineSlot::OnSwitchOrEquip() {
    PopupSystem::Instance().Show(Popups::AssignGladiatorDisciplinePopup, GladiatorPlace{fighter, DisciplineSlotId});
}

// Page

void GladiatorSlotsScreen::Init() {
    ScreenOf::Init();
    GladiatorController::Instance().OnFighterDataUpdated += {this, &GladiatorSlotsScreen::UpdateView};
    userCurrency->InitUserCurrencies(std::array{CurrencyType::GladiatorSerum}, {.tapForInfoPopup = true});
}

void GladiatorSlotsScreen::RefreshScreen() {
    NavigationBundlesHelper::ShowPageTitle(*this, Screens_GladiatorSlotsScreen::TalentsHeader);
    figure->Show(Subject().fighter->GetAppearanceData());
    nameLabel->SetText(ui::Markup::Escape(Subject().fighter->GetFullName()));
    UpdateInformation();
}

// Can be called for each change: discipline slots compare the new data with what they displayed,
// so only cards with a new face turn over.
void GladiatorSlotsScreen::UpdateInformation() {
    for (const auto& slot : talentSlots)
        slot->Init(Subject().fighter);
    for (const auto& slot : disciplineSlots)
        slot->UpdateSlotData(Subject().fighter);
}

// Choosing a card

std::int32_t GladiatorPlace::DisciplineOfOther() const {
    // Returns the type held by another filled slot, or 0 if there is none. The popup uses it to
    // refuse a discipline that the gladiator already has.
    for (const auto& [id, other] : fighter->Disciplines())
        if (id != slot && other.DisciplineId) return static_cast<std::int32_t>(other.DisciplineStorageId.value_or(0));
    return 0;
}

// Names the discipline that a new one would replace. An empty text means that nothing is lost, and
// the callers test for that to choose their wording.
std::string GladiatorPlace::Loss() const {
    const auto held = fighter->Disciplines().find(slot);
    if (held == fighter->Disciplines().end() || !held->second.DisciplineId) return {};
    const auto row =
        Storage::GetGrid<DisciplineGSI>()->Get(static_cast<std::int32_t>(held->second.DisciplineStorageId.value_or(0)));
    return row ? Screens_Popups_AssignGladiatorDisciplinePopup::Forgets(row->Name()) : "";
}

// Suggests a random discipline each time, but keeps the last chosen rarity.
void AssignGladiatorDisciplinePopup::Refresh() {
    std::vector<ui::DropDownItemData> types;
    for (const auto& [id, row] : Storage::GetGrid<DisciplineGSI>()->Values())
        types.push_back({std::to_string(id), row->Name()});
    const auto drawn = CustomRandom::RandomRange(0, static_cast<std::int32_t>(types.size()));
    // The id is copied before the list is moved into the dropdown below. The table needs at least
    // one row, since at() throws for an index outside the list.
    const std::string first = types.at(static_cast<std::size_t>(drawn)).id;
    disciplineTypeDropdown->Init(ui::SortedByText(std::move(types)),
                                 {this, &AssignGladiatorDisciplinePopup::HandleTypeChosen}, first);
    userCurrency->InitUserCurrencies(std::array{CurrencyType::GladiatorSerum}, {.tapForInfoPopup = true});
    // Prices are laid out by rarity, which starts at 1: index 0 shows the price of rarity 1.
    for (std::size_t i = 0; i < rarityPrices.size(); ++i)
        rarityPrices[i]->Init(PriceOf(static_cast<DisciplineRarity>(i + 1)));
    ShowSummary();
}

void AssignGladiatorDisciplinePopup::HandleTypeChosen(const ui::DropDownItemData& type, bool) {
    selectedDisciplineType = type.IdAs<std::int32_t>().value_or(0);
    ShowSummary();
}

void AssignGladiatorDisciplinePopup::OnRaritySelection() {
    // The position of the active toggle gives the rarity, again shifted by one: the third toggle,
    // index 2, selects rarity 3.
    const auto chosen = std::ranges::find_if(raritySelection, &ui::Toggle::Value) - raritySelection.begin();
    selectedRarity = static_cast<DisciplineRarity>(chosen + 1);
    ShowSummary();
}

ItemIdCounts AssignGladiatorDisciplinePopup::PriceOf(DisciplineRarity rarity) {
    return GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Discipline, static_cast<std::int32_t>(rarity));
}

// Brings the whole popup in line with the selected type and rarity, so each change of either one
// ends here.
void AssignGladiatorDisciplinePopup::ShowSummary() {
    const auto row = Storage::GetGrid<DisciplineGSI>()->Get(selectedDisciplineType);
    // A type without a row, such as the 0 that an unreadable id gives, leaves the popup as it is.
    if (!row) return;
    const bool isTaken = Subject().DisciplineOfOther() == selectedDisciplineType;
    const std::string loss = Subject().Loss();
    disciplinePreview->DisplayTypeAndRarity(selectedDisciplineType, selectedRarity);
    const auto rarity = Storage::GetGrid<DisciplineRarityGSI>()->Get(static_cast<std::uint8_t>(selectedRarity));
    // The text describes the discipline at the highest level its rarity allows, not at the level
    // it starts with.
    description->SetText(row->Description(static_cast<int>(rarity->MaxLevel)));
    // A type held in another slot comes first, as it rules out the purchase. Next comes the
    // discipline that would be forgotten, and the general note appears only if neither applies.
    disciplineUsedDisclaimer->SetText(
        isTaken        ? Screens_Popups_AssignGladiatorDisciplinePopup::TakenDisciplineTypeDisclaimer(row->Name())
        : loss.empty() ? std::string(Screens_Popups_AssignGladiatorDisciplinePopup::PurchaseDisclaimer)
                       : loss);
    disciplineUsedDisclaimer->SetColor(ui::Ink::Named(isTaken ? "bad" : "secondary"));
    disciplineCost->Object().SetActive(!isTaken);
    disciplineCost->Init(Price());
    // Has to follow Init, which sets the price that is compared with the player's currencies.
    disciplineCost->ValidateAmountAgainstUserCurrencies();
    learnButton->SetInteractable(!isTaken);
}

void AssignGladiatorDisciplinePopup::OnBuyClicked() {
    // Affordability is checked before the confirmation, so players are not asked to confirm
    // something they cannot pay for.
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(Price())) return;
    // The replaced discipline is named again in the confirmation, on its own line, because the
    // summary shows only one of its notes at a time.
    const std::string loss = Subject().Loss();
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_Popups::AssignGladiatorDisciplineConfirmation.Text() +
                                                              (loss.empty() ? "" : "\n" + loss),
                                                          {this, &AssignGladiatorDisciplinePopup::Learn}, {}, Price());
}

// Runs only after the confirmation and sends the type and rarity selected at that moment.
void AssignGladiatorDisciplinePopup::Learn() {
    const auto learned = [this](bool worked) {
        // After a failure the popup stays open with its selection, so the player can try again.
        if (worked) Hide();
    };
    GladiatorController::Instance().AssignGladiatorDiscipline(Subject().fighter->ID(), Subject().slot,
                                                              selectedDisciplineType, selectedRarity, {this, learned});
}

void GladiatorDisciplineDetailsPopup::Refresh() {
    // If the controller has no card with this id, the panel is left unfilled.
    if (const DisciplinePointer card = GladiatorController::Instance().GetDiscipline(Subject()))
        disciplineDetails->Init(*card);
}

}
