#include "client/widgets/MilestoneContentsDisplay.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "texts/Common.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MilestoneContentsDisplay) {
    d.Base<PopupPanel>()
        .Field("chestIcon", &MilestoneContentsDisplay::chestIcon)
        .Field("requiredLabel", &MilestoneContentsDisplay::requiredLabel)
        .Field("lockedHeader", &MilestoneContentsDisplay::lockedHeader)
        .Field("button", &MilestoneContentsDisplay::button)
        .Field("contents", &MilestoneContentsDisplay::contents)
        .Handler("OnClaim", &MilestoneContentsDisplay::OnClaim);
}

void MilestoneContentsDisplay::Refresh() {
    const MilestoneChest& chest = *Subject().chest;
    const bool isReady = chest.CurrentStatus() == MilestoneStatus::UNLOCKED;
    chestIcon->SetSpriteName(MilestoneChest::PictureOf(chest.CurrentStatus(), chest.IsGoldenChest()));
    lockedHeader->SetActive(chest.CurrentStatus() == MilestoneStatus::LOCKED);
    requiredLabel->SetText(GlobalizationServiceFormatter::NumberToString(chest.Data().RequiredTreshold));
    contents->Init(chest.Data().Rewards);
    button->GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(isReady ? Game_Common::claim : Screens_Popup::common_ok);
}

void MilestoneContentsDisplay::OnClaim() {
    const bool isReady = Subject().chest && Subject().chest->CurrentStatus() == MilestoneStatus::UNLOCKED;
    isReady ? Subject().claim() : Hide();
}

}
