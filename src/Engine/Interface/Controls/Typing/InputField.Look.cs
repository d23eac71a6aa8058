/*
 * BuildLook creates a masked window with the hint and the text label, whose object also carries
 * the caret mark. ShowText then copies text, caret and selection into them on each change and
 * scrolls the label, while EachFrame only blinks the caret.
 */
namespace Engine;

partial class InputField
{
    const double BlinkTime = 0.5;

    double shownSince;
    TypingMark mark;

    /// <summary>Shows the text; set its style to style the field.</summary>
    public Label Label { get; private set; }

    /// <summary>The placeholder, shown while the field is empty.</summary>
    public Label Hint { get; private set; }

    /// <summary>The padding left and right of the text.</summary>
    public float Margin { get; set; }

    /// <summary>For passwords: shows a dot for each character.</summary>
    public bool ShowsDots { get; set; }

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        var window = Object.AddChild("Window");
        window.Transform.Fill();
        window.Transform.SizeDelta = new Vector2(-2 * Margin, 0);
        window.Add<Mask>();
        Hint = AddLabel(window, "Hint");
        Label = AddLabel(window, "Text");
        mark = Label.Object.Add<TypingMark>();
        ShowText();
    }

    protected override void EachFrame()
    {
        if (IsTyping)
            mark.ShowsCaret = (Time.Unscaled - shownSince) % (2 * BlinkTime) < BlinkTime;
    }

    static Label AddLabel(SceneObject window, string name)
    {
        var at = window.AddChild(name);
        at.Transform.Fill();
        return at.Add<Label>(label => (label.Align, label.Wraps, label.ReadsTags) = (TextAlign.Left, false, false));
    }

    void ShowText()
    {
        // The text can be set before BuildLook has made the label; BuildLook's own call to
        // ShowText catches up.
        if (Label is null)
            return;

        Label.Text = ShowsDots ? new string('•', Text.Length) : Text;
        Hint.Object.SetActive(Text.Length == 0);
        // Restarts the blink, so the caret shows for the first half second after a change.
        shownSince = Time.Unscaled;
        var text = Label.Layout;
        var (start, end) = edited.Selection;
        mark.ShowsCaret = IsTyping;
        mark.Caret = text.CaretBefore(edited.Caret);
        mark.Selection = IsTyping && start < end ? (text.CaretBefore(start), text.CaretBefore(end)) : default;
        KeepCaretInside(text.Width);
    }

    /// <summary>Scrolls a text that is longer than the field.</summary>
    void KeepCaretInside(float length)
    {
        var at = Label.Object.Transform;
        var room = at.Width - TypingMark.Width;
        // With a room of 196 and the caret at 300, a shift of 0 becomes -104, putting the caret at
        // the right edge. Math.Max keeps the limits in order when room is negative, since
        // Math.Clamp throws otherwise.
        var shift = IsTyping ? Math.Clamp(at.AnchoredPosition.X, -mark.Caret, Math.Max(-mark.Caret, room - mark.Caret)) : 0;
        // Leaves no gap before the text, nor after the end of a text longer than the room.
        at.AnchoredPosition = new Vector2(Math.Min(0, Math.Max(shift, room - length)), 0);
    }
}
