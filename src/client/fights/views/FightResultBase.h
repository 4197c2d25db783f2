#pragma once

#include "client/fights/views/Fight.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FightResultNavigationsPanel;

// What a fight has brought, one thing after the other, and at last the ways on. A tap shows all of it at once.
class FightResultBase : public ScreenOf<Ref<Fight>> {
public:
    void Init() override;
    virtual void ScreenTapped();
    bool FeedMessageAllowed(EFeedEventType type) const override;

    DESCRIBED(FightResultBase)

protected:
    void Proceed();

private:
    Ref<FightResultNavigationsPanel> fightResultNavigationPanel;
};

}
