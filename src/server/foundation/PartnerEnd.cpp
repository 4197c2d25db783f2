/*
 * Keeps a registry of partners by name, which the constructors fill and Find searches for a
 * request's path.
 */
#include "server/foundation/PartnerEnd.h"

#include "base/core/Process.h"

#include <map>
#include <stdexcept>

namespace tolvex::server {

namespace {

std::map<std::string, const PartnerEnd*, std::less<>>& All() {
    static std::map<std::string, const PartnerEnd*, std::less<>> all;
    return all;
}

void Add(const std::string& name, const PartnerEnd* partner) {
    if (!All().emplace(name, partner).second) throw std::logic_error("Two partners are named " + name);
}

}

// The registry stores the bare pointer and never removes it, so a PartnerEnd must live as long as
// requests can arrive.
PartnerEnd::PartnerEnd(const std::string& name, Function answer) : answer(answer) {
    Add(name, this);
}

PartnerEnd::PartnerEnd(const std::string& name, PlayerFunction answer) : answerPlayer(answer) {
    Add(name, this);
}

std::filesystem::path& PartnerEnd::Files() {
    struct Folder {
        std::filesystem::path path;
    };
    return Process::Get<Folder>().path;
}

// The path must begin with Folder. "/Partners/Helper/pay" gives the partner "Helper" and the step
// "pay"; without a second slash the Call is empty. `step` points into the caller's text.
PartnerEnd::Call PartnerEnd::Find(std::string_view path) {
    path.remove_prefix(Folder.size());
    const auto slash = path.find('/');
    const auto found = slash == std::string_view::npos ? All().end() : All().find(path.substr(0, slash));
    return found == All().end() ? Call() : Call{found->second, path.substr(slash + 1)};
}

}
