#pragma once

#include "base/core/Prefetched.h"
#include "base/engine/sound/Audio.h"

#include <map>
#include <memory>

namespace tolvex {

// Plays the game's voices.
class Speaker final : public AudioDevice {
public:
    // Null without an audio device; the game then runs silently.
    static std::unique_ptr<Speaker> Open();
    ~Speaker();
    Speaker(const Speaker&) = delete;
    Speaker& operator=(const Speaker&) = delete;

    void Play(const std::vector<std::shared_ptr<Voice>>& voices, float seconds) override;

private:
    struct Library;
    struct Sound;
    struct Playing;
    struct Device;

    explicit Speaker(std::unique_ptr<Library> library);
    void ReplaceLostDevice(float seconds);
    std::shared_ptr<Sound> Find(const std::shared_ptr<AudioClip>& clip);
    void Follow(Voice& voice, Playing& playing);
    static bool RingsOn(const Voice& voice, Playing& playing, float seconds);

    // The library must be destroyed last.
    std::unique_ptr<Library> library;
    std::map<const AudioClip*, std::shared_ptr<Sound>> sounds;
    std::map<std::shared_ptr<Voice>, std::unique_ptr<Playing>> playing;
    std::shared_ptr<Prefetched<std::shared_ptr<Device>>> next; // replaces a lost device
    float lost = 0;                                            // seconds since the device was lost or last tried
};

}
