/*
 * Draws the particles of an effect on the same object as quads of a widget, so that they take part
 * in the UI's drawing. Created hides the effect's own output, LateFrame requests a redraw while
 * there are particles, and Draw turns each one into a tinted, rotated square. The picture is the
 * widget's sprite, or a generated dot if it has none.
 */
#include "base/ui/ParticleView.h"

#include "base/core/Process.h"
#include "base/engine/ParticleEffect.h"
#include "base/engine/SpriteSheet.h"
#include "base/ui/Pen.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

namespace {

// A soft dot for effects without a sprite.
std::shared_ptr<const Texture> Dot() {
    struct Held {
        std::shared_ptr<const Texture> texture;
        Held() {
            constexpr int size = 32;
            Pixels pixels(size, size);
            for (int y = 0; y < size; ++y)
                for (int x = 0; x < size; ++x) {
                    // The centre of 32 pixels lies between the pixels 15 and 16, hence 15.5. Alpha
                    // falls smoothly from the centre to 0 at a distance of 16; at 8 it is half.
                    // The colour stays white, so the particle's colour tints it.
                    const float out = Vector2{float(x) - 15.5F, float(y) - 15.5F}.Length() / 16;
                    const float alpha = std::clamp(1 - out, 0.F, 1.F);
                    std::fill_n(pixels.At(x, y), 3, std::uint8_t{255});
                    pixels.At(x, y)[3] = static_cast<std::uint8_t>(255 * alpha * alpha * (3 - 2 * alpha));
                }
            texture = std::make_shared<Texture>(std::move(pixels));
        }
    };
    return Process::Get<Held>().texture;
}

}

DESCRIBE(ParticleView, Sprite) {
    FIELDS(glows);
}

void ParticleView::Created() {
    Sprite::Created();
    if (ParticleEffect* effect = GetComponent<ParticleEffect>()) effect->visible = false;
}

void ParticleView::LateFrame() {
    const ParticleEffect* effect = GetComponent<ParticleEffect>();
    const bool some = effect && !effect->Particles().empty();
    // One more redraw after the last particle is gone removes it from the picture; after that, an
    // idle effect causes none.
    if (some || drewSome) Redraw();
    drewSome = some;
}

void ParticleView::Draw(Pen& pen) const {
    const ParticleEffect* effect = GetComponent<ParticleEffect>();
    if (!effect || effect->Particles().empty()) return;
    const auto [texture, uv] =
        Picture() ? SpriteSheet::Get().Find(Atlas(), GetSpriteName()) : SpriteSheet::Place{Dot(), {0, 0, 1, 1}};
    pen.SetTexture(texture);
    pen.SetBlend(glows ? UiBlend::Add : UiBlend::Normal);
    for (const Particle& particle : effect->Particles()) {
        // Particles simulated in the world must be brought into the widget's coordinates; the
        // others are used as they are.
        const Vector2 at = (effect->inWorld ? Object().ToLocal(particle.position) : particle.position).XY();
        const float turn = particle.angle * Pi / 180;
        const Vector2 side{std::cos(turn) * particle.size / 2, std::sin(turn) * particle.size / 2};
        // `side` turned by 90 degrees, with the same length. For size 10 and angle 0 they are (5,
        // 0) and (0, 5), so the corners run from (-5, -5) through (-5, 5) and (5, 5) to (5, -5).
        const Vector2 up{-side.y, side.x};
        const tolvex::Color shade = particle.color * color;
        pen.Picture({at - side - up, at - side + up, at + side + up, at + side - up},
                    {Vector2{uv.x, uv.Top()}, {uv.x, uv.y}, {uv.Right(), uv.y}, {uv.Right(), uv.Top()}},
                    {shade, shade, shade, shade});
    }
}

}
