namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps a column of home buttons within a limit by hiding the closable ones while too many are shown.</summary>
public sealed class LiveOpsButtonsParentMenu : Component
{
    readonly List<SceneObject> buttonsClosedByCapacity = [];

    public int maxVisibleButtonCount { get; set; } = 6;

    public List<SceneObject> closableButtonsList { get; } = [];

    /// <summary>True restores the buttons hidden for space; false hides every visible closable button.</summary>
    public void SetClosableButtonsActive(bool value)
    {
        if (value)
        {
            for (var i = buttonsClosedByCapacity.Count - 1; i >= 0; i--)
                buttonsClosedByCapacity[i].SetActive(true);

            buttonsClosedByCapacity.Clear();
            return;
        }

        foreach (var button in closableButtonsList)
        {
            if (button.Parent != Object || !IsShown(button))
                continue;

            buttonsClosedByCapacity.Add(button);
            button.SetActive(false);
        }
    }

    protected override void LateInFrame()
    {
        // Hidden buttons still count, or they would come back in the next frame.
        var count = 0;
        for (var i = 0; i < Object.Children.Count; i++)
            count += IsShown(Object.Children[i]) || buttonsClosedByCapacity.Contains(Object.Children[i]) ? 1 : 0;

        SetClosableButtonsActive(count <= maxVisibleButtonCount);
    }

    protected override void WhenInactive() => SetClosableButtonsActive(true);

    static bool IsShown(SceneObject cell) => cell.ActiveSelf && cell.Get<HomeEventButton>() is not { Face: HomeFace.Hidden };
}
