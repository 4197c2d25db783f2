#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Widget;
}

// The way from one pairing to the next: out of it, up or down, and into the other.
class TournamentBracketLink : public Component {
public:
    // How far it leads from middle to middle, to the right and upwards, and how wide both are on this side of theirs. Behind
    // them there is no line.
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
