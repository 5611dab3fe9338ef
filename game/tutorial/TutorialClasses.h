#pragma once

// What templates can name of this folder.
void AddTutorialClasses();
