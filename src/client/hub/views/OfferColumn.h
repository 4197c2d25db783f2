#pragma once

#include "base/ui/Container.h"

namespace tolvex {

class MainScreenMenuDrawer;

// The hub's offers below one another. Those for which there is no room above the menus become signs without words, several
// of them in a row.
class OfferColumn : public ui::Container {
public:
    void Reposition() override;
    bool RunsFromRight() const override;

    DESCRIBED(OfferColumn)

protected:
    void Arrange() override;
    Vector2 Wanted(float widthLimit) override;

private:
    float RowHeight() const;
    std::size_t SignsPerRow() const;
    // How many of them are shown with their words.
    std::size_t CountWhole(std::size_t offers) const;

    Ref<MainScreenMenuDrawer> menus;
    float gap = 16;
    std::size_t offersShown = 0;
    std::size_t wholeShown = 0;
};

}
