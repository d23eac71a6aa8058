namespace UiKit;

/// <summary>Reward tiles, ranks and celebration effects.</summary>
partial class Kit
{
    static readonly SKColor prizeRays = SKColor.Parse("#7E5BE6");
    static readonly SKColor warmLight = SKColor.Parse("#FFB344").Fade(0.8f);

    /// <param name="color">The tile colour: <see cref="TileArt.Gold"/> for gold, Rose for hearts, Sky for boosters, Lilac for cards.</param>
    public static RewardTile RewardTile(SceneObject parent, Sign sign, Phrase amount, SKColor? color = null, float width = 200) =>
        RewardTile(parent, sign, amount, color ?? TileArt.Gold, width, RewardTileHeight(width));

    public static float RewardTileHeight(float width) => MathF.Round(1.03f * width);

    /// <summary>Half a sheet wide: the icon on the left, the amount and its name on the right.</summary>
    public static RewardTile WideRewardTile(SceneObject parent, Sign sign, Phrase name, SKColor color)
    {
        var tile = RewardTile(parent, sign, "", color, 394, 208);
        Sentence(tile, name, 30).At(UiKit.RewardTile.WideTextX, 156, UiKit.RewardTile.WideTextWidth).Wraps = false;
        return tile;
    }

    /// <summary>A translucent reward tile for coloured cards.</summary>
    public static RewardTile RewardPane(SceneObject parent, Sign sign, Phrase amount, float width = 138) =>
        RewardTile(parent, sign, amount, null, width, RewardTileHeight(width));

    /// <summary>Flies icons from a screen position to a target, which pulses as they arrive.</summary>
    public static Tween Send(Sign sign, Vector2 from, IPlaced into, int icons, float length = 60) =>
        RewardFlight.Start(sign, from, length, into, icons, () =>
        {
            if (into.Object.Exists())
                into.Beat(1.06f);
        });

    /// <summary>A padlock springs open and jumps off what it held.</summary>
    public static void Unlock(SceneObject parent, float x, float y, float length, float seconds = 0.5f)
    {
        var padlock = Picture(parent, new IconArt(Icon.OpenLock, length)).CentredAt(x, y);
        Particles.PlayOnce(padlock, Effects.Sparkles);
        new TweenRow(padlock)
            .Append(padlock.Punch(0.35f, 0.6f * seconds, vibrations: 4))
            .Append(padlock.SlideYTo(padlock.Object.Transform.AnchoredPosition.Y + 70, 0.4f * seconds))
            .Join(padlock.FadeTo(0, 0.4f * seconds))
            .Unscaled().OnComplete(padlock.Object.Destroy);
    }

    /// <summary>Flies icons from a resource counter to the screen position of a purchase.</summary>
    public static Tween Pay(Sign sign, IPlaced from, Vector2 to, int icons = 5) => RewardFlight.Pay(sign, from, to, icons);

    /// <summary>The coin that was reached, with a crown or a star on it, for the <see cref="PopupSheet.Prize"/> of a popup.</summary>
    public static Picture PrizeCoin(SceneObject parent, Icon onTop, int value = 1)
    {
        var coin = Picture(parent, RingedCoinArt.Prize(value));
        Picture(coin, new IconArt(onTop, 170, 0.4f)).Object.Transform.AnchoredPosition = new Vector2(0, 202);
        return coin;
    }

    public static TreasureChest Chest(SceneObject parent, ChestTier tier, float length = 172) =>
        New<TreasureChest>(parent, "Chest", length, length, chest => chest.Tier = tier);

    public static RankMedal Medal(SceneObject parent, int rank, float length = 68) =>
        New<RankMedal>(parent, "Medal", length, length, medal => medal.Rank = rank);

    /// <summary>Slowly rotating rays.</summary>
    public static Picture Rays(SceneObject parent, SKColor color, float radius = 600, float strength = 0.5f, int count = 14)
    {
        var rays = Picture(parent, new RaysArt(radius, color, strength, count));
        rays.IsDrifting = true;
        rays.TurnBy(new Vector3(0, 0, -360), 60).With(Ease.Linear).Forever();
        return rays;
    }

    /// <summary>Adds rays, a glow and sparkles behind a prize.</summary>
    public static void PrizeGlow(SceneObject prize, SKColor? rays = null)
    {
        prize.Add<UnclippedContent>();
        Rays(prize, rays ?? prizeRays, 900, 0.62f, 16);
        Glow(prize, 560, warmLight, 0.15f);
        Glow(prize, 250, edge: 0.55f);
        Particles.Add(prize, Effects.PrizeSparkles).PlaysWhenShown = true;
    }

    /// <summary>Confetti over the whole window, played whenever the page is shown.</summary>
    /// <param name="seconds">Emission time.</param>
    public static Particles Confetti(SceneObject page, float seconds)
    {
        var rain = Particles.Add(page, Effects.ConfettiRain with { Duration = seconds }, new Vector3(0, Screen.Height / 2, 0));
        rain.PlaysWhenShown = true;
        rain.Object.Add<UnclippedContent>();
        return rain;
    }

    public static Picture Glow(SceneObject parent, float radius, SKColor? color = null, float edge = 0.45f) =>
        Picture(parent, new GlowArt(radius, color ?? Palette.Glow, edge));

    static RewardTile RewardTile(SceneObject parent, Sign sign, Phrase amount, SKColor? color, float width, float height)
    {
        var tile = New<RewardTile>(parent, "Reward", width, height, tile => (tile.Color, tile.Sign) = (color, sign));
        tile.Amount = amount;
        return tile;
    }
}
