#pragma once

#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenScale.h"

namespace tolvex {

class CallButtonManager;

// A call from the corner to the fighter.
struct CallData {
    std::string title; // the localization key
    std::string spriteName;
    std::optional<Color> light; // colour of its effect on the fighter
    float coolDown = 0;         // seconds
};

// A button for one call. After use it has a cooldown, shown by a falling curtain.
class CallButton : public Component {
public:
    void Init(const CallData& data, CallButtonManager& owner);
    void Press();
    // Ignored if the current cooldown is longer.
    void CoolDown(float seconds);
    bool OnCoolDown() const { return cdLeft > 0; }
    const CallData& GetCallData() const { return call; }

    void Frame() override;

    DESCRIBED(CallButton)

private:
    CallData call;
    Ref<CallButtonManager> manager;
    Ref<ui::Sprite> portrait, curtain;
    Ref<ui::Label> word;
    float coolDownTime = 1;
    float cdLeft = 0;
};

// A text that is shown beside a fighter for a moment.
class SpeechBubble : public Component {
public:
    void Init(const CallData& call, float seconds);

    void Frame() override;

    DESCRIBED(SpeechBubble)

private:
    Ref<ui::Label> label;
    Ref<ui::Sprite> light;
    Ref<ui::TweenScale> pop;
    float lifetime = 0;
};

// The calls from the corners during a fight. The player chooses them; the other corner calls every few seconds.
class CallButtonManager : public Component {
public:
    void CallCalled(CallButton& button);

    void Started() override;
    void Shown() override;

    DESCRIBED(CallButtonManager)

private:
    void Say(const CallData& call, bool onLeft);
    Routine EnemyCaller();

    TemplateOf<CallButton> buttonTemplate;
    Ref<SceneObject> grid;
    Ref<SpeechBubble> leftBubble, rightBubble;
    std::vector<Ref<CallButton>> buttons;
    bool ownsLeft = true;
};

}
