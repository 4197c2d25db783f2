#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/screens/gestures/Gesture.h"

namespace tolvex {

// Tells the city's camera of pinches and drags, one at a time: a pinch ends a drag. There is one.
class GestureListener : public Component {
public:
    static GestureListener* Instance();

    Event<float> OnPitchGesture; // in steps of the wheel
    Event<Vector2> OnMoveGesture;
    // These come again in each frame until another gesture begins.
    Event<> OnPitchGestureEnded;
    Event<> OnMoveGestureEnded;

    void Created() override;
    void LateFrame() override;

    DESCRIBED(GestureListener)

private:
    void Tell(const IGesture& gesture);
    void TellEnd(const IGesture& gesture);

    std::vector<std::unique_ptr<IGesture>> gestures; // the first one under way wins
    IGesture* lastGesture = nullptr;
};

}
