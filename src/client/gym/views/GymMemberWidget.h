#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/gym/views/GymMember.h"

namespace tolvex {

// Over a member whom the player has tapped: who he is, and what can be done for him. One at a time; it goes by itself, or
// with a second tap.
class GymMemberWidget : public Component {
public:
    static constexpr double VanishingTime = 3;

    static void Show(GymMember& member);
    static GymMember* ActiveMember(); // null when nobody has one
    static void HideActiveWidget();

    void TryOpenTrainView();
    void TryOpenMentalTrainingView();
    void TryOpenEditView();

    void Destroyed() override;

    DESCRIBED(GymMemberWidget)

private:
    void Init(GymMember& shown);
    void RefreshMentalNotification();
    FighterPointer Leave(); // whom the player wants to do something for; null while it goes already
    void Disappear();

    Ref<GymMember> member; // null while it goes
    Ref<ui::Label> itemName;
    Ref<ui::Button> mentalTrainingBtn;
    Ref<ui::Button> editBtn;
    Ref<SceneObject> mindDot;
    bool isLeaving = false;
};

}
