/*
 * Reveals a title from one clock. ShowText sets the text, ranks its letters and starts the clock;
 * EachFrame advances it and has the label move its letters. PoseOf, the label's pose, turns the
 * clock and a letter's rank into progress and puts the letter on the arch. The state runs from
 * Appearing through Settling to Idle, where letters stand finished; hiding the object also ends in
 * Idle.
 */
using SkiaSharp;

namespace Scripts.Utility;

/// <summary>
/// An arched title that appears letter by letter: <c>title.Object.Add&lt;CurvedTypewriterText&gt;().ShowText("WELL DONE")</c>
/// </summary>
public sealed partial class CurvedTypewriterText : Component
{
    const float RiseFrom = 50;

    /// <summary>A short text is bent less, or its letters would lean too far.</summary>
    const float MaxHeightShare = 0.12f;

    float elapsed;
    float initialDelay;
    int visibleLetters;
    /// <summary>
    /// For each character index, the number of visible letters before it.
    /// </summary>
    int[] ranks = [];
    State state;

    /// <summary>If false, the text is straight.</summary>
    public bool EnableCurving { get; set; } = true;

    /// <summary>The arch's height from 0 (left end) to 1 (right end).</summary>
    public Func<float, float> VertexCurve { get; set; } = static place => Arch(MathF.Min(place, 1 - place));

    /// <summary>How high the arch is.</summary>
    public float CurveScale { get; set; } = 42;

    public AnimationStyle Style { get; set; }

    public float SpeedMultiplier { get; set; } = 1;

    /// <summary>Seconds from one letter to the next.</summary>
    public float CharDelay { get; set; } = 0.04f;

    /// <summary>Seconds that one letter takes.</summary>
    public float AnimDuration { get; set; } = 0.2f;

    public Ease EaseType { get; set; } = Ease.OutBack;

    public Action? OnTypewriterStart { get; set; }

    /// <summary>Called one step after the last letter starts to appear.</summary>
    public Action? OnTypewriterComplete { get; set; }

    /// <summary>Delays the next <see cref="Animate"/>, in unscaled seconds.</summary>
    public CurvedTypewriterText SetDelay(float delay)
    {
        initialDelay = delay;
        return this;
    }

    /// <summary>Replays the animation for the current text.</summary>
    public void Animate()
    {
        var content = TextComponent.Text;
        TextComponent.Text = "";
        Tweens.Later(this, initialDelay, () => ShowText(content)).Unscaled();
        // The delay counts once; the next Animate starts without one unless SetDelay is called
        // again.
        initialDelay = 0;
    }

    public void ShowText(Phrase content)
    {
        TextComponent.Text = content;
        // Needs the new text's layout, and must precede MoveLetters, as PoseOf reads the ranks.
        CountLetters();
        (elapsed, state) = (0, State.Appearing);
        TextComponent.MoveLetters();
        OnTypewriterStart?.Invoke();
    }

    /// <summary>Shows the remaining letters at once.</summary>
    public void SkipTypewriter()
    {
        // The next EachFrame then finds every letter at full progress and passes both time limits,
        // so OnTypewriterComplete is still called and the state ends in Idle.
        if (state == State.Appearing)
            elapsed = float.PositiveInfinity;
    }

    protected override void EachFrame()
    {
        if (state == State.Idle)
            return;

        elapsed += Time.Delta * SpeedMultiplier;
        TextComponent.MoveLetters();
        // With 8 visible letters and the default times, the last one starts at 0.28 s, the
        // callback comes at 0.32 s and Idle at 0.52 s.
        if (state == State.Appearing && elapsed >= visibleLetters * CharDelay)
        {
            // Set before the callback, so that a ShowText called from there keeps its Appearing
            // state.
            state = State.Settling;
            OnTypewriterComplete?.Invoke();
        }

        if (state == State.Settling && elapsed >= visibleLetters * CharDelay + AnimDuration)
            state = State.Idle;
    }

    protected override void WhenInactive() => state = State.Idle;

    /// <summary>Spaces take no time.</summary>
    void CountLetters()
    {
        visibleLetters = 0;
        ranks = new int[TextComponent.Layout.Characters.Length];
        foreach (var letter in TextComponent.Layout.Letters)
            ranks[letter.Index] = letter.IsVisible ? visibleLetters++ : 0;
    }

    static float Arch(float place)
    {
        // Gives 0 at the end and 1 at the middle, with 0.625 halfway between. The slope falls to 0
        // at the middle, so the two mirrored halves meet without a kink.
        var share = 2 * place;
        return share + share * share - share * share * share;
    }

    LetterPose PoseOf(Letter letter)
    {
        var text = TextComponent.Layout;
        // A letter outside the array counts as rank 0, as before the first ShowText.
        var progress = state == State.Idle ? 1 : Math.Clamp((elapsed - ranks.ElementAtOrDefault(letter.Index) * CharDelay) / AnimDuration, 0, 1);
        // A fade uses plain progress because the value becomes its opacity; the other styles may
        // overshoot 1.
        var eased = Style == AnimationStyle.Fade ? progress : Easing.At(EaseType, progress, Motions.Overshoot);
        var (lift, degrees) = EnableCurving ? OnArch(letter, text) : default;
        return Style switch
        {
            AnimationStyle.Pop => ScaleAroundCentre(letter, LetterPose.Around(Foot(letter), new SKPoint(0, -lift), 1, degrees), eased),
            AnimationStyle.Fade => LetterPose.Around(Foot(letter), new SKPoint(0, -lift), 1, degrees, eased),
            _ => LetterPose.Around(Foot(letter), new SKPoint(0, RiseFrom * (1 - eased) - lift), 1, degrees, Math.Min(1, eased)),
        };
    }

    (float Lift, float Degrees) OnArch(Letter letter, TextLayout text)
    {
        const float Step = 0.001f;

        var (left, right) = (text.Letters[0].Bounds.Left, text.Letters[^1].Bounds.Right);
        var place = right > left ? (letter.Bounds.MidX - left) / (right - left) : 0.5f;
        // A text 200 wide gets 24 instead of the default 42, which needs a width of 350.
        var height = Math.Min(CurveScale, MaxHeightShare * (right - left));
        // Measures the curve's slope across a small step on both sides, then divides by the width
        // to get rise per unit of length. The minimum of 1 avoids a division by zero.
        var slope = (VertexCurve(place + Step) - VertexCurve(place - Step)) * height / (2 * Step * Math.Max(1, right - left));
        // The angle is negated because y points down: a letter on the rising left side turns
        // anticlockwise.
        return (VertexCurve(place) * height, -MathF.Atan(slope) * 180 / MathF.PI);
    }

    static LetterPose ScaleAroundCentre(Letter letter, LetterPose grown, float scale)
    {
        // The arch has already moved the letter, so it must scale around where its centre is now,
        // not where the layout put it.
        var middle = grown.Place.MapPoint(letter.Bounds.MidX, letter.Bounds.MidY);
        return grown with { Place = grown.Place.PostConcat(SKMatrix.CreateScale(scale, scale, middle.X, middle.Y)) };
    }

    static SKPoint Foot(Letter letter) => new(letter.Bounds.MidX, letter.Baseline);

    enum State { Idle, Appearing, Settling }
}

/// <summary>How a letter appears.</summary>
public enum AnimationStyle { Pop, Fade, Rise }
