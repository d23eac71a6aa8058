/*
 * Builds a sample race popup from fixed data: a time chip, a podium with the three prizes, a
 * ranking of the racers and a button.
 */
using SkiaSharp;

namespace Gallery;

partial class Pages
{
    const int Goal = 30;

    /// <summary>
    /// Must stay sorted by Merged, highest first, because Race takes each rank from the position in
    /// this list.
    /// </summary>
    static readonly (Icon Animal, string Name, int Merged, SKColor Color)[] racers =
    [
        (Icon.Panda, "Mila", 26, Palette.Teal), (Icon.Fox, "You", 23, Palette.Orange), (Icon.Tiger, "Tomek", 21, Palette.Red),
        (Icon.Frog, "Aiko", 17, Palette.Green), (Icon.Rabbit, "Ben", 12, Palette.Pink), (Icon.Koala, "Zoe", 7, Palette.Purple),
    ];

    public static void Race(SceneObject stage)
    {
        var popup = Kit.Popup(stage, "SKY RACE", Palette.Blue, width: 1000);
        Kit.TimeChip(popup.Content, "1d 06:24");
        Kit.Sentence(popup.Content, "First to merge 30 slots wins the race!", 37);

        var podium = Kit.Row(popup.Content, 16);
        // Added in the order 2, 1, 3, so that the winner's step stands between the others in the
        // row.
        AddStep(podium, 2, ChestTier.Silver, "1,000");
        AddStep(podium, 1, ChestTier.Gold, "2,500");
        AddStep(podium, 3, ChestTier.Wood, "500");

        var rows = Kit.Column(popup.Content, 12);
        foreach (var (index, (animal, name, merged, color)) in racers.Index())
        {
            // The name also decides which row is marked as the player's own.
            var row = Kit.RankRow(rows, index + 1, name, $"{merged}/{Goal}", isMine: name == "You");
            row.Avatar.Art = new AvatarArt(animal, 88, color);
            (row.Bar.Color, row.Bar.Share) = (color, (float)merged / Goal);
        }

        Kit.Button(popup.Content, "PLAY", textSize: 74);
    }

    static void AddStep(SceneObject podium, int rank, ChestTier tier, string coins)
    {
        // Height of the step and size of the chest; second and third place differ only in the
        // chest.
        var (height, chest) = rank switch { 1 => (118, 172), 2 => (94, 146), _ => (94, 132) };
        var place = podium.AddChild($"Step {rank}");
        place.Transform.Size = new(262, 262);
        var step = Kit.Picture(place, new PodiumArt(262, height, rank)).At(0, 262 - height);
        // The chest's centre lies 0.3 of its size above the step's upper edge. For rank 1 that
        // edge is at 262 - 118 = 144, and the centre at 144 - 51.6 = 92.4.
        Kit.Chest(place, tier, chest).CentredAt(131, 262 - height - 0.3f * chest);
        var prize = Kit.Row(step, 6);
        Kit.Medal(prize, rank, 60);
        Kit.Picture(prize, new IconArt(Icon.Coin, 44));
        Kit.Number(prize, coins, 38, on: Palette.Ink);
    }
}
