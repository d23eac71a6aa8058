/*
 * Ties a callback to the variables behind the player's identity for as long as the object is
 * active. WhenActive registers and WhenInactive removes the same listeners, so an inactive object
 * gets no calls.
 */
using Quenmarsh.Core.EventBasedSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Calls back when its object becomes active and, while it stays so, whenever the player's name or look changes.</summary>
public sealed class ProfileIdentityWatcher : Component
{
    Action refresh = null!;
    IntegerVariable[] indices = [];
    StringVariable? name;

    /// <summary>An object keeps its first watcher.</summary>
    public static void Watch(SceneObject target, Action refresh)
    {
        // A second call for the same object is ignored, including its callback.
        if (target.Get<ProfileIdentityWatcher>() is null)
            target.Add<ProfileIdentityWatcher>(watcher => watcher.refresh = refresh);
    }

    protected override void WhenActive()
    {
        // The variables are kept in fields so that WhenInactive unregisters from the very ones
        // used here.
        name = ProfileUserDataVariableService.UserName;
        indices =
        [
            ProfileUserDataVariableService.AvatarID, ProfileUserDataVariableService.FrameID,
            ProfileUserDataVariableService.BadgeID, ProfileUserDataVariableService.NameStyleID,
        ];
        name.OnValueChanged.RegisterListener(OnChanged);
        foreach (var index in indices)
            index.OnValueChanged.RegisterListener(OnChanged);

        // Catches up on changes made while the object was inactive.
        refresh();
    }

    protected override void WhenInactive()
    {
        name?.OnValueChanged.UnregisterListener(OnChanged);
        foreach (var index in indices)
            index.OnValueChanged.UnregisterListener(OnChanged);
    }

    /// <summary>
    /// Generic so that one method serves both the string and the integer variables.
    /// </summary>
    void OnChanged<T>(T value) => refresh();
}
