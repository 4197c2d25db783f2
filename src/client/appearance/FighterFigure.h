#pragma once

#include "base/ui/StudioView.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Shows a fighter alive, from head to foot, or two. They stand there until they are told to do something else:
//   figure->Show(AppearanceData(fighter.ID(), *fighter.fighterSimpleDTO()->Info));
//   figure->Moves()->DisplayMove(UI_Fighter_Moves::HIGHKICK);
class FighterFigure : public ui::StudioView {
public:
    float facing = 160; // in degrees; at 180 he looks at us

    using ui::StudioView::Show;
    // Whoever stands there already puts on what has changed.
    void Show(const AppearanceData& look);
    // Two who will fight each other, the first on the left.
    void ShowFaceOff(const AppearanceData& first, const AppearanceData& second);
    // A move again and again, and what it does to a partner.
    void ShowMove(const AppearanceData& look, UI_Fighter_Moves move);

    // Comes close to the face of who stands there, or goes back to see all of him.
    void ZoomIn() { isNear = true; }
    void ZoomOut() { isNear = false; }

    // What the first and the second do; null while nobody is there.
    AnimatorCommunicator* Moves(std::size_t of = 0) const;

    void LateFrame() override;

    DESCRIBED(FighterFigure)

protected:
    // The fighter alone, or facing a partner. They stand there until they are told to move.
    void ShowToMove(const AppearanceData& look, bool needsTwo);

private:
    struct Standing {
        Vector3 place;
        float facing;
    };
    SceneObject* Invite(const AppearanceData& look, Standing standing, SceneObject* group);

    AppearanceData partner;
    std::string partnerOf; // the key of the fighter whose partner it is
    std::vector<Ref<SceneObject>> fighters;
    std::vector<Ref<SceneObject>> hips; // of those whose move may lead them out of the picture
    void MoveCamera();

    bool isMale = false;
    bool isNear = false;
    float nearness = 0; // on the way there, from 0 to 1
    Vector3 farPlace;   // of the camera, and how much it sees from there
    float farView = 0;
};

}
