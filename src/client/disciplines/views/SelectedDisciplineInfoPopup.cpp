/*
 * Moves a card into or out of a fighter's slots 0 and 1. The card is looked up again by its id at
 * each step, because questions to the player lie between the steps and the card may be gone by
 * then. Equip checks for team fights, WarnAndEquip checks cooldowns and another wearer, and only
 * then is the request sent; unequipping asks about the cooldown first and the team fight second.
 * Both requests end in HandleDone, which closes the popup.
 */
#include "client/disciplines/views/SelectedDisciplineInfoPopup.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/disciplines/Screens.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Disciplines.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SelectedDisciplineInfoPopup, PopupPanel) {
    FIELDS(details, disclaimer, dormancyEndTimer, firstSlot, secondSlot, unequip);
    HANDLERS(OnFirstSlotPressed, OnSecondSlotPressed, OnUnequipPressed, OnManagePressed);
}

namespace {

std::string TimeText(std::int32_t seconds) {
    return Util::RoundTimeSpanToClosestTimeUnit(TimeSpan::FromSeconds(seconds));
}

std::string NameOf(const FighterInfo& fighter) {
    return ui::Markup::Escape(fighter.GetFullName());
}

}

// Null when the card can't be found; the steps that begin with this lookup then hide the popup.
DisciplinePointer SelectedDisciplineInfoPopup::Card() const {
    return UserController::UserDisciplines().GetDiscipline(Subject().cardId);
}

DisciplinePointer SelectedDisciplineInfoPopup::CardIn(std::int32_t slot) const {
    // A locked slot has no entry in the map, so it is searched with find and gives nullptr.
    const auto held = Fighter().Disciplines().find(slot);
    return held == Fighter().Disciplines().end()
               ? nullptr
               : UserController::UserDisciplines().GetDiscipline(held->second.DisciplineId);
}

std::optional<std::int32_t> SelectedDisciplineInfoPopup::SlotOfCard() const {
    for (const auto& [number, slot] : Fighter().Disciplines())
        if (slot.DisciplineId == Subject().cardId) return number;
    return std::nullopt;
}

// A fighter can't have two cards of the same discipline.
bool SelectedDisciplineInfoPopup::CanEquipToSlot(std::int32_t slot) const {
    if (!Fighter().Disciplines().contains(slot) || SlotOfCard()) return false;
    // Only the other slot matters, as the card in this one would be replaced: for slot 0 the check
    // is on 1 - 0 = 1. Card() must not be null here; Refresh makes sure of that first.
    const DisciplinePointer other = CardIn(1 - slot);
    return !other || other->DisciplineId != Card()->DisciplineId;
}

void SelectedDisciplineInfoPopup::Refresh() {
    const DisciplinePointer card = Card();
    if (!card) return Hide();
    details->Init(*card);
    const bool isEquipped = SlotOfCard().has_value();
    // A dormant card, or one still in its cooldown, can't be put into a slot, so both buttons are
    // blocked even if the slots would take it.
    const bool isBound = card->IsDormant() || DisciplinesController::GetEquippedDisciplineCooldownSeconds(*card) > 0;
    unequip->Object().SetActive(isEquipped);
    firstSlot->Object().SetActive(!isEquipped);
    secondSlot->Object().SetActive(!isEquipped);
    firstSlot->SetInteractable(!isBound && CanEquipToSlot(0));
    secondSlot->SetInteractable(!isBound && CanEquipToSlot(1));
    // The countdown ends 3 seconds after DormantUntil and then runs Refresh again, so the buttons
    // are updated while the popup stays open.
    if (card->IsDormant())
        dormancyEndTimer->StartupNewCountdown(*card->DormantUntil + TimeSpan::FromSeconds(3),
                                              Screens_Disciplines_SelectionPopup::DormancyEndsIn,
                                              {{0, {this, &SelectedDisciplineInfoPopup::Refresh}}});
    else
        dormancyEndTimer->ClearAndHide();
    ShowDisclaimer(*card);
}

