#include "base/core/Files.h"
#include "server/Transaction.h"
#include "server/partners/PartnerEnd.h"

namespace tolvex::server {

// What whoever runs the game has written into DIR/configuration.json: {"ab_key_pack_breakdown_test": "B"} puts all players
// into a group, whatever the server has given them.
static const PartnerEnd configuration("Configuration", [](Transaction&, std::string_view, const Json&) {
    const auto file = Files::Read(PartnerEnd::Files() / "configuration.json");
    return file ? Json::Parse(*file) : Json(Json::Object{});
});

}
