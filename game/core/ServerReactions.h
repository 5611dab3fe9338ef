#pragma once

class NetworkService;

// Lets players see at once what the server says, and what it leaves unanswered: as dialogs, covers, and ways
// to a table, back to the menu or to a restart.
void AddServerReactions(NetworkService& network);
