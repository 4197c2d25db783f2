/*
 * Plays the game's voices through OpenAL and moves them to a new device when the current one is
 * lost. Play is the regular entry: it checks the device, removes voices that are no longer
 * audible, and lets Follow bring the source of each remaining voice up to date. Voices with the
 * same clip share one Sound, which holds the uploaded samples. Sources and buffers must be
 * destroyed before the Library, because their destructors need its context. Long clips are
 * decoded, and replacement devices opened, on other threads.
 */
#include "base/engine/backend/sound/Speaker.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
#include <algorithm>
#include <alsa/asoundlib.h>
#include <atomic>
#include <utility>

namespace tolvex {

namespace {

// Maximum number of simultaneous sounds; nobody notices more.
constexpr std::size_t mostSources = 48;
// In seconds. Longer clips are decoded on another thread.
constexpr float shortClip = 1.5F;
// Fade-out in seconds for interrupted sounds, because a sudden end clicks.
constexpr float fadeOut = 0.1F;

}

// Opening and closing it waits for the desktop's sound server.
struct Speaker::Device {
    ALCdevice* const device = alcOpenDevice(nullptr);
    // Null if either step fails, so checking the context is enough to know that the device can be
    // used.
    ALCcontext* const context = device ? alcCreateContext(device, nullptr) : nullptr;

    Device() = default;
    ~Device() {
        // A device can only be closed after its contexts are destroyed.
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
    }
    Device(const Device&) = delete;
};

// The extension functions of a device for filters and reverb.
struct Speaker::Library {
    std::shared_ptr<Device> device;
    bool effects = false;
    LPALGENFILTERS genFilters = nullptr;
    LPALDELETEFILTERS deleteFilters = nullptr;
    LPALFILTERI filteri = nullptr;
    LPALFILTERF filterf = nullptr;
    ALuint room = 0; // the effect slot for reverb

    // Needs a device with a context. That context becomes the current one, on which all later
    // OpenAL calls act.
    explicit Library(std::shared_ptr<Device> opened) : device(std::move(opened)) {
        alcMakeContextCurrent(device->context);
        effects = alcIsExtensionPresent(device->device, "ALC_EXT_EFX");
        // Without the extension, the function pointers and the effect slot stay null, so other
        // code must check effects first.
        if (!effects) return;
        const auto find = [](auto& function, const char* name) {
            function = reinterpret_cast<std::remove_reference_t<decltype(function)>>(alGetProcAddress(name));
        };
        find(genFilters, "alGenFilters");
        find(deleteFilters, "alDeleteFilters");
        find(filteri, "alFilteri");
        find(filterf, "alFilterf");
        LPALGENEFFECTS genEffects;
        LPALEFFECTI effecti;
        LPALEFFECTF effectf;
        LPALGENAUXILIARYEFFECTSLOTS genSlots;
        LPALAUXILIARYEFFECTSLOTI sloti;
        find(genEffects, "alGenEffects");
        find(effecti, "alEffecti");
        find(effectf, "alEffectf");
        find(genSlots, "alGenAuxiliaryEffectSlots");
        find(sloti, "alAuxiliaryEffectSloti");
        ALuint hall = 0;
        genEffects(1, &hall);
        effecti(hall, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
        effectf(hall, AL_REVERB_DECAY_TIME, 1.6F);
        effectf(hall, AL_REVERB_DENSITY, 0.8F);
        genSlots(1, &room);
        // The slot takes a copy of the effect's settings, so they must be set before this.
        sloti(room, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(hall));
    }
    // A context must not be current when it is destroyed. The device is released only after this
    // body has run.
    ~Library() { alcMakeContextCurrent(nullptr); }
};

// An uploaded clip. Silent until it is decoded.
struct Speaker::Sound {
    // Weak, so that an uploaded sound doesn't keep its clip alive; Play removes the entry once the
    // clip is gone.
    std::weak_ptr<AudioClip> clip;
    // Guards the samples: the decoding thread stores true after filling them, and they may only be
    // read after true is seen.
    std::atomic<bool> decoded{false};
    std::vector<std::int16_t> samples;
    ALuint buffer = 0;

