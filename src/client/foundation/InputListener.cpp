/*
 * Checks for a released button on each frame update and raises one shared event. The listener
 * subscribes in its constructor, so the frame service must exist by then.
 */
#include "client/foundation/InputListener.h"

#include "base/core/Process.h"
#include "base/ui/VekInput.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"

namespace tolvex {

namespace {

struct Listener : Trackable {
    Event<> onTapRelease;

    Listener() { Service::Get<IFrameHookService>().onUpdate += {this, &Listener::Look}; }
    void Look() {
        if (ui::VekInput::GetMouseButtonUp(0)) onTapRelease();
    }
};

}

Event<>& InputListener::OnTapRelease() {
    return Process::Get<Listener>().onTapRelease;
}

}
