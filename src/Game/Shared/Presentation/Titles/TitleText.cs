using System.Globalization;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A display title that fills its object, optionally bent along an arc. Shadow, outline and face come from its text style.</summary>
public sealed class TitleText : Component
{
    const float MinFontSize = 18;

    /// <summary>The label that draws the title; set its style to recolour or resize it.</summary>
    public Label Label { get; private set; } = null!;

    /// <summary>The displayed text. Setting it works like <see cref="SetLocalizedText"/> without arguments.</summary>
    public string Text
    {
        get => Label.Text;
        set => SetLocalizedText(value);
    }

    /// <summary>Shown while the text is empty.</summary>
    public string EmptyText { get; set; } = "";

    /// <summary>The height of the arc at its middle; 0 for a straight title.</summary>
    public float ArcIntensity
    {
        get;
        set
        {
            field = value;
            Label?.Pose = value == 0 ? null : PoseOnArc;
        }
    }

    public ArcMode ArcMode { get; set; } = ArcMode.Container;

    /// <summary>A key follows language changes. Any other text is shown as it is, formatted if its placeholders fit the arguments.</summary>
    public void SetLocalizedText(string keyOrText, params object?[] args) =>
        Label.Text = keyOrText == "" ? (Phrase)EmptyText : Texts.Has(keyOrText) ? Texts.Get(keyOrText, args) : (Phrase)Format(keyOrText, args);

    /// <summary>The letter's place on the arc; at rest if there is none.</summary>
    public LetterPose PoseOnArc(Letter letter)
    {
        var letters = Label.Layout.Letters;
        var (left, right) = ArcMode switch
        {
            ArcMode.Fixed => (letters[0].Bounds.Left, letters[^1].Bounds.Right),
            ArcMode.Text => (0, Object.Transform.Width - Label.Margins.X - Label.Margins.Z),
            _ => (-Label.Margins.X, Object.Transform.Width - Label.Margins.X),
        };
        var width = right - left;
        if (width <= 0)
            return new LetterPose(SKMatrix.Identity);

        var place = (letter.Bounds.MidX - left) / width;
        var lift = 4 * ArcIntensity * place * (1 - place);
        var degrees = float.RadiansToDegrees(MathF.Atan(4 * ArcIntensity * (1 - 2 * place) / width));
        return LetterPose.Around(new SKPoint(letter.Bounds.MidX, letter.Baseline), new SKPoint(0, -lift), degrees: -degrees);
    }

    protected override void BuildLook()
    {
        Label = Kit.Title(this, size: 72);
        Label.Style = Label.Style with { Shadow = Palette.Shadow.Fade(0.35f), ShadowDrop = 8 };
        Label.SmallestSize = MinFontSize;
        ArcIntensity = ArcIntensity;
    }

    static string Format(string text, object?[] args)
    {
        try
        {
            return args.Length == 0 ? text : string.Format(CultureInfo.InvariantCulture, text, args);
        }
        catch (FormatException)
        {
            return text;
        }
    }
}

/// <summary>The span of a title's arc: its letters, its text area, or its whole rectangle.</summary>
public enum ArcMode { Fixed, Text, Container }
