#pragma once

namespace tolvex {

class LoadingPopup;
class SceneObject;

class PopupBuilder {
public:
    static constexpr const char* popupPath = "GUI/Popups/";

    // A hidden one of its own for this parent.
    static LoadingPopup* GetNewLoadingPopup(SceneObject& parent);
};

}
