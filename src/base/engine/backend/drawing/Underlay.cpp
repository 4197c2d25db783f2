/*
 * Begin checks whether the leading views still match the copied ones and collects the run that is
 * now at rest, and Continue copies the window once exactly that run is drawn.
 */
#include "base/engine/backend/drawing/Underlay.h"

#include <OgreRenderTarget.h>
#include <algorithm>

namespace tolvex {

std::size_t Underlay::Begin(std::span<View* const> views, const Ogre::RenderTarget& screen) {
    copy.Resize(static_cast<int>(screen.getWidth()), static_cast<int>(screen.getHeight()));
    const auto isSame = [](const Fingerprint& was, const View* view) { return was == view->content.State(); };
    if (shown.size() > views.size() || !std::ranges::equal(shown, views.first(shown.size()), isSame)) Forget();
    resting.clear();
    for (const View* view : views) {
        if (view->showsObjects || !view->content.IsAtRest()) break;
        resting.push_back(view->content.State());
    }
    if (!shown.empty() && !copy.PutBack()) Forget();
    return shown.size();
}

void Underlay::Continue(std::size_t drawn) {
    // With 2 views in the copy and 3 at rest, only the call with 3 copies; a run that isn't longer
    // keeps the old copy.
    if (drawn != resting.size() || drawn <= shown.size()) return;
    copy.Take();
    shown = resting;
}

}
