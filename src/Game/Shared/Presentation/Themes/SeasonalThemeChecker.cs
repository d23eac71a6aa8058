using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives the picture or label on its object the look of the current season.</summary>
public sealed class SeasonalThemeChecker : Component
{
    public int ImageID { get; set; }

    public int TextColorID { get; set; }

    /// <summary>If set, another component calls <see cref="Initialize"/>.</summary>
    public bool CheckOnScript { get; set; }

    public bool ActiveInHomepage { get; set; } = true;

    public void Initialize()
    {
        var themes = SeasonalTheme_SO.Instance;
        if (Object.Get<Picture>() is { } picture)
            picture.Art = themes.GetSprite(ImageID) is { } icon ? new IconArt(icon, Object.Transform.Width) : null;
        else if (Object.Get<Label>() is { } label && SKColor.TryParse(themes.GetTextMaterial(TextColorID), out var color))
            label.Color = color;
    }

    protected override void WhenStarted()
    {
        if (!CheckOnScript && ActiveInHomepage)
            Initialize();
    }
}
