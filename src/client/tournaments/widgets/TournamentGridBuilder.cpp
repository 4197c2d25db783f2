#include "client/tournaments/widgets/TournamentGridBuilder.h"

#include "base/engine/Template.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Sprite.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(TournamentGridBuilder) {
    d.Base<Component>()
        .Field("fromBothSides", &TournamentGridBuilder::fromBothSides)
        .Field("sheet", &TournamentGridBuilder::sheet)
        .Field("titles", &TournamentGridBuilder::titles)
        .Field("scrollview", &TournamentGridBuilder::scrollview)
        .Field("bracketTemplate", &TournamentGridBuilder::bracketTemplate)
        .Field("finalTemplate", &TournamentGridBuilder::finalTemplate);
}

DESCRIBE(TournamentTree) {
    d.Base<TournamentGridBuilder>();
}

namespace {

constexpr float stageWidth = 470;
constexpr float elementsHeight = 190; // of the first stage
constexpr float titleHeight = 70;
constexpr float finalHeight = 470; // it shows both of them
constexpr float lineWidth = 4;

}

// Each stage stands between those that feed it.
Vector2 TournamentGridBuilder::PlaceOf(std::int32_t stage, std::int32_t index) const {
    const std::int32_t size = 1 << (stages - stage);
    const std::int32_t half = fromBothSides && size > 1 ? size / 2 : size;
    const std::int32_t firsts = fromBothSides && stages > 1 ? 1 << (stages - 2) : 1 << (stages - 1);
    const float height = elementsHeight * static_cast<float>(firsts);
    const float above = titleHeight + std::max(0.F, finalHeight - height) / 2;
    const float y = above + (static_cast<float>(index % half) + 0.5F) * height / static_cast<float>(half);
    const std::int32_t column = index < half ? stage - 1 : 2 * stages - 1 - stage;
    return {(static_cast<float>(column) + 0.5F) * stageWidth, y};
}

void TournamentGridBuilder::BuildTournamentGrid(std::int32_t stagesAmount, const std::vector<std::string>& names) {
    for (const ui::Widget* all : {sheet.Get(), titles.Get()})
        for (SceneObject* child : all->Object().Children())
            child->Destroy();
    nodes.clear();
    headers.clear();
    chosen = 0;
    tapped = {};
    stages = std::max(stagesAmount, 1);
    const std::int32_t columns = fromBothSides ? 2 * stages - 1 : stages;
    const float lowest = PlaceOf(1, (1 << (stages - 1)) - 1).y + elementsHeight / 2;
    sheet->SetSize({static_cast<float>(columns) * stageWidth, std::max(lowest, titleHeight + finalHeight)});
    for (std::int32_t column = 0; column < columns; ++column) {
        const auto stage = static_cast<std::size_t>(column < stages ? column : 2 * (stages - 1) - column);
        SceneObject* const header = Template::Get("GUI/Widgets/TournamentStageElement")->Make(&titles->Object());
        headers.emplace_back(header->GetComponent<ui::Label>());
        headers.back()->SetText(stage < names.size() ? names[stage] : "");
    }
    std::size_t before = 0; // the first one of the stage before
    for (std::int32_t stage = 1; stage <= stages; ++stage) {
        const std::size_t first = nodes.size();
        for (std::int32_t index = 0; index < 1 << (stages - stage); ++index) {
            const Vector2 place = PlaceOf(stage, index);
            SceneObject* const lines = stage == stages ? nullptr : DrawLine(place, PlaceOf(stage + 1, index / 2));
            auto* const element = (stage == stages ? finalTemplate : bracketTemplate).Make(&sheet->Object());
            element->Object().SetLocalPosition({place.x, -place.y, 0});
            element->onTap = {this, &TournamentGridBuilder::Tapped};
            const std::size_t feeding = before + 2 * static_cast<std::size_t>(index);
            if (stage > 1) element->linkedPreviousBrackets = {nodes[feeding].element, nodes[feeding + 1].element};
            nodes.push_back({Ref(element), place, Ref(lines), stage});
            element->BracketSeed = static_cast<std::int32_t>(nodes.size());
        }
        before = first;
    }
    SetScale(scale);
}

