namespace UiKit;

/// <summary>A progress bar with an optional text and end marker.</summary>
public sealed partial class ProgressBar : Component, IResized
{
    Tween? motion;

    /// <summary>From 0 to 1, shown at once.</summary>
    public float Share
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            PlaceFill();
        }
    }

    public SKColor Color
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = Palette.Green;

    public Phrase Text
    {
        get => label.Text;
        set => label.Text = value;
    }

    /// <summary>Animates the fill to a new share.</summary>
    public Tween FillTo(float share, float seconds = 0.6f)
    {
        motion?.Kill();
        return motion = Tweens.Value(this, Share, share, seconds, step => Share = step).With(Ease.InOutQuad).UntilTap();
    }

    public void Resized() => Refresh();
}
