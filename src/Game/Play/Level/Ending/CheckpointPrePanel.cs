/*
 * Runs the celebration between the end of a level and its reward panels. WhenActive starts sounds,
 * coin, praise and the closing timer, then has the reward panels painted ahead unless a challenge
 * is being played. A tap and the timer close it through the same call, and BeforeNextPanel then
 * releases the event pipeline's queue.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Fireworks and confetti over the whole screen, before the rewards are handed out. It closes itself, or at a tap.</summary>
public sealed partial class CheckpointPrePanel : QueuedPanel
{
    const float Seconds = 3;
    const float ExplosionIntervalSeconds = 0.2f;

    /// <summary>Earlier taps were probably meant for the board.</summary>
    const double TapDelaySeconds = 0.5;

    /// <summary>
    /// Set at each showing; OnTapped measures its delay from here.
    /// </summary>
    double shownSince;

    public static CheckpointPrePanel? Instance => The<CheckpointPrePanel>();

    public override bool IsFullScreen => true;

    /// <summary>
    /// The coin is updated first, so that the early painting already has the right picture.
    /// </summary>
    public override void PaintSoon()
    {
        ShowNewestCoin();
        base.PaintSoon();
    }

    protected override void WhenCreated() => LevelPanelSlots.Instance?.CelebrationParts.ForEach(add => add(Object));

    protected override void WhenActive()
    {
        shownSince = Time.Now;
        PlayParticleSounds();
        // Art and size have to be set before ShowCoin animates them.
        ShowNewestCoin();
        ShowCoin();
        praise.ShowText(Texts.Get("Gameplay_WellDone"));
        StartSequence(DisableByTime());
        base.WhenActive();
        if (GameStateManager.IsInChallenge)
            return;
        CheckPointPanel.Instance?.PaintSoon();
        TableEndRewardPanel.Instance?.PaintSoon();
    }

    protected override void BeforeNextPanel() => StageCompleteEventPipelineManager.Instance?.RemoveAsyncActionFromQueue();

    /// <summary>The coin rises from its slot, unless the new-coin animation has already shown it.</summary>
    void ShowCoin()
    {
        // The coin is already in view in this case, so only the glow appears.
        if (RisingCoin.TryEnd())
        {
            light.Pop();
            return;
        }

        // Numbers are one above indexes: number 12 is the coin with index 11.
        var newest = GlobalVariables.CurrentLevelData.LastOpenedVudoNumber - 1;
        var made = TableManager.CurrentSlots?.GetAllCoinsInTheGame().FindLast(made => made.vudoIndex == newest);
        // Without such a coin, or if it was already presented, coin and glow pop up in place.
        if (made is not null && MergeController.Instance?.ShownVudo != newest)
        {
            RiseFrom(made);
            return;
        }

        light.Pop();
        coin.Pop();
    }

    void ShowNewestCoin()
    {
        coin.Art = GameStateManager.IsInChallenge ? ChallengeModeLevelComplete.Prize : RingedCoinArt.Prize(GlobalVariables.CurrentLevelData.LastOpenedVudoNumber);
        // The preferred size is read after the art was changed.
        coin.Object.Transform.Size = coin.PreferredSize;
    }

    void PlayParticleSounds()
    {
        // The sound takes its explosion count from the fireworks' children.
        var explosions = new ConfettiAudioEventData(fireworks.Object.Children.Count, ExplosionIntervalSeconds);
        AudioEnum.LevelCompletedConfetti.Raise(explosions);
        AudioEnum.LevelWin.Raise(explosions);
    }

    void OnTapped()
    {
        if (Time.Now - shownSince > TapDelaySeconds)
            ChangeActivation(false);
    }

    IEnumerator<Wait> DisableByTime()
    {
        yield return Seconds;
        ChangeActivation(false);
    }
}
