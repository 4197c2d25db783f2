#pragma once

#include "base/core/Delegate.h"

#include <string>

namespace tolvex {

// Something that can't be taken back. The player confirms it by typing a code:
//   PopupSystem::Instance().Show(Popups::SecureDeletePopup, SecureQuestion{text, {this, &FighterInformation::Remove}});
struct SecureQuestion {
    std::string text;
    Delegate<> onConfirm;
    Delegate<> onCancel{};
};

}
