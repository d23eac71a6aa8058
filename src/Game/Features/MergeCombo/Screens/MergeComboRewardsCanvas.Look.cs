using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class MergeComboRewardsCanvas
{
    const float Margin = 24;
    const float BoardTop = 606;
    const float BoardHeight = 292;
    const float SheetTop = 880;
    const float TabsTop = 916;
    const float TabsWidth = 860;
    const float RewardLength = 124;
    const float PillarX = 830;
    const float PillarFoot = 674;

    MergeComboProgressBar progress;
    MergeComboMultiplierTrack track;
    Picture nextReward;
    SceneObject lists;
    TabBar? tabs;
    StandingsList? standings;
    MergeComboRewardsPanel? milestones;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, ComboColors.Night);
        Kit.Picture(Object, new StormArt(400, 400, 610, IsHeader: true)).At(0, 0).CatchesTouches = true;
        AddScene();
        Kit.Ribbon(Object, Texts.Get("ComboRush_Title"), ComboColors.Amber, width: 590).At(245, Margin).Title.Case = LetterCase.Upper;
        Countdown.On(
            Kit.TimeChip(Object, color: ComboColors.Night, height: 54).CentredAt(Screen.Width / 2, 186), static () => MergeComboTimeController.TimeLeft, "ComboRush_TimeOver");
        Kit.IconButton(Object, Glyph.Info, Palette.Blue, side: 88).At(Margin, 36).Clicked = OnInfoButtonClicked;
        Kit.CloseButton(Object).At(968, 36).Clicked = OnClickCloseButton;

        popUpBackground = Object.AddChild("Body");
        popUpBackground.Transform.Fill();
        Kit.Picture(popUpBackground, SheetArt.OfAnySize).At(Margin, SheetTop, Screen.Width - 2 * Margin, 1140);
        lists = popUpBackground.AddChild("Lists");
        lists.Transform.Fill();
        AddBoard();
        AddLists();
    }

    /// <summary>The tabs take room from the lists.</summary>
    void AddLists()
    {
        foreach (var old in lists.Children.ToList())
            old.Destroy();

        var top = SheetTop;
        tabs = null;
        if (HasTabs)
        {
            tabs = Kit.Tabs(lists, [Texts.Get("ComboRush_CupsTab"), Texts.Get("ComboRush_RaceTab")], TabsWidth).At((Screen.Width - TabsWidth) / 2, TabsTop);
            tabs.Changed = tab => SelectTab(tab);
            top = TabsTop + TabsArt.Height - 4;
        }

        standings = HasRace ? StandingsList.Add(lists, ComboStandings.Style, top, Screen.Height) : null;
        milestones = HasTabs || !HasRace ? MergeComboRewardsPanel.Add(lists, top, Screen.Height) : null;
    }

    void AddScene()
    {
        var pillar = new ComboPillarArt(104, 34, "2 18 5 18 2 18");
        var top = PillarFoot - pillar.Size.Height + pillar.FaceY;
        Kit.Picture(Object, pillar).CentredAt(PillarX, PillarFoot - pillar.Size.Height / 2);
        Kit.Glow(Object, 190, SKColor.Parse("#FFF3A0").Fade(0.9f), 0.1f).CentredAt(PillarX, top - 96);
        var cup = Kit.Picture(Object, new ComboCupArt(190)).CentredAt(PillarX, top - 84);
        var arc = Kit.Picture(Object, new ElectricArcArt(190, 60, 4, IsMirrored: false)).CentredAt(700, top - 120);
        arc.FadeTo(0.25f, 0.5f).Forever(toAndFro: true);
        cup.Breathe();
        Kit.Picture(Object, new ThunderCloudArt(480, Throws: true)).CentredAt(384, 400).Breathe(1.04f);
    }

    void AddBoard()
    {
        var board = Kit.Picture(popUpBackground, new EventBoardArt(Screen.Width - 2 * Margin, BoardHeight, ComboColors.BoardTop, ComboColors.BoardFoot)).At(Margin, BoardTop);
        Kit.Sentence(board, Texts.Get("ComboRush_CollectLightningsDescription"), 37, SKColors.White).At(56, 18, 806, 62);
        progress = MergeComboProgressBar.Add(board, 836, 66).At(84, 86);
        Kit.Picture(board, new BoltArt(104, 8)).CentredAt(70, 122);
        nextReward = Kit.Picture(board, new ComboCupArt(RewardLength, 6)).CentredAt(944, 106);
        track = board.Object.AddChild("Multiplier").Add<MergeComboMultiplierTrack>().At(36, 178);
        track.HasBolt = false;
    }
}
