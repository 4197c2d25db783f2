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

// What the player arranges: who may come, how long it takes, and what the winner gets.
class PrivateTournamentCreateScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void CreatePrivateTournament();
    void OptionsChanged();

    DESCRIBED(PrivateTournamentCreateScreen)

private:
    std::int32_t Prize() const; // -1 for one that there cannot be
    CreatePrivateTournamentRequest Wanted() const;

    Ref<ui::TextInput> tournamentNameInput, bonusRewardInput;
    Ref<ui::Label> tournamentNameLabel, prizeLabel, prizeDiscalmer, maxPrizeLabel;
    Ref<PrivateTournamentSliderElement> levelSlider, lengthSlider, sizeSlider;
    Ref<ui::DropDownGrid> weightclassDropDown;
    Ref<ui::Toggle> isEntryfreeEnabledbox;
    Ref<ui::Button> createButton;
    Ref<SingleCurrencyDisplay> cost; // of a prize that he puts up alone
    bool spamLock = false;
};

}
