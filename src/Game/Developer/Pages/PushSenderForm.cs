/*
 * Builds three text fields and a button on its object. The fields are read at the click, not when
 * the form is built, and the outcome goes to DeveloperLog, whose last line the panel shows.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sends a test push notification to a device token.</summary>
public sealed class PushSenderForm : Component
{
    const int DelaySeconds = 10;

    protected override void WhenCreated()
    {
        var token = Kit.Field(Object, "Device token", DeveloperKit.RowWidth);
        var title = Kit.Field(Object, "Title", DeveloperKit.RowWidth);
        var body = Kit.Field(Object, "Text", DeveloperKit.RowWidth);
        DeveloperKit.Button(Object, "Send", () =>
        {
            // A missing sender gives null, which is not true, so it ends in the same branch as a
            // refused request.
            if (PushNotificationSender.Instance?.SendNotification(token.Text, title.Text, body.Text, DelaySeconds) == true)
                DeveloperLog.Done("Push request started; the log has the server's answer.");
            else
                DeveloperLog.Skipped($"Push not sent. Check {PushNotificationSender.SettingsFileName} and the log.");
        });
    }
}
