/*
 * Blocks input with one shared sheet that is made on first use, hidden when not needed and made
 * again once its reference is empty.
 */
#include "client/screens/ScreenBlockManager.h"

#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "base/ui/HoleHighlight.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

namespace {

// The sheet is destroyed together with the user interface.
struct Blocker {
    Ref<ui::HoleHighlight> sheet;
};

}

bool ScreenBlockManager::TryBlockScreen(const std::vector<Ref<ui::Area>>& widgets) {
    auto& sheet = Process::Get<Blocker>().sheet;
    if (!sheet) {
        sheet = TemplateOf<ui::HoleHighlight>("GUI/Kit/HoleHighlight").Make(&ScreensManager::Instance().uiRoot());
        sheet->isDark = false;
        // Starts hidden, so that the screen stays free if Show refuses the widgets.
        sheet->Hide();
    }
    return sheet->Show(widgets);
}

void ScreenBlockManager::UnblockScreen() {
    if (auto& sheet = Process::Get<Blocker>().sheet) sheet->Hide();
}

bool ScreenBlockManager::IsBlocked() {
    const auto& sheet = Process::Get<Blocker>().sheet;
    // The sheet's own active state is the answer, so no separate flag can disagree with it.
    return sheet && sheet->Object().ActiveSelf();
}

}
