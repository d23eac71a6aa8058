namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>How often in a row the player may pick the same kind of reward. The values are in <c>assets/data/login-reward/streaks.json</c>.</summary>
public sealed class LoginRewardStreakRules
{
    const string FileName = "login-reward/streaks";

    /// <summary>0 sets no limit.</summary>
    public int MaxSameRewardStreak;

    /// <summary>Types that count as one kind. Any other type is a kind of its own.</summary>
    public List<Group> SameRewardStreakGroups = [];

    public static LoginRewardStreakRules Load() => DataFolder.Assets.Read<LoginRewardStreakRules>(FileName, FaultsOf);

    /// <summary>The kind that the type belongs to; the type's own name if no group holds it.</summary>
    public string GetSameRewardStreakGroupId(LoginRewardType type) =>
        SameRewardStreakGroups.Find(group => group.RewardTypes.Contains(type.ToString()))?.GetGroupId() ?? GetDefaultGroupId(type);

    public static string GetDefaultGroupId(LoginRewardType type) => type.ToString();

    static IEnumerable<string> FaultsOf(LoginRewardStreakRules rules)
    {
        var names = rules.SameRewardStreakGroups.SelectMany(static group => group.RewardTypes.Distinct()).ToList();
        return
        [
            .. names.Where(static name => !LoginRewardRemoteSetup.TryParseEnum(name, out LoginRewardType _)).Select(static name => $"there is no reward type {name}"),
            .. names.CountBy(static name => name).Where(static name => name.Value > 1).Select(static name => $"{name.Key} is in more than one group"),
        ];
    }

    public sealed class Group
    {
        /// <summary>Stored with each pick. Without one, the names of the types make up the id.</summary>
        public string GroupId = "";

        public List<string> RewardTypes = [];

        public string GetGroupId() => !string.IsNullOrWhiteSpace(GroupId)
            ? GroupId.Trim()
            : string.Join('_', RewardTypes.Distinct().Select(Enum.Parse<LoginRewardType>).Order());
    }
}
