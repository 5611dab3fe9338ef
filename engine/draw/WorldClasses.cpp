/*
 * Registers five classes with Classes, each under the text by which it can be named from then on.
 */
#include "engine/draw/WorldClasses.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Lamp.h"
#include "engine/draw/MeshView.h"
#include "engine/input/HitBox.h"
#include "engine/scene/Classes.h"

void AddWorldClasses() {
    Classes::Add<Camera>("Camera");
    Classes::Add<HitBox>("HitBox");
    Classes::Add<Lamp>("Lamp");
    Classes::Add<Material>("Material");
    Classes::Add<MeshView>("MeshView");
}
