#pragma once

#include "base/core/Format.h"
#include "base/core/Texts.h"

namespace tolvex {

// A text key in the code. It converts to the text in the current language; call it to fill in values:
// Game_Common::TimeTwoUnits(days, hours).
struct LocalizedTerm {
    std::string_view Key;

    // Returns an empty text and logs an error once if it is missing.
    std::string Text() const;
    operator std::string() const { return Text(); }
    operator Term() const { return Term(Key); }

    template<class... A>
    std::string operator()(const A&... values) const {
        return Format(Culture::Current(), Text(), values...);
    }
};

}
