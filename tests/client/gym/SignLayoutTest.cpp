#include "client/gym/views/SignLayout.h"

#include <gtest/gtest.h>

namespace tolvex {

namespace {

constexpr Rect view{0, 0, 1440, 1080};
const std::vector<Rect> cards{{30, 560, 432, 496}, {30, 27, 1380, 138}};

// Twenty machines in four rows, each with a fighter or a finished training. The camera is at `camera`.
std::vector<SignLayout::Sign> FullGym(Vector2 camera = {}) {
    std::vector<SignLayout::Sign> signs;
    for (int i = 0; i < 20; ++i) {
        const float away = 9 + 2.5F * static_cast<float>(i / 5) - camera.y;
        const Vector2 foot{720 + 1400 * (static_cast<float>(i % 5) * 1.6F - 2.5F - camera.x) / away,
                           1000 - 6000 / away};
        const Vector2 size = i % 4 ? Vector2{202, 48} : Vector2{72, 72};
        signs.push_back({i, {foot.x - size.x / 2, foot.y, size.x, size.y}, foot});
    }
    return signs;
}

Rect PlaceOf(const SignLayout::Sign& sign, const SignLayout::Offsets& offsets) {
    const Vector2 offset = offsets.at(sign.id);
    return {sign.wanted.x + offset.x, sign.wanted.y + offset.y, sign.wanted.width, sign.wanted.height};
}

bool Touch(Rect a, Rect b) {
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
}

TEST(SignLayoutTest, NoSignCoversAnotherInAFullGym) {
    const auto signs = FullGym();
    const auto offsets = SignLayout::Arrange(signs, view, cards, {});
    std::vector<Rect> others = cards;
    for (const SignLayout::Sign& sign : signs) {
        const Rect place = PlaceOf(sign, offsets);
        for (const Rect other : others)
            EXPECT_FALSE(Touch(place, other)) << sign.id << ": " << place.ToText() << ", " << other.ToText();
        EXPECT_LT(offsets.at(sign.id).Length(), 200) << sign.id << " seems to belong to another machine";
        others.push_back(place);
    }
}

TEST(SignLayoutTest, SignsKeepTheirPlacesWhileTheViewHardlyMoves) {
    auto offsets = SignLayout::Arrange(FullGym(), view, cards, {});
    EXPECT_EQ(SignLayout::Arrange(FullGym(), view, cards, offsets), offsets);
    for (int step = 1; step <= 20; ++step) {
        const float closer = 0.01F * static_cast<float>(step); // in metres
        const auto next = SignLayout::Arrange(FullGym({0, closer}), view, cards, offsets);
        for (const auto& [id, offset] : next)
            EXPECT_LT((offset - offsets.at(id)).Length(), 5) << id << ", step " << step;
        offsets = next;
    }
}

// Otherwise a press on the next sign would reach the card.
TEST(SignLayoutTest, NoSignMovesWhenACardAppearsBelowTheOthers) {
    const Rect next{30, 430, 432, 130};
    const auto offsets = SignLayout::Arrange(FullGym(), view, cards, {}, next);
    std::vector<Rect> more = cards;
    more.push_back(next);
    EXPECT_EQ(SignLayout::Arrange(FullGym(), view, more, offsets), offsets);
}

}
}
