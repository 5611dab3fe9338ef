#pragma once

// Names what is seen in the world for templates: cameras, the lamp, shapes and their materials.
void AddDrawClasses();
