#include "support/UiFixture.h"

#include "base/engine/backend/GlyphAtlas.h"
#include "base/ui/Label.h"
#include "base/ui/Panel.h"
#include "base/ui/Sprite.h"
#include "base/ui/UiKitMemoryHandler.h"

namespace tolvex::ui {
namespace {

struct DrawingTest : UiTest {
    Sprite* AddSprite(const std::string& name, Rect rect, SceneObject* parent = nullptr) {
        auto* sprite = Add<Sprite>(name, parent);
        sprite->SetSpriteName("white");
        sprite->SetRect(rect);
        return sprite;
    }
    // The horizontal centres of all drawn quads, from back to front.
    std::vector<int> Drawn() {
        world.Step(0.02);
        std::vector<int> middles;
        for (const UiQuad& quad : camera->Paint().Quads())
            middles.push_back(static_cast<int>(std::lround((quad[0].position.x + quad[2].position.x) / 2)));
        return middles;
    }
};

TEST_F(DrawingTest, DrawsVisibleWidgetsInOrderAndOnlyCopiesChanges) {
    AddSprite("a", {-10, -10, 20, 20});
    Sprite* b = AddSprite("b", {90, -10, 20, 20});
    auto* panel = Add<Panel>("panel");
    panel->SetSize({100, 100});
    panel->clipping = Clipping::Hard;
    Sprite* inside = AddSprite("inside", {-40, -10, 20, 20}, &panel->Object());
    AddSprite("outside", {200, -10, 20, 20}, &panel->Object());
    SceneObject* elsewhere = &AddSprite("elsewhere", {300, 0, 20, 20})->Object();
    elsewhere->SetLayer(Layer::ForegroundUI);
    EXPECT_EQ(Drawn(), (std::vector<int>{0, 100, -30}));
    ASSERT_EQ(camera->Paint().Draws().size(), 2U);
    EXPECT_EQ(camera->Paint().Draws()[1].state.clip->area, (Rect{-50, -50, 100, 100}));

    const std::uint32_t revision = camera->Paint().Revision();
    Drawn();
    EXPECT_EQ(camera->Paint().Revision(), revision);
    b->SetDepth(-1);
    inside->Object().SetLocalPosition({500, 0});
    EXPECT_EQ(Drawn(), (std::vector<int>{100, 0}));
    b->SetAlpha(0);
    EXPECT_EQ(Drawn(), std::vector<int>{0});
    panel->clipping = Clipping::None;
    EXPECT_EQ(Drawn().size(), 3U);
}

TEST_F(DrawingTest, BrokenWidgetsDontStopTheOthers) {
    struct Broken : Widget {
        void Arrange() override { throw std::runtime_error("cannot be arranged"); }
        void Draw(Pen&) const override { throw std::runtime_error("cannot be drawn"); }
    };
    Add<Broken>("broken")->SetSize({10, 10});
    AddSprite("badge", {0, 0, 20, 20})->SetAnchor(Side::Left, {root, 1, -30});
    EXPECT_EQ(Drawn(), std::vector<int>{940});
}

TEST_F(DrawingTest, RedrawsLabelsWhoseGlyphsWereReplaced) {
    Add<Label>("label")->SetText("Knockout");
    Drawn();
    const std::uint32_t revision = camera->Paint().Revision();
    GlyphAtlas& atlas = GlyphAtlas::Get();
    const auto font = UiKitFont::Get("Fonts/UiKitFonts/LatinRegular");
    const TextLine line = TextShaper::Get().Shape(*font, "0123456789").Lines().front();
    const TextColor white[] = {{}};
    const std::uint32_t before = atlas.Generation();
    for (float size = 300; atlas.Generation() == before; ++size) {
        std::vector<UiQuad> quads;
        atlas.AddLine(line, {{}, size, 0, white}, {}, quads);
    }
    EXPECT_GT(camera->Paint().Revision(), revision);
}

TEST_F(DrawingTest, AlphaAffectsAllChildren) {
    auto* panel = Add<Panel>("panel");
    panel->SetAlpha(0.5F);
    AddSprite("a", {0, 0, 20, 20}, &panel->Object())->SetColor({1, 1, 1, 0.5F});
    Drawn();
    EXPECT_EQ(camera->Paint().Quads()[0][0].color.a, 64);
    panel->SetAlpha(1);
    Drawn();
    EXPECT_EQ(camera->Paint().Quads()[0][0].color.a, 128);
}

TEST_F(DrawingTest, FillsFromTheCorrectSide) {
    Sprite* bar = AddSprite("bar", {0, 0, 100, 10});
    bar->SetType(SpriteType::Filled);
    bar->SetFillAmount(0.25F);
    EXPECT_EQ(Drawn(), std::vector<int>{13});
    bar->SetFillDirection(FillDirection::Horizontal, true);
    EXPECT_EQ(Drawn(), std::vector<int>{88});
    bar->SetFillAmount(0);
    EXPECT_TRUE(Drawn().empty());
}

TEST_F(DrawingTest, ReleasesAnAtlasTwoSecondsAfterItsLastSprite) {
    const std::string path = SpriteAtlas::PathWith("Gloves");
    ASSERT_FALSE(path.empty());
    const std::weak_ptr<SpriteAtlas> atlas = SpriteAtlas::Get(path);
    const auto add = [this] {
        auto* sprite = Add<Sprite>("gloves");
        sprite->SetSpriteName("Gloves");
        return sprite;
    };
    Sprite* first = add();
    Sprite* second = add();
    EXPECT_EQ(UiKitMemoryHandler::Get().CountOf(path), 2);
    first->Object().Destroy();
    world.Step(3);
    EXPECT_FALSE(atlas.expired());
    second->Object().Destroy();
    world.Step(1);
    Sprite* third = add();
    world.Step(1.5);
    EXPECT_FALSE(atlas.expired());
    third->ReplaceAtlas("Sprites/Nowhere");
    EXPECT_FALSE(third->Picture());
    world.Step(1.5);
    EXPECT_FALSE(atlas.expired());
    world.Step(1);
    EXPECT_TRUE(atlas.expired());
}

}
}
