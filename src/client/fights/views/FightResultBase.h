#pragma once

#include "client/fights/views/FightScreen.h"

namespace tolvex {

class FightResultNavigationsPanel;

// What a fight has brought, one thing after the other, and at last the ways on. A tap shows all of it at once.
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
