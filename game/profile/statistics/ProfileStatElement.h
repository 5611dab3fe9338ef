/*
 * Splits a shown value into when, where and what. The base class decides when to update, the image
 * and text classes decide where the value goes, and their subclasses only have to tell what it is
 * in GetStat. Created must have run before Enabled, which uses dataService.
 */
#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

#include <string>

class IDataService;
class Image;
class PlayerData;
class Text;

// Something of the player that is always up to date, wherever it stands.
class ProfileStatElement : public Component {
protected:
    void Created() override;
    void Enabled() override;

    // Called on enabling and after each update of the player, so it should bear being repeated.
    virtual void UpdateValue(const PlayerData& player) = 0;

    Ref<IDataService> dataService;
};

class ProfileStatImageElement : public ProfileStatElement {
public:
    Ref<Image> statImage;

    void Fields(FieldList& f) override;

protected:
    void UpdateValue(const PlayerData& player) override;
    virtual Ref<Picture> GetStat(const PlayerData& player) const = 0;
};

class ProfileStatTextElement : public ProfileStatElement {
public:
    Ref<Text> statText;

    void Fields(FieldList& f) override;

protected:
    void UpdateValue(const PlayerData& player) override;
    virtual std::string GetStat(const PlayerData& player) const = 0;
};
