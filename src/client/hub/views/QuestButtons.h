#pragma once

#include "base/engine/Component.h"
#include "client/foundation/CountDownTimer.h"

namespace tolvex {

// The buttons for the newcomer's quests and for the daily tasks: one of them is visible after the onboarding.
class QuestsMainButton : public Component {
public:
    void Created() override;
    void Started() override { RefreshActive(); }

    DESCRIBED(QuestsMainButton)

protected:
    virtual bool IsWanted() const;

private:
    void RefreshActive();

    CountDownTimer chainEnd;
};

class ChainEventsMainButton : public QuestsMainButton {
public:
    DESCRIBED(ChainEventsMainButton)

protected:
    bool IsWanted() const override;
};

}
