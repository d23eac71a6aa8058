namespace Quenmarsh.Core.Base.Extensions;

/// <summary>Deep copy and comparison of plain records, through their JSON form.</summary>
public static class ClassExtensions
{
    public static T? DeepCopy<T>(this T? obj) where T : class
    {
        if (obj is not null)
            return Json.Read<T>(Json.Write(obj));

        Log.Warning("DeepCopy called on a null object. Returning null.");
        return null;
    }

    public static bool DeepEquals<T>(this T? obj, T? other) where T : class =>
        obj is null || other is null ? obj == other : Json.Write(obj) == Json.Write(other);
}
