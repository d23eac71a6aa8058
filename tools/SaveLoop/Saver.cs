/*
 * Loads the record in a folder, prints its revision, then saves one revision after another until
 * the process is killed. A number is printed only after its save has returned, because the parent
 * process takes it for a completed save. Fill derives the name and all slot values from the
 * revision, which lets RequireConsistent recognise a record mixed from two saves.
 */
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Endless;

namespace SaveLoop;

/// <summary>Saves in a loop through every save path and prints each completed revision.</summary>
static class Saver
{
    const string Main = "GameData";
    const string Backup = "BackupGameData";

    static readonly Action<GameData> check = RequireConsistent;

    public static int Run(string folder)
    {
        var store = new DataManager(folder);
        store.EnableVerifiedSourceCache(check);
        var player = Find(store);
        Console.WriteLine(player.SaveRevision);
        while (true)
        {
            Fill(player, player.SaveRevision + 1);
            Save(store, player);
            Console.WriteLine(player.SaveRevision);
        }
    }

    static GameData Find(DataManager store)
    {
        try
        {
            // An empty folder gives revision 0, which is also where the parent starts counting.
            // Other exceptions end the process before it prints a revision, so the parent reports
            // a loss.
            return store.Recover(Main, check, Backup, revision: root => root.SaveRevision);
        }
        catch (FileNotFoundException)
        {
            var player = new GameData { Player = new PlayerData() };
            Fill(player, 0);
            return player;
        }
    }

    static void Save(DataManager store, GameData player)
    {
        // Successive revisions rotate through the five save paths: 5 uses SaveMigration, 6
        // SavePaired. A restarted child continues the rotation from the revision it found.
        switch (player.SaveRevision % 5)
        {
            case 0: store.SaveMigration(player, Main, check); break;
            case 1: store.SavePaired(player, Main, Backup, check, check, () => { }); break;
            case 2: store.PrepareBackgroundSave(player, Main, check)(); break;
            case 3: store.Reset(player, Main, check, Backup); break;
            default: store.Save(player, Main, check); break;
        }
    }

    static void Fill(GameData player, long revision)
    {
        player.SaveRevision = revision;
        player.UserName = $"Player {revision}";
        player.Player.SlotVirtuals = Enumerable.Range(0, 20).ToDictionary(key => key, key => new LevelValuesVirtual { LevelEndMinReward = revision });
    }

    /// <summary>Throws if the record mixes two revisions.</summary>
    static void RequireConsistent(GameData player)
    {
        if (player.UserName != $"Player {player.SaveRevision}" || player.Player.SlotVirtuals.Values.Any(level => level.LevelEndMinReward != player.SaveRevision))
            throw new InvalidDataException("The save is a mixture.");
    }
}
