/*
 * Checks how long sounds play, by counting frames until a source falls silent. The tests of the
 * fixture run twice, with speakers open on a null device and with none, and expect the same
 * numbers from both, so a game's timing does not hang on its hardware. Their clips are generated
 * into a temporary folder that serves as the resource folder. Two more tests cover files that
 * cannot be loaded and a device that fails while sounds play.
 */
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Speakers.h"
#include "engine/store/Files.h"
#include "tests/LogLines.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <string>
#include <thread>
#include <unistd.h>

namespace {

// Writes the lowest byte first, as WAV files want it: 8000 in four bytes becomes 40 1F 00 00 in
// hexadecimal.
void Append(std::string& bytes, std::uint32_t number, int size) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(number >> (8 * i));
}

// A quiet buzz of 8000 samples a second.
std::string Wav(double seconds) {
    std::string data;
    // A ramp from 0 to 390 every 40 samples, 200 times a second. Half a second makes 4000 samples,
    // or 8000 bytes.
    for (int i = 0; i < seconds * 8000; ++i) Append(data, i % 40 * 10, 2);
    std::string bytes = "RIFF";
    // The size leaves out these first 8 bytes of a head of 44, hence 36 and the data.
    Append(bytes, static_cast<std::uint32_t>(36 + data.size()), 4);
    bytes += "WAVEfmt ";
    // From here on: the length of the format block, plain PCM, one channel, samples a second,
    // bytes a second, bytes a sample and bits a sample.
    Append(bytes, 16, 4);
    Append(bytes, 1, 2);
    Append(bytes, 1, 2);
    Append(bytes, 8000, 4);
    Append(bytes, 16000, 4);
    Append(bytes, 2, 2);
    Append(bytes, 16, 2);
    bytes += "data";
    Append(bytes, static_cast<std::uint32_t>(data.size()), 4);
    return bytes + data;
}

// With a device that plays to nobody, and without one.
class SoundSourceTest : public testing::TestWithParam<bool> {
protected:
    SoundSourceTest() {
        Clock::UseSteps();
        Files::SetResourceFolder(folder);
        Files::Write(folder / "sounds/half.wav", Wav(0.5));
        Files::Write(folder / "sounds/long.wav", Wav(2));
        // OpenAL Soft reads this when it looks for a device, so it has to be set before the
        // speakers open.
        setenv("ALSOFT_DRIVERS", "null", 1);
        if (GetParam()) EXPECT_TRUE(Speakers::Open());
    }
    ~SoundSourceTest() override {
        // Called without a device too, so closing speakers that were never opened must do no harm.
        Speakers::Close();
        std::filesystem::remove_all(folder);
    }

    // How many more frames of a tenth of a second it plays.
    int FramesLeft() {
        int frames = 0;
        // The limit turns a sound that never ends into a wrong count instead of a test that hangs.
        for (; source.IsPlaying() && frames < 100; ++frames) Frames::Run(0.1);
        return frames;
    }

    // The process id keeps test runs at the same time out of each other's folders.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("pipwright-sounds-" + std::to_string(getpid()));
    SoundSource& source = SceneObject::New("source").Add<SoundSource>();
};

}

TEST_P(SoundSourceTest, plays_as_long_as_its_clip_lasts) {
    source.Play();
    EXPECT_FALSE(source.IsPlaying());

    source.SetClip(Sound::Load("half"));
    EXPECT_FLOAT_EQ(source.Clip()->Length(), 0.5f);
    source.Play();
    EXPECT_EQ(FramesLeft(), 5);

    source.SetPitch(0.5f);
    source.Play();
    Frames::Run(0.4);
    source.SetPitch(1);
    // At half pitch, 0.4 seconds used up only 0.2 of the clip. The remaining 0.3 take three frames
    // at full pitch.
    EXPECT_EQ(FramesLeft(), 3);
}

TEST_P(SoundSourceTest, a_loop_switched_off_ends_with_its_present_round) {
    source.SetClip(Sound::Load("half"));
    source.SetLooped(true);
    source.Play();
    for (int i = 0; i < 12; ++i) Frames::Run(0.1);
    EXPECT_TRUE(source.IsPlaying());
    source.SetLooped(false);
    // After 1.2 seconds the third round of 0.5 is 0.2 in, which leaves 0.3.
    EXPECT_EQ(FramesLeft(), 3);
}

