using System.Diagnostics;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests;

/// <summary>
/// Damages the progress of the <see cref="ProgressPlayers"/> and computes all hashes again. Each text must be refused with a reason, or give a
/// game that plays.
/// </summary>
/// <param name="changesPerGame">How many accepted changes go into one game, which is then played.</param>
public sealed class DamagedProgress(int seed, int changesPerGame, Action<string> report)
{
    const string Catalog = "catalog";
    const int CatalogShare = 40;

    readonly Random random = new(seed);
    readonly Dictionary<string, int> reasons = [];

    public int Texts { get; private set; }

    public int Refused => reasons.Values.Sum();

    public int Games { get; private set; }

    public int Faults { get; private set; }

    /// <summary>How often each reason was given.</summary>
    public IReadOnlyDictionary<string, int> Reasons => reasons;

    /// <summary>What is being done, for a watchdog.</summary>
    public string Current { get; private set; } = "";

    public long CurrentSince { get; private set; } = Stopwatch.GetTimestamp();

    /// <summary>Damages one player's progress that many times.</summary>
    public void Damage(string name, ProgressFolder player, ProgressSnapshot progress, int count)
    {
        if (FindFault(player, progress) is { } unrelated)
        {
            Faults++;
            report($"FAULT {Faults} of {name}, undamaged: {unrelated}");
            return;
        }

        using var empty = player.New();
        List<List<(string Change, ProgressSnapshot Progress)>> games = [[]];
        empty.Without(() =>
        {
            CloudBackupRuntime.FreezeCatalog();
            var target = PortableProgress.CreateTarget();
            var owners = DamagedSnapshot.OwnersOf(progress);
            for (var end = Texts + count; Texts < end;)
            {
                var (change, damaged) = ("", (ProgressSnapshot?)null);
                var owner = random.Next(CatalogShare) == 0 ? Catalog : owners[random.Next(owners.Count)];
                var source = games[^1] is [.., var (_, last)] ? last : progress;
                void Change(Newtonsoft.Json.Linq.JObject payload) => change = $"{owner} {DamagedSnapshot.ChangeAnything(payload, random)}";
                damaged = owner == Catalog ? DamagedSnapshot.ChangeCatalog(source, Change) : DamagedSnapshot.Change(source, owner, Change);
                if (damaged.SourceCatalogJson == source.SourceCatalogJson && damaged.Find(owner)?.PayloadSha256 == source.Find(owner)?.PayloadSha256)
                    continue;

                Begin($"{name}: {change}");
                Texts++;
                if (!IsAccepted(target, damaged))
                    continue;

                games[^1].Add((change, damaged));
                if (games[^1].Count == changesPerGame)
                    games.Add([]);
            }

            return true;
        });

        foreach (var changes in games.Where(static changes => changes.Count > 0))
        {
            if (FindFault(player, changes[^1].Progress, string.Concat(changes.Select(static change => $"\n    {change.Change}"))) is not { } fault)
                continue;

            // The shortest row of changes that does it ends with the guilty one.
            Faults++;
            var guilty = changes.Find(change => FindFault(player, change.Progress) is not null);
            report($"FAULT {Faults} of {name}: {fault}\n    after {guilty.Change ?? "all changes"}");
        }
    }

    void Begin(string what) => (Current, CurrentSince) = (what, Stopwatch.GetTimestamp());

    bool IsAccepted(RestoreTarget target, ProgressSnapshot damaged)
    {
        try
        {
            PortableProgress.CreateProjection(target, ProgressSnapshot.Read(damaged.Write()));
            return true;
        }
        catch (InvalidDataException refusal)
        {
            reasons[refusal.Message] = reasons.GetValueOrDefault(refusal.Message) + 1;
            return false;
        }
        catch (Exception error)
        {
            Faults++;
            report($"FAULT {Faults}: refused without a reason: {Current}\n    {error}");
            return false;
        }
    }

    /// <summary>Installs the progress and plays on with it. Null if nothing goes wrong.</summary>
    string? FindFault(ProgressFolder player, ProgressSnapshot progress, string changes = "")
    {
        Begin($"game {++Games}{changes}");
        using var errors = new LoggedErrors();
        using var folder = player.New();
        var waitsForPlayer = false;
        try
        {
            folder.Install(progress);
            using (var game = folder.Start())
            {
                if (ProgressTour.Play(game) is { } deadEnd)
                    return deadEnd;

                waitsForPlayer = GlobalVariables.GameData.PendingScaledEconomyMigration is not null;
            }

            // Else the player could never sign in again. A conversion is finished by the page that explains it.
            if (!waitsForPlayer)
                folder.Export();
        }
        catch (Exception error)
        {
            return $"{error}";
        }

        return errors.FirstOrDefault();
    }
}
