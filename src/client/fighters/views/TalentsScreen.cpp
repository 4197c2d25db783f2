/*
 * Shows a fighter's talents of one rarity, lets the player equip one or unlock more, and presents
 * newly unlocked ones as cards to turn over. Changes lead to ShowTalents, which reads the talents
 * anew, settles the choice and the new marks, fills the list and then has ShowChosen fill the
 * details. These methods share `rarity`, `chosenId` and `newIds`. Equipping and unlocking first
 * check the price and may ask for confirmation; the callbacks given to TalentsController lead back
 * to ShowTalents.
 */
#include "client/fighters/views/TalentsScreen.h"

#include "base/core/Log.h"
#include "base/ui/Ink.h"
#include "client/device/UISound.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/TalentScreens.h"
#include "client/fighters/views/FighterInfoSlot.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyInfoPopup.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TalentSelectionItem, ui::ListRow) {
    FIELDS(shine, icon, equipped, lock, newMark);
}
DESCRIBE(TalentsCategoryScreen, VekScreen) {
    FIELDS(rarities, talents, glow, icon, talentName, description, state, equip, changeCost, unlock, firstUnlock,
           unlockCost, free, allUnlocked, currencies);
    HANDLERS(RarityPressed, OnTalentChosen, OnTalentUnlocked);
}
DESCRIBE(UnlockableCard, ui::ListRow) {
    FIELDS(back, appearing, backPicture, face, shine, icon, talentName, effect);
    HANDLERS(Reveal);
}
DESCRIBE(TalentsUnlockedPopup, PopupPanel) {
    FIELDS(title, cards, hint);
}

void TalentSelectionItem::Fill(const TalentData& talent) {
    icon->SetSpriteName(talent.SpriteName());
    icon->SetColor(ui::Ink::Named(talent.Unlocked ? "text" : "disabled"));
    // Alpha 0 makes the shine of a locked talent invisible.
    shine->SetColor(talent.Unlocked ? ui::Ink::Named(RarityColor(talent.Type)) : Color{0, 0, 0, 0});
    equipped->SetActive(talent.isEquipped);
    lock->SetActive(!talent.Unlocked);
    newMark->SetActive(talent.isNew);
}

void TalentsCategoryScreen::Open() {
    rarity = Subject().rarity;
    // Redraws the whole list and not just the details, because choosing a talent also removes its
    // new mark.
    talents->OnPressed += {this, [this](ui::ListRow& row) {
                               chosenId = static_cast<std::int16_t>(row.Id());
                               ShowTalents();
                           }};
    // Toggles are in rarity order, but rarities count from 1: rarity 3 is the toggle at index 2.
    // RarityPressed does the reverse.
    rarities[static_cast<std::size_t>(rarity) - 1]->SetValueSilently(true);
    VekScreen::Open(); // last, because it shows the talents
}

void TalentsCategoryScreen::RefreshScreen() {
    ChangeCrossPanelTitle(IsGladiatorFighter(Fighter()->ID())
                              ? std::string(Screens_FilteredTalentsScreen::ChooseTalent)
                              : Screens_FilteredTalentsScreen::Talents(Fighter()->GetFullName()));
    const Delegate<const FighterInfo&> follow(this, &TalentsCategoryScreen::FollowFighter);
    // Removing the handler before adding it keeps one subscription however often the screen
    // refreshes. Otherwise one update would redraw the talents several times.
    Fighter()->OnFighterUpdated -= follow;
    Fighter()->OnFighterUpdated += follow;
    ShowTalents();
}

void TalentsCategoryScreen::Hidden() {
    // Stops updates of the fighter from redrawing a hidden screen.
    if (Fighter()) Fighter()->OnFighterUpdated -= {this, &TalentsCategoryScreen::FollowFighter};
    VekScreen::Hidden();
}

void TalentsCategoryScreen::RarityPressed() {
    // If no toggle is on, the rarity stays as it was.
    for (std::size_t i = 0; i < rarities.size(); ++i)
        if (rarities[i]->Value()) rarity = static_cast<TalentType>(i + 1);
    // 0 stands for no choice, so ShowTalents picks one from the new rarity.
    chosenId = 0;
    talents->Clear();
    ShowTalents();
}

