#include "client/fights/views/AutoArenaCameraControl.h"

#include "client/foundation/UserPlayerPrefs.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tolvex {

DESCRIBE(AutoArenaCameraControl, Component) {
    FIELDS(simulation, fightController);
}

namespace {

constexpr float fence = 3.25F; // maximum distance from the center
constexpr float overFence = 2.5F;
constexpr float looksAt = 1.05F; // usual height above the floor that the camera looks at
constexpr float fieldOfView = 46;
constexpr float portrait = 28; // narrower field of view, used from further away for better looking faces
constexpr const char* modePreference = "FightCamerasLocked";

Vector3 Direction(float yaw) {
    return Quaternion::FromAxis({0, 1, 0}, yaw) * Vector3(0, 0, 1);
}

float YawOf(Vector3 way) {
    return std::atan2(way.x, way.z) * 180 / Pi;
}

// The fraction of the distance that a smooth movement covers in a frame.
float Softly(float quick, float seconds) {
    return 1 - std::exp(-quick * seconds);
}

}

void AutoArenaCameraControl::Started() {
    camera = Object().GetComponentInChildren<Camera>();
    const auto usual = static_cast<std::int32_t>(mode);
    if (mode != ArenaCameraControlMode::Locked)
        mode = static_cast<ArenaCameraControlMode>(UserPlayerPrefs::GetInt(modePreference, usual));
}

void AutoArenaCameraControl::SetCameraMode(ArenaCameraControlMode next) {
    UserPlayerPrefs::SetInt(modePreference, static_cast<std::int32_t>(next));
    if (next == ArenaCameraControlMode::Manual) Hold();
    if (std::exchange(mode, next) != next) Cut();
}

// Manual control starts at the current position.
void AutoArenaCameraControl::Hold() {
    if (scene != Scene::Round || mode != ArenaCameraControlMode::Automatic) return;
    hand = {.angle = yaw + side + now.angle, .distance = now.distance, .height = now.height};
    mode = ArenaCameraControlMode::Manual;
}

void AutoArenaCameraControl::Turn(Vector2 units) {
    Hold();
    constexpr float degrees = 0.25F, metres = 0.008F; // per unit
    if (!CanBeMoved()) return;
    hand.angle += units.x * degrees;
    hand.height = std::clamp(hand.height - units.y * metres, 0.5F, 3.6F);
}

void AutoArenaCameraControl::Zoom(float steps) {
    if (CanBeMoved()) hand.distance = std::clamp(hand.distance * (1 - steps * 0.1F), 1.8F, 5.5F);
}

void AutoArenaCameraControl::Twist(float degrees) {
    if (CanBeMoved()) hand.angle += degrees;
}

// The camera may move further back if it is above the fence.
Vector3 AutoArenaCameraControl::Inside(Vector3 eye) const {
    const Vector3 floor = Object().Position();
    const Vector3 out(eye.x - floor.x, 0, eye.z - floor.z);
    const float farthest = fence * std::max(1.F, (eye.y - floor.y - looksAt) / (overFence - looksAt));
    if (out.Length() <= farthest) return eye;
    const Vector3 edge = floor + out * (farthest / out.Length());
    return {edge.x, eye.y, edge.z};
}

// Keeps the point between both fighters' chests in the middle, also during a fall; between the rounds, the middle of
// the cage.
void AutoArenaCameraControl::LookByHand(float seconds) {
    const Vector3 floor = Object().Position();
    const Vector3 focus =
        scene == Scene::Pause ? floor + Vector3(0, looksAt, 0) : fightController->MiddleBetweenChests();
    const float soft = fresh ? 1 : Softly(4, seconds);
    middle = Lerp(middle, {focus.x, floor.y, focus.z}, soft);
    now.aim = Lerp(now.aim, focus.y - floor.y, soft);
    fresh = false;
    const Vector3 eye = middle - Direction(hand.angle) * hand.distance + Vector3(0, hand.height, 0);
    camera->Object().SetPosition(Inside(eye));
    camera->Object().LookAt(middle + Vector3(0, now.aim, 0) + Tremor());
}

