/*
 * Fills the podium's places from a weekly snapshot and plays its entrance. RefreshTopThree can run
 * at any time, with or without a board, and leaves the animation alone; WhenActive restarts the
 * animation on each showing and doesn't touch the contents. Both work on the slots that BuildLook
 * has collected.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The podium of the weekly contest: three stacks of coins with the leaders on top and their prizes at the foot.</summary>
public sealed partial class LeaderboardWeeklyTopThreeUI : Component
{
    const float RiseSeconds = 0.35f;
    const float RiseStaggerSeconds = 0.12f;
    const float DropSeconds = 0.4f;
    const float DropHeight = 140;

    /// <param name="snapshot">Null leaves the places empty.</param>
    public void RefreshTopThree(LeaderboardSnapshot? snapshot)
    {
        foreach (var slot in slots)
        {
            // Prizes come from the reward settings, not from the snapshot, so they show on an
            // empty podium too. A rank without gold hides its plate.
            var gold = LeaderboardManager.Instance!.GetRewardConfigForRank(slot.Rank)?.GoldAmount() ?? 0;
            slot.Prize.SetActive(gold > 0);
            slot.PrizeText.Text = Kit.Amount(gold);

            var entry = snapshot?.Entries.Find(entry => entry.Rank == slot.Rank);
            slot.Vacancy.SetActive(entry is null);
            slot.Avatar.Object.SetActive(entry is not null);
            slot.Name.Object.Parent!.SetActive(entry is not null);
            if (entry is null)
                continue;

            var identity = LeaderboardIdentities.Of(entry);
            slot.Avatar.Show(identity, includeHidden: !entry.IsLocalPlayer);
            // The changed copy takes the badge out of the name band alone; the avatar gets the
            // full identity.
            slot.Name.Show(entry.DisplayName, identity with { badgeIndex = -1 });
        }
    }

    /// <summary>The stacks rise, third place first, and the portraits drop onto them.</summary>
    protected override void WhenActive()
    {
        foreach (var slot in slots)
        {
            // Ranks 3, 2 and 1 wait 0, 0.12 and 0.24 s. Each portrait follows when its stack has
            // risen, the winner's at 0.59 s.
            var delay = (slots.Count - slot.Rank) * RiseStaggerSeconds;
            // A quick return to the tab may find the last entrance still running, and its tweens
            // would work against the new ones.
            Tweens.KillOf(slot.Stack);
            Tweens.KillOf(slot.Portrait);
            // Flattened at once, so that a stack isn't seen at full height during its delay.
            slot.Stack.Transform.Scale = new Vector3(1, 0, 1);
            slot.Stack.ScaleYTo(1, RiseSeconds).With(Ease.OutBack, Motions.Overshoot).After(delay);
            (slot.Portrait.Alpha, slot.Portrait.Shift) = (0, new Vector2(0, DropHeight));
            slot.Portrait.FadeTo(1, DropSeconds / 3).After(delay + RiseSeconds);
            Tweens.Value(slot.Portrait, DropHeight, 0, DropSeconds, height => slot.Portrait.Shift = new Vector2(0, height))
                .With(Ease.OutBounce).After(delay + RiseSeconds);
        }
    }
}
