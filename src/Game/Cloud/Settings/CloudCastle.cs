/*
 * Builds a scene above a popup's sheet: glow and rays, two drifting clouds, the castle, a large
 * still cloud and a sign on it. Add moves the sheet down to make room and passes isFading, which
 * BuildLook reads to choose colours, sparks, the castle's opacity and the first sign. Afterwards
 * owners change the scene through Sign and IsGone, while EachFrame moves the two clouds. Heights
 * are measured from Foot.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's castle on a cloud, which shows a sign. It stands above the sheet of an account page.</summary>
[Scenery]
sealed class CloudCastle : Component
{
    /// <summary>How far the sheet has to move down for it.</summary>
    public const float SheetDrop = 265;

    const float Width = 1080;
    const float Height = 1060;

    /// <summary>The castle's foot.</summary>
    const float Foot = 540;

    const float CastleScale = 0.78f;
    const float CastleDoor = 1112;
    const float FadedCastle = 0.42f;
    const float DriftSeconds = 24;
    const float DriftLength = 36;

    /// <summary>
    /// X is a place in the scene, but Y counts from Foot: -190 stands at 350.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] sparks = [(206, -190, 24), (880, -220, 28), (300, -420, 16), (770, -450, 18)];

    /// <summary>
    /// The drifting clouds with their resting places. Each frame starts from the resting place, so
    /// the drift can't add up.
    /// </summary>
    readonly List<(Picture Cloud, Vector2 Place)> clouds = [];
    bool isFading;
    SceneObject castle = null!;
    Picture sign = null!;

    /// <summary>Leaves only the cloud, with a tick.</summary>
    public bool IsGone
    {
        set
        {
            // Setting false brings the castle back but leaves the sign as it is.
            castle.SetActive(!value);
            if (value)
                Sign = new DoneArt(150);
        }
    }

    /// <summary>The sign on the cloud. A new one pops in.</summary>
    public Art Sign
    {
        set
        {
            // Art is a record and compares by value. The page sets a new but equal sign at every
            // refresh, and without this check it would pop each time.
            if (sign.Art == value)
                return;

            sign.Art = value;
            sign.Object.Transform.Size = new Vector2(value.Size.Width, value.Size.Height);
            if (Object.IsActive)
                sign.Pop();
        }
    }

    /// <param name="isFading">The castle is about to be deleted.</param>
    public static CloudCastle Add(PopupSheet popup, bool isFading = false)
    {
        popup.Sheet.Transform.AnchoredPosition = new Vector2(0, -SheetDrop);
        // The flag is set in the callback because BuildLook depends on it.
        return popup.Prize.AddChild("Castle on a cloud").Add<CloudCastle>(castle => castle.isFading = isFading);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        Object.Add<UnclippedContent>();
        Kit.Rays(Object, SKColor.Parse(isFading ? "#FF9A8A" : "#6FC0FF"), 760, 0.55f, 16).CentredAt(540, Foot - 190);
        Kit.Picture(Object, new GlowArt(460, SKColor.Parse(isFading ? "#FFD2C4" : "#D8F2FF").Fade(0.7f))).CentredAt(540, Foot - 190);
        clouds.Add((AddCloud(0.36f, 150, Foot - 330), new(150, Foot - 330)));
        clouds.Add((AddCloud(0.4f, 944, Foot - 420), new(944, Foot - 420)));
        AddCastle();
        // Added after the castle to cover its foot, and kept out of the list so that it stays
        // still under the sign.
        AddCloud(1.2f, 540, Foot + 92);
        foreach (var (x, y, radius) in isFading ? [] : sparks)
            Kit.Picture(Object, new SparkArt(radius)).CentredAt(x, Foot + y);

        sign = Kit.Picture(Object, isFading ? new IconArt(Icon.Warning, 150) : new DoneArt(112)).CentredAt(540, Foot + 64);
        // Comes last so that it reaches all pictures made above, hidden ones too; the scene then
        // takes no taps from the page.
        foreach (var picture in Object.AllInChildren<Picture>(hidden: true))
            picture.CatchesTouches = false;
    }

    protected override void EachFrame()
    {
        foreach (var (cloud, place) in clouds)
        {
            // One sine wave takes 24 seconds: at 6 seconds the cloud is 36 to the right, at 18 as
            // far to the left. The remainder is taken as a double, before the cast, so the motion
            // stays smooth after a long run. Unscaled time keeps it going if the game's time is
            // slowed.
            var way = MathF.Sin((float)(Time.Unscaled / DriftSeconds % 1) * MathF.Tau);
            PlaceCloud(cloud, place.X + way * DriftLength, place.Y);
        }
    }

    static void PlaceCloud(Picture cloud, float x, float y)
    {
        // Needs a PuffyCloudArt. At scale 0.36 the origin is (140.4, 72), so a cloud meant for
        // (150, 210) gets its corner at (9.6, 138).
        var origin = ((PuffyCloudArt)cloud.Art!).Origin;
        cloud.At(x - origin.X, y - origin.Y);
    }

    Picture AddCloud(float scale, float x, float y)
    {
        var cloud = Kit.Picture(Object, new PuffyCloudArt(scale));
        PlaceCloud(cloud, x, y);
        return cloud;
    }

    void AddCastle()
    {
        castle = Object.AddChild("Castle");
        if (isFading)
            castle.Add<Group>(static group => (group.FadesWhole, group.Alpha) = (true, FadedCastle));

        // Scaling starts at the corner, so the offset makes up for it: 118.8 + 540 * 0.78 keeps
        // the middle at 540, and the height of CastleDoor lands on Foot.
        castle.Transform.PlaceAt(540 * (1 - CastleScale), Foot - CastleDoor * CastleScale, 0, 0);
        castle.Transform.Scale = new Vector3(CastleScale, CastleScale, 1);
        Kit.Picture(castle, new CastleArt()).At(0, 0);
        foreach (var (place, width) in CastleArt.Flags)
            Kit.Picture(castle, new FlagArt(width)).At(place.X, place.Y);

        // The coin shows the last target of the current level, or 1 if there is no level or its
        // list is empty. The Max below also lifts zero and negative targets to 1.
        var goal = GlobalVariables.CurrentLevelData?.TargetList is [.., var last] ? last.targetNumberValue : 1;
        Kit.Picture(castle, new CoinArt(Math.Max(1, goal), CastleArt.GoalDiameter / 2)).CentredAt(CastleArt.GoalCentre.X, CastleArt.GoalCentre.Y);
    }
}
