using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Composition;

/// <summary>A screen or part that the gallery can open by name.</summary>
public sealed record Exhibit(string Name, GameDefinition Game, PreparedSave Save)
{
    /// <summary>Long enough for the home page or the board to be built.</summary>
    const float StartupSeconds = 0.6f;

    /// <param name="build">Adds the exhibit to an empty full-screen page. No save and no game run behind it.</param>
    public Exhibit(string name, Action<SceneObject> build) : this(name, WithScene(name, _ => build(AddStage())), new PreparedSave()) { }

    /// <summary>Opens the screen in a running game; null if the exhibit has nothing to open.</summary>
    public Action? Open { get; private init; }

    /// <summary>Brings the game to where a player would be before opening the screen; null if the save is enough.</summary>
    public Action? Prepare { get; private init; }

    /// <summary>The exhibits of all features.</summary>
    public static IEnumerable<Exhibit> OfFeatures() => typeof(VellacorGame).Assembly.GetTypes()
        .Where(static type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(IExhibits)))
        .OrderBy(static type => type.Name, StringComparer.Ordinal)
        .SelectMany(static type => ((IExhibits)Activator.CreateInstance(type)!).All);

    /// <summary>One component on an empty page.</summary>
    /// <param name="prepare">Fills it with sample data once it is built.</param>
    public static Exhibit Of<T>(string name, Action<T>? prepare = null) where T : Component, new() =>
        Of(name, typeof(T), part => prepare?.Invoke((T)part));

    public static Exhibit Of(string name, Type part, Action<Component>? prepare = null) => new(name, stage =>
    {
        var holder = stage.AddChild(part.Name);
        holder.Transform.Fill();
        var shown = holder.Add(part);
        stage.Add<Opener>().Open = () => prepare?.Invoke(shown);
    });

    /// <summary>A screen of the running game.</summary>
    /// <param name="open">Opens the screen once the game has started.</param>
    /// <param name="prepare">Runs before that.</param>
    public static Exhibit InGame(string name, PreparedSave save, Action? open = null, Action? prepare = null) => new(name, WithScene(name, scene =>
    {
        LevelScene.Build(scene);
        DeveloperInstaller.HideOverlay(scene);

        // Screens at home would wait for the play button's change from the level before.
        Preferences.SetInt(MainPageUIController.PlayButtonAnimationLevelKey, save.Level);
        scene.Add<Opener>(opener => (opener.Open, opener.DelaySeconds) = (prepare + open, StartupSeconds));
    }), save) { Open = open, Prepare = prepare };

    static GameDefinition WithScene(string name, Action<Scene> build) => VellacorGame.Definition with { Scenes = [new(name, build)] };

    static SceneObject AddStage()
    {
        var page = Canvas.Add("Stage").Object;
        Picture.Add(page, new BackdropArt(Screen.Width, Screen.Height), "Backdrop");
        return page;
    }

    sealed class Opener : Component
    {
        public Action? Open;
        public float DelaySeconds;

        protected override void WhenStarted()
        {
            if (DelaySeconds > 0)
                Tweens.Later(this, DelaySeconds, () => Open?.Invoke());
            else
                Open?.Invoke();
        }
    }
}
