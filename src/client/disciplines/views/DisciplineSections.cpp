/*
 * Implements the sections of the collection popup in which the player upgrades, rerolls, boosts or
 * recycles a card. Show() draws a section for the popup's card and chosen stat. A click fetches
 * the card again with CardForAction(), checks the stat and the price where needed, and sends the
 * request to DisciplinesController, or to GladiatorController when the popup is about the
 * gladiator. The callback then redraws the popup, opens another section or leaves. Sections keep
 * little state of their own; the card and the selected stat belong to the popup.
 */
#include "client/disciplines/views/DisciplineSections.h"

#include "base/ui/Ink.h"
#include "client/device/audio/AudioManager.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/views/DisciplinesCollectionPopup.h"
#include "client/gladiator/GladiatorController.h"
#include "client/player/ManagerPerksController.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserOperations.h"
#include "client/screens/PopupSystem.h"
#include "shared/rules/DisciplineHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "texts/Disciplines.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

// Optional because not every section has a price. Those that call ShowCost() need it.
DESCRIBE(DisciplineSection, Component) {
    OPTIONAL_FIELDS(cost);
}
DESCRIBE(UpgradeSection, DisciplineSection) {
    FIELDS(description, nextEffect, fullyUpgraded, upgrade, forge);
    HANDLERS(OnUpgradeClicked);
}
DESCRIBE(RerollSection, DisciplineSection) {
    FIELDS(chosenStat);
    HANDLERS(OnRerollClicked);
}
DESCRIBE(RerollKeepSection, DisciplineSection) {
    FIELDS(oldStat, newStats, pulse, useNew, useNewText);
    HANDLERS(OnKeepNew, OnKeepOld);
}
DESCRIBE(BoostSection, DisciplineSection) {
    FIELDS(chosenStat, gain, before, arrow, after, boost);
    HANDLERS(OnBoostClicked);
}
DESCRIBE(RecycleSection, DisciplineSection) {
    FIELDS(perkChances, lockedSection, recycle);
    HANDLERS(OnRecycleClicked, OnUnlock);
}

namespace {

constexpr double hammerFalls = 1; // seconds after it was raised

// The bonus that the manager's perks may add to the card's reward.
std::string PerkChancesOf(const UserDiscipline& card) {
    ItemIdCounts bonuses{{CurrencyType::DisciplineRerollTokens, 1}};
    const ItemIdCount all =
        DisciplineHelper::GetfullDisciplinePointsBonus(static_cast<std::int32_t>(card.Rarity), card.Level);
    // Leaves out the points when the card gives no such bonus, so that no chance is listed for an
    // amount of 0.
    if (all.Count > 0) bonuses.push_back(all);
    return ManagerPerksController::Instance().GetBonusChances(bonuses);
}

// Credits can be bought; points and tokens must be earned.
bool CanPay(const ItemIdCounts& price) {
    // This may open a popup, so call it only in answer to a click and after the other checks.
    const UserEconomy& economy = UserController::UserEconomy();
    if (economy.CanBuy(price)) return true;
    const auto asks = [&](CurrencyType currency) {
        return std::ranges::any_of(price, [&](const ItemIdCount& item) { return item.CurrencyType() == currency; });
    };
    // One entry in either currency is enough to take this way, even if the price also contains
    // something that must be earned. The shop check then decides the result.
    if (asks(CurrencyType::Credits) || asks(CurrencyType::GladiatorSerum))
        return economy.CanBuyCheckWithPopupSuggestingShopScreen(price);
    const bool needsToken = asks(CurrencyType::BoostToken);
    PopupSystem::Instance().ShowConfigurableMessagePopup(
        {.Text = needsToken ? Screens_DisciplinesUpgradePopup::InsufficentBoostTokens
                            : Screens_DisciplinesUpgradePopup::InsufficentFunds,
         .SubText = needsToken ? Screens_DisciplinesUpgradePopup::GetBoostTokens
                               : Screens_DisciplinesUpgradePopup::YouCanRecycle,
         .ForceShowOkayButton = true,
         .Cost = price});
    return false;
}

}

