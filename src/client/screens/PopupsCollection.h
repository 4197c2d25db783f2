#pragma once

#include "base/core/TypeName.h"
#include "client/screens/views/MessagePopup.h"

#include <map>
#include <string>
#include <vector>

namespace tolvex {

// All loaded popups by name, which is the name of both class and template.
class PopupsCollection {
public:
    explicit PopupsCollection(SceneObject& popupsParent) : popupsParent(&popupsParent) {}

    PopupPanel* GetPopup(const std::string& popupName, bool createNewIfNotFound);
    template<std::derived_from<PopupPanel> T>
    T* GetPopup(bool createNewIfNotFound) {
        return dynamic_cast<T*>(GetPopup(TypeName<T>(), createNewIfNotFound));
    }
    // False if there was no such popup.
    bool HidePopup(const std::string& popupName, bool destroyPopup);
    // Message popups cover all others; blocking ones are on top.
    MessagePopup* GetMessagePopup(MessagePopup::PanelType panelType, bool shouldInstantiate);
    const std::vector<Ref<MessagePopup>>& PopupsList() const { return messagePopups; }

    // Hides all except message popups.
    void HideAll(bool destroy);

private:
    PopupPanel* LoadPopup(const std::string& popupName, const std::string& variantSuffix);

    std::map<std::string, Ref<PopupPanel>> popups;
    std::vector<Ref<MessagePopup>> messagePopups;
    Ref<SceneObject> popupsParent;
    bool isHiddingPopups = false;
};

}
