#pragma once

#include "base/core/Prefetched.h"
#include "base/engine/sound/Audio.h"

#include <map>
#include <memory>

namespace tolvex {

// Plays the game's voices, silently while there is no audio device.
class Speaker final : public AudioDevice {
public:
    Speaker();
    ~Speaker();
    Speaker(const Speaker&) = delete;
    Speaker& operator=(const Speaker&) = delete;

    void Play(const std::vector<std::shared_ptr<Voice>>& voices, float seconds) override;

private:
    struct Library;
    struct Sound;
    struct Playing;
    struct Device;

    bool HasDevice() const;
    void LookForDevice(float seconds);
    std::shared_ptr<Sound> Find(const std::shared_ptr<AudioClip>& clip);
    void Follow(Voice& voice, Playing& playing);
    static bool RingsOn(const Voice& voice, Playing& playing, float seconds);

    // The library must be destroyed last. It is null without a device.
    std::unique_ptr<Library> library;
    std::map<const AudioClip*, std::shared_ptr<Sound>> sounds;
    std::map<std::shared_ptr<Voice>, std::unique_ptr<Playing>> playing;
    std::shared_ptr<Prefetched<std::shared_ptr<Device>>> next; // a device that is being opened
    float lost = 0;                                            // seconds without a device since the last try
    float pause = 1;                                           // until the next try; each one doubles it
};

}
