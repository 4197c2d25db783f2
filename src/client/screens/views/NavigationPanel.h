/*
 * Base for navigation bars: it holds the bar's type and title label, and leaves opening, closing
 * and titles open to subclasses.
 */
#pragma once

#include "base/engine/Component.h"
#include "client/screens/VekNavigationPanel_Type.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// A bar at the top of the screens.
class NavigationPanel : public Component {
public:
    VekNavigationPanel_Type NavigationType() const { return navigationType; }
    void SetNavigationType(VekNavigationPanel_Type value) { navigationType = value; }

    virtual void Open();
    virtual void Init();
    virtual void Close(bool destroy);
    void ChangeTitle(const std::string& newTitle) { ChangeTitle(newTitle, true); }
    // Ignores titles by default. A subclass that overrides this overload hides the one-argument
    // one, unless it adds a using declaration.
    virtual void ChangeTitle(const std::string& /*newTitle*/, bool /*showDivider*/) {}
    void SetDepth(int value);

    DESCRIBED(NavigationPanel)

protected:
    Ref<ui::Label> title;

private:
    VekNavigationPanel_Type navigationType = VekNavigationPanel_Type::None;
    bool isInited = false;
};

}
