#pragma once

#include "base/engine/Renderer.h"

#include <vector>

namespace tolvex {

ENUMERATION(ParticleShape, std::int32_t, Point = 0, Sphere = 1, Cone = 2, Box = 3, Circle = 4, Edge = 5);

struct Particle {
    Vector3 position; // in the effect's space, or in world space
    Vector3 velocity;
    float angle = 0; // in degrees
    float spin = 0;
    float age = 0;
    float lifetime = 1;
    float startSize = 1;
    Color startColor;
    // Current values.
    float size = 1;
    Color color;
};

struct ParticleBurst {
    float time = 0;
    int count = 10;
    int cycles = 1;
    float interval = 0.01F;

    DESCRIBED(ParticleBurst)
};

// Particles such as sparks, dust, sweat and falling coins. Ranges have two values; each particle gets a random value
// between them.
class ParticleEffect : public Renderer {
public:
    float duration = 5;
    bool looping = true;
    bool playOnShown = true;
    bool ignoresTimeScale = false;
    bool visible = true; // false if a ParticleView renders it instead

    bool emission = true;
    float rate = 10; // per second
    std::vector<ParticleBurst> bursts;
    std::size_t maximum = 1000;

    ParticleShape shape = ParticleShape::Cone;
    float radius = 1;
    float angle = 25; // of the cone
    Vector3 boxSize{1, 1, 1};

    Vector2 lifetime{1, 1};
    Vector2 speed{1, 1};
    Vector2 size{0.1F, 0.1F};
    Vector2 spin;
    Vector2 startAngle;
    std::vector<Color> startColor{Color()}; // one colour, or two to choose randomly between
    std::vector<Color> colorOverLife;       // evenly spaced over the lifetime; multiplied with the start colour
    std::vector<float> sizeOverLife;
    float speedOverLife = 1; // remaining fraction of the speed at the end
    Vector3 gravity;
    float drag = 0;
    float stretch = 0;    // along the direction of flight, proportional to speed
    bool inWorld = false; // existing particles stay behind when the effect moves

    // Includes all effects below this object.
    void Play();
    void Stop(); // existing particles live on
    void Clear();
    void Emit(int count);
    bool IsPlaying() const { return playing; }
    bool IsFinished() const { return !playing && particles.empty(); }

    const std::vector<Particle>& Particles() const { return particles; }
    // Advances immediately by this time.
    void Advance(float seconds);

    void Shown() override;
    void Hidden() override;
    void LateFrame() override;

    DESCRIBED(ParticleEffect)

private:
    void Begin();
    void Spawn(float secondsAgo);
    void Move(Particle& particle, float seconds) const;
    void EmitBursts(float from, float to);

    std::vector<Particle> particles;
    bool playing = false;
    float time = 0;
    float owed = 0; // fraction of the next particle
};

}
