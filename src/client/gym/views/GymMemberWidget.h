#pragma once

#include "base/ui/Label.h"
#include "client/gym/views/GymMember.h"
#include "client/screens/VekScreen_Type.h"

namespace tolvex {

// Over a member whom the player has tapped: who he is, and what can be done for him. One at a time; it goes by itself.
class GymMemberWidget : public Component {
public:
    static constexpr double VanishingTime = 3;

    static void Show(GymMember& member);
    static void HideActiveWidget();

    void TryOpenTrainView();
    void TryOpenMentalTrainingView() { Open(VekScreen_Type::Training_MentalTrainingScreen); }
    void TryOpenEditView() { Open(VekScreen_Type::Recruit_CustomizationScreen); }

    void Destroyed() override;

    DESCRIBED(GymMemberWidget)

private:
    void Init(GymMember& shown);
    void Open(VekScreen_Type screen);
    void Disappear() { Object().Destroy(); }

    Ref<GymMember> member;
    Ref<ui::Label> itemName;
};

}
