#include "client/device/display/SafeAreaVisualizer.h"

#include "base/engine/Template.h"

namespace tolvex {

DESCRIBE(SafeAreaVisualizer) {
    d.Base<Component>();
}

SafeAreaVisualizer* SafeAreaVisualizer::Make() {
    // The foreground's camera is fitted to the safe area, so its own view is what has to be outlined.
    SafeAreaVisualizer* const made = TemplateOf<SafeAreaVisualizer>("GUI/Debug/SafeAreaVisualizer").Make();
    if (made) made->Object().KeepAcrossScenes();
    return made;
}

}
