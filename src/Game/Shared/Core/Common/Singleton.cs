namespace Quenmarsh.Core.Base.Common;

/// <summary>Base class of components that are looked up by type among the active objects.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    /// <summary>The first active instance found. It is cached until it is destroyed, even while inactive.</summary>
    public static T? Instance
    {
        get
        {
            var cache = Runtime.Current.Part<Cache>();
            if (!cache.Instance.Exists())
                cache.Instance = Scenes.Find<T>(hidden: false);

            return cache.Instance;
        }
    }

    sealed class Cache
    {
        public T? Instance;
    }
}
