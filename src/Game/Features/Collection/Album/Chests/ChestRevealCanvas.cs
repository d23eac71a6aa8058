/*
 * Takes a chest screen from its entrance to the fanned-out rewards. A subclass calls
 * PlayShowAnimation, which resets the parts and brings in backdrop, chest and open button. A tap
 * on that button slides the chest to ChestPlace and opens it, and the chest then calls
 * SpawnRewards. That method makes an item for each entry of Rewards, flies them out one after
 * another and ends with the continue button, whose click the subclass handles.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Base of the screens on which the player opens a chest and its rewards fan out: bonus chests and the grand prize.</summary>
public abstract partial class ChestRevealCanvas : CollectionPanel
{
    protected const float StepSeconds = 0.25f;
    protected const float DelayBetweenRewards = 0.15f;

    const string HoverAnimationID = "HoverAnim";
    const float OpenButtonDelaySeconds = 1;
    const float OpenSoundDelaySeconds = 0.5f;
    const float JumpPower = 100;
    const float JumpSeconds = 0.35f;
    const float SettleSeconds = 0.25f;
    const float FanRadius = 480;
    const float FanRise = 110;
    const float FanDegrees = 100;

    /// <summary>
    /// Read live from the rewards layer, so it is empty after a reset. Anything SpawnExtra flies
    /// out from another parent is not in it.
    /// </summary>
    protected IReadOnlyList<SceneObject> SpawnedRewards => rewardsParent.Children;

    protected abstract IReadOnlyList<CollectionReward> Rewards { get; }

    /// <summary>The direction of a reward from the chest, counterclockwise from the right. The first is on the left.</summary>
    public static float FanAngle(int index, int count) => count == 1 ? 90 : FanDegrees / 2 + 90 - FanDegrees / (count - 1) * index;

    public void OnClickOpenButton()
    {
        // Locked at once, so a second tap during the shrink cannot open the chest twice.
        OpenButton.Interactable = false;
        Animate().Join(OpenButton.ScaleTo(0, StepSeconds).With(Ease.Linear)).Join(chest.SlideTo(ChestPlace, StepSeconds)).Call(() =>
        {
            OpenButton.Object.SetActive(false);
            AudioEnum.ChestOpen.Raise(new ChestOpenAudioEventData(OpenSoundDelaySeconds));
            chest.Open();
        });
    }

    public abstract void OnClickContinueButton();

    public void SpawnRewards()
    {
        rewardsParent.DestroyChildren();
        var row = Animate();
        // Heights follow from the angle: a single reward rests at -350 + 110 + 480 = 240, while
        // two rest near 69 each. With no rewards, top stays 0.
        var top = 0f;
        foreach (var (index, reward) in Rewards.Index())
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(FanAngle(index, Rewards.Count)));
            var target = ChestPlace + new Vector2(FanRadius * cos, FanRise + FanRadius * sin);
            // Each flight starts 0.15 s after the one before and lasts longer than that, so the
            // flights overlap.
            row.Insert(DelayBetweenRewards * index, FlyOut(AddReward(reward), target));
            top = MathF.Max(top, target.Y);
        }

        SpawnExtra(row, top);
        AppendButton(row, ContinueButton);
    }

    /// <summary>Lets a screen add to the rewards that fly out.</summary>
    /// <param name="top">The height of the highest reward.</param>
    protected virtual void SpawnExtra(TweenRow row, float top) { }

    protected static void StopHovering() => Tweens.KillTagged(HoverAnimationID);

    /// <summary>Scales a button in at the end of a row, and lets it take taps from then on.</summary>
    protected static void AppendButton(TweenRow row, CandyButton button, float seconds = StepSeconds)
    {
        // These two lines act while the row is being built, not when it reaches the button, so the
        // button stays locked and unseen during the earlier steps.
        button.Interactable = false;
        button.SetScale(0);
        row.Call(() => button.Object.SetActive(true))
            .Append(button.ScaleTo(1, seconds).With(Ease.OutBack))
            .Call(() => button.Interactable = true);
    }

    /// <summary>
    /// The cast brings back the row type after UntilHidden, so that callers can go on with Append,
    /// Join and Insert.
    /// </summary>
    protected TweenRow Animate() => (TweenRow)new TweenRow(this).UntilHidden();

    protected void PlayShowAnimation(CollectionChestData chestData, Phrase titleText, float delaySeconds = 0)
    {
        // The reset must come first: it hides the title and the chest, which the row switches on
        // again only after the backdrop has faded in.
        ResetUIStates(chestData);
        title.Show(titleText, AlbumState.Season);
        var row = Animate().Interval(delaySeconds).Append(backdrop.FadeTo(DarkAlpha, StepSeconds).With(Ease.Linear)).Call(() =>
        {
            title.Object.SetActive(true);
            chest.Object.SetActive(true);
            chest.Pop();
            AudioEnum.ChestShowup.Raise();
        });
        AppendButton(row.Interval(OpenButtonDelaySeconds), OpenButton);
    }

    protected TweenRow FlyOut(IPlaced item, Vector2 target)
    {
        // Set right away rather than in the row, so a reward waiting for its turn sits unseen at
        // the chest. It then rises to 100 above its target in 0.35 s, drops onto it in 0.25 s, and
        // starts to hover after the punch.
        item.Object.Transform.AnchoredPosition = ChestPlace;
        item.SetScale(0);
        return new TweenRow(item)
            .Append(item.SlideTo(target + new Vector2(0, JumpPower), JumpSeconds).With(Ease.OutQuad))
            .Join(item.ScaleTo(1.1f, JumpSeconds))
            .Append(item.SlideTo(target, SettleSeconds).With(Ease.OutBounce))
            .Join(item.ScaleTo(1, SettleSeconds))
            .Append(item.Punch(0.15f, 0.3f, vibrations: 8))
            .Call(() => Hover(item, target.Y));
    }

    static void Hover(IPlaced item, float restY)
    {
        // Time, height and tilt are drawn at random for each item, so the rewards do not sway in
        // step.
        var seconds = Chance.Range(1.2f, 1.8f);
        Tween[] tweens =
        [
            item.SlideYTo(restY + Chance.Range(8f, 15f), seconds),
            item.TurnTo(new Vector3(0, 0, Chance.Range(-3f, 3f)), seconds),
        ];
        foreach (var tween in tweens)
            tween.With(Ease.InOutSine).Forever(toAndFro: true).Tagged(HoverAnimationID).UntilHidden();
    }

    void ResetUIStates(CollectionChestData chestData)
    {
        StopHovering();
        rewardsParent.DestroyChildren();
        backdrop.Color = backdrop.Color.WithAlpha(0);
        // An earlier run leaves buttons, and perhaps chest and title, at scale 0. The scale is
        // restored here because the entrance only switches the title and the chest on.
        foreach (var part in (Component[])[title, chest, OpenButton, ContinueButton])
        {
            part.Object.SetActive(false);
            part.SetScale(1);
        }

        // Undoes the slide to ChestPlace, so the chest appears in the middle again.
        chest.Object.Transform.AnchoredPosition = Vector2.Zero;
        chest.Setup(chestData);
    }
}
