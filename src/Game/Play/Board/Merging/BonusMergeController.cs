using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a combo text when several slots merge at once.</summary>
public sealed class BonusMergeController : Component
{
    /// <summary>Leaves room for the text to swell as it pops in.</summary>
    const float MaxTextWidth = 760;

    /// <summary>For two slots, three and so on; the last one serves all beyond.</summary>
    static readonly (string Key, SKColor Color)[] bonuses =
    [
        ("Merge_Double", Palette.Blue), ("Merge_Triple", Palette.Green), ("Merge_Ultra", Palette.Orange),
        ("Merge_Incredible", Palette.Pink), ("Merge_Phenomenal", Palette.Purple), ("Merge_Legendary", Palette.Red),
    ];

    SceneObject page = null!;

    public static BonusMergeController? Instance => The<BonusMergeController>();

    /// <param name="mergedSlotCount">Slots that merged on one press; one alone is no bonus.</param>
    public void SpawnBonusTextIndicator(int mergedSlotCount)
    {
        if (mergedSlotCount < 2)
            return;

        var (key, color) = bonuses[Math.Min(mergedSlotCount - 2, bonuses.Length - 1)];
        var style = new TextStyle("display", 150, SKColors.White) { LowerColor = color.Light(0.6f), Outline = color.Dark(0.5f), Depth = 10 };
        var label = Label.Add(page, Texts.Get(key), style);
        (label.Wraps, label.SmallestSize, label.Object.Transform.Width) = (false, style.Size / 2, MaxTextWidth);
        label.Object.Add<BonusMerge>();
    }

    /// <summary>Shows a rising "+N" gold label over a board position, or in the middle of the screen.</summary>
    public void SpawnMoneyIndicator(float amount, Vector3? worldPosition = null) => AfterMergeIndicatorsController.Instance?.SpawnAfterMergeIndicator(
        worldPosition is null ? MergeRewardIndicatorTypes.MoneyIndicatorInCanvas : MergeRewardIndicatorTypes.MoneyIndicatorInWorld,
        amount, worldPosition ?? page.Transform.Position, parent: page);

    protected override void BuildLook() => page = Canvas.Add("Bonuses", CanvasLayers.BoardBonuses, Object).Object;
}
