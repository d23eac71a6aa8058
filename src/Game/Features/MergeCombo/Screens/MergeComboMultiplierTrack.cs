using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The multiplier as a battery: each won level charges one more cell, and a bolt moves along.</summary>
public class MergeComboMultiplierTrack : MultiplierTrack
{
    const float BoltLift = 62;

    readonly List<(Picture Fill, Label Text)> cells = [];

    Picture plate = null!;
    Picture bolt = null!;
    Label plateText = null!;

    public BatteryArt Battery { get; set; } = new();

    protected override Picture Plate => plate;

    protected override Picture Token => bolt;

    float PlateWidth => Battery.CellWidth + 46;

    /// <summary>False leaves out the bolt above the battery, where a page shows something else.</summary>
    public bool HasBolt
    {
        get => bolt.Object.ActiveSelf;
        set => bolt.Object.SetActive(value);
    }

    /// <summary>Shows the current step, without motion.</summary>
    public void ShowCurrent() => ShowStep(MergeComboStreakCount);

    /// <summary>Shows a step, without motion.</summary>
    public void ShowStep(int step) => ResetTo(step);

    /// <summary>Steps up as the last won level did.</summary>
    public void ShowStepUp() => ShowChange(MergeComboStreakCountBefore, MergeComboStreakCount);

    /// <summary>Takes <see cref="MultiplierTrack.StepSeconds"/>.</summary>
    public void ShowChange(int from, int to) => Step(from, to, jumps: true);

    /// <summary>Drains to the first step, again and again.</summary>
    public void ShowLoss() => StartSequence(RepeatLoss(static () => MergeComboStreakCount));

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Battery.Width, BatteryArt.Height);
        Kit.Picture(Object, Battery).At(0, 0);
        for (var cell = 0; cell < BatteryArt.Cells; cell++)
        {
            var x = Battery.MiddleOf(cell);
            var fill = Kit.Picture(Object, new BatteryCellArt(ComboColors.Amber, Battery.CellWidth)).CentredAt(x, 46);
            cells.Add((fill, Kit.Number(Object, TextOf(cell), 44, ComboColors.Night).At(x, 46, Battery.CellWidth)));
        }

        plate = Kit.Picture(Object, new ButtonArt(PlateWidth, 122, ComboColors.Plate) { Radius = 36 });
        plateText = Kit.Number(plate, size: 76, on: ComboColors.Plate.Dark(0.55f)).At(PlateWidth / 2, 56, PlateWidth - 26);
        bolt = Kit.Picture(Object, new BoltArt(84, 10));
        ShowPosition(0);
        PlaceToken(0, lift: 0);
    }

    protected override void ShowPosition(float position)
    {
        var step = Math.Clamp((int)(position + 0.5f), 0, BatteryArt.Cells - 1);
        if (step != SelectedStep || plateText.Text.IsEmpty)
            (SelectedStep, plateText.Text) = (step, TextOf(step));

        foreach (var (index, (fill, _)) in cells.Index())
            fill.Object.SetActive(index <= step);

        plate.CentredAt(Battery.MiddleOf(position), 44);
    }

    protected override void PlaceToken(float position, float lift) =>
        bolt.CentredAt(Battery.MiddleOf(position) + PlateWidth / 2 - 29, 46 - BoltLift - 60 * lift);

    static Phrase TextOf(int step) => Texts.Get("HatRush_MultiplierFormat", MergeComboPointsController.MultiplierAt(step));
}
