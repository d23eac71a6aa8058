using Quenmarsh.Calendar;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>
/// Picks a button on any screen by its look: claim first, look around a little, then leave. Each tap on a button makes it less
/// attractive, so in the end every button is tried.
/// </summary>
sealed class ScreenChoice(WatchedGame game, WeeksOptions options)
{
    const int MaxCuriousTaps = 4;
    const double RankPerTap = 1.6;

    /// <summary>By path and look, as lists build their buttons again.</summary>
    readonly Dictionary<string, int> taps = [];

    readonly Dictionary<SceneObject, bool> wantedAds = [];
    int curiousTaps;

    /// <summary>The order of preference.</summary>
    enum Rank { PlayOn = -10, GiveUp = -8, Wanted = 0, Green, Curious, Close, HomeTab, Other, Avoided = 12 }

    /// <summary>Prefers the buttons that give up, until <see cref="Reset"/>.</summary>
    public bool GivesUp { get; set; }

    /// <summary>Prefers the buttons that open the store.</summary>
    public bool WantsToBuy { get; set; }

    /// <summary>Leaves the calendar although it has more days to play.</summary>
    public bool AvoidsChallenges { get; set; }

    /// <summary>Wants to go on playing: looks at nothing else, and watches no ad.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Forgets the taps, once the player is back on the board or the home page.</summary>
    public void Reset()
    {
        taps.Clear();
        wantedAds.Clear();
        (GivesUp, curiousTaps) = (false, IsHurried ? 0 : game.Random.Next(MaxCuriousTaps + 1));
    }

    public Tappable Choose(List<Tappable> buttons)
    {
        var chosen = buttons.MinBy(button => (int)RankOf(button) + RankPerTap * taps.GetValueOrDefault(KeyOf(button)) + game.Random.NextDouble() / 2)!;
        if (RankOf(chosen) == Rank.Curious)
            curiousTaps--;

        taps[KeyOf(chosen)] = taps.GetValueOrDefault(KeyOf(chosen)) + 1;
        return chosen;
    }

    /// <summary>True if one of them leads on, so that a player in a hurry needn't try decorations.</summary>
    public bool LeadsOn(List<Tappable> buttons) => buttons.Exists(button => RankOf(button) <= Rank.HomeTab);

    static string KeyOf(Tappable button) => $"{button.Object.Path} {button.IsClose} {button.ShowsAd} {button.Object.Get<CandyButton>()?.Color}";

    Rank RankOf(Tappable button)
    {
        if (button.Object.GetInParents<MainPageFooterItem>() is { } tab)
            return tab.State == MainPageStates.MainMenu ? Rank.HomeTab : Rank.Avoided;

        if (button.IsBesideQuestion)
            return Rank.Avoided;

        if (button.IsClose)
            return Rank.Close;

        if (button.Is<Quenmarsh.Vellacor.Endless.LoginReward.LoginRewardItem>())
            return taps.Keys.Any(static key => key.Contains(nameof(Quenmarsh.Vellacor.Endless.LoginReward), StringComparison.Ordinal)) ? Rank.Avoided : Rank.Wanted;

        if (button.Is<Quenmarsh.AncientAdventure.AncientAdventureMiniGamePanel>())
            return Rank.Wanted;

        // Another language would make the amounts unreadable; the monkey tries the settings.
        if (button.Is<SettingsPanel>())
            return Rank.Avoided;

        if ((AvoidsChallenges || IsHurried) && button.Is<PlayButtonCalendar>())
            return Rank.Avoided;

        if (button.CostsMoney)
            return WantsToBuy && !IsHurried ? Rank.Wanted : Rank.Avoided;

        if (button.ShowsAd)
            return !GivesUp && !IsHurried && WantsAd(button) ? Rank.Wanted : Rank.Avoided;

        // The gold on a claim button is what it pays.
        if (!button.IsClaim && button.GoldPrice is > 0 and var price)
            return button.Is<NoMoreMovesPanel>() && price <= GetSetPlayerDataValues.GetMoney() ? Rank.PlayOn : Rank.Avoided;

        if (button.GivesUp)
            return GivesUp ? Rank.GiveUp : button.Is<NoMoreMovesPanel>() ? Rank.Green : Rank.Other;

        return button.IsGreen || button.IsClaim || button.IsAskedFor ? (GivesUp ? Rank.Curious : Rank.Green) : curiousTaps > 0 && !IsHurried ? Rank.Curious : Rank.Other;
    }

    bool WantsAd(Tappable button)
    {
        wantedAds.TryAdd(button.Object, game.Roll(options.AdPercent / 100.0));
        return wantedAds[button.Object];
    }
}
