#pragma once

#include "base/engine/Component.h"
#include "base/engine/sound/AudioClip.h"
#include "base/engine/sound/AudioMixer.h"

#include <memory>
#include <string>
#include <vector>

namespace tolvex {

class AudioSource;

// One sound that is being played.
struct Voice {
    Ref<AudioSource> source;
    std::shared_ptr<AudioClip> clip;
    float scale = 1; // of the source's volume
    bool once = false;
    bool paused = false;
    bool isNew = true;      // since this frame
    bool isLoading = false; // says the device, for which it waits
    double time = 0;        // in the clip, in seconds
    double delay = 0;       // until it begins
    int jumps = 0;          // how often it was put to another time

    // What the device plays now: computed each frame from source, listener and mixers.
    float gain = 1;
    float pitch = 1;
    bool loop = false;
    Vector3 place; // seen from the listener; its origin when it is heard everywhere alike
    float lowPass = 22000;
    float reverb = 0;
};

// Plays voices so that they can be heard. Without one the game sounds just as well, only nobody hears it.
class AudioDevice {
public:
    // Once a frame, with all voices there are.
    virtual void Play(const std::vector<std::shared_ptr<Voice>>& voices, float seconds) = 0;

protected:
    ~AudioDevice() = default;
};

// Where the player hears from. The one that came into view last counts; without any it is the world's origin.
class AudioListener : public Component {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(AudioListener)
};

// All sound of the game. Nothing is heard of it while it is minimised.
class Audio : public Trackable {
public:
    static Audio& Get();

    Audio();

    float volume = 1; // of everything
    AudioDevice* device = nullptr;

    // What was begun since the last call of Forget, oldest first, at most 1,000: tests listen here.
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
