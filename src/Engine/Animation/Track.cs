namespace Engine;

/// <summary>One property of one thing through a timeline.</summary>
abstract class Track(object thing, string property)
{
    public bool IsSame(Track other) => other.Is(thing, property);

    /// <summary>Remembers how the thing looks while nothing moves it.</summary>
    public abstract void CaptureRestPose();

    public abstract void RestoreRestPose();

    public abstract void Show(float time);

    bool Is(object otherThing, string otherProperty) => thing == otherThing && property == otherProperty;
}

/// <param name="write">Gets the value at rest and the number that the keys give.</param>
sealed class Track<T>(object thing, string property, KeyFrame[] keys, Func<T> read, Action<T> restore, Action<T, float> write)
    : Track(thing, property)
{
    T rest = default!;

    public override void CaptureRestPose() => rest = read();

    public override void RestoreRestPose() => restore(rest);

    public override void Show(float time) => write(rest, KeyFrame.Between(keys, time));
}
