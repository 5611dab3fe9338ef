#pragma once

class SceneObject;

// For a window or a screen that is about to be seen: all pictures that its components name, those of its
// hidden parts included, are read from now on, so that no frame has to wait for them.
void ReadPicturesAhead(const SceneObject& window);
