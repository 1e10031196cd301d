/*
 * Checks when queued events become a box, how a box is sent again after a failure, and what stays
 * on disk. A sent event waits as a file under messages until it is boxed; a box without a good
 * answer stays under boxes and follows a later success. The collector counts the start's own box
 * too, so after Boot the first box a test posts is the second one. Game->Play lets time pass, in
 * milliseconds.
 */
#include "engine/files/WriteFile.h"
#include "sdk/events/Transaction.h"
#include "tests/sdk/analytics/Analytics.h"

namespace Talvera {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using enum AnalyticsStatusNetwork;

class Upload : public Analytics {
protected:
    /// When each box was made, and of how many events, if events are sent at these times.
    std::vector<std::pair<int, int>> BoxesFor(const std::function<bool(int now)>& sendsAt) {
        Boot();
        Game->Play(1000);  // the start's idle timer would box early
        std::vector<std::pair<int, int>> boxes;
        for (int now = 0, queued = 0; now <= 7000; now += 20, Game->Play(20)) {
            // Looked up before this step's event is sent, so that event isn't counted into the box
            // just made. Boxes are noticed in steps of 20 ms, hence 540 for half a second and 5040
            // for five.
            if (queued > 0 && Game->Files("messages").empty())
                boxes.emplace_back(now, std::exchange(queued, 0));
            if (sendsAt(now)) Game->Send(), ++queued;
        }
        return boxes;
    }

    /// Returns the id of the one event in the box.
    std::string Post() {
        const std::string id = Game->Send();
        OstrelAnalyticsService::Service().Flush();
        return id;
    }

