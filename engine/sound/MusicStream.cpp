/*
 * Streams a music file to an OpenAL source from a thread of its own. Run takes played buffers
 * back, refills them from the decoder, queues them and then sleeps in PlayAWhile until the next
 * look or a change. Stop and loop flags are atomic, while the pause flag is guarded by the mutex.
 * The thread ends when it is stopped, or when no buffer is left in the queue and no more can be
 * filled.
 */
#include "engine/sound/MusicStream.h"

#include "engine/sound/SoundFile.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <vector>

namespace {

constexpr int piecesAhead = 10;
constexpr int piecesPerSecond = 10;
// Must stay well below what is queued: ten pieces of a tenth of a second last one second, so there
// are about five looks before the sound runs dry.
constexpr std::chrono::milliseconds timeUntilNextLook{200};

// The file as pieces for the device. Looped, its beginning follows its last sample without a gap.
class Pieces {
public:
    Pieces(const std::filesystem::path& file, double start)
        : stream(file),
          values(static_cast<std::size_t>(stream.Rate() / piecesPerSecond * stream.Channels())) {
        if (start > 0) stream.GoTo(start);
    }

    // False at the end.
    bool Fill(ALuint buffer, bool isLooped) {
        std::size_t filled = stream.Read(values);
        while (isLooped && filled < values.size()) {
            stream.GoTo(0);
            const std::size_t more = stream.Read(std::span(values).subspan(filled));
            // A file that yields nothing even from its beginning would otherwise keep this loop
            // going forever.
            if (more == 0) break;
            filled += more;
        }
        // A short last piece still counts as filled; only the call after it returns false.
        if (filled == 0) return false;
        alBufferData(buffer, stream.Channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, values.data(),
                     static_cast<ALsizei>(filled * sizeof(std::int16_t)), stream.Rate());
        return true;
    }

private:
    SoundFile::Stream stream;
    std::vector<std::int16_t> values;
};

// The device's buffers on their way round: filled, played, and filled again.
class Buffers {
public:
    explicit Buffers(ALuint source) : source(source) {
        alGenBuffers(piecesAhead, all.data());
        empty.assign(all.begin(), all.end());
    }
    ~Buffers() {
        // OpenAL does not delete buffers that a source still uses, so the source is stopped and
        // detached first.
        alSourceStop(source);
        alSourcei(source, AL_BUFFER, 0);
        alDeleteBuffers(piecesAhead, all.data());
    }

    void TakeBackPlayed() {
        ALint played = 0;
        alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
        for (; played > 0; --played) alSourceUnqueueBuffers(source, 1, &empty.emplace_back());
    }
    bool HasEmpty() const { return !empty.empty(); }
    bool AreAllEmpty() const { return empty.size() == all.size(); }
    bool FillOne(Pieces& pieces, bool isLooped) {
        if (!pieces.Fill(empty.back(), isLooped)) return false;
        alSourceQueueBuffers(source, 1, &empty.back());
        empty.pop_back();
        return true;
    }

private:
    ALuint source;
    std::array<ALuint, piecesAhead> all{};
    std::vector<ALuint> empty;
};

}

MusicStream::MusicStream(const std::filesystem::path& file, double start, ALuint source, bool isLooped)
    : source(source),
      isLooped(isLooped),
      thread([this, file, start] { Run(file, start); }) {}

MusicStream::~MusicStream() {
    {
        // Set under the lock, so it cannot fall between the check in PlayAWhile and its wait,
        // where the wake-up would be lost.
        const std::lock_guard lock(mutex);
        isStopped = true;
    }
    change.notify_one();
    thread.join();
}

void MusicStream::SetPaused(bool isNow) {
    {
        const std::lock_guard lock(mutex);
        isPaused = isNow;
        if (isPaused) alSourcePause(source);
    }
    change.notify_one();
}

void MusicStream::Run(const std::filesystem::path& file, double start) {
    Pieces pieces(file, start);
    Buffers buffers(source);
    while (!isStopped) {
        buffers.TakeBackPlayed();
        while (!isStopped && buffers.HasEmpty()) {
            if (!buffers.FillOne(pieces, isLooped)) break;
        }
        // At the end of the file this stays false until the queued pieces have been played, so the
        // music is not cut short.
        if (buffers.AreAllEmpty()) break;
        PlayAWhile();
    }
    hasEnded = true;
}

// The device stops by itself when it has run out of pieces.
void MusicStream::PlayAWhile() {
    std::unique_lock lock(mutex);
    if (isStopped) return;
    ALint state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    // Also starts the source again if it ran dry before new pieces came.
    if (!isPaused && state != AL_PLAYING) alSourcePlay(source);
    change.wait_for(lock, timeUntilNextLook);
}
