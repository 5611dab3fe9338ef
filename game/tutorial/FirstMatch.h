#pragma once

// What becomes of a new player after his first match. Either way he gets the chips that players begin with,
// and is never led into it again.
namespace FirstMatch {

void End();
void Skip(); // he has left it

}
