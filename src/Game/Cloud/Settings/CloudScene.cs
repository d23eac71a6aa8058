using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The picture of the small account pages: the cloud of the cloud save with a sign on it.</summary>
static class CloudScene
{
    const float Width = 812;
    const float Height = 250;

    /// <returns>The sign.</returns>
    public static Picture Add(SceneObject parent, Art sign)
    {
        var sky = Kit.Picture(parent, new SunburstArt(Width, Height, Palette.Blue));
        AddCloud(0.24f, 112, 74);
        AddCloud(0.2f, 716, 58);
        AddCloud(0.5f, Width / 2, 142);
        var picture = Kit.Picture(sky, sign).CentredAt(Width / 2, 128);
        foreach (var (x, y, radius) in new[] { (214f, 168f, 20f), (606, 186, 24), (586, 52, 15) })
            Kit.Picture(sky, new SparkArt(radius)).CentredAt(x, y);

        return picture;

        void AddCloud(float scale, float x, float y)
        {
            var cloud = new PuffyCloudArt(scale);
            Kit.Picture(sky, cloud).At(x - cloud.Origin.X, y - cloud.Origin.Y);
        }
    }
}
