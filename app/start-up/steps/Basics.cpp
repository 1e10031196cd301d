/*
 * Brings up texts, palettes, shaders, sound and the CDN target through services of the root. The
 * steps rely on the graph in BootSteps for their order: sound reads settings that must be loaded,
 * and the CDN target is asked of the server after login.
 */
#include "app/start-up/steps/Basics.h"

#include "backend/game-server/commands/OnlineOptionsCommands.h"
#include "client-kit/assets/AssetManager.h"
#include "client-kit/sound/MixerGroupController.h"
#include "data/presentation/palettes/PaletteAsset.h"
#include "engine/objects/FindObjects.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/diagnostics/SystemUtil.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/services/app-core/texts/LocalizationHelper.h"
#include "game/services/graphics/shaders/ShaderCollectionManager.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/text/LetterCase.h"

namespace Havrel::BootSteps {
namespace {

// When this is set, both localization steps return a completed task instead of failing, so that
// whatever depends on the texts can still go on.
bool SkipsLocalization() { return RootServices::Get<IStartUp>()->BootstrapSkipLocalization; }

}  // namespace

Task<> LoadSystemLocalization() {
    return SkipsLocalization() ? CompletedTask()
                               : RootServices::Get<LocalizationHelper>()->InitializeSystemLocalization();
}

Task<> LoadGlobalLocalization() {
    return SkipsLocalization() ? CompletedTask()
                               : RootServices::Get<LocalizationHelper>()->InitializePostLogin();
}

Routine LoadInGameAssets() {
    const auto colors = AssetManager::GetAsset<ColorPaletteAsset>("ColorPaletteAsset", "ui/global");
    const auto materials = AssetManager::GetAsset<MaterialPaletteAsset>("MaterialPaletteAsset", "ui/global");
    // Both requests were made above, before the first wait, so neither holds back the other. The
    // reported progress is their mean: 0.5 and 1.0 give 0.75. The payloads are read only after
    // both are done.
    while (!colors->IsDone() || !materials->IsDone())
        co_yield (colors->Progress() + materials->Progress()) / 2;
    PaletteAsset::SetColorPaletteAsset(colors->Payload());
    PaletteAsset::SetMaterialPaletteAsset(materials->Payload());
    co_yield RootServices::Get<ShaderCollectionManager>()->LoadCollection("Ostrel");
}

void InitializeSoundManagement() {
    // The boot scene makes this object, outside the root. Binding it below lets other code get it
    // from the root like a service.
    const Ref<MixerGroupController> mixer = FindComponent<MixerGroupController>();
    const GameSettings::Values& settings = RootServices::Get<GameSettings>()->Settings;
    mixer->InitSoundFromSettings({{settings.MusicEnabled, settings.SfxEnabled}});
    AppContext::Binder()->RegisterBinding(mixer);
}

Task<> InitializeCdnTarget() {
    const Ref<CdnLoader> cdn = RootServices::Get<CdnLoader>();
    const auto request = std::make_shared<OvrinNet::OnlineOptionsReadRequest>();
    request->Key = "HV_CDNTARGET";
    const auto option = co_await RootServices::Get<ServerDispatcher>()->SendSfc(request);
    // The target comes from the server's option, while the environment is the client's own, put in
    // lower case first.
    cdn->Init(option->Value, ToLower(SystemUtil::GetEnvironmentString()));
}

}  // namespace Havrel::BootSteps
