namespace Quenmarsh.Vellacor.Endless;

/// <summary>A panel that can be shown through the popup queue.</summary>
public interface IUIShowItem
{
    int Priority { get; }

    /// <summary>Run by the panel when it is shown.</summary>
    Action? OnShowAction { get; set; }

    /// <summary>Run by the panel when it leaves the queue.</summary>
    Action? OnRemoveAction { get; set; }

    void SetPriority(int value);

    /// <summary>Makes the panel visible now.</summary>
    void ShowOffer();

    /// <summary>Takes the panel out of the queue.</summary>
    void RemoveOffer();

    bool GetIsFullScreen();
}
