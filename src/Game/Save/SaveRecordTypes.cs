using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The records that save files may hold: these and whatever their fields reach. Nothing else is ever created from a file.</summary>
public static class SaveRecordTypes
{
    public static readonly RecordFormat Format =
        new(typeof(GameData), typeof(ChallengeGameData), typeof(MigrationSourceSnapshot), typeof(MigrationSourceInputs));
}
