/*
 * Joins infographics to the presentation side. The registered engine keeps no state: pictures that
 * it stores, finds or releases lie in the one ZavadovDataModel that the pages use too.
 * useResourceSet() fills the same model, with paths, motions, defaults and fonts at once and the
 * default picture when its loading ends.
 */
#include "infographics/zavadov_engine.h"

#include "infographics/model/zavadov_constants.h"
#include "infographics/model/zavadov_data_model.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "runtime/asset/resource_set.h"

namespace rillex::infographics {

namespace {

class ZavadovEngine : public presentation::ElementEngine {
public:
    std::optional<Picture> picture(const QString& path) const override
    {
        // An unknown path yields an empty Asset, so a picture that was never stored and one
        // without content both come back as nullopt.
        const Asset kept = ZavadovDataModel::instance().arrAllImages.value(path);
        return kept.picture.isNull() ? std::nullopt : std::optional(Picture { kept.picture, kept.bytes });
    }

    void storePicture(const QString& path, const QImage& picture) override { ZavadovDataModel::instance().storeImage(path, picture); }
    void releasePictures() override { ZavadovDataModel::instance().clear(); }
    void setAssetBase(const QString& address) override { ZavadovConstants::STR_APP_URL.set(address); }
};

} // namespace

void registerEngine()
{
    presentation::ElementEngine::registerFor(presentation::Constants::STR_NODE_ZAVADOV, make<ZavadovEngine>());
}

void useResourceSet(const Callback<>& ready)
{
    const QString root = resourceRoot(u"infographics"_s);
    ZavadovConstants::STR_RESOURCES_PATH.set(root);
    ZavadovConstants::STR_FONT_PATH.set(resourceRoot(u"fonts"_s));
    ZavadovConstants::STR_ICON_PATH.set(resourceRoot());

    ZavadovDataModel& model = ZavadovDataModel::instance();
    model.xmlAnimationList = readResourceXml(u"infographics/motions.xml"_s);
    model.xmlDefaultProperties = readResourceXml(u"infographics/defaultProperties.xml"_s);
    model.setXmlFonts(readResourceXml(u"fonts/fonts.xml"_s));
    // Searches the model's fonts at each call, so a list set later counts as well; a name that is
    // not listed gives nullopt.
    model.fnGetFont = [&model](const QString& name) {
        const Xml font = model.xmlFonts().childWith(u"name"_s, name);
        return font ? std::optional(ui::FontVO(font)) : std::nullopt;
    };
    // A failed load is logged but still ends in ready(), so a host that waits for it is not held
    // up.
    loadPicture(root, u"default_picture.png"_s, [&model, ready](const Asset& asset) {
        if (asset.isFault())
            log(u"Can't load infographics/default_picture.png: "_s + asset.fault);
        model.bmpdDefaultImage = asset.picture;
        ready();
    });
}

} // namespace rillex::infographics
