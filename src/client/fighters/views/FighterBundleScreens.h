#pragma once

#include "client/screens/views/VekBundleScreens.h"

namespace tolvex {

class FighterInfo;

// The pages of a fighter, with tabs where a title stands on other screens.
class FighterBundleScreens : public VekBundleScreens {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(FighterBundleScreens)

private:
    void ShowTabs();
    void MarkSkills(const FighterInfo& fighter); // while he has points to hand out

    Ref<ui::ScrollView> bar;
};

}
