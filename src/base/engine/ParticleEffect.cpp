/*
 * Simulates particles on the CPU, from their random start values to their removal. Once per frame
 * LateFrame passes the elapsed time to Advance, which moves the existing particles, removes the
 * expired ones and then creates new ones from the bursts and the steady rate. Spawn draws the
 * start values and lets Move catch up on the time since the particle was due. The position in the
 * current cycle is kept in time, and the not yet created part of the next particle in owed.
 */
#include "base/engine/ParticleEffect.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/World.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

float Part() {
    return static_cast<float>(CustomRandom::Random().NextDouble());
}

float Draw(Vector2 range) {
    return Lerp(range.x, range.y, Part());
}

// An even height between -1 and 1 and an even turn around the axis spread the directions evenly
// over the sphere. Two random angles would crowd them at the poles.
Vector3 AnyDirection() {
    const float y = Part() * 2 - 1;
    const float turn = Part() * 2 * Pi;
    const float across = std::sqrt(1 - y * y);
    return {across * std::cos(turn), y, across * std::sin(turn)};
}

// Blends between the two nearest entries. With three colours and part 0.75, place is 1.5, so the
// result lies halfway between the second and the third. At part 1 both indices stop at the last
// entry.
Color OnWay(const std::vector<Color>& colors, float part) {
    if (colors.empty()) return {};
    const float place = part * static_cast<float>(colors.size() - 1);
    const auto index = std::min(static_cast<std::size_t>(place), colors.size() - 1);
    return Lerp(colors[index], colors[std::min(index + 1, colors.size() - 1)], place - static_cast<float>(index));
}

// An empty list gives 1, so that the factor changes nothing.
float OnWay(const std::vector<float>& values, float part) {
    if (values.empty()) return 1;
    const float place = part * static_cast<float>(values.size() - 1);
    const auto index = std::min(static_cast<std::size_t>(place), values.size() - 1);
    return Lerp(values[index], values[std::min(index + 1, values.size() - 1)], place - static_cast<float>(index));
}

}

DESCRIBE(ParticleBurst) {
    FIELDS(time, count, cycles, interval);
}

DESCRIBE(ParticleEffect, Renderer) {
    FIELDS(duration, looping, playOnShown, ignoresTimeScale, visible, emission, rate, bursts, shape, radius, angle,
           boxSize, lifetime, speed, size, spin, startAngle, startColor, colorOverLife, sizeOverLife, speedOverLife,
           gravity, drag, stretch, inWorld);
}

void ParticleEffect::Shown() {
    Renderer::Shown();
    if (playOnShown) Begin();
}

void ParticleEffect::Hidden() {
    Renderer::Hidden();
    playing = false;
    particles.clear();
}

void ParticleEffect::LateFrame() {
    const Time& clock = World::Current().GetTime();
    Advance(ignoresTimeScale ? clock.RealDelta() : clock.Delta());
}

// Restarts the cycle, so bursts at time 0 are due again. Living particles stay.
void ParticleEffect::Begin() {
    playing = true;
    time = owed = 0;
}

void ParticleEffect::Play() {
    for (ParticleEffect* effect : Object().GetComponentsInChildren<ParticleEffect>())
        effect->Begin();
}

void ParticleEffect::Stop() {
    for (ParticleEffect* effect : Object().GetComponentsInChildren<ParticleEffect>(Inactive::Include))
        effect->playing = false;
}

void ParticleEffect::Clear() {
    for (ParticleEffect* effect : Object().GetComponentsInChildren<ParticleEffect>(Inactive::Include))
        effect->particles.clear();
}

// Works even if the effect isn't playing or emission is off, but maximum still applies.
void ParticleEffect::Emit(int count) {
    for (int i = 0; i < count; ++i)
        Spawn(0);
}

