using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The plate with the moves that are left. It also writes the level's title.</summary>
public sealed class ChallengeModeLevelInfoArea : Component
{
    public const float Width = 260;

    const int FewMoves = 3;
    const float BlinkScale = 0.9f;

    Label moveText = null!;

    public Label? ChallengeLevelText { get; set; }

    /// <summary>The calendar's day takes the place of the number.</summary>
    public void SetChallengeLevelText(int levelNumber) =>
        ChallengeLevelText?.Text = ChallengeDay.IsCalendarOn && CalendarHandler.Instance is { } calendar ? calendar.GetSelectDayValueString() : $"{levelNumber}";

    public void SetMoveTextValue(int moves) => CounterText.Show(moveText, $"{moves}", isLow: moves <= FewMoves, BlinkScale);

    public void ActivationLevelInfoArea(bool value) => Object.SetActive(value);

    protected override void BuildLook()
    {
        Kit.Caption(Object, Texts.Get("Challenge_Moves"), color: Palette.Ink).At(16, 20, 130, 58);
        moveText = CounterText.Add(Object, size: 70).At(196, 49, 104);
    }
}
