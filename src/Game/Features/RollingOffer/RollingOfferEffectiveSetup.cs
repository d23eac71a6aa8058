using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>Combines a served rolling-offer setup with the built-in one.</summary>
public static class RollingOfferEffectiveSetup
{
    /// <summary>The built-in setup with the served members over it. A text that can't be read is logged and changes nothing.</summary>
    public static RollingOfferSetup MergeRemoteJsonWithDefaults(string? json)
    {
        try
        {
            return string.IsNullOrWhiteSpace(json) ? RollingOfferSetup.CreateProjectDefaults() : Merge(json);
        }
        catch (Exception error)
        {
            ServedJson.LogRejected("RollingOfferSetup", error.Message);
            return RollingOfferSetup.CreateProjectDefaults();
        }
    }

    /// <summary>A copy of the setup in which no layout is without steps.</summary>
    public static RollingOfferSetup Resolve(RollingOfferSetup? payload)
    {
        var defaults = RollingOfferSetup.CreateProjectDefaults();
        var setup = payload?.CloneDeep();
        if (setup is null or { enabled: false, steps: [], hidden_treasure_steps: [], gold_treasure_steps: [] })
            return defaults;

        FillIfEmpty(ref setup.hidden_treasure_steps, defaults.hidden_treasure_steps);
        FillIfEmpty(ref setup.gold_treasure_steps, defaults.gold_treasure_steps);
        FillIfEmpty(ref setup.hidden_treasure_high_steps, defaults.hidden_treasure_high_steps);
        FillIfEmpty(ref setup.gold_treasure_high_steps, defaults.gold_treasure_high_steps);
        return setup;
    }

    static RollingOfferSetup Merge(string json)
    {
        var setup = RollingOfferSetup.CreateProjectDefaults();
        var served = ServedJson.Parse("RollingOfferSetup", json, skipNullEntries: true);
        foreach (var member in served.Properties().Where(static member => member.Value is JArray { Count: 0 }).ToList())
            member.Remove();

        // A served normal list without its high list gets one derived from it.
        if (served.ContainsKey(nameof(setup.hidden_treasure_steps)))
            setup.hidden_treasure_high_steps = [];
        if (served.ContainsKey(nameof(setup.gold_treasure_steps)))
            setup.gold_treasure_high_steps = [];

        Json.ReadInto(served.ToString(), setup);
        setup.unlock_level = Math.Max(1, setup.unlock_level);
        setup.Normalize();
        return setup;
    }

    static void FillIfEmpty(ref List<RollingOfferStepData> steps, List<RollingOfferStepData> defaults)
    {
        if (steps.Count == 0)
            steps = defaults;
    }
}