// Shakes the camera after an effective strike.
Vector3 AutoArenaCameraControl::Tremor() const {
    return {0, shake * std::sin(time * 70), 0};
}

bool AutoArenaCameraControl::IsInHand() const {
    return Mode() == ArenaCameraControlMode::Manual &&
           (scene == Scene::Round || scene == Scene::Fall || scene == Scene::Pause);
}

void AutoArenaCameraControl::Show(Scene next, bool player) {
    const bool wasInHand = IsInHand();
    scene = next;
    inScene = 0;
    isPlayers = player;
    close = 0;
    if (scene != Scene::Fall) side = 0;
    if (scene != Scene::Fall && !(wasInHand && IsInHand())) Cut(); // the camera stays on the falling fighter
    constexpr int overTheWorld = -1, overBackgrounds = 15;
    Camera& view = *Object().GetComponentInChildren<Camera>();
    if (scene != Scene::Fall) view.fieldOfView = IsStaged() ? portrait : fieldOfView;
    view.depth = IsStaged() ? overBackgrounds : overTheWorld;
    view.clear = IsStaged() ? CameraClear::Depth : CameraClear::Color;
    view.studio = IsStaged() ? &fightController->Object() : nullptr;
    SetCovered(isCovered);
}

void AutoArenaCameraControl::SetCovered(bool covered) {
    isCovered = covered;
    Object().GetComponentInChildren<Camera>()->SetEnabled(!(IsStaged() && isCovered));
}

void AutoArenaCameraControl::Cut() {
    fresh = true;
    sinceCut = 0;
}

// The normal shot changes only with a new move, and never soon after the last change.
void AutoArenaCameraControl::NewMovePlayed(const FightMove& move) {
    constexpr float shortest = 8;
    if (move.knocksOut || sinceCut < shortest || fightController->IsOnGround() || IsInHand()) return;
    const float before = angle;
    while (std::abs(angle - before) < 25)
        angle = static_cast<float>(random.Between(-36, 37));
    if (random.Below(2) == 0) drift = -drift;
    Cut();
}

// Shows a close-up only sometimes, and never on the ground or during a fall.
void AutoArenaCameraControl::TriggerCrit() {
    shake = 0.03F;
    const FightMove* move = simulation->CurrentMove();
    if (!move || move->knocksOut || sinceClose < 9 || fightController->IsOnGround() || IsInHand()) return;
    close = 1.2F;
    closeFrom = move->aggressor == 0 ? 32.F : -32.F;
    sinceClose = 0;
    Cut();
}

float AutoArenaCameraControl::HighestHead() const {
    return std::max(fightController->Fighter(true).Head().y, fightController->Fighter(false).Head().y);
}

AutoArenaCameraControl::Shot AutoArenaCameraControl::Choose() const {
    const float floor = Object().Position().y;
    const float apart = (fightController->Fighter(true).Hips() - fightController->Fighter(false).Hips()).Length();
    const float top = HighestHead() - floor;
    switch (scene) {
    case Scene::Pause: // near enough to see how they catch their breath
        return {8 + inScene * 4, 3.2F, 1.5F, 0.95F};
    case Scene::Winner:
        return {-35 + inScene * 9, 2.6F, 1, 1.1F}; // the height between two ropes of a ring
    case Scene::Fall:
        return {angle * 0.5F + inScene * 5, 1.7F + 0.75F * top, 1.4F, 0.58F * top - 0.04F};
    default:
        return ChooseInRound(apart, top);
    }
}

AutoArenaCameraControl::Shot AutoArenaCameraControl::ChooseInRound(float apart, float top) const {
    const bool ground = fightController->IsOnGround();
    if (ground) return {angle * 0.5F, 1.3F + 0.85F * top, 1.15F, 0.58F * top + 0.02F};
    if (close > 0) return {closeFrom, 1.5F + 0.4F * apart, 1.45F, 1.25F};
    // Keeps the heads of tall fighters below the numbers.
    const float back = 3.5F * std::max(0.F, top - 1.5F);
    // In a clinch, one fighter would hide the other.
    return {angle * std::clamp(apart * 2 - 0.8F, 0.2F, 1.F), 1.85F + 0.66F * apart + back, 1.4F, 1.02F};
}

