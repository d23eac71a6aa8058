using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Steps that the tests of all timed events share.</summary>
public static class EventSteps
{
    extension(PlayedLevel level)
    {
        /// <summary>PLAY works, and no popup covers it.</summary>
        public bool IsHomeFree =>
            HomeTurn.IsOnMainPage && MainPageEventPipelineManager.Instance!.CanSkip && UIShowController.Instance is { IsShowingUI: false };

        /// <summary>Waits for a page and for its opening animation.</summary>
        public void WaitFor<T>() where T : Component
        {
            var isOpen = level.Game.AdvanceUntil(HomeTurn.IsOpen<T>, atMost: 15);
            Assert.True(isOpen, $"{typeof(T).Name} didn't open; the home page shows '{MainPageEventPipelineManager.Instance?.CurrentAsyncAction?.ActionID}'.");
            level.Advance(0.5f);
        }

        /// <summary>Moves the clock without playing any frame.</summary>
        public void SkipHours(double hours) => level.Host.Utc += TimeSpan.FromHours(hours);
    }
}
