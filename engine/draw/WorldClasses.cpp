#include "engine/draw/WorldClasses.h"

#include "engine/draw/Camera.h"
#include "engine/input/HitBox.h"
#include "engine/scene/Classes.h"

void AddWorldClasses() {
    Classes::Add<Camera>("Camera");
    Classes::Add<HitBox>("HitBox");
}
