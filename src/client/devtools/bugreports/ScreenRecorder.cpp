/*
 * Records the screen for up to ten seconds and saves it as a GIF. While recording, LateFrame
 * counts the time, keeps a reduced screenshot about every quarter second and stops at the limit.
 * StopRecording then hands the pictures to a worker thread, which encodes and writes them.
 * RecordingPath stays empty from that moment until the path is posted back to the main thread.
 */
#include "client/devtools/bugreports/ScreenRecorder.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/core/Process.h"
#include "base/core/ThreadPool.h"
#include "base/engine/Application.h"
#include "base/engine/Screenshot.h"
#include "base/engine/World.h"
#include "client/devtools/bugreports/GifWriter.h"

#include <algorithm>
#include <array>

namespace tolvex {

DESCRIBE(ScreenRecorder, Component) {}

namespace {

constexpr float LongestRecording = 10;
constexpr float SecondsBetweenPictures = 0.25F; // each screenshot takes as long as a frame
constexpr int Width = 1024;                     // texts are readable

// Process-wide state. The writer has a single thread, so recordings are encoded one after another.
struct Film {
    Ref<ScreenRecorder> recorder;
    std::filesystem::path newest;
    ThreadPool writer{1};
};

// Takes the lowest number without a file: if 0 and 2 exist, it returns Recording_1.gif.
std::filesystem::path NextFile() {
    const auto folder = Application::Get().dataFolder / "recordings";
    Files::MakePrivateFolder(folder);
    for (int n = 0;; ++n)
        if (auto file = folder / ("Recording_" + std::to_string(n) + ".gif"); !std::filesystem::exists(file))
            return file;
}

}

// Each target pixel is the average of the source pixels it covers. From 1920 to 1024 columns,
// column 0 covers source column 0 and column 1 covers 1 and 2. When enlarging, the range could be
// empty, so it is widened to one pixel, which also avoids a division by zero.
Pixels Shrunk(const Pixels& picture, int width, int height) {
    Pixels small(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int left = x * picture.width / width;
            const int top = y * picture.height / height;
            const int right = std::max((x + 1) * picture.width / width, left + 1);
            const int bottom = std::max((y + 1) * picture.height / height, top + 1);
            std::array<int, 4> sum{};
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u)
                    for (std::size_t part = 0; part < 4; ++part)
                        sum[part] += picture.At(u, v)[part];
            for (std::size_t part = 0; part < 4; ++part)
                small.At(x, y)[part] = static_cast<std::uint8_t>(sum[part] / ((right - left) * (bottom - top)));
        }
    return small;
}

ScreenRecorder& ScreenRecorder::Instance() {
    Ref<ScreenRecorder>& recorder = Process::Get<Film>().recorder;
    if (!recorder) {
        SceneObject* const object = SceneObject::Make("ScreenShotTaker");
        object->KeepAcrossScenes();
        recorder = object->AddComponent<ScreenRecorder>();
    }
    return *recorder;
}

std::filesystem::path ScreenRecorder::RecordingPath() {
    return Process::Get<Film>().newest;
}

void ScreenRecorder::StartRecording() {
    if (isRecording || !Screenshot::Get().take) return;
    isRecording = true;
    // With nextFrame at 0, the next LateFrame takes the first picture at once.
    nextFrame = stopRecordingTimer = 0;
    Log::i("started recording");
}

void ScreenRecorder::LateFrame() {
    if (!isRecording) return;
    const float passed = World::Current().GetTime().RealDelta();
    stopRecordingTimer += passed;
    nextFrame -= passed;
    if (nextFrame <= 0) {
        // The full interval starts again after each picture, so a slow frame isn't followed by a
        // burst. A recording holds at most 41 pictures.
        nextFrame = SecondsBetweenPictures;
        // A screenshot of 1920 by 1080 is kept as 1024 by 576, which limits the memory used until
        // the GIF is written.
        const Pixels picture = Screenshot::Get().take();
        // All frames have the height of the first, even if the window's size changes.
        const int height =
            myScreenshots.empty() ? std::max(Width * picture.height / picture.width, 1) : myScreenshots.front().height;
        myScreenshots.push_back(Shrunk(picture, Width, height));
    }
    if (stopRecordingTimer >= LongestRecording) StopRecording();
}

void ScreenRecorder::StopRecording() {
    // Makes a second stop harmless, for example after the time limit has already ended the
    // recording.
    if (!std::exchange(isRecording, false)) return;
    Log::i("Stopped recording");
    Film& film = Process::Get<Film>();
    // Otherwise RecordingPath would return the previous recording while this one is being written.
    film.newest.clear();
    // Taking the pictures out leaves the list empty, so the next recording works out its height
    // anew.
    film.writer.Run([pictures = std::exchange(myScreenshots, {}), file = NextFile()](const std::stop_token&) {
        Files::Write(file, WriteGif(pictures, static_cast<int>(SecondsBetweenPictures * 100)));
        // Posted after the write and set on the main thread, so the worker never touches newest
        // itself.
        MainThread::Post([file] { Process::Get<Film>().newest = file; });
    });
}

}
