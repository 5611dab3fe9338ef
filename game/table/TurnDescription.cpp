/*
 * Fills in a move, checks one against the seats of a table, and turns it into text or named
 * fields. The constructor that takes a Move leaves the seat and the points at their defaults; the
 * long one makes a Turn.
 */
#include "game/table/TurnDescription.h"

#include "engine/scene/EnumNames.h"

#include <fmt/ranges.h>
#include <utility>

TurnDescription::TurnDescription(Move move, const TableBoneDescription& bone) : move(move) {
    // A pass keeps the default tile, whatever is handed in with it.
    if (move != Move::Pass) tableBone = bone;
}

TurnDescription::TurnDescription(int index, const TableBoneDescription& tableBone, int pointsAmount,
                                 bool isLastTurn, bool isBlock, bool isDomino, int timer,
                                 std::vector<int> gainPoints)
    : index(index),
      tableBone(tableBone),
      pointsAmount(pointsAmount),
      isLastTurn(isLastTurn),
      timer(timer),
      gainPoints(std::move(gainPoints)),
      isBlock(isBlock),
      isDomino(isDomino),
      move(Move::Turn) {}

std::string_view TurnDescription::FindFault(std::size_t seats) const {
    // With two seats 0 and 1 pass and 2 does not. The cast is made only once the index is known
    // not to be negative.
    if (index < 0 || static_cast<std::size_t>(index) >= seats) return "nobody sits at the mover's seat";
    return tableBone.FindFault();
}

std::string TurnDescription::ToString() const {
    // The token is a sign-in, so the text tells only whether there is one: three stars or nothing.
    return fmt::format(
        "TurnDescription\nindex - {}\ntableBone - {}\ntoken - {}\npointsAmount - {}\nisLastTurn - {}\n"
        "timer - {}\ngainPoints - {}\nisBlock - {}\nisDomino - {}\nmove - {}",
        index, tableBone.bone.IsValid() ? tableBone.ToString() : "", token.empty() ? "" : "***", pointsAmount,
        isLastTurn, timer, fmt::join(gainPoints, ","), isBlock, isDomino, EnumNames<Move>::Of(move));
}

void TurnDescription::Fields(FieldList& f) {
    f("index", index);
    f("tableBone", tableBone);
    f("token", token);
    f("pointsAmount", pointsAmount);
    f("isLastTurn", isLastTurn);
    f("timer", timer);
    f("gainPoints", gainPoints);
    f("isBlock", isBlock);
    f("isDomino", isDomino);
    f("move", move);
}
