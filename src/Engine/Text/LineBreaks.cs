namespace Engine;

/// <summary>Where a line may end: after blanks and hyphens, and between Chinese or Japanese characters.</summary>
static class LineBreaks
{
    const char FirstHiragana = '\u3041';
    const char LastHiragana = '\u309F';
    const char LastKatakana = '\u30FF';
    const char FirstHan = '\u4E00';
    const char LastHan = '\u9FFF';
    const string ClauseEnds = "，。！？：；";

    /// <summary>A blank before these keeps the line together: French sets one before its marks, and no line begins with a dash.</summary>
    const string StaysWithWord = "!?:;%»–—";

    const string NeverFirst = StaysWithWord + ",.)]}’”›…‥、。，．・：；？！％）］｝〉》」』】〕〗々〃ー～ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶヽヾゝゞ";

    const string NeverLast = "([{‘“‹«$£¥＄（［｛〈《「『【〔〖";

    public static bool IsBlank(char character) => character is ' ' or '\t' or '\u3000' or '\u200B';

    /// <summary>May a new line begin with the character at <paramref name="index"/>?</summary>
    public static bool CanBreakBefore(string text, int index)
    {
        var (before, after) = (text[index - 1], text[index]);
        if (IsBlank(after))
            return false;

        if (IsBlank(before))
            return !StaysWithWord.Contains(after) && !IsInsideChineseNumber(text, index);

        if (before is '-' or '–' or '—')
            return index > 1 && char.IsLetter(after) && char.IsLetter(text[index - 2]);

        return (IsEastAsian(before) || IsEastAsian(after)) && !char.IsDigit(before)
            && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    /// <summary>
    /// Would a break before <paramref name="index"/> split a Japanese phrase? A phrase begins after punctuation, or where hiragana, in
    /// which endings and particles are written, give way to another script.
    /// </summary>
    public static bool SplitsPhrase(string text, int index)
    {
        var (before, after) = (text[index - 1], text[index]);
        return char.IsLetterOrDigit(before) && char.IsLetterOrDigit(after) && (!IsHiragana(before) || IsHiragana(after))
            && text.AsSpan().ContainsAnyInRange(FirstHiragana, LastHiragana);
    }

    /// <summary>Chinese has no blanks between words, so only the marks between clauses tell where a line ends well.</summary>
    public static bool HasClauses(string text) =>
        text.AsSpan().ContainsAnyInRange(FirstHan, LastHan) && !text.AsSpan().ContainsAnyInRange(FirstHiragana, LastKatakana);

    public static bool IsClauseStart(string text, int index) => ClauseEnds.Contains(text[index - 1]);

    /// <summary>Chinese sets blanks around a number, but it stays with its counter and with the sign for "number": "第 12 關".</summary>
    static bool IsInsideChineseNumber(string text, int index) =>
        index > 1 && (char.IsDigit(text[index - 2]) && IsEastAsian(text[index]) || text[index - 2] == '第');

    static bool IsHiragana(char character) => character is >= FirstHiragana and <= LastHiragana;

    /// <summary>Korean isn't among them: it puts blanks between its words.</summary>
    static bool IsEastAsian(char character) =>
        character is >= '\u2E80' and <= '\uA4CF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF' or >= '\uD840' and <= '\uD87F';
}
