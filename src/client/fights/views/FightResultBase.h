#pragma once

#include "client/fights/views/FightScreen.h"

namespace tolvex {

class FightResultNavigationsPanel;

// Shows the results of a fight one by one, then the buttons to continue. A tap shows everything at once.
class FightResultBase : public FightScreen {
public:
    void Init() override;
    virtual void ScreenTapped();

    DESCRIBED(FightResultBase)

protected:
    void Proceed();

private:
    Ref<FightResultNavigationsPanel> fightResultNavigationPanel;
};

}
