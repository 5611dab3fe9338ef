#pragma once
#include <string>

// Whom the game believes when a server shows who it is: the authorities that this device trusts, and these.
namespace Certificates {

// Trusts one more certificate (PEM text), for connections made from now on.
void Trust(const std::string& certificate);

// All that were added.
const std::string& Added();

}
