/*
 * Resolves a name to either a drawn shape or a picture in an atlas, and draws it stretched, in
 * nine parts, tiled or partly filled. FindPicture makes that choice whenever the name or the atlas
 * changes, and leaves at most one of shape and picture set. UseAtlas is the one place that swaps
 * the held atlas, and it reports both sides of the swap to the memory handler. Draw then relies on
 * these cached pointers and draws nothing if neither is set.
 */
#include "base/ui/Sprite.h"

#include "base/engine/SpriteSheet.h"
#include "base/ui/Container.h"
#include "base/ui/UiKitMemoryHandler.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

namespace {

// More tiles would be too small to see.
constexpr int MostTiles = 64;

// Arrow icons, which are mirrored in right-to-left rows.
constexpr std::array signsAlongText{"Next", "Back"};

// Climbs from the given area to the nearest container, which may be the area itself, and asks for
// its direction. Without a container the answer is false.
bool RunsFromRight(const Area* area) {
    while (area && !area->AsContainer())
        area = area->ParentArea();
    return area && area->AsContainer()->RunsFromRight();
}

}

DESCRIBE(Sprite, Widget) {
    FIELDS(sprite);
    d.Field("atlas", &Sprite::ownAtlas);
    FIELDS(type, fillAmount, fillDirection, fillInvert, flip, gradient, gradientTop, gradientBottom);
}

std::string SpriteName::Problem() const {
    // An empty result means that the name is fine. An empty name is accepted too, as it stands for
    // a sprite that shows nothing.
    if (name.empty() || ShapeStyle::Find(name) || !SpriteAtlas::PathWith(name).empty()) return "";
    return "there is no sprite " + name;
}

void Sprite::Created() {
    Widget::Created();
    FindPicture();
}

void Sprite::Destroyed() {
    // The empty path releases the atlas and reports this to the memory handler, which must happen
    // while the widget still exists.
    UseAtlas("");
    Widget::Destroyed();
}

void Sprite::FieldChanged(const Member& member) {
    if (member.name == "sprite") FindPicture();
    Widget::FieldChanged(member);
}

void Sprite::UseAtlas(const std::string& path) {
    if (path == atlasPath) return;
    // The picture was found in the old atlas, so the pointer is dropped before the atlas is
    // released. The handler needs the old path, so atlasPath changes after that call.
    picture = nullptr;
    atlas.reset();
    UiKitMemoryHandler::Get().OnAtlasSpriteDestroyed(atlasPath);
    atlasPath = path;
    if (path.empty()) return;
    atlas = SpriteAtlas::Get(path);
    UiKitMemoryHandler::Get().OnAtlasSpriteCreated(path);
}

void Sprite::FindPicture() {
    Redraw();
    // A fixed atlas turns shapes off. Without one, a shape wins over a picture of the same name.
    shape = ownAtlas.empty() ? ShapeStyle::Find(sprite.name) : nullptr;
    // Checks the current atlas first, to change it as rarely as possible.
    if (!shape && !AtlasHas(sprite.name)) UseAtlas(ownAtlas.empty() ? SpriteAtlas::PathWith(sprite.name) : ownAtlas);
    picture = !shape && atlas ? atlas->Find(sprite.name) : nullptr;
}

bool Sprite::AtlasHas(std::string_view name) const {
    return atlas && atlas->Find(name);
}

void Sprite::SetSpriteName(std::string name) {
    if (name == sprite.name) return;
    // Room depends on whether the name is empty, so changing one picture for another redraws
    // without a new layout.
    const bool tookRoom = TakesRoom();
    sprite.name = std::move(name);
    FindPicture();
    if (tookRoom != TakesRoom()) AskForLayout();
}

void Sprite::ReplaceAtlas(std::string path) {
    if (path == ownAtlas) return;
    ownAtlas = std::move(path);
    // Must come before FindPicture, which would keep the current atlas if that also had a picture
    // of this name.
    if (!ownAtlas.empty()) UseAtlas(ownAtlas);
    FindPicture();
}

float Sprite::ImageAspect() const {
    return picture && picture->size.y > 0 ? picture->size.x / picture->size.y : 0;
}

void Sprite::SetType(SpriteType value) {
    type = value;
    Redraw();
}

void Sprite::SetFillAmount(float value) {
    if (value == fillAmount) return;
    fillAmount = value;
    Redraw();
}

void Sprite::SetFillDirection(FillDirection direction, bool invert) {
    fillDirection = direction;
    fillInvert = invert;
    Redraw();
}

void Sprite::SetGradient(bool on) {
    gradient = on;
    Redraw();
}

void Sprite::SetGradient(tolvex::Color top, tolvex::Color bottom) {
    gradientTop = top;
    gradientBottom = bottom;
    SetGradient(true);
}

