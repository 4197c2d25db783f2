#include "server/foundation/PartnerEnd.h"

#include "base/core/Process.h"

#include <map>

namespace tolvex::server {

namespace {

std::map<std::string, const PartnerEnd*, std::less<>>& All() {
    static std::map<std::string, const PartnerEnd*, std::less<>> all;
    return all;
}

}

PartnerEnd::PartnerEnd(std::string name, Function answer) : answer(answer) {
    All().emplace(std::move(name), this);
}

PartnerEnd::PartnerEnd(std::string name, PlayerFunction answer) : answerPlayer(answer) {
    All().emplace(std::move(name), this);
}

std::filesystem::path& PartnerEnd::Files() {
    struct Folder {
        std::filesystem::path path;
    };
    return Process::Get<Folder>().path;
}

PartnerEnd::Call PartnerEnd::Find(std::string_view path) {
    path.remove_prefix(Folder.size());
    const auto slash = path.find('/');
    const auto found = slash == std::string_view::npos ? All().end() : All().find(path.substr(0, slash));
    return found == All().end() ? Call() : Call{found->second, path.substr(slash + 1)};
}

}
