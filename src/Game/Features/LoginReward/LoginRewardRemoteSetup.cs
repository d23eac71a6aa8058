/*
 * Carries the setup from JSON to the rules: fields start with defaults, reading may overwrite
 * them, and Normalize then replaces missing parts and raises negative settings and tier amounts to
 * 0. CreateBuiltInDefault takes these steps for the built-in setup. Call Normalize before relying
 * on the lists and ranges.
 */
namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The login reward's settings and reward pool. Names stay texts, so that an unknown one drops only its entry.</summary>
public sealed class LoginRewardRemoteSetup
{
    public SettingsData Settings = new();
    public TableData Table = new();

    public static LoginRewardRemoteSetup CreateBuiltInDefault(bool isActive)
    {
        var setup = BuiltInSetups.Read<LoginRewardRemoteSetup>("login-reward/setup");
        setup.Settings.Enabled = isActive;
        setup.Normalize();
        return setup;
    }

    public static string CreateBuiltInDefaultJson(bool prettyPrint, bool isActive) => Json.Write(CreateBuiltInDefault(isActive), prettyPrint);

    /// <summary>
    /// Null and unknown names give false. Case doesn't matter, so "default" reads as DEFAULT.
    /// </summary>
    public static bool TryParseEnum<T>(string? name, out T value) where T : struct, Enum => Enum.TryParse(name, ignoreCase: true, out value);

    public void Normalize()
    {
        (Settings ??= new()).Normalize();
        (Table ??= new()).Normalize();
    }

    public sealed class SettingsData
    {
        public int ActivationLevelIndex = 18;
        public bool Enabled = true;
        /// <summary>
        /// Counted from 1 on the activation date: with 2, that day and the next bring boxes and the
        /// third doesn't.
        /// </summary>
        public int DirectOfferDays = 2;
        /// <summary>
        /// A new cycle needs a processed empty day: with two offer days, visits on days 3 and 4
        /// start one on day 4, but skipping day 3 doesn't.
        /// </summary>
        public bool MissedDayRecovery = true;
        public bool ShopFallBackOnSkip = true;
        public bool ShowMissedRewards = true;
        public int MinLossOnlyRewardAmount;
        public int MaxLossOnlyRewardAmount;
        public string? CycleRuleType = nameof(CycleRuleTypes.DEFAULT);

        public CycleRuleTypes GetCycleRuleType() => TryParseEnum(CycleRuleType, out CycleRuleTypes rule) ? rule : CycleRuleTypes.DEFAULT;

        public void Normalize()
        {
            ActivationLevelIndex = Math.Max(0, ActivationLevelIndex);
            DirectOfferDays = Math.Max(0, DirectOfferDays);
            MinLossOnlyRewardAmount = Math.Max(0, MinLossOnlyRewardAmount);
            // Comes after the minimum is raised, so that the range can't be reversed: 5 and 3
            // become 5 and 5.
            MaxLossOnlyRewardAmount = Math.Max(MinLossOnlyRewardAmount, MaxLossOnlyRewardAmount);
            CycleRuleType = GetCycleRuleType().ToString();
        }
    }

    public sealed class TableData
    {
        public int LowTierAmount;
        public int MidTierAmount;
        public int HighTierAmount;
        public List<EntryData> AllRewards = [];
        public List<AmountRuleData> RewardTypeAmountRules = [];

        public void Normalize()
        {
            AllRewards ??= [];
            RewardTypeAmountRules ??= [];
            LowTierAmount = Math.Max(0, LowTierAmount);
            MidTierAmount = Math.Max(0, MidTierAmount);
            HighTierAmount = Math.Max(0, HighTierAmount);
        }
    }

    public sealed class EntryData
    {
        public string? RewardType;
        public string? Tier;
        public float Possibility;
        public int Amount;
    }

    /// <summary>How many of the nine boxes a group of reward types may fill.</summary>
    public sealed class AmountRuleData
    {
        public List<string> RewardTypes = [];
        public int MinAmount;
        public int MaxAmount;
    }
}

/// <summary>
/// Analytics sends the numbers 0, 1 and 2, and the setup is matched by name, so changing either
/// changes what they mean.
/// </summary>
public enum CycleRuleTypes : byte { DEFAULT, ALWAYS_OFFER, ALWAYS_SHOP }
