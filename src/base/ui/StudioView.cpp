/*
 * Shows a model from a separate studio by letting the studio's camera draw into a texture that
 * this picture displays. Show creates the studio on first use and keeps it for later models.
 * Showing and hiding the widget switch the studio on and off, and LateFrame keeps the texture at
 * the right size.
 */
#include "base/ui/StudioView.h"

#include "base/engine/Stage.h"
#include "base/ui/UICamera.h"
#include "base/ui/UIRoot.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(StudioView, Picture) {
    FIELDS(studio);
}

void StudioView::Show(SceneObject* model) {
    if (!place) place.emplace(studio);
    place->Invite(model);
    place->SetActive(model && ActiveAndEnabled());
    if (!model) SetTexture(nullptr);
}

void StudioView::Shown() {
    Picture::Shown();
    if (place) place->SetActive(place->Model() != nullptr);
}

void StudioView::Hidden() {
    Picture::Hidden();
    if (place) place->SetActive(false);
}

void StudioView::Destroyed() {
    place.reset();
    Picture::Destroyed();
}

// The picture has the same resolution as the widget, or a lower one on slow devices; its edges are always smoothed.
void StudioView::LateFrame() {
    // Model() is null without a studio, so place is certain to hold one after this check.
    const UIRoot* const root = Model() ? Root() : nullptr;
    if (!root || Width() <= 0 || Height() <= 0) return;
    // A neighbouring page lies outside of the screen until the player turns to it.
    const UICamera* const viewer = UICamera::For(Object().GetLayer());
    const bool isFlat = viewer && viewer->orthographic;
    const Rect screen = isFlat ? viewer->WorldRect() : Rect();
    const Rect own = Surroundings();
    // The test needs a flat camera; with any other, the widget counts as seen.
    const bool isSeen =
        !isFlat || (own.x < screen.Right() && screen.x < own.Right() && own.y < screen.Top() && screen.y < own.Top());
    place->GetCamera().SetEnabled(isSeen);
    if (!isSeen) return;
    const float scale = Stage::Get().pictureScale / root->PixelSizeAdjustment();
    const int width = std::max(static_cast<int>(std::lround(Width() * scale)), 1);
    const int height = std::max(static_cast<int>(std::lround(Height() * scale)), 1);
    // Keeps the texture while its size fits. Show(nullptr) clears it, so the next model gets a new
    // one here.
    if (GetTexture() && GetTexture()->Width() == width && GetTexture()->Height() == height) return;
    const auto picture = std::make_shared<RenderTexture>(width, height);
    place->SetPicture(picture);
    SetTexture(picture);
}

}
