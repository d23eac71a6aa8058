using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The quest's state, which decides what the home button and the pages show.</summary>
public static class LavaQuestManagerState
{
    public static LavaQuestStates State => LavaQuestManagerSaveLoad.Instance?.LavaQuestSave._lavaQuestState ?? LavaQuestStates.Disabled;

    /// <summary>Saves the new state, together with further changes, and announces it.</summary>
    public static void Set(LavaQuestStates state, Action<LavaQuestSave>? alongWith = null)
    {
        LavaQuestManagerSaveLoad.Instance!.Change(quest =>
        {
            alongWith?.Invoke(quest);
            quest.Enter(state);
        });
        Announce();
    }

    public static void Announce()
    {
        Log.Info($"LavaQuest OnStateChanged {State}");
        LavaQuestEvents.OnLavaQuestStateChanged.Raise(State);
    }
}
