namespace Player;

/// <summary>A disk that refuses for a while to write one of the game's files, or all.</summary>
sealed class RefusingDisk(WatchedGame game)
{
    static readonly string[] files =
        ["GameData.qmar", "BackupGameData.qmar", "ChallangeGameData.qmar", "DrillOfferData.qmar", "leaderboardsaveso.qmar", "preferences.json", "test-store.json"];

    /// <summary>Each lies where a file is written before it replaces the old one.</summary>
    readonly List<DirectoryInfo> blockers = [];

    public bool IsRefusing => blockers.Count > 0;

    /// <summary>Whether an error in the log only tells of the disk.</summary>
    public bool Explains(string error) =>
        IsRefusing && (error.Contains(nameof(UnauthorizedAccessException), StringComparison.Ordinal) || error.Contains(nameof(IOException), StringComparison.Ordinal));

    public void Begin()
    {
        if (IsRefusing)
            return;

        var chosen = game.Roll(0.5) ? files : [files[game.Random.Next(files.Length)]];
        game.Trace($"the disk refuses {string.Join(", ", chosen)}");
        foreach (var path in chosen.Select(file => Path.Combine(game.Game.Host.Folder, file)).Where(File.Exists))
        {
            File.Delete(path + ".tmp");
            blockers.Add(Directory.CreateDirectory(path + ".tmp"));
        }
    }

    public void End()
    {
        if (!IsRefusing)
            return;

        game.Trace("the disk writes again");
        blockers.ForEach(static blocker => blocker.Delete());
        blockers.Clear();
    }
}
