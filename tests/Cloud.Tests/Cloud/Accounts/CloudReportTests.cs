/*
 * Checks what cloud save reports about itself: which operations are sampled, how a failed capture
 * is worded, and which events a refused sign-in sends. The first two tests drive the recorder and
 * the formatter directly, while the last one runs a played level and reads the events it sent.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Accounts;

public sealed class CloudReportTests
{
    /// <summary>
    /// With a rate of 10, uploads 1 and 11 of the eleven are measured, and each sends a start and
    /// an end, hence 1, 1, 11, 11. The second Complete of an upload adds nothing. The sign-out has
    /// its own count, so it is attempt 1 and is measured at once.
    /// </summary>
    [Fact]
    public void One_in_ten_background_operations_is_measured_and_each_reports_one_end()
    {
        var sent = new List<CloudDiagnosticEvent>();
        var recorder = new CloudDiagnosticsRecorder(sent.Add, TimeProvider.System, 10);
        for (var attempt = 0; attempt < 11; attempt++)
        {
            var upload = recorder.Begin(CloudOperation.Upload, CloudProvider.None, CloudPhase.Action);
            upload.Complete(CloudOutcome.Failure, CloudReason.Offline, serverAcknowledged: true, cleanupPending: true, pendingCount: 5);
            upload.Complete(CloudOutcome.Success, CloudReason.None);
        }

        recorder.Begin(CloudOperation.SignOut, CloudProvider.Google, CloudPhase.Action);
        Assert.Equal([1, 1, 11, 11, 1], sent.Select(static measured => measured.Attempt));
        // The failure was completed with both flags true and a count of 5, but the event carries
        // false, false and 2: the recorder adjusts these values before it sends them.
        Assert.Equal((false, false, 2), (sent[1].ServerAcknowledged, sent[1].CleanupPending, sent[1].PendingCount));
        Assert.Equal("signout", sent[^1].ToData()["operation"]);
    }

    /// <summary>
    /// For InvalidDataException the message decides the reason, and an unknown text falls back to
    /// InvalidData. The other exceptions are named by their base type, so FileNotFoundException
    /// appears as IOException.
    /// </summary>
    [Theory]
    [InlineData(typeof(InvalidDataException), "Invalid heart progress.", "reason=HeartProgress error=InvalidDataException")]
    [InlineData(typeof(InvalidDataException), "Missing field: Coins", "reason=EventFields error=InvalidDataException")]
    [InlineData(typeof(InvalidDataException), "Something else", "reason=InvalidData error=InvalidDataException")]
    [InlineData(typeof(FileNotFoundException), "lost", "reason=LocalIo error=IOException")]
    [InlineData(typeof(ObjectDisposedException), "gone", "reason=NotReady error=InvalidOperationException")]
    public void Deferred_capture_names_its_step_and_reason(Type kind, string message, string expected)
    {
        var capture = new CloudCaptureDiagnostics();
        var error = (Exception)Activator.CreateInstance(kind, message)!;
        capture.Stage = CloudCaptureStage.HeartRead;
        Assert.Equal($"Cloud backup deferred: stage=HeartRead {expected}", capture.Format(error));

        // Marking an event moves the stage from HeartRead to Events by itself and adds the owner
        // and step to the end of the line.
        capture.MarkEvent("merge-combo", CloudEventCaptureStep.Validate);
        Assert.EndsWith($"stage=Events {expected} eventOwner=MergeCombo eventStep=Validate", capture.Format(error), StringComparison.Ordinal);
    }

    [Fact]
    public void Sign_in_is_refused_and_reported_while_cloud_save_is_off()
    {
        using var level = new PlayedLevel(new PreparedSave(45));
        var sent = new SentEvents(level.Game);
        level.Host.AddService(new FakeCloudUsers());
        GlobalVariables.CloudServicesInitialized = EventQueue.Instance!.CloudInitialized = true;
        var service = CloudAccountService.Initialize(new FakeProgress());
        var refused = service.SignInAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None);
        // The task is complete without a single frame advanced, so the refusal happens before any
        // waiting.
        Assert.True(refused is { IsCompletedSuccessfully: true, Result: { Status: AccountActionStatus.Error, ErrorCode: "Disabled" } });
        Assert.Equal("SignIn Fail Google Disabled 0", sent.Values("SaveSync_ES", "Type", "Status", "Detail", "ErrorCode", "IsSignedIn"));
        Assert.Equal(["started", "skipped"], sent.Named("cloud_save").Select(static report => report["outcome"]));
    }
}