// Looked up on each call and dereferenced without a check, so sections may use it only while the
// popup exists.
DisciplinesCollectionPopup& DisciplineSection::Popup() const {
    return *PopupSystem::Instance().GetPopup<DisciplinesCollectionPopup>();
}

void DisciplineSection::ShowCost(const UserDiscipline& card) {
    cost->Init(Price(card));
    cost->ValidateAmountAgainstUserCurrencies();
}

bool DisciplineSection::HasChosenStat() const {
    // The id 0 means that no stat is selected. The player is told so here, and callers just stop.
    if (Popup().SelectedStatID() != 0) return true;
    PopupSystem::Instance().ShowMessagePopup(Screens_DisciplinesRerollPopup::YouMustSelectStat);
    return false;
}

void UpgradeSection::Show(const UserDiscipline& card, const DisciplineStat*) {
    // Remembers which level the displayed price belongs to; OnUpgradeClicked() compares it with
    // the card's current level.
    shownLevel = card.Level;
    const bool isAtTop = card.IsMaxedLevel();
    const std::int32_t next = card.Level + 1;
    const std::int32_t effectLevel = card.EffectLevel();
    const std::string name = card.GetDisciplineTypeName();
    using namespace Screens_DisciplineCollectionPopup_Upgrade;
    // The text depends on where the next level lies relative to the one that activates the effect.
    // If that is 5, a level 2 card gets the text for low levels, a level 4 card the one for
    // activating the bonus, and a level 5 card the one for high levels.
    description->SetText(next < effectLevel    ? upgradeInfoOnLowLevel(next, effectLevel, name)
                         : next == effectLevel ? upgradeInfoForActivatingBonus(next, name)
                                               : upgradeInfoOnHighLevel(next, name));
    // Describes the next level, but never one below the effect level. With an effect level of 5
    // and a maximum of 10, a level 2 card shows the effect at 5 and a level 6 card that at 7. The
    // inner limit keeps a level 10 card from asking for 11.
    nextEffect->SetText(card.GetDisciplineTypeDescription(std::max(std::min(next, card.MaxLevel()), effectLevel)));
    for (const auto& part : {description, nextEffect})
        part->Object().SetActive(!isAtTop);
    fullyUpgraded->Object().SetActive(isAtTop);
    fullyUpgraded->SetColor(ui::Ink::Named(RarityColor(card.Rarity)));
    upgrade->Object().SetActive(!isAtTop);
    cost->Object().SetActive(!isAtTop);
    if (!isAtTop) ShowCost(card);
}

// Stops the glow if the player leaves during it.
void UpgradeSection::Hidden() {
    if (!forge) return;
    forge->SetEnabled(false);
    forge->SetAndApply(0);
}

void UpgradeSection::OnUpgradeClicked() {
    const DisciplinePointer card = Popup().CardForAction();
    // Upgraded on another device, or the response was lost: the next level has another price.
    const bool isOutdated = card && card->Level != shownLevel;
    if (isOutdated) Popup().ShowCard();
    // The button stays held after a click until ManualRelease(), so this exit has to release it;
    // otherwise Forge() does. The order matters: Price() needs a card, and an outdated one should
    // show its new price before the player is asked to pay.
    if (!card || isOutdated || !CanPay(Price(*card))) return upgrade->ManualRelease();
    StartRoutine(Forge(card->Id));
}

