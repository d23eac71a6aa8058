using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The chip that counts down the cycle on the streak's screens.</summary>
static class WinStreakTimer
{
    public static TimeChip Add(SceneObject parent, SKColor color, float height)
    {
        var chip = Kit.TimeChip(parent, color: color, height: height);
        Countdown.On(chip, static () => WinStreakTimeController.Instance!.TimeLeft, "WinStreak_Finished");
        return chip;
    }
}
