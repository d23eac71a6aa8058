namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Tells, for as long as it is so, that nothing the player wins is kept. A tap takes the explanation away; a word at the upper
/// edge stays.
/// </summary>
public sealed partial class UnsavedNotice : Component
{
    /// <summary>Seconds for which saving may fail before the player hears of it.</summary>
    const double Patience = 3;

    double lastKept;
    string? trouble;

    protected override void WhenCreated() => Object.Survive();

    protected override void EachFrame()
    {
        var found = FindTrouble();
        if (found == trouble)
            return;

        trouble = found;
        mark.Object.SetActive(found is not null);
        explanation.Object.SetActive(found is not null);
        if (found is not null)
            sentence.Text = Texts.Get(found, Runtime.Current.Host.DataFolder);
    }

    /// <summary>The key of the text that says what is wrong; null when all is well.</summary>
    string? FindTrouble()
    {
        if (SaveLoadController.Instance is not { } save)
            return trouble;

        if (save.IsTemporaryRecovery || !Runtime.Current.Host.KeepsData)
            return "Save_FolderUnusable";

        if (!save.HasUnwrittenProgress)
            lastKept = Time.Real;

        return Time.Real - lastKept > Patience ? "Save_DiskRefuses" : null;
    }
}
