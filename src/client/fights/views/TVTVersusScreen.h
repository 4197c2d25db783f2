/*
 * Declares a pre-fight screen that classifies the shown fight once, shows one of its two sections
 * to match, and goes on by timer, since the player may not leave it.
 */
#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/seasons/TVTMatchup.h"

namespace tolvex {

class FighterFigure;
class RealtimeTimer;
class TVTTeamLights;
class TVTTeamNameDisplay;
class TaleOfTheTape;
class TeamBadge;
namespace ui {
class Label;
}

// SectionOf returns the first four values only. DefaultSection alone stands for a fight that is
// held; the next three share withoutFightSection and differ in what is announced there.
ENUMERATION(VersusSectionType, std::int32_t, DefaultSection = 0, WinByDefaultSection = 1,
            BothFightersMissingSection = 2, ExcludedFight = 3, None = 4);

// Presents the next fight between two teams, or explains why it doesn't take place. Continues automatically.
class TVTVersusScreen : public VekScreen {
public:
    void Init() override;
    bool MayLeave() const override { return false; }
    bool FeedMessageAllowed(EFeedEventType type) const override;

    DESCRIBED(TVTVersusScreen)

private:
    static VersusSectionType SectionOf(const TVTFightInfo& fight);
    void ShowFight(const TVTFightInfo& fight);
    void ShowWinByDefault(const TVTFightInfo& fight);
    void GoOn();

    Ref<SceneObject> defaultVersusSection, withoutFightSection;
    Ref<ui::Label> day, weightClassFight, winByDefaultFighterName, announcement;
    Ref<TaleOfTheTape> tape;
    Ref<FighterFigure> winner;
    Ref<TVTTeamNameDisplay> redTeamName, blueTeamName, winByDefaultTeamName;
    Ref<TeamBadge> redTeamBadge, blueTeamBadge;
    Ref<TVTTeamLights> teamLights;
    Ref<RealtimeTimer> timer;
};

}
