/*
 * Demangles the compiler's name of a type, then either keeps it whole with points for the colons
 * or walks through it word by word, keeping classes and dropping namespaces.
 */
#include "base/core/TypeName.h"

#include "base/core/Text.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace tolvex {

namespace {

std::string Demangled(const std::type_info& type) {
    int status = 0;
    // The demangler allocates with malloc, hence the release with free. It returns null on
    // failure, and the raw name is used then.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return Text::Replace(name ? name.get() : type.name(), "(anonymous namespace)::", "");
}

bool IsNamespace(std::string_view part) {
    return !part.empty() && part[0] >= 'a' && part[0] <= 'z';
}

}

std::string TypeName(const std::type_info& type) {
    const std::string full = Demangled(type);
    std::string name;
    std::string_view rest = full;
    while (!rest.empty()) {
        // Reads one word and the symbol after it. Classes begin with a capital letter, namespaces don't.
        const auto end = rest.find_first_of(":<>, *&");
        const std::string_view word = rest.substr(0, end);
        rest.remove_prefix(word.size());
        // In "tolvex::Outer::Inner", "tolvex" is dropped, "Outer" becomes "Outer." and "Inner" is
        // added as the last word.
        if (rest.starts_with("::")) {
            rest.remove_prefix(2);
            if (!IsNamespace(word)) name.append(word) += '.';
            continue;
        }
        name += word;
        if (rest.empty()) break;
        // Leaves out a space before a closing bracket, so "> >" becomes ">>".
        if (rest[0] != ' ' || !rest.starts_with(" >")) name += rest[0];
        rest.remove_prefix(1);
    }
    return name;
}

std::string QualifiedTypeName(const std::type_info& type) {
    return Text::Replace(Demangled(type), "::", ".");
}

}
