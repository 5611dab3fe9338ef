#pragma once

// Lets templates name the components of the table's chat.
void AddChatClasses();
