#include "base/core/LocalizedTerm.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <set>

namespace tolvex {

namespace {

struct SaidMissing {
    std::set<std::string_view> keys;
};

}

std::string LocalizedTerm::Text() const {
    if (auto text = Texts::Find(Key)) return *std::move(text);
    if (Process::Exists() && Process::Get<SaidMissing>().keys.insert(Key).second)
        Log::w("There is no text for \"" + std::string(Key) + "\".", LogGroup::Globalization);
    return {};
}

}
