#pragma once

#include "base/engine/Photographer.h"
#include "client/appearance/AppearanceData.h"
#include "client/appearance/IconType.h"
#include "client/foundation/Singleton.h"

#include <limits>

namespace tolvex {

// Small pictures of fighters, by the keys of their looks. Each is drawn once; those of the player's own fighters are files,
// so that they are there again at the next start.
class IconManager : public Singleton<IconManager> {
public:
    using OnIcon = Delegate<std::shared_ptr<Texture>>;

    // At once when it is in memory or has a file, else when it is drawn. Null when it cannot be.
    void RequestFighterIcon(const AppearanceData& look, IconType type, const OnIcon& onComplete);
    bool IsRequestQueueEmpty() const { return waiting.empty(); }
    // Null for one that nobody has asked for, or that is to be drawn anew.
    std::shared_ptr<Texture> GetIcon(IconType type, const std::string& id) const;
    // Also its file. The next one who asks gets a new one.
    void RemoveIcon(IconType type, const std::string& id);
    // Those without a file, or all.
    void ClearLoadedTextures(bool full);

    // When there are too many, those go whose fighters have left.
    static void RemoveOldIcons(const std::set<std::string>& needed);
    static std::vector<std::string> GetAllPersistentIconIDs(IconType type);
    static void DeleteIconsPersistantCache();

    void Created() override;

    DESCRIBED(IconManager)

private:
    using Key = std::pair<IconType, std::string>;
    struct Icon {
        std::shared_ptr<Texture> picture;
        bool hasFile = false;
        double goodUntil = std::numeric_limits<double>::infinity(); // on the world's real clock
    };

    static std::filesystem::path FolderOf(IconType type);
    static std::filesystem::path FileOf(const Key& key);
    std::shared_ptr<Texture> Find(const Key& key);
    // `clothes` are held until he is made.
    void Draw(const Key& key, const AppearanceData& look, bool isWhole, const std::shared_ptr<void>& clothes);
    void Receive(const Key& key, const std::shared_ptr<Texture>& picture);

    Ref<Photographer> photographer;
    std::map<Key, Icon> icons;
    std::map<Key, std::vector<OnIcon>> waiting;
};

}
