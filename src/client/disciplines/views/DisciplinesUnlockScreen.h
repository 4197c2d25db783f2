#pragma once

#include "base/ui/Button.h"
#include "base/ui/Widget.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/views/UnlockedDiscipline.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

struct DrawnCards {
    UserDisciplines::Cards cards;
    DisciplineDrawOption option;
};

// The cards that were drawn lie on their faces, and the player turns them over: one by one, or all. They have been his from
// the moment when he drew them.
class DisciplinesUnlockScreen : public ScreenOf<DrawnCards> {
public:
    void Open() override;
    void RefreshScreen() override;

    void RevealAll();
    void OnDrawAgain();

    DESCRIBED(DisciplinesUnlockScreen)

private:
    void Begin(const UserDisciplines::Cards& cards);
    void Arrange();
    Routine Deal();
    Routine TurnAll();
    void HandleTapped(UnlockedDiscipline& card);
    void HandleRevealed(UnlockedDiscipline& card);
    bool IsTurning() const;
    std::size_t CountSecret() const;
    void Turn(UnlockedDiscipline& card) { card.Turn(CountSecret() == 1 && cards.size() > 1); }
    void ShowLatest(const UserDiscipline& card);
    void ShowNextStep();

    DisciplineDrawOption option;
    bool isDealt = false;
    RoutineHandle turningAll;
    std::vector<Ref<UnlockedDiscipline>> cards;
    TemplateOf<UnlockedDiscipline> cardTemplate;
    Ref<ui::Widget> hand;
    Ref<SceneObject> deck;
    Ref<SceneObject> latest;
    Ref<DisciplineDisplay> latestCard;
    Ref<ui::Label> rarity;
    Ref<ui::Label> typeName;
    Ref<ui::Label> gain;
    std::vector<Ref<ui::Sprite>> lights; // in the colour of the latest one
    Ref<SceneObject> besideHand, alone;  // behind it
    Ref<SceneObject> hint;
    Ref<ui::Button> revealAll;
    Ref<ui::Button> drawAgain;
    Ref<ui::Label> drawAgainText;
    Ref<SingleCurrencyDisplay> drawAgainCost;
};

}
