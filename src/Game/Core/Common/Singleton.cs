namespace Quenmarsh.Core.Base.Common;

/// <summary>The base of components that others find through their class, once they are in the scene and shown.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    /// <summary>The first one shown when somebody asked; it stays the same until it is destroyed, also while it is hidden.</summary>
    public static T? Instance
    {
        get
        {
            var known = Runtime.Current.Part<Found>();
            if (!known.Instance.Exists())
                known.Instance = Scenes.Find<T>(hidden: false);

            return known.Instance;
        }
    }

    sealed class Found
    {
        public T? Instance;
    }
}
