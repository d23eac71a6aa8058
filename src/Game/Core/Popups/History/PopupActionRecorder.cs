using Quenmarsh.Core.Base.Common;

namespace Quenmarsh.Quibb;

/// <summary>The popups that are open, each on top of the one before. Closing means the newest, and what lies below it is there again.</summary>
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

    /// <summary>Makes room for something else, without closing the popup.</summary>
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
