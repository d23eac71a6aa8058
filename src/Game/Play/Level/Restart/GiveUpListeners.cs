namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// What features lose when the player gives up a level. They are told in the order of their installers, after the heart is spent and
/// before the game is saved.
/// </summary>
public sealed class GiveUpListeners : Component
{
    readonly List<Action> onRestart = [];
    readonly List<Action> onQuit = [];

    public static GiveUpListeners? Instance => The<GiveUpListeners>();

    /// <summary>For a restart and for a quit.</summary>
    public static void Add(Scene scene, Action lose)
    {
        scene.PartOrNew<GiveUpListeners>().onRestart.Add(lose);
        AddForQuit(scene, lose);
    }

    public static void AddForQuit(Scene scene, Action lose) => scene.PartOrNew<GiveUpListeners>().onQuit.Add(lose);

    public void NotifyRestart() => onRestart.ForEach(static lose => lose());

    public void NotifyQuit() => onQuit.ForEach(static lose => lose());
}
