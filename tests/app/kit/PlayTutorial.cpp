/*
 * Plays through the tutorial one action at a time until the caller's condition holds. In each
 * round FollowTutorial waits until FindAction has something to offer, takes a picture of a new
 * step if asked to, and then acts. FindAction looks for something to press first and turns to the
 * board only if there is nothing, where a forced move goes before the battle's own hint. Actions
 * are returned as functions, so looking for one sends no touch yet.
 */
#include "tests/app/kit/PlayTutorial.h"

#include "battle/rules/BattleController.h"
#include "data/ForcedBattleActionTileInfo.h"
#include "data/ForcedBattleActionTutorialStep.h"
#include "data/TutorialStateData.h"
#include "data/VisualTutorialStepData.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/FindObjects.h"
#include "engine/ui/controls/Button.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/features/battle/play/BattlePlay.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/battle/BattleModel.h"
#include "models/tutorial/TutorialModel.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

/// Longer than a player's, for the way is long.
constexpr double FrameSeconds = 0.05;
// Bounds the loop, so a tutorial that keeps returning to the same steps ends in an exception.
constexpr int MostActions = 400;

/// What a player presses wherever it shows, the foremost first.
constexpr const char* Invitations[] = {
    "ModalConfirmPopupView/Confirm",
    "ModalTwoChoicesPopupView/Secondary",
    "ModalTwoChoicesOverloadingPopupView/Primary",
    "TutorialView/Press",
    "TutorialView/Continue",
    "NarrativeSequenceView/Next",
    "SkipBubble",
    "Results/Continue",
    "GachaOpeningSequenceView/Tap",
    "IntroCinematicView/Skip",
    "PlayerLevelUpPopupView/Ok",
    "RewardPopupView/Confirm",
    "Sides/Select",
    "ChangeGamerIdPopupView/Confirm",
};

using Action = std::function<void()>;

void MoveTile(Driver& play, Vector2Int from, Vector2Int to) {
    const GridView& board = *FindComponent<GridView>();
    const auto onScreen = [&](Vector2Int cell) {
        return board.GetCamera()->WorldToScreenPoint(board.GetPositionForCoordinates(cell)).XY();
    };
    // Equal cells mean a tap. A drag takes the distance rather than the target: from (100, 200) to
    // (160, 200) it is (60, 0).
    if (from == to) return play.TapAt(onScreen(from));
    play.DragFrom(onScreen(from), onScreen(to) - onScreen(from));
}

Action ForcedMove(Driver& play, const ForcedBattleActionTutorialStep& step) {
    // Indexed by the step's Direction, so the order has to stay that of its enum.
    constexpr Vector2Int Ways[] = {{0, 1}, {-1, 0}, {0, -1}, {1, 0}};
    // The step must have a tile to move, for the result of the search is used unchecked.
    const auto& tile = **std::ranges::find(step.AvailableTiles, ForcedBattleActionTileType::ToMove,
                                           &ForcedBattleActionTileInfo::TileType);
    // The data has the axes the other way round: X 2 and Y 5 there are the cell (5, 2) here.
    const Vector2Int from{tile.Coordinates.Y, tile.Coordinates.X};
    // A single tile gives no way at all, and MoveTile then taps it. With more tiles and Direction
    // 3, the cell (5, 2) is dragged to (6, 2).
    const Vector2Int way =
        step.AvailableTiles.size() > 1 ? Ways[static_cast<int>(step.Direction)] : Vector2Int{};
    return [&play, from, way] { MoveTile(play, from, from + way); };
}

// The overlay takes the press all the same, so a step that points at nothing would pass unnoticed.
void RequireTarget(const TutorialModel::Step& step) {
    // Steps of another kind, and those that name no button, have nothing to check.
    const auto visual = RecordCast<VisualTutorialStepData>(step);
    if (!visual || OrEmpty(visual->ButtonId).empty()) return;
    const auto buttons = FindComponents<TutorialButton>();
    if (std::ranges::find(buttons, *visual->ButtonId, &TutorialButton::TutorialButtonID) == buttons.end())
        throw InvalidOperationException(fmt::format("There is no button '{}'.", *visual->ButtonId));
}

