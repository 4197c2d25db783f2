#include "client/gym/views/SignLayout.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>

namespace tolvex {

namespace {

constexpr float Gap = 8;

bool IsFree(Rect place, Rect view, const std::vector<Rect>& others, float gap) {
    constexpr float rounding = 0.1F;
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
float Upwards(float y) {
    return y < 0 ? -1.3F * y : y;
}
float Distance(Vector2 offset) {
    return Aside(offset.x) + Upwards(offset.y);
}

bool IsHidden(const SignLayout::Sign& sign, Rect view, const std::vector<Rect>& taken) {
    constexpr float deep = 40; // behind an edge
    if (!Rect{view.x - deep, view.y - deep, view.width + 2 * deep, view.height + 2 * deep}.Contains(sign.item))
        return true;
    return sign.freedom == SignLayout::Freedom::MayHide && std::ranges::any_of(taken, [&](Rect cover) {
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
Place Nearest(const SignLayout::Sign& sign, Rect view, const std::vector<Rect>& others, std::optional<Vector2> before) {
    const Rect wanted = sign.wanted;
    std::vector<float> aside{0, view.x - wanted.x, view.Right() - wanted.Right()};
    std::vector<float> upwards{0, view.y - wanted.y, view.Top() - wanted.Top()};
    if (before) {
        aside.push_back(before->x);
        upwards.push_back(before->y);
    }
    for (const Rect& other : others) {
        aside.insert(aside.end(), {other.x - Gap - wanted.Right(), other.Right() + Gap - wanted.x});
        upwards.insert(upwards.end(), {other.y - Gap - wanted.Top(), other.Top() + Gap - wanted.y});
    }
    std::ranges::sort(aside, {}, Aside);
    std::ranges::sort(upwards, {}, Upwards);
    Place nearest;
    for (const float x : aside) {
        if (Aside(x) >= nearest.cost) break;
        for (const float y : upwards) {
            float cost = Distance({x, y});
            if (cost >= nearest.cost) break;
            if (before) cost += (Vector2{x, y} - *before).Length() / 2;
            if (cost < nearest.cost && IsFree(sign.At({x, y}), view, others, Gap)) nearest = {{x, y}, cost};
        }
    }
    return nearest;
}

bool AvoidsSoonTaken(const SignLayout::Sign& sign, Rect soonTaken) {
    return sign.freedom == SignLayout::Freedom::Moves && soonTaken.height > 0;
}

struct Arrangement {
    SignLayout::Offsets offsets;
    float cost = std::numeric_limits<float>::infinity();
};

// The last arrangement, if it still keeps all signs apart.
Arrangement Kept(const std::vector<SignLayout::Sign>& signs, Rect view, std::vector<Rect> others,
                 const SignLayout::Offsets& before, Rect soonTaken) {
    Arrangement kept{{}, 0};
    for (const SignLayout::Sign& sign : signs) {
        const auto found = before.find(sign.id);
        if (found == before.end()) return {};
        const Rect place = sign.At(found->second);
        const bool isInTheWay = AvoidsSoonTaken(sign, soonTaken) && !IsFree(place, view, {soonTaken}, 0);
        if (isInTheWay || !IsFree(place, view, others, 0)) return {};
        others.push_back(place);
        kept.offsets.insert(*found);
        const float cost = Distance(found->second);
        kept.cost += cost * cost;
    }
    return kept;
}

}

SignLayout::Offsets SignLayout::Arrange(const std::vector<Sign>& signs, Rect view, const std::vector<Rect>& taken,
                                        const Offsets& before, Rect soonTaken) {
    std::vector<Sign> order;
    std::vector<Rect> fixed = taken;
    for (const Sign& sign : signs)
        if (sign.freedom == Freedom::Stays)
            fixed.push_back(sign.wanted);
        else if (!IsHidden(sign, view, taken))
            order.push_back(sign);
    auto [best, least] = Kept(order, view, fixed, before, soonTaken);
    // The sign that has to go farthest chooses first in the next attempt.
    for (std::size_t attempt = 0; attempt <= 2 * order.size(); ++attempt) {
        Offsets offsets;
        std::vector<Rect> others = fixed;
        float sum = 0;
        float farthest = 0;
        auto last = order.begin();
        for (auto sign = order.begin(); sign != order.end(); ++sign) {
            const auto found = before.find(sign->id);
            const bool avoidsMore = AvoidsSoonTaken(*sign, soonTaken);
            if (avoidsMore) others.push_back(soonTaken);
            const Place place =
                Nearest(*sign, view, others, found == before.end() ? std::nullopt : std::optional(found->second));
            if (avoidsMore) others.pop_back();
            offsets[sign->id] = place.offset;
            others.push_back(sign->At(place.offset));
            sum += place.cost * place.cost;
            if (place.cost > farthest) {
                farthest = place.cost;
                last = sign;
            }
        }
        if (sum < least) {
            least = sum;
            best = std::move(offsets);
        }
        if (last == order.begin()) break;
        std::rotate(order.begin(), last, last + 1);
    }
    return best;
}

}
