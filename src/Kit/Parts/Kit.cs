namespace UiKit;

/// <summary>
/// The pieces of the look as living parts, one line each: <c>closeButton = Kit.CloseButton(sheet);</c> Motion, press and sound
/// come with them. A new part stands in the middle of its parent, or in its place where the parent is a row or a column;
/// <see cref="Placing.At{T}(T, float, float)"/> puts it elsewhere.
/// </summary>
public static partial class Kit
{
    /// <summary>Hears whatever a part wants to be heard, with the name of the sound. Unless the game takes it over, it is simply played.</summary>
    public static Action<SceneObject, string> SoundPlayer
    {
        get => Runtime.Current.Part<Hooks>().SoundPlayer;
        set => Runtime.Current.Part<Hooks>().SoundPlayer = value;
    }

    /// <summary>Any piece of the look that needs no life of its own.</summary>
    public static Picture Picture(SceneObject parent, Art art) => New<Picture>(parent, art.GetType().Name, art.Size.Width, art.Size.Height, picture =>
    {
        picture.Art = art;
        picture.CatchesTouches = false;
    });

    internal static void Sound(this Component part, string name) => SoundPlayer(part, name);

    static T New<T>(SceneObject parent, string name, float width, float height, Action<T>? setUp) where T : Component, new()
    {
        var at = parent.AddChild(name);
        at.Transform.Size = new Vector2(width, height);
        return at.Add(setUp);
    }

    sealed class Hooks
    {
        public Action<SceneObject, string> SoundPlayer { get; set; } = static (_, name) => Sounds.Play(name);
    }
}