Routine UpgradeSection::Forge(std::int64_t cardId) {
    // An answer left from the previous upgrade would end the wait below at once.
    answer.reset();
    forge->PlayForward();
    DisciplinesController::UpgradeDiscipline(cardId, {this, [this](bool worked) { answer = worked; }});
    // The request is already under way while the hammer falls. An answer after 0.2 seconds still
    // waits for the full second; one after 3 seconds is awaited with the glow on.
    co_await Seconds(hammerFalls);
    co_await Until([this] { return answer.has_value(); });
    forge->PlayReverse();
    upgrade->ManualRelease();
    if (!*answer) co_return;
    AudioManager::Instance().PlaySound(UISound::Talent);
    Popup().ShowCard();
    // Fetched again after the upgrade, because the level must be the new one. Stats are keyed by
    // the level that opens them: going from 2 to 3 looks for key 3. If that level opens no stat,
    // Strike() gets 0.
    const DisciplinePointer card = Popup().Card();
    const auto opened = card->DisciplineStats.find(card->Level);
    Popup().Strike(opened == card->DisciplineStats.end() ? 0 : opened->second.Id);
}

namespace {

ItemIdCounts GladiatorPrice(GladiatorUpgradeType type, const UserDiscipline& card) {
    return GladiatorHelper::GetUpgradeCost(type, static_cast<std::int32_t>(card.Rarity));
}

}

ItemIdCounts DisciplineSection::RerollPrice(const UserDiscipline& card) const {
    return Popup().IsGladiator() ? GladiatorPrice(GladiatorUpgradeType::Reroll, card) : card.RerollCost();
}

void RerollSection::Show(const UserDiscipline& card, const DisciplineStat* stat) {
    chosenStat->SetText(stat ? stat->GetStatSummaryString() : Screens_DisciplinesCollectionScreen::ChooseAStat);
    chosenStat->SetColor(ui::Ink::Named(stat ? "text" : "secondary"));
    ShowCost(card);
}

void RerollSection::OnRerollClicked() {
    const DisciplinePointer card = Popup().CardForAction();
    if (!card || !HasChosenStat()) return;
    // The gladiator's new stats come back through the callback and are kept by the popup, whereas
    // other cards get replacement cards that wait in the collection.
    if (Popup().IsGladiator())
        return GladiatorController::Instance().RerollStat(*card, Popup().SelectedStatID(),
                                                          {&Popup(), &DisciplinesCollectionPopup::OfferGladiatorStats});
    // Holds the id rather than the card, as the response may change the collection.
    const auto choose = [this, id = card->Id](bool worked) {
        if (worked) Popup().Open(DisciplinesCollectionPopupRightSectionType::RerollKeep, id);
    };
    if (DisciplinesController::IsWaitingForChoice(*card))
        return choose(true); // already paid, but the response was lost
    if (CanPay(Price(*card)))
        DisciplinesController::RerollDiscipline(card->Id, Popup().SelectedStatID(), {this, choose});
}

void RerollKeepSection::Started() {
    newStats->OnPressed += {this, [this](ui::ListRow& row) {
                                Choose(row.Id());
                                // Show() disables this button, so it can be used only once an
                                // offer has been pressed.
                                useNew->SetInteractable(true);
                                useNewText->SetText(Screens_DisciplinesCollectionScreen::UseThisStat);
                            }};
}

// The offers pulse until the player chooses one; then the others fade.
void RerollKeepSection::Choose(std::int64_t offerId) {
    // An id of 0 stands for no choice: the pulse runs and all rows are opaque. Otherwise the pulse
    // is put back to its start and stopped, and the other rows go to half opacity.
    newStats->Choose(offerId);
    pulse->SetAndApply(0);
    pulse->SetEnabled(offerId == 0);
    for (const auto& row : newStats->Rows())
        row->GetComponent<ui::Area>()->SetAlpha(offerId == 0 || row->Id() == offerId ? 1 : 0.5F);
}

