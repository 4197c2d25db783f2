/*
 * Turns a stage number into the look of its badge by spreading the whole ladder evenly over a
 * fixed number of looks.
 */
#include "client/campaign/views/StageDisplayStyler.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/campaign/CampaignController.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(StageDisplayStyler, Component) {
    FIELDS(background, decor, bossSkull, bossFlames, stage);
}

void StageDisplayStyler::StyleDisplay(const CampaignFighterWrapper& opponent) {
    constexpr int styles = 5, decorLevels = 3; // each style comes without wings, with small ones and with large ones
    const int levels = styles * decorLevels;
    // Multiplies before dividing, to keep the precision of whole numbers. With 100 stages, stage
    // 50 gives 49 * 15 / 100 = 7, hence style 3 with small wings. The minimum catches stages
    // beyond the total.
    const int level = std::min((opponent.Stage() - 1) * levels / CampaignController::GetTotalStagesCount(), levels - 1);
    const std::string style = std::to_string(level / decorLevels + 1);
    const int wings = level % decorLevels;
    // A beaten boss loses its skull and flames.
    const bool isBoss = opponent.IsBoss() && !opponent.IsBeaten();
    background->SetSpriteName("CampaignFrame_" + style);
    decor->Object().SetActive(wings > 0);
    if (wings > 0) decor->SetSpriteName("CampaignWings_" + style + "_" + std::to_string(wings));
    bossSkull->Object().SetActive(isBoss);
    bossSkull->SetSpriteName("CampaignBoss_" + style);
    bossFlames->SetActive(isBoss);
    stage->SetText(std::to_string(opponent.Stage()));
}

}
