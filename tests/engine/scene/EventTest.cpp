/*
 * Raises one shared event and compares the letters its listeners leave in a common string. The
 * order of the letters shows who was called and when, also if a handler removes others, ends them,
 * raises the event again or throws. The event outlives each test, but handlers go with their
 * listener, so listeners local to a test don't reach into the next.
 */
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "tests/Allocations.h"

#include <functional>
#include <gtest/gtest.h>
#include <stdexcept>

namespace {

Event<int> onScore;
std::string heard;

struct Listener : Host {
    explicit Listener(char name) : name(name) {}
    void Hear(int score) {
        heard += name;
        // The letter is written before the deed, so what a deed sets off stands behind it in the
        // string.
        if (deed) deed(*this, score);
    }
    void HearToo(int) { heard += static_cast<char>(std::toupper(name)); }

    char name;
    std::function<void(Listener&, int)> deed;
};

// What is heard when the event is raised now.
std::string Raise() {
    heard.clear();
    onScore.Raise(5);
    return heard;
}

}

TEST(Event, reaches_its_handlers_in_the_order_in_which_they_were_added) {
    Listener a('a'), b('b');
    onScore.Add(&b, &Listener::Hear);
    onScore.Add(&a, &Listener::Hear);
    onScore.Add(&b, &Listener::Hear);
    onScore.Add(&b, &Listener::HearToo);
    EXPECT_EQ(Raise(), "babB");
    // The same handler may be added twice, and Remove takes away one, the earliest: "babB" becomes
    // "abB", then "aB". The third call finds none left and does nothing.
    onScore.Remove(&b, &Listener::Hear);
    EXPECT_EQ(Raise(), "abB");
    onScore.Remove(&b, &Listener::Hear);
    onScore.Remove(&b, &Listener::Hear);
    EXPECT_EQ(Raise(), "aB");
}

TEST(Event, goes_to_those_who_listened_when_it_was_raised) {
    Listener a('a'), b('b'), c('c');
    onScore.Add(&a, &Listener::Hear);
    onScore.Add(&b, &Listener::Hear);
    // Changes made while the event is being raised count from the next time on. Therefore b is
    // still heard in the first round although it was just removed, and c only in the second.
    a.deed = [&](Listener& it, int) {
        onScore.Remove(&it, &Listener::Hear);
        onScore.Remove(&b, &Listener::Hear);
        onScore.Add(&c, &Listener::Hear);
    };
    EXPECT_EQ(Raise(), "ab");
    EXPECT_EQ(Raise(), "c");
}

TEST(Event, is_not_heard_by_those_who_have_ended) {
    Listener a('a'), c('c');
    Own<Listener> b = Make<Listener>('b');
    onScore.Add(&a, &Listener::Hear);
    onScore.Add(b.get(), &Listener::Hear);
    onScore.Add(&c, &Listener::Hear);
    // Unlike a removed listener, one that has ended is skipped at once, even by the round that is
    // under way.
    a.deed = [&](Listener&, int) { b = nullptr; };
    EXPECT_EQ(Raise(), "ac");
    EXPECT_EQ(Raise(), "ac");
}

TEST(Event, is_heard_for_now_until_the_listener_is_switched_off_or_stops) {
    struct Seat : Component {
        // Runs each time the seat is switched on, so the handler is added anew. The one from
        // before must be gone by then, or the seat would be heard twice.
        void Enabled() override { onScore.AddForNow(this, &Seat::Hear); }
        void Hear(int) { heard += 's'; }
    };
    Seat& seat = SceneObject::New("seat").Add<Seat>();
    EXPECT_EQ(Raise(), "s");
    seat.Object().SetActive(false);
    EXPECT_EQ(Raise(), "");
    seat.Object().SetActive(true);
    EXPECT_EQ(Raise(), "s");
    onScore.Remove(&seat, &Seat::Hear);
    EXPECT_EQ(Raise(), "") << "not the one of the first time";

    Listener a('a'), b('b');
    onScore.Add(&a, &Listener::Hear);
    onScore.AddForNow(&b, &Listener::Hear);
    onScore.Add(&b, &Listener::HearToo);
    // Drops what b added for now, with effect on the round under way, while its handler added for
    // good still answers with the capital B.
    a.deed = [&](Listener&, int) { b.StopListening(); };
    EXPECT_EQ(Raise(), "aB");
}

TEST(Event, raised_by_a_handler_runs_inside_it) {
    Listener a('a'), b('b');
    onScore.Add(&a, &Listener::Hear);
    onScore.Add(&b, &Listener::Hear);
    // The scores go 5, 4, 3, and a is called for each before any b. The innermost round then
    // finishes first, which gives three a's followed by three b's.
    a.deed = [](Listener&, int score) {
        if (score > 3) onScore.Raise(score - 1);
    };
    EXPECT_EQ(Raise(), "aaabbb");
}

TEST(Event, may_end_the_one_that_raises_it) {
    struct Window : Host {
        Event<> OnClosed;
        std::string note = "open";
        void Close() {
            OnClosed.Raise();
            note = "closed"; // its memory stays until the frame is over
        }
    };
    struct Shelf : Host {
        Own<Window> window = Make<Window>();
        void TakeAway() { window = nullptr; }
    } shelf;
    const Ref<Window> window = shelf.window.get();
    window->OnClosed.Add(&shelf, &Shelf::TakeAway);
    window->Close();
    // The reference is empty as soon as the owner lets go, although the memory is still there for
    // the rest of Close.
    EXPECT_FALSE(window);
    Host::FreeReleased();
}

TEST(Event, gives_an_error_to_who_raised_it_and_skips_the_rest) {
    Listener a('a'), b('b');
    onScore.Add(&a, &Listener::Hear);
    onScore.Add(&b, &Listener::Hear);
    a.deed = [](Listener&, int) { throw std::runtime_error("no"); };
    // Raise doesn't return here, so what was heard up to the error is read from the string itself.
    EXPECT_THROW(Raise(), std::runtime_error);
    EXPECT_EQ(heard, "a");
}

TEST(Event, allocates_nothing_when_it_is_raised) {
    Listener a('a');
    onScore.Add(&a, &Listener::Hear);
    // Room is made beforehand, so that adding the letter can't be counted as an allocation of the
    // event.
    heard.reserve(10);
    const Allocations allocations;
    onScore.Raise(1);
    EXPECT_EQ(allocations.SinceThen(), 0);
}
