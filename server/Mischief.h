#pragma once
#include <string>

// What tests make the server do wrong on its lines.
struct Mischief {
    int messagesUntilCut = 0;  // in either direction, then the line breaks without a word; 0 is never
    double delay = 0;          // seconds until a message leaves
    bool isSilent = false;     // hears and says nothing, while the line stays open
    bool isOutOfOrder = false; // each second message overtakes the one before
    std::string rubbish;       // comes before each message
};
