/*
 * Shows or hides a pill and switches its touches through a Group, which BuildLook must find or add
 * before Interaction is called.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Switches one pill of the resource bar.</summary>
public sealed class ResourceItemUI : Component
{
    Group touches = null!;

    public void Activation(bool value) => Object.SetActive(value);

    public void Interaction(bool value) => touches.CatchesTouches = value;

    protected override void BuildLook() => touches = Object.Get<Group>() ?? Object.Add<Group>();
}