void Sprite::Draw(Pen& pen) const {
    const tolvex::Color top = gradient ? color * gradientTop : tolvex::Color(color);
    const tolvex::Color bottom = gradient ? color * gradientBottom : tolvex::Color(color);
    if (shape) return DrawShape(pen, top, bottom);
    if (!picture) return;
    const auto [texture, place] = SpriteSheet::Get().Find(atlasPath, sprite.name);
    if (!texture) return;
    pen.SetTexture(texture);
    // Mirrored arrows ignore both the sprite type and the flip field.
    if (std::ranges::count(signsAlongText, sprite.name) != 0 && RunsFromRight(ParentArea()))
        return pen.Picture(LocalRect(), Flipped(place, Flip::Horizontally), top, bottom);
    const Rect uv = Flipped(place, flip);
    switch (type) {
    case SpriteType::Simple:
        return pen.Picture(LocalRect(), uv, top, bottom);
    case SpriteType::Sliced:
        return DrawSliced(pen, uv, top, bottom);
    case SpriteType::Tiled:
        return DrawTiled(pen, uv, top, bottom);
    case SpriteType::Filled:
        return DrawFilled(pen, LocalRect(), uv, {fillAmount, fillDirection, fillInvert}, top, bottom);
    }
}

void Sprite::DrawShape(Pen& pen, tolvex::Color top, tolvex::Color bottom) const {
    Rect area = LocalRect();
    if (type == SpriteType::Filled) {
        // A filled shape is drawn whole in a smaller area instead of being cut off. At 0.3, a
        // shape 100 high becomes 30 high, and inverted it starts at 70 so that it stays at the
        // top.
        const float amount = std::clamp(fillAmount, 0.F, 1.F);
        if (amount == 0) return;
        if (fillDirection == FillDirection::Vertical)
            area = {area.x, fillInvert ? area.Top() - area.height * amount : area.y, area.width, area.height * amount};
        else
            area = {fillInvert ? area.Right() - area.width * amount : area.x, area.y, area.width * amount, area.height};
    }
    // Limited to a third of each side, so that two cut corners leave at least a third of the side
    // between them.
    const float cut = std::min({shape->cut, area.width / 3, area.height / 3});
    pen.Shape(
        {area, shape->top * top, shape->bottom * bottom, cut, shape->cutCorners, shape->line, shape->lineColor * top});
}

void Sprite::DrawSliced(Pen& pen, const Rect& uv, tolvex::Color top, tolvex::Color bottom) const {
    const Rect area = LocalRect();
    // Borders shrink if the widget is smaller than they are.
    const auto fit = [](float low, float high, float room) {
        // Both borders shrink by the same factor: 30 and 10 in a room of 20 become 15 and 5.
        const float factor = low + high > room ? room / (low + high) : 1;
        return Vector2{low * factor, high * factor};
    };
    const Vector2 across = fit(picture->left, picture->right, area.width);
    const Vector2 upwards = fit(picture->bottom, picture->top, area.height);
    const std::array xs{area.x, area.x + across.x, area.Right() - across.y, area.Right()};
    // Runs from top to bottom to match vs, so row 0 is the top row. The top border is in upwards.y
    // because fit receives the bottom one first.
    const std::array ys{area.Top(), area.Top() - upwards.y, area.y + upwards.x, area.y};
    // Uses the full borders even if they were shrunk above, so a small widget shows them scaled
    // down, not cut.
    const std::array us{0.F, picture->left / picture->size.x, 1 - picture->right / picture->size.x, 1.F};
    const std::array vs{0.F, picture->top / picture->size.y, 1 - picture->bottom / picture->size.y, 1.F};
    // The gradient spans the whole widget, so each part takes the colors at its own upper and
    // lower edge.
    const auto colorAt = [&](float y) { return Lerp(bottom, top, area.height > 0 ? (y - area.y) / area.height : 1); };

    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column) {
            const Rect part{xs[column], ys[row + 1], xs[column + 1] - xs[column], ys[row] - ys[row + 1]};
            if (part.width <= 0 || part.height <= 0) continue;
            const Rect partUv{uv.x + uv.width * us[column], uv.y + uv.height * vs[row],
                              uv.width * (us[column + 1] - us[column]), uv.height * (vs[row + 1] - vs[row])};
            pen.Picture(part, partUv, colorAt(part.Top()), colorAt(part.y));
        }
}

void Sprite::DrawTiled(Pen& pen, const Rect& uv, tolvex::Color top, tolvex::Color bottom) const {
    const Rect area = LocalRect();
    // Tiles grow when more than MostTiles would fit along a side: a picture 10 wide in an area
    // 1280 wide is drawn 20 wide.
    const Vector2 size{std::max(picture->size.x, area.width / MostTiles),
                       std::max(picture->size.y, area.height / MostTiles)};
    // The loops advance by this size and would not end with zero.
    if (size.x <= 0 || size.y <= 0) return;
    for (float y = 0; y < area.height; y += size.y)
        for (float x = 0; x < area.width; x += size.x) {
            // The last tile of a row or column is cut, not squeezed: in a width of 100, the fourth
            // tile of 30 shows a third of the picture.
            const Vector2 part{std::min((area.width - x) / size.x, 1.F), std::min((area.height - y) / size.y, 1.F)};
            pen.Picture({area.x + x, area.Top() - y - size.y * part.y, size.x * part.x, size.y * part.y},
                        {uv.x, uv.y, uv.width * part.x, uv.height * part.y}, top, bottom);
        }
}

}
