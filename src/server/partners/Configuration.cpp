#include "base/core/Files.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Transaction.h"

namespace tolvex::server {

// The operator's settings from DIR/configuration.json: {"ab_key_pack_breakdown_test": "B"} puts all players into this
// group, whatever the server has chosen.
static const PartnerEnd configuration("Configuration", [](Transaction&, std::string_view, const Json&) {
    const auto file = Files::Read(PartnerEnd::Files() / "configuration.json");
    return file ? Json::Parse(*file) : Json(Json::Object{});
});

}
