#pragma once

namespace tolvex {

class LoadingPopup;
class SceneObject;

class PopupBuilder {
public:
    static constexpr const char* popupPath = "GUI/Popups/";

    // Creates a hidden loading popup for this parent.
    static LoadingPopup* GetNewLoadingPopup(SceneObject& parent);
};

}
