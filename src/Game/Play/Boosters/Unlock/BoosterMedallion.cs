namespace Quenmarsh.Vellacor.Endless;

/// <summary>A booster's icon on a large tile, for the top of a popup.</summary>
static class BoosterMedallion
{
    const float Side = 290;
    const float IconLength = 210;

    /// <returns>The icon's picture.</returns>
    public static Picture Add(SceneObject parent, BoosterInfo booster)
    {
        var tile = Kit.Picture(parent, ButtonArt.Booster(Side) with { Radius = 0.27f * Side, Lip = 22 });
        var icon = Kit.Picture(tile, IconOf(booster));
        icon.Object.Transform.AnchoredPosition = new Vector2(0, 12);
        return icon;
    }

    /// <summary>The label for the amount, on the tile's lower right corner.</summary>
    public static Label AddCount(SceneObject parent)
    {
        var count = Kit.Title(parent, size: 104, on: Palette.Blue);
        count.Object.Transform.SetAnchor(0.5f, 0.5f);
        count.Object.Transform.Size = new Vector2(220, 120);
        count.Object.Transform.AnchoredPosition = new Vector2(150, -96);
        return count;
    }

    public static Art IconOf(BoosterInfo booster) => booster.Icon.At(IconLength, Palette.Cream);
}
