/*
 * Checks how SignLayout moves signs apart in a view that also holds cards. Arrange answers each
 * sign with an offset from its wanted place, or with nothing if the sign isn't to be shown. Two
 * tests feed the offsets back as `before`, as successive frames would, to see that places stay
 * stable.
 */
#include "client/gym/views/SignLayout.h"

#include <gtest/gtest.h>

namespace tolvex {

namespace {

constexpr Rect view{0, 0, 1440, 1080};
const std::vector<Rect> cards{{30, 560, 432, 496}, {30, 27, 1380, 138}};

// Twenty machines in four rows, each with a fighter or a finished training. The camera is at `camera`.
std::vector<SignLayout::Sign> FullGym(Vector2 camera = {}, const SignLayout::Offsets& before = {}) {
    std::vector<SignLayout::Sign> signs;
    for (int i = 0; i < 20; ++i) {
        // The distance to the machine, which grows by 2.5 per row and shrinks as the camera comes
        // closer. Dividing by it gives perspective: at 9 the first sign's foot is near (331, 333),
        // and at 16.5 the last row is at y = 636.
        const float away = 9 + 2.5F * static_cast<float>(i / 5) - camera.y;
        const Vector2 foot{720 + 1400 * (static_cast<float>(i % 5) * 1.6F - 2.5F - camera.x) / away,
                           1000 - 6000 / away};
        const Vector2 size = i % 4 ? Vector2{202, 48} : Vector2{72, 72};
        signs.push_back({.wanted = {foot.x - size.x / 2, foot.y, size.x, size.y}, .item = foot});
        if (!before.empty()) signs.back().before = before[i];
    }
    return signs;
}

bool Touch(Rect a, Rect b) {
    // Strict comparisons let rectangles share an edge: a card that ends at y = 560 doesn't touch
    // one that begins there.
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
}

TEST(SignLayoutTest, NoSignCoversAnotherInAFullGym) {
    const auto signs = FullGym();
    const auto offsets = SignLayout::Arrange(signs, view, cards, false);
    std::vector<Rect> others = cards;
    for (std::size_t i = 0; i < signs.size(); ++i) {
        const Rect place = signs[i].At(*offsets[i]);
        for (const Rect other : others)
            EXPECT_FALSE(Touch(place, other)) << i << ": " << place.ToText() << ", " << other.ToText();
        EXPECT_LT(offsets[i]->Length(), 200) << i << " seems to belong to another machine";
        // A placed sign becomes an obstacle for the later ones, so each pair is compared once.
        others.push_back(place);
    }
}

TEST(SignLayoutTest, SignsKeepTheirPlacesWhileTheViewHardlyMoves) {
    auto offsets = SignLayout::Arrange(FullGym(), view, cards, false);
    for (int step = 1; step <= 20; ++step) {
        const float closer = 0.01F * static_cast<float>(step); // in metres
        const auto next = SignLayout::Arrange(FullGym({0, closer}, offsets), view, cards, true);
        for (std::size_t i = 0; i < next.size(); ++i)
            EXPECT_LT((*next[i] - *offsets[i]).Length(), 5) << i << ", step " << step;
        // The next step is compared with this one, so the limit of 5 holds per step, not for the
        // whole way.
        offsets = next;
    }
}

TEST(SignLayoutTest, OnlySignsBehindANewCardMove) {
    const auto offsets = SignLayout::Arrange(FullGym(), view, cards, false);
    const auto signs = FullGym({}, offsets);
    std::vector<Rect> more = cards;
    more.push_back({30, 430, 432, 130});
    const auto next = SignLayout::Arrange(signs, view, more, false);
    int moved = 0;
    for (std::size_t i = 0; i < signs.size(); ++i) {
        // A sign has to move if its old place touches the new card, and must not move otherwise.
        const bool isBehind = Touch(signs[i].At(*offsets[i]), more.back());
        EXPECT_EQ(next[i] != offsets[i], isBehind) << i;
        moved += isBehind;
    }
    EXPECT_GT(moved, 0);
}

TEST(SignLayoutTest, TheSignOfARewardCloseToTheViewStaysAtItsEdge) {
    const auto offsetAt = [](float x) {
        return SignLayout::Arrange({{.wanted = {x - 36, 500, 72, 72}, .item = {x, 500}}}, view, {}, false).front();
    };
    // The wanted left edge is -100 - 36 = -136, so an offset of 136 brings it to 0.
    EXPECT_EQ(offsetAt(-100), Vector2(136, 0));
    EXPECT_EQ(offsetAt(-1000), std::nullopt) << "players who look around see only what is there";
}

}
}
