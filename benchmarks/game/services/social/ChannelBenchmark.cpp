/*
 * Times how a channel that was given 5,000 messages takes in an older page of 50. Each round adds
 * that page and then reads the visible messages.
 */
#include <benchmark/benchmark.h>

#include "game/services/social/chat/ChatModel.h"

namespace Havrel {
namespace {

ChatLogPage Page(int first, int count) {
    ChatLogPage page;
    // The index is also the time, so Page(0, 50) ends just before Page(50, 5000) begins.
    for (int index = first; index < first + count; ++index)
        page.Messages.push_back({Guid::New(), FromUnixTimestamp(index),
                                 std::make_shared<OvrinNet::UserContent>(index % 25, "Raid at dusk")});
    return page;
}

/// With the one list of visible messages that an open chat makes for a page.
void AddPageToLongChannel(benchmark::State& state) {
    PlayerTable players;
    ChatModel chat(players, [] { return true; });
    const ChatLogPage known = Page(50, 5000);
    const ChatLogPage older = Page(0, 50);
    std::optional<ChannelModel> channel;
    for (auto _ : state) {
        state.PauseTiming();
        // A new channel in each round, made while the clock stands, so the older page is never in
        // it already.
        channel.emplace("owls", chat).AddPage(known);
        channel->AddPage({});
        state.ResumeTiming();
        channel->AddPage(older);
        benchmark::DoNotOptimize(channel->VisibleMessages());
    }
}
BENCHMARK(AddPageToLongChannel)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Havrel
