/*
 * Checks the season data against what relies on it: the calendar, the profile badges, the texts
 * and the card ids in saved albums. Most tests walk through CollectionSeasons.All inside a running
 * game. The last one spoils a copy of a season file in the game's folder and expects a named error
 * and the built-in season in its place.
 */
using System.Security.Cryptography;
using System.Text;
using LiveOpCalendar;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

public sealed class SeasonDataTests
{
    [Fact]
    public void Every_season_is_whole_and_named()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Monday 12:00"));
        var seasons = CollectionSeasons.All.ToList();

        // Four seasons of 15 sets with 8 cards make 480. Counting distinct ids means that an id
        // shared between seasons fails too.
        Assert.Equal(4 * 15 * 8, seasons.SelectMany(season => season.AllCards).DistinctBy(card => card.id).Count());
        foreach (var season in seasons)
        {
            var name = season.BaseSeasonName;
            Assert.Equal(6, season.AllCards.DistinctBy(card => card.StarValue).Count());
            Assert.All(season.AllCards, card => Assert.NotNull(card.GetLocalizedCardName(name).Key));
            Assert.All(season.allSets, set => Assert.NotNull(set.GetLocalizedSetName(name).Key));
            Assert.NotNull(season.GetLocalizedSeasonName().Key);
            Assert.All([0, 1], loop => Assert.NotNull(UserProfileAssetHolder.Current.Find(season.GetBadgeID(loop))));
        }
    }

    [Fact]
    public void Every_calendar_variant_has_its_season()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "2026-05-15T12:00"));
        var seasonIds = new List<int?>();

        // The clock moves one month per pass, and months without a cycle are skipped. A variant
        // without a season adds null, which the comparison below then rejects.
        for (var month = 0; month < 14; month++, level.Host.Utc = level.Host.Utc.AddMonths(1))
        {
            if (Cycle.Current(LiveOpKey.Collection) is { } cycle)
                seasonIds.Add(CollectionSeasons.ForVariant(cycle.Variant)?.seasonID);
        }

        // Distinct keeps the order of first appearance, so this checks the sequence as well. The
        // last entry being 1 again shows that the seasons start over.
        Assert.Equal([1, 2, 3, 4], seasonIds.Distinct());
        Assert.Equal(1, seasonIds[^1]);
    }

    /// <summary>Saved albums hold card ids, so an id must keep meaning the same card. New seasons are left out of the fingerprint.</summary>
    [Fact]
    public void The_profile_shows_the_badge_that_the_album_promises()
    {
        foreach (var season in CollectionSeasons.All)
        {
            // Index 0 is the first time through a season and 1 its repeat, which has a badge of
            // its own.
            foreach (var loopIndex in (int[])[0, 1])
            {
                var onProfile = UserProfileAssetHolder.Load().Find(season.GetBadgeID(loopIndex))?.sprite?.At(100);
                Assert.Equal(new SeasonBadgeArt(100, season.look.emblem, season.look.scenery, IsLoop: loopIndex > 0), onProfile);
            }
        }
    }

    [Fact]
    public void Shipped_cards_keep_their_ids()
    {
        using var game = Stage.Play();

        var cards = CollectionSeasons.All.Take(4).SelectMany(season => season.AllCards).Select(card => $"{card.id} {card.name} {card.StarValue}");

        // Any change to an id, name, star value or the order of these cards changes the hash. A
        // season added after the fourth does not, because of Take(4).
        Assert.Equal("CD033AEB1A78AC94", Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', cards))))[..16]);
    }

    /// <summary>
    /// Each row gives a piece of the file, its faulty replacement and a part of the expected
    /// message.
    /// </summary>
    [Theory]
    [InlineData("\"starCount\": 1", "\"starCount\": 6", "card 'Barrier' needs a name and a starCount")]
    [InlineData("\"starCount\": 4", "\"starCount\": 4, \"isGold\": true", "Only 5-star cards can be Gold!")]
    [InlineData("\"artwork\": \"rocket\"", "\"artwork\": \"nothing\"", "card 'Rocket' has no picture 'nothing'")]
    [InlineData("\"artwork\": \"rocket\"", "\"artwork\": \"fire\"", "artwork 'fire' is on 2 cards")]
    [InlineData("\"setID\": 402", "\"setID\": 401", "'Control Room': setID is 401")]
    [InlineData("\"seasonID\": 4", "\"seasonID\": 1", "seasonID 1 must be")]
    [InlineData("\"land\": \"Desert\"", "\"land\": \"Swamp\"", "Swamp")]
    [InlineData("\"cards\": [", "\"cards\": [null,", "is null")]
    public void A_mistake_in_a_season_file_is_named_and_the_built_in_copy_serves(string right, string wrong, string message)
    {
        using var game = Stage.Play();
        using var errors = new LoggedErrors();
        var folder = Directory.CreateDirectory(Path.Combine(game.Host.Folder, "collection", "seasons")).FullName;
        var text = File.ReadAllText(AssetFiles.Find("data/collection/seasons/space.json"));
        // Replaces each occurrence. If the piece is no longer in the file, nothing is spoiled and
        // the test fails for want of an error.
        File.WriteAllText(Path.Combine(folder, "space.json"), text.Replace(right, wrong, StringComparison.Ordinal));

        // Id 1 counts as taken, which the row with seasonID 1 needs for its clash.
        var season = CollectionSeasons.Read(new DataFolder(game.Host.Folder), "space", takenIds: [1])!;

        Assert.Contains(errors, error => error.Contains("space.json", StringComparison.Ordinal) && error.Contains(message, StringComparison.Ordinal));
        // Proves that the built-in copy was read: 120 cards, the first being card 01 of set 401.
        Assert.Equal((120, 40101), (season.AllCards.Count(), season.AllCards.First().id));
    }
}
