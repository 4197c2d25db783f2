/*
 * Places one or two animated fighters in a studio view and adjusts stage and camera around them in
 * each frame. Every new scene drops the old fighters and hips, creates its fighters through Invite
 * and hands the model, or a group holding the fighters, to the base view. Hips are collected only
 * for a pair that shares a move, and their presence switches on the centring in LateFrame. Zoom
 * and chest following are driven by a few state fields, so they run on until the camera is back.
 */
#include "client/appearance/FighterFigure.h"

#include "base/engine/World.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterModelController.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float Apart = 1.14F; // the distance that strikes are animated for
constexpr float FaceOffApart = 1.05F;
constexpr float NearView = 11;
constexpr float ZoomingTime = 0.35F;

}

DESCRIBE(FighterFigure, ui::StudioView) {
    FIELDS(facing, idle, spin);
}

SceneObject* FighterFigure::Invite(const AppearanceData& look, Standing standing, SceneObject* group) {
    SceneObject* const fighter = FighterModelController::CreateFighter(look, group);
    // Without a model nothing is added to the list, so Moves() can return null and callers must
    // check it.
    if (!fighter) return nullptr;
    fighter->SetLocalPosition(standing.place);
    fighter->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, standing.facing));
    fighter->AddComponent<AnimatorCommunicator>()->DisplayMoves({UI_Fighter_Moves::IDLE_CALM_COLLECTION});
    fighters.emplace_back(fighter);
    return fighter;
}

void FighterFigure::Show(const AppearanceData& look) {
    // Updates in place only if the lone fighter is itself the shown model. After ShowToMove the
    // model is a group, so the fighter is created anew, as it is after a change of sex.
    if (fighters.size() == 1 && fighters[0] && fighters[0].Get() == Model() && isMale == look.IsMale)
        return FighterModelController::Update(*Model(), look);
    isMale = look.IsMale;
    fighters.clear();
    hips.clear();
    Show(Invite(look, {{}, facing}, nullptr));
    if (AnimatorCommunicator* const moves = Moves()) moves->DisplayMoves({idle});
}

void FighterFigure::ShowFaceOff(const AppearanceData& first, const AppearanceData& second) {
    fighters.clear();
    hips.clear();
    SceneObject* const both = SceneObject::Make("FaceOff");
    // At 180 a fighter faces the camera, so 137 and 223 turn each of them 43 degrees towards the
    // other.
    Invite(first, {{-FaceOffApart / 2, 0, 0}, 137}, both);
    Invite(second, {{FaceOffApart / 2, 0, 0}, 223}, both);
    Show(both);
}

void FighterFigure::ShowToMove(const AppearanceData& look, bool needsTwo) {
    fighters.clear();
    hips.clear();
    SceneObject* const both = SceneObject::Make("Move");
    // A lone fighter stands at 180 within the group, so the 180 cancels out: with facing 160 and
    // no spin, the group is at -20 and the fighter at 160.
    both->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, facing - 180 + turned));
    Invite(look, {{needsTwo ? -Apart / 2 : 0, 0, 0}, needsTwo ? 90.F : 180.F}, both);
    if (needsTwo) {
        const std::string key = look.AppearanceUID();
        // The exchange stores the new key and returns the old one, so the partner stays the same
        // person from move to move until the fighter's look changes.
        if (std::exchange(partnerOf, key) != key) partner = AppearanceGuru::GetSparringPartner(look);
        Invite(partner, {{Apart / 2, 0, 0}, -90}, both);
        for (const Ref<SceneObject>& fighter : fighters)
            hips.emplace_back(fighter->FindDeepChild("Pelvis"));
    }
    Show(both);
}

void FighterFigure::ShowMove(const AppearanceData& look, UI_Fighter_Moves move) {
    ShowToMove(look, UIFighterMovesExt::IsDualMove(move));
    if (auto* const acts = Moves()) acts->DisplayMove(move);
    // Plays the partner's side of the move. Null for a move that needs only one fighter.
    if (auto* const suffers = Moves(1)) suffers->DisplayMove(move, true);
}

// Keeps the midpoint between two grappling fighters in the center of the picture.
void FighterFigure::LateFrame() {
    if (spin != 0 && Model()) Spin();
    ui::StudioView::LateFrame();
    // Runs on after ZoomOut until the camera is all the way back.
    if (isNear || nearness > 0) MoveCamera();
    // A remaining lift needs one more call after the chest is released, to take the camera back
    // down or up.
    if (chest || lift != 0) MoveWithChest();
    if (hips.size() < 2 || !Model() || !hips[0] || !hips[1]) return;
    // Measured from the model, so the target doesn't depend on how far the model has already been
    // shifted.
    const Vector3 middle = (hips[0]->Position() + hips[1]->Position()) * 0.5F - Model()->Position();
    // Covers a tenth of the remaining way per frame, to avoid jumps: from 0 towards -0.5, the
    // first step ends at -0.05.
    Model()->SetLocalPosition(Lerp(Model()->LocalPosition(), {-middle.x, 0, -middle.z}, 0.1F));
}

void FighterFigure::Follow(bool follows) {
    chest = follows && Model() ? Model()->FindDeepChild("Spine2") : nullptr;
    // The reference for all later movement, so it must be taken while the fighter still stands.
    if (chest) chestHeight = chest->Position().y;
}

// Only partly, or else the fighter would seem to stand still.
void FighterFigure::MoveWithChest() {
    constexpr float part = 0.6F;
    // If the chest sinks by 0.5, the camera is to sink by 0.3. Without a chest the target is 0,
    // which undoes the lift.
    const float wanted = chest ? part * (chest->Position().y - chestHeight) : 0;
    SceneObject& camera = Place()->GetCamera().Object();
    // Applies only the change since the last frame: from a lift of -0.2 to -0.3 the camera moves
    // by -0.1.
    camera.SetLocalPosition(camera.LocalPosition() + Vector3(0, wanted - std::exchange(lift, wanted), 0));
}

void FighterFigure::Spin() {
    const float step = spin * World::Current().GetTime().Delta();
    turned = std::fmod(turned + step, 360.F);
    Model()->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, step) * Model()->LocalRotation());
}

void FighterFigure::MoveCamera() {
    const SceneObject* const head = Model() ? Model()->FindDeepChild("Head") : nullptr;
    if (!head) return;
    Camera& camera = Place()->GetCamera();
    // Remembers the camera only while fully zoomed out. Doing so in the middle of a zoom would
    // make a halfway position the one to return to.
    if (nearness == 0) {
        farPlace = camera.Object().LocalPosition();
        farView = camera.fieldOfView;
    }
    const float step = World::Current().GetTime().Delta() / ZoomingTime;
    // A zoom takes ZoomingTime in full, and turning back halfway continues from the point reached.
    nearness = std::clamp(nearness + (isNear ? step : -step), 0.F, 1.F);
    // Starts and ends gently: 0.25 becomes about 0.16, and 0.5 stays 0.5.
    const float part = nearness * nearness * (3 - 2 * nearness);
    // Read anew in each frame, so the close view keeps up with a moving head.
    const float height = head->Position().y - Place()->Object().Position().y + 0.06F;
    camera.Object().SetLocalPosition(Lerp(farPlace, {farPlace.x, height, farPlace.z}, part));
    camera.fieldOfView = Lerp(farView, NearView, part);
}

AnimatorCommunicator* FighterFigure::Moves(std::size_t of) const {
    return of < fighters.size() && fighters[of] ? fighters[of]->GetComponent<AnimatorCommunicator>() : nullptr;
}

}
