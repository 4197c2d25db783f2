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

// A tree of pairings. Its stages stand in columns: from the first one to the final, or from both sides to the final in the
// middle. Lines lead on, and those that the player's own have gone are bright.
class TournamentGridBuilder : public Component {
public:
    bool fromBothSides = false;

    // `names` for the stages, the first one first.
    void BuildTournamentGrid(std::int32_t stagesAmount, const std::vector<std::string>& names);
    void HighlightStage(std::int32_t stage); // counted from 1; 0 for none
    // Comes to its pairing, as if nobody had tapped one.
    void BracketSelected(std::int64_t seed);
    // From then on it follows the fingers and the wheel.
    void ZoomWith(ZoomListener& zoom);
    // From 0, the whole tree, to 1, one that can be read. What lies at the centre, from -1 to 1 on each axis of the screen,
    // stays there.
    void SetScale(float zoom, Vector2 center = {});

    void LateFrame() override;

    DESCRIBED(TournamentGridBuilder)

protected:
    struct Node {
        Ref<TournamentBracketElementBase> element;
        Vector2 place; // of its middle, from the upper left corner
        Ref<TournamentBracketLink> link; // none on the final
        std::int32_t stage = 1;
    };
    const std::vector<Node>& Nodes() const { return nodes; } // by seed
    // After they have changed.
    void ColorLines();
    // A pairing that is tapped is chosen, and the way shown on which its winner came; another tap opens it.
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

    Ref<ui::Widget> sheet, titles, lights; // what belongs to the columns lies outside of what is scrolled
    Ref<ui::ScrollView> scrollview;
    TemplateOf<TournamentBracketElementBase> bracketTemplate, finalTemplate;
    std::vector<Node> nodes;
    std::vector<Column> columns;
    std::int32_t stages = 0;
    std::int64_t chosen = 0;
    Ref<TournamentBracketElementBase> tapped, scrollsTo;
    int framesUntilScroll = 0;
    float scale = 1;
};

// The fighters of a tournament.
class TournamentTree : public TournamentGridBuilder {
public:
    Delegate<const BracketPointer&> onDetails;

    void FillBrackets(const TournamentBracketsCache& brackets);

    DESCRIBED(TournamentTree)

protected:
    void OpenDetails(TournamentBracketElementBase& element) override;
};

}
