using Quenmarsh.Vellacor.Endless.HatRush;

namespace Game.Tests;

/// <summary>Steps that the hat rush's tests share.</summary>
public static class HatRushPlay
{
    /// <summary>Two days before the end of a cycle, less five minutes.</summary>
    public static PreparedSave Monday => new(31, "Monday 02:05", Gold: 500);

    public static HatRushController Race => HatRushController.Instance!;

    public static void StartRace(int hats = 0)
    {
        Assert.True(Race.StartHatRush((int)HatRushTimeController.GetRemainingTimeUntil1AM().TotalSeconds));
        HatRushHackTestController.IncreaseScore(hats);
    }
}
