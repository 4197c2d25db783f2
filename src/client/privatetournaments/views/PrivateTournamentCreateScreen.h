#pragma once

#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class PrivateTournamentSliderElement;
class SingleCurrencyDisplay;
namespace ui {
class Button;
class DropDownGrid;
class Label;
class TextInput;
class Toggle;
}

// Creates a private tournament: participants, duration and reward.
class PrivateTournamentCreateScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void CreatePrivateTournament();
    void OptionsChanged();
    void NameChanged();

    DESCRIBED(PrivateTournamentCreateScreen)

private:
    void HandleChanged(std::int64_t tournament);
    std::int32_t Prize() const; // -1 for an invalid value
    CreatePrivateTournamentRequest Wanted() const;

    bool hasTypedName = false; // an empty name is only a mistake once the player has changed it
    Ref<ui::TextInput> tournamentNameInput, bonusRewardInput;
    Ref<ui::Label> tournamentNameLabel, prizeLabel, prizeDiscalmer, maxPrizeLabel;
    Ref<PrivateTournamentSliderElement> levelSlider, lengthSlider, sizeSlider;
    Ref<ui::DropDownGrid> weightclassDropDown;
    Ref<ui::Toggle> isEntryfreeEnabledbox;
    Ref<ui::Button> createButton;
    Ref<SingleCurrencyDisplay> cost; // of a reward that the host pays alone
};

}