// While the fighters stand, the camera swings slowly around the side view, so that the picture never stands still.
void AutoArenaCameraControl::GoRound(float seconds) {
    constexpr float farthest = 36;
    if (fightController->IsOnGround()) return;
    if (std::abs(angle) >= farthest) drift = std::copysign(drift, -angle);
    angle += drift * seconds;
}

// The direction that shows both fighters side by side. On the ground their hips are too close together to tell it.
float AutoArenaCameraControl::Across() const {
    if (scene == Scene::Pause) return 0;
    const FighterController& player = fightController->Fighter(true);
    const FighterController& other = fightController->Fighter(false);
    if (scene == Scene::Winner) return YawOf(fightController->Fighter(isPlayers).Object().Forward()) + 180;
    const bool areApart = scene == Scene::Fall ? player.Stands() || other.Stands() : !fightController->IsOnGround();
    return YawOf(areApart ? other.Hips() - player.Hips() : player.Object().Forward()) - 90;
}

// On the ground, showing faces is more important than having the player's fighter on the left.
void AutoArenaCameraControl::ChooseSide(float seconds) {
    float wanted = 0;
    if (fightController->IsOnGround()) {
        const FighterController& player = fightController->Fighter(true);
        const FighterController& other = fightController->Fighter(false);
        const float shows = -Dot((player.Head().y > other.Head().y ? player : other).Ahead(), Direction(yaw));
        wanted = shows < -0.5F ? 180 : shows > 0.5F ? 0 : side;
    }
    hidden = wanted == side ? 0 : hidden + seconds;
    // In a failed escape, they only turn away for a moment.
    const FightMove* const move = simulation->CurrentMove();
    const bool returns = move && !move->isStrike && move->startSituation == move->endSituation;
    if (hidden < (sinceCut > 3 && !returns ? 0.4F : 1.5F)) return;
    side = wanted;
    Cut();
}

void AutoArenaCameraControl::LateFrame() {
    if (!camera || !simulation || !fightController || !fightController->HasFighters()) return;
    const float seconds = World::Current().GetTime().Delta();
    time += seconds;
    inScene += seconds;
    sinceCut += seconds;
    sinceClose += seconds;
    shake *= std::exp(-7 * seconds);
    if (IsStaged()) return LookAtStage(seconds);
    if (scene == Scene::Intro) return LookAtEntrance();
    if (scene == Scene::Travel) return LookAtHall();
    if (IsInHand()) return LookByHand(seconds);
    if (close > 0 && (close -= seconds) <= 0) Cut();
    if (scene == Scene::Round) {
        GoRound(seconds);
        ChooseSide(seconds);
    }
    Look(seconds);
}

// Films from below and moves back in front of the fighter.
void AutoArenaCameraControl::LookAtEntrance() {
    const FighterController& fighter = fightController->Fighter(isPlayers);
    const Vector3 floor = Object().Position();
    const Vector3 ahead = fighter.Object().Forward();
    const Vector3 aside = Cross({0, 1, 0}, ahead);
    const Vector3 at(fighter.Object().Position().x, floor.y, fighter.Object().Position().z);
    camera->Object().SetPosition(at + ahead * (2.3F - 0.2F * inScene) + aside * 0.5F + Vector3(0, 0.95F, 0));
    camera->Object().LookAt(at + Vector3(0, 1.2F, 0) - aside * 0.35F);
}

// Moves from the last row over the fence, then down to the two waiting fighters.
void AutoArenaCameraControl::LookAtHall() {
    const Vector3 floor = Object().Position();
    const float way = std::clamp(inScene / TravelSeconds, 0.F, 1.F);
    const float soft = way * way * (3 - 2 * way);
    const Vector3 eye = Direction(150 - 150 * soft) * -(15 - 12 * soft) + Vector3(0, 7.5F - 6 * soft * soft, 0);
    camera->Object().SetPosition(floor + eye);
    camera->Object().LookAt(floor + Vector3(0, looksAt, 0));
}

