#pragma once

#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenScale.h"

namespace tolvex {

class CallButtonManager;

// What somebody in a corner shouts at his fighter.
struct CallData {
    std::string title; // the term
    std::string spriteName;
    std::optional<Color> light; // in which it shines
    float coolDown = 0;         // seconds
};

// One call to choose. It rests for a while after it was heard, under a curtain that falls.
class CallButton : public Component {
public:
    void Init(const CallData& data, CallButtonManager& owner);
    void Press();
    // A shorter rest than the one that is left changes nothing.
    void CoolDown(float seconds);
    bool OnCoolDown() const { return cdLeft > 0; }
    const CallData& GetCallData() const { return call; }

    void Frame() override;

    DESCRIBED(CallButton)

private:
    CallData call;
    Ref<CallButtonManager> manager;
    Ref<ui::Sprite> portrait, curtain;
    float coolDownTime = 1;
    float cdLeft = 0;
};

// Words that stand beside a fighter for a moment.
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

// The calls from the corners while a fight runs: the player chooses his, and now and then the others shout back.
class CallButtonManager : public Component {
public:
    void CallCalled(CallButton& button);

    void Started() override;

    DESCRIBED(CallButtonManager)

private:
    void Say(const CallData& call, bool onLeft);
    Routine EnemyCaller();

    TemplateOf<CallButton> buttonTemplate;
    Ref<SceneObject> grid;
    Ref<SpeechBubble> leftBubble, rightBubble;
    std::vector<Ref<CallButton>> buttons;
    RoutineHandle answer;
    bool ownsLeft = true;
};

}
