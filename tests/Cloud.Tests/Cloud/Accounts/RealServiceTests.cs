/*
 * Links an account against a cloud service that is disturbed at one call, and proves that at most
 * one more try completes the link. Each round builds a new level and account, then moves the
 * disturbance one call further. Finish alternates game frames with short sleeps, because the
 * service answers from other threads.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountActionStatus;

namespace Game.Tests.Cloud.Accounts;

public sealed class RealServiceTests
{
    [Theory]
    [InlineData(CloudBehavior.Late)]
    [InlineData(CloudBehavior.LosesAnswers)]
    [InlineData(CloudBehavior.Refuses)]
    [InlineData(CloudBehavior.Vanished)]
    public void Link_that_the_service_disturbs_works_at_the_next_try(CloudBehavior behavior)
    {
        // If a link makes five calls, rounds 1 to 5 each disturb one of them, and round 6 never
        // reaches its call and ends the test. Requiring more than 2 there ensures that at least
        // two calls were really disturbed.
        for (var call = 1; ; call++)
        {
            using var level = new PlayedLevel(new PreparedSave(45));
            EnableCloudSave();
            var account = Finish(level, ICloudAccounts.Current.CreateAsync("Ada", "secret")).Token;
            ISignInSheet.Current = new Sheet(account);
            var progress = new FakeProgress();
            var service = CloudAccountService.Initialize(progress);

            var faults = CloudFaults.Current;
            // Counted from here, because creating the account may already have used calls of the
            // service.
            var firstCall = faults.Calls + call;
            (faults.Behavior, faults.OnlyCall) = (behavior, firstCall);
            var first = Finish(level, service.LinkAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None));
            if (faults.Calls < firstCall)
            {
                Assert.True(call > 2);
                return;
            }

            // A disturbed link may still succeed. If it did not, it must leave no pause, no busy
            // service and no owner behind, or the second try would start from a half-finished
            // change.
            if (first.Status != Status.RestoreRequired)
            {
                Assert.False(progress.IsPaused || service.IsBusy);
                Assert.Null(CloudAccountService.LocalOwnerUserId);
                first = Finish(level, service.LinkAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None));
            }

            // For a link, RestoreRequired is the successful end: the account is bound and the game
            // is asked to restart.
            Assert.Equal((Status.RestoreRequired, true), (first.Status, first.RestorePending));
            Assert.True(progress.WantsRestart && service.Session!.IsLinked);
            Assert.Equal(service.Session!.UserId, CloudAccountService.LocalOwnerUserId);
        }
    }

    static void EnableCloudSave()
    {
        // The setting must be in place before the rollout is frozen from the remote configuration.
        GlobalVariables.RemoteConfigRecord.CloudSaveEnabled = true;
        CloudRollout.BeginSplash(Scenes.Current!);
        CloudRollout.FreezeFromRemoteConfig();
    }

    static T Finish<T>(PlayedLevel level, Task<T> action)
    {
        // The service works on real threads, so the game must not run ahead of it.
        while (!action.IsCompleted)
        {
            level.Frame();
            // Sleeps for a millisecond while jobs are open, and otherwise only yields before the
            // next frame.
            Thread.Sleep(level.Host.HasOpenJobs ? 1 : 0);
        }

        return action.GetAwaiter().GetResult();
    }

    sealed class Sheet(string token) : ISignInSheet
    {
        /// <summary>
        /// Answers within Begin itself, so the caller's callback runs before Begin returns.
        /// </summary>
        public void Begin(string requestId, Action<SignInReply> completed) => completed(new(requestId, SignInStatus.Success, token));

        public void Cancel(string requestId) { }
    }
}
