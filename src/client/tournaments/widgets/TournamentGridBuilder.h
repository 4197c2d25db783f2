#pragma once

#include "client/tournaments/widgets/TournamentBracketElement.h"

namespace tolvex {

namespace ui {
class ScrollView;
class Widget;
}

// The tree of a tournament. Its stages stand in columns: from the first one to the final, or from both sides to the final in
// the middle. Lines lead on, and those that the player's fighters have gone are bright.
class TournamentGridBuilder : public Component {
public:
    bool fromBothSides = false;

    // A bracket that is tapped is chosen, and the way of its winner shown; another tap hears `onDetails`.
    Delegate<const BracketPointer&> onDetails;

    // `titles` for the stages, the first one first.
    void BuildTournamentGrid(std::int32_t stagesAmount, const std::vector<std::string>& titles);
    void FillBrackets(const TournamentBracketsCache& brackets);
    void HighlightStage(std::int32_t stage); // counted from 1; 0 for none
    void BracketSelected(std::int64_t seed);
    // From 0, the whole tree, to 1, one that can be read.
    void SetScale(float zoom);

    DESCRIBED(TournamentGridBuilder)

private:
    struct Node {
        Ref<TournamentBracketElement> element;
        Vector2 place; // of its middle, from the upper left corner
        Ref<SceneObject> lines;
        std::int32_t stage = 1;
    };
    Vector2 PlaceOf(std::int32_t stage, std::int32_t index) const;
    SceneObject* DrawLine(Vector2 from, Vector2 to) const;
    void Tapped(TournamentBracketElement& element);
    void ColorLines();

    Ref<ui::Widget> sheet;
    Ref<ui::ScrollView> scrollview;
    std::vector<Node> nodes; // by seed
    std::vector<Ref<ui::Label>> headers;
    std::int32_t stages = 0;
    std::int64_t chosen = 0;
    BracketPointer tapped;
    float scale = 1;
};

}
