#pragma once

#include "base/engine/Component.h"
#include "base/engine/sound/AudioClip.h"
#include "base/engine/sound/AudioMixer.h"

#include <memory>
#include <string>
#include <vector>

namespace tolvex {

class AudioSource;

// A sound that is being played.
struct Voice {
    Ref<AudioSource> source;
    std::shared_ptr<AudioClip> clip;
    float scale = 1; // multiplied with the source's volume
    bool once = false;
    bool isNew = true;      // started in this frame
    bool isLoading = false; // set by the device while it loads the clip
    double time = 0;        // position in the clip, in seconds
    int jumps = 0;          // number of manual position changes

    // The current output values, computed in each frame from source, listener and mixers.
    float gain = 1;
    float pitch = 1;
    bool loop = false;
    Vector3 place; // relative to the listener; the origin for non-spatial sounds
    float lowPass = 22000;
    float reverb = 0;
};

// Makes voices audible. Without a device, the game's sound logic works the same.
class AudioDevice {
public:
    // Called once per frame with all voices.
    virtual void Play(const std::vector<std::shared_ptr<Voice>>& voices, float seconds) = 0;

protected:
    ~AudioDevice() = default;
};

// The player's position for hearing. The one shown last is used; without any, the world's origin.
class AudioListener : public Component {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(AudioListener)
};

// All sound of the game. Silent while the game is minimised.
class Audio : public Trackable {
public:
    static Audio& Get();

    Audio();

    float volume = 1; // master volume
    AudioDevice* device = nullptr;

    // Sounds started since the last call of Forget, oldest first, at most 1,000. For tests.
    struct Played {
        std::string clip;
        std::string group;
        float volume;
        float pitch;
        bool loop;
        double at; // in real time
    };
    const std::vector<Played>& History() const { return history; }
    void Forget() { history.clear(); }

    const std::vector<std::shared_ptr<Voice>>& Voices() const { return voices; }

private:
    friend class AudioListener;
    friend class AudioMixer;
    friend class AudioSource;

    std::shared_ptr<Voice> Begin(AudioSource& source, std::shared_ptr<AudioClip> clip, float scale, bool once);
    void End(const std::shared_ptr<Voice>& voice);
    void EndAll(const AudioSource& source);
    void Add(const std::shared_ptr<AudioMixer>& mixer);
    void Advance(float gameSeconds);
    void Mix(Voice& voice) const;

    std::vector<std::shared_ptr<Voice>> voices;
    std::vector<AudioListener*> listeners;
    std::vector<std::weak_ptr<AudioMixer>> mixers;
    std::vector<Played> history;
};

}
