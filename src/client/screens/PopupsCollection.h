#pragma once

#include "base/core/TypeName.h"
#include "client/screens/views/PopupPanel.h"

#include <map>
#include <string>
#include <vector>

namespace tolvex {

class MessagePopup;

// Every popup that was loaded, by its name: that of its class and of its template.
class PopupsCollection {
public:
    explicit PopupsCollection(SceneObject& popupsParent) : popupsParent(&popupsParent) {}

    PopupPanel* GetPopup(const std::string& popupName, bool createNewIfNotFound);
    template<std::derived_from<PopupPanel> T>
    T* GetPopup(bool createNewIfNotFound) {
        return dynamic_cast<T*>(GetPopup(TypeName<T>(), createNewIfNotFound));
    }
    // False when there was none.
    bool HidePopup(const std::string& popupName, bool destroyPopup);
    PopupPanel* LoadPopup(const std::string& popupName, const std::string& variantSuffix);

    // The message popups lie over all others, those that block the game on top.
    MessagePopup* GetMessagePopup(PopupPanel::PanelType panelType, bool shouldInstantiate);
    const std::vector<Ref<MessagePopup>>& PopupsList() const { return messagePopups; }

    // All but the message popups.
    void HideAll(bool destroy);

private:
    std::map<std::string, Ref<PopupPanel>> popups;
    std::vector<Ref<MessagePopup>> messagePopups;
    Ref<SceneObject> popupsParent;
    bool isHiddingPopups = false;
};

}
