#pragma once

// Lets templates name what stands in the world and what sees it.
void AddWorldClasses();
