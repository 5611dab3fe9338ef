/*
 * Plays effects, room music and repeated sounds through SoundManager and judges them by the state
 * of the sound sources in the Sounds template. The fixture creates that template after the classes
 * and the data service, and keeps the Music source, whose clip, volume and mute flag the music
 * tests read. Fades and conditions move on only with frames, so a request is followed by Run
 * before its outcome is checked. The last test needs no manager: it feeds pointer events to a
 * button behaviour and counts its sounds.
 */
#include "game/ui/sound/SoundManager.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "game/basics/events/EventListener.h"
#include "game/basics/events/EventWrapper.h"
#include "game/core/AllClasses.h"
#include "game/data/DataService.h"
#include "game/data/SettingsData.h"
#include "game/services/Services.h"
#include "game/ui/sound/UIPlaySoundBehavior.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

constexpr float full = 0.5f; // how loud the music is by itself

// A player's turn, with little time left.
class Turn : public Component {
public:
    // PlayLooped gets a pointer to this field together with its owner: the sound goes on while it
    // is true and ends soon after it turns false.
    bool isLate = true;
};

struct SoundManagerTest : testing::Test {
    DataFolder folder;
    SceneObject* sounds;
    SoundSource* music;

    SoundManagerTest() {
        AddAllClasses();
        Log::SetConsole(false);
        Services::Add<IDataService>(Make<DataService>());
        sounds = &Template::Load("Sounds")->Create();
        music = sounds->Find("Music")->Get<SoundSource>().Get();
        Run(0.1f);
    }
    ~SoundManagerTest() override { Services::Clear(); }

    static void Run(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) Frames::Run(0.02);
    }
    static SoundManager& Manager() { return *SoundManager::I; }
    std::string Track() const { return music->Clip() ? music->Clip()->ResourcePath() : ""; }
    // Of the sources for repeated effects.
    int Heard() const {
        // Filtering by name leaves out Music and Effects, which are sources under the same object.
        const auto sources = sounds->GetAllDown<SoundSource>();
        return static_cast<int>(std::ranges::count_if(sources, [](const Ref<SoundSource>& source) {
            return source->Object().name.starts_with("audio_source") && source->IsPlaying();
        }));
    }
};

}

