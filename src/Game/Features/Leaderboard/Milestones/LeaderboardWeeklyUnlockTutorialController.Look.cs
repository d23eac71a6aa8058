/*
 * Builds the tutorial's popup: the podium scene, a sentence and a single button that leads to
 * CompleteTutorialAndOpenLeaderboard. AddHero layers the arena, its stage and three podium steps
 * in one fixed-size frame, and AddStep puts the steps on a common ground line.
 */
namespace Quenmarsh.Vellacor.Endless.Leaderboard;

partial class LeaderboardWeeklyUnlockTutorialController
{
    const float HeroWidth = 812;
    const float HeroHeight = 620;

    protected override void BuildLook()
    {
        // The popup gets no way to close by itself, so the player leaves it through the button,
        // which also stores it as seen.
        var popup = Kit.Popup(this, Texts.Get("Leaderboard_WeeklyTitle"), Palette.Orange, closes: false);
        AddHero(popup.Content);
        Kit.Sentence(popup.Content, Texts.Get("Leaderboard_TutorialDescription"), 42).Object.Add<LayoutElement>().PreferredWidth = HeroWidth;
        Kit.Button(popup.Content, Texts.Get("Leaderboard_TutorialContinue"), width: 500).Clicked = CompleteTutorialAndOpenLeaderboard;
        Kit.Confetti(Object, seconds: 2);
    }

    /// <summary>The player on top of the podium, between two rivals.</summary>
    static void AddHero(SceneObject parent)
    {
        // Fits the full screen width of the arena into the hero's 812 units. The stage below uses
        // the same scale and top offset, so that it stays aligned with the arena.
        const float ArenaScale = HeroWidth / Screen.Width;
        const float ArenaTop = -110;
        var hero = parent.AddChild("Hero");
        hero.Transform.Size = new Vector2(HeroWidth, HeroHeight);
        hero.Add<Mask>().Radius = 40;
        var arena = Kit.Picture(hero, new ArenaArt());
        arena.At(0, ArenaTop, HeroWidth, ArenaScale * arena.Object.Transform.Height);
        var stage = ArenaStageArt.Place;
        Kit.Picture(hero, new ArenaStageArt()).At(ArenaScale * stage.Left, ArenaTop + ArenaScale * stage.Top, ArenaScale * stage.Width, ArenaScale * stage.Height);

        // The rivals stand at 150 and 662, each 256 from the middle at 406, where the player's
        // step goes. The player is added last and so comes on top.
        ProfileAvatarViewer.Add(AddStep(hero, new PodiumStackArt(2, 104, 6, Palette.Silver), 150), 130).CentredAt(104, -56).Show(new(1, 4, -1, 0));
        ProfileAvatarViewer.Add(AddStep(hero, new PodiumStackArt(3, 104, 5, Palette.Copper), 662), 130).CentredAt(104, -56).Show(new(3, 3, -1, 0));
        var first = AddStep(hero, new PodiumStackArt(1, 128, 8, Palette.Gold), HeroWidth / 2);
        Kit.Glow(first, 190, edge: 0).CentredAt(128, -76);
        ProfileAvatarViewer.Add(first, 170, isPlayer: true).CentredAt(128, -76);
        Kit.Picture(first, new IconArt(Icon.Crown, 120)).CentredAt(128, -200);
    }

    /// <summary>
    /// Subtracting the art's height puts the foot of each step at 620 - 50 = 570, however tall it
    /// is. X names the middle of the step.
    /// </summary>
    static SceneObject AddStep(SceneObject hero, PodiumStackArt art, float x) =>
        Kit.Picture(hero, art).At(x - art.Radius, HeroHeight - 50 - art.Size.Height);
}
