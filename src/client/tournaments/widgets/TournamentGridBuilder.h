#pragma once

#include "base/engine/Template.h"
#include "client/tournaments/widgets/TournamentBracketElement.h"
#include "client/tournaments/widgets/TournamentBracketLink.h"

namespace tolvex {

class ZoomListener;
namespace ui {
class ScrollView;
class Widget;
}

// A tree of pairings. The stages are columns, either from left to right or from both sides to the final in the middle.
// Lines connect the pairings, and the paths of the player's fighters are highlighted.
class TournamentGridBuilder : public Component {
public:
    bool fromBothSides = false;

    // Call only once. `names` contains the names of the stages, the first one first.
    void BuildTournamentGrid(std::int32_t stagesAmount, const std::vector<std::string>& names);
    void HighlightStage(std::int32_t stage); // starts at 1; 0 for none
    // Scrolls to a pairing and clears the selection.
    void BracketSelected(std::int64_t seed);
    // Enables zooming with fingers and the wheel.
    void ZoomWith(ZoomListener& zoom);
    // `zoom` is 0 for the whole tree and 1 for readable size. The point at `center` stays in place; each screen axis
    // goes from -1 to 1.
    void SetScale(float zoom, Vector2 center = {});

    void LateFrame() override;

    DESCRIBED(TournamentGridBuilder)

protected:
    struct Node {
        Ref<TournamentBracketElementBase> element;
        Vector2 place;                   // center, relative to the upper left corner
        Ref<TournamentBracketLink> link; // null for the final
        std::int32_t stage = 1;
    };
    const std::vector<Node>& Nodes() const { return nodes; } // in the order of their seeds
    // Call after the pairings have changed.
    void ColorLines();
    // Scrolls to a pairing and highlights the paths to it.
    void Select(TournamentBracketElementBase& element);
    // The first tap selects a pairing and highlights the winner's path; the second tap opens it.
    virtual void OpenDetails(TournamentBracketElementBase& element) = 0;

private:
    Vector2 PlaceOf(std::int32_t stage, std::int32_t index) const;
    void BuildColumns(const std::vector<std::string>& names);
    void DrawLinks() const;
    void Choose(std::int64_t seed);
    void Tapped(TournamentBracketElementBase& element);
    float Size() const;
    void HoldStill();
    void LetGo();

    struct Column {
        Ref<ui::Label> title;
        Ref<ui::Widget> light;
    };

    Ref<ui::Widget> sheet, titles, lights; // outside the scroll view, but aligned with its columns
    Ref<ui::ScrollView> scrollview;
    TemplateOf<TournamentBracketElementBase> bracketTemplate, finalTemplate;
    std::vector<Node> nodes;
    std::vector<Column> columns;
    std::int32_t stages = 0;
    std::int64_t chosen = 0;
    Ref<TournamentBracketElementBase> tapped, scrollsTo;
    float scale = 1;
};

// A tree for a tournament of fighters.
class TournamentTree : public TournamentGridBuilder {
public:
    Delegate<const BracketPointer&> onDetails;

    void FillBrackets(const TournamentBracketsCache& brackets);

    DESCRIBED(TournamentTree)

protected:
    void OpenDetails(TournamentBracketElementBase& element) override;
};

}
