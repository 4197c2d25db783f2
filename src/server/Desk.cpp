/*
 * Maps desk names to their handlers and picks one by the first part of a path.
 */
#include "server/Desk.h"

#include <map>

namespace tolvex::server {

namespace {

// A static inside a function is ready for whichever static desk is constructed first.
std::map<std::string_view, Desk::Serve>& All() {
    static std::map<std::string_view, Desk::Serve> desks;
    return desks;
}

}

Desk::Desk(std::string_view name, Serve serve) {
    All().emplace(name, serve);
}

// "/PaymentDesk/pay" finds "PaymentDesk" and leaves "pay"; a miss leaves the path whole.
Desk::Serve Desk::Find(std::string_view& path) {
    const std::size_t end = path.find('/', 1);
    if (end == std::string_view::npos) return nullptr;
    const auto desk = All().find(path.substr(1, end - 1));
    if (desk == All().end()) return nullptr;
    path.remove_prefix(end + 1);
    return desk->second;
}

}
