using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class MergeComboRaceCompleteCanvas
{
    const float Margin = 24;
    const float SheetTop = 866;
    const float ListBottom = 1660;
    const float ChestX = 712;
    const float PillarFoot = 860;
    const float PanelHeight = 124;
    const float PrizeStep = 124;

    ComboTitle title;
    Picture cloud;
    Picture chest;
    Picture cup;
    RankMedal medal;
    Picture panel;
    SceneObject prizes;
    Label consolation;
    StandingsList standings;
    CandyButton button;
    Particles confetti;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, ComboColors.Night);
        Kit.Picture(Object, new StormArt(540, 560, 820)).At(0, 0).CatchesTouches = true;
        confetti = Kit.Confetti(Object, 4);
        cloud = Kit.Picture(Object, new ThunderCloudArt(410)).CentredAt(230, 530);
        cloud.Breathe(1.04f);
        AddPrize();
        title = ComboTitle.Add(Object, 146, arch: 34).CentredAt(540, 160);

        popUpBackground = Object.AddChild("Body");
        popUpBackground.Transform.Fill();
        Kit.Picture(popUpBackground, SheetArt.OfAnySize).At(Margin, SheetTop, Screen.Width - 2 * Margin, 1026);
        standings = StandingsList.Add(popUpBackground, ComboStandings.Style, SheetTop + 62, ListBottom);
        panel = Kit.Picture(popUpBackground, new PanelArt(720, PanelHeight));
        prizes = panel.Object.AddChild("Prizes");
        prizes.Transform.Fill();
        consolation = Kit.Sentence(panel, Texts.Get("ComboRush_NoPrize"), 42).At(30, 16, 660, PanelHeight - 32);
        button = Kit.Button(popUpBackground, default(Phrase), width: 560, height: 150, textSize: 84).CentredAt(540, 1770);
        button.Clicked = ContinueButtonClicked;
    }

    void AddPrize()
    {
        var pillar = new ComboPillarArt(176, 40, "18 2 18");
        var top = PillarFoot - pillar.Size.Height + pillar.FaceY;
        Kit.Glow(Object, 330, Palette.Glow.Fade(0.9f), 0.2f).CentredAt(ChestX, 560);
        Kit.Picture(Object, pillar).CentredAt(ChestX, PillarFoot - pillar.Size.Height / 2);
        chest = Kit.Picture(Object, new ChestArt(390, ChestTier.Gold, Open: true)).CentredAt(ChestX, top - 144);
        cup = Kit.Picture(Object, new ComboCupArt(300)).CentredAt(ChestX, top - 136);
        medal = Kit.Medal(Object, 1, 132).CentredAt(884, top - 20);
    }

    void ShowResult(int place, List<ItemReward> rewards)
    {
        var hasPrize = rewards.Count > 0;
        title.Show(Texts.Get(hasPrize ? "ComboRush_PlaceFormat" : "Race_PlaceFormat", place.ToLocalizedOrdinal()), isFestive: hasPrize);
        cloud.Art = new ThunderCloudArt(410, IsWorried: !hasPrize);
        var tier = RankPrize.ChestOf(place);
        chest.Object.SetActive(hasPrize && tier is not null);
        chest.Art = new ChestArt(390, tier ?? ChestTier.Gold, Open: true);
        cup.Object.SetActive(!hasPrize || tier is null);
        medal.Object.SetActive(tier is not null);
        medal.Rank = place;
        confetti.Object.SetActive(hasPrize);
        consolation.Object.SetActive(!hasPrize);
        ShowPrizes(rewards);
        button.Text = Texts.Get(hasPrize ? "ComboRush_Claim" : "ComboRush_Continue");
    }

    void ShowPrizes(List<ItemReward> rewards)
    {
        foreach (var old in prizes.Children.ToList())
            old.Destroy();

        var width = rewards.Count == 0 ? 720 : PrizeStep * rewards.Count + 40;
        panel.Art = new PanelArt(width, PanelHeight);
        panel.Object.Transform.Size = new Vector2(width, PanelHeight);
        panel.CentredAt(Screen.Width / 2, SheetTop + 14);
        foreach (var (index, reward) in rewards.Index())
        {
            var x = 20 + PrizeStep * (index + 0.5f);
            Kit.Picture(prizes, reward.Icon.At(80, SKColors.White)).CentredAt(x, 50);
            Kit.Number(prizes, reward.AmountText, 36, Palette.Ink).At(x, 96, PrizeStep - 8);
        }
    }
}