void ParticleEffect::Spawn(float secondsAgo) {
    if (particles.size() >= maximum) return;
    Particle particle;
    Vector3 direction{0, 0, 1};
    switch (shape) {
    case ParticleShape::Point:
        direction = AnyDirection();
        break;
    case ParticleShape::Sphere:
        direction = AnyDirection();
        // Volume grows with the cube of the distance, so the cube root fills the sphere evenly:
        // 0.125 becomes half the radius.
        particle.position = direction * (radius * std::cbrt(Part()));
        break;
    case ParticleShape::Circle:
        direction = Quaternion::FromAxis({0, 0, 1}, Part() * 360) * Vector3(1, 0, 0);
        // Area grows with the square of the distance, so here the square root does the same: 0.25
        // becomes half the radius.
        particle.position = direction * (radius * std::sqrt(Part()));
        break;
    case ParticleShape::Cone: {
        const float turn = Part() * 360;
        const float out = std::sqrt(Part());
        const Quaternion around = Quaternion::FromAxis({0, 0, 1}, turn);
        particle.position = around * Vector3(radius * out, 0, 0);
        // The tilt grows with the distance from the axis. With an angle of 25, a particle from the
        // centre flies straight ahead, one halfway out is tilted by 12.5 degrees and one at the
        // rim by 25.
        direction = around * (Quaternion::FromAxis({0, 1, 0}, angle * out) * direction);
        break;
    }
    case ParticleShape::Box:
        particle.position = boxSize * Vector3(Part() - 0.5F, Part() - 0.5F, Part() - 0.5F);
        break;
    case ParticleShape::Edge:
        particle.position = {(Part() * 2 - 1) * radius, 0, 0};
        direction = {0, 1, 0};
        break;
    }
    particle.velocity = direction * Draw(speed);
    // Move divides by the lifetime, so it must not be zero.
    particle.lifetime = std::max(Draw(lifetime), 1e-3F);
    particle.startSize = Draw(size);
    particle.angle = Draw(startAngle);
    particle.spin = Draw(spin);
    particle.startColor = startColor.size() > 1 ? Lerp(startColor[0], startColor[1], Part()) : OnWay(startColor, 0);
    if (inWorld) {
        particle.position = Object().ToWorld(particle.position);
        particle.velocity = Object().Rotation() * particle.velocity;
    }
    particles.push_back(particle);
    // Needed even for 0 seconds, because Move sets the current size and colour.
    Move(particles.back(), secondsAgo);
}

void ParticleEffect::Move(Particle& particle, float seconds) const {
    particle.age += seconds;
    particle.velocity += gravity * seconds;
    // The exponential keeps the velocity from changing its sign, however long the step is.
    particle.velocity = particle.velocity * std::exp(-drag * seconds);
    const float life = std::min(particle.age / particle.lifetime, 1.F);
    // The factor applies to the step only. Stored in the velocity, it would slow the particle
    // again in each frame.
    particle.position += particle.velocity * (Lerp(1, speedOverLife, life) * seconds);
    particle.angle += particle.spin * seconds;
    particle.size = particle.startSize * OnWay(sizeOverLife, life);
    particle.color = particle.startColor * OnWay(colorOverLife, life);
}

// The start of the range is included and its end is not, so a burst on the border of two frames
// fires once. With time 1, interval 0.5 and 3 cycles, bursts are due at 1, 1.5 and 2.
void ParticleEffect::EmitBursts(float from, float to) {
    for (const ParticleBurst& burst : bursts)
        for (int cycle = 0; cycle < burst.cycles; ++cycle)
            if (const float at = burst.time + static_cast<float>(cycle) * burst.interval; at >= from && at < to)
                for (int i = 0; i < burst.count; ++i)
                    Spawn(to - at);
}

void ParticleEffect::Advance(float seconds) {
    // Comes before the new particles, which Spawn has already moved by their share of this step.
    for (Particle& particle : particles)
        Move(particle, seconds);
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (!playing || seconds <= 0) return;

    const float from = time;
    time += seconds;
    if (emission) {
        EmitBursts(from, std::min(time, duration));
        // An effect that doesn't loop emits only for the part of the step before its end.
        const float sounding = looping ? seconds : std::max(std::min(time, duration) - from, 0.F);
        owed = std::min(owed + sounding * rate, static_cast<float>(maximum));
        // Spreads the particles over the step instead of creating them in one clump. With a rate
        // of 10 and 2.5 owed, they are 0.15 and 0.05 seconds old, and 0.5 stays owed.
        for (; owed >= 1; --owed)
            Spawn(std::min((owed - 1) / rate, seconds));
    }
    if (time < duration) return;
    if (!looping) {
        playing = false;
        return;
    }
    // With a duration of 5, a time of 5.2 becomes 0.2, and the bursts in the first 0.2 seconds of
    // the new cycle follow. A duration of 0 would make fmod return NaN.
    time = duration > 0 ? std::fmod(time, duration) : 0;
    if (emission) EmitBursts(0, time);
}

}
