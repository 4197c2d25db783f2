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

// A fighter's side of the screen over the cage.
class FighterInFightUI : public Component {
public:
    // `team` is the one he fights for, or null.
    void Init(const ParticipantData& participant, const Record<TeamDTO>& team);
    // Between rounds he gets back what can come back.
    void StartNewRound(bool isFirstRound);
    void UpdateStats(const FightStep& step);

    DESCRIBED(FighterInFightUI)

private:
    // While he is held, that counts more than his health.
    void ShowHold(std::uint8_t level);
    void ShowHealth(float current, float recoverable, bool atOnce);

    Ref<SceneObject> face;
    Ref<TeamBadge> teamBadge;
    Ref<ui::Label> nameLabel, points;
    Ref<SceneObject> hold;
    Ref<ArenaHealthBar> healthbar;
    Ref<ArenaSubmissionBar> submissionBar;
    Ref<ui::TweenAlpha> critFX;   // over his health, when he is hit
    Ref<ui::TweenAlpha> edgeGlow; // on his side of the view, when he hits
    std::int64_t fighterID = 0;
    float localStoredHP = 0;
    float localStoredCurrentMaxHP = 0;
    std::uint8_t submissionLevel = 0;
};

}
