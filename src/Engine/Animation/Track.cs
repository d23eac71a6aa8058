namespace Engine;

/// <summary>One animated property of one object.</summary>
abstract class Track(object target, string property)
{
    public bool IsSame(Track other) => other.Is(target, property);

    public abstract void CaptureRestPose();

    public abstract void RestoreRestPose();

    public abstract void Show(float time);

    bool Is(object otherTarget, string otherProperty) => target == otherTarget && property == otherProperty;
}

/// <param name="write">Gets the value at rest and the number that the keys give.</param>
sealed class Track<T>(object target, string property, KeyFrame[] keys, Func<T> read, Action<T> restore, Action<T, float> write)
    : Track(target, property)
{
    T rest = default!;

    public override void CaptureRestPose() => rest = read();

    public override void RestoreRestPose() => restore(rest);

    public override void Show(float time) => write(rest, KeyFrame.Between(keys, time));
}
