#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/gym/views/GymMember.h"

namespace tolvex {

// Shows a tapped fighter's name and possible actions. Only one exists; it closes after a while or with a second tap.
class GymMemberWidget : public Component {
public:
    static constexpr double VanishingTime = 3;

    static void Show(GymMember& member);
    static GymMember* ActiveMember(); // null if no widget is open
    static void HideActiveWidget();

    void TryOpenTrainView();
    void TryOpenMentalTrainingView();
    void TryOpenEditView();

    void Destroyed() override;

    DESCRIBED(GymMemberWidget)

private:
    void Init(GymMember& shown);
    void RefreshMentalNotification();
    FighterPointer Leave(); // closes the widget and returns its fighter; null if it is already closing
    void Disappear();

    Ref<GymMember> member; // null while closing
    Ref<ui::Label> itemName;
    Ref<ui::Button> mentalTrainingBtn;
    Ref<ui::Button> editBtn;
    Ref<SceneObject> mindDot;
    bool isLeaving = false;
};

}
