namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>One seed gives the same numbers on every device, so that a bot's plan survives restarts.</summary>
public struct DeterministicRng(int seed)
{
    const uint Multiplier = 1664525;
    const uint Increment = 1013904223;
    const uint FloatSteps = 1 << 24;

    uint state = (uint)seed;

    /// <summary>From 0 to 1, without 1.</summary>
    public float NextFloat()
    {
        state = unchecked(state * Multiplier + Increment);
        return state % FloatSteps / (float)FloatSteps;
    }

    public float NextRange(float min, float max) => min + (max - min) * NextFloat();
}