void TalentsCategoryScreen::ShowTalents() {
    std::vector<TalentData> all = TalentsController::GetTalentsByType(rarity, *Fighter());
    const auto equippedOne = std::ranges::find(all, true, &TalentData::isEquipped);
    // Without a choice, takes the equipped talent, or else the first. For ids 4, 7 and 9 with 7
    // equipped that is 7; with none equipped it is 4. An empty list leaves the choice at 0.
    if (chosenId == 0 && !all.empty()) chosenId = equippedOne == all.end() ? all.front().Id : equippedOne->Id;
    // A chosen talent counts as viewed, so it must leave the set before the marks are made below.
    newIds.erase(chosenId);
    for (TalentData& talent : all)
        talent.isNew = newIds.contains(talent.Id);
    const bool hasMore = std::ranges::any_of(all, std::logical_not(), &TalentData::Unlocked);
    firstUnlock->SetActive(std::ranges::none_of(all, &TalentData::Unlocked)); // there is nothing to equip yet
    // Gives `all` away, so whatever is derived from it has to be computed above.
    talents->Show(std::move(all));
    talents->Choose(chosenId);

    currencies->InitUserCurrencies(TalentsController::Currencies(*Fighter(), rarity), {.tapForInfoPopup = true});
    // An empty price means that unlocking is free.
    const ItemIdCounts price = TalentsController::UnlockCost(rarity);
    // The first talents are free, but only once the fighter has a slot for them.
    unlock->Object().SetActive(hasMore && (!price.empty() || Fighter()->Talents().contains(rarity)));
    allUnlocked->Object().SetActive(!hasMore);
    allUnlocked->SetText(Screens_FilteredTalentsScreen::allTalentsUnlocked(Util::GetLocalizedName(rarity)));
    unlockCost->Object().SetActive(!price.empty());
    free->SetActive(price.empty());
    if (!price.empty()) {
        unlockCost->Init(price);
        unlockCost->ValidateAmountAgainstUserCurrencies();
    }
    // Has to follow Show and Choose, because it reads the chosen talent back from the list.
    ShowChosen();
}

// The result points into the list's entries, so don't keep it once the list is filled again. It is
// null if no entry has the chosen id, as in an empty list.
const TalentData* TalentsCategoryScreen::Chosen() const {
    for (int i = 0; i < talents->Count(); ++i)
        if (talents->EntryAt<TalentData>(i).Id == chosenId) return &talents->EntryAt<TalentData>(i);
    return nullptr;
}

void TalentsCategoryScreen::ShowChosen() {
    const TalentData* const talent = Chosen();
    if (!talent) return;
    // Changes just the hue and keeps the glow's current alpha.
    glow->SetColor(ui::Ink::Named(RarityColor(rarity)).WithAlpha(glow->Alpha()));
    icon->SetSpriteName(talent->SpriteName());
    talentName->SetText(talent->Name);
    description->SetText(talent->Description);
    const auto slot = Fighter()->Talents().find(rarity);
    const bool hasSlot = slot != Fighter()->Talents().end();
    // A free change matters only when a talent would be replaced, so an empty slot doesn't count.
    const bool hasFreeChange = hasSlot && !slot->second.IsEmpty() && slot->second.FreeChange > 0;
    const bool canEquip = hasSlot && talent->Unlocked && !talent->isEquipped;
    // A missing slot is reported before a locked talent, since even an unlocked one can't be
    // equipped without it.
    if (!hasSlot)
        state->SetText(
            Screens_TalentsCategoryScreen::UnlockAtLevel(TalentsController::GetRequiredLevelToUnlockTalent(rarity)));
    else if (!talent->Unlocked)
        state->SetText(Game_Common::locked);
    else
        state->SetText(hasFreeChange ? std::string(Screens_TalentsCategoryScreen::FreeChange) : std::string());
    state->SetColor(ui::Ink::Named(talent->Unlocked && hasFreeChange ? "good" : "secondary"));
    equip->Object().SetActive(canEquip);
    const ItemIdCounts price = TalentsController::ChangeCost(*Fighter(), rarity);
    // The price goes with the button: it stays hidden for a talent that is locked or already
    // equipped.
    changeCost->Object().SetActive(canEquip && !price.empty());
    if (price.empty()) return;
    changeCost->Init(price);
    changeCost->ValidateAmountAgainstUserCurrencies();
}

// The checks run from the strictest to the mildest: a fighter locked in a fight can't change at
// all, a free change happens at once, and a paid one needs enough currency first.
void TalentsCategoryScreen::OnTalentChosen() {
    PopupSystem& popups = PopupSystem::Instance();
    const TalentData* const chosen = Chosen();
    if (!chosen) return;
    if (Fighter()->IsLockedInTvTFight()) return popups.ShowMessagePopup(Screens_Popup::CantEquipTalentLockedInTvT);
    // Copies the talent, because the confirmation may run this later, when the pointer from Chosen
    // may no longer be valid.
    const auto equipIt = [this, talent = *chosen] {
        TalentsController::EquipTalent(*Fighter(), talent, {this, &TalentsCategoryScreen::ShowTalents});
    };
    const ItemIdCounts price = TalentsController::ChangeCost(*Fighter(), rarity);
    if (price.empty()) return equipIt();
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(price)) return;
    if (IsGladiatorFighter(Fighter()->ID())) return equipIt(); // gladiators pay with serum, without a confirmation
    popups.ShowConfirmationPopupWithCost(Screens_Popup::ConfirmChangeTalent(chosen->Name), {this, equipIt}, {}, price);
}

