namespace Engine;

/// <summary>
/// Instances in one line, in any class: <c>public static ShopPanel? Instance =&gt; The&lt;ShopPanel&gt;();</c>
/// Imported statically everywhere. Absent ones are asked every frame, so this never searches.
/// </summary>
public static class Instances
{
    /// <summary>The one created last, else the first in the loaded scenes, hidden ones included, else null. Builds a lazy one.</summary>
    public static T? The<T>() where T : class => Runtime.Current.World.Instances.Find(typeof(T)) as T;

    /// <summary>Like <see cref="The{T}"/>, for a type known only at run time.</summary>
    public static Component? The(Type type) => Runtime.Current.World.Instances.Find(type);

    /// <summary>The one created last; null if none has ever been active. Builds nothing, so use it to poll or close a lazy panel.</summary>
    public static T? TheCreated<T>() where T : class => Runtime.Current.World.Instances.FindCreated(typeof(T)) as T;
}
