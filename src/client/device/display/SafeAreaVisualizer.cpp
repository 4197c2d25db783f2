#include "client/device/display/SafeAreaVisualizer.h"

#include "base/engine/Template.h"

namespace tolvex {

DESCRIBE(SafeAreaVisualizer, Component) {}

SafeAreaVisualizer* SafeAreaVisualizer::Make() {
    // The camera of the foreground is fitted to the safe area, so outlining its view is enough.
    SafeAreaVisualizer* const made = TemplateOf<SafeAreaVisualizer>("GUI/Debug/SafeAreaVisualizer").Make();
    if (made) made->Object().KeepAcrossScenes();
    return made;
}

}
