namespace Quenmarsh.Vellacor.Endless;

/// <summary>Slides the multiplier's strip in for a moment, to show what the last level has changed. Used in the level and on the home bar.</summary>
public sealed class MergeComboMultiplierPanelOnBar : Component
{
    const float SlideSeconds = 0.35f;
    const float StaySeconds = 1.5f;

    /// <summary>Around the battery, for the bolt above it and the plate of the selected step.</summary>
    const float RoomAbove = 72;
    const float RoomBelow = 22;
    const float RoomBeside = 16;

    float width;
    BatteryArt battery = new();
    IPlaced? hidden;
    MergeComboMultiplierTrack track = null!;

    /// <summary>The side from which it comes.</summary>
    public bool RevealsFromRight { get; set; }

    public bool IsShowing => Object.ActiveSelf;

    /// <summary>Called when it has slid out.</summary>
    public Action? Closed { get; set; }

    float Scale => width / (battery.Width + 2 * RoomBeside);

    /// <summary>Hidden until it is asked to show something.</summary>
    /// <param name="hidden">What it covers, and hides meanwhile.</param>
    public static MergeComboMultiplierPanelOnBar Add(SceneObject parent, float width, BatteryArt battery, IPlaced? hidden)
    {
        var holder = parent.AddChild("Multiplier");
        var panel = holder.Add<MergeComboMultiplierPanelOnBar>(panel =>
        {
            (panel.width, panel.battery, panel.hidden) = (width, battery, hidden);
            holder.Transform.Size = new Vector2(width, panel.Scale * (RoomAbove + BatteryArt.Height + RoomBelow));
        });
        holder.SetActive(false);
        return panel;
    }

    /// <summary>Moves from one step to the other. Ignored while it shows an earlier change.</summary>
    public void Initialize(int currentStreakCount, int targetStreakCount)
    {
        if (IsShowing)
            return;

        Object.SetActive(true);
        StartSequence(Show(currentStreakCount, targetStreakCount));
    }

    protected override void BuildLook()
    {
        Object.Add<Mask>();
        track = Object.AddChild("Track").Add<MergeComboMultiplierTrack>(track => track.Battery = battery);
        track.Object.Transform.Scale = new Vector3(Scale);
        PlaceTrack(0);
    }

    /// <summary>Hidden in the middle, it doesn't come back by itself.</summary>
    protected override void WhenInactive()
    {
        Object.SetActive(false);
        hidden?.ScaleTo(1, SlideSeconds);
    }

    IEnumerator<Wait> Show(int from, int to)
    {
        var outside = RevealsFromRight ? width : -width;
        PlaceTrack(outside);
        track.ShowStep(from);
        hidden?.ScaleTo(new Vector3(1, 0, 1), SlideSeconds);
        yield return Slide(-outside);

        track.ShowChange(from, to);
        yield return MultiplierTrack.StepSeconds;

        if (to > 0)
            Particles.PlayOnce(track.Object, Effects.Sparkles);

        yield return StaySeconds;
        yield return Slide(outside);

        Object.SetActive(false);
        Closed?.Invoke();
    }

    void PlaceTrack(float x) => track.CentredAt(x + width / 2, Scale * (RoomAbove + BatteryArt.Height / 2));

    Tween Slide(float by) => track.SlideXTo(track.Object.Transform.AnchoredPosition.X + by, SlideSeconds);
}
