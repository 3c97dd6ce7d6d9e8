#include "suite/requests/xml_loader.h"

#include "runtime/xml/xml.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/requests/suite_request.h"
#include "suite/requests/ui_event.h"

namespace rillex::suite {

void XMLLoader::loadXML(const QString& url)
{
    sendSuiteRequest(url, std::nullopt, [self = Ref(this), load = ++_latestLoad](const Asset& file) {
        if (load == self->_latestLoad)
            self->loaded(file);
    });
}

void XMLLoader::loaded(const Asset& file)
{
    const Xml xml
        = file.isFault() ? Xml() : tryParseXml(file.text(), { .blanks = isIgnoreWhiteSpace ? XmlParsing::Blanks::Trim : XmlParsing::Blanks::Keep });
    const Ref<Record> answer = record({ { u"result"_s, xml ? ManageConstants::STR_SUCCESS : ManageConstants::STR_FAULT }, { u"type"_s, type } });
    if (xml)
        answer->set(u"xmlData"_s, xml);
    dispatch<UIEvent>(JWEventConstants::EVENT_XML_LOAD_COMPLETE, answer);
}

} // namespace rillex::suite
