namespace Cabinet;

/// <summary>What a page stands in.</summary>
partial class Kit
{
    static readonly (float X, float Y, float Width)[] Clouds =
        [(144, 166, 224), (760, 260, 189), (464, 136, 118), (42, 498, 165), (901, 574, 177)];

    /// <summary>The castle in its garden, behind a whole page, with a goal coin on its keep.</summary>
    public static SceneObject Castle(SceneObject parent, int goal)
    {
        var scene = parent.AddChild("Castle");
        scene.Transform.Fill();
        Picture(scene, new SkyArt()).At(0, 0);
        foreach (var (x, y, width) in Clouds)
            Picture(scene, new CloudArt(width)).At(x, y);

        Picture(scene, new HillsArt()).At(0, 0);
        Picture(scene, new CastleArt()).At(0, 0);
        foreach (var (place, width) in CastleArt.Flags)
            Picture(scene, new FlagArt(width)).At(place.X, place.Y);

        var (x0, y0) = (CastleArt.GoalCentre.X, CastleArt.GoalCentre.Y);
        Picture(scene, new GlowArt(210, Palette.Glow, 0.45f)).CentredAt(x0, y0);
        Picture(scene, new CoinArt(goal, CastleArt.GoalDiameter / 2)).CentredAt(x0, y0);
        Picture(scene, new GardenArt()).At(0, 0);
        return scene;
    }
}
