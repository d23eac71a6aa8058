/*
 * Rebuilds its own children from a reward set, places itself over the origin object and closes
 * after a delay. Show stops the running timer first, or an earlier call's timer would close the
 * new content too soon.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>Shows a reward set above another object for a moment.</summary>
public sealed class RewardPreviewPopup : Component
{
    const float PopupDurationSeconds = 1.5f;

    Sequence? closing;

    /// <summary>Showing it again restarts its time.</summary>
    public void Show(RewardSet set, SceneObject origin)
    {
        closing?.Stop();
        RewardDisplaySystem.Clear(Object);
        Object.SetActive(true);
        RewardDisplaySystem.DisplayRewardList(set, Object);

        // A corner of (-50, -20) and a size of (100, 40) give (0, 20).
        var top = origin.Transform.Corner + origin.Transform.Size * new Vector2(0.5f, 1);
        // The position below needs the height that the new widgets give the popup.
        Layout.Now(Object);
        Object.Transform.Position = origin.Transform.ToWorld(new Vector3(top.X, top.Y + Object.Transform.Height, 0));
        closing = StartSequence(CloseLater());
    }

    public void Close()
    {
        RewardDisplaySystem.Clear(Object);
        Object.SetActive(false);
    }

    IEnumerator<Wait> CloseLater()
    {
        yield return Wait.Unscaled(PopupDurationSeconds);
        Close();
    }
}
