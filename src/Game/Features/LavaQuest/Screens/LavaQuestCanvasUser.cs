/*
 * Shows the quest's players gathering around the player's own portrait, then moves on. ShowTheme
 * rebuilds the portraits and calls Gather, which pops them up in random order while the number
 * climbs. Gather's row of tweens also serves as a lock: Continue ignores taps while it is alive. A
 * timer calls the same Continue shortly after the row ends, so the page goes on even without a
 * tap.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>After START the players pop up one by one, until a hundred are together.</summary>
public sealed class LavaQuestCanvasUser : LavaQuestPage, IBackPressed
{
    const float CentreY = 898;
    const float PopSeconds = 0.25f;
    const float FirstSeconds = 0.3f;
    const float StaggerSeconds = 0.125f;

    /// <summary>Then the page goes on by itself.</summary>
    const float TogetherSeconds = 0.4f;

    /// <summary>
    /// Portraits in each line from top to bottom. They add up to 19 places, and the middle one
    /// belongs to the player, which leaves 18 for others.
    /// </summary>
    static readonly int[] rows = [3, 4, 5, 4, 3];

    readonly List<Picture> portraits = [];
    SceneObject players = null!;
    Picture countBoard = null!;
    Picture prizeBoard = null!;
    Label count = null!;
    Label prize = null!;
    Label prompt = null!;
    TweenRow? gathering;

    public static LavaQuestCanvasUser? Instance => The<LavaQuestCanvasUser>();

    /// <summary>A tap does nothing until all are together.</summary>
    public void Continue()
    {
        // The row includes the growing prompt, so a tap counts only once the prompt has its full
        // size.
        if (gathering is { IsAlive: true })
            return;

        LavaQuestControllerUI.GoOn(this, LavaQuestControllerUI.PageToShow());
    }

    public bool BackPressed()
    {
        Continue();
        return true;
    }

    protected override void BuildLook()
    {
        AddLand();
        Kit.Picture(Object, new DuskArt()).At(0, 0);
        Kit.Rays(Object, Palette.Glow, 700, 0.55f, 18).CentredAt(Middle, CentreY).Object.Add<UnclippedContent>();
        AddTitle();
        countBoard = Kit.Picture(Object, new QuestBoardArt(480, 130, 52, SKColors.Black)).At(300, 214);
        count = Kit.Number(countBoard, size: 72, on: QuestLook.Ink).At(240, 50, 420);
        Kit.Number(countBoard, Texts.Get("LavaQuest_Players")).At(240, 100, 420).Style = new TextStyle("name", 32, SKColors.White);
        players = Object.AddChild("Players");
        players.Transform.Fill();
        AddPrizeBoard();
        prompt = Kit.Heading(Object, Texts.Get("LiveOps_TapToContinue"), 66, QuestLook.Ink).At(Middle, 1784, 1000);
        // Covers the whole page and is added last, so a tap anywhere reaches Continue.
        var area = Object.AddChild("Continue");
        area.Transform.Fill();
        area.Add<TouchArea>();
        area.Add<Button>().Clicked = Continue;
    }

    protected override void ShowTheme()
    {
        base.ShowTheme();
        Title = QuestName;
        countBoard.Art = new QuestBoardArt(480, 130, 52, Theme.Night);
        prizeBoard.Art = new QuestBoardArt(820, 210, 70, Theme.Night);
        prize.Style = Golden(104, QuestLook.Ink);
        prize.Text = Kit.Amount(LavaQuestControllerReward.Prize);
        // Has to come before Gather, which animates the portraits that this call puts in the list.
        ShowPlayers();
        Gather();
    }

    void AddPrizeBoard()
    {
        prizeBoard = Kit.Picture(Object, new QuestBoardArt(820, 210, 70, SKColors.Black)).At(130, 1456);
        Kit.Picture(prizeBoard, new ChestArt(270, ChestTier.Royal, Open: true)).CentredAt(140, 74);
        Kit.Number(prizeBoard, Texts.Get("LavaQuest_WinnersShare")).At(532, 54, 520).Style = new TextStyle("name", 44, SKColors.White);
        Kit.Picture(prizeBoard, new IconArt(Icon.Coin, 112)).CentredAt(348, 134);
        prize = Kit.Number(prizeBoard, size: 104).At(586, 134, 380);
    }

    /// <summary>Portraits like honeycombs around the own one.</summary>
    void ShowPlayers()
    {
        foreach (var old in players.Children.ToArray())
            old.Destroy();

        portraits.Clear();
        // Asks for 19 players although 18 are placed; the list's length serves as the index, so
        // skipping the middle leaves no gap.
        var others = QuestPlayer.DrawOthers(rows.Sum());
        foreach (var (row, length) in rows.Index())
        {
            for (var i = 0; i < length; i++)
            {
                var place = new Vector2(198 * (i - (length - 1) / 2f), 178 * (row - 2));
                // The exact centre is left for the player's own portrait. The skip also keeps the
                // next step from dividing by a length of zero.
                if (place == Vector2.Zero)
                    continue;

                // Moves each portrait 36 further out in its own direction to make room for the
                // larger one in the middle: 198 to the side becomes 234.
                place *= 1 + 36 / place.Length();
                var (animal, shirt) = others[portraits.Count];
                portraits.Add(Kit.Picture(players, new QuestPortraitArt(animal, shirt, 88)).CentredAt(Middle + place.X, CentreY + place.Y));
            }
        }

        AddMe();
    }

    /// <summary>
    /// This portrait is not put in the list, so Gather neither hides nor delays it. It is there
    /// from the start, as the 1 with which the count begins.
    /// </summary>
    void AddMe()
    {
        Kit.Glow(players, 220, Palette.Glow.Fade(0.5f)).CentredAt(Middle, CentreY);
        var (animal, shirt) = QuestPlayer.Mine;
        var me = Kit.Picture(players, new QuestPortraitArt(animal, shirt, 132, IsMine: true)).CentredAt(Middle, CentreY);
        Kit.Picture(me, new IconArt(Icon.Crown, 116)).CentredAt(138, -4);
        var sign = Kit.Picture(me, new QuestSignArt(168, 76, Palette.Orange)).CentredAt(132, 264);
        Kit.Number(sign, Texts.Get("Leaderboard_You"), 46, Palette.Orange.Dark(0.55f)).Case = LetterCase.Upper;
        me.Pop();
    }

    void Gather()
    {
        prompt.Object.Transform.Scale = Vector3.Zero;
        var row = new TweenRow(this);
        // A new random order at each showing decides who pops up when, while the places stay the
        // same.
        foreach (var (order, portrait) in portraits.OrderBy(static _ => Chance.Value).Index())
        {
            portrait.Object.Transform.Scale = Vector3.Zero;
            row.Insert(FirstSeconds + order * StaggerSeconds, portrait.ScaleTo(1, PopSeconds).With(Ease.OutBack, Motions.Overshoot)
                .OnStart(static () => AudioEnum.LavaQuestUserSpawn.Raise()));
        }

        // With 18 portraits this is 0.3 + 18 * 0.125 + 0.25 = 2.8 s. The last portrait is complete
        // at 2.675 s, the prompt at 3.05 s, and the page goes on by itself at 3.45 s.
        var seconds = FirstSeconds + portraits.Count * StaggerSeconds + PopSeconds;
        row.Insert(0, Tweens.Value(count, 1, LavaQuestRun.PlayerCount, seconds, ShowCount).With(Ease.InOutSine));
        row.Insert(seconds, prompt.ScaleTo(1, PopSeconds).With(Ease.OutBack, Motions.Overshoot));
        // Sets the text at once, so that no older number shows before the tween's first step.
        ShowCount(1);
        gathering = row;
        Tweens.Later(this, seconds + PopSeconds + TogetherSeconds, Continue).UntilHidden();
    }

    /// <summary>
    /// The tween passes fractions, so the value is rounded to show whole players.
    /// </summary>
    void ShowCount(float value) => count.Text = $"{MathF.Round(value)}/{LavaQuestRun.PlayerCount}";
}
