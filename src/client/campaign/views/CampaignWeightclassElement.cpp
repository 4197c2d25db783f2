/*
 * Fills one row of the ladder list from the class's current opponent and the campaign's state.
 * Fill sets the texts, marks and progress at once, while the picture arrives later through a
 * callback. shownPicture links the two: it holds the file wanted last, so repeated fills load
 * nothing and late answers are ignored.
 */
#include "client/campaign/views/CampaignWeightclassElement.h"

#include "base/ui/Label.h"
#include "base/ui/Picture.h"
#include "base/ui/ProgressBar.h"
#include "client/campaign/CampaignController.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/fighters/FighterHelper.h"
#include "shared/data/Storage.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Fights.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CampaignWeightclassElement, ui::ListRow) {
    FIELDS(picture, className, stageLabel, progress, lock, boss, waitingChest, completed);
}

void CampaignWeightclassElement::Fill(const CampaignFighterWrapper& opponent) {
    const CampaignController& campaign = CampaignController::Instance();
    const std::uint8_t weightClass = opponent.WeightClass();
    const bool isDone = campaign.HasBeatenAll(weightClass);
    // A completed ladder stays open even without a fighter in the class.
    const bool isOpen = isDone || CampaignController::UserHasFighterInWeightClass(weightClass);
    const MilestoneData* const chest = campaign.GetDisplayedWeightClassMilestone(weightClass);
    className->SetText(FighterHelper::WeightClassString(weightClass));
    stageLabel->SetText(isDone ? Screens_Campaign::Completed.Text() : Screens_Campaign::StageName(opponent.Stage()));
    // The opponent's own stage counts only when the ladder is done. Of 40 stages, an opponent at
    // stage 12 means 11 beaten; a finished ladder gives 40 of 40, a full bar.
    const std::int32_t beaten = opponent.Stage() - (isDone ? 0 : 1);
    progress->SetValue(static_cast<float>(beaten) / static_cast<float>(CampaignController::GetTotalStagesCount()));
    lock->SetActive(!isOpen);
    boss->SetActive(isOpen && opponent.IsBoss() && !opponent.IsBeaten());
    completed->SetActive(isDone);
    waitingChest->SetActive(chest && campaign.IsClaimable(weightClass, chest->ID));
    picture->SetAlpha(isOpen ? 0.85F : 0.25F);
    ShowPicture(weightClass);
}

void CampaignWeightclassElement::ShowPicture(std::uint8_t weightClass) {
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(weightClass);
    // A missing row counts as 0, the initial value of shownPicture, so a new row then requests
    // nothing.
    const std::int32_t file = row ? row->CampaignPrerenderAsset : 0;
    // Stores the new file and compares the old one in a single step; the id must be in place
    // before the request, as the callback checks it.
    if (std::exchange(shownPicture, file) == file) return;
    // Otherwise the previous class's picture would stay until the new one arrives.
    picture->SetTexture(nullptr);
    const auto arrived = [this](std::int32_t id, const std::shared_ptr<Texture>& texture) {
        // If file 7 is requested and then file 9, a late answer for 7 no longer matches and is
        // dropped.
        if (shownPicture != id) return;
        picture->SetTexture(texture);
        if (!texture) shownPicture = 0; // so that the picture is requested again next time
    };
    AssetsDatabase::RequestFile<Texture>(file, {this, arrived}, 0);
}

}
