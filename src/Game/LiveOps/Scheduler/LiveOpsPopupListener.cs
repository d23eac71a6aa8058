/*
 * Listens to its events while active and hands Popup to PopupActionRecorder when the id passes the
 * filter. Events must be filled before activation, as listeners are attached only then.
 */
using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Quibb;

namespace Quenmarsh.LiveOps;

/// <summary>Opens a popup when one of the scheduler's events is raised.</summary>
public sealed class LiveOpsPopupListener : Component
{
    public List<BaseGameEvent<string>> Events { get; } = [];

    /// <summary>Empty accepts any live op.</summary>
    public string LiveOpIdFilter { get; set; } = "";

    public Popup? Popup { get; set; }

    public bool OnlyWhenActive { get; set; } = true;

    protected override void WhenActive() => Events.ForEach(source => source.RegisterListener(OnEvent));

    protected override void WhenInactive() => Events.ForEach(source => source.UnregisterListener(OnEvent));

    void OnEvent(string id)
    {
        if (Popup is null || (LiveOpIdFilter != "" && LiveOpIdFilter != id))
            return;

        // After ForceClose the state is already Finished when its event arrives, so OnlyWhenActive
        // blocks it.
        if (!OnlyWhenActive || LiveOpsManager.Instance?.GetState(id)?.state == LiveOpState.Active)
            PopupActionRecorder.Instance?.Record(Popup);
    }
}
