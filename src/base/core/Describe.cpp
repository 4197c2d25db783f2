/*
 * Collects the class descriptions of the program and answers lookups in them. Static Registration
 * objects link themselves into a list during startup; the first call of All builds the
 * descriptions and sorts them, and the lookup by type_info builds its map from that result. Both
 * are kept from then on, so neither should be called before static initialisation is over, or
 * later registrations are left out.
 */
#include "base/core/Describe.h"

#include <algorithm>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace tolvex {

namespace {

// constinit sets this before any dynamic initialisation, so registrations from other source files
// can't be overwritten, whatever their order.
constinit Description::Registration* firstRegistration = nullptr;

}

Description::Registration::Registration(const Description& (*get)()) : get(get), next(firstRegistration) {
    firstRegistration = this;
}

const std::vector<const Description*>& Description::All() {
    static const std::vector<const Description*> all = [] {
        std::vector<const Description*> found;
        for (const Registration* entry = firstRegistration; entry; entry = entry->next)
            found.push_back(&entry->get());
        std::ranges::sort(found, {}, &Description::Name);
        return found;
    }();
    return all;
}

const Description* Description::Of(const std::type_info& info) {
    static const std::unordered_map<std::type_index, const Description*> byType = [] {
        std::unordered_map<std::type_index, const Description*> map;
        for (const Description* description : All())
            map.emplace(description->Info(), description);
        return map;
    }();
    const auto found = byType.find(info);
    return found == byType.end() ? nullptr : found->second;
}

bool Description::IsA(const Description& other) const {
    // Comparing addresses is enough, as each class has one description.
    for (const Description* description = this; description; description = description->base)
        if (description == &other) return true;
    return false;
}

void* Description::Cast(void* object, const Description& to) const {
    auto* address = static_cast<std::byte*>(object);
    for (const Description* description = this; description; description = description->base) {
        if (description == &to) return address;
        // Offsets add up along the chain: a base at 8 whose own base is at 16 gives 24 bytes from
        // the start.
        address += description->baseOffset;
    }
    return nullptr;
}

const Member* Description::Find(std::string_view wanted) const {
    const auto found = std::ranges::find(members, wanted, &Member::name);
    return found == members.end() ? nullptr : &*found;
}

// Expects a code from 0 up; -1 is shared by the members without a code and would find the first of
// them.
const Member* Description::Find(int code) const {
    const auto found = std::ranges::find(members, code, &Member::code);
    return found == members.end() ? nullptr : &*found;
}

const HandlerMethod* Description::FindHandler(std::string_view wanted) const {
    // A class may replace a handler of its base; the last one counts.
    const auto found =
        std::find_if(handlers.rbegin(), handlers.rend(), [&](const auto& handler) { return handler.name == wanted; });
    return found == handlers.rend() ? nullptr : &*found;
}

// Keeps the name's view and the type's address without copying, so both must outlive the
// description. Inherited members count as duplicates too.
void Description::Add(std::string_view memberName, const Type& type, std::ptrdiff_t offset, int code, bool optional) {
    if (Find(memberName) || (code >= 0 && Find(code)))
        throw std::logic_error(std::string(Name()) + " describes " + std::string(memberName) + " twice.");
    members.push_back({memberName, &type, offset, code, optional});
}

void Description::Inherit(const Description& from, std::ptrdiff_t offset) {
    base = &from;
    baseOffset = offset;
    // Works on copies, so the base's description keeps its own offsets. Its list already includes
    // what it inherited, so one level is enough: a member at 8 in a base at 16 is stored with 24.
    for (Member member : from.members) {
        member.offset += offset;
        members.push_back(member);
    }
    for (HandlerMethod handler : from.handlers) {
        handler.offset += offset;
        handlers.push_back(handler);
    }
}

}
