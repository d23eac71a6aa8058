/*
 * Lays out the profile popup: the level chip, a drawer of statistic tiles and the edit button.
 * BuildLook only creates the value labels and keeps them in levelText and stats, and OnOpened
 * writes the numbers into them. Pairing a label with its data in stats lets OnOpened fill the
 * tiles without knowing their layout.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class UserProfilePopup
{
    const int StatColumns = 3;
    const float StatWidth = 286;
    const float StatHeight = 280;
    const float StatGap = 14;

    /// <summary>
    /// Indexed by a statistic's place in UserProfileStatData.All, so a seventh statistic needs a
    /// seventh colour or AddStat throws.
    /// </summary>
    static readonly SKColor[] statColors = [TileArt.Rose, TileArt.Gold, TileArt.Sky, TileArt.Lilac, TileArt.Sky, TileArt.Rose];

    readonly List<(UserProfileStatData Data, Label Value)> stats = [];
    Label levelText;

    protected override void BuildLook()
    {
        const float Centre = ProfileStage.PopupWidth / 2;
        var page = ProfileStage.Add(AddSheet(Texts.Get("UserProfile_Title"), Palette.Purple, ProfileStage.PopupWidth, 1540)).Object.Parent!;
        Config.DeactivatesWhenHidden = true;

        var level = Kit.Chip(page, width: 380, height: 80).CentredAt(Centre + 14, 658);
        Kit.Picture(level, new IconArt(Icon.ShiningStar, 108)).CentredAt(6, 36);
        levelText = Kit.Number(level, size: 52).At(210, 40, 290);

        var drawer = Kit.Picture(page, new ProfileDrawerArt(924, 616)).At(38, 724);
        foreach (var (index, data) in UserProfileStatData.All.Index())
            stats.Add((data, AddStat(drawer, index, data)));

        Kit.Button(page, Icon.Pencil, Texts.Get("UserProfile_Edit"), width: 460, height: 132, textSize: 68).CentredAt(Centre, 1428).Clicked = OnClickEditButton;
    }

    static Label AddStat(SceneObject drawer, int index, UserProfileStatData data)
    {
        // Index 4 gives row 1, column 1, and so a tile at 19 + 300 = 319 and 16 + 298 = 314. Three
        // columns leave 19 free on both sides of the 924 wide drawer.
        var (row, column) = Math.DivRem(index, StatColumns);
        var tile = Kit.Picture(drawer, new TileArt(StatWidth, StatHeight, statColors[index]))
            .At(19 + column * (StatWidth + StatGap), 16 + row * (StatHeight + StatGap + 4));
        Kit.Picture(tile, new IconArt(data.StatSprite, 116)).CentredAt(StatWidth / 2, 76);
        if (data.StatName == UserProfileStatData.MaxWinStreakName)
            Kit.Heading(tile, Texts.Get("WinStreak_Title"), 34, Palette.Red).At(StatWidth / 2, 108, StatWidth - 40);

        Kit.Sentence(tile, Texts.Get(data.StatName), 30).At(12, 198, StatWidth - 24, 74);
        return Kit.Number(tile, size: 62, on: Palette.Ink).At(StatWidth / 2, 168, StatWidth - 30);
    }
}
