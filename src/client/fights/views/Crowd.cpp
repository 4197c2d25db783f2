/*
 * Animates the spectators through one material that their renderers share. Cheer and the basic
 * hype set the level to reach, and Frame moves the shown level towards it and passes it to the
 * shader together with a running time.
 */
#include "client/fights/views/Crowd.h"

#include "base/engine/World.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(Crowd) {
    d.Base<Component>().Field("hype", &Crowd::hype);
}

void Crowd::Started() {
    now = hype;
    TakeLook();
}

void Crowd::TakeLook() {
    for (MeshRenderer* renderer : Object().GetComponentsInChildren<MeshRenderer>())
        for (Asset<Material>& material : renderer->materials) {
            if (!material || material->Shader() != "Crowd") continue;
            if (!look) look = material->Copy();
            material = look;
        }
}

void Crowd::Cheer(float level) {
    // A weaker cheer doesn't cut short a stronger one that is still fading.
    cheering = std::max(cheering, level);
}

void Crowd::Wear(Color red, Color blue) {
    if (!look) TakeLook();
    if (!look) return;
    look->SetColor("_RedVertexColor", red);
    look->SetColor("_BlueVertexColor", blue);
}

void Crowd::Frame() {
    if (!look) return;
    const float seconds = World::Current().GetTime().Delta();
    // They jump up at once, and sit down one after another.
    const float wanted = std::max(hype, cheering);
    // The exponential makes the pace independent of the frame rate. In 0.1 seconds the level
    // covers about 50% of the gap upwards, but 11% downwards.
    now += (wanted - now) * (1 - std::exp(-seconds * (wanted > now ? 7.F : 1.2F)));
    cheering = std::max(0.F, cheering - seconds * 0.22F);
    time += seconds;
    look->SetFloat("_Time", time);
    look->SetFloat("_Hype", now);
}

}
