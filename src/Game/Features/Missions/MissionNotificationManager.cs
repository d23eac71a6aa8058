using MissionCenter.Controllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a banner for each mission that has reached its target, one after another.</summary>
public sealed class MissionNotificationManager : Component
{
    readonly Queue<NotificationRequest> queue = [];

    /// <summary>Banners that wait until their feature has shown its own result.</summary>
    readonly Dictionary<MissionType, Queue<NotificationRequest>> heldBack = [];

    HomeTurn turn = null!;
    Sequence? playing;

    public static MissionNotificationManager? Instance => The<MissionNotificationManager>();

    public NotificationDisplayMode DisplayMode { get; set; } = NotificationDisplayMode.EnqueueInPipelineOnReturnToMainMenu;

    /// <summary>The missions whose banners are held back. The screens of their features release them.</summary>
    public HashSet<MissionType> ManualTriggerTypes { get; } = [];

    bool IsPlaying => playing is { IsRunning: true };

    public static void Install(Scene scene)
    {
        var banners = scene.Add<MissionNotificationManager>();
        banners.turn = HomeTurn.Install(
            scene, "MissionNotifications", OfferPriorities.MissionCenterOfferPriority, forced: false, () => banners.queue.Count > 0, banners.Announce);
        scene.AddPanel<MissionNotificationCard>();
    }

    /// <param name="startPoints">Where the bar begins to fill.</param>
    public void AddNotification(MissionCard card, int startPoints)
    {
        if (!MissionTutorial.IsCompleted || MissionsManager.Instance is not { IsLevelReached: true, IsMissionCenterProgressAllowed: true })
            return;

        var request = new NotificationRequest(MissionHandler.Instance!.CurrentVariant, card.Type, card.Description, startPoints, card.Target);
        if (ManualTriggerTypes.Contains(card.Type))
        {
            if (!heldBack.TryGetValue(card.Type, out var bucket))
                heldBack[card.Type] = bucket = [];

            bucket.Enqueue(request);
            return;
        }

        Add(request);
    }

    /// <summary>A sample for developers.</summary>
    public void TestAnimate()
    {
        if (!IsPlaying)
            Add(new(MissionHandler.Instance!.CurrentVariant, MissionType.Undefined, "This is a test message!", Chance.Range(0, 100), Chance.Range(200, 250)));
    }

    /// <summary>Releases the banners that were held back for a feature's own animation.</summary>
    public void FireNotifications(MissionType type)
    {
        if (MissionsManager.Instance is not { IsLevelReached: true } || !heldBack.Remove(type, out var bucket))
            return;

        foreach (var request in bucket)
            queue.Enqueue(request);

        StartPlaying();
    }

    public void FireAllManualNotifications()
    {
        foreach (var type in heldBack.Keys.ToList())
            FireNotifications(type);
    }

    /// <summary>Drops what hasn't been shown: the event is over.</summary>
    public void Clear()
    {
        queue.Clear();
        heldBack.Clear();
    }

    protected override void WhenActive() => this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, () =>
    {
        if (DisplayMode == NotificationDisplayMode.PlayOnReturnToMainMenu)
            StartPlaying();
    });

    void Add(NotificationRequest request)
    {
        queue.Enqueue(request);
        if (DisplayMode == NotificationDisplayMode.Immediate)
            StartPlaying();
        else if (DisplayMode == NotificationDisplayMode.EnqueueInPipelineOnReturnToMainMenu)
            turn.Request();
    }

    void StartPlaying()
    {
        if (!IsPlaying && queue.Count > 0)
            playing = StartSequence(Play());
    }

    /// <summary>The turn ends early if the player has tapped a button, whose page then opens at once.</summary>
    IEnumerator<Wait> Announce()
    {
        StartPlaying();
        yield return Wait.Until(() => !IsPlaying || MainPageEventPipelineManager.Instance?.PriorityOfNextAction is >= 0 and < OfferPriorities.OfferPriority);
    }

    IEnumerator<Wait> Play()
    {
        var card = The<MissionNotificationCard>()!;
        card.Object.SetActive(true);
        try
        {
            while (queue.Count > 0)
            {
                // A page can end the event meanwhile.
                yield return Wait.Until(static () => UIShowController.Instance is not { IsShowingUI: true });
                if (queue.TryDequeue(out var request))
                    yield return StartSequence(card.Show(request));
            }
        }
        finally
        {
            card.Object.SetActive(false);
        }
    }
}

/// <summary>When the banners show.</summary>
public enum NotificationDisplayMode { Immediate, PlayOnReturnToMainMenu, EnqueueInPipelineOnReturnToMainMenu }

/// <param name="EndPoints">The mission's target.</param>
public sealed record NotificationRequest(MissionVariant Variant, MissionType Type, Phrase Message, int StartPoints, int EndPoints);
