/*
 * Builds a tournament tree as columns of pairings, joins them with lines, and handles selection,
 * scrolling and zoom. BuildTournamentGrid has to run first: it creates the nodes in seed order,
 * and the other methods walk through them or look them up by seed. Choosing a pairing expands it
 * and leaves a scroll request that LateFrame carries out. LateFrame also realigns the titles and
 * lights, which lie outside the zoomed sheet. TournamentTree fills the pairings from the cache and
 * passes opened ones on.
 */
#include "client/tournaments/widgets/TournamentGridBuilder.h"

#include "base/engine/Template.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ScrollView.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"
#include "client/screens/gestures/ZoomListener.h"

#include <algorithm>
#include <utility>

namespace tolvex {

DESCRIBE(TournamentGridBuilder, Component) {
    FIELDS(sheet, titles, lights, scrollview, bracketTemplate, finalTemplate);
}

DESCRIBE(TournamentTree, TournamentGridBuilder) {}

namespace {

constexpr float stageWidth = 530;     // an opened pairing leaves the next stage visible
constexpr float elementsHeight = 224; // in the first stage; an opened pairing doesn't cover its neighbours
constexpr float titleHeight = 70;
constexpr float finalHeight = 470; // it shows both fighters
constexpr float betweenLines = 30; // distance between lines that end at the same pairing

}

// Centers each pairing between the two pairings before it.
Vector2 TournamentGridBuilder::PlaceOf(std::int32_t stage, std::int32_t index) const {
    // Number of pairings in this stage: with 3 stages 4, 2 and 1.
    const std::int32_t size = 1 << (stages - stage);
    const std::int32_t half = fromBothSides && size > 1 ? size / 2 : size;
    // Pairings of the first stage in one column, which set the height of the tree. The check for a
    // single stage avoids a shift by a negative amount.
    const std::int32_t firsts = fromBothSides && stages > 1 ? 1 << (stages - 2) : 1 << (stages - 1);
    const float height = elementsHeight * static_cast<float>(firsts);
    // A tree lower than the final is moved down by half the difference, so the final doesn't reach
    // into the titles. With two first pairings in a column the height is 448, and above is 70 + 11
    // = 81.
    const float above = titleHeight + std::max(0.F, finalHeight - height) / 2;
    const float y = above + (static_cast<float>(index % half) + 0.5F) * height / static_cast<float>(half);
    // The second half of a stage is mirrored to the right. With 3 stages from both sides, index 2
    // of stage 1 gets column 4 and x = 4.5 * 530 = 2385.
    const std::int32_t column = index < half ? stage - 1 : 2 * stages - 1 - stage;
    return {(static_cast<float>(column) + 0.5F) * stageWidth, y};
}

// Separates the ends of two lines that come from the same side.
void TournamentGridBuilder::DrawLinks() const {
    const auto halfOf = [](const Node& node) { return node.element->GetComponent<ui::Widget>()->Width() / 2; };
    for (const Node& next : nodes) {
        const auto& feeding = next.element->linkedPreviousBrackets;
        for (std::size_t i = 0; i < feeding.size(); ++i) {
            // Seeds start at 1 and follow the order of the nodes, so the seed minus one is the
            // index.
            const Node& node = nodes[static_cast<std::size_t>(feeding[i]->BracketSeed - 1)];
            const bool isLast = next.stage == stages; // ends between both fighters, who may not be known yet
            // From both sides, a single line reaches the final from the left and one from the
            // right, so they need no gap.
            const bool comesAlone = fromBothSides && isLast;
            const float above = comesAlone ? 0 : i == 0 ? betweenLines / 2 : -betweenLines / 2;
            // Places count downwards but links count upwards, hence the swapped subtraction for y.
            // For places 193 and 305 the upper line gets 193 - 305 + 15 = -97 and ends 15 above
            // the center of the next pairing.
            node.link->SetLink({next.place.x - node.place.x, node.place.y - next.place.y + above}, halfOf(node),
                               isLast ? 0 : halfOf(next));
        }
    }
}

void TournamentGridBuilder::BuildColumns(const std::vector<std::string>& names) {
    const std::int32_t columnsAmount = fromBothSides ? 2 * stages - 1 : stages;
    // The last pairing of the first stage is at the bottom of its column in both layouts.
    const float lowest = PlaceOf(1, (1 << (stages - 1)) - 1).y + elementsHeight / 2;
    sheet->SetSize({static_cast<float>(columnsAmount) * stageWidth, std::max(lowest, titleHeight + finalHeight)});
    for (std::int32_t column = 0; column < columnsAmount; ++column) {
        // Counts from 0 and runs backwards after the final: with 3 stages the five columns get 0,
        // 1, 2, 1, 0.
        const auto stage = static_cast<std::size_t>(column < stages ? column : 2 * (stages - 1) - column);
        SceneObject* const title = Template::Get("GUI/Widgets/TournamentStageElement")->Make(&titles->Object());
        SceneObject* const light = Template::Get("GUI/Widgets/TournamentStageLight")->Make(&lights->Object());
        columns.push_back({Ref(title->GetComponent<ui::Label>()), Ref(light->GetComponent<ui::Widget>())});
        // A stage without a name keeps its column but gets an empty title.
        columns.back().title->SetText(stage < names.size() ? names[stage] : "");
        light->SetActive(false);
    }
}

void TournamentGridBuilder::BuildTournamentGrid(std::int32_t stagesAmount, const std::vector<std::string>& names) {
    // At least the final is built, which also keeps the shifts below valid.
    stages = std::max(stagesAmount, 1);
    BuildColumns(names);
    std::size_t before = 0; // index of the first pairing of the previous stage
    for (std::int32_t stage = 1; stage <= stages; ++stage) {
        const std::size_t first = nodes.size();
        for (std::int32_t index = 0; index < 1 << (stages - stage); ++index) {
            const Vector2 place = PlaceOf(stage, index);
            Ref<TournamentBracketLink> link;
            if (stage < stages) {
                link = Template::Get("GUI/Widgets/TournamentBracketLink")
                           ->Make(&sheet->Object())
                           ->GetComponent<TournamentBracketLink>();
                // Places are measured downwards from the upper left corner, while the y axis of
                // the scene points up.
                link->Object().SetLocalPosition({place.x, -place.y, 0});
            }
            auto* const element = (stage == stages ? finalTemplate : bracketTemplate).Make(&sheet->Object());
            element->Object().SetLocalPosition({place.x, -place.y, 0});
            element->onTap = {this, &TournamentGridBuilder::Tapped};
            // Two neighbours of the previous stage feed one pairing. With 3 stages, stage 1 has
            // nodes 0 to 3, so index 1 of stage 2 is fed by nodes 2 and 3.
            const std::size_t feeding = before + 2 * static_cast<std::size_t>(index);
            if (stage > 1) element->linkedPreviousBrackets = {nodes[feeding].element, nodes[feeding + 1].element};
            nodes.push_back({Ref(element), place, link, stage});
            // Taken after the node was added, so the first seed is 1. DrawLinks relies on this,
            // and ColorLines relies on later stages having higher seeds.
            element->BracketSeed = static_cast<std::int32_t>(nodes.size());
        }
        before = first;
    }
    // Has to wait for all stages, because a line needs the places and widths at both of its ends.
    DrawLinks();
    // Gives the new lines their width. The scale stays the same, so nothing is scrolled.
    SetScale(scale);
}

void TournamentTree::FillBrackets(const TournamentBracketsCache& brackets) {
    // A template of another element type would make the cast throw.
    for (const Node& node : Nodes())
        dynamic_cast<TournamentBracketElement&>(*node.element)
            .UpdateData(brackets.GetBracketBySeed(node.element->BracketSeed));
    // The colors depend on the winners, so they are set after all pairings have their new data.
    ColorLines();
}

void TournamentTree::OpenDetails(TournamentBracketElementBase& element) {
    onDetails(dynamic_cast<TournamentBracketElement&>(element).Bracket());
}

void TournamentGridBuilder::ColorLines() {
    const auto followed = tapped ? tapped->Followed() : std::vector<std::int64_t>();
    for (const Node& node : nodes) {
        if (!node.link) continue;
        const auto winner = node.element->Winner();
        const bool isOwnWay = winner && node.element->IsPlayers(*winner);
        // The winner also won the earlier pairings on their way, and the comparison of seeds
        // leaves out the tapped pairing and those after it. If a fighter won seeds 1 and 5 and
        // seed 5 is tapped, the line from seed 1 is highlighted but not the one from seed 5.
        const bool isWayToTapped =
            winner && std::ranges::count(followed, *winner) != 0 && node.element->BracketSeed < tapped->BracketSeed;
        node.link->SetColor(ui::Ink::Named(isWayToTapped ? "accent" : isOwnWay ? "text" : "strongLine"));
    }
}

void TournamentGridBuilder::HighlightStage(std::int32_t stage) {
    constexpr float fontSize = 26, currentFontSize = 38;
    for (std::size_t column = 0; column < columns.size(); ++column) {
        // Both columns of a mirrored stage get the same number: with 3 stages, column 3 gives 2 *
        // 3 - 1 - 3 = 2, like column 1. No column gets 0, so 0 highlights none.
        const auto own = static_cast<std::int32_t>(column) < stages
                             ? static_cast<std::int32_t>(column) + 1
                             : 2 * stages - 1 - static_cast<std::int32_t>(column);
        columns[column].title->SetColor(ui::Ink::Named(own == stage ? "text" : "secondary"));
        columns[column].title->SetFontSize(own == stage ? currentFontSize : fontSize);
        columns[column].light->Object().SetActive(own == stage);
    }
}

void TournamentGridBuilder::BracketSelected(std::int64_t seed) {
    // Without a tapped pairing no path is highlighted. The pairing still becomes the chosen one,
    // so the next tap on it opens its details.
    tapped = {};
    Choose(seed);
    ColorLines();
}

void TournamentGridBuilder::Choose(std::int64_t seed) {
    for (const Node& node : nodes) {
        const bool isChosen = node.element->BracketSeed == seed;
        // Toggles only pairings whose state changes: the old one closes, the new one opens, and
        // choosing the same one again toggles nothing. This needs the old value of chosen, which
        // is therefore replaced after the loop.
        if (isChosen != (node.element->BracketSeed == chosen)) node.element->ToggleExpanded(isChosen);
        if (isChosen) scrollsTo = node.element;
    }
    chosen = seed;
}

void TournamentGridBuilder::Tapped(TournamentBracketElementBase& element) {
    if (element.BracketSeed == chosen) return OpenDetails(element);
    Select(element);
}

void TournamentGridBuilder::Select(TournamentBracketElementBase& element) {
    tapped = &element;
    Choose(element.BracketSeed);
    ColorLines();
}

// The titles and lights of the columns scroll only horizontally, so they stay visible.
void TournamentGridBuilder::LateFrame() {
    // The request is cleared as it is read. Otherwise the view would be pulled back to the pairing
    // in every frame.
    if (const auto goal = std::exchange(scrollsTo, {})) scrollview->ScrollTo(*goal->GetComponent<ui::Area>());
    constexpr float betweenTitles = 30;
    const float width = stageWidth * Size();
    for (std::size_t column = 0; column < columns.size(); ++column) {
        const Vector3 middle{(static_cast<float>(column) + 0.5F) * stageWidth, 0, 0};
        // The way through world space includes the current scroll position and zoom of the sheet.
        const float x = titles->Object().ToLocal(sheet->Object().ToWorld(middle)).x;
        const auto& [title, light] = columns[column];
        title->SetWidth(width - betweenTitles * Size());
        title->Object().SetLocalPosition({x, titles->LocalRect().Top() - titleHeight / 2, 0});
        light->SetSize({width, lights->Height()});
        light->Object().SetLocalPosition({x, 0, 0});
    }
}

// Zoom

float TournamentGridBuilder::Size() const {
    constexpr float smallest = 0.3F;
    // Even at zoom 0 the sheet keeps 0.3 of its size; zoom 0.5 gives 0.65.
    return smallest + (1 - smallest) * scale;
}

void TournamentGridBuilder::ZoomWith(ZoomListener& zoom) {
    // The wheel is meant for zooming here, so it must not scroll the view as well.
    scrollview->scrollWheelFactor = 0;
    zoom.Init(scale);
    zoom.OnZoomTouchStarted += {this, &TournamentGridBuilder::HoldStill};
    zoom.OnZoomValueChanged += {this, &TournamentGridBuilder::SetScale};
    zoom.OnZoomTouchEnded += {this, &TournamentGridBuilder::LetGo};
}

// Disables scrolling during a two finger zoom.
void TournamentGridBuilder::HoldStill() {
    scrollview->SetEnabled(false);
}

void TournamentGridBuilder::LetGo() {
    scrollview->SetEnabled(true);
    // Zooming can move the sheet past its bounds while scrolling is disabled, so it is brought
    // back afterwards.
    scrollview->RestrictWithinBounds(false);
}

void TournamentGridBuilder::SetScale(float zoom, Vector2 center) {
    constexpr float lineWidth = 4, lineWidthFar = 9; // thin lines would be invisible when zoomed out
    // Has to be read before the scale changes, because the shift below depends on the ratio of
    // both sizes.
    const float before = Size();
    scale = std::clamp(zoom, 0.F, 1.F);
    const float size = Size();
    if (const ui::UIRoot* root = sheet->Root(); root && size != before) {
        const Vector2 screen{root->ActiveWidth(), static_cast<float>(root->ActiveHeight())};
        const Vector3 kept = scrollview->Object().ToLocal(root->Object().ToWorld(Vector3(center * screen * 0.5F)));
        // Scaling pushes a point away from the sheet's origin, and this shift cancels that. A
        // point 130 from the origin at size 0.65 would be at 200 at size 1, so the sheet moves by
        // 130 * (1 - 1 / 0.65) = -70.
        scrollview->MoveRelative((kept - sheet->Object().LocalPosition()).XY() * (1 - size / before));
    }
    sheet->Object().SetLocalScale({size, size, 1});
    // The lines shrink with the sheet, so they get wider as it gets smaller: 4 at zoom 1, 6.5 at
    // 0.5 and 9 at 0.
    for (const Node& node : nodes)
        if (node.link) node.link->SetPathWidth(lineWidthFar + (lineWidth - lineWidthFar) * scale);
}

}
