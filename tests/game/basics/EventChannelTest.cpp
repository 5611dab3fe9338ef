/*
 * Checks in which order an event channel calls its receivers and who is left out. Each Witness
 * adds a line to the shared list heard, which the fixture empties before a test and the tests
 * empty between their steps, so one comparison shows both who was called and when.
 */
#include "game/basics/events/EventChannel.h"
#include "engine/scene/SceneObject.h"
#include "game/basics/events/EventListener.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> heard;

using IntChannel = EventChannel<int>;

// Says its object's name and what it was told.
class Witness : public Component {
public:
    // Makes the witness unsubscribe its listener from inside the channel's own call, so the
    // receivers change while they are being called.
    Ref<IntChannel> left; // once it has heard something

    void Hear(std::string value) {
        heard.push_back(Object().name + " " + value);
        if (left) left->Unsubscribe(*Object().Get<IntChannel::Listener>());
    }
    void HearNumber(const int& value) { Hear(std::to_string(value)); }
};

template<class Listener>
Listener& Add(const char* name) {
    SceneObject& object = SceneObject::New(name);
    // WitnessOf dereferences what it finds on the listener's object, so the Witness has to be
    // there too.
    object.Add<Witness>();
    return object.Add<Listener>();
}

Witness& WitnessOf(const Component& listener) {
    return *listener.Object().Get<Witness>();
}

struct Channels : testing::Test {
    Channels() { heard.clear(); }
};

}

TEST_F(Channels, are_heard_by_the_latest_listener_first_and_by_code_last) {
    const auto channel = Make<IntChannel>("channel");
    IntChannel::Listener& first = Add<IntChannel::Listener>("first");
    IntChannel::Listener& second = Add<IntChannel::Listener>("second");
    for (IntChannel::Listener* listener : {&first, &second}) {
        listener->OnResponse.Add(&WitnessOf(*listener), &Witness::HearNumber);
        listener->Listen(channel.get());
        // Listen and both calls of Subscribe name the same listener, yet it is heard once below:
        // repeats add nothing.
        channel->Subscribe(*listener);
        channel->Subscribe(*listener);
    }
    Witness& code = SceneObject::New("code").Add<Witness>();
    Witness& later = SceneObject::New("later").Add<Witness>();
    // The repeat of code neither adds a call nor makes it the latest, or it would be heard before
    // later.
    for (Witness* witness : {&code, &later, &code}) channel->Subscribe(witness, &Witness::HearNumber);
    WitnessOf(second).left = channel.get();
    channel->param = 7;
    channel->Invoke();
    EXPECT_THAT(heard, ElementsAre("second 7", "first 7", "later 7", "code 7"));

    heard.clear();
    // The receivers drop out in different ways: an inactive object, a destroyed one, and an
    // Unsubscribe for code. Activating first again is enough to bring it back, without another
    // Listen.
    first.Object().SetActive(false);
    second.Object().DestroyNow();
    channel->Unsubscribe(&code, &Witness::HearNumber);
    later.Object().DestroyNow();
    channel->Invoke();
    EXPECT_THAT(heard, IsEmpty());
    first.Object().SetActive(true);
    channel->Subscribe(&code, &Witness::HearNumber);
    channel->Invoke();
    EXPECT_THAT(heard, ElementsAre("first 7", "code 7"));

    heard.clear();
    first.StopListen(channel.get());
    channel->Invoke();
    EXPECT_THAT(heard, ElementsAre("code 7"));
}

TEST_F(Channels, tell_their_name_to_who_is_open_or_active) {
    const auto closed = Make<AnalyticsEvent>("closed");
    closed->eventName = "AdClosed";
    AnalyticsEventListener& always = Add<AnalyticsEventListener>("always");
    EventListener& sometimes = Add<EventListener>("sometimes");
    for (AnalyticsEventListener* listener : {&always, static_cast<AnalyticsEventListener*>(&sometimes)}) {
        // Events and Response are filled before the object is switched off and on. After that the
        // first listener hears the event, while the EventListener stays silent until it is opened.
        listener->Events = {closed.get()};
        listener->Response.calls = {{&WitnessOf(*listener), ActionMethod("Hear", &Witness::Hear), {}}};
        listener->Object().SetActive(false);
        listener->Object().SetActive(true);
    }
    closed->Raise();
    EXPECT_THAT(heard, ElementsAre("always AdClosed"));

    heard.clear();
    EventListener::OpenListener(&sometimes);
    // Null opens nothing and leaves the listener before it open. An opened one hears events even
    // on an inactive object.
    EventListener::OpenListener(nullptr);
    sometimes.Object().SetActive(false);
    always.Object().SetActive(false);
    closed->Raise();
    EXPECT_THAT(heard, ElementsAre("sometimes AdClosed"));
    sometimes.Close();
    closed->Raise();
    EXPECT_EQ(heard.size(), 1);
}
