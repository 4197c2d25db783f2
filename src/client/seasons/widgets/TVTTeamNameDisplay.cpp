/*
 * Shows one team's name, tag and highlight in shades of the team's colour. The other display
 * methods end in DisplayTeamName, which sets everything at once, while UpdateHighlight can also be
 * called alone to switch the highlight without touching the text.
 */
#include "client/seasons/widgets/TVTTeamNameDisplay.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/player/DisplayTexts.h"
#include "client/player/SceneHelpers.h"
#include "client/player/TeamData.h"
#include "client/widgets/TeamTag.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(TVTTeamNameDisplay, Component) {
    FIELDS(teamNameLabel);
    OPTIONAL_FIELDS(teamTag, highlightTexture);
    FIELDS(minimumLightnessValue);
}

void TVTTeamNameDisplay::DisplayTeamName(std::int64_t teamId, const std::string& teamName, const std::string& tag,
                                         Color teamColor, bool shouldHighlight) {
    teamNameLabel->SetText(ui::Markup::Escape(teamName));
    // The minimum is a floor: with 0.9, a brightness of 0.4 is raised to 0.9, and 0.95 stays as it
    // is.
    const Color light = Util::WithBrightness(teamColor, std::max(Util::BrightnessOf(teamColor), minimumLightnessValue));
    teamNameLabel->SetColor(light.WithAlpha(teamNameLabel->Alpha()));
    // The effect takes the team's colour but keeps its own brightness, so that it still contrasts
    // with the lightened text.
    teamNameLabel->SetEffectColor(Util::WithBrightness(teamColor, Util::BrightnessOf(teamNameLabel->EffectColor())));
    if (teamTag) teamTag->Init(teamId, tag);
    if (highlightTexture) highlightTexture->SetColor(light.WithAlpha(highlightTexture->Alpha()));
    UpdateHighlight(shouldHighlight);
}

void TVTTeamNameDisplay::DisplayTeam(const TeamData& team, bool shouldHighlight) {
    DisplayTeamName(team.TeamId(), team.Name(), team.Tag(), Util::IntToColor(team.WrappedDTO()->BadgeColor),
                    shouldHighlight);
}

void TVTTeamNameDisplay::DisplayNobody(const std::string& why) {
    DisplayTeamName(0, why, "", ui::Ink::Named("secondary"), false);
}

void TVTTeamNameDisplay::UpdateHighlight(bool shouldHighlight) {
    if (highlightTexture) highlightTexture->Object().SetActive(shouldHighlight);
}

}
