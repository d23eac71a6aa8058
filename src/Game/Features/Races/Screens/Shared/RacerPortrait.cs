using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A racer's avatar with its frame and badge, and the rank at its corner.</summary>
public sealed class RacerPortrait : Component
{
    const float RankShare = 0.56f;

    RankArt rank = new(1, 100, Palette.Gold);
    ProfileAvatarViewer avatar = null!;

    /// <param name="rank">Its length is that of the portrait.</param>
    public static RacerPortrait Add(SceneObject parent, RankArt rank)
    {
        var root = parent.AddChild("Racer portrait");
        root.Transform.Size = new Vector2(rank.Length);
        return root.Add<RacerPortrait>(portrait => portrait.rank = rank);
    }

    public void Show(RaceParticipantUIData racer) => avatar.Show(racer.Identity, includeHidden: !racer.isPlayer);

    protected override void BuildLook()
    {
        avatar = ProfileAvatarViewer.Add(Object, rank.Length, showBadge: true);
        Kit.Picture(Object, rank with { Length = RankShare * rank.Length }).CentredAt(0.1f * rank.Length, 0.1f * rank.Length);
    }
}
