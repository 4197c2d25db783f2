/*
 * Finds offsets for signs so that they stay in view, keep a gap from each other and from taken
 * areas, and move little. Arrange first fixes the signs that keep their place and leaves out
 * hidden ones. It then places the others one by one through Nearest, tries several orders and
 * returns the offsets with the lowest sum of squared costs. Nothing is stored between calls, so
 * earlier offsets come in with the signs.
 */
#include "client/gym/views/SignLayout.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace tolvex {

namespace {

constexpr float Gap = 8;

bool IsFree(Rect place, Rect view, const std::vector<Rect>& others, float gap) {
    constexpr float rounding = 0.1F;
    // The tolerance lets places exactly at the gap pass despite float errors.
    const float least = gap - rounding;
    return place.x >= view.x - rounding && place.Right() <= view.Right() + rounding && place.y >= view.y - rounding &&
           place.Top() <= view.Top() + rounding && std::ranges::all_of(others, [&](Rect other) {
               return place.x >= other.Right() + least || other.x >= place.Right() + least ||
                      place.y >= other.Top() + least || other.y >= place.Top() + least;
           });
}

// A sign beside its item seems to belong to the neighbour, and one below hides it.
float Aside(float x) {
    return 2 * std::abs(x);
}
// Going down 10 costs 13, up 10 costs 10 and aside 10 costs 20.
float Upwards(float y) {
    return y < 0 ? -1.3F * y : y;
}
float Distance(Vector2 offset) {
    return Aside(offset.x) + Upwards(offset.y);
}

bool IsHidden(const SignLayout::Sign& sign, Rect view, const std::vector<Rect>& taken) {
    constexpr float deep = 40; // behind an edge
    const bool mayHide = sign.freedom == SignLayout::Freedom::MayHide;
    const float beyond = mayHide ? deep : 200; // so players see that there is more to collect beyond the edge
    if (!Rect{view.x - beyond, view.y - beyond, view.width + 2 * beyond, view.height + 2 * beyond}.Contains(sign.item))
        return true;
    // A cover 100 wide and high hides only items in its middle 20 by 20.
    return mayHide && std::ranges::any_of(taken, [&](Rect cover) {
               return Rect{cover.x + deep, cover.y + deep, cover.width - 2 * deep, cover.height - 2 * deep}.Contains(
                   sign.item);
           });
}

constexpr float NoRoom = 1e4F;

struct Place {
    Vector2 offset;
    float cost = NoRoom;
};

// The nearest place for a sign that touches none of the others, if there is one.
Place Nearest(const SignLayout::Sign& sign, Rect view, const std::vector<Rect>& others) {
    const Rect wanted = sign.wanted;
    // Only tight positions are tried: unmoved, at an edge, as before or at Gap from a neighbour.
    // If wanted ends at 110 and a neighbour begins at 100, the offset is -18.
    std::vector<float> aside{0, view.x - wanted.x, view.Right() - wanted.Right()};
    std::vector<float> upwards{0, view.y - wanted.y, view.Top() - wanted.Top()};
    if (sign.before) {
        aside.push_back(sign.before->x);
        upwards.push_back(sign.before->y);
    }
    for (const Rect& other : others) {
        aside.insert(aside.end(), {other.x - Gap - wanted.Right(), other.Right() + Gap - wanted.x});
        upwards.insert(upwards.end(), {other.y - Gap - wanted.Top(), other.Top() + Gap - wanted.y});
    }
    std::ranges::sort(aside, {}, Aside);
    std::ranges::sort(upwards, {}, Upwards);
    Place nearest;
    for (const float x : aside) {
        // Candidates are sorted by cost, so no later one can be better.
        if (Aside(x) >= nearest.cost) break;
        for (const float y : upwards) {
            float cost = Distance({x, y});
            if (cost >= nearest.cost) break;
            // Half the distance from the last offset is added, so a sign doesn't jump for a small
            // gain. This must follow the break, which relies on the sorted costs.
            if (sign.before) cost += (Vector2{x, y} - *sign.before).Length() / 2;
            if (cost < nearest.cost && IsFree(sign.At({x, y}), view, others, Gap)) nearest = {{x, y}, cost};
        }
    }
    // Without a free place the cost is still NoRoom, which outweighs ordinary moves in the sum.
    return nearest;
}

}

SignLayout::Offsets SignLayout::Arrange(const std::vector<Sign>& signs, Rect view, const std::vector<Rect>& taken,
                                        bool mayMove) {
    Offsets kept(signs.size());
    std::vector<Rect> fixed = taken;
    std::vector<std::size_t> order;
    for (std::size_t i = 0; i < signs.size(); ++i) {
        const Sign& sign = signs[i];
        if (sign.freedom != Freedom::Stays && IsHidden(sign, view, taken)) continue;
        const Rect place = sign.At(sign.before.value_or(Vector2()));
        // A gap of 0 is enough to stay, so signs that come close don't move until they overlap.
        if (sign.freedom == Freedom::Stays || (!mayMove && sign.before && IsFree(place, view, fixed, 0))) {
            kept[i] = sign.before;
            fixed.push_back(place);
        } else {
            order.push_back(i);
        }
    }
    Offsets best;
    float least = std::numeric_limits<float>::infinity();
    // The sign that has to go farthest chooses first in the next attempt.
    for (std::size_t attempt = 0; attempt <= 2 * order.size(); ++attempt) {
        Offsets offsets = kept;
        std::vector<Rect> others = fixed;
        float sum = 0;
        float farthest = 0;
        auto last = order.begin();
        for (auto next = order.begin(); next != order.end(); ++next) {
            const Place place = Nearest(signs[*next], view, others);
            offsets[*next] = place.offset;
            others.push_back(signs[*next].At(place.offset));
            // Squares favour several short moves: two of 10 give 200, one of 20 gives 400.
            sum += place.cost * place.cost;
            if (place.cost > farthest) {
                farthest = place.cost;
                last = next;
            }
        }
        if (sum < least) {
            least = sum;
            best = std::move(offsets);
        }
        // Either nothing had to move, or the farthest sign already chose first and the same order
        // would repeat the result.
        if (last == order.begin()) break;
        // Keeps the rest in order: a, b, c with c farthest becomes c, a, b.
        std::rotate(order.begin(), last, last + 1);
    }
    return best;
}

}
