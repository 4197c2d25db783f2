#include "base/core/LocalizedTerm.h"

namespace tolvex {

std::string LocalizedTerm::Text() const {
    if (auto text = Texts::Find(Key)) return *std::move(text);
    Texts::Get(Key); // logs that it is missing
    return {};
}

}
