/*
 * Moves one fighter over the gym grid, frame by frame. Frame does the first thing that applies:
 * stay frozen, continue a break, walk along the path, or wait. A step starts only if the manager
 * reports no other fighter in its way, and the target cell then counts as taken until arrival.
 * When a path ends or patience runs out, the manager decides what follows and calls back into
 * StartMoving, TalkTo or TakeBreak. Init must run before the first frame, since it sets the
 * manager and the animator.
 */
#include "client/gym/views/GymMember.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/Camera.h"
#include "base/engine/World.h"
#include "client/appearance/FighterModelController.h"
#include "client/gym/views/GymFighter.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/screens/ScreenHooks.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>

namespace tolvex {

namespace {

constexpr float TurnsPerSecond = 7;
constexpr float MemberFadeSeconds = 0.3F;

// An activity of a fighter between two walks, and its repetitions.
struct Break {
    const char* state;
    float rounds;
};
constexpr Break Drinking{"Bottle_Drink", 1};
// Drinking must stay first: TakeBreak uses index 0 when there is no room.
constexpr std::array BreaksWithRoom{Drinking, Break{"Leisure_Stretch", 1}, Break{"Leisure_ShadowBox", 2},
                                    Break{"SkippingRope_SkipRope", 18}};
constexpr float TalkRounds = 2; // each fighter talks once

constexpr Vector2 Patience{1.2F, 2.5F}; // seconds to wait on a blocked path before choosing another

}

DESCRIBE(GymMember, Component) {
    FIELDS(targetMovingSpeed);
}

void GymMember::Init(FighterPointer shownFighter, GymMembersManager& manager) {
    fighter = std::move(shownFighter);
    others = &manager;
    animator = GymFighter::Make(fighter->GetAppearanceData(), GymFighter::Place::Strolling, &Object());
    look = fighter->GetAppearanceData().AppearanceUID();
    Object().SetName(fighter->GetFullName());
    fighter->OnDtoUpdated += {this, [this](const FighterInfo&) { UpdateAppearance(); }};
}

// The player may have changed the fighter's look.
void GymMember::UpdateAppearance() {
    const AppearanceData now = fighter->GetAppearanceData();
    if (std::exchange(look, now.AppearanceUID()) == look) return;
    FighterModelController::Update(animator->Object(), now);
}

Vector2 GymMember::CurrentPosition() const {
    const Vector3 place = Object().Position();
    return {place.x, place.z};
}

std::vector<GridVector> GymMember::TakenCells() const {
    std::vector<GridVector> taken{Cell()};
    // The index is valid, because isStepping is only set while next lies inside the path.
    if (isStepping) taken.push_back(GymGrid::CellUnder(path[next]));
    return taken;
}

void GymMember::StandAt(Vector2 place) {
    Object().SetPosition({place.x, 0, place.y});
}

void GymMember::StartMoving(std::vector<Vector2> way) {
    path = std::move(way);
    // With an empty path or a single point, next is already at or past the end, so Frame waits
    // instead of walking.
    next = 1; // the fighter stands at the first point
    isStepping = false;
    patience = GymFighter::Between(Patience);
    speed = GymFighter::Between(targetMovingSpeed);
}

bool GymMember::WillPass(GridVector cell) const {
    return std::ranges::any_of(path | std::views::drop(next),
                               [cell](Vector2 place) { return GymGrid::CellUnder(place) == cell; });
}

bool GymMember::IsGoingTo(GridVector cell) const {
    return !IsOnBreak() && next < path.size() && GymGrid::CellUnder(path.back()) == cell;
}

bool GymMember::HasFreeWay(const GymGrid& grid) const {
    return grid.IsWalkable(Cell()) && std::ranges::all_of(path | std::views::drop(next), [&](Vector2 place) {
               return grid.IsWalkable(GymGrid::CellUnder(place));
           });
}

void GymMember::Freeze() {
    // A pending Unfreeze from LookUp would otherwise end this freeze too early.
    CancelCall({this, &GymMember::Unfreeze});
    EndBreak();
    isFrozen = true;
    Show("Leisure_Notice");
}

void GymMember::Unfreeze() {
    isFrozen = false;
}

void GymMember::LookUp() {
    Freeze();
    CallLater({this, &GymMember::Unfreeze}, 1);
}

void GymMember::TakeBreak(bool hasRoom) {
    const auto any = static_cast<std::size_t>(
        hasRoom ? CustomRandom::Random().Below(static_cast<std::int32_t>(BreaksWithRoom.size())) : 0);
    const Break& chosen = BreaksWithRoom[any];
    Show(chosen.state);
    // Show comes first, since the length should be that of the new state. With 18 rounds of a
    // state that takes 0.5 seconds, the break lasts 9 seconds.
    breakLeft = chosen.rounds * animator->CurrentState().length;
    held = GymFighter::Hold(Object(), chosen.state, GymFighter::IsWoman(*fighter));
}

// Each fighter becomes the other's company, so EndBreak on either one ends the talk for both.
void GymMember::TalkTo(GymMember& other) {
    Listen(other, "Leisure_TalkTell");
    other.Listen(*this, "Leisure_TalkListen");
}

void GymMember::Listen(GymMember& other, const char* state) {
    EndBreak();
    company = &other;
    Show(state);
    breakLeft = TalkRounds * animator->CurrentState().length;
}

void GymMember::EndBreak() {
    breakLeft = 0;
    if (held) held->Destroy();
    // Company is cleared before the call, which ends the recursion: the other fighter's EndBreak
    // calls back here once and then finds nobody.
    if (const Ref<GymMember> left = std::exchange(company, nullptr)) left->EndBreak();
}

// Forgets the current animation, because a hidden animator restarts.
void GymMember::Hidden() {
    EndBreak();
    shown.clear();
}

void GymMember::Frame() {
    const float seconds = World::Current().GetTime().Delta();
    // The path and isStepping stay untouched, so a fighter stopped between two cells keeps both of
    // them taken and goes on from there.
    if (isFrozen) return TurnTo(WayToCamera(), seconds);
    if (IsOnBreak()) {
        if (company) TurnTo(company->CurrentPosition() - CurrentPosition(), seconds);
        breakLeft -= seconds;
        if (breakLeft <= 0) EndBreak();
    } else if (next < path.size()) {
        WalkOn(seconds);
    } else { // surrounded by obstacles
        TurnTo(WayToCamera(), seconds);
        Wait(seconds);
    }
}

// Two fighters on crossing diagonals would collide, so both cells beside a diagonal step must be free, too.
bool GymMember::MayStep() const {
    const GridVector here = Cell();
    const GridVector there = GymGrid::CellUnder(path[next]);
    return std::ranges::none_of(others->TakenCells(this), [&](GridVector taken) {
        // A diagonal step from (2,3) to (3,4) needs (3,4), (3,3) and (2,4). For a straight step to
        // (3,3), the corners are just the start and the target, and the start is ignored.
        return taken != here &&
               (taken == there || taken == GridVector{there.x, here.y} || taken == GridVector{here.x, there.y});
    });
}

void GymMember::Wait(float seconds) {
    Show("Stand");
    patience -= seconds;
    // Patience runs down over the whole path, not per obstacle: with 1.5 seconds, two waits of 1
    // second are too much. StartMoving draws a new value.
    if (patience <= 0) others->HandleWayEnded(*this);
}

// Turns first if the fighter faces another direction.
void GymMember::WalkOn(float seconds) {
    // Checked only at the start of a step; after that, the fighter has reserved the cell and
    // finishes the step.
    if (!isStepping && !MayStep()) return Wait(seconds);
    isStepping = true;
    const Vector2 here = CurrentPosition();
    const Vector2 way = path[next] - here;
    const float left = way.Length();
    TurnTo(way, seconds);
    const Vector3 ahead = Object().Forward();
    // The cosine of the angle between the facing and the way: full speed straight ahead, half at
    // 60 degrees, and only turning from 90 degrees on. The check of left avoids a division by
    // zero.
    const float straight = left > 0 ? std::clamp((ahead.x * way.x + ahead.z * way.y) / left, 0.F, 1.F) : 1;
    const float step = speed * straight * seconds;
    Show("Walk");
    animator->SetFloat("pace", speed * straight);
    if (left > step) return StandAt(here + way * (step / left));
    StandAt(path[next]);
    // Must come before next advances, or TakenCells would read past the end of the path after the
    // last point.
    isStepping = false;
    if (++next == path.size()) others->HandleWayEnded(*this);
}

void GymMember::Show(const std::string& state) {
    // WalkOn and Wait ask for their state in every frame, so only a change may start a fade.
    if (std::exchange(shown, state) != state) animator->CrossFadeInSeconds(state, MemberFadeSeconds);
}

void GymMember::TurnTo(Vector2 way, float seconds) {
    if (way.Length() < 0.01F) return;
    const Quaternion there = Quaternion::Looking(Vector3(way.x, 0, way.y).Normalized());
    // Depends on elapsed time rather than on the number of frames: 0.1 seconds cover 1 -
    // exp(-0.7), about half of the remaining turn, and two frames of 0.05 seconds cover the same.
    Object().SetLocalRotation(Slerp(Object().LocalRotation(), there, 1 - std::exp(-TurnsPerSecond * seconds)));
}

Vector2 GymMember::WayToCamera() const {
    const Camera* const camera = GymCamera();
    if (!camera) return {};
    const Vector3 way = camera->Object().Position() - Object().Position();
    return {way.x, way.z};
}

}
