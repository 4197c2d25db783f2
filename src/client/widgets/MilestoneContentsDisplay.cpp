/*
 * Fills the popup for one milestone chest and drives its button. Refresh draws the chest from its
 * current status and remembers whether it could be claimed at that moment. OnClaim checks the
 * status again and either calls the claim delegate, which leaves the popup open, or hides the
 * popup. HandOut comes later, with the result of the claim, and passes Hide on so that the popup
 * closes after the rewards were shown.
 */
#include "client/widgets/MilestoneContentsDisplay.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/device/audio/AudioManager.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/ManagerPerksController.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/BundleContentDisplay.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Widgets.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MilestoneContentsDisplay, PopupPanel) {
    FIELDS(chestIcon, sign, points, requiredLabel, button, contents, bonusChances);
    HANDLERS(OnClaim);
}

void MilestoneContentsDisplay::Refresh() {
    const MilestoneChest& chest = *Subject().chest;
    wasReady = chest.CurrentStatus() == MilestoneStatus::UNLOCKED;
    chestIcon->SetSpriteName(MilestoneChest::PictureOf(chest.CurrentStatus(), chest.IsGoldenChest()));
    const bool isLocked = chest.CurrentStatus() == MilestoneStatus::LOCKED;
    sign->SetSpriteName(isLocked ? "Locked" : "Check");
    sign->SetColor(ui::Ink::Named(isLocked ? "secondary" : "good"));
    points->Object().SetActive(!Subject().pointsSprite.empty());
    points->SetSpriteName(Subject().pointsSprite);
    requiredLabel->SetText(GlobalizationServiceFormatter::NumberToString(chest.Data().RequiredTreshold));
    if (chest.CurrentStatus() == MilestoneStatus::OPENED)
        contents->ShowContent(chest.Data().AssetIDs, CurrencyDataCollection::Create(chest.Data().Rewards));
    else
        contents->ShowReward(chest.Data().AssetIDs, chest.Data().Rewards);
    // An empty string stands for "no bonus possible" and hides the label below.
    const std::string chances =
        Subject().hasBonusChance ? ManagerPerksController::Instance().GetBonusChances(chest.Data().Rewards) : "";
    bonusChances->SetText(chances);
    bonusChances->Object().SetActive(!chances.empty());
    // Undoes the transparency that HandOut leaves on the button.
    button->GetComponent<ui::Area>()->SetAlpha(1);
    button->GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(wasReady ? Game_Common::claim : Screens_Popup::common_ok);
}

void MilestoneContentsDisplay::OnClaim() {
    // The status may have changed since Refresh, so the decision below must not rest on `wasReady`
    // alone.
    if (Subject().chest) Subject().chest->RefreshStatus();
    const MilestoneStatus status = Subject().chest ? Subject().chest->CurrentStatus() : MilestoneStatus::LOCKED;
    if (status == MilestoneStatus::UNLOCKED) return Subject().claim();
    Hide();
    // A chest that was locked from the start just closes; the message is for one that could be
    // claimed when the popup was drawn.
    if (wasReady && status == MilestoneStatus::LOCKED)
        PopupSystem::Instance().ShowMessagePopup(Screens_Milestones::Closed);
}

void MilestoneContentsDisplay::HandOut(const ItemIdCounts& bonuses) {
    AudioManager::Instance().PlaySound(UISound::ClaimReward);
    button->GetComponent<ui::Area>()->SetAlpha(0); // keeps its place
    // Without a chest only the closing animation runs.
    if (const MilestoneChest* const chest = Subject().chest.Get()) {
        chestIcon->SetSpriteName(MilestoneChest::PictureOf(MilestoneStatus::OPENED, chest->IsGoldenChest()));
        const MilestoneData& data = chest->Data();
        // Without bonuses the content that Refresh has set stays as it is.
        if (!bonuses.empty())
            contents->ShowContent(data.AssetIDs, CurrencyDataCollection::Create(
                                                     ItemIdCountArrayExt::AddBonusToCurrency(data.Rewards, bonuses)));
    }
    contents->Pop({this, &MilestoneContentsDisplay::Hide});
}

}
