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

        /// <summary>Claims on an open page while the disk refuses, leaves it, and finds it again on the next visit home.</summary>
        public void LeaveRefused<T>(Action claim) where T : Component
        {
            SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
            claim();
            level.Advance(1);
            Assert.True(HomeTurn.IsOpen<T>());

            level.PressBack();
            level.Advance(1);
            Assert.True(level.IsHomeFree, $"After {typeof(T).Name}, the home page isn't free.");

            SaveLoadController.Instance.Facade = new();
            level.Advance(2);
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            level.Advance(1);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
            level.WaitFor<T>();
            level.IgnoreErrors();
        }

        /// <summary>
        /// Claims gold on an open page while the disk has room for the claim, but not for what follows the payment. As soon as there is room, the
        /// page closes by itself, and nothing is paid again.
        /// </summary>
        public void ClaimWhileDiskFillsUp<T>(int gold, Action claim) where T : Component
        {
            var (expected, isFull) = (GetSetPlayerDataValues.GetMoney() + gold, true);
            SaveLoadController.Instance!.Facade = new(files: new FailingFiles { IsFull = () => isFull && GetSetPlayerDataValues.GetMoney() == expected });
            claim();
            level.Advance(1);
            Assert.Equal(expected, GetSetPlayerDataValues.GetMoney());

            isFull = false;
            level.Advance(4);
            level.IgnoreErrors();
            Assert.Equal((false, expected), (HomeTurn.IsOpen<T>(), GetSetPlayerDataValues.GetMoney()));
        }

        /// <summary>Moves the clock without playing any frame.</summary>
        public void SkipHours(double hours) => level.Host.Utc += TimeSpan.FromHours(hours);
    }
}
