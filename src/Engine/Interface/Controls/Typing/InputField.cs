namespace Engine;

/// <summary>A single-line text field. A tap starts editing; Enter, Escape or a tap elsewhere ends it, and Tab goes on to the next field.</summary>
public partial class InputField : Control, IPointerClick, IPointerDrag
{
    readonly EditedText edited = new();

    public string Text
    {
        get => edited.Text;
        set
        {
            if (edited.Text == value)
                return;

            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Called after every edit.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Called when editing ends, for any reason.</summary>
    public Action<string>? Finished { get; set; }

    /// <summary>Called after <see cref="Finished"/> when Enter ended the editing.</summary>
    public Action? Submitted { get; set; }

    /// <summary>Receives the text, the caret position and each typed character. Returns the character to insert, or 0 to reject it.</summary>
    public Func<string, int, char, char>? Filter
    {
        get => edited.Filter;
        set => edited.Filter = value;
    }

    /// <summary>How many characters the player can type; 0 = no limit.</summary>
    public int LengthLimit
    {
        get => edited.LengthLimit;
        set => edited.LengthLimit = value;
    }

    public bool IsTyping => Typing.Field == this;

    /// <summary>Sets the text without calling <see cref="Changed"/>.</summary>
    public void SetSilently(string text)
    {
        edited.Set(text);
        ShowText();
    }

    public void BeginTyping()
    {
        if (!IsInteractable || !Object.IsActive)
            return;

        Typing.Begin(this);
        ShowText();
    }

    public void EndTyping() => Typing.End(this);

    public virtual void PointerClick(PointerEvent pointer)
    {
        if (IsTyping)
            return;

        BeginTyping();
        PlaceCaret(pointer, selects: false);
    }

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        if (IsTyping)
            PlaceCaret(pointer, selects: false);
    }

    public virtual void Dragged(PointerEvent pointer) => PlaceCaret(pointer, selects: true);

    protected override void WhenInactive()
    {
        EndTyping();
        base.WhenInactive();
    }

    /// <summary>A drag selects text only while editing; otherwise it may scroll the surrounding list.</summary>
    internal override bool TakesDrags => IsTyping;

    internal void Type(string typed) => Edit(text => text.Insert(typed));

    internal void Press(InputKey key)
    {
        var host = Object.World.Runtime.Host;
        switch (key)
        {
            case InputKey.Back:
                EndTyping();

                // Nothing was typed, so the player means the page.
                if (Text.Length == 0)
                    BackButton.Press(Object.World);

                break;
            case InputKey.Enter:
                EndTyping();
                Submitted?.Invoke();
                break;
            case InputKey.Tab or InputKey.BackTab:
                FieldBeside(key == InputKey.Tab ? 1 : -1).BeginTyping();
                break;
            case InputKey.Backspace:
                Edit(static text => text.Erase(-1));
                break;
            case InputKey.Delete:
                Edit(static text => text.Erase(1));
                break;
            case InputKey.Left:
                Edit(static text => text.Step(-1));
                break;
            case InputKey.Right:
                Edit(static text => text.Step(1));
                break;
            case InputKey.Home:
                Edit(static text => text.PlaceCaret(0));
                break;
            case InputKey.End:
                Edit(static text => text.PlaceCaret(int.MaxValue));
                break;
            case InputKey.SelectAll:
                Edit(static text => text.SelectAll());
                break;
            case InputKey.Copy or InputKey.Cut when !ShowsDots && edited.Selected is not "" and var selected:
                host.Clipboard = selected;
                if (key == InputKey.Cut)
                    Edit(static text => text.Erase());
                break;
            case InputKey.Paste:
                Edit(text => text.Insert(host.Clipboard));
                break;
        }
    }

    internal void TypingEnded()
    {
        edited.PlaceCaret(edited.Caret);
        ShowText();
        Finished?.Invoke(Text);
    }

    /// <summary>The next or previous field that can be typed into on the same canvas; the first follows the last.</summary>
    InputField FieldBeside(int direction)
    {
        var fields = Object.GetInParents<Canvas>()!.Object.AllInChildren<InputField>().Where(static field => field.Object.IsActive && field.IsInteractable).ToList();
        return fields[(fields.IndexOf(this) + direction + fields.Count) % fields.Count];
    }

    TypingState Typing => Object.World.Runtime.Part<TypingState>();

    void Edit(Action<EditedText> edit)
    {
        var before = Text;
        edit(edited);
        ShowText();
        if (Text != before)
            Changed?.Invoke(Text);
    }

    void PlaceCaret(PointerEvent pointer, bool selects)
    {
        var x = Label.Object.FromScreen(pointer.Place).X - Label.Object.Transform.Corner.X;
        edited.PlaceCaret(edited.Stops().MinBy(stop => MathF.Abs(Label.Layout.CaretBefore(stop) - x)), selects);
        ShowText();
    }
}