void TalentsCategoryScreen::OnTalentUnlocked() {
    const auto unlockIt = [this] {
        TalentsController::UnlockTalent(rarity, {this, &TalentsCategoryScreen::HandleUnlocked});
    };
    // The early return for a free unlock also guarantees that `price.front()` below has an
    // element.
    const ItemIdCounts price = TalentsController::UnlockCost(rarity);
    if (price.empty()) return unlockIt();
    const UserEconomy& economy = UserController::UserEconomy();
    // Only points for epic talents are sold.
    if (rarity != TalentType::epic && !economy.CanBuy(price))
        return CurrencyInfoPopup::ShowMissing(
            price.front().CurrencyType(), rarity == TalentType::common ? Screens_Popup::NotEnoughCommonTalentPoints
                                          : rarity == TalentType::rare ? Screens_Popup::NotEnoughRareTalentPoints
                                                                       : Screens_Popup::NotEnoughLegendaryTalentPoints);
    if (economy.CanBuyCheckWithPopupSuggestingShopScreen(price))
        PopupSystem::Instance().ShowConfirmationPopupWithCost(
            Screens_Popup::ConfirmUnlockRandomTalent(Util::GetLocalizedName(rarity)), {this, unlockIt}, {}, price);
}

// Turns the received ids into talents of the current rarity and marks them as new. The first
// becomes the choice and loses its mark at once: if 7 and 9 are drawn and 7 comes first in the
// list, only 9 stays marked. The list is redrawn before the popup opens, and also if nothing was
// drawn.
void TalentsCategoryScreen::HandleUnlocked(const std::vector<std::int16_t>& ids) {
    std::vector<TalentData> drawn = TalentsController::GetTalentsByType(rarity, *Fighter());
    std::erase_if(drawn, [&](const TalentData& talent) { return std::ranges::find(ids, talent.Id) == ids.end(); });
    newIds.insert(ids.begin(), ids.end());
    if (!drawn.empty()) chosenId = drawn.front().Id;
    ShowTalents();
    if (drawn.empty()) return void(Log::e("The server unlocked no new talents."));
    PopupSystem::Instance().Show(Popups::TalentsUnlockedPopup, std::move(drawn));
}

void UnlockableCard::Fill(const TalentData& talent) {
    const char* const backs[] = {"talentsBacksideCommon", "talentsBacksideRare", "talentsBacksideEpic",
                                 "talentsBacksideLegendary"};
    // Types 1 to 4 map to indices 0 to 3, so the array must keep the order of TalentType.
    backPicture->SetSpriteName(backs[static_cast<std::size_t>(talent.Type) - 1]);
    // Turns the card face down again, in case this row was revealed before.
    back->SetActive(true);
    face->SetActive(false);
    // Each card waits 0.1 longer than the one before it: index 0 starts at once, index 3 after
    // 0.3.
    appearing->delay = 0.1F * static_cast<float>(Index());
    appearing->ResetToBeginning();
    appearing->PlayForward();
    shine->SetColor(ui::Ink::Named(RarityColor(talent.Type)));
    icon->SetSpriteName(talent.SpriteName());
    talentName->SetText(talent.Name);
    effect->SetText(talent.Description);
}

void UnlockableCard::Reveal() {
    back->SetActive(false);
    face->SetActive(true); // starts the flip animation
    AudioManager::Instance().PlaySound(UISound::Talent);
    // Passes the tap on to the list, whose handler in TalentsUnlockedPopup then shows this card's
    // description as the hint.
    Press();
}

void TalentsUnlockedPopup::Started() {
    PopupPanel::Started();
    cards->OnPressed +=
        {this, [this](ui::ListRow& row) { hint->SetText(cards->EntryAt<TalentData>(row.Index()).Description); }};
}

void TalentsUnlockedPopup::Refresh() {
    // Stays until the first card is turned over.
    hint->SetText(Screens_TalentsUnlockScreenScreen::TapToReveal);
    title->SetText(Subject().size() == 1 ? Screens_TalentsUnlockScreenScreen::NewTalentUnlocked
                                         : Screens_TalentsUnlockScreenScreen::NewTalentsUnlocked);
    cards->Clear();
    cards->Show(Subject());
}

}
