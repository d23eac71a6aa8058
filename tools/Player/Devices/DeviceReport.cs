namespace Player;

/// <summary>What a device shows after an order. It travels as a line of JSON.</summary>
sealed class DeviceReport
{
    public long UtcTicks;

    /// <summary>The user that the progress belongs to; empty without one.</summary>
    public string Owner = "";

    /// <summary>The progress is that of the account that is signed in.</summary>
    public bool IsSignedIn;

    /// <summary>The game asks the player to sign in again.</summary>
    public bool NeedsAttention;

    /// <summary>The order could be carried out to its end.</summary>
    public bool IsDone;

    public int Level;
    public int Gold;

    /// <summary>Just before the account changed.</summary>
    public int LevelBefore;

    public int GoldBefore;

    /// <summary>Hashes of everything the player has, by feature, before and after a change of account.</summary>
    public Dictionary<string, string> Before = [];

    public Dictionary<string, string> After = [];

    /// <summary>Null if the progress couldn't be captured; so are those after the change.</summary>
    public Belongings? BelongingsBefore;

    public Belongings? BelongingsAfter;

    /// <summary>Since the run began, as all the following ones.</summary>
    public int Conflicts;

    public int Uploads;
    public int Kills;
    public int Purchases;

    /// <summary>Golden passes and gold rushes that were bought on order.</summary>
    public int Passes;
    public int CheckedChanges;
    public int Faults;
}
