using Newtonsoft.Json;

namespace Services;

/// <summary>
/// The notifications that are still to come, kept in a file on the device. It counts down how long each has left, so flights don't matter. The
/// wall clock also counts sleep and the time while the game is closed; the run's own clock goes on when the wall clock is set back.
/// </summary>
public sealed class ReminderSchedule
{
    public const string FileName = "reminders.json";

    /// <summary>A feature may cancel its reminder in the same second in which it is due. That is too late.</summary>
    const double DueSeconds = 1;

    /// <summary>A text such as "two hours are left" is wrong after a night's sleep.</summary>
    const double TooLateSeconds = -60;

    readonly Host host;
    readonly Record record;
    double secondsAtCount;

    public ReminderSchedule(Host host)
    {
        this.host = host;
        record = Read();
        secondsAtCount = host.SecondsSinceStart;
        CountDown();
        record.Reminders.RemoveAll(static reminder => reminder.IsDue);
    }

    string FilePath => Path.Combine(host.DataFolder, FileName);

    /// <returns>The id: a random number, as features keep ids in progress that can come back at any time, and from another device.</returns>
    public int Add(string channel, string title, string text, TimeSpan delay)
    {
        CountDown();
        var reminder = new Reminder { Id = Random.Shared.Next(1, int.MaxValue), Channel = channel, Title = title, Text = text, SecondsLeft = delay.TotalSeconds };
        record.Reminders.Add(reminder);
        Write();
        return reminder.Id;
    }

    /// <summary>Whether it is known and not yet due.</summary>
    public bool IsWaiting(int id)
    {
        CountDown();
        return record.Reminders.Exists(reminder => reminder.Id == id && !reminder.IsDue);
    }

    /// <summary>False if it is not there any more.</summary>
    public bool Remove(int id) => Remove(reminder => reminder.Id == id);

    public void Clear() => Remove(static _ => true);

    /// <summary>Those that are due now, the earliest first. They stay until they are removed.</summary>
    public List<LocalNotification> FindDue()
    {
        CountDown();
        Remove(static reminder => reminder.SecondsLeft < TooLateSeconds);
        return
        [
            .. record.Reminders.Where(static reminder => reminder.IsDue).OrderBy(static reminder => reminder.SecondsLeft)
                .Select(static reminder => new LocalNotification(reminder.Id, reminder.Title, reminder.Text, reminder.Channel)),
        ];
    }

    bool Remove(Predicate<Reminder> match)
    {
        if (record.Reminders.RemoveAll(match) == 0)
            return false;

        CountDown();
        Write();
        return true;
    }

    void CountDown()
    {
        var (utc, seconds) = (host.UtcNow.Ticks, host.SecondsSinceStart);
        var passed = Math.Max(TimeSpan.FromTicks(utc - record.UtcTicks).TotalSeconds, seconds - secondsAtCount);
        record.Reminders.ForEach(reminder => reminder.SecondsLeft -= passed);
        (record.UtcTicks, secondsAtCount) = (utc, seconds);
    }

    /// <summary>A damaged file costs a few reminders, so it is simply replaced.</summary>
    Record Read()
    {
        try
        {
            if (!File.Exists(FilePath))
                return new();

            if (Json.Read<Record>(File.ReadAllText(FilePath)) is { IsValid: true } read)
                return read;

            Log.Warning("The file of reminders is damaged; a new one begins");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"The reminders can't be read and start afresh: {error.Message}");
        }

        return new();
    }

    /// <summary>Not flushed to the device, so that the game never waits for it: a power cut costs only reminders.</summary>
    void Write()
    {
        if (!host.KeepsData)
            return;

        try
        {
            Directory.CreateDirectory(host.DataFolder);
            var temporary = FilePath + ".tmp";
            File.WriteAllText(temporary, Json.Write(record));
            Files.Replace(temporary, FilePath);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The reminders can't be written and last until the game is closed: {error.Message}");
        }
    }

    sealed class Record
    {
        /// <summary>When the seconds that are left were counted.</summary>
        public long UtcTicks;

        public List<Reminder> Reminders = [];

        [JsonIgnore]
        public bool IsValid => UtcTicks >= 0 && Reminders?.TrueForAll(static reminder => reminder?.IsValid == true) == true;
    }

    sealed class Reminder
    {
        public int Id;
        public string Channel = "";
        public string Title = "";
        public string Text = "";
        public double SecondsLeft;

        [JsonIgnore]
        public bool IsValid => Channel is not null && Title is not null && Text is not null && double.IsFinite(SecondsLeft);

        [JsonIgnore]
        public bool IsDue => SecondsLeft <= DueSeconds;
    }
}
