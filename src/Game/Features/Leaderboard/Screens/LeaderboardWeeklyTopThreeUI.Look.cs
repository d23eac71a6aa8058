/*
 * Builds the podium: a stage, three coin stacks and, as children of each stack, a portrait, a name
 * band and a prize plate. As children they follow the stack when it is scaled. AddSlot collects
 * the parts that change in a TopThreeSlot, through which the rest of the class fills and animates
 * them.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

partial class LeaderboardWeeklyTopThreeUI
{
    /// <summary>
    /// In order of rank, so the stack of rank r is at r - 1.
    /// </summary>
    public static readonly PodiumStackArt[] Stacks = [new(1, 158, 8, Palette.Gold), new(2, 136, 6, Palette.Silver), new(3, 136, 5, Palette.Copper)];

    readonly List<TopThreeSlot> slots = [];

    protected override void BuildLook()
    {
        Kit.Picture(this, new ArenaStageArt()).At(ArenaStageArt.Place.Left, ArenaStageArt.Place.Top);
        AddSlot(Stacks[1], 216, 854);
        AddSlot(Stacks[2], 864, 854);
        // The winner is added last and so stands in front. The slots are thus in the order 2, 3,
        // 1, and must be told apart by Rank, not by position.
        AddSlot(Stacks[0], 540, 864);
        foreach (var (x, y, radius) in ((float, float, float)[])[(404, 396, 22), (704, 540, 18), (664, 376, 14), (100, 560, 14), (984, 600, 16)])
            Kit.Picture(this, new SparkArt(radius)).CentredAt(x, y);
    }

    static Picture AddPlate(SceneObject parent, float width, float height, SKColor rim, SKColor face)
    {
        // The outer chip is 8 larger each way than the face on it, and what it leaves uncovered is
        // the rim.
        var plate = Kit.Chip(parent, rim, width + 8, height + 8);
        Kit.Chip(plate, face, width, height);
        return plate;
    }

    void AddSlot(PodiumStackArt art, float x, float foot)
    {
        var isFirst = art.Rank == 1;
        var stack = Kit.Picture(this, art).Object;
        // With the pivot at the foot, scaling the height makes the stack grow upwards from the
        // stage.
        stack.Transform.Pivot = new Vector2(0.5f, 0);
        stack.At(x - art.Radius, foot - art.Size.Height);

        var length = isFirst ? 204 : 168;
        // The portrait overlaps the top of the stack by 6: the winner's, 204 high, has its centre
        // at 6 - 102 = -96.
        var portrait = stack.AddChild("Portrait").CentredAt(art.Radius, 6 - length / 2);
        var group = portrait.Add<Group>();
        Kit.Glow(portrait, length, Palette.Glow.Fade(isFirst ? 0.9f : 0.45f), edge: 0);
        // Takes the same place as the avatar; RefreshTopThree shows one or the other.
        var vacancy = Kit.Picture(portrait, new IconArt(isFirst ? Icon.Trophy : Icon.WhiteQuestion, 0.9f * length));
        var avatar = ProfileAvatarViewer.Add(portrait, length);

        var band = AddPlate(stack, 216, 54, art.Metal.Dark(0.45f), Palette.LightCream).CentredAt(art.Radius, 29);
        // The name has to stay directly under the band, as RefreshTopThree hides the band through
        // the name's parent.
        var name = UserIdentifyViewer.Add(band, 192, 36, TextAlign.Centre);

        var prize = AddPlate(stack, isFirst ? 220 : 184, 62, art.Metal, SKColor.Parse("#4A2C8E")).CentredAt(art.Radius, art.Size.Height + 19);
        var width = prize.Object.Transform.Width;
        Kit.Picture(prize, new IconArt(Icon.Coin, 58)).CentredAt(38, 34);
        var prizeText = Kit.Number(prize, size: isFirst ? 48 : 42, on: ArenaArt.Night).At(width / 2 + 26, 34, width - 90);
        slots.Add(new TopThreeSlot(art.Rank, stack, group, vacancy, avatar, name, prize, prizeText));
    }

    sealed record TopThreeSlot(
        int Rank, SceneObject Stack, Group Portrait, SceneObject Vacancy, ProfileAvatarViewer Avatar, UserIdentifyViewer Name, SceneObject Prize, Label PrizeText);
}
