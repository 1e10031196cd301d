/*
 * Leads a player through the home screens by element paths, waiting after a touch until the
 * interface has come to rest. OpenTab and Enter leave the town and wait until it is no longer on
 * top, and GoHome is the way back between such trips. WalkAround strings them together, and
 * WhatIsShown gives it a callback that reads each place. The album, the picture counter and the
 * greetings already pictured last as long as the tourist does.
 */
#include "tests/app/Tourist.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gmock/gmock.h>
#include <regex>

#include "engine/objects/FindObjects.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/ui/input/InputDevice.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/engine/kit/ElementPath.h"
#include "tests/kit/ProjectFolder.h"

namespace Havrel {
namespace {

constexpr int MostPressesOfBack = 15;

/// Popups that come when the town sees fit, and the names of their pictures.
constexpr std::pair<std::string_view, std::string_view> Greetings[] = {{"DailyLoginPopupView", "daily-login"},
                                                                       {"InterstitialPopupView", "news"}};

/// "2d 5h" and "04:12" read differently a moment later.
std::string WithoutTimes(const std::string& text) {
    // Neighbouring parts fall into one match, so "Ends in 2d 5h" becomes "Ends in …", the same as
    // "Ends in 5h" does later. The word boundary leaves "5 heroes" as it is.
    static const std::regex times(R"((\d+ ?[dhms]\b ?|\d+(:\d+)+)+)");
    return std::regex_replace(text, times, "…");
}

}  // namespace

void Tourist::BeginAlbum(std::string folder) {
    _album = std::move(folder);
    // Pictures of an earlier run would otherwise mix with the new ones. The counter isn't set
    // back, so a second album goes on with the numbers.
    std::filesystem::remove_all(ProjectFolder() / "build/pictures" / _album);
}

std::string Tourist::NextPicture(std::string_view name) {
    // The number keeps the files in the order of the tour: in album "town", a first picture "news"
    // is "town/01-news".
    return fmt::format("{}/{:02}-{}", _album, ++_pictures, name);
}

void Tourist::Look(std::string_view name, std::string_view path) {
    Play().WaitFor(path);
    Play().Wait(1);
    // Goes over the labels of the whole interface, not just those below the path. A failed
    // expectation doesn't end the method, so the other labels are checked and the picture is taken
    // all the same.
    for (const Label* const label : FindComponents<Label>()) {
        EXPECT_THAT(label->Text(), testing::Not(testing::ContainsRegex(R"(IDS_|\$\{)")))
            << PathOf(*label->GetGameObject());
    }
    if (!_album.empty()) Play().SavePicture(NextPicture(name));
}

void Tourist::Fill(std::string_view path, std::string text) {
    Tap(path);
    InputDevice::PressKey(Key::SelectAll);
    InputDevice::PressKey(Key::Backspace);
    Play().Step();
    InputDevice::Type(std::move(text));
    Play().Step();
}

std::string Tourist::Read(std::string_view path) {
    Play().WaitFor(path);
    return RichText::Parse(Play().TextOf(path), 40).Text;
}

void Tourist::OpenTab(const std::string& name) {
    Tap("BottomNavigationBarView/" + name);
    WaitUntilAway();
}

void Tourist::Enter(const std::string& building) {
    Tap("MainHubView/" + building);
    WaitUntilAway();
}

void Tourist::GoHome() {
    for (int presses = 0; presses < MostPressesOfBack; ++presses) {
        // Settling first lets a late popup open before the next press. A call in the town itself
        // presses nothing.
        Settle();
        if (IsHome()) return;
        for (const auto& [popup, picture] : Greetings) {
            // The insertion tells whether the popup is new, so a greeting is pictured once per
            // tourist. Sees has to come first, or a popup that isn't there would count as seen.
            if (Play().Sees(popup) && _greetingsSeen.insert(popup).second) Look(picture, popup);
        }
        Play().Back();
    }
    // Reached only after all 15 presses. The last of them may still need time to take effect.
    Play().WaitUntil("the back key has led to the town", [&] { return IsHome(); });
}

void Tourist::WalkAround(const std::function<void(std::string_view place)>& look) {
    const auto visit = [&](std::string_view place) {
        if (look) look(place);
        GoHome();
    };
    for (const char* const tab : {"Roster", "LivingWorld", "Shop", "Recruit"}) {
        OpenTab(tab);
        visit(tab);
    }
    for (const char* const building :
         {"Guild", "Challenges", "Pvp", "Events", "BattlePass", "Quests", "Mail", "Inventory"}) {
        Enter(building);
        visit(building);
    }
    // The hero is reached through the roster and the profile through the portrait, so each waits
    // for an element of its own.
    OpenTab("Roster");
    Tap("Cards/korvash");
    Play().WaitFor("CharacterManagementView/Header");
    visit("Hero");
    Tap("TopBarView/Portrait");
    Play().WaitFor("PlayerProfileView");
    visit("Profile");
}

std::string Tourist::WhatIsShown() {
    // The set sorts the lines and drops repeated ones, so two walks can be compared whatever order
    // the components are found in.
    std::set<std::string> lines;
    const auto note = [&](std::string_view place) {
        const auto add = [&](const Component& component, const std::string& text) {
            const std::string path = PathOf(*component.GetGameObject());
            // The toaster comes and goes.
            if (IsShown(*component.GetGameObject()) && path.find("ObjectiveToasterView") == path.npos)
                lines.insert(fmt::format("{}: {} {}\n", place, path, WithoutTimes(text)));
        };
        Play().Wait(1);
        for (const Label* const label : FindComponents<Label>())
            add(*label, label->Text());
        for (const auto* const badge : FindComponents<InGameNotificationBlip>())
            add(*badge, "");
    };
    WalkAround(note);
    // By now all greetings have come.
    note("Town");
    return fmt::to_string(fmt::join(lines, ""));
}

void Tourist::TakeRewards() {
    Tap("RewardPopupView/Confirm");
    Play().WaitUntilGone("RewardPopupView");
}

bool Tourist::Fight(const std::string& screen, const std::string& pictures) {
    constexpr auto Warning = "ModalTwoChoicesTwoTextsPopupView/Secondary";
    Tap(screen + "/Main");
    // The warning doesn't always come, so either it or the screen's going ends the wait.
    Play().WaitUntil("it goes on", [&] { return Play().Sees(Warning) || !Play().Sees(screen); });
    if (Play().Sees(Warning)) Tap(Warning);
    if (!pictures.empty()) {
        WaitForBattle(*this);
        // The banner with the objective hides the enemies at first.
        Play().Wait(4);
        Look(pictures + "-battle", "BattleView");
    }
    const bool isWon = AutoplayBattle(*this);
    Play().Wait(4);
    if (!pictures.empty()) Look(pictures + "-results", "Results");
    LeaveResults(*this);
    return isWon;
}

// A popup above the town counts as being away. The stack must be checked for emptiness before
// back() is called on it.
bool Tourist::IsHome() {
    const NavigationModel& model = Get<NavigationManager>()->Model();
    return !model.CurrentPopup() && !model.ViewStack.empty() &&
           model.TypeOf(model.ViewStack.back())->Name() == std::string_view("MainHubView");
}

void Tourist::Settle() {
    // A touch needs these steps to start its navigation. Without them the queue could still be
    // empty from before, and the wait would end too early.
    Play().Step(2);
    Play().WaitUntil("the views have settled", [&] {
        const auto ways = AHomeContext::TryGet<IHomeNavigationController>();
        return ways && !ways->IsLoading() && Get<NavigationManager>()->Model().NavigationQueue.empty();
    });
    Play().Wait(1);
}

void Tourist::WaitUntilAway() {
    // Settle alone could be content with a town that hasn't begun to close.
    Play().WaitUntil("the town is left", [&] { return !IsHome(); });
    Settle();
}

}  // namespace Havrel
