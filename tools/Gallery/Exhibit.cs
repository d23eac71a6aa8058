namespace Gallery;

/// <summary>Something that can be opened alone.</summary>
/// <param name="Build">Puts it on the stage, which is as large as the screen.</param>
sealed record Exhibit(string Name, Action<SceneObject> Build)
{
    /// <summary>A component of the game by itself.</summary>
    /// <param name="prepare">Gives it what it is to show, once everything stands.</param>
    public static Exhibit Of<T>(string name, Action<T>? prepare = null) where T : Component, new() =>
        Of(name, typeof(T), part => prepare?.Invoke((T)part));

    public static Exhibit Of(string name, Type part, Action<Component>? prepare = null) => new(name, stage =>
    {
        var at = stage.AddChild(part.Name);
        at.Transform.Fill();
        var shown = at.Add(part);
        stage.Add<Opening>().Begin = () => prepare?.Invoke(shown);
    });

    public GameDefinition ToGame(GameDefinition game) => game with { Scenes = [new(Name, BuildScene)] };

    void BuildScene(Scene scene)
    {
        var page = Canvas.Add("Stage").Object;
        Picture.Add(page, new BackdropArt(Screen.Width, Screen.Height), "Backdrop");
        Build(page);
    }

    sealed class Opening : Component
    {
        public Action? Begin;

        protected override void WhenStarted() => Begin?.Invoke();
    }
}
