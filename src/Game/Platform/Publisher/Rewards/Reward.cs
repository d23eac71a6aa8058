namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>An amount of one of the publisher's rewards.</summary>
public sealed class Reward(string id, int amount)
{
    public string id = id;
    public int amount = amount;

    Sign? icon;

    public Sign? GetIcon()
    {
        icon ??= id == "" ? null : RewardIconsManager.GetRewardIcon(id);
        if (icon is null)
            VrelLog.Log($"RewardIcon '{id}' is missing in {nameof(RewardIconsManager)}. Please add an icon.", VrelLog.LogLevel.Minimal);
        return icon;
    }
}

/// <summary>A reward that the publisher's packages show.</summary>
/// <param name="Source">The picture that the reward flies out of.</param>
public sealed record RewardData(Reward Reward, Picture? Source);
