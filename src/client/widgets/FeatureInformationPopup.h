#pragma once

#include "client/language/LocKitLocalizationTranslations.h"
#include "client/screens/Screen.h"
#include "client/screens/views/PopupPanel.h"

#include <optional>

namespace tolvex {

namespace ui {
class Label;
}

// Explains what a feature is and how it works, and gives tips.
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

// The info button beside a screen's title. Hidden if the feature has no explanation.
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
