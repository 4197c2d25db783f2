#pragma once

#include "base/core/Format.h"
#include "base/core/Texts.h"

namespace tolvex {

// A text that the code names. It reads as the text of the current language at that moment, and called with values it
// fills them in: Game_Common::TimeTwoUnits(days, hours).
struct LocalizedTerm {
    std::string_view Key;

    // A missing text is empty, and said once in the log.
    std::string Text() const;
    operator std::string() const { return Text(); }
    operator Term() const { return Term(Key); }

    template<class... A>
    std::string operator()(const A&... values) const {
        return Format(Culture::Current(), Text(), values...);
    }
};

}
