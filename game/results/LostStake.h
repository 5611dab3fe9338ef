#pragma once
class IDataService;

// What the player loses with his match, and how much of it a video brings back on the way out.
namespace LostStake {

// Of a match on the server, from the moment on in which he sees his tiles, or one of Draw or Block of which
// it knows. Else there is nothing to lose.
int Chips(IDataService& data);
// The dearer rooms give more, but none more than half of the stake: who leaves is never better off than who
// plays on. The server pays it once he has left.
int ChipsForLeaver(IDataService& data);

}
