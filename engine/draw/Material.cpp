#include "engine/draw/Material.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

namespace {

// The names that materials know, and the place of each among the values of its kind. world.glsl has the same
// names. Those with one place never meet in one shader.
struct Name {
    const char* name;
    std::size_t place;
};
constexpr std::array colorNames = {
    Name{"_Color", 0},     // the tint; a see-through one makes the object so
    Name{"_LowColor", 1},  // what the first one becomes towards the bottom
    Name{"_MarkColor", 2}, // pips
    Name{"_PinColor", 3},  // the brass pin, a back's lozenge
    Name{"_FColor", 1},    // what is white in a grey picture
    Name{"_SColor", 2},    // and what is black
};
constexpr std::array numberNames = {
    Name{"_Blend", 0},         // from the plain look to the highlighted one
    Name{"_FadeState", 0},     // from the first picture to the second
    Name{"_Size", 0},          // of a blur, in units of the canvas
    Name{"_Side", 0},          // where an emblem lies: -1 is the left half, 1 the right one, 0 nowhere
    Name{"_Fill", 1},          // how much of a frame's inside is filled
    Name{"_Border", 1},        // where a tile begins to be seen, from 0 to 1 across the screen
    Name{"_BorderFeather", 2}, // over which width it does
    Name{"_EndBorder", 3},     // where it is no longer seen
};
constexpr std::array pictureNames = {
    Name{"_MainTex", 0},
    Name{"_MainTex01", 0},
    Name{"_MainTex02", 1},
};

template<class Names>
std::size_t PlaceOf(const Names& names, std::string_view wanted) {
    for (const Name& name : names) {
        if (name.name == wanted) return name.place;
    }
    throw std::invalid_argument(fmt::format("No material has a \"{}\"", wanted));
}

}

std::uint64_t Material::NextVersion() {
    static std::uint64_t last = 0;
    return ++last;
}

Ref<Material> Material::Load(std::string_view path) {
    const Ref<Material> material = LoadData<Material>(fmt::format("materials/{}", path));
    const bool isNew = material && std::ranges::find(usedShaders, material->shader) == usedShaders.end();
    if (isNew) usedShaders.push_back(material->shader);
    return material;
}

Own<Material> Material::Copy() const {
    Own<Material> copy = Make<Material>(ResourcePath());
    copy->shader = shader;
    copy->order = order;
    copy->values = values;
    return copy;
}

template<class T>
void Material::Set(T& value, const std::type_identity_t<T>& newValue) {
    if (value == newValue) return;
    value = newValue;
    version = NextVersion();
}

void Material::SetOrder(int newOrder) {
    Set(order, newOrder);
}

Color Material::GetColor(std::string_view name) const {
    return values.colors[PlaceOf(colorNames, name)];
}

void Material::SetColor(std::string_view name, Color color) {
    Set(values.colors[PlaceOf(colorNames, name)], color);
}

float Material::GetNumber(std::string_view name) const {
    return values.numbers[PlaceOf(numberNames, name)];
}

void Material::SetNumber(std::string_view name, float number) {
    Set(values.numbers[PlaceOf(numberNames, name)], number);
}

void Material::SetPicture(std::string_view name, Ref<Picture> picture) {
    Set(values.pictures[PlaceOf(pictureNames, name)], picture);
}

void Material::Fields(FieldList& f) {
    f("shader", shader);
    f("order", order);
    for (const Name& name : colorNames) f(name.name, values.colors[name.place]);
    for (const Name& name : numberNames) f(name.name, values.numbers[name.place]);
    for (const Name& name : pictureNames) f(name.name, values.pictures[name.place]);
}
