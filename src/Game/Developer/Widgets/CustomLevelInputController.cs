/*
 * Turns the text of the input field on its object into a level jump. GetLevel parses and clamps
 * the text, then writes the result both to the field and to GlobalVariables.CustomLoadLevel, where
 * -1 means no jump. CustomLevelSlider writes to the same field through SetLevel.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level number input on the home page; the play button jumps to its level.</summary>
public sealed class CustomLevelInputController : Component
{
    public const int MaxCustomLevel = 1000;

    const int NoJump = -1;
    const string DefaultLevelText = "-1";
    const char Refused = '\0';

    InputField? inputField;

    /// <summary>Lets through digits and the text "-1".</summary>
    public static char ValidateCharacter(string text, int charIndex, char addedChar)
    {
        // After a minus only a single 1 passes: "-" takes 1 and becomes "-1", which then refuses
        // every further digit. The minus itself needs an empty field.
        var isAllowed = char.IsAsciiDigit(addedChar)
            ? !text.StartsWith('-') || (text == "-" && addedChar == '1')
            : addedChar == '-' && charIndex == 0 && text.Length == 0;
        return isAllowed ? addedChar : Refused;
    }

    /// <summary>
    /// Can be called repeatedly: the field is looked up until found, and only a blank text is
    /// reset, so a typed level survives.
    /// </summary>
    public void Initialize()
    {
        inputField ??= Object.Get<InputField>();
        if (inputField is null)
            return;

        inputField.LengthLimit = TextOf(MaxCustomLevel).Length;
        inputField.Filter = ValidateCharacter;
        if (string.IsNullOrWhiteSpace(inputField.Text))
            ResetLevel();
    }

    /// <summary>The level to jump to, or -1.</summary>
    public int GetLevel()
    {
        Initialize();
        if (inputField is null)
            return NoJump;

        // NumberStyles.None accepts no sign, so "-1" fails to parse like an empty text, and both
        // become NoJump.
        var isNumber = int.TryParse(inputField.Text.Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out var number);
        var level = isNumber ? LevelManager.ClampCustomLevelValue(number) : NoJump;
        SetLevel(level);
        return GlobalVariables.CustomLoadLevel = level;
    }

    public void SetLevel(int level) => inputField?.SetSilently(TextOf(level));

    public void ResetLevel() => inputField?.SetSilently(DefaultLevelText);

    protected override void WhenCreated() => Initialize();

    static string TextOf(int level) => level.ToString(CultureInfo.InvariantCulture);
}
