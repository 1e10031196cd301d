/*
 * Checks how marked-up text is parsed into runs, and how labels measure, wrap, shrink, cut,
 * hit-test and paint it. The parser's main test turns the runs into a short description and
 * compares strings. The Labels tests hang their labels under one canvas and read sizes and carets
 * straight from the label, but a size fitter acts only once the loop is stepped. The last two
 * compare painted pictures and pixels of a screenshot.
 */
#include <gmock/gmock.h>

#include "engine/drawing/FramePainter.h"
#include "engine/drawing/Screenshot.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "tests/kit/RecordedLog.h"

namespace Ostrel {
namespace {

/// Each run in brackets, with what is special about it in front.
std::string Describe(const RichText& text) {
    std::string description;
    for (const RichText::Run& run : text.Runs) {
        if (run.Tint) description += '#' + run.Tint->ToHexRgba();
        if (run.Scale != 1) description += std::to_string(static_cast<int>(run.Scale * 100 + 0.5f)) + '%';
        if (run.IsBold) description += 'b';
        if (run.IsItalic) description += 'i';
        if (run.Link) description += '@' + *run.Link;
        description += '[' +
                       (run.Icon ? "icon " + std::to_string(*run.Icon)
                                 : text.Text.substr(run.Begin, run.End - run.Begin)) +
                       ']';
    }
    return description;
}

TEST(RichText, ReadsTagsAndLeavesAllElseAsText) {
    FrameLoop loop;
    // Sizes are relative to the 40 passed to Parse: 30 gives 75%, and the 60% inside it is 60% of
    // 40, not of 30. 99999 is held to 1000%, while 1e30 is refused and left as text. Closing tags
    // need not mirror the opening order, as the overlap of b and i shows.
    const std::pair<const char*, const char*> cases[] = {
        {"<style=coin></style><style=\"textPenalty\">500", "[icon 1]#FF6473FF[500]"},
        {"<color=red>a<color=#00FF0080>b</color>c</color>d", "#FF0000FF[a]#00FF0080[b]#FF0000FF[c][d]"},
        {"<size=30>a<size=60%>b</size></size><size=0.25em>c", "75%[a]60%[b]25%[c]"},
        {"<B>a<i angle=20>b</b>c</i><br>", "b[a]bi[b]i[c][\n]"},
        {"<link=\"TOS\">terms</link><sprite=7>", "@TOS[terms][icon 7]"},
        {"<style=newstat>a<style=>b</style>c</style>d",
         "#6FF08CFFb[ › ]#6FF08CFFb[a]#6FF08CFFb[b]#6FF08CFFb[c][d]"},
        {"</color></style>a", "[a]"},
        {"1 < 2 <b>x", "[1 < 2 ]b[x]"},
        {"<wave><size=big><sprite=9999><color=>", "[<wave>][<size=big>][<sprite=9999>][<color=>]"},
        {"<size=1e30>a<size=99999>b", "[<size=1e30>a]1000%[b]"},
        {"a\xFF<b", "[a\uFFFD<b]"}};
    for (const auto& [markup, expected] : cases)
        EXPECT_EQ(Describe(RichText::Parse(markup, 40)), expected) << markup;
}

TEST(RichText, TellsOfAnUnknownStyleOnce) {
    FrameLoop loop;
    // The log is set up before parsing to catch the message of the first use; the second use adds
    // none.
    RecordedLog log;
    EXPECT_EQ(RichText::Parse("<style=nope>a</style><style=nope>b", 40).Text, "ab");
    EXPECT_EQ(log.Messages.size(), 1u);
}

class Labels : public testing::Test {
protected:
    Label& Add(std::string_view text, Vector2 size = {400, 200}) {
        auto* const label = GameObject::CreateRect("Label", Root->GetTransform())->AddComponent<Label>();
        label->GetRectTransform()->SetSizeDelta(size);
        label->SetText(text);
        return *label;
    }

    static constexpr const char* Long =
        "Swap two gems to line up three of a colour, and they strike the enemy above.";

