using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A chest that opens and lets its rewards pop out into rows above it. It only shows rewards; the caller grants them.</summary>
public sealed partial class RewardChestWithAnimation : Component
{
    const float ItemStaggerSeconds = 0.1f;
    const float ItemPopSeconds = 0.5f;
    const float BobDistance = 20;
    const float BobSeconds = 1.25f;

    readonly List<RewardChestItem> slots = [];
    Tween? opening;

    /// <summary>The slots that hold a reward, in order.</summary>
    public List<RewardChestItem> Rewards => slots.FindAll(static slot => slot.InUse);

    /// <summary>The length of an endless-heart period with its two largest units, like "1h 30m".</summary>
    public static Phrase HeartWithSecondsToTime(int totalSeconds)
    {
        var (hours, minutes, seconds) = (totalSeconds / 3600, totalSeconds / 60 % 60, totalSeconds % 60);
        return hours > 0 ? TimeDisplayHelper.Duration(hours, 'H', minutes, 'M')
            : minutes > 0 ? TimeDisplayHelper.Duration(minutes, 'M', seconds, 'S')
            : TimeDisplayHelper.Duration(seconds, 'S');
    }

    /// <summary>Replaces the rewards. They stay hidden until <see cref="PlayAnim"/> or <see cref="StartShowingRewardsInPlace"/>.</summary>
    public void SetRewards(IReadOnlyList<RewardChestRewardStruct> rewards)
    {
        while (slots.Count < rewards.Count)
            slots.Add(Object.AddChild("Reward").Add<RewardChestItem>());

        slots.ForEach(static slot => slot.Reset());
        foreach (var (slot, reward) in slots.Zip(rewards))
            slot.SetReward(RewardChestAsset.GetRewardSprite(reward.ItemName), reward.ItemName, (int)reward.Amount, reward.AmountText, isRibbonActive: false);
    }

    public void ShowChest()
    {
        AudioEnum.ChestShowup.Raise();
        Chest.Object.SetActive(true);
    }

    public void HideChest()
    {
        ResetAnim();
        Chest.Object.SetActive(false);
    }

    /// <summary>Shows the chest closed.</summary>
    public void ResetAnim()
    {
        opening?.Kill();
        ResetChest();
    }

    /// <summary>How long it takes until the last reward stands.</summary>
    public float GetRevealSeconds(bool fromChest) => (fromChest ? OpeningSeconds : 0) + Math.Max(0, Rewards.Count - 1) * ItemStaggerSeconds + ItemPopSeconds;

    /// <summary>Opens the chest; the rewards come out as the lid opens.</summary>
    public void PlayAnim()
    {
        ResetAnim();
        opening = PlayOpening(StartShowingRewards);
        AudioEnum.ChestOpen.Raise(new ChestOpenAudioEventData(0));
    }

    public void StartShowingRewards()
    {
        var rewards = Rewards;
        foreach (var (index, slot) in rewards.Index())
        {
            var position = SlotPosition(index, rewards.Count) + new Vector2(0, RowsAboveChest);
            Reveal(slot, index, new TweenRow(slot)
                .Append(slot.ScaleTo(1, ItemPopSeconds).With(Ease.OutBack, Motions.Overshoot))
                .Join(slot.SlideTo(position, ItemPopSeconds))
                .Call(() => CreatePopParticle(slot.Object.Transform.Position)));
        }
    }

    /// <summary>Shows the rewards around the component's own position, without the chest.</summary>
    public void StartShowingRewardsInPlace(bool animateScale)
    {
        var rewards = Rewards;
        foreach (var (index, slot) in rewards.Index())
        {
            slot.Object.Transform.AnchoredPosition = SlotPosition(index, rewards.Count);
            Reveal(slot, index, slot.ScaleTo(1, animateScale ? ItemPopSeconds : 0));
        }
    }

    public void CreatePopParticle(Vector3 position) =>
        Particles.PlayOnce(Object, Effects.Sparkles, Object.Transform.ToLocal(position)).Object.SetAsFirstSibling();

    static void Reveal(RewardChestItem slot, int index, Tween motion)
    {
        slot.Object.SetActive(true);
        motion.After(index * ItemStaggerSeconds).OnComplete(() =>
            slot.SlideYTo(slot.Object.Transform.AnchoredPosition.Y - BobDistance, BobSeconds).With(Ease.InOutSine).Forever(toAndFro: true));
    }

    /// <summary>One reward, as chests and the shared reward popup take it.</summary>
    /// <param name="Amount">For <see cref="ItemName.heart_with_second"/>, a number of seconds.</param>
    public record struct RewardChestRewardStruct(ItemName ItemName, float Amount)
    {
        /// <summary>"250" for gold, "1h 30m" for endless hearts, "x3" for everything else.</summary>
        public readonly Phrase AmountText =>
            ItemName == ItemName.heart_with_second ? HeartWithSecondsToTime((int)Amount)
            : Amount <= 0 ? default
            : ItemName == ItemName.money ? Kit.Amount((long)Amount)
            : FormattableString.Invariant($"x{Amount:0}");
    }
}
