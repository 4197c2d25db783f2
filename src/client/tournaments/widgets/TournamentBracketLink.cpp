/*
 * Draws a bent line from three rectangles, placed relative to the link's own position. The setters
 * for the path and the width store their values and lay out all three parts again, while the color
 * needs no new layout.
 */
#include "client/tournaments/widgets/TournamentBracketLink.h"

#include "base/ui/Widget.h"

#include <cmath>

namespace tolvex {

DESCRIBE(TournamentBracketLink, Component) {
    FIELDS(out, join, in);
}

void TournamentBracketLink::SetLink(Vector2 wanted, float ofFirst, float ofNext) {
    way = wanted;
    hiddenAtBegin = ofFirst;
    hiddenAtEnd = ofNext;
    Draw();
}

void TournamentBracketLink::SetPathWidth(float width) {
    pathWidth = width;
    Draw();
}

void TournamentBracketLink::SetColor(Color color) {
    for (const Ref<ui::Widget>& part : {out, join, in})
        part->SetColor(color);
}

void TournamentBracketLink::Draw() {
    const float middle = way.x / 2;
    const auto across = [&](ui::Widget& part, float from, float to, float y) {
        part.SetSize({std::abs(to - from), pathWidth});
        part.Object().SetLocalPosition({(from + to) / 2, y, 0});
    };
    // The sign of the distance decides on which side the covered part lies, so links to the left
    // work too.
    across(*out, std::copysign(hiddenAtBegin, way.x), middle, 0);
    across(*in, middle, way.x - std::copysign(hiddenAtEnd, way.x), way.y);
    // The extra width adds half a line at both ends, which fills the corners.
    join->SetSize({pathWidth, std::abs(way.y) + pathWidth});
    join->Object().SetLocalPosition({middle, way.y / 2, 0});
}

}
