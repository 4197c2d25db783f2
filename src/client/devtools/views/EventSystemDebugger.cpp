/*
 * Writes the selected object and the state of each pointer into the columns of an overlay, anew
 * each frame. ToggleDebugging creates or destroys the single overlay, which is remembered for the
 * whole process. Frame turns the pointer state into lines with Describe and deals them out to the
 * labels.
 */
#include "client/devtools/views/EventSystemDebugger.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/Pointers.h"
#include "client/devtools/views/GameHotkeys.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

DESCRIBE(EventSystemDebugger, Component) {
    FIELDS(columns);
}

namespace {

struct DebuggerOverlay {
    Ref<SceneObject> overlay;
};

std::string NameOf(const SceneObject* object) {
    if (!object) return "nothing";
    // Adds only the direct parent, which is enough to tell equal names apart in many cases:
    // "Shop/Buy" and "Gifts/Buy".
    return (object->Parent() ? object->Parent()->Name() + "/" : "") + object->Name();
}

std::vector<std::string> Describe(const ui::Pointers& pointers) {
    // One line for the selection, then three for each pointer, so two pointers give seven lines.
    std::vector<std::string> lines{"Selected: " + NameOf(pointers.SelectedObject())};
    for (const ui::Pointer& pointer : pointers.All()) {
        // A drag takes precedence over a mere press, and a pointer that is neither leaves the
        // state blank.
        lines.push_back(Format("Pointer {0}: {1:0} {2:0} {3}", pointer.id, pointer.position.x, pointer.position.y,
                               pointer.dragStarted ? "drags"
                               : pointer.isDown    ? "down"
                                                   : ""));
        lines.push_back("Over: " + NameOf(pointer.current.Get()));
        lines.push_back("Pressed: " + NameOf(pointer.pressed.Get()));
    }
    return lines;
}

}

void EventSystemDebugger::ToggleDebugging(bool enabled) {
    Ref<SceneObject>& overlay = Process::Get<DebuggerOverlay>().overlay;
    // Nothing to do if the overlay is already in the wanted state, so enabling twice doesn't
    // create a second one.
    if (enabled == static_cast<bool>(overlay)) return;
    if (!enabled) return overlay->Destroy();
    if (const auto made = Template::Get("GUI/Debug/EventSystemDebugger"))
        overlay = made->Make(&ScreensManager::Instance().uiRoot());
}

// Distributes the lines over the columns in turn.
void EventSystemDebugger::Frame() {
    std::vector<std::vector<std::string>> dealt(columns.size());
    if (GameHotkeys::AreAllowed())
        for (std::size_t next = 0; const std::string& line : Describe(ui::Pointers::Get()))
            dealt[next++ % columns.size()].push_back(ui::Markup::Escape(line));
    // Each column is written even if it got no lines, which clears old text once the tools are no
    // longer allowed.
    for (std::size_t i = 0; i < columns.size(); ++i)
        columns[i]->SetText(Text::Join(dealt[i], "\n"));
}

}
