/*
 * Draws a card from sprites whose names are built from the numbers of its discipline and rarity.
 * Display sets the picture through DisplayTypeAndRarity and then adds the stars, while DisplayBack
 * clears what belongs to the front. One widget can thus switch between cards and sides.
 */
#include "client/disciplines/widgets/DisciplineDisplay.h"

#include "base/ui/Ink.h"
#include "shared/data/Storage.h"
#include "shared/tables/DisciplineGSI.h"

namespace tolvex {

DESCRIBE(DisciplineDisplay, Component) {
    OPTIONAL_FIELDS(rarityMark);
    FIELDS(background, frame, icon, hero, label, starSigns);
}

namespace {

constexpr float starPart = 0.075F; // fraction of the card's width

}

void DisciplineDisplay::Display(const UserDiscipline& card) {
    DisplayTypeAndRarity(card.DisciplineId, card.Rarity);
    ShowStars(card.Level, card.MaxLevel());
}

void DisciplineDisplay::DisplayTypeAndRarity(std::int32_t discipline, DisciplineRarity rarity) {
    const std::string number = std::to_string(static_cast<std::int32_t>(rarity));
    const std::string picture = "DisciplineIcon_" + std::to_string(discipline);
    const bool isLegendary = rarity == DisciplineRarity::Legendary;
    // Takes only the colour from the rarity and keeps the mark's own transparency.
    if (rarityMark) rarityMark->SetColor(ui::Ink::Named(RarityColor(rarity)).WithAlpha(rarityMark->Alpha()));
    background->SetSpriteName("DisciplineBackground_" + number);
    frame->SetSpriteName("DisciplineFrame_" + number);
    // Just one of icon and hero gets the picture. The other is cleared, or the previous card's
    // picture would stay visible.
    icon->SetSpriteName(isLegendary ? "" : picture);
    hero->SetSpriteName(isLegendary ? picture : "");
    const auto row = Storage::GetGrid<DisciplineGSI>()->Get(discipline);
    label->SetText(row ? row->Name() : "");
    // Hides the stars, as no level is known here. Display must therefore call ShowStars after this
    // method, not before.
    ShowStars(0, 0);
}

void DisciplineDisplay::DisplayBack() {
    background->SetSpriteName("DisciplineBackground_Back");
    for (const auto& part : {frame, icon, hero})
        part->SetSpriteName("");
    label->SetText("");
    ShowStars(0, 0);
}

void DisciplineDisplay::ShowStars(std::int32_t level, std::int32_t most) {
    // The stars grow with the card: at a width of 200, each is 15 wide.
    const float size = starPart * GetComponent<ui::Widget>()->Width();
    for (std::size_t place = 0; place < starSigns.size(); ++place) {
        starSigns[place]->SetSize({size, size});
        const auto number = static_cast<std::int32_t>(place + 1);
        // Places count from 1. With level 2 of 4 and five signs, the first two are full, the next
        // two empty and the fifth is hidden.
        starSigns[place]->Object().SetActive(number <= most);
        starSigns[place]->SetSpriteName(number <= level ? "Star" : "StarEmpty");
        starSigns[place]->SetColor(ui::Ink::Named(number <= level ? "accent" : "secondary"));
    }
}

}
