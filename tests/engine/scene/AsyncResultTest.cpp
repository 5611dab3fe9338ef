/*
 * Settles a result through one copy and listens through another, which shows that copies share one
 * state, that the first outcome stands, and that a handler hears it once, whether it was added
 * before or after the outcome.
 */
#include "engine/scene/AsyncResult.h"

#include <gtest/gtest.h>

namespace {

struct Asker : Host {
    std::string heard;
    void Hear(const AsyncResult<std::string>& result) {
        heard += result.IsCancelled() ? "cancelled" : result.Value();
        // Settling again from inside a handler must change nothing. If it told the handlers anew,
        // heard would hold more than one answer.
        result.Complete("again");
    }
};

}

TEST(AsyncResult, keeps_its_first_outcome_and_tells_it_once_to_each) {
    const AsyncResult<std::string> result;
    const AsyncResult<std::string> same = result;
    Asker early, removed, late;
    result.OnEnd().Add(&early, &Asker::Hear);
    result.OnEnd().Add(&removed, &Asker::Hear);
    result.OnEnd().Remove(&removed, &Asker::Hear);
    EXPECT_TRUE(same.IsPending());
    same.Complete("yes");
    same.Complete("no");
    same.Cancel();
    EXPECT_TRUE(result.IsDone() && !result.IsCancelled());
    EXPECT_EQ(early.heard, "yes");
    EXPECT_EQ(removed.heard, "");
    result.OnEnd().Add(&late, &Asker::Hear);
    EXPECT_EQ(late.heard, "yes");
}

TEST(AsyncResult, that_is_cancelled_has_an_empty_value) {
    const AsyncResult<std::string> result;
    Asker asker;
    result.OnEnd().Add(&asker, &Asker::Hear);
    result.Cancel();
    result.Complete("late");
    EXPECT_TRUE(result.IsCancelled());
    EXPECT_EQ(asker.heard, "cancelled");
    EXPECT_EQ(result.Value(), "");
}