void RerollKeepSection::Show(const UserDiscipline& card, const DisciplineStat*) {
    const auto choice = DisciplinesController::GetRerollChoice(card.Id);
    std::vector<ShownStat> offers;
    // The id of a row differs between the two cases: for the gladiator it is a stat id, otherwise
    // the id of the replacement card. OnKeepNew() relies on this when it passes on the chosen id.
    // A replacement with no stat that differs from the card is not listed.
    if (Popup().IsGladiator())
        for (const DisciplineStat& stat : Popup().GladiatorStats())
            offers.push_back({stat.Id, stat});
    else if (choice)
        for (const DisciplinePointer& offer : choice->offers)
            if (const DisciplineStat* const stat = offer->GetFirstNonMatchingStat(card))
                offers.push_back({offer->Id, *stat});
    // The gladiator's old stat is the one selected for the reroll. For other cards it is derived
    // from the offers and may be null, which leaves the text empty.
    const DisciplineStat* const old = Popup().IsGladiator() ? card.FindStat(Popup().SelectedStatID())
                                      : choice              ? choice->OldStat()
                                                            : nullptr;
    oldStat->SetText(old ? old->GetStatSummaryString() : "");
    // Drops the choice from an earlier showing, so that its id can't be sent for the new offers.
    Choose(0);
    newStats->Show(std::move(offers));
    useNew->SetInteractable(false);
    useNewText->SetText(Screens_DisciplinesCollectionScreen::ChooseAStat);
}

void RerollKeepSection::OnKeepNew() {
    const DisciplinePointer card = Popup().CardForAction();
    if (!card || newStats->Chosen() == 0) return;
    if (Popup().IsGladiator())
        GladiatorController::Instance().KeepStat(card->Id, newStats->Chosen(),
                                                 {this, &RerollKeepSection::HandleGladiatorKept});
    else
        Keep(newStats->Chosen(), card->Id);
}

void RerollKeepSection::HandleGladiatorKept(bool worked) {
    // Leaves if another device has replaced the card; otherwise the player can choose again.
    if (!worked) return void(Popup().CardForAction());
    // The stat changes within the gladiator's card, so the popup reopens with the same card id,
    // unlike in Keep().
    Popup().Open(DisciplinesCollectionPopupRightSectionType::Reroll, Popup().Subject().cardId);
}

void RerollKeepSection::OnKeepOld() {
    // Keeping the old stat is sent as a choice too, with the id of the stat that was to be
    // replaced.
    if (Popup().IsGladiator())
        return GladiatorController::Instance().KeepStat(Popup().Subject().cardId, Popup().SelectedStatID(),
                                                        {this, &RerollKeepSection::HandleGladiatorKept});
    if (const auto choice = DisciplinesController::GetRerollChoice(Popup().Subject().cardId))
        Keep(choice->card->Id, choice->offers.front()->Id);
    else
        Popup().Leave(); // the player has chosen on another device
}

void RerollKeepSection::Keep(std::int64_t keepId, std::int64_t discardId) {
    // The kept card may be a replacement with another id than the popup's current card, so the
    // popup is opened for keepId.
    const auto kept = [this, keepId](bool worked) {
        if (!worked) return HandleKeepFailed();
        Popup().Open(DisciplinesCollectionPopupRightSectionType::Reroll, keepId);
    };
    DisciplinesController::RerollKeepDiscipline(keepId, discardId, {this, kept});
}

// The server may have applied the choice although its response was lost. Don't trap the player here.
void RerollKeepSection::HandleKeepFailed() {
    UserOperations::RefreshUserInfo();
    Popup().Leave();
}

ItemIdCounts BoostSection::Price(const UserDiscipline& card) const {
    return Popup().IsGladiator() ? GladiatorPrice(GladiatorUpgradeType::Boost, card)
                                 : DisciplinesController::GetBoostStatCost();
}

