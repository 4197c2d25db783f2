/*
 * Tints a red and a blue light with the colours of two teams and switches off the loser's.
 */
#include "client/seasons/widgets/TVTTeamLights.h"

#include "base/ui/Widget.h"
#include "client/player/DisplayTexts.h"
#include "client/player/SceneHelpers.h"
#include "client/player/TeamData.h"

namespace tolvex {

DESCRIBE(TVTTeamLights, Component) {
    FIELDS(redLight, blueLight);
}

Color TVTTeamLights::ColorOf(const TeamData& team) {
    constexpr float brightness = 0.6F;
    return Util::WithBrightness(Util::IntToColor(team.WrappedDTO()->BadgeColor).WithAlpha(1), brightness);
}

void TVTTeamLights::Init(const TeamData& redTeam, const TeamData& blueTeam) {
    // The light's own alpha replaces the opaque one from ColorOf.
    redLight->SetColor(ColorOf(redTeam).WithAlpha(redLight->Alpha()));
    blueLight->SetColor(ColorOf(blueTeam).WithAlpha(blueLight->Alpha()));
}

void TVTTeamLights::ShowWinner(std::optional<bool> redWins) {
    // An empty value differs from both true and false, so both lights stay on while nobody has
    // won.
    redLight->Object().SetActive(redWins != false);
    blueLight->Object().SetActive(redWins != true);
}

}
