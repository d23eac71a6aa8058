namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>What follows a won last stage, as setups name it. The numbers differ from <see cref="LoopBehavior"/>.</summary>
public enum RaceLoopBehavior { EndEvent, LoopLastStage, RestartFromFirstStage }

/// <summary>Reads the behaviours that setups name, in any letter case. Unknown names end the event.</summary>
public static class RaceBehaviorExtensions
{
    public static RaceLoopBehavior ToLoopBehavior(this string? text) => Parse<RaceLoopBehavior>(text);

    public static RaceFailureBehavior ToFailureBehavior(this string? text) => Parse<RaceFailureBehavior>(text);

    static T Parse<T>(string? text) where T : struct, Enum =>
        Enum.TryParse<T>(text, ignoreCase: true, out var value) && Enum.IsDefined(value) ? value : default;
}
