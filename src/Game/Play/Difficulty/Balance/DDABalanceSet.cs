using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Everything authored for one version of the difficulty engine.</summary>
public sealed class DDABalanceSet
{
    const string DefaultFile = "difficulty/balance";

    public DDA_PreFilter PreFilterSettings = new();
    public DDAChapterDifficultyWeights ChapterWeights = new();
    public DDAScoreWeights ScoreWeights = new();

    /// <summary>The general deal rules; a difficulty without an entry is not supported.</summary>
    public List<DDAMacroParams> MacroSettings = [];

    public List<DDA_Drop> LuckyDropSettings = [];
    public List<DDA_Drop> DiffDropSettings = [];
    public DDA_Chapters Chapters = new();

    /// <summary>Builds the chapters when the file doesn't list them.</summary>
    public DDAChapterPlan Plan = new();

    /// <summary>Reads the version's own file if there is one, else the default set.</summary>
    public static DDABalanceSet Load(int version)
    {
        var own = $"{DefaultFile}-{(version is >= 2 and <= 9 ? version : 1)}";
        var hasOwn = File.Exists(Path.Combine(AssetFiles.Find("data"), own + ".json"));
        var set = (hasOwn ? DataFolder.Assets.TryRead<DDABalanceSet>(own, FindErrors) : null) ?? DataFolder.Assets.Read<DDABalanceSet>(DefaultFile, FindErrors);
        if (set.Chapters.Chapters.Count == 0)
            set.Chapters.Chapters = set.Plan.BuildChapters();
        return set;
    }

    public static IEnumerable<string> FindErrors(DDABalanceSet set)
    {
        if (set.MacroSettings.Count == 0)
            yield return "MacroSettings: it is empty";
        if (set.Chapters.Chapters.Count == 0 && (set.Plan.ChapterSizes.Count == 0 || set.Plan.ChapterSizes.Min() < 1))
            yield return "Plan.ChapterSizes: there must be chapters, each with at least one level";
        foreach (var error in BalanceConverter.FindErrors(set.Chapters.Chapters))
            yield return error;
    }
}

public sealed class DDA_PreFilter
{
    /// <summary>The hours away after which a returning player gets an easier level.</summary>
    public int SmoothStart;
}

/// <summary>Which chapters are judged, and how much each counts.</summary>
public sealed class DDAChapterDifficultyWeights
{
    /// <summary>The completed chapter first, then the ones before it.</summary>
    public List<float> ChapterDifficultyWeights = [];

    public int FirstDifficultyEvaluationCompletedChapter = 2;
    public bool EnableChapterPassedWithoutFail = true;
    public bool EnableFailsafeEvaluation = true;

    public bool IsWeightedOnly() => !EnableChapterPassedWithoutFail && !EnableFailsafeEvaluation;
}

/// <summary>What each fail and each help adds to a chapter's score, and the most that one level may add.</summary>
public sealed class DDAScoreWeights
{
    public int AttemptWeight = 10;
    public int ShuffleWeight = 10;
    public int PlayOnWeight = 12;
    public int RentWeight = 8;
    public int HammerWeight = 4;
    public int FreeMoveWeight = 2;
    public bool EnableLevelScoreCaps;
    public int NormalLevelMaxScore;
    public int HardLevelMaxScore;
    public int VeryHardLevelMaxScore;
    public int MicroHardenedLevelMaxScore;
}
