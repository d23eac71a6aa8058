using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>
/// The track of a race: a lane for each rank, and the racers' vehicles on them. It fills a page, and knows nothing of how the race is run.
/// Each race derives its own.
/// </summary>
public abstract class RaceTrack : Component
{
    /// <summary>Stars need this much room; longer goals go without.</summary>
    const float LeastStarRoom = 30;

    /// <summary>Holds 14 letters, the longest name, in the smallest size, unless most of them are wide.</summary>
    public const float NameWidth = 172;

    public const float SmallestName = 20;

    readonly List<RaceLane> lanes = [];
    readonly Dictionary<string, RaceCard> cards = [];
    SceneObject ground = null!;
    SceneObject trails = null!;
    SceneObject signs = null!;
    SceneObject vehicles = null!;
    int shownGoal;

    public abstract RaceKind Race { get; }

    /// <summary>Vehicles that climb sway to the sides; others bob up and down.</summary>
    public virtual bool BobsAcross => false;

    protected IReadOnlyList<RaceLane> AllLanes => lanes;

    /// <summary>Called when somebody else has taken a rank from the player (false), or the player from somebody (true).</summary>
    public Action<bool>? Overtaken { get; set; }

    /// <summary>What a rank's chest on the track holds; an empty list shows none.</summary>
    public Func<int, List<ItemReward>> RewardsOf { get; set; } = static _ => [];

    /// <param name="goal">The number of levels to win.</param>
    /// <param name="animate">Moves the vehicles from where they are; otherwise they appear in place.</param>
    public void Show(IReadOnlyList<RaceParticipantUIData> racers, int goal, bool animate)
    {
        var ranked = racers.OrderBy(static racer => racer.order).ToList();
        if (ranked.Count != lanes.Count || goal != shownGoal)
        {
            BuildLanes(ranked.Count, goal);
            animate = false;
        }

        ReportOvertaking(ranked, animate);
        foreach (var gone in cards.Keys.Except(ranked.Select(static racer => racer.participantId)).ToList())
            RemoveCard(gone);

        foreach (var (index, racer) in ranked.Index())
        {
            if (!cards.TryGetValue(racer.participantId, out var card))
                cards[racer.participantId] = card = RaceCard.Add(this, vehicles, AddTrail(index));

            card.SetData(racer);
            card.Animate(index, Math.Clamp(racer.visualSliderValue, 0, 1), animate);
            lanes[index].Show(racer, animate);
            lanes[index].Vehicle = card;
            if (racer.isPlayer)
                card.Object.SetAsLastSibling();
        }

        ShowStars();
    }

    /// <summary>The place and size of a vehicle.</summary>
    /// <param name="lane">Counts from 0, and may lie between two lanes.</param>
    public (float X, float Y, float Scale) PlaceOf(float lane, float progress) => VehiclePlace(LaneArea(lane, Math.Max(1, lanes.Count)), progress);

    /// <summary>Adds moving parts to a new vehicle, such as a flame.</summary>
    internal virtual void AddMovingParts(RaceCard card) { }

    /// <summary>The strip of a lane on the page.</summary>
    protected abstract SKRect LaneArea(float lane, int lanes);

    protected abstract (float X, float Y, float Scale) VehiclePlace(SKRect area, float progress);

    /// <summary>Builds a lane. Parts go into the given layers: signs stand in front of the ground, vehicles in front of the signs.</summary>
    protected abstract RaceLane BuildLane(SceneObject ground, SceneObject signs, int rank, SKRect area);

    /// <summary>Smoke, wake or dust, whose pivot is the vehicle's origin; null for none.</summary>
    protected virtual Picture? BuildTrail(SceneObject layer, int number) => null;

    /// <summary>The middle and the length of the star for a level; null for a race without stars.</summary>
    protected virtual (float X, float Y, float Length)? StarPlace(SKRect area, float progress, float room) => null;

