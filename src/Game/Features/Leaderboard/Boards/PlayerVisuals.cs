namespace Quenmarsh.Leaderboard;

/// <summary>The four rows of the profile catalogue that a board entry carries; -1 leaves the choice to whoever draws it.</summary>
public readonly record struct PlayerVisuals(int AvatarId, int FrameId, int BadgeId, int TextDisplayId)
{
    public static PlayerVisuals Unchosen => new(-1, -1, 0, -1);

    public override string ToString() => $"Avatar:{AvatarId} Frame:{FrameId} Badge:{BadgeId} TextDisplay:{TextDisplayId}";
}
