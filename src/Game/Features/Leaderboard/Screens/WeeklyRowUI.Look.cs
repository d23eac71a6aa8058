/*
 * Lays out one board row and repaints its parts as the row is reused for other entries. BuildLook
 * creates the fixed controls, while the chest with its icon and amount is added by ShowReward the
 * first time a prize appears. Set drives the rest: it calls ShowColors when the local flag
 * changes, then stores the entry and rewards before ShowRank and ShowReward, because ShowReward
 * reads the rewards field.
 */
using System.Globalization;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

partial class WeeklyRowUI
{
    public const float Height = 118;

    /// <summary>The distance between two rows of a list.</summary>
    public const float Step = 130;

    const float Width = 968;
    const float LocalOverhang = 16;
    const float Middle = Height / 2;
    const float NameLeft = 244;
    const float NameWidth = 270;
    const int Medals = 3;

    Group group;
    Picture background;
    Picture medal;
    Picture scorePlate;
    Label rankText;
    Label subtitleText;
    Label scoreTitleText;
    Label scoreText;
    ProfileAvatarViewer avatar;
    UserIdentifyViewer nameView;

    // Built for the few rows that have a prize.
    Picture? chest;
    /// <summary>
    /// Assigned in AddChest together with the amount label, so both are null until the row first
    /// has a prize.
    /// </summary>
    Picture rewardIcon;
    Label rewardText;

    public float Alpha { set => group.Alpha = value; }

    /// <summary>The row's position is its centre, measured from the parent's upper left corner.</summary>
    public static WeeklyRowUI Add(SceneObject parent) => parent.AddChild("Row").At(0, 0, Width, Height).CentredAt(Screen.Width / 2, Middle).Add<WeeklyRowUI>();

    protected override void BuildLook()
    {
        group = Object.Add<Group>();
        background = Kit.Picture(this, new RowArt(Width, Height));
        medal = Kit.Picture(this, new MedalArt(1, 72)).CentredAt(58, Middle - 2);
        rankText = Kit.Number(this, size: 50).At(58, Middle, 104);
        avatar = ProfileAvatarViewer.Add(this, 90).CentredAt(170, Middle - 1);
        nameView = UserIdentifyViewer.Add(this, NameWidth, 40).CentredAt(NameLeft + NameWidth / 2, Middle - 19);
        subtitleText = Kit.Caption(this, size: 28).Aligned(TextAlign.Left).At(NameLeft, Middle + 27, NameWidth);
        subtitleText.Wraps = false;
        scorePlate = Kit.Picture(this, new ScorePlateArt(IsLocal: false)).At(806, 13);
        scoreTitleText = Kit.Number(this, size: 26).At(879, 36, 132);
        scoreText = Kit.Number(this, size: 44).At(879, 74, 124);
    }

    /// <summary>
    /// Outline and depth grow with the font size: size 44 gets an outline of 3.96 and a depth of
    /// 3.08.
    /// </summary>
    static TextStyle Outlined(float size, string outline) =>
        new("display", size, SKColors.White) { Outline = SKColor.Parse(outline), OutlineWidth = 0.09f * size, Depth = 0.07f * size };

    /// <summary>
    /// A new row has no entry, which Set counts as a change of the local flag, so rivals are
    /// painted on first use too.
    /// </summary>
    void ShowColors(bool isLocal)
    {
        // The local row's background grows by 16 on both sides, from 968 to 1000, and starts at
        // -16 so that it stays centred on the row.
        var overhang = isLocal ? LocalOverhang : 0;
        background.Art = new RowArt(Width + 2 * overhang, Height, isLocal);
        background.At(-overhang, 0, Width + 2 * overhang, Height);
        scorePlate.Art = new ScorePlateArt(isLocal);
        rankText.Style = isLocal ? Outlined(54, "#A85A12") : new("display", 50, Palette.SoftInk);
        subtitleText.Style = subtitleText.Style with { Color = isLocal ? Palette.OnMaple : Palette.SoftInk };
        scoreTitleText.Style = new("display", 26, SKColor.Parse(isLocal ? "#FFF6D8" : "#E4D6FF"));
        scoreText.Style = Outlined(44, isLocal ? "#9A4A0C" : "#3F2680");
    }

    void ShowRank(int rank, string? text)
    {
        // An override such as "100+" suppresses the medal even for ranks 1 to 3. Otherwise the
        // medal replaces the number, and clearing the art removes a medal left by an earlier
        // entry.
        var hasMedal = text is null && rank is >= 1 and <= Medals;
        medal.Art = hasMedal ? new MedalArt(rank, 72) : null;
        rankText.Text = hasMedal ? "" : text ?? rank.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The first reward stands beside the chest; a tap on the chest lists them all.</summary>
    void ShowReward(int rank)
    {
        // Hides a chest left from an earlier entry when this one has no prize, and shows it again
        // when one returns.
        chest?.Object.SetActive(rewards.Count > 0);
        if (rewards is not [var first, ..])
            return;

        chest ??= AddChest();
        chest.Art = new ChestArt(96, rank switch { 1 => ChestTier.Gold, 2 => ChestTier.Silver, _ => ChestTier.Wood });
        rewardIcon.Art = first.Icon.At(44, Palette.Cream);
        rewardText.Text = first.AmountText;
    }

    Picture AddChest()
    {
        var picture = Kit.Picture(this, new ChestArt(96, ChestTier.Wood)).CentredAt(570, Middle - 3);
        picture.CatchesTouches = true;
        // The handler reads the rewards field at the tap, so a reused chest lists the current
        // entry's prizes without being wired again.
        picture.Object.Add<Button>().Clicked = OnChestClicked;
        rewardIcon = Kit.Picture(picture, new IconArt(Icon.Coin, 44)).CentredAt(126, 51);
        rewardText = Kit.Number(picture, size: 40).Aligned(TextAlign.Left).At(152, 51, 126);
        rewardText.Style = new("display", 40, SKColor.Parse("#A3560C"));
        return picture;
    }
}
