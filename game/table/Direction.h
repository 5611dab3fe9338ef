#pragma once

// The side of a placed tile at which the line goes on. Top and Bottom are a tile's two ends; Right and Left
// are the long sides of a double.
enum class Direction : int { Right, Left, Top, Bottom };
