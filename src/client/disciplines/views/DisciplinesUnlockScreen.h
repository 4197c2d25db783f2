#pragma once

#include "base/ui/Button.h"
#include "base/ui/Widget.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/views/DisciplineLesson.h"
#include "client/disciplines/views/UnlockedDiscipline.h"
#include "client/disciplines/widgets/DisciplineDrawButton.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

struct DrawnCards {
    UserDisciplines::Cards cards;
    DisciplineDrawOption option;
};

// The drawn cards lie face down, and the player reveals them one by one or all at once. Large draws start as a deck
// that the player taps to deal. The player owns the cards from the moment of the draw.
class DisciplinesUnlockScreen : public ScreenOf<DrawnCards> {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void StartDealing(); // a second tap deals the rest at once
    void RevealAll();
    void OnDrawAgain();

    DESCRIBED(DisciplinesUnlockScreen)

private:
    void Begin(const UserDisciplines::Cards& cards);
    void Arrange();
    Routine Deal();
    void EndDealing();
    bool AreDealt() const { return hasStartedDealing && !dealing.IsRunning(); }
    Routine TurnAll();
    void HandleTapped(UnlockedDiscipline& card);
    void HandleRevealed(UnlockedDiscipline& card);
    bool IsTurning() const;
    bool AreRevealed() const;
    std::size_t CountSecret() const;
    void Turn(UnlockedDiscipline& card) { card.Turn(CountSecret() == 1 && cards.size() > 1); }
    void ShowLatest(const UserDiscipline& card);
    void Shine(DisciplineRarity rarity);
    void ShowNextStep();
    void ShowDrawAgain();
    void ShowLesson();

    DisciplineDrawOption option;
    bool hasStartedDealing = false;
    RoutineHandle dealing;
    RoutineHandle turningAll;
    DisciplineLesson lesson;
    std::vector<Ref<UnlockedDiscipline>> cards;
    TemplateOf<UnlockedDiscipline> cardTemplate;
    Ref<ui::Widget> hand;
    Ref<SceneObject> deck;
    Ref<SceneObject> below; // start position of a single card
    Ref<SceneObject> latest;
    Ref<DisciplineDisplay> latestCard;
    Ref<ui::Label> title;
    Ref<ui::Label> statValue;
    Ref<ui::Label> statName;
    std::vector<Ref<ui::Sprite>> lights; // in the color of the latest card
    Ref<SceneObject> besideHand, alone;  // backgrounds of the latest card
    Ref<ui::Label> hint;
    Ref<ui::Button> revealAll;
    Ref<DisciplineDrawButton> drawAgain;
    Ref<MultiCurrencyDisplay> currencies; // for the next draw
};

}
