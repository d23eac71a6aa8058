/*
 * Runs convert, import and export on the balance of the running game. Convert and Import change
 * that balance in place and hand their records to Write, which stops at the first error in the
 * balance before it touches a file; Export only reads the balance. A game must exist before a
 * command is called, since DDAResolver and BalancesController are reached through their instances.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;

namespace DifficultyTool;

/// <summary>The tool's commands. Each writes only after its whole input has been accepted.</summary>
static class Commands
{
    public const string BalanceFile = "difficulty/balance";

    static DDABalanceSet Balance => DDAResolver.Instance!.Balance;

    public static void Convert(string folder, string? optionsFile)
    {
        var converter = optionsFile is null ? new() : Json.ReadAuthored<BalanceConverter>(File.ReadAllText(optionsFile));
        var chapters = Balance.Chapters.Chapters = converter.BuildChapters();
        converter.ApplyVudoOfferToCheckpointMacroAssets(Balance.MacroSettings);
        // The summary is printed before Write checks the balance, and a WARNING status doesn't
        // stop the files from being written.
        Console.WriteLine(ConversionSummary.Of(converter, chapters, BalancesController.Instance.levelUpActivationSCO));
        Write(folder, new() { [BalanceFile] = Balance });
    }

    public static void Import(string folder, string file)
    {
        var document = new AuthoringNode(Json.ReadDocument(File.ReadAllText(file)), "");
        Write(folder, DDAValuesIntegration.SetupNewValues(document, Balance));
        Console.WriteLine($"JSON parsed successfully! Templates: {document.List("templates", static _ => 0).Count}, Chapters: {Balance.Chapters.Chapters.Count}");
    }

    public static void Export(string file) => File.WriteAllText(file, JsonExporter.GenerateCompleteJson(Balance));

    static void Write(string folder, Dictionary<string, object> files)
    {
        if (DDABalanceSet.FindErrors(Balance).FirstOrDefault() is { } error)
            throw new InvalidDataException(error);

        foreach (var (name, record) in files)
        {
            // Data files leave out what is absent.
            var document = JObject.Parse(Json.Write(record));
            // ToList is needed because members can't be removed while the tree is being walked.
            // Nulls inside arrays stay.
            document.Descendants().OfType<JProperty>().Where(static member => member.Value.Type == JTokenType.Null).ToList().ForEach(static member => member.Remove());
            var path = Path.Combine(folder, name + ".json");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, document + "\n");
        }
    }
}