    // Declared before Root, so that the loop exists when the canvas is created.
    FrameLoop Loop;
    Canvas* Root = GameObject::CreateRect("Canvas")->AddComponent<Canvas>();
};

TEST_F(Labels, GrowWithTheirWrappedText) {
    Label& label = Add("Swap", {400, 0});
    label.GetGameObject()->AddComponent<ContentSizeFitter>()->SetMode(Axis::Vertical, FitMode::PreferredSize);
    Loop.Step(0.1);
    const float line = label.GetRectTransform()->Size().Y;
    EXPECT_NEAR(line, 49, 1);

    label.SetText(Long);
    Loop.Step(0.1);
    EXPECT_EQ(label.LineCount(), 4);
    EXPECT_NEAR(label.GetRectTransform()->Size().Y, 4 * line, 0.1);
}

TEST_F(Labels, StayOnOneLineInTheWidthThatTheyPrefer) {
    Label& label = Add(Long);
    // Odd and fractional sizes bring out rounding: a preferred width that is a hair too small
    // would wrap the last word.
    for (const float size : {0.4f, 23.f, 37.f, 91.f}) {
        label.SetFontSize(size);
        label.GetRectTransform()->SetSizeDelta({label.PreferredWidth(), size});
        EXPECT_EQ(label.LineCount(), 1) << size;
    }
}

TEST_F(Labels, ShrinkOrAreCutToStayWithin) {
    for (const bool wraps : {false, true}) {
        Label& shrunk = Add(Long, {400, 100});
        shrunk.SetWraps(wraps);
        shrunk.SetShrinksTo(5);
        Label& cut = Add(Long, {400, 100});
        cut.SetWraps(wraps);
        cut.SetEllipsis(true);
        for (Label* const label : {&shrunk, &cut}) {
            // The lower bound catches text that is shrunk or cut more than needed, and 401 leaves
            // one unit for rounding.
            EXPECT_THAT(label->TextRect().Width, testing::AllOf(testing::Gt(300), testing::Lt(401)));
            EXPECT_LT(label->TextRect().Height, 101);
        }
        // Two lines of about 49 fit into the height of 100, a third would not.
        EXPECT_EQ(cut.LineCount(), wraps ? 2 : 1);
    }
}

TEST_F(Labels, FindTheLinkAndTheCaretUnderAPoint) {
    Label& label = Add("Read<br>the <link=\"TOS\">terms</link> now");
    label.SetAlignment(TextAlignment::BottomRight);
    // Two units right of the caret, the point lies on the letter that starts at this byte, not on
    // the border between two.
    const auto at = [&](std::size_t byte) { return label.CaretAt(byte).Center() + Vector2{2, 0}; };

    // Bytes count in the plain text, where the break is one byte: the link covers 9 to 13, 14 is
    // the space after it and 18 is the end.
    EXPECT_EQ(label.LinkAt(at(9)), "TOS");
    EXPECT_EQ(label.LinkAt(at(14)), std::nullopt);
    EXPECT_EQ(label.LinkAt(at(9) + Vector2{0, 50}), std::nullopt);
    EXPECT_EQ(label.CaretIndexAt(at(11)), 11u);
    // A label of 400 by 200 centred on its origin reaches right to 200 and down to -100.
    EXPECT_NEAR(label.CaretAt(18).X, 200, 0.1);
    EXPECT_NEAR(label.CaretAt(18).Y, -100, 0.1);
}

TEST_F(Labels, ShowWhatPlayersWroteAsItStands) {
    Label& label = Add("<size=900>hi");
    EXPECT_EQ(label.PlainText(), "hi");
    label.SetRichText(false);
    EXPECT_EQ(label.PlainText(), "<size=900>hi");
    EXPECT_EQ(Instantiate(label.GetGameObject())->GetComponent<Label>()->PlainText(), "<size=900>hi");
}

TEST_F(Labels, ArePaintedAgainOnlyWhenTheyLookDifferent) {
    Label& label = Add("100");
    FramePainter painter;
    const auto picture = [&] { return painter.Paint().Batches().front().Picture; };
    const auto first = picture();

    // None of these three changes how the letters look in the label's own colour and size, so the
    // same picture is kept.
    label.SetAlpha(0.5f);
    label.SetText("100");
    label.GetTransform()->SetLocalScale({1.1f, 1.1f, 1});
    EXPECT_EQ(picture(), first);
    label.SetColor(Color::Red());
    const auto red = picture();
    EXPECT_NE(red, first);
    label.SetText("101");
    EXPECT_NE(picture(), red);
}

TEST_F(Labels, DrawIconsAndColoredLetters) {
    Label& label = Add("<style=gemBlue></style><color=#FF0000>I");
    label.SetFontSize(100);
    label.SetWeight(FontWeight::ExtraBold);
    const Bitmap screen = TakeScreenshot();
    const auto inMiddleOf = [&](std::size_t from, std::size_t to) {
        const Vector2 point = label.GetRectTransform()->LocalToScreen(
            (label.CaretAt(from).Center() + label.CaretAt(to).Center()) / 2);
        return screen.At(static_cast<int>(point.X), static_cast<int>(point.Y));
    };
    EXPECT_GT(inMiddleOf(0, 3).B, 200);
    EXPECT_EQ(inMiddleOf(3, 4), Color32::From(Color::Red()));
}

}  // namespace
}  // namespace Ostrel
