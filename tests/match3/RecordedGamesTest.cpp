/*
 * Replays games from fixed seeds and compares them with stored results, so that a changed draw,
 * rule or order shows. Record folds the match data of a game into one CRC, while the final board,
 * the next uid and the next random number are compared on their own. The second test does the same
 * for boards as they begin. The stored values also depend on how tiles and boards are written as
 * text.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "support/bytes/Crc.h"
#include "tests/match3/TestBoard.h"

namespace Brannoc {
namespace {

/// Everything that the match data of a game tell, as one number.
class Record {
public:
    // The labels, the order of the lists and the text of the tiles go into the checksum, so a
    // change to one of them makes the stored values useless even if the games stay the same.
    void Add(const MatchData& data) {
        Add("matched", data.GetMatchedTiles());
        Add("removed", data.GetRemovedTiles());
        Add("modified", data.GetModifiedTiles());
        Add("moved", data.GetMovedTiles());
        Add("added", data.GetAddedTiles());
        for (std::size_t wave = 0; wave < data.TileWaves().size(); ++wave)
            Add(fmt::format("wave {}\n", fmt::join(data.TileWaves()[wave], " ")));
        for (const TilePtr& tile : data.GetMatchedTiles())
            for (const TilePtr& hit : data.AdditionalMatches().Of(tile))
                Add(fmt::format("{} hits {}\n", tile->Uid(), hit->Uid()));
    }

    std::uint32_t Checksum() const { return _checksum; }

private:
    void Add(std::string_view name, const MatchData::Tiles& tiles) {
        for (const TilePtr& tile : tiles)
            Add(fmt::format("{} {}\n", name, tile->ToString()));
    }
    // Goes on from the last checksum, so the order of the lines counts too.
    void Add(const std::string& line) { _checksum = Crc::Calculate(line, _checksum); }

    std::uint32_t _checksum = 0;
};

// If one of these fails, battles that players have recorded no longer replay.
TEST(RecordedGames, ComeOutTheSame) {
    // By weight, one dummy comes to two plain tiles of a colour, and intel has 0.25 of 7.75 in
    // all.
    const GemWeights withDummies{
        {ColorType::Blue, {{TileType::Base, 1.0f}, {TileType::Dummy, 0.5f}}},
        {ColorType::Green, {{TileType::Base, 1.0f}, {TileType::Dummy, 0.5f}}},
        {ColorType::Purple, {{TileType::Base, 1.0f}, {TileType::Dummy, 0.5f}}},
        {ColorType::Red, {{TileType::Base, 1.0f}, {TileType::Dummy, 0.5f}}},
        {ColorType::Yellow, {{TileType::Base, 1.0f}, {TileType::Dummy, 0.5f}}},
        {ColorType::NoColor, {{TileType::Intel, 0.25f}}},
    };
    struct Case {
        int Seed;
        int Moves;
        Vector2Int Size;
        GemWeights Weights;
        std::uint32_t Checksum;
        int NextUid;
        int NextDraw;
        std::string_view Board;
    };
    const Case cases[] = {
        {12345, 300, {7, 5}, HvTileGenerator::GetDefaultWeights(), 0xa4e2ed2e, 1155, 513517290, R"(
            G  P  B  Y  R  G  P
            Y  P  B  G  G  B  Y
            P  B  Y  Y  R  B  B
            Y  R  P  G  Y  R  P
            B  Y  P  R  P  R  G)"},
        {2026, 100, {4, 5}, HvTileGenerator::GetDefaultWeights(), 0x6f73b2ae, 407, 1002636379, R"(
            P  R  R  G
            B  G  P  P
            B  P  R  B
            R  Y  P  Y
            Y  G  G  B)"},
        {4, 300, {5, 4}, withDummies, 0xa646eff5, 1170, 1017024443, R"(
            R  P  P  R  Y
            P  G  P  Pd Bd
            P  B  B  Y  Rd
            B  G- Rd P  Rd)"},
    };
    for (const Case& each : cases) {
        TestBoard board(TileGrid(each.Size.X, each.Size.Y), each.Seed);
        // The uids and weights must be set before Initialize, which fills the board with them.
        board.Generator().NextTileUid = 0;
        board.Generator().ChangeWeights(each.Weights);
        Record record;
        GridController::Initialize(board, board.Data);
        record.Add(board.Data);
        // Moves are picked with random numbers of their own, so that picking takes none from the
        // board's.
        Random player(each.Seed);
        for (int i = 0; i < each.Moves; ++i)
            board.PlayRandomMove(player, [&] { record.Add(board.Data); });
        EXPECT_EQ(ToText(board.TileGrid), Drawn(each.Board)) << "seed " << each.Seed;
        EXPECT_EQ(record.Checksum(), each.Checksum);
        EXPECT_EQ(board.Generator().NextTileUid, each.NextUid);
        // Tells the state of the random numbers: one draw too many or too few is noticed even if
        // the boards agree.
        EXPECT_EQ(board.Random.Next(), each.NextDraw);
    }
}

TEST(RecordedGames, BeginOnTheSameBoards) {
    const std::pair<Vector2Int, std::uint32_t> cases[] = {
        {{7, 5}, 0x887c84e4}, {{6, 6}, 0x5b054a99}, {{5, 3}, 0x74f2145}};
    for (const auto& [size, expected] : cases) {
        std::uint32_t checksum = 0;
        for (int seed = 0; seed < 300; ++seed) {
            TestBoard board(TileGrid(size.X, size.Y), seed);
            GridController::Initialize(board, board.Data);
            // One checksum runs through the boards of 300 seeds, so a failure tells the size but
            // not the seed.
            checksum = Crc::Calculate(ToText(board.TileGrid), checksum);
        }
        EXPECT_EQ(checksum, expected) << size.X << " by " << size.Y;
    }
}

}  // namespace
}  // namespace Brannoc
