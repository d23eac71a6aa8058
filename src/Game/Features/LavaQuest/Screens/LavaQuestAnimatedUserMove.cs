/*
 * Draws the path and its players as a function of time. Initialize shows a standing crowd and Move
 * a jump; both rebuild the steps, then the users, set the viewed range and end in Begin, which
 * restarts the clock. Arrange then runs each frame and places steps and users from the seconds
 * since startedAt. The list of steps is indexed by step number, from 0 to stepCount, and the own
 * player is the last entry of users.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>
/// The steps and the players on them. After a won level the player jumps first, the crowd follows, some miss the step, and the view moves
/// on.
/// </summary>
public sealed class LavaQuestAnimatedUserMove : Component
{
    const float FadeSeconds = 0.25f;
    /// <summary>
    /// Counted from the end of the fade. The own player jumps at 0, the others at about 1, those
    /// who fall at about 2, and the view moves from 3.2 to 4.0 seconds. If the jumps are delayed
    /// further, this has to grow too.
    /// </summary>
    const float ViewDelaySeconds = 3.2f;
    const float ViewSeconds = 0.8f;

    /// <summary>Enough to be seen, however few players drop out.</summary>
    const int LeastFalling = 3;

    /// <summary>The ranges of the others' delays. The player jumps at once.</summary>
    static readonly (float Min, float Max) fakeUserDelay = (0.9f, 1.1f);
    static readonly (float Min, float Max) fallUserDelay = (1.9f, 2.1f);

    readonly List<Picture> steps = [];
    readonly List<LavaQuestCanvasMainUser> users = [];
    /// <summary>
    /// One random offset in radians for each step, so that they don't bob in unison.
    /// </summary>
    readonly List<float> phases = [];
    SceneObject path = null!;
    Picture rays = null!;
    SceneObject crowd = null!;
    Group usersGroup = null!;
    LavaQuestThemeTypes theme;
    double startedAt;
    /// <summary>
    /// The view glides from this step to viewedNext, and stands still when the two are equal. The
    /// step after this one is the one that PlaceOf holds steady.
    /// </summary>
    int viewedFrom;
    int viewedNext;
    int stepCount;
    bool isViewMoving;

    /// <summary>Called for a tap on a step.</summary>
    internal Action<int, SceneObject>? StepTapped { get; set; }

    /// <summary>Called when the view begins to move on to the next step, and nothing can point at a step.</summary>
    internal Action? ViewMoves { get; set; }

    /// <summary>The sign over the own player.</summary>
    internal SceneObject MySign { get; private set; } = null!;

    /// <summary>The chest on the last step.</summary>
    internal SceneObject Goal { get; private set; } = null!;

    /// <summary>Shows the players on the step that they have reached.</summary>
    public void Initialize(int level, int playerCount)
    {
        BuildSteps(level);
        BuildUsers(level, QuestPath.FiguresFor(playerCount));
        (viewedFrom, viewedNext) = (level, level);
        Begin();
    }

    /// <summary>Lets the players jump one step on. Those who drop out miss it.</summary>
    /// <param name="playerFalls">The player has lost the level, and falls with them.</param>
    public void Move(int level, int playersBefore, int playersAfter, bool playerFalls)
    {
        // Has to come first: it reads the theme that the users are dressed for and the stepCount
        // that limits the next step.
        BuildSteps(level);
        var (figures, staying) = (QuestPath.FiguresFor(playersBefore), QuestPath.FiguresFor(playersAfter));
        // The figures drawn needn't match the head count, so a small loss might leave nobody
        // falling. With 20 figures before and 19 after, staying becomes 20 - 3 = 17, and three
        // fall. At CountedPlayers or fewer the counts stay as they are.
        if (playersAfter < playersBefore && playersAfter > QuestPath.CountedPlayers)
            staying = Math.Min(staying, figures - LeastFalling);

        BuildUsers(level, figures);
        var next = Math.Min(level + 1, stepCount);
        var (spots, falling) = (QuestPath.SpotsFor(staying), DrawFalling(figures, figures - staying));
        // Counted apart, so that those who land fill the spots without gaps. If 1 and 3 of five
        // figures fall, then 0, 2 and 4 take spots 0, 1 and 2.
        var (landed, missed) = (0, 0);
        for (var i = 0; i < figures; i++)
        {
            if (falling.Contains(i))
                users[i].MoveTo(next, QuestPath.Miss(missed++), Chance.Range(fallUserDelay.Min, fallUserDelay.Max), willFall: true);
            else
                users[i].MoveTo(next, spots[landed++], Chance.Range(fakeUserDelay.Min, fakeUserDelay.Max), willFall: false);
        }

        // The own player isn't part of the draw above. When it falls, the view stays at the old
        // step.
        users[^1].MoveTo(next, playerFalls ? new QuestSpot(330, 150, 1.2f) : QuestPath.Mine, 0, playerFalls);
        (viewedFrom, viewedNext) = (level, playerFalls ? level : next);
        Begin();
    }

    /// <summary>Ticks off the step that was won, and lights the next one.</summary>
    public void MarkPassed(int level)
    {
        ShowKind(level, QuestStepKind.Passed);
        if (level < stepCount)
            ShowKind(level + 1, QuestStepKind.Next);
    }

    protected override void BuildLook()
    {
        // Added before the players, who are therefore drawn over the steps. The group sits on the
        // crowd, so the path doesn't fade with it.
        path = Object.AddChild("Steps");
        path.Transform.Fill();
        crowd = Object.AddChild("Players");
        crowd.Transform.Fill();
        usersGroup = crowd.Add<Group>();
    }

    protected override void EachFrame() => Arrange();

    /// <summary>
    /// The set ignores repeated draws, so the loop goes on until it holds count different indexes.
    /// A count above figures would never be reached; zero gives an empty set.
    /// </summary>
    static HashSet<int> DrawFalling(int figures, int count)
    {
        var falling = new HashSet<int>();
        while (falling.Count < count)
            falling.Add(Chance.Range(0, figures));

        return falling;
    }

    /// <summary>
    /// The last step goes to the art as 0, just as in BuildSteps. The two must agree, or the step
    /// would change its look when it is ticked off.
    /// </summary>
    void ShowKind(int number, QuestStepKind kind) => steps[number].Art = new QuestStepArt(theme, number == stepCount ? 0 : number, kind);

    void Begin()
    {
        // Lies ahead by the length of the fade, so the users' time runs from -0.25 to 0 while they
        // appear, and the first jump waits for that.
        startedAt = Time.Now + FadeSeconds;
        usersGroup.Alpha = 0;
        usersGroup.FadeTo(1, FadeSeconds);
        Arrange();
    }

    /// <summary>Near steps cover far ones, and the players' step covers all.</summary>
    void BuildSteps(int level)
    {
        foreach (var old in path.Children.ToArray())
            old.Destroy();

        steps.Clear();
        phases.Clear();
        (theme, stepCount) = (LavaQuestThemeProvider.ActiveTheme, LavaQuestStepCountProvider.Get());
        rays = Kit.Rays(path, Palette.Glow, 230, 0.8f, 14);
        rays.Object.Transform.SetAnchor(0, 1);
        // Counts down because later siblings cover earlier ones. At level 2 of 5, steps 0 to 2 are
        // Passed, 3 is Next, and 4 and 5 are Ahead.
        for (var number = stepCount; number >= 0; number--)
        {
            var kind = number <= level ? QuestStepKind.Passed : number == level + 1 ? QuestStepKind.Next : QuestStepKind.Ahead;
            var step = Picture.Add(path, new QuestStepArt(theme, number == stepCount ? 0 : number, kind), "Step");
            var at = step.Object.Transform;
            at.SetAnchor(0, 1);
            // Puts the pivot on the step's top, where the players stand, so that it is placed and
            // scaled about that point. The pivot counts from the bottom and the art from the top,
            // hence the 1 minus.
            at.Pivot = new Vector2(QuestStepArt.Top.X / at.Width, 1 - QuestStepArt.Top.Y / at.Height);
            // The handler needs its own copy of the number: a for loop has one variable for all
            // its rounds, and every tap would report -1.
            var (tapped, place) = (number, step.Object);
            step.Object.Add<Button>().Clicked = () =>
            {
                if (!isViewMoving)
                    StepTapped?.Invoke(tapped, place);
            };
            // Inserted in front, as the loop counts down, so that the index equals the step
            // number.
            steps.Insert(0, step);
            phases.Add(Chance.Range(0, 2 * MathF.PI));
            if (number == stepCount)
                AddPrize(step);
        }

        steps[level].Object.SetAsLastSibling();
    }

    void AddPrize(SceneObject step)
    {
        var (x, y) = (QuestStepArt.Top.X, QuestStepArt.Top.Y);
        Goal = Kit.Picture(step, new ChestArt(342, ChestTier.Royal, Open: true)).CentredAt(x, y - 131).Object;
        var plate = Kit.Picture(step, new QuestBoardArt(370, 112, 56, theme.Night)).At(x - 185, y - 16);
        LavaQuestPage.AddPrize(plate, 116, 78).Text = Kit.Amount(LavaQuestControllerReward.Prize);
    }

    void BuildUsers(int level, int figures)
    {
        foreach (var old in crowd.Children.ToArray())
            old.Destroy();

        users.Clear();
        foreach (var (i, (player, spot)) in QuestPlayer.DrawOthers(figures).Zip(QuestPath.SpotsFor(figures)).Index())
            AddUser(player, i % QuestPlayerArt.Poses, level, spot);

        // Added last, so that users[^1] is the own player and is drawn over the others.
        AddUser(QuestPlayer.Mine, 0, level, QuestPath.Mine);
        MySign = Kit.Picture(users[^1].Body, new QuestSignArt(84, 40, Palette.Orange, HasTip: true)).CentredAt(QuestPlayerArt.Foot.X, -16).Object;
        Kit.Number(MySign, Texts.Get("Leaderboard_You"), 25, Palette.Orange.Dark(0.55f)).Case = LetterCase.Upper;
    }

    void AddUser(QuestPlayer player, int pose, int level, QuestSpot spot)
    {
        var user = crowd.AddChild("Player").Add<LavaQuestCanvasMainUser>();
        user.SetUser(player, pose, theme);
        user.SetStartPosition(level, spot);
        users.Add(user);
    }

    void Arrange()
    {
        if (steps.Count == 0)
            return;

        var time = (float)(Time.Now - startedAt);
        // Moving from step 2 to 3, the view is 2 until 3.2 seconds, 2.5 at 3.6 and 3 from 4.0 on.
        var view = float.Lerp(viewedFrom, viewedNext, Easing.At(Ease.InOutSine, Math.Clamp((time - ViewDelaySeconds) / ViewSeconds, 0, 1)));
        var wasViewMoving = isViewMoving;
        // False at both ends of the glide, so that ViewMoves is called once as it sets off, and
        // steps can be tapped again when it has arrived.
        isViewMoving = view > viewedFrom && view < viewedNext;
        if (isViewMoving && !wasViewMoving)
            ViewMoves?.Invoke();

        // The step ahead is about to carry the players, so it moves in front of the rest. The
        // index check avoids doing so again each frame.
        if (view > viewedFrom && steps[viewedNext].Object.SiblingIndex != path.Children.Count - 1)
            steps[viewedNext].Object.SetAsLastSibling();

        for (var number = 0; number < steps.Count; number++)
            ShowStep(number, view);

        users.ForEach(user => user.Show(time, number => PlaceOf(number, view)));
    }

    void ShowStep(int number, float view)
    {
        var (step, distance) = (steps[number], number - view);
        var isGoal = number == stepCount;
        var isSeen = distance > QuestPath.Nearest - 1 && (isGoal || distance < QuestPath.Farthest);
        step.Object.SetActive(isSeen);
        if (!isSeen)
            return;

        var place = PlaceOf(number, view);
        step.Object.Transform.AnchoredPosition = new Vector2(place.X, -place.Y);
        step.Object.Transform.Scale = new Vector3(place.Scale);

        if (isGoal)
        {
            rays.Object.Transform.AnchoredPosition = new Vector2(place.X, -place.Y + 154 * place.Scale);
            rays.Object.Transform.Scale = new Vector3(1.9f * place.Scale);
        }

        // A new step appears beside the prize while the view moves on.
        var alpha = isGoal ? 1 : Math.Clamp(QuestPath.Farthest - distance, 0, 1);
        // A step 0.25 short of Farthest gets 0.25 of 255, which is 63; one whole step short, it is
        // opaque.
        step.Color = SKColors.White.WithAlpha((byte)(255 * alpha));
    }

    /// <summary>All steps float, except the next one to win.</summary>
    QuestSpot PlaceOf(int number, float view)
    {
        const float Radians = 1.8f;
        // The cap keeps a distant prize at the far end of the view until the steps before it have
        // gone by.
        var place = QuestPath.StepAt(Math.Min(number - view, QuestPath.Farthest));
        // The users are placed through this method too, so they rise and fall with their step. One
        // swing takes 2π / 1.8, about 3.5 seconds.
        return number == viewedFrom + 1 ? place : place with { Y = place.Y + 6 * place.Scale * MathF.Sin((float)Time.Now * Radians + phases[number]) };
    }
}
