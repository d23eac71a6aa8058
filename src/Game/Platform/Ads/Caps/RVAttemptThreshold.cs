using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>
/// Parses the attempt from which something is offered, by level: "0:3/30:4" means from the third attempt, and from level 30 on from the
/// fourth. The error codes are sent to analytics unchanged.
/// </summary>
public static class RVAttemptThreshold
{
    /// <summary>May a rewarded ad for this booster be offered now? A malformed threshold never blocks it.</summary>
    public static bool CanShowBoosterRV(BoosterTypes booster)
    {
        var setup = AdsSetupRemote.LiveOrDefault;
        var (isEnabled, thresholds) = booster == BoosterTypes.RENT
            ? (setup.RentAfterFailEnabled, setup.RentAfterFailCount)
            : (setup.AllBoostersAfterFailEnabled && BoosterInfo.Find(booster) is not null, setup.AllBoostersAfterFailCount);
        return !isEnabled || !TryResolveRequiredAttempt(thresholds, GetCurrentLevel(), out var required, out _, out _) || GetCurrentAttempt() >= required;
    }

    public static int GetCurrentLevel() => Math.Max(0, GetSetPlayerDataValues.GetCheckPointRealStage());

    public static int GetCurrentAttempt() => Math.Max(0, GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up));

    /// <param name="matched">The entry that applies to the level.</param>
    public static bool TryResolveRequiredAttempt(string? thresholds, int currentLevel, out int requiredAttempt, out string matched, out string error)
    {
        (requiredAttempt, matched, error) = (-1, "", "");
        if (string.IsNullOrEmpty(thresholds))
        {
            error = "count_bos";
            return false;
        }

        var previous = -1;
        foreach (var (index, entry) in thresholds.Split('/').Index())
        {
            if (!TryParseThresholdEntry(entry, index, previous, out var level, out var attempt, out error))
            {
                (requiredAttempt, matched) = (-1, "");
                return false;
            }

            if (level <= currentLevel)
                (requiredAttempt, matched) = (attempt, $"{level}:{attempt}");

            previous = level;
        }

        if (matched == "")
            error = "level_eslesmesi_yok";

        return matched != "";
    }

    static bool TryParseThresholdEntry(string entry, int index, int previous, out int level, out int attempt, out string error)
    {
        (level, attempt) = (0, 0);
        var parts = entry.Split(':');
        error = string.IsNullOrWhiteSpace(entry) ? $"entry_bos_index_{index}"
            : parts.Length != 2 ? $"format_gecersiz_index_{index}"
            : !int.TryParse(parts[0], CultureInfo.InvariantCulture, out level) ? $"level_parse_gecersiz_index_{index}"
            : !int.TryParse(parts[1], CultureInfo.InvariantCulture, out attempt) ? $"attempt_parse_gecersiz_index_{index}"
            : attempt < 0 ? $"attempt_negatif_index_{index}"
            : index == 0 && level != 0 ? "ilk_level_sifir_degIl"
            : level <= previous ? $"level_sirasi_gecersiz_index_{index}"
            : "";
        return error == "";
    }
}
