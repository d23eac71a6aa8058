namespace UiKit;

/// <summary>
/// Factory methods for the standard UI components, with their animations and sounds: <c>closeButton = Kit.CloseButton(sheet);</c> A
/// new component is centred in its parent, or placed by the parent's layout. <see cref="Placing.At{T}(T, float, float)"/> positions
/// it elsewhere.
/// </summary>
public static partial class Kit
{
    /// <summary>
    /// Called with the name of every sound that a kit component plays. The game replaces the default, which plays it directly.
    /// </summary>
    public static Action<SceneObject, string> SoundPlayer
    {
        get => Runtime.Current.Part<Hooks>().SoundPlayer;
        set => Runtime.Current.Part<Hooks>().SoundPlayer = value;
    }

    /// <summary>A static picture that takes no input.</summary>
    public static Picture Picture(SceneObject parent, Art art) => New<Picture>(parent, art.GetType().Name, art.Size.Width, art.Size.Height, picture =>
    {
        picture.Art = art;
        picture.CatchesTouches = false;
    });

    /// <summary>Gives a control of your own the sound of a button.</summary>
    public static T SoundsLikeButton<T>(this T control) where T : Control
    {
        control.Heard = () => SoundPlayer(control.Object, "button");
        return control;
    }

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
