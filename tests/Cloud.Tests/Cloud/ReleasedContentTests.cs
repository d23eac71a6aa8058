using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

public sealed class ReleasedContentTests
{
    const string FileName = "released-content.json";

    /// <summary>
    /// Older cloud saves are refused if a release drops or changes what they refer to. For a release, run this test with
    /// UPDATE_RELEASED_CONTENT=1 to write the new content into the file.
    /// </summary>
    [Fact]
    public void Nothing_released_was_dropped_or_changed()
    {
        var content = JObject.Parse(Json.Write(ReleasedContent.Read()));
        var file = Path.Combine(FolderOfThisFile(), FileName);
        if (Environment.GetEnvironmentVariable("UPDATE_RELEASED_CONTENT") == "1")
            File.WriteAllText(file, Write(content));

        var released = JObject.Parse(File.ReadAllText(file));
        foreach (var (table, id) in new[] { ("Profile", "Id"), ("Collection", "SetId"), ("Challenge", "Id") })
        {
            var present = content[table]!.ToDictionary(entry => entry[id]!.ToString());
            Assert.NotEmpty(released[table]!);
            Assert.All(released[table]!, entry => Assert.True(
                present.TryGetValue(entry[id]!.ToString(), out var same) && JToken.DeepEquals(entry, same), $"{table} '{entry[id]}' was dropped or changed."));
        }
    }

    /// <summary>An entry per line, so that a change is easy to see.</summary>
    static string Write(JObject content) => $$"""
        {
          "Build": "{{content["Build"]}}",
          "Profile": [{{Lines(content["Profile"]!)}}],
          "Collection": [{{Lines(content["Collection"]!)}}],
          "Challenge": [{{Lines(content["Challenge"]!)}}]
        }

        """;

    static string Lines(JToken entries) => "\n    " + string.Join(",\n    ", entries.Select(static entry => entry.ToString(Newtonsoft.Json.Formatting.None))) + "\n  ";

    static string FolderOfThisFile([CallerFilePath] string path = "") => Path.GetDirectoryName(path)!;
}
