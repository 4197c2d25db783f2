/*
 * Sorts the gym's signs by depth and, once the camera rests, moves them aside so that they don't
 * cover one another or the hub. Place takes a new list and only marks the arrangement as outdated.
 * Between Shown and Hidden, WatchCamera follows the canvas's OnArranged, measures how long the
 * camera has rested and then runs KeepApart once. The resulting offsets also go into the session,
 * where a sign without an offset of its own finds the one last used at its item.
 */
#include "client/gym/views/SignPlaces.h"

#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "base/ui/Canvas.h"
#include "base/ui/TweenAlpha.h"
#include "base/ui/UICamera.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"
#include "client/gym/views/SignLayout.h"
#include "client/widgets/GymFollower.h"
#include "client/widgets/MainScreenMenuDrawer.h"

#include <algorithm>
#include <ranges>

namespace tolvex {

namespace {

constexpr float LowestNotice = 260;  // the part of the hub's height in which notices appear
constexpr float CameraRests = 0.15F; // seconds after it has moved

// The signs as they were arranged last, so that they keep their places while the player visits another page.
struct Arranged {
    std::vector<SignLayout::Sign> signs;
};

Rect RectOf(const ui::Area& area) {
    const auto corners = area.WorldCorners();
    const Vector3 size = corners[2] - corners[0];
    return {corners[0].x, corners[0].y, size.x, size.y};
}

Rect Larger(Rect rect, float by) {
    return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
}

// A sign without a tween counts as opaque. Comparing with the last target keeps repeated calls
// from restarting a running fade.
void Fade(SceneObject& sign, float to) {
    const auto* const last = sign.GetComponent<ui::TweenAlpha>();
    if ((last ? last->to : 1) == to) return;
    ui::TweenAlpha::Begin(sign, 0.2F, to);
}

}

DESCRIBE(SignPlaces, Component) {
    OPTIONAL_FIELDS(covers, menus);
}

void SignPlaces::Created() {
    Application::Get().OnScreenChanged += {this, [this] { mayMove = true; }};
}

void SignPlaces::Shown() {
    // Counts as rested already, so the first arrangement needn't wait. Taking over the camera's
    // destination keeps WatchCamera from seeing a move, which would set mayMove.
    resting = CameraRests;
    if (GymType* const gym = GymType::Own()) seenFrom = gym->CameraManager().Destination();
    ui::Canvas::Get().OnArranged += {this, &SignPlaces::WatchCamera};
}

void SignPlaces::Hidden() {
    ui::Canvas::Get().OnArranged -= {this, &SignPlaces::WatchCamera};
}

void SignPlaces::Place(std::vector<Sign> all) {
    signs = std::move(all);
    std::ranges::stable_sort(signs, {}, [](const Sign& sign) { return std::pair(sign.layer, sign.nearness); });
    // Going up from 0 leaves the places already filled untouched.
    for (std::size_t place = 0; place < signs.size(); ++place)
        if (Object().Children()[place] != signs[place].object) signs[place].object->SetIndexInParent(place);
    isArranged = false;
}

void SignPlaces::WatchCamera() {
    GymType* const gym = GymType::Current();
    if (!gym || !ui::UICamera::For(Object().GetLayer())) return; // developers can hide all widgets
    const Vector3 camera = gym->CameraManager().Destination();
    if ((camera - seenFrom).Length() > 1e-3F) {
        seenFrom = camera;
        mayMove = true;
        isArranged = false;
        // Goes on only when a move ends a full rest: at 0.4 it fades the hidden signs in; in the
        // next frames of that move, resting is 0 and it returns.
        if (std::exchange(resting, 0.F) < CameraRests) return;
        for (const Sign& sign : signs)
            if (sign.object && sign.layer == Layer::Time) Fade(*sign.object, 1);
        return;
    }
    resting += World::Current().GetTime().Delta();
    // isArranged is only set once the rest is long enough. After a Place during a long rest,
    // KeepApart runs at the next call.
    if (resting >= CameraRests && !std::exchange(isArranged, true)) KeepApart();
}

std::vector<Rect> SignPlaces::TakenByHub() const {
    std::vector<Rect> taken;
    for (const Ref<ui::Area>& cover : covers)
        if (cover && cover->Object().ActiveInHierarchy()) taken.push_back(RectOf(*cover));
    if (menus) taken.push_back(RectOf(*menus->GymMenu().GetComponent<ui::Area>()));
    return taken;
}

// The chest stays where it is, also before it appears.
void SignPlaces::KeepApart() {
    const Rect screen = ui::UICamera::For(Object().GetLayer())->WorldRect();
    auto& arranged = Session::Get<Arranged>().signs;
    std::vector<SignLayout::Sign> apart;
    std::vector<GymFollower*> followers;
    // From front to back, so that the stash comes first, as Arrange requires of signs that stay.
    for (const Sign& sign : std::views::reverse(signs)) {
        if (!sign.object || sign.layer < Layer::Time) continue;
        auto& follower = *sign.object->GetComponent<GymFollower>();
        const auto place = follower.SeenFrom(seenFrom);
        const auto item = follower.SeenFrom(seenFrom, 0.5F);
        if (!place || !item) continue;
        Rect wanted = RectOf(*sign.object->GetComponent<ui::Area>());
        // The area was measured where the sign is now, perhaps already aside. With the sign at x
        // 40 and its place at 30, this shifts it by -10.
        wanted.x += place->x - sign.object->Position().x;
        wanted.y += place->y - sign.object->Position().y;
        auto freedom = sign.layer == Layer::Time ? SignLayout::Freedom::MayHide : SignLayout::Freedom::Moves;
        auto before = follower.Aside();
        if (!before) {
            const auto known = std::ranges::find_if(
                arranged, [&](const SignLayout::Sign& one) { return (one.item - *item).Length() < 0.5F; });
            if (known != arranged.end()) before = known->before;
        }
        if (sign.layer == Layer::Stash) {
            freedom = SignLayout::Freedom::Stays;
            mayMove = mayMove || !before; // otherwise those behind a new chest would have to go far
            wanted = Larger(wanted, 20);  // it pulses
            // Lowers the chest just enough to keep the notices' strip free: with the screen's top
            // at 500 and its own at 300, by 60; with its own at 200, not at all. The banknotes'
            // height is added afterwards, so it doesn't lower the chest further.
            before = {0, std::min(screen.Top() - LowestNotice - wanted.Top(), 0.F)};
            wanted.height += 50; // banknotes fly out
        }
        apart.push_back({wanted, *item, freedom, before});
        followers.push_back(&follower);
    }
    // The permission to move is used up by one arrangement. Offsets have the same order as `apart`
    // and `followers`.
    const auto offsets = SignLayout::Arrange(apart, Larger(screen, -10), TakenByHub(), std::exchange(mayMove, false));
    for (std::size_t i = 0; i < apart.size(); ++i) {
        apart[i].before = offsets[i];
        followers[i]->MoveAside(offsets[i].value_or(Vector2()));
        if (apart[i].freedom == SignLayout::Freedom::MayHide) Fade(followers[i]->Object(), offsets[i] ? 1 : 0);
    }
    arranged = std::move(apart);
}

}
