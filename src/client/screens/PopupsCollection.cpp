/*
 * Loads popups from templates on first use, keeps them for reuse and hides them. A named popup
 * passes through LoadPopup, then stays in the map while hidden, so the next request finds it
 * there. Message popups live in a separate list that is searched by panel type, which is why
 * HidePopup and HideAll don't touch them. New popups of both kinds start inactive, and showing
 * them is up to the caller.
 */
#include "client/screens/PopupsCollection.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/Template.h"
#include "client/player/CohortsABTestingController.h"
#include "client/screens/PopupBuilder.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/views/MessagePopup.h"

namespace tolvex {

PopupPanel* PopupsCollection::GetPopup(const std::string& popupName, bool createNewIfNotFound) {
    if (createNewIfNotFound) Log::i("Opening popup " + popupName);
    const auto found = popups.find(popupName);
    if (found != popups.end() && found->second) return found->second.Get();
    // An entry with an empty reference is dropped, so that a request with loading makes a fresh
    // popup.
    if (found != popups.end()) popups.erase(found);
    if (!createNewIfNotFound) return nullptr;

    PopupPanel* popup = LoadPopup(popupName, CohortsABTestingController::GetTemplateVariantSuffix(popupName));
    // A failed load leaves no entry, so the next request tries the template again.
    if (popup)
        popups[popupName] = popup;
    else
        Log::e("Can not load popup " + popupName);
    PopupFirstOpened(popupName);
    return popup;
}

PopupPanel* PopupsCollection::LoadPopup(const std::string& popupName, const std::string& variantSuffix) {
    const std::string usual = PopupBuilder::popupPath + popupName;
    std::string path = usual;
    if (!Text::IsBlank(variantSuffix)) {
        path += variantSuffix;
        // With the name "Shop" and the suffix "_B", "Shop_B" is tried first and "Shop" is the
        // fallback. The map knows either one as "Shop".
        if (!Resources::Get().Find(path, Template::FileEndings)) {
            Log::e("Can't find the popup for variant " + variantSuffix + " on full path: " + path +
                   ". Fallbacking to the non variant on " + usual);
            path = usual;
        }
    }
    auto* popup = TemplateOf<PopupPanel>(path).Make(popupsParent.Get());
    if (!popup) return nullptr;
    // Notices share the layer of speech bubbles, so that their depth decides which is on top.
    popup->Object().SetLayerRecursively(popup->ShouldBlockOverlays() ? Layer::ForegroundUI : Layer::SafeAreaUI);
    popup->Object().SetActive(false);
    return popup;
}

bool PopupsCollection::HidePopup(const std::string& popupName, bool destroyPopup) {
    PopupPanel* popup = GetPopup(popupName, false);
    if (!popup) return false;
    if (destroyPopup) {
        // Erased first, so that a request for this name during closing doesn't get the popup that
        // is being destroyed.
        popups.erase(popupName);
        popup->HideWithDestroy();
    } else {
        popup->Hide();
    }
    return true;
}

MessagePopup* PopupsCollection::GetMessagePopup(MessagePopup::PanelType panelType, bool shouldInstantiate) {
    // Empty references stay in the list, so users of PopupsList have to test each one too.
    for (const Ref<MessagePopup>& popup : messagePopups)
        if (popup && popup->GetPanelType() == panelType) return popup.Get();
    if (!shouldInstantiate) return nullptr;
    auto* popup =
        TemplateOf<MessagePopup>(std::string(PopupBuilder::popupPath) + "MessagePopup").Make(popupsParent.Get());
    if (!popup) return nullptr;
    popup->Object().SetActive(false);
    popup->Object().SetName(Enumeration::Name(panelType) + "Popup");
    messagePopups.emplace_back(popup);
    popup->SetPanelType(panelType);
    return popup;
}

void PopupsCollection::HideAll(bool destroy) {
    // A popup that calls HideAll while it closes ends up here.
    if (isHiddingPopups) {
        Log::e("Previous hidding not finished, ignoring hidding call");
        return;
    }
    isHiddingPopups = true;
    // Resets the flag on every way out, including an exception; otherwise all later calls would be
    // ignored.
    struct Done {
        bool& flag;
        ~Done() { flag = false; }
    } done{isHiddingPopups};
    // Popups that are opened by a closing popup stay open.
    const auto hidden = popups;
    if (destroy) popups.clear();
    // Goes over the copy, because closing popups may change the map.
    for (const auto& [name, popup] : hidden) {
        if (!popup) continue;
        if (destroy)
            popup->HideWithDestroy();
        else
            popup->Hide();
    }
}

}
