using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>
/// Base of the popup that offers a race, or tells when the next one comes. It knows nothing of how the race is run; derived popups fill it.
/// </summary>
public abstract partial class RaceOfferPage : QueuedPanel
{
    public override bool IsFullScreen => true;

    protected abstract RaceKind Race { get; }

    protected abstract Phrase Title { get; }

    protected abstract void OnStartTapped();

    /// <summary>The stages of the race with the gold that each pays.</summary>
    /// <param name="current">Counts from 0.</param>
    protected void ShowStages(int current, IReadOnlyList<int> gold)
    {
        ClearPrizes();
        var step = gold.Count > 1 ? 540f / (gold.Count - 1) : 0;
        if (gold.Count > 1)
            AddWay(190, 730);

        foreach (var (stage, amount) in gold.Index())
            AddStage(gold.Count > 1 ? 190 + step * stage : Middle, stage, current, amount);
    }

    /// <summary>A chest for each of the first three ranks, with its gold.</summary>
    protected void ShowChests(Func<int, List<ItemReward>> rewardsOf)
    {
        ClearPrizes();
        foreach (var (rank, x) in new[] { (2, 190f), (3, 730), (1, Middle) })
        {
            if (rewardsOf(rank) is { Count: > 0 } rewards)
                AddChest(rank, x, rewards, () => rewardsOf(rank));
        }
    }

    /// <param name="canStart">Without the button, the popup only tells when the next race comes.</param>
    protected void ShowTexts(Phrase aim, Phrase gain, bool canStart)
    {
        (aimText.Text, gainText.Text) = (aim, gain);
        StartButton.Object.SetActive(canStart);
    }
}
