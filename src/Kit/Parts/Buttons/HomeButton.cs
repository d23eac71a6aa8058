namespace UiKit;

/// <summary>The button of an event beside the home page's scene: its time at the foot, and a badge while it waits for the player.</summary>
public sealed partial class HomeButton : CandyButton, ILanguageChanged
{
    const float HopEvery = 4;

    double turn;

    /// <summary>What stands at its foot: mostly the time that is left.</summary>
    public Phrase Time { get; set => Show(out field, value); }

    /// <summary>The last hour is running.</summary>
    public bool IsUrgent { get; set => Show(out field, value); }

    static Waiting All => Runtime.Current.Part<Waiting>();

    public void LanguageChanged() => ShowTime();

    protected override void WhenActive()
    {
        base.WhenActive();
        All.Buttons.Add(this);
    }

    protected override void WhenInactive()
    {
        base.WhenInactive();
        All.Buttons.Remove(this);
    }

    /// <summary>Those that wait hop one after another, each every few seconds.</summary>
    protected override void EachFrame()
    {
        var buttons = All.Buttons;
        var now = Math.Floor(Engine.Time.Now / HopEvery - (double)buttons.IndexOf(this) / buttons.Count);
        if (now > turn && Alert.Text != "")
            Body.Hop();

        turn = now;
    }

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (HomeButton)original;
        (Time, IsUrgent) = (other.Time, other.IsUrgent);
    }

    void Show<T>(out T field, T value)
    {
        field = value;
        ShowTime();
    }

    sealed class Waiting
    {
        public List<HomeButton> Buttons { get; } = [];
    }
}
