#pragma once

#include "base/ui/Container.h"

namespace tolvex {

class MainScreenMenuDrawer;

// The hub's offers in a column. Offers that don't fit above the menus become icons without text, several per row.
class OfferColumn : public ui::Container {
public:
    void Reposition() override;
    bool RunsFromRight() const override;

    DESCRIBED(OfferColumn)

protected:
    void Arrange() override;
    Vector2 PreferredSize(float widthLimit) override;

private:
    float RowHeight() const;
    std::size_t SignsPerRow() const;
    // The number of offers that are shown with text.
    std::size_t CountWhole(std::size_t offers) const;

    Ref<MainScreenMenuDrawer> menus;
    float gap = 16;
    std::size_t offersShown = 0;
    std::size_t wholeShown = 0;
};

}
