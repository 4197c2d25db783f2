#pragma once

#include "base/ui/Label.h"
#include "client/fights/ParticipantData.h"
#include "client/fights/views/ArenaSubmissionBar.h"

namespace tolvex {

class FightStep;
class TeamBadge;
namespace ui {
class TweenAlpha;
}

// One fighter's side of the screen over the cage.
class FighterInFightUI : public Component {
public:
    // `team` is the fighter's team, or null.
    void Init(const ParticipantData& participant, const Record<TeamDTO>& team);
    // Health recovers between rounds, up to the recoverable limit.
    void StartNewRound(bool isFirstRound);
    void UpdateStats(const FightStep& step);

    DESCRIBED(FighterInFightUI)

private:
    // During a hold, its progress is shown instead of the health.
    void ShowHold(std::uint8_t level);
    void ShowHealth(float current, float recoverable, bool atOnce);

    Ref<SceneObject> face;
    Ref<TeamBadge> teamBadge;
    Ref<ui::Label> nameLabel, points;
    Ref<SceneObject> hold;
    Ref<ArenaHealthBar> healthbar;
    Ref<ArenaSubmissionBar> submissionBar;
    Ref<ui::TweenAlpha> critFX;   // over the health bar, when the fighter is hit
    Ref<ui::TweenAlpha> edgeGlow; // on the fighter's side of the screen, when they hit
    std::int64_t fighterID = 0;
    float localStoredHP = 0;
    float localStoredCurrentMaxHP = 0;
    std::uint8_t submissionLevel = 0;
};

}
