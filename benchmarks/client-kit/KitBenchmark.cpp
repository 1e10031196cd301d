/*
 * Times two small jobs of the client: finding a text by its key and rendering a short stretch of
 * music. Tables and sound are loaded before the loops, so only the look-up and the rendering
 * count.
 */
#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include "client-kit/localization/LocalizationManager.h"
#include "client-kit/sound/HvSoundController.h"
#include "engine/audio/AudioRenderer.h"
#include "tests/client-kit/kit/ClientLoop.h"

namespace Havrel {
namespace {

/// Of two tables with 10,000 keys each, the keys of the later.
void LookUpText(benchmark::State& state) {
    const FrameLoop frames;
    auto* const manager = GameObject::Create("Texts")->AddComponent<LocalizationManager>();
    std::vector<std::string> keys;
    for (const char* table : {"SYSTEM", "GAME"}) {
        // Emptied for each table, so that after the loop only the keys of GAME are left to look
        // up.
        keys.clear();
        Localization::Texts texts;
        for (int i = 0; i < 10'000; ++i)
            texts.Add(keys.emplace_back(fmt::format("IDS_{}_{}_DESC", table, i)),
                      "A text of an ordinary length.");
        manager->Load(std::make_shared<Localization>(std::move(texts)));
    }
    // The remainder starts again at the first key after 10,000 look-ups.
    for (std::size_t next = 0; [[maybe_unused]] auto _ : state)
        benchmark::DoNotOptimize(manager->GetLocalizedValue(keys[next++ % keys.size()]));
}
BENCHMARK(LookUpText);

/// What a window does for the sound of one frame of a battle.
void RenderMusic(benchmark::State& state) {
    ClientLoop game;
    SoundController player;
    player.Play(BundledReference<SoundAsset>("BossBattleBackgroundLoop", "audio").LoadSync());
    AudioRenderer device(48'000);
    // One sixtieth of the 48,000 given to the device.
    std::vector<float> samples(800);
    for ([[maybe_unused]] auto _ : state)
        device.Render(samples);
}
BENCHMARK(RenderMusic)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Havrel
