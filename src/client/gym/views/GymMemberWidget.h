#pragma once

#include "base/ui/Label.h"
#include "client/gym/views/GymMember.h"

namespace tolvex {

// Over a member whom the player has tapped: who he is, and what can be done for him. One at a time; it goes by itself.
class GymMemberWidget : public Component {
public:
    static constexpr double VanishingTime = 3;

    static void Show(GymMember& member);
    static void HideActiveWidget();

    void TryOpenTrainView();
    void TryOpenMentalTrainingView();
    void TryOpenEditView();

    void Destroyed() override;

    DESCRIBED(GymMemberWidget)

private:
    void Init(GymMember& shown);
    FighterPointer Leave(); // whom the player wants to do something for
    void Disappear() { Object().Destroy(); }

    Ref<GymMember> member;
    Ref<ui::Label> itemName;
};

}
