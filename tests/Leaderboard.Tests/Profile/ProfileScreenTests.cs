/*
 * Plays the profile screens as a user would, with taps, typed keys and the back button, from the
 * home page portrait through the profile popup to its editor. The tutorial tests first win a level
 * with the completion key deleted, which makes the tutorial due. OpenEditor, Choose and CloseTop
 * carry the shared steps and advance time so that the screens can settle. Results are read from
 * GameData and ProfileUserDataVariableService, in several tests after Kill, so that stored values
 * are checked and not just those in memory.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

public sealed class ProfileScreenTests
{
    static UserProfileEditPopup Editor => The<UserProfileEditPopup>()!;
    /// <summary>
    /// Single makes the lookup fail when no field is active, or more than one, so typing can't go
    /// to the wrong field unnoticed.
    /// </summary>
    static CandyField Field => Scenes.All<CandyField>(hidden: false).Single(input => input.Object.IsActive);

    /// <summary>
    /// In the first case the brackets and the space are dropped, while letters of either script and
    /// the digit stay. A null means that the name is refused as a whole and the old one remains.
    /// </summary>
    [Theory]
    [InlineData("<b>Яна 7", "bЯна7")]
    [InlineData("BigFUCKer", null)]
    public void The_tutorial_asks_for_a_name_once_and_leads_to_the_editor(string typed, string? accepted)
    {
        using var level = new PlayedLevel(new PreparedSave(8) { InLevel = true });
        Preferences.Delete(UserProfileTutorialController.CompletedKey);
        level.Win();
        Assert.True(level.AdvanceUntil(static () => UserProfileTutorialController.Instance!.IsActive));
        // The tutorial becomes active before its visual does, so the tap on the portrait waits for
        // both.
        Assert.True(level.AdvanceUntil(static () => UserProfileTutorialController.Instance!.IsTutorialVisualActive));
        Assert.False(MainPageEventPipelineManager.Instance!.CanSkip);
        var oldName = GlobalVariables.GameData.UserName;

        level.Tap(HomePageProfileButton.Instance!);
        level.Advance(1);
        level.Game.Type(typed);
        // The refused name goes through the SAVE button and the accepted one through Enter. Both
        // ways have to leave the editor open.
        if (accepted is null)
            level.Tap("SAVE");
        else
            level.Game.Key(InputKey.Enter);
        level.Advance(1);
        Assert.Equal(accepted ?? oldName, GlobalVariables.GameData.UserName);
        Assert.True(Editor.Object.IsActive);

        // Two layers lie above the home page. Once they are closed, asking for the tutorial again
        // must queue nothing.
        CloseTop(level);
        CloseTop(level);
        UserProfileTutorialController.Instance!.TryToShowTutorial();
        Assert.False(MainPageEventPipelineManager.Instance.AnyActionInAsyncQueue);
    }

    [Fact]
    public void The_tutorials_opening_stays_on_the_portrait_while_the_pages_slide()
    {
        using var level = new PlayedLevel(new PreparedSave(8) { InLevel = true });
        Preferences.Delete(UserProfileTutorialController.CompletedKey);
        level.Win();
        Assert.True(level.AdvanceUntil(static () => UserProfileTutorialController.Instance!.IsActive));
        var footer = MainPageFooterUIController.Instance!;
        level.Advance(2.5f);
        // Leaving for the shop and coming back moves the portrait while the tutorial is active.
        // The tap that follows proves that it can still be reached.
        footer.OnClickShopButton();
        level.Advance(2);
        footer.OnClickHomeButton();
        Assert.True(level.AdvanceUntil(static () => UserProfileTutorialController.Instance!.IsTutorialVisualActive));
        level.Advance(1);
        level.Tap(HomePageProfileButton.Instance!);
        level.Advance(1);
        Assert.True(TheCreated<UserProfilePopup>() is { Object.IsActive: true } || Editor.Object.IsActive);
    }

    [Fact]
    public void A_double_click_on_the_portrait_leaves_the_profile_open()
    {
        using var level = new PlayedLevel(new PreparedSave(12));
        level.Advance(4);
        // The point is taken once, before the popup opens, because the second tap must land on the
        // same spot whatever covers it by then.
        var portrait = HomePageProfileButton.Instance!.MiddleOnScreen();
        level.Tap(portrait);
        level.Advance(0.15f);
        level.Tap(portrait);
        level.Advance(1);
        Assert.True(The<UserProfilePopup>()!.Object.IsActive);
    }

    [Fact]
    public void Closing_discards_the_look_and_saving_keeps_and_reports_it()
    {
        using var level = new PlayedLevel(new PreparedSave(12));
        var sent = new SentEvents(level.Game);
        OpenEditor(level);
        Choose(level, tab: 0, row: 1);
        level.Tap(Field);
        level.Game.Key(InputKey.SelectAll);
        level.Game.Type("Robin");
        // Enter commits the name at once, whereas the avatar waits for SAVE. Closing therefore
        // loses the avatar but keeps "Robin".
        level.Game.Key(InputKey.Enter);
        CloseTop(level);
        Assert.Equal((ProfileIdentitySelection.None, "Robin"), (ProfileUserDataVariableService.Identity, GlobalVariables.GameData.UserName));

        level.Tap("EDIT");
        level.Advance(1);
        Choose(level, tab: 0, row: 4);
        Choose(level, tab: 1, row: 2);
        Choose(level, tab: 2, row: 3);
        level.Tap("SAVE");
        // The values are joined in the order of the fields asked for: name, avatar 4, its gender,
        // frame 2.
        Assert.Equal("Robin 4 Female 2", sent.Values("Profile_ES", "SetNickname", "SelectedAvatar", "AvatarGender", "SelectedFrame"));

        level.Advance(1);
        level.Kill();
        Assert.Equal(new(4, 2, -1, 3), ProfileUserDataVariableService.Identity);
        Assert.Equal("Robin", ProfileUserDataVariableService.UserName.Value);
    }

    /// <summary>
    /// The refused word must not leave an accepted beginning of itself behind, an empty entry keeps
    /// the old name, and "Alex" is taken without Enter.
    /// </summary>
    [Theory]
    [InlineData("Pussycat", false, "Robin")]
    [InlineData("", true, "Robin")]
    [InlineData("Alex", false, "Alex")]
    public void A_name_is_taken_whole_or_not_at_all(string typed, bool presses, string name)
    {
        using var level = new PlayedLevel(new PreparedSave(12));
        ProfileNameEntry.TryApply("Robin");
        OpenEditor(level);
        level.Tap(Field);
        level.Game.Key(InputKey.SelectAll);
        level.Game.Key(InputKey.Backspace);
        // Letters arrive one at a time, so the field passes through every shorter form of the
        // word.
        foreach (var letter in typed)
            level.Game.Type($"{letter}");

        if (presses)
            level.Game.Key(InputKey.Enter);

        // Without Enter, the name can be committed only by leaving the field or closing the
        // editor.
        level.Tap(Editor.Tabs.TabAt(1));
        CloseTop(level);
        level.Advance(1);
        level.Kill();
        Assert.Equal(name, GlobalVariables.GameData.UserName);
    }

    [Fact]
    public void A_locked_item_explains_itself_and_can_be_chosen_once_it_is_unlocked()
    {
        using var level = new PlayedLevel(new PreparedSave(12).Serve("CollectionSetup", """{ "isCollectionActive": false }"""));
        OpenEditor(level);
        Assert.False(Editor.Tabs.TabAt(3).ActiveSelf);

        // Row 9 is the Golden Pass frame, still locked here, so the tap brings up a tooltip and
        // leaves the chosen frame at -1.
        Choose(level, tab: 1, row: 9);
        var tooltip = The<VerticalTooltip>()!.Object;
        Assert.True(tooltip.IsActive);
        Assert.Contains("Golden Pass", tooltip.AllInChildren<Label>().First().Text.ToString(), StringComparison.Ordinal);
        Assert.Equal(-1, ProfileUserDataVariableService.FrameID.Value);
        // Choose has already let 0.3 seconds pass since the tap, so the tooltip must be gone 1.5
        // seconds after it.
        level.Advance(1.2f);
        Assert.False(tooltip.IsActive);

        // The unlock happens while the editor is open: the tab must stay where it is and the same
        // row must become selectable.
        UserProfileUnlockRuntimeController.Instance!.UnlockById(UserProfileAssetHolder.GoldenPassFrameId);
        Assert.Equal(1, Editor.Tabs.CurrentTabIndex);
        Choose(level, tab: 1, row: 9);
        Assert.Equal(9, Editor.Tabs.Pages[1].Previews.Single(preview => preview.IsTicked).Index);
    }

    /// <summary>
    /// Needs the home page with nothing above it. The profile popup stays open beneath the editor,
    /// so returning home takes two calls of CloseTop.
    /// </summary>
    static void OpenEditor(PlayedLevel level)
    {
        level.Tap(HomePageProfileButton.Instance!);
        level.Tap("EDIT");
        level.Advance(1);
    }

    /// <summary>
    /// Needs an open editor. The row is matched to the preview's Index, not its position in the
    /// list, and the choice isn't kept until SAVE is tapped.
    /// </summary>
    static void Choose(PlayedLevel level, int tab, int row)
    {
        level.Tap(Editor.Tabs.TabAt(tab));
        level.Advance(0.2f);
        level.Tap(Editor.Tabs.Pages[tab].Previews.Single(preview => preview.Index == row));
        level.Advance(0.3f);
    }

    static void CloseTop(PlayedLevel level)
    {
        level.PressBack();
        level.Advance(1);
    }
}
