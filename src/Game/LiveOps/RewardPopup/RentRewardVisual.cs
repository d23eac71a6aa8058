namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes the rent booster's label over a reward image, so that its hourglass isn't mistaken for a timer.</summary>
public static class RentRewardVisual
{
    const string AreaName = "RentRewardSpriteArea";

    /// <summary>The label is created once per image, and hidden while the image shows another reward.</summary>
    public static void Apply(Picture? image, bool isRent)
    {
        if (image is null)
            return;

        var area = image.Object.Find(AreaName);
        if (!isRent || image.Art is not { Size: var size })
        {
            area?.SetActive(false);
            return;
        }

        area ??= AddArea(image);
        area.SetActive(true);
        area.Transform.Size = new Vector2(size.Width, size.Height);
        var factor = image.Object.Transform.Size / area.Transform.Size;
        area.Transform.Scale = new Vector3(image.KeepsAspect ? new Vector2(Math.Min(factor.X, factor.Y)) : factor, 1);
        var label = area.GetInChildren<Label>()!;
        label.Style = ButtonArt.Text(0.27f * size.Height, Palette.Purple);
        label.SmallestSize = 0.15f * size.Height;
    }

    static SceneObject AddArea(Picture image)
    {
        var area = image.Object.AddChild(AreaName);
        Kit.Title(area, Texts.Get("Reward_RentLabel"));
        return area;
    }
}
