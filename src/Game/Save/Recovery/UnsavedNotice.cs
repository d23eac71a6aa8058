namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns while progress can't be saved. A tap closes the explanation; a small label stays at the top.</summary>
public sealed partial class UnsavedNotice : Component
{
    /// <summary>How long saving may fail before the notice shows.</summary>
    const double NoticeDelaySeconds = 3;

    double lastSavedTime;
    string? problemKey;

    /// <summary>Explains at once why something was refused, also if the player has closed the explanation before.</summary>
    public static void Explain()
    {
        if (The<UnsavedNotice>() is not { } notice)
            return;

        notice.lastSavedTime = double.NegativeInfinity;
        notice.problemKey = null;
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void EachFrame()
    {
        var found = FindProblemKey();
        if (found == problemKey)
            return;

        problemKey = found;
        mark.Object.SetActive(found is not null);
        explanation.Object.SetActive(found is not null);
        if (found is not null)
            sentence.Text = Texts.Get(found, Runtime.Current.Host.DataFolder);
    }

    /// <summary>The key of the text that says what is wrong; null when all is well.</summary>
    string? FindProblemKey()
    {
        if (SaveLoadController.Instance is not { } save)
            return problemKey;

        if (save.IsTemporaryRecovery || !Runtime.Current.Host.KeepsData)
            return save.IsTemporaryRecovery && SaveLoadController.WasSaveHeld ? "Save_Held" : "Save_FolderUnusable";

        if (!save.HasUnwrittenProgress)
            lastSavedTime = Time.Real;

        return Time.Real - lastSavedTime > NoticeDelaySeconds ? "Save_DiskRefuses" : null;
    }
}
