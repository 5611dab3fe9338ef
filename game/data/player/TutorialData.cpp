/*
 * Keeps what the player was taught in three places: the steps shown in a file, the first match in
 * the stored values, and the server's three flags in memory only. Reset clears the last two and
 * leaves the file, which ForgetShown deletes.
 */
#include "game/data/player/TutorialData.h"

#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "game/data/player/ProfileInfoServer.h"

#include <algorithm>

namespace {

std::filesystem::path File() {
    return Files::DataFolder() / "tutorial.txt";
}

}

TutorialData::TutorialData() {
    // Read before SaveTutorial is attached, so loading cannot set off a save. A missing file is
    // read as empty text.
    Json::Read(Files::Read(File()).value_or(""), Tutorial);
    Tutorial.OnSet.Add(this, &TutorialData::SaveTutorial);
}

bool TutorialData::IsNeedToSendTutorialAnalytics() const {
    // Without a stored answer it is still to be sent, until the first match is passed.
    return !IsTutorialPassed() && stored.Get("needSendTutorialAnalytics", true);
}

// The first match may have been played before the server could hear of it.
void TutorialData::SetValues(const ProfileInfoServer& profile) {
    if (profile.isTutorialPassed) SetTutorialPassed(true);
    if (profile.tutorialsPassed.empty()) {
        Log::Info("Tutorials passed is null or empty");
        // The three flags keep their values here. A list with entries sets all three, also back to
        // false.
        return;
    }
    const auto isPassed = [&](std::string_view name) {
        return std::ranges::find(profile.tutorialsPassed, name) != profile.tutorialsPassed.end();
    };
    IsAllFiveTutorialPassed = isPassed("allfive");
    IsDrawTutorialPassed = isPassed("draw");
    IsBlockTutorialPassed = isPassed("block");
    Log::Info("SetValues for tutorial data IsAllFiveTutorialPassed {}. IsDrawTutorialPassed {}. "
              "IsBlockTutorialPassed {}. ",
              IsAllFiveTutorialPassed, IsDrawTutorialPassed, IsBlockTutorialPassed);
}

void TutorialData::SaveTutorial() {
    if (!Files::Write(File(), Json::Write(Tutorial))) Log::Error("{} cannot be written", File().string());
}

void TutorialData::ForgetShown() {
    // Cleared directly and not through Set, so OnSet does not write the file again.
    Tutorial.complitedTutorial.clear();
    DeleteSave();
}

void TutorialData::DeleteSave() {
    std::error_code error; // there may be none
    std::filesystem::remove(File(), error);
}

void TutorialData::Reset() {
    stored.RemoveAll();
    stored.Save();
    IsAllFiveTutorialPassed = IsDrawTutorialPassed = IsBlockTutorialPassed = false;
}
