/*
 * SetSelected writes the state's picture, and its scale if asked, to the target image, or does
 * nothing without one.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Swaps a tab's picture, and optionally its scale, between selected and unselected.</summary>
public sealed record TabSpriteHandler(Picture? TargetImage, Art? SelectedSprite, Art? UnselectedSprite)
{
    public bool UseScaleFlip { get; init; }
    public Vector3 SelectedScale { get; init; } = Vector3.One;
    public Vector3 UnselectedScale { get; init; } = Vector3.One;

    public void SetSelected(bool isSelected)
    {
        TargetImage?.Art = isSelected ? SelectedSprite : UnselectedSprite;
        // Without the flag the scale is left alone, so other code can control it.
        if (UseScaleFlip)
            TargetImage?.Object.Transform.Scale = isSelected ? SelectedScale : UnselectedScale;
    }
}
