namespace Quenmarsh.SaveLoadManager;

/// <summary>The files of one save: the save itself and the companions that keep it safe.</summary>
readonly record struct SaveFile(string Main)
{
    public const string Extension = ".qmar";

    /// <summary>Where a write goes before it takes the place of the save.</summary>
    public string Temporary => Main + ".tmp";

    /// <summary>What was valid before the last write.</summary>
    public string Previous => Main + ".previous";

    /// <summary>Where a repair goes before it takes the place of the save. Never read as a save.</summary>
    public string Repair => Main + ".repair";

    /// <summary>A reset that has begun. While it exists it is the save.</summary>
    public string Reset => Main + ".reset";

    public string ResetTemporary => Main + ".reset.tmp";

    /// <summary>Where a valid save is looked for, in this order.</summary>
    public string[] Candidates => [Main, Temporary, Previous];
}
