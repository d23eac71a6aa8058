using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;

namespace Game.Tests;

/// <summary>Steps that the hat rush's tests share.</summary>
static class HatRushPlay
{
    /// <summary>Two days before the end of a cycle, less five minutes.</summary>
    public static PreparedSave Monday => new(31, "Monday 02:05", Gold: 500);

    public static HatRushController Race => HatRushController.Instance!;

    public static bool CanPlay => MainPageEventPipelineManager.Instance!.CanSkip && UIShowController.Instance is { IsShowingUI: false };

    public static void StartRace(int hats = 0)
    {
        Assert.True(Race.StartHatRush((int)HatRushTimeController.GetRemainingTimeUntil1AM().TotalSeconds));
        HatRushHackTestController.IncreaseScore(hats);
    }

    public static bool IsOpen<T>() where T : Component => The<T>() is { Object.IsActive: true };

    extension(PlayedLevel level)
    {
        /// <summary>Waits for a page and for its opening animation.</summary>
        public void WaitFor<T>() where T : Component
        {
            var isOpen = level.Game.AdvanceUntil(IsOpen<T>, atMost: 15);
            Assert.True(isOpen, $"{typeof(T).Name} didn't open; the home page shows '{MainPageEventPipelineManager.Instance?.CurrentAsyncAction?.ActionID}'.");
            level.Advance(0.5f);
        }

        public void Pass(double hours) => level.Host.Utc += TimeSpan.FromHours(hours);
    }
}
