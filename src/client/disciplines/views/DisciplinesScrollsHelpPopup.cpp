/*
 * Explains the scroll or progress bar that the popup was opened for and fills in the chances of
 * each card rarity. Refresh sets everything from the subject and the manager's perk levels, so it
 * can run again at any time. It does so when an event that concerns card draws starts or ends
 * while the popup is active.
 */
#include "client/disciplines/views/DisciplinesScrollsHelpPopup.h"

#include "client/device/assets/AssetEntry.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/rules/DisciplineHelper.h"
#include "texts/Common.h"
#include "texts/Currencies.h"
#include "texts/Disciplines.h"

#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplinesScrollsHelpPopup, PopupPanel) {
    FIELDS(title, text, chances, percentages, epicMore, legendaryMore, bars);
}

void DisciplinesScrollsHelpPopup::Created() {
    PopupPanel::Created();
    // One delegate serves both events, since a start and an end are handled alike.
    const Delegate<GameEventType, const GameEventController::Pointer&> changed(
        this, &DisciplinesScrollsHelpPopup::HandleEvent);
    GameEventController::Instance().OnEventStarted += changed;
    GameEventController::Instance().OnEventEnded += changed;
}

// Events can improve the chances.
void DisciplinesScrollsHelpPopup::HandleEvent(GameEventType type, const GameEventController::Pointer&) {
    if (type == GameEventType::BuyDiscipline && IsActive()) Refresh();
}

void DisciplinesScrollsHelpPopup::Refresh() {
    using enum DisciplinesScrollsPopupType;
    namespace Help = Screens_GachaScreen_Help;
    switch (Subject()) {
    case KnowledgeScroll:
        title->SetText(Currencies_Name::_1028);
        text->SetText(Help::KnowledgeScroll);
        break;
    case LegendaryScroll:
        title->SetText(Currencies_Name::_1029);
        text->SetText(Help::LegendaryScroll);
        break;
    case LegendaryScrollProgress:
        title->SetText(Screens_GachaScreen::NextLegendaryScroll);
        text->SetText(Help::LegendaryScrollProgress);
        break;
    case BoostTokenProgress:
        title->SetText(Screens_GachaScreen::NextBoostToken);
        text->SetText(Help::BoostTokenProgress);
        break;
    case None:
        title->SetText("");
        text->SetText("");
        break;
    }
    // Only the knowledge scroll shows the chances. The values below are still set for the other
    // subjects, where they stay out of sight.
    chances->SetActive(Subject() == KnowledgeScroll);
    const auto drawn = DisciplineHelper::GetDrawChances(CurrentManagerPerkLevels());
    // The order must match that of the percentages and bars, which are filled by index. Both lists
    // need at least three elements.
    const std::array parts{drawn.Common, drawn.Epic, drawn.Legendary};
    for (std::size_t i = 0; i < parts.size(); ++i) {
        percentages[i]->SetText(GlobalizationServiceFormatter::PercentToString(parts[i], 2, true));
        bars[i]->SetValue(parts[i]);
    }
    // Empty perk levels give the chances without the perk, and the difference is its bonus. An
    // epic chance of 0.12 with the perk and 0.10 without it shows an increase of 0.02.
    const auto withoutPerk = DisciplineHelper::GetDrawChances({});
    ShowMore(*epicMore, drawn.Epic - withoutPerk.Epic);
    ShowMore(*legendaryMore, drawn.Legendary - withoutPerk.Legendary);
}

void DisciplinesScrollsHelpPopup::ShowMore(ui::Label& label, float part) {
    // Hides the label when the perk adds nothing.
    label.Object().SetActive(part > 0);
    label.SetText(Game_Common::UnitIncrease(GlobalizationServiceFormatter::PercentToString(part, 2, true)));
}

}
