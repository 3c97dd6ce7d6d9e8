#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/asset/artwork_library.h"

namespace rillex::gallery {

// The animations and the larger pictures. The drop shows three levels.
void fillClipsPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Clips and pictures"_s);
    for (const int frame : { 1, 12, 20 }) {
        const auto drop = artwork::createClip(u"mc_water_drop"_s);
        as<Clip>(drop->descendantNamed(u"water_drop_anim"_s))->goToAndStop(frame);
        sheet->addCard(u"mc_water_drop, frame %1"_s.arg(frame), 1, 240)->addChild(drop);
    }
    for (const QString& name : { u"mc_loader_anim"_s, u"loginLogo"_s, u"mobilePreloaderIcon"_s })
        sheet->addCard(name, 1, 140)->addChild(artwork::create(name));
}

} // namespace rillex::gallery
