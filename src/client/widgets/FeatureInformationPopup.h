#pragma once

#include "client/language/LocKitLocalizationTranslations.h"
#include "client/screens/Screen.h"
#include "client/screens/views/PopupPanel.h"

#include <optional>

namespace tolvex {

namespace ui {
class Label;
}

// What a feature is, how it works, and what is good to know about it.
class FeatureInformationPopup : public PopupOf<LocKitLocalizationFeatureTranslationKey> {
public:
    void Refresh() override;

    DESCRIBED(FeatureInformationPopup)

private:
    Ref<ui::Label> featureName;
    Ref<ui::Label> description;
    Ref<ui::Label> rules;
    Ref<ui::Label> advice;
};

// The sign beside the title of a screen whose feature has something to explain; elsewhere it is not seen.
class FeatureInformationButton : public Component {
public:
    void Created() override;
    void OnTap();

    DESCRIBED(FeatureInformationButton)

private:
    void HandleScreen(VekScreen_Type screen);

    std::optional<LocKitLocalizationFeatureTranslationKey> feature;
};

}
