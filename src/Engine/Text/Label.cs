using System.Diagnostics;

namespace Engine;

/// <summary>Shows a text in its object's rectangle. On an object without size, the text is centred on its position.</summary>
public sealed class Label : Visual
{
    static readonly TextStyle plain = new("text", 36, SKColors.White);

    ShapedText? shaped;
    TextLayout? layout;
    TextLayout? groupLayout;
    TextBounds room = new();
    string language = "";
    string shownText = "";
    TextPictures? pictures;

    public Label() => CatchesTouches = false;

    /// <summary>A text from <see cref="Texts.Get"/> follows changes of language.</summary>
    public Phrase Text
    {
        get;
        set
        {
            field = value;
            RefreshText();
        }
    }

    /// <summary>Setting the style also sets the label's colour.</summary>
    public TextStyle Style
    {
        get;
        set
        {
            if (field.Face == value.Face)
                Rearrange(ref field, value);
            else
                Reshape(ref field, value);

            Color = value.Color;
        }
    } = plain;

    /// <summary>The requested size. The size after shrinking is in <see cref="Layout"/>.</summary>
    public float FontSize
    {
        get => Style.Size;
        set => Style = Style with { Size = value, Color = Color };
    }

    /// <summary>A text too large for the rectangle may shrink down to this size. 0 = it never shrinks.</summary>
    public float SmallestSize { get; set => Rearrange(ref field, value); }

    public TextAlign Align { get; set => Rearrange(ref field, value); } = TextAlign.Centre;

    public TextRise Rise { get; set => Rearrange(ref field, value); } = TextRise.Middle;

    /// <summary>Wraps long lines. Otherwise only explicit line breaks count.</summary>
    public bool Wraps { get; set => Rearrange(ref field, value); } = true;

    /// <summary>A text that doesn't fit ends with dots.</summary>
    public bool IsCut { get; set => Rearrange(ref field, value); }

    /// <summary>Inner margins: left, top, right, bottom.</summary>
    public Vector4 Margins { get; set => Rearrange(ref field, value); }

    public LetterCase Case { get; set => Reshape(ref field, value); }

    /// <summary>Switch off for player names and other untrusted text, which is then shown literally.</summary>
    public bool ReadsTags { get; set => Reshape(ref field, value); } = true;

    /// <summary>The number of visible characters. Hidden ones keep their space.</summary>
    public int ShownCharacters { get; set => Show(ref field, value); } = int.MaxValue;

    /// <summary>
    /// Positions single letters for curved and animated text. Called at every draw; call <see cref="MoveLetters"/> when its results
    /// change.
    /// </summary>
    public Func<Letter, LetterPose>? Pose { get; set => Show(ref field, value); }

    /// <summary>The laid-out text: lines, letters and size.</summary>
    public TextLayout Layout
    {
        get
        {
            var own = OwnLayout;
            var size = Group is null ? own.Size : Group.Scale * Style.Size;
            if (size >= own.Size)
                return own;

            if (groupLayout is null || groupLayout.Size != size)
                groupLayout = own.At(size);

            return groupLayout;
        }
    }

    /// <summary>Its width on one line, and the height it needs at the rectangle's width.</summary>
    public override Vector2 PreferredSize
    {
        get
        {
            var width = TextLayout.Of(Shaped(), Style, TextBounds.Endless).Width;
            return new(MathF.Ceiling(width) + Margins.X + Margins.Z, PreferredHeight(Object.Transform.Width));
        }
    }

    /// <summary>Adds a label centred on its parent.</summary>
    public static Label Add(SceneObject parent, Phrase text, TextStyle style, string name = "Text") =>
        parent.AddChild(name).Add<Label>(label => (label.Text, label.Style) = (text, style));

    /// <summary>The height the text needs in a rectangle of this width.</summary>
    public float PreferredHeight(float width) =>
        TextLayout.Of(Shaped(), Style, RoomFor(width - Margins.X - Margins.Z, 0) with { SmallestSize = 0 }).Height + Margins.Y + Margins.W;

    public void MoveLetters() => Redraw();

    /// <summary>The labels that shrink together with this one.</summary>
    internal LabelGroup? Group { get; set; }

    /// <summary>The part of the requested size at which this label fits alone.</summary>
    internal float FittingScale => OwnLayout.Size / Style.Size;

    internal void RefreshText() => Reshape(ref shownText, Text.ToString());

    protected override void Draw(Pen pen)
    {
        if (pen.Pass == PenPass.Prepare && layout is null && !TryLayOutInTime(pen))
            return;

        var text = Layout;
        var canvas = pen.Canvas;
        canvas.Save();
        canvas.Translate(
            Margins.X - (float.IsFinite(room.Width) ? 0 : (int)Align / 2f * text.Width),
            Margins.Y - (float.IsFinite(room.Height) ? 0 : (int)Rise / 2f * text.Height));

        var face = Color.WithAlpha(255);
        pictures = pictures?.ChangedTo(text, face, pen) ?? new TextPictures(text, face);

        pen.Color = SKColors.White.WithAlpha(pen.Color.Alpha);
        if (ShownCharacters < text.Characters.Length || Pose is not null)
            pictures.DrawLetters(pen, ShownCharacters, Pose);
        else if (pictures.DrawWhole(pen))
            Object.World.Runtime.Screen.HasMovedScenery = true;

        canvas.Restore();
    }

    TextLayout OwnLayout
    {
        get
        {
            var size = Inside;
            if (layout is null || room.Width != Endless(size.X) || room.Height != Endless(size.Y) || language != TextSettings.Current.Language)
            {
                room = RoomFor(size.X, size.Y);
                layout = TextLayout.Of(Shaped(), Style, room);
                groupLayout = null;
            }

            return layout;
        }
    }

    Vector2 Inside => Object.Transform.Size - new Vector2(Margins.X + Margins.Z, Margins.Y + Margins.W);

    /// <summary>A list of names in many scripts takes longer than a frame, so a waiting page spreads that over several.</summary>
    bool TryLayOutInTime(Pen pen)
    {
        if (pen.LayoutTimeLeft <= TimeSpan.Zero)
        {
            pen.HasSkippedArt = true;
            return false;
        }

        var start = Stopwatch.GetTimestamp();
        _ = Layout.Bounds;
        pen.LayoutTimeLeft -= Stopwatch.GetElapsedTime(start);
        return true;
    }

    ShapedText Shaped()
    {
        var spoken = TextSettings.Current.Language;
        if (shaped is null || language != spoken)
        {
            language = spoken;
            shaped = TextLayout.Shape(Case.Apply(shownText, spoken, ReadsTags), Style.Face, ReadsTags);
        }

        return shaped;
    }

    TextBounds RoomFor(float width, float height) =>
        new(Endless(width), Endless(height)) { Align = Align, Rise = Rise, Wraps = Wraps, SmallestSize = SmallestSize, IsCut = IsCut };

    static float Endless(float length) => length > 0 ? length : float.PositiveInfinity;

    void Reshape<T>(ref T kept, T value)
    {
        if (EqualityComparer<T>.Default.Equals(kept, value))
            return;

        shaped = null;
        Rearrange(ref kept, value);
    }

    void Rearrange<T>(ref T kept, T value)
    {
        if (EqualityComparer<T>.Default.Equals(kept, value))
            return;

        kept = value;
        layout = null;
        SizeChanged();
        Group?.Redraw();
    }
}
