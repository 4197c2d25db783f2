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

// The cards that were drawn lie on their faces, and the player turns them over: one by one, or all. Many are a deck first,
// which he taps to deal them. They have been his from the moment when he drew them.
class DisciplinesUnlockScreen : public ScreenOf<DrawnCards> {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void StartDealing(); // a second tap leaves no time between them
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
    Ref<SceneObject> below; // where a single card comes from
    Ref<SceneObject> latest;
    Ref<DisciplineDisplay> latestCard;
    Ref<ui::Label> title;
    Ref<ui::Label> statValue;
    Ref<ui::Label> statName;
    std::vector<Ref<ui::Sprite>> lights; // in the colour of the latest one
    Ref<SceneObject> besideHand, alone;  // behind it
    Ref<ui::Label> hint;
    Ref<ui::Button> revealAll;
    Ref<DisciplineDrawButton> drawAgain;
    Ref<MultiCurrencyDisplay> currencies; // to draw again
};

}
