using GiftBox.Common;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Base of a feature's home button. Call <see cref="AddButton"/> in <c>BuildLook</c> and choose a face in <see cref="Refresh"/>.
/// The component stays active, and can listen, while its face is hidden.
/// </summary>
public abstract partial class HomeEventButton : Component
{
    const float RefreshSeconds = 1;

    /// <summary>After a tap while claimed rewards fly, their turn needs some frames to end.</summary>
    const float GoesOnWithinSeconds = 0.5f;

    Phrase lockedText;

    public HomeFace Face { get; private set; }

    /// <summary>Names the feature in the click event. The standard button sounds locked while it shows a lock.</summary>
    public virtual ButtonAudioType AudioType => ButtonAudioType.Standard;

    /// <summary>Whether a tap sounds open, for a button with an audio type of its own.</summary>
    public virtual bool IsFeatureOpened => true;

    /// <summary>Chooses the face and texts. Runs when the home page opens and once a second; call it when something changes.</summary>
    public abstract void Refresh();

    /// <summary>Flies tokens into the button.</summary>
    public void PopIn(string key, LiveOpsPopInAnimation.FlyPositions flyPosition, int count, float scale, Action? onComplete) =>
        LiveOpsPopInAnimation.Play(key, flyPosition, count, this, Button, scale, onComplete);

    /// <summary>The same with a token that is drawn in code.</summary>
    public void PopIn(Art token, LiveOpsPopInAnimation.FlyPositions flyPosition, int count, float scale, Action? onComplete) =>
        LiveOpsPopInAnimation.Play(token, flyPosition, count, this, Button, scale, onComplete);

    /// <summary>Called for a tap, unless the button is locked or a forced popup comes in its place.</summary>
    protected abstract void OnTapped();

    /// <summary>Gives up the cell; the other buttons close up.</summary>
    protected void ShowHidden() => SetFace(HomeFace.Hidden, null);

    /// <summary>Grey, with its level; a tap explains when it unlocks.</summary>
    /// <param name="bubbleKey">A text that takes the level as its argument.</param>
    protected void ShowLocked(int level, string bubbleKey = "MainMenu_UnlockAtLevelFormat")
    {
        lockedText = Texts.Get(bubbleKey, level);
        SetFace(HomeFace.Locked, Texts.Get("MainMenu_LockedLevelFormat", level));
    }

    /// <summary>Something can be claimed or started: a green chip, by default "READY!".</summary>
    protected void ShowReady(Phrase? chip = null) => SetFace(HomeFace.Ready, chip ?? Texts.Get("MainMenu_Ready"));

    /// <param name="chip">Usually the time left. Null leaves the chip to a countdown component.</param>
    protected void ShowRunning(Phrase? chip = null) => SetFace(HomeFace.Running, chip);

    /// <summary>Running, with the time left on the chip; red in the last hour.</summary>
    protected void ShowTimeLeft(TimeSpan left)
    {
        ShowRunning(Timer.TimeDisplayHelper.GetFormattedTime(left));
        if (Button.IsUrgent != Countdown.IsUrgent(left))
            Button.IsUrgent = !Button.IsUrgent;
    }

    /// <summary>The event is over and its result waits: a green chip, by default "FINISHED".</summary>
    protected void ShowFinished(Phrase? chip = null) => SetFace(HomeFace.Finished, chip ?? Texts.Get("MainMenu_Finished"));

    protected override void WhenActive()
    {
        Refresh();
        Tweens.Every(this, RefreshSeconds, Refresh).Unscaled().UntilHidden();
    }

    void SetFace(HomeFace face, Phrase? chip)
    {
        if (face != Face)
        {
            Face = face;
            ApplyFace();
        }

        if (chip is { } text && text != Button.Time)
            Button.Time = text;
    }

    void OnClicked()
    {
        if (Face == HomeFace.Locked)
            ShowBubble(lockedText);
        else if (MainPageEventPipelineManager.Instance is not { } pipeline || pipeline.AllowsTap())
            OnTapped();
        else if (GiveRewardPopup.IsFlying)
            StartSequence(GoOnFromRewards(pipeline));
    }

    IEnumerator<Wait> GoOnFromRewards(MainPageEventPipelineManager pipeline)
    {
        GiveRewardPopup.CompleteNow();
        var end = Time.Unscaled + GoesOnWithinSeconds;
        yield return Wait.Until(() => pipeline.CanSkip || Time.Unscaled > end);
        if (UIShowController.Instance is not { IsShowingUI: true } && pipeline.AllowsTap())
            OnTapped();
    }
}

public enum HomeFace { Hidden, Locked, Ready, Running, Finished }
