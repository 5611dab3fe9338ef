#pragma once
#include <string>

// Whom the game believes when a server shows who it is: the authorities that this device trusts.
namespace Certificates {

// Trusts one more certificate (PEM text), for connections made from now on.
void Trust(std::string certificate);

}
