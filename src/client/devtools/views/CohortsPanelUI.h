#pragma once

#include "base/engine/Component.h"
#include "base/engine/Template.h"

namespace tolvex {

namespace ui {
class Label;
class TextInput;
}

// An A/B test and the player's group in it.
class CohortElement : public Component {
public:
    void SetKeyValue(const std::string& key, const std::string& value);
    std::string CohortKey() const { return key; }
    std::string CohortValue() const;

    DESCRIBED(CohortElement)

private:
    std::string key;
    Ref<ui::Label> cohortKey;
    Ref<ui::TextInput> cohortValue;
};

// Shows the player's test groups: those set here, or those from the server or the remote configuration.
class CohortsPanelUI : public Component {
public:
    void ToggleShow();
    void UseOverride();
    void UseRemote();
    void UseBackend();

    void Created() override;

    DESCRIBED(CohortsPanelUI)

private:
    void Choose(int source);

    Ref<SceneObject> grid;
    TemplateOf<CohortElement> cohortTemplate;
    std::vector<Ref<CohortElement>> cohortElements;
};

}
