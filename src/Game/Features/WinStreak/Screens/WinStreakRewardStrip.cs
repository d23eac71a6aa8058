/*
 * Lays out a flame with the win count, a countdown and the step bar, and shows only while the
 * adapter's level-end rule allows it. The count isn't read here: the bar hands over the number to
 * display through its CountShown callback.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The win streak's strip on the reward panel.</summary>
public sealed class WinStreakRewardStrip : RewardPanelPart
{
    const float Height = 214;

    Label count = null!;

    public override bool CanShow => WinStreakEndlessAdapter.Instance!.CanShowWinstreakForLevelEnd();

    protected override void BuildLook()
    {
        AddStrip(Height, StreakColors.Ember, Texts.Get("WinStreak_Title"));
        WinStreakTimer.Add(Object, StreakColors.Ember.Dark(0.56f), height: 46).CentredAt(StripWidth - 122, 38);
        Kit.Glow(Object, 84, StreakColors.Ember.Dark(0.6f), 0.4f).CentredAt(88, 100);
        Kit.Picture(Object, new IconArt(Icon.Flame, 160)).CentredAt(88, 92);
        count = Kit.Number(Object, size: 64, on: StreakColors.OnFlame).At(88, 130, 140);
        Kit.Heading(Object, Texts.Get("WinStreak_InARow"), 28, StreakColors.Ember).At(88, 188, 160);
        // The count label is created above, so it exists by the time the bar can call ShowCount.
        Object.AddChild("Steps").At(236, 134, 498, 0).Add<WinStreakLevelEndUI>(steps => steps.CountShown = ShowCount);
    }

    void ShowCount(int wins)
    {
        count.Text = $"{wins}";
        count.Beat(1.25f);
    }
}
