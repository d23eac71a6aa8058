using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One file of <c>assets/data/variants</c>: what a test variant writes into the configuration record.</summary>
public sealed class ForcedProfile
{
    /// <summary>Setups that are replaced whole, by field name.</summary>
    public JObject Replace = [];

    /// <summary>Values by field name; an object changes only the members it names.</summary>
    public JObject Values = [];

    /// <summary>Setups built from the built-in ones; applied last, in this order.</summary>
    public List<ForcedSetup> Setups = [];

    /// <summary>A line for the difficulty engine's technical log.</summary>
    public string? DifficultyLog;

    public static ForcedProfile Read(string name) => DataFolder.Assets.Read<ForcedProfile>($"variants/{name}", FindErrors);

    public void Apply(RemoteConfigData record)
    {
        foreach (var (name, value) in Replace)
        {
            var field = typeof(RemoteConfigData).GetField(name)!;
            field.SetValue(record, Json.Read(value!.ToString(), field.FieldType));
        }

        Json.ReadInto(Values.ToString(), record);
        foreach (var setup in Setups)
            ForcedSetups.Apply(record, setup);

        if (DifficultyLog is not null)
            CustomLogger.Log(DifficultyLog, CustomLogger.Color.Cyan, CustomLogger.LogTyle.DDA_Tech);
    }

    static IEnumerable<string> FindErrors(ForcedProfile profile) =>
        from member in profile.Replace.Properties().Concat(profile.Values.Properties())
        where typeof(RemoteConfigData).GetField(member.Name) is null
        select $"{member.Name}: the configuration has no such field";
}
