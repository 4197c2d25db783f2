/*
 * Draws a group's standings in a fixed set of row components: row i shows entry i of the list, and
 * only its position depends on rank. FillRankingsGrid writes the rows and places them, either at
 * once or through AnimateRankChange, which starts from the rank last seen. Both use PlaceRows to
 * put the player's row at a given rank and arrange the others around it. The routine reads the
 * stored list after its pauses, so it must be stopped before that list is replaced.
 */
#include "client/arena/views/ArenaLeaderboard.h"

#include "base/ui/Markup.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/TweenScale.h"
#include "base/ui/Widget.h"
#include "client/appearance/FighterPortrait.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(ArenaRankingElement, Component) {
    FIELDS(rank, name, score, way, mark, face, mine);
}
DESCRIBE(ArenaLeaderboard, Component) {}

void ArenaRankingElement::UpdateData(const ArenaRankingData& data) {
    rank->SetText(GlobalizationServiceFormatter::NumberToString(data.FighterRank));
    // Escaped so that markup characters in a name appear as plain text.
    name->SetText(ui::Markup::Escape(data.FighterName));
    score->SetText(GlobalizationServiceFormatter::NumberToString(data.FighterScore));
    const bool rises = data.RankingZone == RankChangeStatus::Promoted;
    const bool falls = data.RankingZone == RankChangeStatus::Demoted;
    // The player's own row is light, so its colours are dark.
    const bool isLight = data.IsMyFighter;
    const Color good = isLight ? Color::FromBytes(20, 122, 62) : ui::Ink::Named("good");
    const Color bad = isLight ? Color::FromBytes(188, 38, 26) : ui::Ink::Named("bad");
    const Color ink = rises ? good : falls ? bad : ui::Ink::Named(isLight ? "onAccent" : "text");
    for (const Ref<ui::Label>& number : {rank, score})
        number->SetColor(ink);
    way->SetSpriteName(falls ? "Down" : "Up");
    way->SetColor(rises || falls ? ink : ui::Ink::Named("clear")); // the names stay in line
    mine->SetActive(data.IsMyFighter);
    const FighterPointer own = data.IsMyFighter ? Gym::Current()->GetFighter(data.FighterID) : nullptr;
    face->Object().SetActive(own != nullptr);
    if (own) face->Show(own->GetAppearanceData());
    // The order decides: a next opponent who has already been faced is shown as the next opponent,
    // here and in the mark below.
    name->SetColor(ui::Ink::Named(data.IsMyFighter            ? "onAccent"
                                  : data.IsNextOpponent       ? "info"
                                  : data.AlreadyFacedOpponent ? "secondary"
                                                              : "text"));
    mark->Object().SetActive(data.IsNextOpponent || data.AlreadyFacedOpponent);
    mark->SetSpriteName(data.IsNextOpponent ? "Fight" : "Check");
    mark->SetColor(ui::Ink::Named(data.IsNextOpponent ? "info" : "secondary"));
}

void ArenaLeaderboard::FillRankingsGrid(std::vector<ArenaRankingData> rankingsList, std::int64_t userFighterID,
                                        bool glides) {
    animateRankChangeRoutine.Stop();
    shown = std::move(rankingsList);
    // Inactive rows are included because an earlier, shorter list may have hidden rows that are
    // needed again.
    const auto rows = Object().GetComponentsInChildren<ArenaRankingElement>(Inactive::Include);
    for (std::size_t i = 0; i < rows.size(); ++i) {
        rows[i]->Object().SetActive(i < shown.size());
        ui::TweenScale::Begin(rows[i]->Object(), 0, {1, 1, 1}); // stops a running animation
        if (i < shown.size()) rows[i]->UpdateData(shown[i]);
    }
    const auto own = std::ranges::find(shown, true, &ArenaRankingData::IsMyFighter);
    // Without an own row no place has to stay free; 0 never equals a place, since places start at
    // 1.
    if (own == shown.end()) return PlaceRows(0, 0);
    const ArenaRankingData seen =
        ArenaFightersPrefs::Instance().CreateCopyOfRankingDataWithLastSeenValues(userFighterID, *own);
    if (glides && seen.FighterRank != own->FighterRank)
        animateRankChangeRoutine = StartRoutine(AnimateRankChange(seen));
    else
        PlaceRows(own->FighterRank, 0);
}

// The old data comes by value, because the routine continues after the caller's copy is gone.
Routine ArenaLeaderboard::AnimateRankChange(ArenaRankingData previouslySeen) {
    constexpr float pauseBeforeMoving = 0.8F, duration = 0.7F;
    const auto own = std::ranges::find(shown, true, &ArenaRankingData::IsMyFighter);
    const auto row = Object().GetComponentsInChildren<ArenaRankingElement>(
        Inactive::Include)[static_cast<std::size_t>(own - shown.begin())];
    // The row keeps its last seen values until the slide ends, so that they match the place where
    // it starts.
    row->UpdateData(previouslySeen);
    PlaceRows(previouslySeen.FighterRank, 0);
    ui::TweenScale::Begin(row->Object(), 0.3F, Vector3(1, 1, 1) * 1.04F); // draws attention to the row
    co_await RealSeconds(pauseBeforeMoving);
    PlaceRows(own->FighterRank, duration);
    co_await RealSeconds(duration);
    row->UpdateData(*own);
    ui::TweenScale::Begin(row->Object(), 0.2F, {1, 1, 1});
}

void ArenaLeaderboard::PlaceRows(std::int32_t ownRank, float duration) {
    constexpr float rowHeight = 78;
    const auto rows = Object().GetComponentsInChildren<ArenaRankingElement>(Inactive::Include);
    std::int32_t next = 1;
    for (std::size_t i = 0; i < shown.size() && i < rows.size(); ++i) {
        // Leaves the own rank free for the player's row. With the list A, B, own, C and ownRank 2,
        // A takes place 1, B skips to 3, own takes 2 and C takes 4; B then lies at -78 * 2 = -156.
        if (!shown[i].IsMyFighter && next == ownRank) ++next;
        const std::int32_t place = shown[i].IsMyFighter ? ownRank : next++;
        SceneObject& row = rows[i]->Object();
        const Vector3 to{row.LocalPosition().x, -rowHeight * static_cast<float>(place - 1), 0};
        if (duration > 0)
            ui::TweenPosition::Begin(row, duration, to);
        else
            row.SetLocalPosition(to);
    }
}

}
