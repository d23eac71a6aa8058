namespace Engine;

/// <summary>Tracks which field has the keyboard focus.</summary>
sealed class TypingState
{
    public InputField? Field { get; private set; }

    public void Begin(InputField field)
    {
        if (Field == field)
            return;

        // The previous field finishes, including its Finished callback, before the new one takes
        // the focus.
        End(Field);
        Field = field;
        Runtime.Current.Host.TypeInto(field.ScreenArea());
    }

    public void End(InputField? field)
    {
        if (field is null || Field != field)
            return;

        // Cleared before TypingEnded, so that IsTyping is already false when the field hides its
        // caret and calls Finished, which may begin typing elsewhere.
        Field = null;
        Runtime.Current.Host.TypeInto(null);
        field.TypingEnded();
    }

    /// <summary>A press elsewhere ends the typing.</summary>
    public void PressedAt(SceneObject? pressed)
    {
        if (Field is not null && pressed?.GetInParents<InputField>() != Field)
            End(Field);
    }
}
