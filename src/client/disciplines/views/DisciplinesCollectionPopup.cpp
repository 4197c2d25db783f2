/*
 * Shows one card together with one of several sections that act on it, such as upgrade, reroll or
 * recycle. The subject holds the card id, the section and the gladiator flag; Open replaces it and
 * Refresh rebuilds the popup from it. ShowCard is the smaller redraw, which keeps the chosen stat.
 * While a reroll choice is pending the popup can't be dismissed with Hide, and ResumeCardChoice
 * brings it back for an unfinished choice.
 */
#include "client/disciplines/views/DisciplinesCollectionPopup.h"

#include "client/disciplines/DisciplineHooks.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/Screens.h"
#include "client/hub/HubHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserDisciplines.h"
#include "client/screens/PopupSystem.h"
#include "texts/Disciplines.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplinesCollectionPopup, PopupPanel) {
    FIELDS(title, cross, details, cardFace, owned, sections);
}

FILL_HOOK(ResumeCardChoice, [] {
    if (const auto choice = DisciplinesController::GetRerollChoice())
        PopupSystem::Instance().Show(
            Popups::DisciplinesCollectionPopup,
            DisciplineWork{choice->card->Id, DisciplinesCollectionPopupRightSectionType::RerollKeep});
});

// The one place that decides where the card comes from, so the rest of the popup treats gladiator
// cards and the player's own alike. The result can be null.
DisciplinePointer DisciplinesCollectionPopup::Card() const {
    return IsGladiator() ? GladiatorDiscipline(Subject().cardId)
                         : UserController::UserDisciplines().GetDiscipline(Subject().cardId);
}

DisciplinePointer DisciplinesCollectionPopup::CardForAction() {
    DisciplinePointer card = Card();
    // Calls Leave because Hide would do nothing in the RerollKeep section.
    if (!card) Leave();
    return card;
}

void DisciplinesCollectionPopup::Refresh() {
    using enum Section;
    const Section section = Subject().section;
    namespace Texts = Screens_DisciplinesCollectionScreen;
    // Reroll and RerollKeep both end in the last branch and share a title.
    title->SetText(section == Upgrade     ? Texts::Upgrade
                   : section == Recycle   ? Texts::Recycle
                   : section == BoostStat ? Texts::BoostStat
                                          : Texts::Reroll);
    cross->SetActive(section != RerollKeep);
    // 0 means that no stat is chosen. It is reset before ShowCard, so a choice made in one section
    // doesn't carry over to the next.
    selectedStat = 0;
    details->Choose(0);
    // The enum value is the index, so the order of `sections` must follow the enum: for value 2,
    // only sections[2] is active.
    for (std::size_t i = 0; i < sections.size(); ++i)
        sections[i]->Object().SetActive(i == static_cast<std::size_t>(section));
    ShowCard();
}

void DisciplinesCollectionPopup::ShowCard() {
    const DisciplinePointer card = Card();
    if (!card) return;
    details->Init(*card);
    DisciplineSection& section = *sections[static_cast<std::size_t>(Subject().section)];
    section.Show(*card, card->FindStat(selectedStat));
    std::vector<CurrencyType> currencies;
    for (const ItemIdCount& item : section.Price(*card))
        currencies.push_back(item.CurrencyType());
    // After the last upgrade there is no next price, but the player still sees what is left.
    if (!currencies.empty()) owned->InitUserCurrencies(currencies);
}

void DisciplinesCollectionPopup::Open(Section section, std::int64_t cardId) {
    // IsGladiator is read from the old subject before the new one replaces it, so the flag
    // survives a change of section.
    SetSubject(DisciplineWork{cardId, section, IsGladiator()});
    Refresh();
}

void DisciplinesCollectionPopup::Hide() {
    if (Subject().section != Section::RerollKeep) Leave();
}

void DisciplinesCollectionPopup::Shown() {
    PopupPanel::Shown();
    details->OnStatPressed += {this, &DisciplinesCollectionPopup::HandleStatPressed};
}

void DisciplinesCollectionPopup::Hidden() {
    details->OnStatPressed -= {this, &DisciplinesCollectionPopup::HandleStatPressed};
    PopupPanel::Hidden();
}

void DisciplinesCollectionPopup::HandleStatPressed(std::int64_t statId) {
    const DisciplinePointer card = Card();
    const DisciplineStat* const stat = card ? card->FindStat(statId) : nullptr;
    const DisciplineSection& section = *sections[static_cast<std::size_t>(Subject().section)];
    // Ignores the press unless the section wants a stat and the card has unlocked it: a stat that
    // requires level 5 can't be chosen on a level 4 card.
    if (!stat || !section.WantsStat() || card->Level < stat->RequiredLevelToUnlock) return;
    selectedStat = statId;
    details->Choose(statId);
    // Refresh would set the selection back to 0, so only the card is redrawn.
    ShowCard();
}

void DisciplinesCollectionPopup::OfferGladiatorStats(std::vector<DisciplineStat> stats) {
    // Open resets the selection through Refresh, so the stat being replaced is saved here,
    // restored afterwards and drawn by a second ShowCard. The new stats are stored before Open
    // because Open already shows the section.
    const std::int64_t stat = selectedStat;
    gladiatorStats = std::move(stats);
    Open(Section::RerollKeep, Subject().cardId);
    selectedStat = stat;
    ShowCard();
}

void DisciplinesCollectionPopup::Strike(std::int64_t statId) {
    cardFace->Strike();
    details->Reveal(statId);
}

}