TEST_P(SoundSourceTest, goes_on_after_a_pause) {
    source.SetClip(Sound::Load("half"));
    source.Play();
    Frames::Run(0.2);
    source.Pause();
    EXPECT_FALSE(source.IsPlaying());
    // Time that passes during the pause must not count: 0.3 of the clip are left however long it
    // lasts.
    Frames::Run(5);
    source.Play();
    EXPECT_EQ(FramesLeft(), 3);

    source.Pause(); // with nothing to pause
    source.PlayOver(Sound::Load("half"));
    // The idle pause must not hold back a sound started after it.
    EXPECT_EQ(FramesLeft(), 5);
}

TEST_P(SoundSourceTest, another_sound_is_laid_over_without_ending_the_clip) {
    source.SetClip(Sound::Load("long"));
    source.Play();
    Frames::Run(1.8);
    source.PlayOver(Sound::Load("half"));
    // The clip has only 0.2 seconds left and the sound over it 0.5, so the source counts as
    // playing until the longer one ends.
    EXPECT_EQ(FramesLeft(), 5);

    source.PlayOver(Sound::Load("half"));
    source.Stop();
    EXPECT_FALSE(source.IsPlaying());
}

TEST_P(SoundSourceTest, is_silent_while_its_object_is_inactive) {
    source.SetClip(Sound::Load("long"));
    source.Play();
    source.Object().SetActive(false);
    // Neither this call nor the one before the object became inactive is made up for when it is
    // active again.
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
    source.Object().SetActive(true);
    EXPECT_FALSE(source.IsPlaying());
}

INSTANTIATE_TEST_SUITE_P(Devices, SoundSourceTest, testing::Bool(),
                         [](const auto& test) { return test.param ? "with_a_device" : "without_a_device"; });

TEST(Sound, a_missing_or_broken_one_is_a_moment_of_silence) {
    const auto folder =
        std::filesystem::temp_directory_path() / ("pipwright-broken-" + std::to_string(getpid()));
    Files::SetResourceFolder(folder);
    Files::Write(folder / "sounds/broken.ogg", "OggS and then nothing of the kind");
    for (const char* path : {"missing", "broken"}) {
        const LogLines log;
        const Ref<Sound> sound = Sound::Load(path);
        // Loading again gives the same sound, and the single log line below shows that the failure
        // is not reported twice.
        EXPECT_EQ(Sound::Load(path), sound);
        EXPECT_GT(sound->Length(), 0);
        EXPECT_LT(sound->Length(), 0.5f);
        EXPECT_EQ(log.lines.size(), 1) << path;
    }
    std::filesystem::remove_all(folder);
}

// The device writes what it plays into a file, and is gone once that does not work.
TEST(Speakers, what_plays_goes_on_when_another_device_takes_over) {
    namespace fs = std::filesystem;
    const fs::path folder = fs::temp_directory_path() / ("pipwright-speakers-" + std::to_string(getpid()));
    const fs::path heard = folder / "heard.wav";
    Files::Write(folder / "settings", "drivers = wave\n[wave]\nfile = " + heard.string() + "\n");
    setenv("ALSOFT_CONF", (folder / "settings").c_str(), 1);
    const auto isHeard = [&] {
        // Skips the head of the file, whose bytes are not zero even when nothing plays. A byte
        // other than zero after it means real sound, and a missing file counts as not heard.
        constexpr std::size_t longestHead = 200;
        const std::string bytes = Files::Read(heard).value_or("");
        return bytes.size() > longestHead && bytes.find_first_not_of('\0', longestHead) != bytes.npos;
    };
    for (const char* clip : {"timer-tick", "music/hawaii"}) {
        // Opening /dev/full works but each write to it fails, so the device is lost only after it
        // was opened.
        fs::create_symlink("/dev/full", heard);
        SoundSource& source = SceneObject::New("source").Add<SoundSource>();
        source.SetClip(Sound::Load(clip));
        source.SetLooped(true);
        source.Play(); // before there is a device
        Frames::Run(5);
        ASSERT_TRUE(Speakers::Open());
        // With the link gone, the next device to open makes a real file here. Doing this before
        // Open would leave nothing to fail.
        fs::remove(heard);
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (!isHeard() && std::chrono::steady_clock::now() < end) {
            Frames::Run(0.1);
            // The device plays in real time beside the frames, so it needs real time to write.
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        EXPECT_TRUE(isHeard()) << clip;
        Speakers::Close();
        source.Object().DestroyNow();
        // The path must be free again, or the link for the next clip could not be made.
        fs::remove(heard);
    }
    fs::remove_all(folder);
}