void BoostSection::Show(const UserDiscipline& card, const DisciplineStat* stat) {
    chosenStat->SetText(stat ? stat->GetStatNameString(false) : Screens_DisciplinesCollectionScreen::ChooseAStat);
    chosenStat->SetColor(ui::Ink::Named(stat ? "text" : "secondary"));
    gain->SetActive(stat != nullptr);
    // The button stays active without a stat, so that a click can tell the player to choose one.
    // Only a stat at its maximum disables it.
    boost->SetInteractable(!stat || !stat->IsMaxedOut());
    if (stat) {
        arrow->SetActive(!stat->IsMaxedOut());
        const double more = stat->BoostedValue();
        before->SetText(stat->GetStatValueString());
        after->SetText(stat->IsMaxedOut() ? std::string(Screens_DisciplinesCollectionScreen::StatIsAtTop)
                                          : stat->GetStatValueString(more));
        // The accent colour marks a boost that reaches the maximum. With a maximum of 12, going
        // from 10 to 12 is shown in it; with a maximum of 15 the same step is shown as "good".
        after->SetColor(ui::Ink::Named(more >= stat->MaxValue() ? "accent" : "good"));
    }
    ShowCost(card);
}

void BoostSection::OnBoostClicked() {
    const DisciplinePointer card = Popup().CardForAction();
    // The stat is checked before the price, so that the player sees one message at a time.
    if (!card || !HasChosenStat() || !CanPay(Price(*card))) return;
    const auto boosted = [this](bool worked) {
        // Redraws after a failure too, so that the popup shows the card's present state. The stat
        // is struck only if the boost worked.
        Popup().ShowCard();
        if (worked) Popup().Strike(Popup().SelectedStatID());
    };
    if (Popup().IsGladiator())
        GladiatorController::Instance().BoostStat(card->Id, Popup().SelectedStatID(), {this, boosted});
    else
        DisciplinesController::BoostStat(card->Id, Popup().SelectedStatID(), {this, boosted});
}

void RecycleSection::Show(const UserDiscipline& card, const DisciplineStat*) {
    // Not ShowCost(): this amount is what the player receives, so it isn't compared with what they
    // own.
    cost->Init(Price(card));
    perkChances->SetText(PerkChancesOf(card));
    // A locked card shows this section in place of the recycle button and has to be unlocked
    // first.
    lockedSection->SetActive(card.MassRecycleLocked);
    recycle->Object().SetActive(!card.MassRecycleLocked);
}

// Asks for confirmation first if the card has the highest level, then if a fighter uses it.
void RecycleSection::OnRecycleClicked() {
    const DisciplinePointer card = Popup().CardForAction();
    if (!card) return;
    // Holds the card itself, which keeps it alive while the first question is open.
    const auto askForWearer = [this, card] {
        if (!card->IsEquipped()) return Recycle();
        using namespace Screens_DisciplineCollectionPopup_Recycle;
        PopupSystem::Instance().ShowConfigurableMessagePopup({.Text = RecycleEquippedWarningMain,
                                                              .SubText = RecycleEquippedWarningSubText,
                                                              .OnConfirmCallback = {this, &RecycleSection::Recycle},
                                                              .ForceShowCancelButton = true});
    };
    // Only a legendary card at its highest level gets this question; others go straight to the one
    // about the wearer.
    if (card->Rarity == DisciplineRarity::Legendary && card->IsMaxedLevel())
        PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ConfirmRecyclingUpgradedLegendaryCard,
                                                      {this, askForWearer});
    else
        askForWearer();
}

void RecycleSection::Recycle() {
    const auto recycled = [this](bool worked) {
        if (worked) Popup().Leave();
    };
    // Fetched anew, since the card may have changed while the player was answering the questions.
    if (const DisciplinePointer card = Popup().CardForAction())
        DisciplinesController::RecycleDisciplines({card->Id}, {this, recycled});
}

void RecycleSection::OnUnlock() {
    // The result isn't needed: the redraw shows whichever lock state the card has afterwards.
    const auto unlocked = [this](bool) { Popup().ShowCard(); };
    if (const DisciplinePointer card = Popup().CardForAction())
        DisciplinesController::LockDisciplineFromMassRecycling(*card, {this, unlocked});
}

}
