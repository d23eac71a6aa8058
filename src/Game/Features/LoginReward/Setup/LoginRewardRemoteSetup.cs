/*
 * Turns the served text into the login reward's settings and reward table. Resolve starts from the
 * built-in setup, reads the served text over it, normalizes the result and puts back the loss-only
 * entries if none are left. BuildRuntimeTable then changes the names into enum values. It needs a
 * normalized setup, because it goes through the table's lists without checking them for null.
 */
using Newtonsoft.Json;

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
    /// The setup in force: the built-in one, with whatever the served text contains written over it. A text that can't be read changes
    /// nothing.
    /// </summary>
    public static LoginRewardRemoteSetup Resolve(string? remoteJson)
    {
        // Enabled starts as true here, so the feature is off only if the served text says so.
        var setup = CreateBuiltInDefault(isActive: true);
        // Collected into a list of its own before the read, which can change AllRewards.
        var lossOnly = setup.Table.AllRewards.FindAll(IsLossOnlyEntry);
        if (!string.IsNullOrWhiteSpace(remoteJson))
        {
            try
            {
                Json.ReadInto(remoteJson, setup);
            }
            catch (JsonException error)
            {
                Log.Warning($"[LG] The served login reward can't be read; the built-in one applies: {error.Message}");
                // The read may have failed halfway with some fields already written, so the setup
                // is built anew instead of being kept.
                setup = CreateBuiltInDefault(isActive: true);
            }
        }

        // Has to come before the next step, which would fail on a table or a reward list that was
        // served as null.
        setup.Normalize();
        setup.AddMissingLossOnlyRewards(lossOnly);
        return setup;
    }

    /// <summary>
    /// A null entry or one without a tier gives false, because Equals accepts null.
    /// </summary>
    public static bool IsLossOnlyEntry(EntryData? entry) => nameof(LoginRewardTier.LOSS_ONLY).Equals(entry?.Tier, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Ignores case. For null or an unknown name it returns false and leaves the enum's default
    /// value in the result.
    /// </summary>
    public static bool TryParseEnum<T>(string? name, out T value) where T : struct, Enum => Enum.TryParse(name, ignoreCase: true, out value);

    public void Normalize()
    {
        (Settings ??= new()).Normalize();
        (Table ??= new()).Normalize();
    }

    /// <summary>Entries and rules with unknown names are left out, each with a warning.</summary>
    public LoginRewardRuntimeTable BuildRuntimeTable() => new()
    {
        LowTierAmount = Table.LowTierAmount,
        MidTierAmount = Table.MidTierAmount,
        HighTierAmount = Table.HighTierAmount,
        RewardWeights = [.. Table.AllRewards.Select(BuildEntry).OfType<LoginRewardEntry>()],
        RewardTypeAmountRules = [.. Table.RewardTypeAmountRules.OfType<AmountRuleData>().Select(BuildAmountRule)],
    };

    static LoginRewardEntry? BuildEntry(EntryData? entry)
    {
        // A null entry is dropped without a warning. The type is tried first, so an entry with two
        // unknown names is reported once, for its type.
        if (entry is null || !TryParseNamed(entry.RewardType, out LoginRewardType type) || !TryParseNamed(entry.Tier, out LoginRewardTier tier))
            return null;

        // An entry with a negative amount stays in the table with 0. Its CanBeGranted is then
        // false, unless it is a pack, which counts as one.
        return new() { RewardType = type, Tier = tier, Possibility = Math.Max(0, entry.Possibility), Amount = Math.Max(0, entry.Amount) };
    }

    /// <summary>
    /// Unknown and repeated names are left out, but the rule itself stays, even with no types left.
    /// </summary>
    static LoginRewardTypeAmountRule BuildAmountRule(AmountRuleData rule)
    {
        List<LoginRewardType> types = [];
        foreach (var name in rule.RewardTypes ?? [])
        {
            if (TryParseNamed(name, out LoginRewardType type) && !types.Contains(type))
                types.Add(type);
        }

        var min = Math.Max(0, rule.MinAmount);
        // The maximum is never below the minimum: a served 3 and 1 become 3 and 3, while -2 and 4
        // become 0 and 4.
        return new(types, min, Math.Max(rule.MaxAmount, min));
    }

    static bool TryParseNamed<T>(string? name, out T value) where T : struct, Enum
    {
        if (TryParseEnum(name, out value))
            return true;

        Log.Warning($"[LG] The served login reward names an unknown {typeof(T).Name}, which is left out: {name}");
        return false;
    }

    void AddMissingLossOnlyRewards(List<EntryData> lossOnly)
    {
        // It is all or nothing: a single served loss-only entry keeps every built-in one out.
        if (lossOnly.Count > 0 && !Table.AllRewards.Exists(IsLossOnlyEntry))
            Table.AllRewards.AddRange(lossOnly);
    }

    /// <summary>
    /// The initial values below apply where neither the built-in setup nor the served text gives
    /// one.
    /// </summary>
    public sealed class SettingsData
    {
        public int ActivationLevelIndex = 18;
        public bool Enabled = true;
        public int DirectOfferDays = 2;
        public bool MissedDayRecovery = true;
        public bool ShopFallBackOnSkip = true;
        public bool ShowMissedRewards = true;
        public int MinLossOnlyRewardAmount;
        public int MaxLossOnlyRewardAmount;
        public string? CycleRuleType = nameof(CycleRuleTypes.DEFAULT);

        /// <summary>
        /// An unknown rule falls back to DEFAULT without a warning, unlike the names in the table.
        /// </summary>
        public CycleRuleTypes GetCycleRuleType() => TryParseEnum(CycleRuleType, out CycleRuleTypes rule) ? rule : CycleRuleTypes.DEFAULT;

        public void Normalize()
        {
            ActivationLevelIndex = Math.Max(0, ActivationLevelIndex);
            DirectOfferDays = Math.Max(0, DirectOfferDays);
            MinLossOnlyRewardAmount = Math.Max(0, MinLossOnlyRewardAmount);
            // Needs the minimum already raised to 0 or more. A minimum of 20 with a maximum of 5
            // gives 20 for both.
            MaxLossOnlyRewardAmount = Math.Max(MinLossOnlyRewardAmount, MaxLossOnlyRewardAmount);
            // Stores the enum's own spelling, so "always_offer" becomes "ALWAYS_OFFER" and an
            // unknown text becomes "DEFAULT".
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
            // A list served as null becomes empty. Null elements inside a list stay, and
            // BuildRuntimeTable skips them.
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
        /// <summary>
        /// Normalize doesn't look into the rules, so this can still be null after a read;
        /// BuildAmountRule then takes it as empty.
        /// </summary>
        public List<string> RewardTypes = [];
        public int MinAmount;
        public int MaxAmount;
    }
}

/// <summary>
/// Served texts are matched against these names, so renaming one makes texts with the old name fall
/// back to DEFAULT.
/// </summary>
public enum CycleRuleTypes : byte { DEFAULT, ALWAYS_OFFER, ALWAYS_SHOP }
