#include "game/ui/navigation/NavigationManager.h"

#include "client-kit/assets/BundledReference.h"
#include "client-kit/components/MonoInjector.h"
#include "client-kit/sound/HvSoundController.h"
#include "core/errors/TypeName.h"
#include "data/GameObjectDataRef.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/views/ViewsManifest.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/Canvas.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/BackButtonController.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Delay.h"

namespace Havrel {
namespace {

/// The manifest knows a view by the name of its class, but for these.
constexpr std::pair<std::string_view, std::string_view> OtherNames[] = {
    {"BattlePassUpsellPopupView", "BattlePassUpsellPremiumPopupView"},
    {"BottomNavigationBarView", "BottomBarView"},
    {"EventMissionPopupView", "ChallengeEventDetailedMissionNodePopupView"},
    {"GroupBonusTooltipView", "SynergyTooltipView"},
    {"GuildPlayerProfileView", "PlayerPublicProfileView"},
    {"GuildWelcomePopupView", "GuildJoinedPopupView"},
    {"MailBoxView", "MailboxView"},
    {"MilestoneEventScoringRulesPopupView", "MilestoneEventScoringRulesPopup"},
    {"ModalTwoChoicesPopupView", "ModalYesNoPopupView"},
    {"MultiLoginPopupView", "GoogleLoginView"},
    {"ServerDebugMenuView", "ServerDebugView"},
    {"ShowcaseView", "ShowcaseGearView"},
};

std::string_view ManifestNameOf(std::string_view className) {
    const auto other =
        std::ranges::find(OtherNames, className, [](const auto& names) { return names.first; });
    return other == std::end(OtherNames) ? className : other->second;
}

std::optional<Landmark> LandmarkOf(const Ref<NavigationView>& view) {
    const auto* const landmark = dynamic_cast<const ILandmarkView*>(view.Get());
    return landmark ? std::optional(landmark->GetLandmark()) : std::nullopt;
}

/// Its own, or else that of the next view below it. One that comes to light only while others leave isn't
/// heard: a track that has begun would keep the next one waiting until it has faded out.
Routine PlayMusicFor(Ref<const NavigationView> view, Ref<const NavigationManager> navigation,
                     Ref<HvSoundController> sound) {
    while (navigation && !navigation->Model().NavigationQueue.empty())
        co_yield NextFrame;
    if (!navigation || !sound || !view || navigation->Model().CurrentView() != view) co_return;
    const auto views = navigation->Model().ViewStack | std::views::reverse;
    const auto source =
        std::ranges::find_if(views, [](const auto& each) { return each && each->Music != Music::Unchanged; });
    if (source == views.end()) co_return;
    const Music music = (*source)->Music;
    music == Music::None ? sound->StopMusic(true) : sound->PlayMusic(music, Music::None, true);
}

bool IsInFrontOf(const NavigationView& view, const NavigationView& other) {
    const auto canvasOf = [](const NavigationView& each) { return Canvas::Of(*each.GetTransform()); };
    const auto& canvases = Canvas::InDrawOrder();
    const auto behind = std::ranges::find(canvases, canvasOf(other));
    return std::find(behind, canvases.end(), canvasOf(view)) != canvases.end();
}

}  // namespace

NavigationManager::NavigationManager(Ref<Context> root, Ref<BackButtonController> backButton)
    : _root(std::move(root)) {
    backButton->OnBackout += Bind<&NavigationManager::BackoutButtonPressed>(this);
}

void NavigationManager::InitializeNavigation() {
    InitializeManager();
    RuntimeHook::OnUpdate += Bind<&NavigationManager::Update>(this);
}

AfterLoad NavigationManager::TakeTurn(const Trackable& opener) {
    Opener = &opener;
    return {{this, [this, mine = Opener] {
                 if (Opener == mine) Opener = nullptr;
             }}};
}

TransitionView& NavigationManager::GetTransitionView() {
    if (!_transitionView)
        _transitionView = Instantiate(TemplateOf<TransitionView>(), Model().ContextRoot.Get());
    return *_transitionView;
}

Routine NavigationManager::CoverScreen() {
    TransitionView& cover = GetTransitionView();
    const int before = _timesCovered;
    cover.SetOnStartLoadAction(this, [this] {
        ++_timesCovered;
        return Routine();
    });
    cover.ShowTransitionView();
    while (_timesCovered == before)
        co_yield NextFrame;
}

bool NavigationManager::IsShown(Landmark landmark) const {
    for (const Ref<NavigationView>& view :
         std::vector(Model().ViewStack.rbegin(), Model().ViewStack.rend())) {
        if (LandmarkOf(view) == landmark) return view->GetGameObject()->IsActive();
        if (view && view->FullyOccludes()) break;
    }
    return false;
}

Task<> NavigationManager::BackOutUntilTopBar() {
    constexpr double SecondsBetweenPresses = 0.1;
    const auto ways = [] { return AHomeContext::TryGet<IHomeNavigationController>(); };
    std::size_t popupsBefore = Model().PopupStack.size();
    while (true) {
        // Or else the same view would be backed out of once for each frame that it takes to leave.
        while (Opener || !Model().NavigationQueue.empty() || (ways() && ways()->IsLoading()))
            co_await DelayOneFrame();
        const Ref<NavigationView> view = Model().CurrentView();
        if (LandmarkOf(view)) co_return;
        const Ref<PopupViewBase> popup = Model().CurrentPopup();
        const std::size_t popups = Model().PopupStack.size();
        // The overlay would ask whether to quit the game.
        const auto tutorial = _root->TryGetBinding<ITutorial>();
        // A popup that a view has opened asks the player whether to leave. There is no home in a battle.
        if (!view || !ways() || popups > popupsBefore || (tutorial && tutorial->IsTutorialViewShown()) ||
            (popup && !popup->CurrentHandler()->CanBackOut()))
            throw InvalidOperationException("BackOutUntilTopBar aborted");
        popupsBefore = popups;
        // A view may take many presses: for its menus, or for each of ten heroes who are being revealed.
        BackOut();
        co_await Delay(SecondsBetweenPresses);
    }
}

Routine NavigationManager::DoPreloadView(ViewType viewType) {
    if (!_manifest) {
        const auto manifest = AssetManager::GetAsset<ViewsManifest>("ViewsManifest", "views/global");
        while (!manifest->IsDone())
            co_yield manifest->Progress() / 2;
        _manifest = manifest->Payload();
        ThrowIfNull(_manifest, "manifest");
    }
    const std::string name = viewType.Name();
    const auto load = GameObjectBundledRef(_manifest->Get(ManifestNameOf(name))).Load();
    while (!load->IsDone())
        co_yield (load->Progress() + 1) / 2;
    if (const Ref<GameObject> viewTemplate = load->Payload()) {
        StorePreloaded(viewType, viewType.FindOn(*viewTemplate));
    } else {
        HvLogger::LogError("The Payload for the asset promise of type " + name +
                           " is null: its template is missing, or not named in app/Registrations.cpp");
    }
}

bool NavigationManager::IsStillWanted(ViewType viewType) const {
    const Ref<IServiceProvider>* const injector = _viewInjectors.Find(viewType);
    return !injector || *injector;
}

void NavigationManager::ViewWillShow(NavigationView& view) {
    const std::optional<ViewType> type = Model().TypeOf(&view);
    Inject(type ? _viewInjectors.TryGet(*type).value_or(nullptr) : nullptr, view);
    SetViewMusic(view);
}

void NavigationManager::OnWillShowPopup(PopupViewBase& popup, bool) {
    const auto entry = std::ranges::find(_popupInjectors, popup.CurrentHandler(),
                                         [](const auto& each) { return each.first.lock(); });
    Inject(entry == _popupInjectors.end() ? nullptr : entry->second, popup);
}

void NavigationManager::Inject(const Ref<IServiceProvider>& injector, const NavigationView& view) const {
    MonoInjector::InjectOnComponents(injector ? *injector : *_root, view);
}

void NavigationManager::SetViewMusic(const NavigationView& view) const {
    const auto sound = _root ? _root->TryGetBinding<HvSoundController>() : nullptr;
    if (sound) RuntimeHook::StartCoroutine(PlayMusicFor(&view, this, sound));
}

void NavigationManager::BackoutButtonPressed() {
    const Ref<PopupViewBase> popup = Model().CurrentPopup();
    // The first tutorial can't be backed out of, but the game can be left. A later one has only its overlay.
    if (!popup && _root->GetBinding<TutorialModel>()->HoldsPlayer()) return ShowQuitGameModal(*this);
    if (popup && !popup->GetGameObject()->IsActiveSelf()) {
        // It is about to show, or it has made way for the heroes that it has brought.
        if (Model().NavigationQueue.empty()) BackOutView();
        return;
    }
    // The tooltip of what a popup shows covers the popup, and goes first.
    const Ref<NavigationView> view = Model().CurrentView();
    view&& popup&& IsInFrontOf(*view, *popup) ? BackOutView() : BackOut();
}

}  // namespace Havrel
