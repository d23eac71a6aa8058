/*
 * Stands in for the notification and review services, and keeps in memory what the game asked of
 * them. Nothing is delivered: Received drops its subscribers, and no notification was ever tapped.
 */
using Services;

namespace Game.Tests;

/// <summary>A device whose notifications need a permission, which the test grants or refuses.</summary>
public sealed class TestPhone : INotifications, IReviews
{
    readonly Dictionary<string, NotificationChannel> channels = [];
    int last;

    public event Action<LocalNotification>? Received { add { } remove { } }

    public int TimesAsked { get; private set; }

    /// <summary>
    /// The callback of the latest request. The test invokes it to answer, and sets IsPermitted
    /// itself, as answering doesn't change it.
    /// </summary>
    public Action<bool>? Answer { get; private set; }

    public int Reviews { get; private set; }

    public List<int> Scheduled { get; } = [];

    public bool IsPermitted { get; set; }

    public bool NeedsPermission => true;

    public IReadOnlyCollection<NotificationChannel> Channels => channels.Values;

    public LocalNotification? TakeTapped() => null;

    public void AskPermission(Action<bool> answered)
    {
        TimesAsked++;
        Answer = answered;
    }

    public void Register(NotificationChannel channel) => channels[channel.Id] = channel;

    public int Schedule(string channel, string title, string text, TimeSpan delay)
    {
        // Ids count up from 1 and aren't reused, even after CancelAll.
        Scheduled.Add(++last);
        return last;
    }

    public bool IsScheduled(int id) => Scheduled.Contains(id);

    public void Cancel(int id) => Scheduled.Remove(id);

    public void CancelAll() => Scheduled.Clear();

    public Task<bool> Ask()
    {
        Reviews++;
        return Task.FromResult(true);
    }
}
