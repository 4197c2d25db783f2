#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Widget;
}

// The line between two pairings: horizontal, vertical, horizontal.
class TournamentBracketLink : public Component {
public:
    // `way` is the distance between the centers, to the right and up. `ofFirst` and `ofNext` are the widths that the
    // pairings cover on their side of the line.
    void SetLink(Vector2 way, float ofFirst, float ofNext);
    void SetPathWidth(float width);
    void SetColor(Color color);

    DESCRIBED(TournamentBracketLink)

private:
    void Draw();

    Ref<ui::Widget> out, join, in;
    Vector2 way;
    float hiddenAtBegin = 0, hiddenAtEnd = 0;
    float pathWidth = 4;
};

}
