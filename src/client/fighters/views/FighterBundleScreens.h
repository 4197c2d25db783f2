#pragma once

#include "client/screens/views/VekBundleScreens.h"

namespace tolvex {

class FighterInfo;

// A fighter's pages, with tabs instead of a title.
class FighterBundleScreens : public VekBundleScreens {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(FighterBundleScreens)

private:
    void ShowTabs();
    void MarkSkills(const FighterInfo& fighter); // if the fighter has unassigned points

    Ref<ui::ScrollView> bar;
};

}
