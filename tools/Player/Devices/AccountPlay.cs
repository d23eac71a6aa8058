using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Signs in and out and deletes the account, by the buttons that a player taps.</summary>
sealed class AccountPlay(WatchedGame game, Visitor visitor)
{
    const float ReadSeconds = 1;

    /// <summary>Between two things that open by themselves at home.</summary>
    const float LongestTurnSeconds = 4;
    const float LongestStepSeconds = 25;
    const double LongestWaySeconds = 3600;

    /// <summary>A change of account ends within the service's time limits, of which several can pass.</summary>
    const float LongestChangeSeconds = 150;

    /// <summary>Raised with the account page or the settings open, before the player asks for the change.</summary>
    public event Action? Changing;

    /// <summary>Plays on until the home page is free. A player who has bought all challenge levels leaves them for that.</summary>
    public bool GoHome()
    {
        visitor.Choice.AvoidsChallenges = true;
        var isHome = TryGoHome();
        visitor.Choice.AvoidsChallenges = false;
        return isHome || GiveUp("the home page never comes");
    }

    bool TryGoHome()
    {
        for (var end = game.PlayedSeconds + LongestWaySeconds; game.PlayedSeconds < end && !visitor.IsLost; visitor.Step())
        {
            if (visitor.IsAtHome && game.Game.AdvanceUntil(() => visitor.IsHomeFree, LongestTurnSeconds))
                return true;
        }

        return false;
    }

    /// <summary>Ends when the player has chosen the account.</summary>
    /// <returns>False if a page doesn't lead on, or the game doesn't ask for a sign-in any more.</returns>
    public bool SignIn(string account)
    {
        if (!OpenPage())
            return GiveUp("the account page can't be opened");

        if (Find<CloudAccountPage>(IsSignOut) is not null)
        {
            LeavePages();
            return false;
        }

        Changing?.Invoke();
        if (!AskForSignIn() && !AskForSignIn())
            return GiveUp("signing in isn't possible");

        game.Game.Advance(ReadSeconds);
        if (FindField("SignIn_Name") is null)
            Press(Find<SignInSheet>(button => button.Object.AllInChildren<Label>().Any(label => label.Text == account)) ?? Find<SignInSheet>(static button => button.Text == TextOf("SignIn_New")));

        game.Game.Advance(ReadSeconds);
        Type("SignIn_Name", account);
        return Press<SignInSheet>(static button => button.IsGreen) || GiveUp("the account can't be chosen");
    }

    /// <returns>False if the game asks for a sign-in instead.</returns>
    public bool SignOut()
    {
        if (!OpenPage())
            return GiveUp("the account page can't be opened");

        if (Find<CloudAccountPage>(IsSignOut) is null)
        {
            LeavePages();
            return false;
        }

        Changing?.Invoke();
        return Press<CloudAccountPage>(IsSignOut) || GiveUp("signing out isn't possible");
    }

    /// <summary>Confirms everything, and begins a new game.</summary>
    public bool Delete()
    {
        if (!OpenSettings() || !Press("Settings_DeleteAccount") || !Press("CloudAccount_DeletionContinue"))
            return GiveUp("the account can't be deleted");

        game.Game.Advance(ReadSeconds);
        Type("CloudAccount_DeletionPhrase", TextOf("CloudAccount_DeletionPhrase"));
        return (Press("CloudAccount_DeletionConfirm") && Press<SignInSheet>(static button => button.Text == TextOf("CloudAccount_DeletionConfirm")) && Press("CloudAccount_DeletionRestart")) || GiveUp("the deletion doesn't end");
    }

    /// <summary>Waits until the account has changed, or the game has given up.</summary>
    public void WaitForChange()
    {
        const int SettledSteps = 4;
        const float StepSeconds = 0.3f;
        var settled = 0;
        for (var end = game.PlayedSeconds + LongestChangeSeconds; game.PlayedSeconds < end && settled < SettledSteps; game.Game.Advance(StepSeconds))
            settled = WatchedGame.IsLoaded && !CloudAccountSettings.IsBusy && !SignInSheet.IsOpen ? settled + 1 : 0;

        if (settled < SettledSteps)
            GiveUp("the change of account never ends");

        LeavePages();
    }

    /// <summary>False if the game refuses it for now, as an earlier call to a late cloud still runs.</summary>
    bool AskForSignIn() => Press<CloudAccountPage>(static button => button.IsGreen) && Wait(() => Find<SignInSheet>(static _ => true) is not null);

    static bool IsSignOut(Tappable button) => button.Text == TextOf("CloudAccount_SignOut");

    static string TextOf(string key) => Texts.Get(key).ToString();

    static CandyField? FindField(string hint) => Scenes.All<CandyField>(hidden: false).Find(field => field.Hint.Text.ToString() == TextOf(hint));

    void Type(string hint, string text)
    {
        if (FindField(hint) is not { } field)
            return;

        game.Game.Tap(field);
        game.Game.Type(text);
        game.Game.Advance(ReadSeconds);
    }

    Tappable? Find<T>(Predicate<Tappable> isWanted) where T : class =>
        Tappable.FindAll(game.Game).Find(button => button.Is<T>() && !button.IsClose && isWanted(button));

    bool Wait(Func<bool> condition) => game.Game.AdvanceUntil(condition, LongestStepSeconds);

    bool Press(string key) => Press<Button>(button => button.Text == TextOf(key));

    bool Press<T>(Predicate<Tappable> isWanted) where T : class
    {
        if (!Wait(() => Find<T>(isWanted) is not null))
            return false;

        game.Game.Advance(ReadSeconds);
        return Press(Find<T>(isWanted));
    }

    bool Press(Tappable? button)
    {
        if (button is not null)
            game.Tap(button);

        return button is not null;
    }

    bool OpenSettings() => Open<SettingsPanel>(GoHome, () => Find<CloudAccountBadge>(static _ => true));

    bool OpenPage() => Open<CloudAccountPage>(OpenSettings, () => Find<SettingsPanel>(static button => button.IsGreen));

    /// <summary>Tries again if something else opens first.</summary>
    bool Open<T>(Func<bool> goThere, Func<Tappable?> findButton) where T : class
    {
        const int MostAttempts = 8;
        for (var attempt = 0; attempt < MostAttempts && goThere(); attempt++)
        {
            Press(findButton());
            game.Game.Advance(2 * ReadSeconds);
            if (Find<T>(static _ => true) is not null)
                return true;

            LeavePages();
        }

        return false;
    }

    bool GiveUp(string fault)
    {
        game.Fail($"{fault}: [{string.Join(", ", Tappable.FindAll(game.Game))}]");
        game.Game.Frame();
        LeavePages();
        return false;
    }

    void LeavePages()
    {
        const int MostPages = 4;
        for (var page = 0; page < MostPages && (TheCreated<SettingsPanel>() is { Object.IsActive: true } || SignInSheet.IsOpen); page++)
        {
            game.Game.Key(InputKey.Back);
            game.Game.Advance(ReadSeconds);
        }

        visitor.ForgetScreens();
    }
}