TEST_F(SoundManagerTest, every_effect_and_every_room_can_be_heard) {
    const LogLines log;
    const Ref<SoundSource> effects = sounds->Find("Effects")->Get<SoundSource>();
    for (int type = 0; type <= static_cast<int>(SoundEffectType::SpinwheelSixSidesStartRot); ++type) {
        // Without this, a sound still playing from the previous type would let a type without a
        // sound pass.
        effects->Stop();
        Manager().PlayOneShot(static_cast<SoundEffectType>(type));
        EXPECT_TRUE(effects->IsPlaying()) << type;
    }
    std::set<std::string> tracks;
    for (int room = 0; room <= static_cast<int>(SceneType::ArabianNight); ++room) {
        Manager().SetMusic(static_cast<SceneType>(room), true);
        Run(1);
        // The set holds each path once, so rooms that share a track add nothing to the 15 expected
        // below.
        tracks.insert(Track());
    }
    EXPECT_EQ(tracks.size(), 15u);
    // Covers both loops: a single line logged for any effect or room fails the test.
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST_F(SoundManagerTest, the_newest_room_asked_for_is_heard_in_the_end) {
    Manager().SetMusic(SceneType::Hawaii);
    // A quarter of a second in, the volume is still rising between 0 and 0.5; after 0.75 s it must
    // be exactly full.
    Run(0.25f);
    EXPECT_GT(music->Volume(), 0);
    EXPECT_LT(music->Volume(), full);
    Run(0.5f);
    EXPECT_EQ(music->Volume(), full);

    Manager().SetMusic(SceneType::Regalis);
    Run(0.2f);
    // Comes 0.2 s into the change to Regalis and must replace it, so that Regalis is not what
    // remains at the end.
    Manager().SetMusic(SceneType::TheVault);
    Run(0.2f);
    EXPECT_EQ(Track(), "music/hawaii"); // still on its way out
    Run(1);
    EXPECT_EQ(Track(), "music/the-vault");
    EXPECT_EQ(music->Volume(), full);

    Manager().StopMusic();
    Run(0.2f);
    // Only 0.2 s into the stop, so the request must turn the fade round; 0.6 s later the volume is
    // full again.
    Manager().SetMusic(SceneType::TheVault); // goes on where it was
    Run(0.6f);
    EXPECT_EQ(music->Volume(), full);
    Manager().StopMusic();
    Run(0.6f);
    // The source has to be stopped at the end of the fade, not just turned down to 0.
    EXPECT_FALSE(music->IsPlaying());
}

TEST_F(SoundManagerTest, music_makes_way_for_a_victory_but_does_not_come_back_once_it_was_stopped) {
    Manager().SetMusic(SceneType::Hawaii);
    Run(1);
    // An ordinary effect must leave the music alone; only then does the silence after VictoryUi
    // mean something.
    Manager().PlayOneShot(SoundEffectType::ButtonClick);
    Run(0.4f);
    EXPECT_EQ(music->Volume(), full);
    Manager().PlayOneShot(SoundEffectType::VictoryUi);
    Run(0.4f);
    EXPECT_EQ(music->Volume(), 0);
    // Now 2.4 s have passed since the victory sound began, and the music must be back at full
    // volume.
    Run(2);
    EXPECT_EQ(music->Volume(), full);

    Manager().PlayOneShot(SoundEffectType::VictoryUi);
    Run(1.5f);
    // The music is held down by the victory sound at this point. Stopping it must also call off
    // its return: the check comes 3 s after the sound began, later than the 2.4 s by which it was
    // back above.
    Manager().StopMusic();
    Run(1.5f);
    EXPECT_EQ(music->Volume(), 0);
    EXPECT_FALSE(music->IsPlaying());
}

TEST_F(SoundManagerTest, a_repeated_effect_ends_with_its_condition_and_with_its_owner) {
    Turn& first = SceneObject::New("first").Add<Turn>();
    Turn& second = SceneObject::New("second").Add<Turn>();
    Manager().PlayLooped(SoundEffectType::TimerTick, &first, &Turn::isLate);
    Manager().PlayLooped(SoundEffectType::SpinwheelRotating, &second, &Turn::isLate);
    Run(5);
    EXPECT_EQ(Heard(), 2);
    first.isLate = false;
    Run(0.1f);
    EXPECT_EQ(Heard(), 1);
    // The condition of this one is still true, so only the loss of its owner can end the sound.
    second.Object().Destroy();
    Run(0.1f);
    EXPECT_EQ(Heard(), 0);
}

TEST_F(SoundManagerTest, when_too_much_is_repeated_the_oldest_gives_way_and_its_end_silences_nobody_else) {
    std::vector<Turn*> turns;
    // Nine sounds are asked for but eight can be heard, so the ninth takes the place of the first.
    for (int i = 0; i < 9; ++i) {
        turns.push_back(&SceneObject::New("turn").Add<Turn>());
        Manager().PlayLooped(SoundEffectType::TimerTick, turns.back(), &Turn::isLate);
    }
    EXPECT_EQ(Heard(), 8);
    // The first turn has already lost its place. The end of its condition must not stop the sound
    // that took over, so the count stays at 8.
    turns.front()->isLate = false;
    Run(0.1f);
    EXPECT_EQ(Heard(), 8);
    // The ninth turn does own a sound, so its end brings the count down to 7.
    turns.back()->isLate = false;
    Run(0.1f);
    EXPECT_EQ(Heard(), 7);
}

TEST_F(SoundManagerTest, is_silent_as_chosen_and_during_adverts) {
    GeneralData& options = Services::Get<IDataService>()->Settings().General;
    const Ref<SoundSource> effects = sounds->Find("Effects")->Get<SoundSource>();
    // The music comes first in the pair and the effects second.
    const auto areMuted = [&] { return std::pair(music->IsMuted(), effects->IsMuted()); };
    options.SetMusicOn(false);
    EXPECT_EQ(areMuted(), std::pair(true, false));
    EventWrapper::Load("events/AdServiceStarted")->Raise();
    EXPECT_EQ(areMuted(), std::pair(true, true));
    Turn& turn = SceneObject::New("turn").Add<Turn>();
    // Started during the advert, so the sound must begin muted, though it was not there when the
    // event was raised.
    Manager().PlayLooped(SoundEffectType::TimerTick, &turn, &Turn::isLate);
    const Ref<SoundSource> tick = sounds->Find("audio_source_0")->Get<SoundSource>();
    EXPECT_TRUE(tick->IsMuted());
    EventWrapper::Load("events/AdServiceFinished")->Raise();
    // The end of the advert goes back to the player's choice: the effects return, while the music
    // stays off.
    EXPECT_EQ(areMuted(), std::pair(true, false));
    EXPECT_FALSE(tick->IsMuted());
}

TEST(UIPlaySoundBehavior, sounds_when_a_press_counts) {
    struct Click : UIPlaySoundBehavior {
        int heard = 0;
        void PlaySound() override { ++heard; }
    };
    Click& click = SceneObject::New("button").Add<Click>();
    const PointerEvent event;
    PointerEvent drag;
    drag.isDrag = true;

    click.PointerEnter(event); // without a press
    EXPECT_EQ(click.heard, 0);
    click.PointerDown(event);
    click.PointerUp(event);
    EXPECT_EQ(click.heard, 1);

    click.PointerDown(event);
    click.PointerExit(event);
    click.PointerEnter(event); // strayed, and came back
    // Entering while still pressed counts as a sound of its own, and the release after it as
    // another, hence 2 and then 3.
    EXPECT_EQ(click.heard, 2);
    click.PointerUp(event);
    EXPECT_EQ(click.heard, 3);

    click.PointerDown(event);
    click.PointerUp(drag); // the list under it moves
    click.PointerDown(event);
    click.PointerExit(event);
    click.PointerUp(event); // let go beside it
    // Neither a release that ends a drag nor one outside the button adds to the count.
    EXPECT_EQ(click.heard, 3);
}
