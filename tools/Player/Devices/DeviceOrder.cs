namespace Player;

/// <summary>What a device is to do next. It travels as a line of JSON.</summary>
sealed class DeviceOrder
{
    public const string Play = "play";
    /// <summary>Plays on until the home page is free.</summary>
    public const string GoHome = "go home";

    public const string SignIn = "sign in";
    public const string SignOut = "sign out";
    public const string Delete = "delete";
    public const string Kill = "kill";
    public const string Close = "close";

    /// <summary>Buys the golden pass and the gold rush, if they run.</summary>
    public const string BuyPasses = "buy passes";

    public string Action = Play;

    /// <summary>When to open the program if it is closed, and when to stop playing.</summary>
    public long FromTicks;

    public long UntilTicks;

    /// <summary>The account to sign in to.</summary>
    public string Account = "";

    /// <summary>How the cloud behaves meanwhile; for a sign-in only from the moment when the player has chosen the account.</summary>
    public CloudBehavior Behavior;

    /// <summary>The only call that meets it; 0 for all.</summary>
    public int FailingCall;

    /// <summary>The program is killed so many seconds after the player has chosen the account; negative for never.</summary>
    public float KillAfter = -1;

    public override string ToString() =>
        $"{Action} {Account}{(Behavior == CloudBehavior.Normal ? "" : $", the cloud {Behavior} at call {FailingCall}")}{(KillAfter < 0 ? "" : $", killed after {KillAfter:0.0} s")}";
}
