/*
 * Runs the game against TestPhone, a fake device service that counts permission requests and
 * review prompts and keeps the channels and scheduled notifications. The constructor adds it to
 * the host, which must happen before Start creates the game. Tests then change the phone or the
 * focus, restart the game on the same host and compare what the phone has recorded.
 */
using Services;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Core;

/// <summary>The game on a device with notifications, a permission dialog and a store.</summary>
public sealed class PhoneServicesTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly TestPhone phone = new();
    /// <summary>
    /// Null until a test calls Start, as the tests need different definitions and phone settings.
    /// </summary>
    HeadlessGame? game;

    public PhoneServicesTests() => host.AddService(phone);

    [Fact]
    public void A_new_player_is_asked_once_before_the_game()
    {
        Start(VellacorGame.Definition);
        game!.Frame(60);
        Assert.Equal(1, phone.TimesAsked);
        // The state manager is missing as long as the question is open, which shows that the game
        // proper has not begun.
        Assert.Null(GameStateManager.Instance);

        // The system dialog takes the focus, and its callback is never called.
        game.Runtime.Focus(false);
        phone.IsPermitted = true;
        // Regaining the focus makes the game look at the permission again, so it goes on without
        // an answer from the dialog.
        game.Runtime.Focus(true);
        game.Frame(10);
        Assert.NotNull(GameStateManager.Instance);

        // Even with the permission gone, a restart goes straight into the game and does not ask
        // again.
        phone.IsPermitted = false;
        game.Restart();
        game.Frame(10);
        Assert.NotNull(GameStateManager.Instance);
        Assert.Equal(1, phone.TimesAsked);
    }

    [Fact]
    public void Refusing_the_hearts_permission_hides_its_button()
    {
        Start(VellacorGame.Definition);
        game!.Frame(2);
        phone.Answer!(false);
        game.Frame(10);
        var notifications = PushNotificationManager.Instance!;
        var hidden = 0;
        notifications.HeartPermissionRefused += () => hidden++;
        // One refusal at the start still leaves the button on offer; it takes the refusal of the
        // hearts request to hide it.
        Assert.True(notifications.CanShowOpenNotificationsButton());

        game.Runtime.Focus(false);
        Assert.False(notifications.RequestPushNotificationPermissionForHeart());
        game.Runtime.Focus(true);
        phone.Answer!(false);
        // The answer comes twice on purpose, after a return of focus as well, and the refusal may
        // be reported only once.
        phone.Answer!(false);

        Assert.Equal((2, 1), (phone.TimesAsked, hidden));
        Assert.False(notifications.CanShowOpenNotificationsButton());
    }

    [Fact]
    public void Notifications_of_one_feature_are_cancelled_together()
    {
        phone.IsPermitted = true;
        Start();
        var reminders = PushNotificationController.Instance!;
        reminders.EnsureAndroidNotificationChannel("heart_endless_channel");
        reminders.EnsureAndroidNotificationChannel("unknown");
        Assert.Single(phone.Channels, static channel => channel.Name == "Hearts");
        Assert.DoesNotContain(phone.Channels, static channel => channel.Id == "unknown");

        reminders.ScheduleNotification("Full!", "", 60, "heart_endless_channel", "hearts");
        reminders.ScheduleNotification("Soon over", "", 60, "comborush_channel", "rush");
        reminders.ScheduleNotification("Still full!", "", 90, "heart_endless_channel", "hearts");
        // The preference holds the feature's notification ids separated by commas. An entry that
        // is no number and an id that was not scheduled are added, and the removal must cope with
        // both.
        Preferences.SetText("hearts", Preferences.GetText("hearts") + ",x,77");
        reminders.RemoveSpesificNotifications("hearts");

        // Ids count up from 1, so the rush reminder, scheduled second, is the one that remains.
        Assert.Equal([2], phone.Scheduled);
        Assert.False(Preferences.Has("hearts"));
    }

    [Fact]
    public void Channel_names_follow_the_language()
    {
        Start();
        PushNotificationController.Instance!.EnsureAndroidNotificationChannel("heart_endless_channel");

        Texts.ChangeLanguage("de", [new("System_AndroidNotificationChannel_HeartName", "Herzen")]);

        // Single also demands that the renamed channel has not become a second one with the same
        // id.
        Assert.Equal("Herzen", phone.Channels.Single(static channel => channel.Id == "heart_endless_channel").Name);
    }

    /// <summary>
    /// Stage 2 gives no prompt, and neither does closing the panel after 20 seconds; 40 seconds are
    /// enough. If the panel is not closed at all, the prompt comes after the restart instead. The
    /// last two numbers are the prompts after the restart and the prompts in all.
    /// </summary>
    [Theory]
    [InlineData(2, 40, 0, 0)]
    [InlineData(3, 20, 0, 0)]
    [InlineData(3, 40, 0, 1)]
    [InlineData(3, null, 1, 1)]
    public void The_review_prompt_shows_once_after_level_three(int stage, int? closedAfter, int afterRestart, int total)
    {
        Start();
        GameEventManager.Instance!.Raise(new LevelUpEParams(stage, stage, isRealCheckPoint: true, attemptCount: 1), EventTypes.LEVEL_UP);
        if (closedAfter is { } seconds)
        {
            game!.Advance(seconds);
            GameEventManager.Instance!.Raise(null, EventTypes.LEVELUP_PANEL_CLOSED);
        }

        game!.Advance(3);
        var before = phone.Reviews;
        game.Restart();
        game.Advance(3);
        Assert.Equal((afterRestart, total), (phone.Reviews - before, phone.Reviews));
    }

    /// <summary>
    /// The game may still be null if a test fails before or in Start.
    /// </summary>
    public void Dispose() => game?.Dispose();

    void Start(GameDefinition? definition = null)
    {
        game = definition is null ? Stage.PlayLevel(host) : new HeadlessGame(definition, host);
        game.Frame();
    }
}
