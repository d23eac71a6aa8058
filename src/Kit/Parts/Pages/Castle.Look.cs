/*
 * Builds the castle scene in layers, from the sky at the back to the garden in front. BuildLook
 * keeps the clouds, flags and coin in fields, because EachFrame animates the first two and the
 * Goal setter swaps the coin's art.
 */
namespace UiKit;

partial class Castle
{
    static readonly (float X, float Y, float Width)[] cloudPlaces =
        [(144, 166, 224), (760, 260, 189), (464, 136, 118), (72, 498, 165), (824, 560, 177)];

    Picture[] clouds;
    SceneObject[] flags;
    Picture goalCoin;

    /// <summary>Must be set before the look is built.</summary>
    public SceneryColors Colors { get; set; } = SceneryColors.Day;

    protected override void BuildLook()
    {
        Kit.Picture(this, new SkyArt(Colors)).At(0, 0);
        clouds = [.. cloudPlaces.Select(cloud => Kit.Picture(this, new CloudArt(cloud.Width)).At(cloud.X, cloud.Y))];
        Kit.Picture(this, new HillsArt(Colors)).At(0, 0);
        Kit.Picture(this, new CastleArt()).At(0, 0);
        flags = [.. CastleArt.Flags.Select(flag => AddFlag(flag.Place, flag.Width))];

        var (x, y) = (CastleArt.GoalCentre.X, CastleArt.GoalCentre.Y);
        Kit.Picture(this, new GlowArt(185, Palette.Glow, 0.45f)).CentredAt(x, y);
        // Goal is 0 until it is set, and the coin is then drawn with 1.
        goalCoin = Kit.Picture(this, new CoinArt(Math.Max(1, Goal), CastleArt.GoalDiameter / 2)).CentredAt(x, y);
        Kit.Picture(this, new GardenArt(Colors)).At(0, 0);
    }

    /// <summary>The pivot is at the pole, on the left edge.</summary>
    SceneObject AddFlag(SKPoint place, float width)
    {
        var flag = Kit.Picture(this, new FlagArt(width)).Object;
        flag.Transform.Pivot = new Vector2(0, 0.5f);
        flag.Transform.SetAnchor(0, 1);
        // The pivot is halfway down the flag, so half its height is subtracted to put its top at
        // place.Y: 100 with a height of 40 gives -120.
        flag.Transform.AnchoredPosition = new Vector2(place.X, -place.Y - flag.Transform.Height / 2);
        return flag;
    }
}