void SelectedDisciplineInfoPopup::ShowDisclaimer(const UserDiscipline& card) {
    using namespace Screens_Disciplines_SelectionPopup;
    // A card in this fighter's own slot counts as having no wearer, so the texts about another
    // fighter don't appear for it.
    const FighterPointer wearer = SlotOfCard() ? nullptr : DisciplinesController::WearerOf(card);
    const bool wouldSleep = wearer && DisciplinesController::GetEquippedDisciplineCooldownSeconds(card) > 0;
    std::string words;
    // The order decides which single reason is shown. The last case needs two unlocked slots with
    // different answers: if slot 0 holds another card of the same discipline, only slot 0 can take
    // this one.
    if (wearer)
        words = wouldSleep ? DisciplineUsedByOtherFighterDormant(NameOf(*wearer))
                           : DisciplineUsedByOtherFighter(NameOf(*wearer));
    else if (card.IsDormant())
        words = DisciplineUnequippedDormant;
    else if (!SlotOfCard() && !Fighter().Disciplines().contains(1))
        words = SecondSlotIsLocked;
    else if (!SlotOfCard() && CanEquipToSlot(0) != CanEquipToSlot(1))
        words = DuplicateDisciplineType(card.GetDisciplineTypeName());
    disclaimer->Object().SetActive(!words.empty());
    disclaimer->SetText(words);
    disclaimer->SetColor(ui::Ink::Named(wouldSleep || card.IsDormant() ? "bad" : "secondary"));
}

void SelectedDisciplineInfoPopup::Equip(std::int32_t slot) {
    const DisciplinePointer card = Card();
    if (!card) return Hide(); // recycled on another device
    if (Fighter().IsLockedInTvTFight())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CantEquipDisciplineLockedInTvT);
    const FighterPointer wearer = DisciplinesController::WearerOf(*card);
    const auto goOn = [this, slot] { WarnAndEquip(slot); };
    if (wearer && wearer->IsLockedInTvTFight())
        PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::SwappingLockedDiscipline(NameOf(*wearer)),
                                                      {this, goOn});
    else
        goOn();
}

void SelectedDisciplineInfoPopup::WarnAndEquip(std::int32_t slot) {
    using namespace Screens_Popup_Disciplines;
    PopupSystem& popups = PopupSystem::Instance();
    // Looked up again, since the player may have taken time over the previous question.
    const DisciplinePointer card = Card();
    if (!card) return Hide();
    const DisciplinePointer old = CardIn(slot);
    const FighterPointer wearer = DisciplinesController::WearerOf(*card);
    // Taking a card in its cooldown from another fighter is refused outright; the cases below only
    // ask.
    if (wearer && DisciplinesController::GetEquippedDisciplineCooldownSeconds(*card) > 0)
        return popups.ShowMessagePopup(EquipEquippedByOtherFighterDormantWarning(NameOf(*wearer)));
    const auto equip = [this, slot] {
        DisciplinesController::EquipDiscipline(Subject().cardId, slot, Fighter().ID(),
                                               {this, &SelectedDisciplineInfoPopup::HandleDone});
    };
    // This is the cooldown of the card being replaced, not of the new one. It takes precedence
    // over the other wearer, so at most one question appears.
    const std::int32_t sleep = old ? DisciplinesController::GetEquippedDisciplineCooldownSeconds(*old) : 0;
    if (sleep > 0)
        popups.ShowConfirmationPopup(ReplaceDormantWarning(TimeText(sleep)), {this, equip});
    else if (wearer)
        popups.ShowConfirmationPopup(EquipEquippedByOtherFighterWarning(NameOf(*wearer)), {this, equip});
    else
        equip();
}

void SelectedDisciplineInfoPopup::OnUnequipPressed() {
    PopupSystem& popups = PopupSystem::Instance();
    const auto askForTeam = [this] {
        if (!Fighter().IsLockedInTvTFight()) return Unequip();
        PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::RemovingLockedDiscipline,
                                                      {this, &SelectedDisciplineInfoPopup::Unequip});
    };
    const DisciplinePointer card = Card();
    if (!card) return Hide();
    const std::int32_t sleep = DisciplinesController::GetEquippedDisciplineCooldownSeconds(*card);
    if (sleep > 0)
        popups.ShowConfirmationPopup(Screens_Popup_Disciplines::UnequipDormantWarning(TimeText(sleep)),
                                     {this, askForTeam});
    else
        askForTeam();
}

void SelectedDisciplineInfoPopup::Unequip() {
    // The slot is found only now; if the card has left the fighter in the meantime, nothing is
    // sent.
    if (const auto slot = SlotOfCard())
        DisciplinesController::UnequipDiscipline(*slot, Fighter().ID(),
                                                 {this, &SelectedDisciplineInfoPopup::HandleDone});
}

// Also hides after a failure: if only the response was lost, the card has changed its place.
void SelectedDisciplineInfoPopup::HandleDone(bool) {
    Hide();
}

void SelectedDisciplineInfoPopup::OnManagePressed() {
    // Copied before Hide, so that opening the collection doesn't depend on the subject of a closed
    // popup.
    const std::optional card = Subject().cardId;
    Hide();
    ScreensManager::Instance().Open(Screens::Disciplines_DisciplinesCollectionScreen, card);
}

}
