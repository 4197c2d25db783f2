#pragma once

#include "base/ui/StudioView.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Shows one or two animated fighters in full. They stand still until they get a move:
//   figure->Show(AppearanceData(fighter.ID(), *fighter.fighterSimpleDTO()->Info));
//   figure->Moves()->DisplayMove(UI_Fighter_Moves::HIGHKICK);
class FighterFigure : public ui::StudioView {
public:
    float facing = 160; // in degrees; at 180 the fighter faces the camera
    // The moves of a fighter who stands alone. IDLE includes punches, so pages about skills use IDLE_CALM_COLLECTION.
    UI_Fighter_Moves idle = UI_Fighter_Moves::IDLE;
    float spin = 0; // degrees per second, to show the fighters from all sides

    using ui::StudioView::Show;
    // If the same fighter is already shown, only updates the changes.
    void Show(const AppearanceData& look);
    // Two opponents before a fight, the first on the left.
    void ShowFaceOff(const AppearanceData& first, const AppearanceData& second);
    // Repeats a move, and shows its effect on a partner.
    void ShowMove(const AppearanceData& look, UI_Fighter_Moves move);

    // Moves the camera close to the face, or back to show the whole fighter.
    void ZoomIn() { isNear = true; }
    void ZoomOut() { isNear = false; }

    // Lets the camera follow a fighter who stands now but is about to exercise.
    void Follow(bool follows);

    // Controls the first or the second fighter; null if there is none.
    AnimatorCommunicator* Moves(std::size_t of = 0) const;

    void LateFrame() override;

    DESCRIBED(FighterFigure)

protected:
    // Shows the fighter alone, or facing a partner. They stand still until they get a move.
    void ShowToMove(const AppearanceData& look, bool needsTwo);

private:
    struct Standing {
        Vector3 place;
        float facing;
    };
    SceneObject* Invite(const AppearanceData& look, Standing standing, SceneObject* group);

    AppearanceData partner;
    std::string partnerOf; // the key of the fighter for whom the partner was created
    std::vector<Ref<SceneObject>> fighters;
    std::vector<Ref<SceneObject>> hips; // of fighters whose move may leave the picture
    void Spin();
    void MoveWithChest();
    void MoveCamera();

    bool isMale = false;
    float turned = 0;       // by the spin; the next move continues from there
    Ref<SceneObject> chest; // followed by the camera
    float chestHeight = 0;  // of the standing fighter
    float lift = 0;         // of the camera, because it follows
    bool isNear = false;
    float nearness = 0; // progress of the zoom, from 0 to 1
    Vector3 farPlace;   // the camera's position and view size when zoomed out
    float farView = 0;
};

}
