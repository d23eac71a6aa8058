namespace Quenmarsh.Vellacor.Endless;

partial class MainPageUIController
{
    const float HeadY = 34;

    Castle castle;
    Label level;
    HeartPill hearts;
    ResourcePill coins;

    public CandyButton PlayButton { get; private set; }

    protected override void BuildLook()
    {
        Kit.Fade(Object, outSeconds: 0.22f, inSeconds: 0);
        castle = Kit.Castle(this);

        var heartsPlace = Object.AddChild("Hearts");
        heartsPlace.Transform.PlaceAt(32, HeadY, 230, 72);
        hearts = heartsPlace.Add<HeartPill>(static pill => pill.ShowsTimer = true);
        coins = Kit.Resource(this, Icon.Coin, width: 330, height: 72).At(300, HeadY);
        Kit.IconButton(this, Icon.Gear).At(964, 24).Clicked = OnClickSettingsButton;

        PlayButton = Kit.Button(this, "", width: 560, height: 188).At(260, 1416);
        PlayButton.BodyArt = PlayButton.BodyArt with { Radius = 64, Lip = 18 };
        PlayButton.Clicked = OnClickPlayButton;
        Kit.Title(PlayButton.Face, Texts.Get("MainMenu_Play"), 104, Palette.Green).At(280, 75);
        level = Kit.Title(PlayButton.Face, size: 44, on: Palette.Green).At(280, 146);
    }
}
