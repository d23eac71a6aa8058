using System.Globalization;
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>
/// Stands in place of the weekly list until the leaderboards, and then the contest, are open, and names the level to reach. Until the
/// leaderboards are open it names the contest's own level, too, as the contest's prizes stand above it.
/// </summary>
public sealed class LeaderboardLockUI : Component
{
    const float TestLoopSeconds = 0.5f;
    const int MaxTestDigits = 4;

    Label levelText = null!;
    Label messageText = null!;
    Label contestText = null!;
    Tween? testLoop;

    /// <summary>For developers, to check the layout with a level of one to four digits.</summary>
    public void ShowRandomTestLevel()
    {
        var lowest = (int)Math.Pow(10, Chance.Range(0, MaxTestDigits));
        Show(Chance.Range(lowest, 10 * lowest));
    }

    public void ToggleTestLoop()
    {
        if (testLoop is { IsAlive: true })
        {
            testLoop.Kill();
            Show();
        }
        else if (Object.IsActive)
        {
            testLoop = Tweens.Every(this, TestLoopSeconds, ShowRandomTestLevel).Unscaled().UntilHidden();
        }
    }

    protected override void BuildLook()
    {
        Kit.Glow(this, 250, edge: 0.2f).CentredAt(540, 1120);
        var padlock = Kit.Picture(this, new IconArt(Icon.Lock, 256)).CentredAt(540, 1100);
        var plate = Kit.Chip(padlock, Palette.Purple, 220, 92).CentredAt(128, 262);
        levelText = Kit.Number(plate, size: 68, on: Palette.Purple.Dark(0.55f));
        messageText = Kit.Sentence(this, size: 46).At(540, 1358, 700);
        contestText = Kit.Sentence(this, size: 38).At(540, 1468, 860);
        var close = Kit.Button(this, Texts.Get("Leaderboard_Continue")).CentredAt(540, 1610);
        close.Label.Case = LetterCase.Upper;
        close.Clicked = static () => MainPageFooterUIController.Instance?.OnClickHomeButton();
    }

    protected override void WhenActive() => Show();

    void Show(int? testLevel = null)
    {
        var manager = LeaderboardManager.Instance!;
        var hasLeaderboards = manager.IsFeatureUnlocked();
        var contestLevel = LeaderboardWeeklyGateController.Instance!.EffectiveUnlockLevel;
        var level = testLevel ?? (hasLeaderboards ? contestLevel : manager.GeneralSettings.UnlockLevel);
        levelText.Text = level.ToString(CultureInfo.InvariantCulture);
        messageText.Text = Texts.Get(hasLeaderboards ? "Leaderboard_UnlockWeeklyContestDescription" : "Leaderboard_UnlockLeaderboardFormat", level);
        contestText.Object.SetActive(!hasLeaderboards);
        contestText.Text = Texts.Get("Leaderboard_UnlockWeeklyContestDescription", contestLevel);
    }
}