// Out of the bracket, up or down, and into the next one.
SceneObject* TournamentGridBuilder::DrawLine(Vector2 from, Vector2 to) const {
    SceneObject* const lines = Template::Get("GUI/Widgets/TournamentBracketLink")->Make(&sheet->Object());
    lines->SetLocalPosition({from.x, -from.y, 0});
    const float way = to.x - from.x, drop = from.y - to.y, middle = way / 2;
    const auto draw = [&](const char* name, Vector2 at, Vector2 size) {
        auto* const part = lines->Find(name)->GetComponent<ui::Sprite>();
        part->SetSize(size);
        part->Object().SetLocalPosition({at.x, at.y, 0});
    };
    draw("out", {middle / 2, 0}, {std::abs(middle), lineWidth});
    draw("join", {middle, drop / 2}, {lineWidth, std::abs(drop) + lineWidth});
    draw("in", {middle * 1.5F, drop}, {std::abs(middle), lineWidth});
    return lines;
}

void TournamentTree::FillBrackets(const TournamentBracketsCache& brackets) {
    for (const Node& node : Nodes())
        dynamic_cast<TournamentBracketElement&>(*node.element)
            .UpdateData(brackets.GetBracketBySeed(node.element->BracketSeed));
    ColorLines();
}

void TournamentTree::OpenDetails(TournamentBracketElementBase& element) {
    onDetails(dynamic_cast<TournamentBracketElement&>(element).Bracket());
}

void TournamentGridBuilder::ColorLines() {
    std::vector<std::int64_t> followed;
    if (tapped) followed = tapped->Winner() ? std::vector{*tapped->Winner()} : tapped->Participants();
    for (const Node& node : nodes) {
        if (!node.lines) continue;
        const auto winner = node.element->Winner();
        const bool isOwnWay = winner && node.element->IsPlayers(*winner);
        const bool isWayToTapped =
            winner && std::ranges::count(followed, *winner) != 0 && node.element->BracketSeed < tapped->BracketSeed;
        for (auto* part : node.lines->GetComponentsInChildren<ui::Sprite>())
            part->SetColor(ui::Ink::Named(isWayToTapped ? "accent" : isOwnWay ? "text" : "strongLine"));
    }
}

void TournamentGridBuilder::HighlightStage(std::int32_t stage) {
    for (std::size_t column = 0; column < headers.size(); ++column) {
        const auto own = static_cast<std::int32_t>(column) < stages
                             ? static_cast<std::int32_t>(column) + 1
                             : 2 * stages - 1 - static_cast<std::int32_t>(column);
        headers[column]->SetColor(ui::Ink::Named(own == stage ? "text" : "secondary"));
    }
}

void TournamentGridBuilder::BracketSelected(std::int64_t seed) {
    for (const Node& node : nodes) {
        const bool isChosen = node.element->BracketSeed == seed;
        if (isChosen != (node.element->BracketSeed == chosen)) node.element->ToggleExpanded(isChosen);
        if (!isChosen) continue;
        // In its first frame the view puts its content in place, whoever has moved it before.
        scrollsTo = node.element;
        framesUntilScroll = 2;
    }
    chosen = seed;
}

void TournamentGridBuilder::Tapped(TournamentBracketElementBase& element) {
    if (element.BracketSeed == chosen) return OpenDetails(element);
    tapped = &element;
    BracketSelected(element.BracketSeed);
    ColorLines();
}

// The names of the stages go sideways with their columns, and stay at the upper end of the view.
void TournamentGridBuilder::LateFrame() {
    if (scrollsTo && --framesUntilScroll == 0) {
        scrollview->ScrollTo(*scrollsTo->GetComponent<ui::Area>());
        scrollsTo = {};
    }
    const float size = sheet->Object().LocalScale().x;
    for (std::size_t column = 0; column < headers.size(); ++column) {
        const Vector3 middle{(static_cast<float>(column) + 0.5F) * stageWidth, 0, 0};
        const float x = titles->Object().ToLocal(sheet->Object().ToWorld(middle)).x;
        headers[column]->Object().SetLocalPosition({x, titles->LocalRect().Top() - titleHeight / 2, 0});
        headers[column]->Object().SetLocalScale({size, size, 1});
    }
}

void TournamentGridBuilder::SetScale(float zoom) {
    constexpr float smallest = 0.3F;
    scale = std::clamp(zoom, 0.F, 1.F);
    const float size = smallest + (1 - smallest) * scale;
    sheet->Object().SetLocalScale({size, size, 1});
}

}
