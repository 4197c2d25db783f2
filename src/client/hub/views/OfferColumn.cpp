/*
 * Lays out offers in two styles: the first ones have the full width and text, the rest are squares
 * with the height of a row. Arrange measures the room above the menu and stores the split in
 * wholeShown. PreferredSize and Reposition both read that split, so they agree on the rows. The
 * first child's height serves as the height of all rows.
 */
#include "client/hub/views/OfferColumn.h"

#include "base/core/Culture.h"
#include "client/widgets/MainScreenMenuDrawer.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(OfferColumn, ui::Container) {
    FIELDS(menus, gap);
}

bool OfferColumn::RunsFromRight() const {
    return Culture::Current().IsRightToLeft();
}

float OfferColumn::RowHeight() const {
    const auto offers = GetChildList();
    return offers.empty() ? 0 : offers.front()->GetComponent<ui::Area>()->Height();
}

// Offers without text are square.
std::size_t OfferColumn::SignsPerRow() const {
    // A row of n squares has n - 1 gaps, so one gap is added to the width before dividing. A width
    // of 400, a height of 88 and a gap of 16 give 416 / 104 = 4. The minimum of 1 also keeps this
    // usable as a divisor.
    return static_cast<std::size_t>(std::max((Width() + gap) / (RowHeight() + gap), 1.F));
}

std::size_t OfferColumn::CountWhole(std::size_t offers) const {
    const auto* const menu = menus->GymMenu().GetComponent<ui::Area>();
    const float room = LocalRect().Top() - Object().ToLocal(menu->WorldCorners()[1]).y;
    const auto rows = static_cast<std::size_t>(std::max(room / (RowHeight() + gap), 0.F));
    if (offers <= rows) return offers;
    std::size_t whole = rows;
    // Each whole row given up holds several icons instead. With 4 rows, 3 icons per row and 8
    // offers, 4 whole rows hold 4 offers, 3 hold 6 and 2 hold 8, so 2 keep their text.
    while (whole > 0 && whole + (rows - whole) * SignsPerRow() < offers)
        --whole;
    return whole;
}

// The space changes: narrow windows have a second menu row, and the card above the offers grows and shrinks.
void OfferColumn::Arrange() {
    Container::Arrange();
    const auto offers = GetChildList();
    if (offers.empty()) return;
    const std::size_t whole = CountWhole(offers.size());
    // Without this exit, every Arrange would request another reposition.
    if (offersShown == offers.size() && wholeShown == whole) return;
    offersShown = offers.size();
    wholeShown = whole;
    for (std::size_t i = 0; i < offers.size(); ++i)
        offers[i]->Find("texts")->SetActive(i < whole);
    RepositionLater();
}

Vector2 OfferColumn::PreferredSize(float widthLimit) {
    const std::size_t offers = GetChildList().size();
    if (offers == 0) return {widthLimit, 0};
    const std::size_t whole = std::min(wholeShown, offers);
    // Rounds the icon rows up: 5 icons at 3 per row need (5 + 3 - 1) / 3 = 2 rows.
    const std::size_t rows = whole + (offers - whole + SignsPerRow() - 1) / SignsPerRow();
    return {widthLimit, static_cast<float>(rows) * (RowHeight() + gap) - gap};
}

void OfferColumn::Reposition() {
    const auto offers = GetChildList();
    const Rect own = LocalRect();
    const float height = RowHeight();
    float top = own.Top();
    for (std::size_t i = 0; i < offers.size(); ++i) {
        const bool isWhole = i < wholeShown;
        const std::size_t place = isWhole ? 0 : (i - wholeShown) % SignsPerRow();
        if (i > 0 && place == 0) top -= height + gap;
        const float width = isWhole ? own.width : height;
        const float aside = static_cast<float>(place) * (height + gap);
        auto& offer = *offers[i]->GetComponent<ui::Area>();
        offer.SetSize({width, height}); // otherwise rows would get the size of their content
        Place(offer, {RunsFromRight() ? own.Right() - aside - width : own.x + aside, top - height, width, height});
    }
    OnReposition.RaiseEach();
}

}