Action FindAction(TestGame& game) {
    Driver& play = game.Play();
    if (play.Sees("TutorialView/BlockInput") || game.Get<NavigationManager>()->GetTransitionView().IsActive())
        return nullptr;
    // The first one that can be used wins, so the order of the list decides when several are
    // shown. An element without a Button is tapped as well, while a disabled button is passed over
    // and the search goes on.
    for (const char* const path : Invitations) {
        if (!play.Sees(path)) continue;
        const auto* const button = play.Get(path).GetComponent<Button>();
        if (!button || button->CanBeUsed()) return [&play, path] { play.TapAt(play.CenterOf(path)); };
    }

    const auto context = AppContext::Binder()->FindChildContext<RuntimeBattleContext>();
    BattlePlay* const battle = context ? context->Play() : nullptr;
    if (!battle || !battle->Model.BattleHasStarted() || battle->Model.HasBattleEnded() ||
        !battle->Playback().CanAutoplay())
        return nullptr;
    const auto tutorial = game.Get<TutorialModel>();
    // The forced move waits for the hand to show. Until then no other move is offered in its
    // place.
    if (const auto forced = RecordCast<ForcedBattleActionTutorialStep>(tutorial->GetCurrentTutorialStep()))
        return play.Sees("TutorialView/Hand") ? ForcedMove(play, *forced) : nullptr;
    // Some other step is active, so the board is left alone until it has passed.
    if (tutorial->CurrentStepActive) return nullptr;
    const auto hint = battle->Battle.FindHint();
    return hint ? [&play, hint] { MoveTile(play, hint->FromCoord, hint->ToCoord); } : Action();
}

}  // namespace

void FollowTutorial(TestGame& game, const std::function<bool()>& until, std::string_view pictures) {
    TutorialModel::Step pictured;
    // Isn't set back at the end, so it also holds for later waits of the same game.
    game.Play().Patience = 700;
    for (int done = 0; done < MostActions; ++done) {
        // It may begin anew, if an answer was lost.
        game.WaitUntilStarted();
        const auto step = game.Get<TutorialModel>()->GetCurrentTutorialStep();
        Action action;
        game.Play().WaitUntil(
            fmt::format("there is something to do at '{}'", step ? *step->Uid : "no step"), [&] {
                // The check itself moves the game on, in these longer frames, unless the driver
                // holds the time.
                if (!game.Play().HoldsTime()) game.Frames().Step(FrameSeconds);
                // The caller's condition comes before the search, so once it holds, the action
                // stays empty. That is how the line after the wait knows that the end is reached.
                return game.StartUp().BootstrapIsDone() && (until() || (action = FindAction(game)));
            });
        if (!action) return;

        // Fetched anew, because the tutorial may have moved on to another step during the wait.
        const auto tutorial = game.Get<TutorialModel>();
        // A step can take several actions but is pictured once. The exchange stands last, so a
        // step is remembered only if it is active and gets its picture now.
        if (const auto shown = tutorial->GetCurrentTutorialStep(); !pictures.empty() && shown &&
                                                                   tutorial->CurrentStepActive &&
                                                                   std::exchange(pictured, shown) != shown) {
            const auto section = tutorial->GetCurrentTutorialStateData();
            game.Play().Wait(0.5);
            game.Play().SavePicture(fmt::format(
                "{}/{:02}-{}", pictures, tutorial->GetStepNumber(*shown->Uid, section->TutorialUid.Uid),
                *shown->FriendlyName));
        }
        // Has to come before the action, which may lead on to the next step.
        if (game.Play().Sees("TutorialView/Press")) RequireTarget(tutorial->GetCurrentTutorialStep());
        action();
    }
    throw InvalidOperationException("The tutorial goes round in circles.");
}

}  // namespace Havrel
