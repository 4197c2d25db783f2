#pragma once

#include "base/engine/Component.h"
#include "client/foundation/CountDownTimer.h"

namespace tolvex {

// The way to a newcomer's first days, and then to the tasks of each day: one of them, once he has his first steps behind him.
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
