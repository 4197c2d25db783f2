#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/seasons/TVTMatchup.h"

namespace tolvex {

class FighterFigure;
class FighterPortrait;
class RealtimeTimer;
class TVTTeamLights;
class TVTTeamNameDisplay;
class TeamBadge;
namespace ui {
class Button;
class Label;
class ProgressBar;
class Sprite;
class Tween;
class Widget;
}

ENUMERATION(TVTActiveRosterSlotStatus, std::int32_t, Hidden = 0, Neutral = 1, NeutralLocked = 2, Winner = 3, Loser = 4,
            MissingFighter = 5);

// One team's fighter in one weight class, as far as the player may see them, and the result.
class TVTFaceoffFighterDisplay : public Component {
public:
    Event<TVTFaceoffFighterDisplay&> OnPressed;

    static TVTActiveRosterSlotStatus StatusOf(const TVTFightInfo& fight, bool isRed, std::int64_t teamID);
    // Null when the player may not see the fighter, or there is none.
    static TeamFighterPointer FighterOf(const TVTFightInfo& fight, bool isRed, std::int64_t teamID);

    static std::string HealthText(const TVTFightInfo& fight, bool isRed, std::int64_t teamID);

    void Show(const TVTFightInfo& fight, bool isRed, std::int64_t teamID);
    void Choose(bool isChosen);
    void SetTeamColor(Color color);
    void Press() { OnPressed(*this); }

    DESCRIBED(TVTFaceoffFighterDisplay)

private:
    void AnimateChanges(std::int64_t fighterID, TVTActiveRosterSlotStatus status);

    Ref<ui::Widget> content, chosen, portraitFrame;
    Ref<ui::Widget> edgeGlow; // marks the fight that is on, and the winner
    Ref<ui::Tween> edgeGlowTweener;
    Ref<FighterPortrait> portrait;
    Ref<ui::Label> fighterNameLabel, statusLabel, weightClassLabel;
    Ref<ui::ProgressBar> healthBar;
    Ref<SceneObject> lockIcon, isYourFighterChosenRedDot;
    Ref<ui::Tween> chosenFighterFlash, lockPop;

    std::optional<std::int64_t> displayedFighterID; // 0 for no fighter
    TVTActiveRosterSlotStatus currentStatus{};
};

// A match of two teams: the fighters from the lightest to the heaviest class, the score, and the player's actions
// before, during and after each fight.
class TVTFaceoffScreen : public ScreenOf<MatchupPointer> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    void OnStep(); // runs the most important action for the selected fight

    DESCRIBED(TVTFaceoffScreen)

private:
    struct Step {
        std::string text;
        Delegate<> take;
    };

    void Follow(bool follows);
    void HandleMatchup(const TVTMatchup&) { ShowAll(); }
    void HandleFight(const TVTFightInfo&) { ShowAll(); }
    bool IsOfTournament() const;
    void ShowNoContest();
    void ShowAll();
    void ShowScore();
    void ShowTime();
    void ShowChosen();
    void HandlePressed(TVTFaceoffFighterDisplay& pressed);
    std::uint8_t MostInteresting() const;
    TeamFighterPointer LookedAt(const TVTFightInfo& fight) const;
    std::string RosterText(const TVTFightInfo& fight) const;
    TVTFightPointer Chosen() const;
    std::int64_t TeamOf(bool isRed) const;
    // The first fight in this state; null if there is none.
    TVTFightPointer FirstIn(TVTFightState state) const;
    std::string StatusText(const TVTFightInfo& fight) const;
    std::optional<Step> StepWith(const TVTFightPointer& fight);
    void ViewPassiveRoster(std::uint8_t weightClass) const;
    void WatchFightLive(const TVTFightInfo& fight);
    void ReplayFight(const TVTFightInfo& fight);

    Ref<SceneObject> existingMatchupParent, noContestParent;
    Ref<TVTTeamLights> teamLights;
    std::vector<Ref<TVTFaceoffFighterDisplay>> redFighters, blueFighters; // by weight class
    Ref<TeamBadge> redTeamBadge, blueTeamBadge, winningTeamBadge;
    Ref<TVTTeamNameDisplay> redTeamName, blueTeamName, winningTeamName;
    Ref<ui::Label> stageCounter, scoreCounter, weightclassLabel, fightStatusLabel, winOrWonLabel, pointsLabel;
    Ref<ui::Label> redManager, blueManager, redStatus, blueStatus; // for the two fighters in the cage
    Ref<SceneObject> redWinnerIndicator, blueWinnerIndicator;
    Ref<FighterFigure> figures;
    Ref<RealtimeTimer> stateTimer;
    Ref<SceneObject> smoke; // shown during the countdown and the fights
    Ref<ui::Widget> leftSmoke, rightSmoke;
    Ref<ui::Button> step;

    std::optional<std::uint8_t> chosenClass; // set once the player has selected a class
    bool looksAtBlue = false;
    std::uint8_t shownClass = 1;
    std::string standing; // identifies the fighters in the cage
    bool spamLock = false;
};

}
