/// <summary>The lava quest's days: theme, steps and reward.</summary>
public sealed class LavaQuestRemote;
