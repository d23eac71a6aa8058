/*
 * Shows how a race ended, rebuilt from a RaceResult at each call of Show. Add creates the view and
 * hands it the race, and BuildLook makes the lasting parts: land, title, sentence, fireworks and
 * button. Show restyles those, empties the stage and fills it again with the podiums, then the
 * chest or the player's landing, then the remaining racers if wanted. AddVehicle and AddName are
 * shared by these groups, so a change there affects the podium and the runners alike.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The end of a race in its own scene: the first three on piles of coins, and the player's chest or a soft landing below.</summary>
public sealed class RaceResultView : Component
{
    const float Middle = 540;
    const float TitleSize = 150;

    /// <summary>In steps of the curve's own height.</summary>
    const float TitleArch = 2.2f;

    /// <summary>
    /// The podiums rise one after another, third place first. The chest's opening is timed from the
    /// same interval.
    /// </summary>
    const float RiseSeconds = 0.35f;
    const float RiseIntervalSeconds = 0.25f;
    const int PodiumPlaces = 3;

    /// <summary>The lower edge of the winner's name, below which the player's chest or vehicle stands.</summary>
    const float NameBottom = 1200;

    /// <summary>By rank, in the order of the ranks.</summary>
    static readonly (float X, float Foot, float Scale, float Radius, int Coins, SKColor Metal)[] podiums =
        [(540, 1106, 1.16f, 160, 7, Palette.Gold), (190, 1080, 1.06f, 132, 5, Palette.Silver), (890, 1080, 1.06f, 132, 4, Palette.Copper)];

    /// <summary>
    /// Handed over in Add's callback, because BuildLook already needs it for the land and the
    /// colours.
    /// </summary>
    RaceKind race;
    Picture land = null!;

    /// <summary>On the next planet. The land itself goes on mirrored in a wide window, so no text is painted on it.</summary>
    Label nextStage = null!;

    Label title = null!;
    /// <summary>
    /// Parent of all that belongs to one result. Whatever is added elsewhere survives the next
    /// Show.
    /// </summary>
    SceneObject stage = null!;
    Label sentence = null!;
    CandyButton button = null!;
    FireworkController fireworks = null!;

    /// <summary>The green button was tapped.</summary>
    public Action? Continued { get; set; }

    public bool CanContinue { get => button.Interactable; set => button.Interactable = value; }

    public static RaceResultView Add(SceneObject page, RaceKind race)
    {
        var at = page.AddChild("Result");
        at.Transform.Fill();
        return at.Add<RaceResultView>(view => view.race = race);
    }

    public void Show(RaceResult result)
    {
        land.Art = new RaceResultLandArt(race, result.IsFestive);
        // Only the space race has a planet to carry the number; an empty text hides it otherwise.
        nextStage.Text = race == RaceKind.Space && result.NextStage > 0 ? $"{result.NextStage}" : "";
        title.Style = TitleStyle(result.IsFestive);
        (title.Text, sentence.Text, button.Text) = (result.Title, result.Sentence, result.ButtonText);
        // Without this, a second result would be drawn over the first.
        foreach (var old in stage.Children.ToList())
            old.Destroy();

        // Places are taken from the sorted position, not from the rank itself, so a gap in the
        // ranks leaves no podium empty.
        var ranked = result.Racers.OrderBy(static racer => racer.order).ToList();
        // Runs backwards so that the winner is added last and lies over the neighbours. Two racers
        // start at place 1, and an empty list adds nothing.
        for (var place = Math.Min(PodiumPlaces, ranked.Count) - 1; place >= 0; place--)
            AddPodium(ranked[place], place);

        var behind = ranked.Skip(PodiumPlaces).ToList();
        // Rewards take precedence: the chest has the tier of the player's rank, or of rank 1 if
        // the player isn't listed. Without rewards, a player behind the first three gets the
        // landing, while one on the podium needs nothing more.
        if (result.Rewards.Count > 0)
            AddTreasure(result.Rewards, RaceTrack.TierOf(ranked.Find(static racer => racer.isPlayer)?.order ?? 1));
        else if (behind.Find(static racer => racer.isPlayer) is { } player)
            AddLanding(player);

        if (result.ListsEverybody)
            AddRunners(behind.FindAll(racer => !racer.isPlayer || result.Rewards.Count > 0));

        if (result.IsFestive)
            fireworks.StartFireworks();
    }

    protected override void BuildLook()
    {
        land = Kit.Picture(Object, new RaceResultLandArt(race, IsFestive: false));
        land.CatchesTouches = true;
        nextStage = Kit.Number(Object, size: 104, on: SKColor.Parse("#8E2A2A")).At(RaceResultLandArt.Planet.X, RaceResultLandArt.Planet.Y, 160);
        title = Kit.Title(Object, size: TitleSize).At(Middle, 250, 960);
        (title.Case, title.SmallestSize) = (LetterCase.Upper, 0.45f * TitleSize);
        // The curve is 0 at both ends and 1 in the middle, with 0.75 at a quarter of the way, so
        // the title arches upwards evenly.
        title.Object.Add<CurveBehavior>(static curve => curve.VertexCurve = static place => 4 * place * (1 - place)).SetModifier("a", TitleArch);
        stage = Object.AddChild("Podium");
        // Created before the sentence, fireworks and button, so these stay above the podiums.
        stage.Transform.Fill();
        sentence = Kit.Sentence(Object, size: 46);
        sentence.Style = new("name", 46, race == RaceKind.Space ? race.Ink : SKColor.Parse("#6E2A3C"));
        sentence.At(40, 1584, 1000, 100);
        sentence.SmallestSize = 34;
        fireworks = Object.AddChild("Fireworks").CentredAt(Middle, 520).Add<FireworkController>();
        button = Kit.Button(Object, "", width: 520, height: 150, textSize: 80).At(280, 1712);
        // Looks up Continued at the tap, so the page can set it after the view is built; while it
        // is null a tap does nothing.
        button.Clicked = () => Continued?.Invoke();
    }

    /// <summary>
    /// The mood picks the letter colours and the race picks the outline. Outline and depth follow
    /// the title size: 15 and 12 at 150.
    /// </summary>
    TextStyle TitleStyle(bool isFestive) => new("display", TitleSize, isFestive ? SKColor.Parse("#FFF6B8") : SKColors.White)
    {
        LowerColor = isFestive ? Palette.Gold : SKColor.Parse("#A9C4EC"),
        Outline = race == RaceKind.Space ? SKColor.Parse("#3A1E96") : SKColor.Parse("#6A1E54"),
        OutlineWidth = 0.1f * TitleSize,
        Depth = 0.08f * TitleSize,
    };

    /// <summary>
    /// Place counts from 0 and picks the entry in podiums, so it must stay below PodiumPlaces.
    /// </summary>
    void AddPodium(RaceParticipantUIData racer, int place)
    {
        var (x, foot, scale, radius, coins, metal) = podiums[place];
        var pile = new PodiumStackArt(place + 1, radius, coins, metal);
        // The holder's point is the foot of the pile, so the rise grows up from the ground instead
        // of out from the middle.
        var holder = stage.AddChild("Place").CentredAt(x, foot);
        holder.Transform.Scale = new Vector3(scale);
        var stack = Kit.Picture(holder, pile).At(-radius, -pile.Size.Height);
        // The vehicle grows with its pile: 0.0076 * 160 gives the winner about 1.22, and 0.0082 *
        // 132 gives the others about 1.08, before the holder's own scale.
        var size = (place == 0 ? 0.0076f : 0.0082f) * radius;
        var vehicle = AddVehicle(holder, racer, 0, -pile.Size.Height, size);
        if (place == 0)
            AddCrown(vehicle);

        // The plate hangs on the stage, not on the holder, so it isn't squashed while the podium
        // rises.
        AddName(racer, x, place == 0 ? 1156 : 1136);
        // Third place starts at once, second after 0.25 s and the winner after 0.5 s.
        var delay = (Math.Min(PodiumPlaces, podiums.Length) - 1 - place) * RiseIntervalSeconds;
        // Flattened almost to nothing until its turn comes.
        holder.Transform.Scale = new Vector3(scale, 0.01f, 1);
        holder.ScaleTo(new Vector3(scale), RiseSeconds).With(Ease.OutBack, Motions.Overshoot).After(delay).UntilTap();
        stack.CatchesTouches = false;
    }

    static void AddCrown(Picture vehicle)
    {
        // Needs a picture made by AddVehicle, whose art is a VehicleArt. As a child of the
        // vehicle, the crown follows its scale and turn.
        var (art, at) = ((VehicleArt)vehicle.Art!, vehicle.Object);
        var crown = Kit.Picture(at, new IconArt(Icon.Crown, 96)).CentredAt(art.Origin.X + art.Crown.X, art.Origin.Y + art.Crown.Y);
        crown.Object.Transform.Angles = new Vector3(0, 0, 6);
    }

    /// <summary>Adds a vehicle that stands on a point.</summary>
    Picture AddVehicle(SceneObject parent, RaceParticipantUIData racer, float x, float foot, float scale, float turn = 0)
    {
        // The cast drops any fraction of the score.
        var art = race.Vehicle(RacerLook.Of(race, racer), (int)racer.currentTarget);
        var vehicle = Kit.Picture(parent, art);
        var at = vehicle.Object.Transform;
        at.SetAnchor(0, 1);
        // Makes the art's origin the pivot; y is flipped because the art counts from the top and
        // the pivot from the bottom.
        at.Pivot = new Vector2(art.Origin.X / art.Size.Width, 1 - art.Origin.Y / art.Size.Height);
        // Lifts the origin by the scaled distance to the foot, so the vehicle touches the ground
        // at any size. With an art foot of 100, scale 0.5 and foot 1500, the origin lies at -1450,
        // 50 above the ground.
        at.AnchoredPosition = new Vector2(x, -foot + art.Foot * scale);
        at.Scale = new Vector3(scale);
        at.Angles = new Vector3(0, 0, -turn);
        return vehicle;
    }

    /// <summary>Adds the framed portrait and the name on a plate.</summary>
    void AddName(RaceParticipantUIData racer, float x, float y)
    {
        // Room for the portrait on the left, the name and a margin of 14 on the right. The name is
        // centred in its own part, not on the plate.
        const float portrait = 76, nameLeft = 74, width = nameLeft + RaceTrack.NameWidth + 14;

        var plate = Kit.Picture(stage, new BadgeArt(54, racer.isPlayer ? Palette.Orange : race.RankDisc));
        plate.Object.Transform.Size = new Vector2(width, 54);
        plate.CentredAt(x, y);
        // Here and for the name below, includeHidden is true for rivals only.
        ProfileAvatarViewer.Add(plate, portrait, showBadge: true).CentredAt(32, 24).Show(racer.Identity, includeHidden: !racer.isPlayer);
        var name = UserIdentifyViewer.Add(plate, RaceTrack.NameWidth, 38, TextAlign.Centre).CentredAt(nameLeft + RaceTrack.NameWidth / 2, 27);
        (name.useBadge, name.PlainColor, name.Text.SmallestSize) = (false, SKColors.White, RaceTrack.SmallestName);
        name.Show(racer.name, racer.Identity, includeHidden: !racer.isPlayer);
    }

    void AddTreasure(IReadOnlyList<ItemReward> rewards, ChestTier tier)
    {
        // Its open lid reaches up to the winner's name.
        const float length = 256, y = NameBottom + 0.6f * length;

        // Moved to the front of the sibling list so that the rays shine behind the podiums added
        // earlier.
        Kit.Rays(stage, SKColors.White, 300, 0.8f, 16).CentredAt(Middle, y).Object.SetAsFirstSibling();
        var chest = Kit.Chest(stage, tier, length).CentredAt(Middle, y);
        // At 0.75 s the winner's podium is still rising; it began at 0.5 s and takes 0.35 s.
        Tweens.Later(chest, 3 * RiseIntervalSeconds, () => chest.Open()).UntilTap();
        foreach (var (sparkX, sparkY, radius) in new[] { (330f, 1230f, 30f), (760, 1240, 34), (300, 1340, 18), (800, 1350, 20) })
            Kit.Picture(stage, new SparkArt(radius)).CentredAt(sparkX, sparkY);

        PrizePlate.Add(stage, Middle, 1520).Show(rewards);
    }

    void AddLanding(RaceParticipantUIData player)
    {
        const float ground = 1500, largest = 1.42f;

        // Made only to measure the vehicle; AddVehicle builds its own.
        var art = race.Vehicle(RacerLook.Of(race, player), (int)player.currentTarget);
        // Fits the vehicle into the 300 between the winner's name and the ground, but no larger
        // than 1.42. A height of 250 gives 1.2, while 200 would give 1.5 and is held at 1.42.
        AddVehicle(stage, player, 520, ground, Math.Min(largest, (ground - NameBottom) / (art.Origin.Y + art.Foot)), -10);
        Kit.Picture(stage, new LandingArt(race)).At(256, race == RaceKind.Space ? 1442 : 1446);
        Kit.Picture(stage, new RankArt(player.order, 104, Palette.Orange)).CentredAt(316, 1270);
    }

    /// <summary>The others stand at both sides.</summary>
    void AddRunners(List<RaceParticipantUIData> runners)
    {
        // Two to a row, rounded up, so an odd runner stands alone on the left. More than one row
        // means smaller vehicles.
        var rows = (runners.Count + 1) / 2;
        var (scale, step) = rows > 1 ? (0.46f, 330f / rows) : (0.68f, 0f);
        foreach (var (i, racer) in runners.Index())
        {
            // Even indices go left and odd ones right, with the best ranks in the top row. Seven
            // runners make 4 rows 82.5 apart, from y 1222.5 down to 1470; a single row stands at
            // 1470.
            var (x, y) = (i % 2 == 0 ? 142 : 938, 1470 - step * (rows - 1 - i / 2));
            AddVehicle(stage, racer, x, y, scale);
            Kit.Picture(stage, new RankArt(racer.order, 62, race.RankDisc)).CentredAt(x - 84 * scale - 12, y - 250 * scale);
            AddName(racer, x, y + 30);
        }
    }
}
