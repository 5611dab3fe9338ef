#pragma once

// Lets templates name the small parts that many screens share: colours of the room, switches, what moves or
// blinks, what keeps clear of notches, and buttons that need the server.
void AddThemeClasses();
