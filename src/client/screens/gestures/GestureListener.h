#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/screens/gestures/Gesture.h"

namespace tolvex {

// Reports pinches and drags to the city's camera, one at a time: a pinch ends a drag. Only one instance exists.
class GestureListener : public Component {
public:
    static GestureListener* Instance();

    Event<float> OnPitchGesture; // in steps of the wheel
    Event<Vector2> OnMoveGesture;
    // Repeated in each frame until another gesture starts.
    Event<> OnPitchGestureEnded;
    Event<> OnMoveGestureEnded;

    void Created() override;
    void LateFrame() override;

    DESCRIBED(GestureListener)

private:
    void Tell(const IGesture& gesture);
    void TellEnd(const IGesture& gesture);

    std::vector<std::unique_ptr<IGesture>> gestures; // the first active one wins
    IGesture* lastGesture = nullptr;
};

}
