#include "server/tables/Manager.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Manager) {
    d.Field("Id", &Manager::Id)
        .Field("Created", &Manager::Created)
        .Field("ManagerName", &Manager::ManagerName)
        .Field("GymName", &Manager::GymName)
        .Field("NationalityId", &Manager::NationalityId)
        .Field("AvatarId", &Manager::AvatarId)
        .Field("Gym", &Manager::Gym)
        .Field("Points", &Manager::Points)
        .Field("Trophies", &Manager::Trophies)
        .Field("TeamId", &Manager::TeamId)
        .Field("LastSeen", &Manager::LastSeen)
        .Field("ShowVipStatus", &Manager::ShowVipStatus)
        .Field("FightersArePrivate", &Manager::FightersArePrivate)
        .Field("IsMadeUp", &Manager::IsMadeUp)
        .Field("Seed", &Manager::Seed)
        .Field("Temperament", &Manager::Temperament);
}

const Table& Manager::Rows() {
    static const Table table("managers", Description::Of<Manager>(),
                             {"Created", "ManagerName", "GymName", "Points", "Trophies", "TeamId", "LastSeen", "IsMadeUp"});
    return table;
}

}
