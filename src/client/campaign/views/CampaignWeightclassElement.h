#pragma once

#include "base/ui/ListRow.h"
#include "client/campaign/CampaignFighterWrapper.h"

namespace tolvex {

namespace ui {
class Label;
class Picture;
class ProgressBar;
class Widget;
}

// The ladder of one weight class: the player's progress, and whether a chest can be claimed.
class CampaignWeightclassElement : public ui::RowOf<CampaignFighterWrapper> {
public:
    DESCRIBED(CampaignWeightclassElement)

protected:
    void Fill(const CampaignFighterWrapper& opponent) override;
    std::int64_t IdOf(const CampaignFighterWrapper& opponent) const override { return opponent.WeightClass(); }

private:
    void ShowPicture(std::uint8_t weightClass);

    Ref<ui::Picture> picture;
    Ref<ui::Label> className, stageLabel;
    Ref<ui::ProgressBar> progress;
    Ref<SceneObject> lock, boss, waitingChest, completed;
    std::int32_t shownPicture = 0;
};

}
