#pragma once

// Lets data assets name the settings of the connections to servers.
void AddNetClasses();
