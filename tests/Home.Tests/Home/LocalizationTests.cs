/*
 * Checks how the game picks its language and how its texts follow: detection from the device, the
 * player's own choice, migration of an old numeric setting, plural forms, named arguments and the
 * picker in the settings. It also covers the password for developer mode, which is typed in the
 * same panel. Most tests start with AtHome, change the device, the preferences or the text table,
 * and then ask the manager or Texts for the result. A changed device or preference counts only
 * after RefreshFromRemoteConfig has run.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Home;

public sealed class LocalizationTests
{
    static LocalizationManager Manager => LocalizationManager.Instance!;

    /// <summary>
    /// The interface language wins if it is offered, except that English gives way to the format
    /// language: en with de becomes de. A code may match a regional one, as pt becomes pt-BR, and
    /// sv, which isn't offered, ends at en.
    /// </summary>
    [Theory]
    [InlineData("de", "fr", "de")]
    [InlineData("en", "de", "de")]
    [InlineData("pt", "", "pt-BR")]
    [InlineData("zh", "ko", "zh")]
    [InlineData("sv", "sv", "en")]
    public void The_device_decides_until_the_player_chooses(string interfaceLanguage, string formatLanguage, string expected)
    {
        using var level = AtHome();
        // The language was already decided when the level started, so the machine is replaced and
        // the choice is made again by the refresh.
        level.Host.Machine = level.Host.Machine with { Language = interfaceLanguage, FormatLanguage = formatLanguage, InstalledLanguage = "" };
        Manager.RefreshFromRemoteConfig();
        Assert.Equal((expected, false), (Manager.CurrentLanguageCode, LocalizationManager.IsLanguageManuallyChanged));

        // The code is given in capitals and has to come back as ja. A refresh must not undo a
        // manual choice; only the reset below returns to the device.
        Manager.SetLanguage("JA");
        Manager.RefreshFromRemoteConfig();
        Assert.Equal(("ja", "ja"), (Manager.CurrentLanguageCode, TextSettings.Current.Language));

        Manager.ResetToDeviceLanguage();
        Assert.Equal(expected, Manager.CurrentLanguageCode);
    }

    [Theory]
    [InlineData(8, "pt-BR", false)]
    [InlineData(0, "zh", false)]
    [InlineData(11, "en", true)]
    public void A_legacy_choice_is_migrated_if_its_language_is_offered(int number, string expected, bool keepsKey)
    {
        using var level = AtHome();
        // The current key is removed first, so that the old number is the only stored choice.
        // Numbers 8 and 0 are migrated and their key goes, while 11 has no offered language, so
        // English is used and the key stays.
        Preferences.Delete(LocalizationManager.SelectedLanguageCodePrefsKey);
        Preferences.SetInt("SelectedLanguage", number);
        Manager.RefreshFromRemoteConfig();
        Assert.Equal((expected, keepsKey), (Manager.CurrentLanguageCode, Preferences.Has("SelectedLanguage")));
    }

    [Fact]
    public void A_code_that_is_a_path_is_never_used()
    {
        using var level = AtHome();
        const string Code = "../texts/en";
        Manager.Setup.Languages.Add(new() { Code = Code });
        // The code is entered both as an offered language and as the fallback, so neither list can
        // vouch for it. Reading its texts must also give nothing, although a folder for en exists.
        Manager.Setup.FallbackLanguageCode = Code;
        Manager.SetLanguage(Code);
        Assert.Equal("en", Manager.CurrentLanguageCode);
        Assert.Empty(Texts.ReadLanguage(Code));
    }

    /// <summary>
    /// The rows differ where the languages do: 21 takes the first form in Russian but the third in
    /// Polish, and 0 takes the singular in French but the plural in German. The spaces around b
    /// have to be trimmed, or the joined forms would not match.
    /// </summary>
    [Theory]
    [InlineData("pl", "{plural:a| b |c}", "1 22 21 12 0", "a b c c c")]
    [InlineData("ru", "{plural:a| b |c}", "1 21 34 11 12 5", "a a b c c c")]
    [InlineData("fr", "{plural:a|b}", "0 1 2", "a a b")]
    [InlineData("de", "{plural:a|b}", "0 1 2", "b a b")]
    public void Plural_forms_follow_the_language(string language, string text, string counts, string forms)
    {
        using var level = AtHome();
        Texts.ChangeLanguage(language, [new("Common_Days", text)]);
        Assert.Equal(forms, string.Join(' ', counts.Split(' ').Select(count => Texts.Get("Common_Days", int.Parse(count, null)))));
    }

    [Fact]
    public void Named_arguments_replace_only_their_own_names()
    {
        using var level = AtHome();
        Texts.ChangeLanguage("de", [new("Greeting", "{player} has {gold}, {other}")]);
        // A name without an argument stays in the text with its braces.
        Assert.Equal("Ann has 5, {other}", Texts.Get("Greeting", new Dictionary<string, object?> { ["player"] = "Ann", ["gold"] = 5 }));
    }

    [Theory]
    [InlineData("shop-tab")]
    [InlineData("spin-wheel")]
    [InlineData("daily-bonus")]
    [InlineData("stuck")]
    public void An_open_screen_follows_a_change_of_language(string name)
    {
        const string Mark = "§";
        var exhibit = Composition.Exhibit.OfFeatures().First(exhibit => exhibit.Name == name);
        using var game = exhibit.Save.Start(exhibit.Game);
        game.Advance(3);
        // Each English text is loaded with a mark in front. A visible label with words but no mark
        // has therefore kept its old text.
        Texts.ChangeLanguage("de", Texts.ReadLanguage("en").Select(static entry => KeyValuePair.Create(entry.Key, Mark + entry.Value)));
        game.Advance(1.2f);

        // The x of an amount such as x3 is the same in every language.
        var worded = Scenes.All<Label>(hidden: false).Select(static label => label.Text.ToString())
            .Where(static text => text.Any(static character => char.IsLetter(character) && character != 'x')).ToList();
        // Assert.All passes on an empty list, so a screen that shows no words has to fail here.
        Assert.NotEmpty(worded);
        Assert.All(worded, static text => Assert.Contains(Mark, text, StringComparison.Ordinal));
    }

    [Fact]
    public void The_picker_offers_each_language_that_has_texts_and_changes_them()
    {
        using var level = AtHome();
        var picker = OpenSettings(level).LanguageSpinner;
        level.Tap(picker.SpinnerButton);
        level.Advance(0.5f);
        // Both sides are sorted, so this compares which languages are offered and not the order in
        // which the picker lists them.
        Assert.Equal(
            Directory.GetDirectories(AssetFiles.Find("texts")).Select(Path.GetFileName).Order(StringComparer.Ordinal),
            picker.Items.Select(item => item.LanguageCode).Order(StringComparer.Ordinal));
        // 112 ends in 2 but takes th, because its last two digits are 12.
        Assert.Equal("2nd 112th", $"{2.ToLocalizedOrdinal()} {112.ToLocalizedOrdinal()}");

        // Read before the language changes and compared after it. The amount has to be formatted
        // when it is used, which gives the French no-break space between the thousands.
        var shownPrize = new ItemReward(ItemName.money, 12450).AmountText;
        level.Tap(picker.Items[2]);
        Assert.False(picker.IsOpen);
        Assert.Equal("Français", picker.SpinnerButton.Text);
        Assert.Equal("fr", Preferences.GetText(LocalizationManager.SelectedLanguageCodePrefsKey));
        Assert.Equal("Musique", Texts.Get("Settings_Music"));
        Assert.Equal("12\u00A0450", shownPrize);

        Manager.Setup.IsEnabled = false;
        picker.RefreshUI();
        Assert.False(picker.Object.ActiveSelf);
    }

    [Theory]
    [InlineData(null, "", false)]
    [InlineData("secret", "Secret", false)]
    [InlineData("secret", "secret", true)]
    public void Developer_mode_needs_the_locally_set_password(string? password, string typed, bool unlocks)
    {
        using var level = AtHome();
        Directory.CreateDirectory(level.Host.DataFolder);
        // The file holds a hash of the password and not the password itself. In the row with null
        // no file is written, and the mode has to stay locked.
        if (password is not null)
            File.WriteAllText(Path.Combine(level.Host.DataFolder, DeveloperPassword.FileName), Cyrptography.GenerateMd5(password));

        var panel = OpenSettings(level);
        // Five clicks in the same moment are not enough to show the installation id. One more
        // click after two seconds is.
        for (var tap = 0; tap < 5; tap++)
            panel.OnClickVersionButton();
        Assert.False(panel.ShowsInstallationId);
        level.Advance(2);
        panel.OnClickVersionButton();
        Assert.True(panel.ShowsInstallationId);

        level.Advance(0.1f);
        panel.PasswordField.Text = typed;
        level.Tap("UNLOCK");
        Assert.Equal(unlocks, Preferences.GetFlag("Debug_DevelopmentModeActive"));
    }

    /// <summary>
    /// One second on the home page is enough here. Unlike HomeSession.Start, this doesn't check
    /// that the event pipeline is empty.
    /// </summary>
    static PlayedLevel AtHome()
    {
        var level = new PlayedLevel(new PreparedSave(3));
        level.Advance(1);
        return level;
    }

    static SettingsPanel OpenSettings(PlayedLevel level)
    {
        UIManager.Instance!.SettingsButtonClicked();
        level.Advance(1);
        return SettingsPanel.Instance!;
    }
}