    /// <summary>The distance from start to goal, which the stars share.</summary>
    protected virtual float StarRoom => 0;

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        ground = AddLayer("Lanes");
        trails = AddLayer("Trails");
        Kit.Picture(Object, new RaceGroundArt(Race)).At(0, RaceGroundArt.Top);
        signs = AddLayer("Signs");
        vehicles = AddLayer("Vehicles");
    }

    protected override void EachFrame() => ShowStars();

    /// <summary>Adds the chest of a rank, or a flag where there is nothing to win.</summary>
    protected void AddPrize(SceneObject layer, int rank, float x, float foot, float chestLength, float flagHeight)
    {
        var rewards = RewardsOf(rank);
        if (rewards.Count == 0)
        {
            if (flagHeight > 0)
                Kit.Picture(layer, new RaceFlagArt(flagHeight)).At(x - 0.2f * flagHeight, foot - flagHeight);

            return;
        }

        var chest = Kit.Picture(layer, new ChestArt(chestLength, TierOf(rank))).CentredAt(x, foot - 0.34f * chestLength).Object;
        chest.Add<TouchArea>();
        chest.Add<Button>().Clicked = () => RewardTooltip.Toggle(chest, RewardsOf(rank));
    }

    public static ChestTier TierOf(int rank) => rank switch { 1 => ChestTier.Gold, 2 => ChestTier.Silver, _ => ChestTier.Wood };

    /// <summary>Adds the name on a plate. Its badge is on the portrait.</summary>
    /// <param name="plainColor">Of a name without a style of its own; null on a light ground.</param>
    protected static UserIdentifyViewer AddName(SceneObject plate, float x, float y, float width, float size, TextAlign align, SKColor? plainColor = null)
    {
        var name = UserIdentifyViewer.Add(plate, width, size, align);
        (name.useBadge, name.PlainColor, name.Text.SmallestSize) = (false, plainColor, SmallestName);
        return name.At(x, y - name.Object.Transform.Height / 2);
    }

    SceneObject AddLayer(string name)
    {
        var layer = Object.AddChild(name);
        layer.Transform.Fill();
        return layer;
    }

    Picture? AddTrail(int number)
    {
        if (BuildTrail(trails, number) is not { } trail)
            return null;

        trail.Object.Transform.SetAnchor(0, 1);
        return trail;
    }

    void RemoveCard(string id)
    {
        cards[id].Trail?.Object.Destroy();
        cards[id].Object.Destroy();
        cards.Remove(id);
    }

    void BuildLanes(int count, int goal)
    {
        foreach (var old in ground.Children.Concat(signs.Children).ToList())
            old.Destroy();

        lanes.Clear();
        shownGoal = goal;
        for (var rank = 1; rank <= count; rank++)
        {
            var lane = BuildLane(ground, signs, rank, LaneArea(rank - 1, count));
            lanes.Add(lane);
            AddStars(lane, goal);
        }
    }

    void AddStars(RaceLane lane, int goal)
    {
        var room = StarRoom / Math.Max(1, goal);
        for (var level = 1; level < goal && room >= LeastStarRoom; level++)
        {
            if (StarPlace(lane.Area, (float)level / goal, room) is var (x, y, length))
                lane.AddStar(Kit.Picture(ground, new IconArt(Icon.Star, length)).CentredAt(x, y), (float)level / goal);
        }
    }

    void ShowStars()
    {
        foreach (var card in cards.Values)
        {
            if (card.Data is not null && lanes.ElementAtOrDefault((int)MathF.Round(card.Lane)) is { } lane)
                lane.ShowStarsAhead(card.Progress);
        }
    }

    void ReportOvertaking(List<RaceParticipantUIData> ranked, bool animate)
    {
        if (!animate || ranked.FindIndex(static racer => racer.isPlayer) is not (>= 0 and var now)
            || !cards.TryGetValue(ranked[now].participantId, out var player) || player.Data is not { } before)
            return;

        if (now + 1 != before.order)
            Overtaken?.Invoke(now + 1 < before.order);
    }
}
