using GiftBox.Common;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows rewards at home that recovery has paid, because the program ended or the disk refused before their own page could show them.</summary>
public sealed class RecoveredRewards : Component
{
    HomeTurn turn = null!;

    /// <summary>Outlives the scene, which a level restart reloads.</summary>
    static List<ItemReward> Unseen => Runtime.Current.Part<UnseenRewards>().Rewards;

    public static void Install(Scene scene)
    {
        var recovered = scene.Add<RecoveredRewards>();
        recovered.turn = HomeTurn.Install(
            scene, "RecoveredRewards", OfferPriorities.LiveOpsCompletePriority, forced: true, static () => Unseen.Count > 0, ShowUnseen);
        recovered.turn.RequestsOnArrival = true;
    }

    /// <summary>Shows paid rewards now, or on the next visit home. Card packs are left out, as they open on a page of their own.</summary>
    public static void Show(IEnumerable<ItemReward> rewards)
    {
        Unseen.AddRange(rewards.Where(static reward => reward is { Amount: > 0, Product: not null }));
        if (Unseen.Count > 0)
            The<RecoveredRewards>()?.turn.Request();
    }

    static IEnumerator<Wait> ShowUnseen()
    {
        var rewards = ItemReward.AddUp(Unseen);
        Unseen.Clear();
        var isShown = false;
        GiveRewardPopup.ShowGranted(rewards, () => isShown = true);
        yield return Wait.Until(() => isShown || !HomeTurn.IsOnMainPage);
    }

    sealed class UnseenRewards
    {
        public List<ItemReward> Rewards { get; } = [];
    }
}
