using Quenmarsh.Core.Base.Common;

namespace Quenmarsh.Quibb;

/// <summary>The stack of open popups. Closing removes the top one and reveals the one below.</summary>
public sealed class PopupActionRecorder : SingletonComponent<PopupActionRecorder>
{
    readonly List<Popup> popups = [];

    /// <summary>Shows a popup on top of the others.</summary>
    public void Record(Popup popup)
    {
        Log.Info($"Action Recorded: {popup.Object.Name}");
        popups.Add(popup);
        popup.Object.SetAsLastSibling();
        popup.Show();
    }

    public void RemoveLastRecord()
    {
        if (popups.Count == 0)
            return;

        var last = popups[^1];
        popups.RemoveAt(popups.Count - 1);
        last.Hide();
    }

    /// <summary>Hides the top popup without closing it.</summary>
    public void DoLastPopupInvisible()
    {
        if (popups.Count > 0)
            popups[^1].DisableCanvas();
    }

    public void DoPreviousPopupVisible()
    {
        RemoveLastRecord();
        if (popups.Count > 0)
            popups[^1].EnableCanvas();
    }

    public void ClearAllRecords()
    {
        foreach (var popup in popups.ToArray())
            popup.Hide();

        popups.Clear();
    }

    public bool Holds(Popup popup) => popups.Contains(popup);
}
