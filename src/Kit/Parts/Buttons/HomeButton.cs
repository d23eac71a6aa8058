namespace UiKit;

/// <summary>An event button of the home page, with a time label and an alert badge.</summary>
public sealed partial class HomeButton : CandyButton, ILanguageChanged
{
    const float HopIntervalSeconds = 4;
    const float PulseStrength = 0.1f;
    const float PulseSeconds = 1;
    const int PulseVibrations = 3;

    /// <summary>Badges start after 0, 1 or 2 seconds, so that they don't pulse in step.</summary>
    const int PulseDelays = 3;

    double turn;
    Tween? pulse;

    /// <summary>The label at the bottom, usually the remaining time.</summary>
    public Phrase Time { get; set => Show(out field, value); }

    /// <summary>Turns it red, for the last hour.</summary>
    public bool IsUrgent { get; set => Show(out field, value); }

    /// <summary>Something can be claimed: the chip turns green.</summary>
    public bool IsReady { get; set => Show(out field, value); }

    /// <summary>The large picture; it may reach over the frame.</summary>
    public Sign? Hero { get; set => Show(out field, value); }

    /// <summary>Drawn behind the hero, clipped to the frame: waves, a chequered strip, a glow.</summary>
    public Art? Scenery { get; set => Show(out field, value); }

    static ActiveButtons All => Runtime.Current.Part<ActiveButtons>();

    public void LanguageChanged() => RefreshOwnParts();

    /// <summary>Recolours body and face; <see cref="Palette.Disabled"/> also greys the hero.</summary>
    public void Tint(SKColor color)
    {
        Color = color;
        RefreshOwnParts();
    }

    /// <summary>The idle animation of the hero.</summary>
    public Tween Wiggle() => hero.PunchAngles(new Vector3(0, 0, 12), 0.8f, vibrations: 6).AsScenery();

    protected override void WhenActive()
    {
        base.WhenActive();
        All.Buttons.Add(this);
    }

    protected override void WhenInactive()
    {
        base.WhenInactive();
        All.Buttons.Remove(this);
        StopPulse();
    }

    /// <summary>Buttons with an alert hop every few seconds, one at a time.</summary>
    protected override void EachFrame()
    {
        var buttons = All.Buttons;
        var now = Math.Floor(Engine.Time.Now / HopIntervalSeconds - (double)buttons.IndexOf(this) / buttons.Count);
        if (now > turn && Alert.Text != "")
            Body.Hop().AsScenery();

        turn = now;
        if (Alert.Text == "")
            StopPulse();
        else
            pulse ??= alertPlace.Punch(PulseStrength, PulseSeconds, PulseVibrations).After(buttons.IndexOf(this) % PulseDelays).Forever();
    }

    void StopPulse()
    {
        if (pulse is null)
            return;

        pulse.Kill();
        pulse = null;
        alertPlace.Transform.Scale = Vector3.One;
    }

    void Show<T>(out T field, T value)
    {
        field = value;
        RefreshOwnParts();
    }

    sealed class ActiveButtons
    {
        public List<HomeButton> Buttons { get; } = [];
    }
}
