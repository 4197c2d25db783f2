#pragma once

#include "client/screens/views/VekBundleScreens.h"

namespace tolvex {

class FighterInfo;

// A page that may hold something unfinished. On his way out the player is led to it and asked, whatever page he is on.
class IUnfinishedPage {
public:
    virtual bool IsUnfinished() = 0;
    virtual void AskToLeave(const Delegate<>& go) = 0;

protected:
    ~IUnfinishedPage() = default;
};

// The pages of a fighter, with tabs where a title stands on other screens.
class FighterBundleScreens : public VekBundleScreens {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(FighterBundleScreens)

private:
    void HandleScreenChanged();
    void ShowTabs();
    void AskBeforeLeaving(const Delegate<>& go);
    void MarkSkills(const FighterInfo& fighter); // while he has points to hand out

    Ref<ui::ScrollView> bar;
};

}
