namespace Player;

/// <summary>What a player does in one step of a <see cref="Story"/>.</summary>
enum StoryAction
{
    BuysGold,

    /// <summary>Gold, boosters and two hours of endless hearts.</summary>
    BuysBundle,

    BuysPass,
    BuysRush,

    /// <summary>Takes the free steps of the rolling offer, and buys the next gate.</summary>
    BuysGate,

    /// <summary>Some levels, with their gold and what they bring in the season and the gold rush.</summary>
    Wins,

    /// <summary>Takes every reward that is due.</summary>
    Claims,

    BuysHammers,
    UsesHammer,
    PaysPlayOn,

    /// <summary>Gets cards, a name and a pack that isn't opened yet.</summary>
    Collects,

    SignsIn,
    SignsOut,

    /// <summary>Somebody else signs in on this device, and out again.</summary>
    LendsDevice,

    IsKilled,

    /// <summary>Signs in and is killed again and again, each time a bit later.</summary>
    IsKilledSigningIn,

    /// <summary>Signs in while the disk refuses to write the joined progress.</summary>
    HasFullDisk,

    /// <summary>The device's preferences are damaged where they hold the note about claims and spent gold.</summary>
    HasDamagedNote,

    /// <summary>The device's backup journal can't be read any more.</summary>
    HasDamagedJournal,

    /// <summary>The cloud does what it is asked for during the next backup, but no answer arrives.</summary>
    LosesAnswers,

    /// <summary>The cloud is as it was before its last change.</summary>
    SetsCloudBack,

    /// <summary>Some hours.</summary>
    Waits,

    /// <summary>Until all events have ended and started again.</summary>
    WaitsMonth,
}
