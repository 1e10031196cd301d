/*
 * Plays at random to find what breaks the game. Each `Act` draws one deed, lets some time pass and
 * returns the errors that can't be put down to known causes. In a storm it also loses connections,
 * holds answers and restarts, and more errors are forgiven. `FindTheWayHome` then checks that the
 * player can still get back to the hub from wherever he has ended up. Deeds and log lines go into
 * one bounded list of notes, which `LastActions` prints when a run has failed.
 */
#include "tests/app/kit/WildPlayer.h"

#include <fmt/ranges.h>
#include <thread>

#include "data/time/TimeUtil.h"
#include "engine/application/Screen.h"
#include "engine/objects/FindObjects.h"
#include "engine/physics/Collider.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/input/HitTest.h"
#include "engine/ui/input/InputDevice.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "runtime-kit/injection/RootServices.h"
#include "tests/engine/kit/ElementPath.h"

namespace Havrel {
namespace {

// Game time for one step of `Pass`, whatever the real time that the step takes.
constexpr double FrameSeconds = 0.05;
constexpr std::size_t NotesKept = 150;

// Besides two plain names: markup with a placeholder, a blank, a negative number, letters outside
// ASCII, quotes and a text too long for most fields.
constexpr const char* OddTexts[] = {"Robin",
                                    "Night Owls",
                                    "<b>${x}</b> loc:IDS_X",
                                    " ",
                                    "-1",
                                    "ÄÖÜ 漢字 🎲",
                                    "a'); --",
                                    "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};

/// What would give the account up, as the player has every right to.
constexpr std::string_view Forbidden[] = {"Delete", "MultiLoginPopupView/SafeArea/Content/Dialog/Facebook"};

/// Reported to the developers, with no harm to the player: an item that no tooltip explains is held, or an
/// event or incident ends while he prepares for its battle.
constexpr std::string_view HarmlessErrors[] = {"Unsupported ResourceData", "FailedToFindEvent",
                                               "NoValidChoiceNodes"};

/// What a lost, late or refused answer is logged as.
constexpr std::string_view StormErrors[] = {"Could not receive response",
                                            "Error sending request",
                                            "UnsupportedFailure",
                                            "Disconnection",
                                            "Bootstrap",
                                            "Did not receive",
                                            "c.fsc",
                                            "No active MainHubEvent",
                                            "O1-"};

// Looks for the parts anywhere in the text, so a short entry such as `Delete` bars every path in
// which it occurs.
bool ContainsAny(std::string_view text, std::span<const std::string_view> parts) {
    return std::ranges::any_of(
        parts, [&](std::string_view part) { return text.find(part) != std::string_view::npos; });
}

}  // namespace

// The game is kept by reference and has to outlive the player. The seed settles what is drawn,
// though how many frames pass between two deeds also depends on real time.
WildPlayer::WildPlayer(TestGame& game, int seed, bool inStorm)
    : _game(game), _random(seed), _inStorm(inStorm) {}

std::vector<std::string> WildPlayer::Act() {
    // One roll chooses the deed by ranges. In a storm, 0 to 3 restarts and 4 to 29 causes a fault;
    // without one, those rolls fall through to an ordinary touch. So a roll of 12 is a fault in a
    // storm, and else a tap on some target.
    const int roll = _random.Next(0, 1000);
    const auto targets = FindTargets();
    // A game that has stopped can't be played, so it is started again whatever the roll.
    if (!_game.Frames().IsRunning() || (_inStorm && roll < 4)) {
        Restart();
    } else if (_inStorm && roll < 30) {
        CauseFault();
    } else if (roll >= 995) {
        PutAway();
    } else if (roll >= 950) {
        Note("back");
        _game.Play().Back();
    } else if (roll >= 920) {
        Note("delay navigation");
        if (RootServices::TryGet<NavigationManager>()) _game.DelayNavigation();
    } else if (roll >= 800 || targets.empty()) {
        TouchAnywhere();
    } else {
        Touch(PickSeldomTouched(targets));
    }
    // Often the next touch comes while all is still moving.
    Pass(Chance(25) ? 0 : Chance(85) ? 0.4 : 2.5);

    // The messages are noted before the errors are taken, since taking them empties the log. That
    // is also why the count goes back to 0 after it.
    NoteLog();
    auto errors = _game.TakeErrors();
    _notedMessages = 0;
    // Harmless errors are dropped in any weather, those of a lost connection only in a storm. What
    // is left is for the caller to judge.
    std::erase_if(errors, [this](const std::string& error) {
        return ContainsAny(error, HarmlessErrors) || (_inStorm && ContainsAny(error, StormErrors));
    });
    return errors;
}

// Gives what a finger could really reach now. An element counts if its centre is on the screen and
// the touch there lands within it, so one that is covered by a popup is left out.
std::vector<WildPlayer::Target> WildPlayer::FindTargets() const {
    std::vector<Target> targets;
    if (!_game.Frames().IsRunning()) return targets;
    for (IPointerHandler* const handler : FindComponents<IPointerHandler>()) {
        const auto& component = dynamic_cast<const Component&>(*handler);
        const RectTransform* const rect = component.GetRectTransform();
        if (!rect) continue;
        const Vector2 point = rect->LocalToScreen(rect->LocalRect().Center());
        // Points off the screen are sorted out before the hit test.
        const GameObject* const hit = Rect::At({}, Screen::Size()).Contains(point) ? HitTest(point) : nullptr;
        if (!hit || !hit->GetTransform()->IsChildOf(rect)) continue;
        std::string path = PathOf(*component.GetGameObject());
        if (!ContainsAny(path, Forbidden))
            targets.push_back({std::move(path), point, dynamic_cast<const InputField*>(handler) != nullptr});
    }
    // Chapters and missions stand in the map's scene.
    const auto* const map = FindComponent<CameraService>();
    // Outside the map there is no such camera, and the elements of the interface are all there is.
    if (!map) return targets;
    for (const Collider* const collider : FindComponents<Collider>()) {
        const GameObject& node = *collider->GetGameObject();
        const Vector2 point = map->GetMapObjectScreenSpacePosition(*node.GetTransform());
        // The reverse of the test above: a node can be touched only where no interface lies over
        // it.
        if (node.Tag() == MapScene::NodeTag && Rect::At({}, Screen::Size()).Contains(point) &&
            !HitTest(point))
            targets.push_back({PathOf(node), point, false});
    }
    return targets;
}

// Draws three times, perhaps the same one twice, and keeps the least touched, the earlier one on a
// tie. With counts of 4, 1 and 1 the second wins. This leads him to rare buttons without making
// him go through them in order. The targets must not be empty, and the result points into the
// caller's list.
const WildPlayer::Target& WildPlayer::PickSeldomTouched(const std::vector<Target>& targets) {
    const Target* best = nullptr;
    for (int draw = 0; draw < 3; ++draw) {
        const Target& drawn =
            targets[static_cast<std::size_t>(_random.Next(0, static_cast<int>(targets.size())))];
        // A path that has not been touched yet enters the map with 0 and so beats any that has.
        if (!best || _touches[drawn.Path] < _touches[best->Path]) best = &drawn;
    }
    ++_touches[best->Path];
    return *best;
}

void WildPlayer::Touch(const Target& target) {
    const bool holds = Chance(8);
    Note((holds ? "hold " : "tap ") + target.Path);
    _game.Play().HoldAt(target.Point, holds ? 0.8 : 0);
    // The typing follows the touch on the field, and a frame passes before Enter. As Enter comes
    // only some of the time, texts are also left without being sent.
    if (!target.TakesText) return;
    InputDevice::Type(OddTexts[_random.Next(0, static_cast<int>(std::size(OddTexts)))]);
    _game.Play().Step();
    if (Chance(50)) _game.Play().Enter();
}

void WildPlayer::TouchAnywhere() {
    const auto draw = [&](float from, float to) {
        return static_cast<float>(_random.Next(static_cast<int>(from), static_cast<int>(to)));
    };
    const Vector2 point{draw(0, Screen::Size().X), draw(0, Screen::Size().Y)};
    // Some touches stay in place, the others are dragged by less than or up to 200 in each
    // direction.
    const Vector2 by = Chance(60) ? Vector2{draw(-200, 200), draw(-200, 200)} : Vector2{};
    const GameObject* const hit = HitTest(point);
    // Only the point where the touch begins is checked, since that is what would be pressed.
    if (hit && ContainsAny(PathOf(*hit), Forbidden)) return;
    Note(fmt::format("touch {},{} by {},{} on {}", point.X, point.Y, by.X, by.Y,
                     hit ? PathOf(*hit) : "nothing"));
    // A drag that was drawn as 0 by 0 ends up here as well and is a tap.
    if (by == Vector2{}) return _game.Play().TapAt(point);
    _game.Play().DragFrom(point, by);
}

void WildPlayer::PutAway() {
    // A login that is cut short is reported as failed.
    if (!_inStorm && _game.Play().Sees("ActionPopupView")) return;
    // Without a server that plans new ones, all live events would be over at last.
    const bool isLate = WallClock::NowMs() > TestGame::StartOfTime + 25 * TimeUtil::DaysToMsLong;
    // Either one minute, or from one hour to 30. Once more than 25 days have gone by since the
    // start, it is always one minute, so the date hardly moves on.
    const std::chrono::minutes away(isLate || Chance(50) ? 1 : _random.Next(60, 30 * 60));
    Note(fmt::format("away for {} minutes", away.count()));
    // What is on its way would count as lost, and so would what an answer has the game send next.
    if (!_inStorm) {
        // At least one frame runs before the first check, because the last touch may send its
        // command only then. The check is repeated after each frame for commands that follow from
        // an answer.
        do {
            Pass(FrameSeconds);
        } while (_game.Server.Faults.IsHolding() || _game.Play().HoldsTime());
    }
    // The date jumps while the frames are paused, so the client meets the whole gap at once when
    // it resumes. The date is moved directly, as `PassTime` would wait for answers, which in a
    // storm may not come.
    _game.Frames().SetPaused(true);
    _game.Date.Advance(away);
    _game.Frames().SetPaused(false);
}

// On a command that has come before, as the likeliest to come again.
void WildPlayer::CauseFault() {
    auto names = _game.Server.Journal.Names();
    std::erase_if(names, [](const std::string& name) { return !name.starts_with("hv."); });
    // `unique` removes only neighbours, so the names are sorted first. Each command then has the
    // same chance, however often it has been sent.
    std::ranges::sort(names);
    names.erase(std::ranges::unique(names).begin(), names.end());
    const std::string& name =
        names[static_cast<std::size_t>(_random.Next(0, static_cast<int>(names.size())))];

    StandIn::Faults& faults = _game.Server.Faults;
    // Kinds 0 to 3 strike the named command. 4 cuts the connection and 5 lets go all that is held,
    // and for these two the name in the note means nothing.
    const int kind = _random.Next(0, 6);
    Note(fmt::format("fault {} on {}", kind, name));
    switch (kind) {
        case 0:
            return faults.Drop(name);
        case 1:
            return faults.Hold(name);
        case 2:
            return faults.Refuse(name);
        case 3:
            return faults.HangUpAt(name);
        case 4:
            return _game.Server.HangUp();
        default:
            return faults.ReleaseAll();
    }
}

void WildPlayer::Restart() {
    Note("restart");
    // A fault that still holds answers could keep the new start waiting for ever, as it is over
    // only when nothing is due.
    _game.Server.Faults.ReleaseAll();
    _game.Start();
}

// Runs frames for that much game time. While an answer is due, frames of length zero run and don't
// count, so the client can take the answer in without its clock moving. With 0 seconds no frame
// runs at all.
void WildPlayer::Pass(double seconds) {
    using namespace std::chrono;
    // In a storm the answer may never come.
    const auto patience = steady_clock::now() + (_inStorm ? 200ms : 60'000ms);
    // The game may end itself in any frame, so this is asked before each one.
    for (double passed = 0; passed < seconds && _game.Frames().IsRunning();) {
        const bool waits = _game.Play().HoldsTime() && steady_clock::now() < patience;
        if (waits) std::this_thread::sleep_for(200us);
        _game.Frames().Step(waits ? 0 : FrameSeconds);
        passed += waits ? 0 : FrameSeconds;
    }
}

// Without a connection, the client may be about to begin anew for an answer that was lost.
bool WildPlayer::IsHome() {
    // This comes first, as without navigation the client is not far enough for the other
    // questions. Seeing the hub isn't enough: a popup, a waiting view or a running transition
    // would still take him elsewhere.
    const auto navigation = RootServices::TryGet<NavigationManager>();
    return navigation && _game.StartUp().BootstrapIsDone() && !navigation->Model().CurrentPopup() &&
           navigation->Model().NavigationQueue.empty() && !navigation->GetTransitionView().IsActive() &&
           _game.Play().Sees("MainHubView") && !_game.Play().HoldsTime() &&
           RootServices::Get<ServerDispatcher>()->IsConnected();
}

// The back key, unless a button leads away more plainly. What doesn't heed it has to have a button that does.
void WildPlayer::StepBack() {
    const auto targets = FindTargets();
    // Tried in this order. Even a button that is there is sometimes passed over, so that one that
    // leads nowhere can't keep him there for ever.
    for (const std::string_view way : {"/Flee", "/Exit", "/Continue", "/Bar/Tabs/MainHub"}) {
        const auto found =
            std::ranges::find_if(targets, [&](const Target& each) { return each.Path.ends_with(way); });
        if (found != targets.end() && Chance(70)) return Touch(*found);
    }
    // Now and then any other button, for places where neither the back key nor those ways help.
    if (!targets.empty() && Chance(25)) return Touch(PickSeldomTouched(targets));
    Note("back");
    _game.Play().Back();
}

bool WildPlayer::FindTheWayHome() {
    constexpr int MostActions = 150;
    // Getting home has to be possible once the server answers again, so faults from the storm
    // don't count against it.
    _game.Server.Faults.ReleaseAll();
    auto beginning = _notes;  // how he has lost his way tells more than how he goes on missing it
    for (int action = 0; action < MostActions; ++action) {
        // After 15 of the 150 actions the notes are copied once more. They then show how he got
        // lost and his first attempts, before later ones push that out of the list.
        if (action == MostActions / 10) beginning = _notes;
        Pass(1);
        // The last step may have ended the game, and `IsHome` needs a running one.
        if (!_game.Frames().IsRunning()) Restart();
        if (IsHome()) return true;
        StepBack();
        NoteLog();
    }
    // Only on failure do the early notes replace the current ones.
    _notes = std::move(beginning);
    return false;
}

void WildPlayer::Note(std::string action) {
    // Only a repeat right after the same note is left out, so a button tapped ten times in a row
    // takes one place of the 150.
    if (!_notes.empty() && _notes.back() == action) return;
    _notes.push_back(std::move(action));
    if (_notes.size() > NotesKept) _notes.pop_front();
}

void WildPlayer::NoteLog() {
    // Counted in bytes. A longer message is cut, so that one with a long trace doesn't swamp the
    // notes.
    constexpr std::size_t MostLetters = 300;
    const auto& messages = _game.Log.Messages;
    // The count is a position in the log. If the log has become shorter than that, it was emptied
    // in between, and what it holds now is new.
    if (_notedMessages > messages.size()) _notedMessages = 0;  // others have taken them
    for (; _notedMessages < messages.size(); ++_notedMessages)
        Note("    " + messages[_notedMessages].substr(0, MostLetters));
}

// The oldest comes first, and log lines are indented under the deed that came before them.
std::string WildPlayer::LastActions() const {
    return fmt::format("The last actions, and what was logged:\n  {}", fmt::join(_notes, "\n  "));
}

}  // namespace Havrel
