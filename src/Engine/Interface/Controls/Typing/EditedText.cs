using System.Globalization;

namespace Engine;

/// <summary>The editing state of one line of text: content, caret and selection.</summary>
sealed class EditedText
{
    int anchor;

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    public (int Start, int End) Selection => (Math.Min(anchor, Caret), Math.Max(anchor, Caret));

    public string Selected => Text[Selection.Start..Selection.End];

    public int LengthLimit { get; set; }

    /// <inheritdoc cref="InputField.Filter"/>
    public Func<string, int, char, char>? Filter { get; set; }

    public void Set(string text)
    {
        Text = text;
        anchor = Caret = text.Length;
    }

    /// <summary>Replaces the selection with typed or pasted text, subject to the filter and the length limit.</summary>
    public void Insert(string typed)
    {
        Erase();
        for (var i = 0; i < typed.Length; i++)
        {
            var length = char.IsSurrogatePair(typed, i) ? 2 : 1;
            var character = Allowed(typed.Substring(i, length));
            i += length - 1;
            if (character.Length == 0 || (LengthLimit > 0 && Text.Length + character.Length > LengthLimit))
                continue;

            Text = Text.Insert(Caret, character);
            anchor = Caret += character.Length;
        }
    }

    /// <summary>Deletes the selection. Returns false if there was none.</summary>
    public bool Erase()
    {
        var (start, end) = Selection;
        Text = Text.Remove(start, end - start);
        anchor = Caret = start;
        return end > start;
    }

    /// <summary>Deletes the selection or, without one, the character next to the caret.</summary>
    public void Erase(int direction)
    {
        if (anchor == Caret)
            anchor = Beside(direction);

        Erase();
    }

    /// <summary>Moves the caret by one character, or to that end of the selection.</summary>
    public void Step(int direction)
    {
        var (start, end) = Selection;
        PlaceCaret(start == end ? Beside(direction) : direction < 0 ? start : end);
    }

    public void PlaceCaret(int index, bool selects = false)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!selects)
            anchor = Caret;
    }

    public void SelectAll() => (anchor, Caret) = (0, Text.Length);

    /// <summary>The valid caret positions: the boundaries of grapheme clusters.</summary>
    public IEnumerable<int> Stops()
    {
        var stop = 0;
        for (; stop < Text.Length; stop += StringInfo.GetNextTextElementLength(Text, stop))
            yield return stop;

        yield return stop;
    }

    int Beside(int direction) => direction < 0
        ? Stops().LastOrDefault(stop => stop < Caret)
        : Stops().FirstOrDefault(stop => stop > Caret, Text.Length);

    string Allowed(string character)
    {
        if (char.IsControl(character[0]) || char.IsSurrogate(character[0]) != character.Length > 1)
            return "";

        if (Filter is null)
            return character;

        var passed = string.Concat(character.Select((part, index) => Filter(Text, Caret + index, part)));
        return passed.Contains('\0') ? "" : passed;
    }
}