    ~Sound() {
        if (buffer) alDeleteBuffers(1, &buffer);
    }
    // Uploads the samples on the first call after decoding has finished. Until then it returns
    // false without waiting.
    bool IsReady(const AudioClip& from) {
        if (buffer) return true;
        if (!decoded.load(std::memory_order_acquire)) return false;
        alGenBuffers(1, &buffer);
        alBufferData(buffer, from.Channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                     static_cast<ALsizei>(samples.size() * sizeof(std::int16_t)), from.Rate());
        // OpenAL has its own copy in the buffer now.
        samples = {};
        return true;
    }
};

struct Speaker::Playing {
    explicit Playing(const Library& library) : library(library) {
        alGenSources(1, &source);
        // Positions are relative to the listener, and with a rolloff of 0 the distance doesn't
        // change the volume; the voice's gain already decides it.
        alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcef(source, AL_ROLLOFF_FACTOR, 0);
        if (!library.effects) return;
        library.genFilters(1, &filter);
        library.filteri(filter, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
    }
    ~Playing() {
        alSourceStop(source);
        // A buffer can't be deleted while a source uses it. The source goes here, before the
        // member that shares the sound is released.
        alDeleteSources(1, &source);
        if (filter) library.deleteFilters(1, &filter);
    }

    const Library& library;
    std::shared_ptr<Sound> sound;
    ALuint source = 0;
    ALuint filter = 0;
    bool begun = false;
    float fading = 0; // seconds of fading so far
    // The voice's jump count when last seen; a different one makes Follow seek.
    int jumps = 0;
    // The last filter values sent to the library, -1 before the first time.
    float lowPass = -1;
    float reverb = -1;
};

Speaker::Speaker() {
    auto device = std::make_shared<Device>();
    if (device->context)
        library = std::make_unique<Library>(std::move(device));
    else
        Log::i("There is no sound device yet.", LogGroup::Audio);
    // Registers even without a device, because Play keeps looking for one.
    Audio::Get().device = this;
}

Speaker::~Speaker() {
    Audio::Get().device = nullptr;
}

std::shared_ptr<Speaker::Sound> Speaker::Find(const std::shared_ptr<AudioClip>& clip) {
    std::shared_ptr<Sound>& sound = sounds[clip.get()];
    // The address alone isn't enough: a new clip can get the address of a deleted one.
    if (sound && sound->clip.lock() == clip) return sound;
    sound = std::make_shared<Sound>();
    sound->clip = clip;
    // Holds both the sound and the clip, so they survive until decoding ends, even if the entry is
    // removed meanwhile.
    const auto decode = [sound = sound, clip] {
        sound->samples = clip->Samples();
        sound->decoded.store(true, std::memory_order_release);
    };
    // Short clips are decoded right here, so they can start in the same call.
    if (clip->Length() <= shortClip)
        decode();
    else
        Process::Get<ThreadPool>().Run([decode](const std::stop_token&) { decode(); });
    return sound;
}

void Speaker::Follow(Voice& voice, Playing& now) {
    const ALuint source = now.source;
    alSourcef(source, AL_GAIN, std::min(voice.gain, 1.F));
    alSourcef(source, AL_PITCH, voice.pitch);
    alSourcei(source, AL_LOOPING, voice.loop);
    // The library's forward direction is the negative z axis.
    alSource3f(source, AL_POSITION, voice.place.x, voice.place.y, -voice.place.z);
    // One filter serves both paths, because attaching it copies its settings. It is attached to
    // the direct path at full gain, then to the reverb with the wet gain, and then reset to 1 for
    // the next direct use.
    if (library->effects && (now.lowPass != voice.lowPass || now.reverb != voice.reverb)) {
        now.lowPass = voice.lowPass;
        now.reverb = voice.reverb;
        // The cutoff frequency is turned into a gain for high tones: 20000 gives 1, 5000 gives
        // 0.25, and the least is 0.02.
        library->filterf(now.filter, AL_LOWPASS_GAINHF, std::clamp(voice.lowPass / 20000, 0.02F, 1.F));
        alSourcei(source, AL_DIRECT_FILTER, static_cast<ALint>(now.filter));
        const float wet = std::clamp(voice.reverb / 100, 0.F, 1.F);
        library->filterf(now.filter, AL_LOWPASS_GAIN, wet);
        alSource3i(source, AL_AUXILIARY_SEND_FILTER, wet > 0 ? static_cast<ALint>(library->room) : AL_EFFECTSLOT_NULL,
                   0, static_cast<ALint>(now.filter));
        library->filterf(now.filter, AL_LOWPASS_GAIN, 1);
    }

    const bool jumped = now.jumps != voice.jumps;
    now.jumps = voice.jumps;
    if (!now.begun) {
        voice.isLoading = !now.sound->IsReady(*voice.clip);
        // Not decoded yet; the next call to Play tries again.
        if (voice.isLoading) return;
        alSourcei(source, AL_BUFFER, static_cast<ALint>(now.sound->buffer));
    }
    // Starts at the voice's own time, so a voice that loaded late or moved to another device
    // continues at the right place.
    if (!now.begun || jumped) alSourcef(source, AL_SEC_OFFSET, static_cast<float>(voice.time));
    if (!std::exchange(now.begun, true)) alSourcePlay(source);
}

// Whether a voice that the game has finished is still audible: until its end, which is slightly later here, or until it
// has faded out.
bool Speaker::RingsOn(const Voice& voice, Playing& now, float seconds) {
    ALint state = 0;
    alGetSourcei(now.source, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING) return false;
    // It reached its end in the game, so let the source play out its last samples.
    if (!voice.loop && voice.time >= voice.clip->Length()) return true;
    alSourcef(now.source, AL_GAIN, 0);
    // Compares the time before this call. With steps of 0.06 seconds, the old values are 0, 0.06
    // and 0.12, so the third call ends the sound.
    return std::exchange(now.fading, now.fading + seconds) < fadeOut;
}

bool Speaker::HasDevice() const {
    if (!library) return false;
    // If the device can't answer the query, this value stays and the device counts as connected.
    ALCint isConnected = 1;
    alcGetIntegerv(library->device->device, ALC_CONNECTED, 1, &isConnected);
    return isConnected;
}

// Headphones that are unplugged take the sound with them, and others are plugged in after the start. All voices continue
// on the device that is the default now.
void Speaker::LookForDevice(float seconds) {
    constexpr float longestPause = 30; // each try may write to the terminal
    if (next && next->IsDoneBefore({})) {
        const std::shared_ptr<Device> device = std::exchange(next, nullptr)->Get();
        // This try failed; the counting below continues with the longer pause.
        if (!device->context) return;
        // Sources and buffers belong to the old context, so they must be deleted while it is still
        // current.
        playing.clear();
        sounds.clear();
        // Keeps the old device open during the reset, so that the slow closing happens on the
        // other thread.
        std::shared_ptr<Device> old = library ? library->device : nullptr;
        library.reset(); // its end leaves no context, so it must come first
        Process::Get<ThreadPool>().Run([old = std::move(old)](const std::stop_token&) {}); // closes it
        library = std::make_unique<Library>(device);
        pause = 1;
    }
    // Counts only the time without a device and without a running search.
    lost = HasDevice() || next ? 0 : lost + seconds;
    if (lost < pause) return;
    lost = 0;
    // After a lost device, the tries come after pauses of 1, 2, 4, 8 and 16 seconds, and then
    // every 30.
    pause = std::min(2 * pause, longestPause);
    next = Prefetched<std::shared_ptr<Device>>::Start([] {
        // ALSA looks for the desktop's sound server only when it reads its settings, so it must read them again.
        snd_config_update_free_global();
        return std::make_shared<Device>();
    });
}

void Speaker::Play(const std::vector<std::shared_ptr<Voice>>& voices, float seconds) {
    LookForDevice(seconds);
    if (!library) return;
    std::erase_if(playing, [&](const auto& entry) {
        const auto& [voice, now] = entry;
        // The order matters: RingsOn mutes sources, so it may only be asked about voices that are
        // no longer in the list.
        return std::ranges::find(voices, voice) == voices.end() && !RingsOn(*voice, *now, seconds);
    });
    // Sources still playing share their sound, so its buffer outlives this entry.
    std::erase_if(sounds, [](const auto& entry) { return entry.second->clip.expired(); });
    for (const auto& voice : voices) {
        auto& now = playing[voice];
        if (!now) {
            // The lookup above has already added the entry. With 48 sources in use the size is now
            // 49, so the entry is removed again, and the voice gets another chance in the next
            // call.
            if (playing.size() > mostSources) {
                playing.erase(voice);
                continue;
            }
            now = std::make_unique<Playing>(*library);
            now->sound = Find(voice->clip);
            now->jumps = voice->jumps;
        }
        Follow(*voice, *now);
    }
}

}
