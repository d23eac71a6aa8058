using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Places the level's resource pills and styles the gold amount, depending on whether the header is shown.</summary>
public sealed class ResourceUIPositioner : Component
{
    const float YWithHeader = -92;
    const float YWithoutHeader = -60;

    public Label? moneyText;

    static bool HasHeader => GlobalVariables.RemoteConfigRecord.HeaderActive;

    /// <summary>The HUD is laid out for the header; without it the pills move up by the difference.</summary>
    public void SetContainerPosition() => Object.Transform.AnchoredPosition += new Vector2(0, HasHeader ? 0 : YWithoutHeader - YWithHeader);

    /// <summary>Without the header the amount is gold with an outline, to stand out from the backdrop.</summary>
    public void SetTextsColors()
    {
        if (moneyText is not null)
            moneyText.Style = moneyText.Style with { Color = HasHeader ? SKColors.White : Palette.Glow, Outline = HasHeader ? null : Palette.Ink };
    }

    protected override void WhenStarted()
    {
        SetContainerPosition();
        SetTextsColors();
    }
}
