/*
 * Makes the loading popup from its template under the given parent, inactive and with a fixed
 * name, or returns null if that fails.
 */
#include "client/screens/PopupBuilder.h"

#include "base/engine/Template.h"
#include "client/screens/views/LoadingPopup.h"

namespace tolvex {

LoadingPopup* PopupBuilder::GetNewLoadingPopup(SceneObject& parent) {
    auto* popup = TemplateOf<LoadingPopup>(std::string(popupPath) + "LoadingPopup").Make(&parent);
    if (!popup) return nullptr;
    popup->Object().SetActive(false);
    popup->Object().SetName("LoadingPopup");
    return popup;
}

}