// As close as both fighters fit beside the text: from the hips up, with room for the raised gloves of a winner.
void AutoArenaCameraControl::LookAtStage(float seconds) {
    const Vector3 floor = Object().Position();
    const bool isResult = scene == Scene::Result;
    const float head = isResult ? fightController->Fighter(isPlayers).Head().y : HighestHead();
    const Rect area = camera->PixelArea();
    const float width = isResult ? 3.1F : 2.5F;
    const float height = width * area.height / std::max(area.width, 1.F);
    // Leaves room for the names above their heads, or for the winner's raised gloves.
    const float above = isResult ? 0.8F : height * (scene == Scene::Aside ? 0.36F : 0.23F);
    const float top = head - floor.y + above;
    constexpr float posing = 0.3F; // seconds until they reach their pose
    stageTop = inScene < posing ? top : Lerp(stageTop, top, Softly(0.5F, seconds));
    const float distance = height / 2 / std::tan(camera->fieldOfView * Pi / 360);
    const float middleHeight = stageTop - height / 2;
    camera->Object().SetPosition(floor + Vector3(0, middleHeight, -distance));
    camera->Object().LookAt(floor + Vector3(0, middleHeight, 0));
}

// The point to keep in the middle. A falling fighter counts for more than a standing one.
Vector3 AutoArenaCameraControl::Focus() const {
    const FighterController& player = fightController->Fighter(true);
    const FighterController& other = fightController->Fighter(false);
    switch (scene) {
    case Scene::Pause:
        return Object().Position();
    case Scene::Winner:
        return fightController->Fighter(isPlayers).Hips();
    case Scene::Fall:
        return player.isOut ? Lerp(other.Hips(), player.Hips(), 0.65F) : Lerp(player.Hips(), other.Hips(), 0.65F);
    default:
        return fightController->Middle();
    }
}

void AutoArenaCameraControl::Look(float seconds) {
    const Vector3 floor = Object().Position();
    Vector3 hips = Focus();
    hips.y = floor.y;
    // The fighter may fall towards the camera, and the fence is behind it.
    constexpr float wide = 57;
    if (scene == Scene::Fall) camera->fieldOfView += (wide - camera->fieldOfView) * Softly(2.2F, seconds);
    const Shot wanted = Choose();
    const float soft = fresh ? 1 : Softly(2.6F, seconds);
    now = {Lerp(now.angle, wanted.angle, soft), Lerp(now.distance, wanted.distance, soft),
           Lerp(now.height, wanted.height, soft), Lerp(now.aim, wanted.aim, soft)};
    middle = Lerp(middle, hips, fresh ? 1 : Softly(4, seconds));
    yaw += std::remainder(Across() - yaw, 360.F) * (fresh ? 1 : Softly(2.2F, seconds));
    fresh = false;

    Vector3 eye = middle - Direction(yaw + side + now.angle) * now.distance;
    eye.y = floor.y + now.height;
    eye = Inside(eye);
    float aim = floor.y + now.aim;
    if (scene != Scene::Winner && close <= 0) {
        // Heads stay below the numbers, even if the fence is close behind the camera. On the ground and after a
        // knockout, they also stay below the word that ends a fight.
        constexpr float overHead = 0.2F; // metres
        float standing = std::clamp((HighestHead() - floor.y - 1.05F) / 0.4F, 0.F, 1.F);
        if (scene == Scene::Fall) standing *= std::max(1 - inScene, 0.F);
        const float free = Lerp(0.4F, 0.7F, standing); // share of the upper half without words
        const float upper = std::atan(free * std::tan(camera->fieldOfView * Pi / 360));
        float rise = -Pi;
        for (const bool player : {true, false}) {
            const Vector3 head = fightController->Fighter(player).Head() - eye;
            rise = std::max(rise, std::atan2(head.y + overHead, Vector2(head.x, head.z).Length()));
        }
        const float away = Vector2(eye.x - middle.x, eye.z - middle.z).Length();
        aim = std::max(aim, eye.y + away * std::tan(rise - upper));
    }
    // Imitates a hand-held camera.
    const Vector3 sway(std::sin(time * 1.1F) * 0.012F, std::sin(time * 1.7F) * 0.01F, 0);
    camera->Object().SetPosition(eye);
    camera->Object().LookAt(Vector3(middle.x, aim, middle.z) + sway + Tremor());
}

}
