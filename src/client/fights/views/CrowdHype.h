#pragma once

#include "base/engine/Component.h"
#include "client/device/audio/FightSound.h"

namespace tolvex {

class FightStep;

// In percent of the whole scale.
ENUMERATION(CrowdHypeAmount, std::int32_t, None = 0, Tiny = 8, Small = 18, Medium = 30, Large = 50, Epic = 80);

// The excitement of the crowd, from 0 to 1: events raise it, and it falls again over time.
class CrowdHype : public Component {
public:
    float startingHype = 0.2F;
    float crowdHypeIncreaseRate = 1; // per second
    float crowdHypeDecreaseRate = 0.1F;
    float hypeReductionSpeedOverTime = 0.05F; // reduces the target value

    Event<float> OnHypeChanged;
    Event<CrowdReaction> OnReaction;

    void Init();
    void ResetHype();
    void ProceedFightStep(const FightStep& step);
    void AddHypeByDamage(float damageFactor);
    void AddHype(CrowdHypeAmount amount);
    void RemoveHype(CrowdHypeAmount amount);

    void Frame() override;

    DESCRIBED(CrowdHype)

private:
    void SetCurrent(float value);
    void SetTarget(float value);

    bool enableHype = false;
    float currentCrowdHype = 0;
    float targetHype = 0;
    bool submissionOngoing = false;
};

}
