#pragma once

#include "base/ui/Label.h"
#include "client/fights/ParticipantData.h"
#include "client/fights/views/ArenaHealthBar.h"

namespace tolvex {

class FightStep;

// A fighter's side of the screen over the cage.
class FighterInFightUI : public Component {
public:
    void Init(const ParticipantData& participant);
    // Between rounds he gets back what can come back.
    void StartNewRound(bool isFirstRound);
    void UpdateStats(const FightStep& step);

    DESCRIBED(FighterInFightUI)

private:
    void ShowHold(std::uint8_t level);
    void ShowHealth(float current, float recoverable, bool atOnce);

    Ref<SceneObject> face;
    Ref<ui::Label> nameLabel, points, hold;
    Ref<ArenaHealthBar> healthbar, submissionBar;
    std::int64_t fighterID = 0;
    float localStoredHP = 0;
    float localStoredCurrentMaxHP = 0;
    std::uint8_t submissionLevel = 0;
};

}
