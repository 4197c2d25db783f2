/*
 * The bird either sits or flies, and Frame handles one of the two. While it sits, a timer runs
 * down, and a tap sets it to zero; Leave then chooses the next place, Fly carries the bird there
 * over many frames, and Land starts a new stay. The chosen index is the seat while sitting and the
 * destination in flight.
 */
#include "client/fights/views/BirdBehaviour.h"

#include "base/core/Collections.h"
#include "base/engine/World.h"
#include "base/engine/physics/Collider.h"
#include "base/ui/VekInput.h"
#include "client/fights/views/Fight.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(BirdBehaviour, Component) {
    FIELDS(landingPlaces, speed, minStayTime, maxStayTime, birdAnim);
}

namespace {

float Between(float low, float high) {
    return Lerp(low, high, static_cast<float>(CustomRandom::Random().NextDouble()));
}

}

void BirdBehaviour::Started() {
    if (landingPlaces.empty()) return; // the bird stays where it is
    place = CustomRandom::Random().Below(Places());
    Land();
}

void BirdBehaviour::Land() {
    isFlying = false;
    timeToStay = Between(minStayTime, maxStayTime);
    Object().SetPosition(landingPlaces[static_cast<std::size_t>(place)]->Position());
}

void BirdBehaviour::Tapped() {
    if (!isFlying) timeToStay = 0;
}

bool BirdBehaviour::IsTapped() const {
    const Fight* const fight = Fight::Current();
    if (!fight || !ui::VekInput::GetMouseButtonDown(0)) return false;
    const auto hit = Physics::RayCast(fight->Cameras().View().ScreenToRay(ui::VekInput::mousePosition()));
    return hit && &hit->Object() == &Object();
}

void BirdBehaviour::Frame() {
    const float seconds = World::Current().GetTime().Delta();
    if (isFlying) return Fly(seconds);
    if (IsTapped()) Tapped();
    // With one place or none the timer runs out without effect, so Leave can rely on at least two.
    if ((timeToStay -= seconds) <= 0 && Places() > 1) Leave();
}

// Flies to any other place.
void BirdBehaviour::Leave() {
    flewFrom = Object().Position();
    // The offset is 1 to Places() - 1, so the current place can't come up again: from place 2 of
    // 4, the results are 3, 0 or 1.
    place = (place + 1 + CustomRandom::Random().Below(Places() - 1)) % Places();
    isFlying = true;
    flightProgress = 0;
    speedModifier = Between(0.9F, 1.1F);
    birdAnim->SetBool("flying", true);
}

void BirdBehaviour::Fly(float seconds) {
    constexpr float arc = 1.6F;      // meters above the line between both places
    constexpr float spreads = 0.93F; // fraction of the flight after which it prepares to land
    flightProgress = std::min(flightProgress + seconds * speed * speedModifier, 1.F);
    // Eases in and out: a quarter of the time covers about 16% of the way, half the time covers
    // half.
    const float way = flightProgress * flightProgress * (3 - 2 * flightProgress);
    const Vector3 to = landingPlaces[static_cast<std::size_t>(place)]->Position();
    const Vector3 at = Lerp(flewFrom, to, way) + Vector3(0, arc * std::sin(flightProgress * Pi), 0);
    Object().SetPosition(at);
    // Aims at the height of the bird, so that it turns without tilting. Within 5 cm the direction
    // is too short to be useful, and it keeps its last one.
    const Vector3 ahead(to.x, at.y, to.z);
    if ((ahead - at).Length() > 0.05F) Object().LookAt(ahead);
    if (flightProgress > spreads) birdAnim->SetBool("flying", false);
    if (flightProgress >= 1) Land();
}

}