    // Counts arrivals, also those left without an answer, so a test can go on while a request is
    // under way.
    void WaitForBoxes(std::size_t count) {
        Game->WaitUntil([&] { return Collector.Boxes().size() >= count; });
    }
};

TEST_F(Upload, FollowsHalfASecondOfSilence) {
    EXPECT_THAT(BoxesFor([](int now) { return now == 0; }), ElementsAre(Pair(540, 1)));
}

TEST_F(Upload, FollowsFiveSecondsAfterTheFirstEventOfAStream) {
    // Events at 0, 400 and so on to 4800 make 13 in the first box. Those at 5200, 5600 and 6000
    // make the second, which follows 540 ms after the last of them.
    EXPECT_THAT(BoxesFor([](int now) { return now % 400 == 0 && now <= 6000; }),
                ElementsAre(Pair(5040, 13), Pair(6540, 3)));
}

TEST_F(Upload, DoesNotWaitWithTheThousandthEventAPurchaseOrAPause) {
    AnalyticsService& service = Boot();
    // The trigger supplies the last event itself: 999 and one more, 3 and the purchase, 1 and the
    // event that a pause brings.
    const std::pair<int, std::function<void()>> cases[] = {
        {999, [&] { Game->Send(); }},
        {3, [&] { service.Send(Events::Transaction()); }},
        {1, [&] { Game->Loop.SetPaused(true); }},
    };
    for (const auto& [before, trigger] : cases) {
        for (int count = 0; count < before; ++count)
            Game->Send();
        EXPECT_EQ(Game->Files("messages").size(), before);
        trigger();
        ASSERT_THAT(Game->Files("messages"), IsEmpty());
        Game->Deliver();
        EXPECT_EQ(Collector.Boxes().back().Events.size(), before + 1);
    }
}

TEST_F(Upload, OfAnEditorIsMarked) {
    Boot();
    EXPECT_FALSE(Collector.Boxes().back().Headers.Contains("X-Talvera-Collector"));
    Restart();
    Game->Settings.CollectorMode = AnalyticsCollectorMode::Pink;
    Boot();
    EXPECT_EQ(Collector.Boxes().back().Headers.TryGet("X-Talvera-Collector"), "pink");
}

TEST_F(Upload, ThatFailsFollowsTheNextUnchanged) {
    Boot();
    // The number is how often the collector counts the event as received. A box turned away with
    // 503 isn't counted, while one left without an answer is, so the repeat makes it 2.
    const std::pair<std::function<void()>, int> mishaps[] = {
        {[&] { Collector.AnswerNextWith(503); }, 1},
        {[&] { Collector.HangUpOnNext(); }, 2},
        {[&] { Collector.StaySilentOnNext(); }, 2},
    };
    for (const auto& [arrange, times] : mishaps) {
        const std::size_t before = Collector.Boxes().size();
        arrange();
        const std::string id = Post();
        WaitForBoxes(before + 1);
        // Just past the default HTTP timeout of 10'000 ms, so that the silent request fails as
        // well.
        Game->Play(10'020);
        Game->WaitForNetwork(Down);
        EXPECT_EQ(Game->Files("boxes").size(), 1);

        Game->Send();
        Game->Deliver();
        const auto boxes = Collector.Boxes();
        // The failed attempt, the new event, and then the repeat, which comes last with the same
        // body.
        ASSERT_EQ(boxes.size(), before + 3);
        EXPECT_EQ(boxes.back().Body, boxes[before].Body);
        EXPECT_EQ(Collector.TimesReceived(id), times);
    }
}

TEST_F(Upload, ThatIsRefusedIsGivenUpWithoutShowingWhatItHeld) {
    Boot();
    Collector.AnswerNextWith(429);
    const std::string id = Post();
    Game->Deliver();
    EXPECT_EQ(Collector.Boxes().size(), 2);
    EXPECT_EQ(TimesLogged("Analytics bad request: "), 1);
    EXPECT_EQ(TimesLogged(id), 0);
}

TEST_F(Upload, RestsForAMinuteAfterFiveLostAnswers) {
    Boot();
    for (int lost = 1; lost <= 5; ++lost) {
        Collector.HangUpOnNext();
        Post();
        Game->WaitUntil([&] { return TimesLogged("An error occurred sending an event") == lost; });
    }
    Game->Play(60'000);
    // The rest isn't over at exactly 60'000 ms, so this box is held back. The Post 20 ms later
    // ends the rest, and the five lost boxes and this one follow it.
    const std::string held = Post();
    Game->Play(20);
    Post();
    Game->Deliver();

    // Had it been tried, it would have come before the box that ended the rest.
    const auto boxes = Collector.Boxes();
    ASSERT_EQ(boxes.size(), 1 + 5 + 1 + 6);
    EXPECT_NE(boxes[6].Events.front().EventUuid(), held);
    EXPECT_EQ(Collector.TimesReceived(held), 1);
}

TEST_F(Upload, KeepsItsTimesWhenThePlayerSetsTheDate) {
    Boot();
    Collector.StaySilentOnNext();
    const std::string underWay = Post();
    WaitForBoxes(2);
    const std::string queued = Game->Send();
    // Set forward, it would time the first out; set back, it would hold the second for years.
    for (const std::int64_t date : {Begin * 2, Begin / 2}) {
        SimulatedDate::Set(date);
        // Two steps of 300 ms pass the half second that boxes the queued event but stay far below
        // the timeout of the request under way.
        Game->Play(300);
    }
    WaitForBoxes(3);
    EXPECT_EQ(Game->Status()->Network(), Up);
    EXPECT_EQ(Collector.TimesReceived(underWay), 1);
    EXPECT_EQ(Collector.TimesReceived(queued), 1);
}

TEST_F(Upload, IsNotRepeatedWhileUnderWayWhenMemoryIsFull) {
    Game->Settings.MaxMemoryBytes = 1;
    Boot();
    Collector.AnswerNextWith(503);
    Post();
    Game->WaitForNetwork(Down);
    Collector.StaySilentOnNext();
    const std::string underWay = Post();
    WaitForBoxes(3);
    EXPECT_EQ(Game->Status()->Memory(), AnalyticsStatusMemory::Full);

    Post();
    // The file left is that of the request under way. A success brings stored boxes out again, and
    // that one must not be among them.
    Game->WaitUntil([&] { return Game->Files("boxes").size() == 1; });
    Post();
    Game->WaitUntil([&] { return Game->Files("boxes").size() == 1; });
    EXPECT_EQ(Collector.TimesReceived(underWay), 1);
    EXPECT_EQ(TimesLogged("Exceeded max memory for storing MessageBoxes."), 1);
}

TEST_F(Upload, BeyondTheDiskLimitIsNotWritten) {
    Game->Settings.MaxStorageBytes = 1;
    Boot();
    Collector.AnswerNextWith(503);
    Post();
    Game->WaitForNetwork(Down);
    // The first box was written despite the limit of one byte, because nothing was stored before
    // it. This one is kept in memory and sent from there.
    const std::string unwritten = Post();
    EXPECT_EQ(Game->Files("boxes").size(), 1);
    EXPECT_THAT(Game->Files("messages"), IsEmpty());
    Game->Deliver();
    Post();
    Game->Deliver();
    EXPECT_EQ(Collector.TimesReceived(unwritten), 1);
    EXPECT_EQ(TimesLogged("Exceeded max local storage for MessageBoxes."), 1);
    EXPECT_EQ(TimesLogged("Storage use has dropped back below max."), 1);
}

TEST_F(Upload, ThatIsUnderWayWhenTheSdkEndsIsLeftToTheNextStart) {
    Boot();
    Collector.StaySilentOnNext();
    const std::string posted = Post();
    WaitForBoxes(2);
    const std::string queued = Game->Send();
    InjectorScope::ResetDefaultScope();
    // Longer than the HTTP timeout, to show that the ended SDK doesn't send again.
    Game->Play(11'000);
    EXPECT_EQ(Collector.Boxes().size(), 2);

    Boot();
    EXPECT_EQ(Collector.TimesReceived(posted), 2);
    EXPECT_EQ(Collector.TimesReceived(queued), 1);
}

TEST_F(Upload, SurvivesWhatElseLiesInTheFolders) {
    Game->Start();
    const std::string left = Game->Send();
    Restart();
    WriteFile(Game->StorePath("messages/12=abc"), "ill-named");
    WriteFile(Game->StorePath("messages/916=AnalyticsEvent.AppInit-value=empty"), "");
    WriteFile(Game->StorePath("boxes/empty"), "");
    WriteFile(Game->StorePath("boxes/cut"), "\x04\xa8\x0e\x72");
    Boot();
    EXPECT_EQ(Collector.TimesReceived(left), 1);
    // The longer text and its beginning are both logged once, so the ill-named and empty files
    // cause no such line.
    EXPECT_EQ(TimesLogged("Analytics bad request: box cut of 4 bytes"), 1);
    EXPECT_EQ(TimesLogged("Analytics bad request"), 1);

    // The folder vanishes while the SDK runs, and the next Send has to create it again.
    fs::remove_all(Game->StorePath(""));
    Game->Send();
    EXPECT_EQ(Game->Files("messages").size(), 1);
}

TEST_F(Upload, TakesOverTheFolderOfEarlierVersionsUnlessThereIsANewOne) {
    const fs::path former = Folder.Path() / "data/analytics-events";
    for (const bool hasNewOne : {false, true}) {
        Game->Start();
        const std::string left = Game->Send();
        Restart();
        fs::rename(Game->StorePath(""), former);
        // An existing new folder wins: the former one is then removed without its event being
        // sent.
        if (hasNewOne) fs::create_directory(Game->StorePath(""));
        Boot();
        EXPECT_EQ(Collector.TimesReceived(left), hasNewOne ? 0 : 1);
        EXPECT_FALSE(fs::exists(former));
    }
}

}  // namespace
}  // namespace Talvera
