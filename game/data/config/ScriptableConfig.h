#pragma once
#include "engine/scene/Classes.h"
#include "game/data/config/IConfig.h"

// One that comes with the game: assets/config/RemoteConfig.xml. What the outside service tells is written
// over it, so that whoever reads it has the latest values.
class ScriptableConfig : public DataAsset, public IConfig {
public:
    using DataAsset::DataAsset;

    static Ref<ScriptableConfig> Load(std::string_view path) { return LoadData<ScriptableConfig>(path); }

    bool HasKey(std::string_view key) const override { return GetValue(key); }
    const Value* GetValue(std::string_view key) const override;
    std::vector<std::string> GetKeys() const override;
    Data GetData() const override;

    void AddValue(std::string_view key, const Value& value) override;
    void RemoveValue(std::string_view key) override;
    void SetValue(std::string_view key, const Value& value) override;

    void Fields(FieldList& f) override { f("properties", properties); }

private:
    struct Property {
        std::string key;
        Value value;

        void Fields(FieldList& f) {
            f("key", key);
            value.Fields(f);
        }
    };

    std::vector<Property> properties;
};
