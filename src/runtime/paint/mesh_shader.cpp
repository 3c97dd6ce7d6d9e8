#include "runtime/paint/shader.h"

namespace rillex {
namespace {

// From the corners (0, 0), (1, 0) and (0, 1) to those of a triangle.
QTransform spannedBy(const std::array<QPointF, 3>& corners)
{
    const QPointF across = corners[1] - corners[0];
    const QPointF down = corners[2] - corners[0];
    return { across.x(), across.y(), down.x(), down.y(), corners[0].x(), corners[0].y() };
}

// How far a pixel's middle lies on the inner side of an edge.
struct Edge {
    double at(int x, int y) const { return perColumn * (x + 0.5) + perRow * (y + 0.5) + origin; }

    double perColumn = 0;
    double perRow = 0;
    double origin = 0;
};

struct Facet {
    Facet(const std::array<QPointF, 3>& corners, const QTransform& toDevice) : toDevice(toDevice)
    {
        const double inward = spannedBy(corners).determinant() > 0 ? 1 : -1;
        for (size_t i = 0; i < edges.size(); ++i) {
            const QPointF along = corners[(i + 1) % 3] - corners[i];
            const QPointF normal = QPointF(-along.y(), along.x()) * inward / std::hypot(along.x(), along.y());
            edges[i] = { normal.x(), normal.y(), -QPointF::dotProduct(normal, corners[i]) };
        }
    }

    double depthAt(int x, int y) const { return std::min({ edges[0].at(x, y), edges[1].at(x, y), edges[2].at(x, y) }); }

    // How many pixels lie inside from this one on; one at least.
    int runFrom(int x, int y, int most) const
    {
        double run = depthAt(x, y) < 0 ? 1 : most;
        for (const Edge& edge : edges) {
            if (edge.perColumn < 0)
                run = std::min(run, 1 + edge.at(x, y) / -edge.perColumn);
        }
        return int(std::max(run, 1.0));
    }

    std::array<Edge, 3> edges;
    QTransform toDevice;
    mutable std::unique_ptr<Shader> shader; // most tiles need few of them
};

// Each pixel takes its colour from one triangle alone, so that there is no edge between two. The soft pixels around the
// mesh take it from the nearest.
class MeshShader : public Shader {
public:
    MeshShader(const ImagePaint& paint, std::vector<Facet> facets)
        : _paint { paint.image, paint.matrix, paint.repeat, paint.smooth }, _facets(std::move(facets))
    {
    }

    const QRgb* colors(int x, int y, int length, QRgb* buffer) const override
    {
        for (int done = 0; done < length;) {
            const Facet& facet = facetAt(x + done, y);
            const int run = facet.runFrom(x + done, y, length - done);
            if (!facet.shader)
                facet.shader = make(_paint, facet.toDevice);
            if (!facet.shader)
                std::fill_n(buffer + done, run, 0);
            else if (const QRgb* colors = facet.shader->colors(x + done, y, run, buffer + done); colors != buffer + done)
                std::copy_n(colors, run, buffer + done);
            done += run;
        }
        return buffer;
    }

private:
    const Facet& facetAt(int x, int y) const
    {
        const Facet* nearest = &_facets.front();
        double deepest = nearest->depthAt(x, y);
        for (auto facet = _facets.begin() + 1; facet != _facets.end() && deepest < 0; ++facet) {
            if (const double depth = facet->depthAt(x, y); depth > deepest) {
                nearest = &*facet;
                deepest = depth;
            }
        }
        return *nearest;
    }

    ImagePaint _paint;
    std::vector<Facet> _facets;
};

} // namespace

std::unique_ptr<Shader> Shader::makeForMesh(const ImagePaint& paint, const QTransform& toDevice)
{
    const QTransform device = toDevice; // a copy: other threads look at the matrix, too
    std::vector<Facet> facets;
    for (const MeshTriangle& triangle : *paint.mesh) {
        const std::array<QPointF, 3> shown { device.map(triangle.to[0]), device.map(triangle.to[1]), device.map(triangle.to[2]) };
        const QTransform source = spannedBy(triangle.from);
        if (source.isInvertible() && spannedBy(shown).isInvertible())
            facets.emplace_back(shown, source.inverted() * spannedBy(shown));
    }
    if (facets.empty() || paint.image.isNull())
        return nullptr;
    return std::make_unique<MeshShader>(paint, std::move(facets));
}

} // namespace rillex
