using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>Base of the quest's pages: the land of the quest's theme, with an arched title.</summary>
public abstract class LavaQuestPage : QueuedPanel
{
    public const float FadeSeconds = 0.25f;

    protected const float Middle = 540;

    /// <summary>In steps of the curve's own height.</summary>
    const float TitleArch = 1.9f;

    PageSurround surround = null!;
    Picture land = null!;
    Label title = null!;
    float titleSize;

    public override bool IsFullScreen => true;

    protected static LavaQuestSave Quest => LavaQuestManagerSaveLoad.Quest;

    /// <summary>Set while the page shows.</summary>
    protected static LavaQuestThemeTypes Theme => LavaQuestThemeProvider.ActiveTheme;

    protected static Phrase QuestName => LavaQuestThemeProvider.GetLocalizedName(Theme);

    protected Phrase Title
    {
        set => title.Text = value;
    }

    /// <summary>Fades the page in, and adds the land behind everything.</summary>
    protected void AddLand(float fadeSeconds = FadeSeconds)
    {
        popUpCanvasGroup = Kit.Fade(this, inSeconds: fadeSeconds);
        surround = Kit.Surround(Object, SKColors.Gray);
        land = Picture.Add(Object, new QuestLandArt(LavaQuestThemeTypes.LAVA), "Land");
    }

    protected void AddTitle(float size = 128, float y = 106, float width = 1000)
    {
        titleSize = size;
        title = Kit.Title(Object, size: size).At(Middle, y + 0.37f * size, width);
        (title.Case, title.SmallestSize) = (LetterCase.Upper, 0.5f * size);
        title.Object.Add<CurveBehavior>(static curve => curve.VertexCurve = static place => 4 * place * (1 - place)).SetModifier("a", TitleArch);
    }

    /// <summary>Big golden letters in a dark rim.</summary>
    protected static TextStyle Golden(float size, SKColor rim) => new("display", size, SKColor.Parse("#FFF9C4"))
    {
        LowerColor = Palette.Gold, Outline = rim, OutlineWidth = 0.1f * size, Depth = 0.09f * size,
    };

    /// <summary>Dresses the page in the quest's theme. Called each time it opens.</summary>
    protected virtual void ShowTheme()
    {
        surround.Show(Theme.ButtonColor);
        land.Art = new QuestLandArt(Theme);
        title.Style = Golden(titleSize, Theme.Night);
    }

    protected override void OnOpened()
    {
        ShowTheme();
        base.OnOpened();
    }

    /// <summary>Adds a player whose foot stands on a point.</summary>
    protected static Picture AddPlayer(SceneObject parent, QuestPlayerArt art, float x, float y, float scale, float turn = 0)
    {
        var player = Kit.Picture(parent, art);
        var at = player.Object.Transform;
        at.SetAnchor(0, 1);
        at.Pivot = new Vector2(QuestPlayerArt.Foot.X / art.Size.Width, 1 - QuestPlayerArt.Foot.Y / art.Size.Height);
        at.Size = scale * new Vector2(art.Size.Width, art.Size.Height);
        at.AnchoredPosition = new Vector2(x, -y);
        at.Angles = new Vector3(0, 0, -turn);
        return player;
    }

    /// <summary>Adds a step whose surface is centred on a point.</summary>
    protected static Picture AddStep(SceneObject parent, float x, float y, float scale)
    {
        var step = Kit.Picture(parent, new QuestStepArt(LavaQuestThemeTypes.LAVA));
        var at = step.Object.Transform;
        var size = new Vector2(step.Art!.Size.Width, step.Art.Size.Height);
        at.SetAnchor(0, 1);
        at.Pivot = new Vector2(QuestStepArt.Top.X / size.X, 1 - QuestStepArt.Top.Y / size.Y);
        at.Size = scale * size;
        at.AnchoredPosition = new Vector2(x, -y);
        return step;
    }

    /// <summary>Adds a prize in golden digits, with a coin, on a dark plate.</summary>
    internal static Label AddPrize(SceneObject plate, float coin, float size)
    {
        var (width, height) = (plate.Transform.Width, plate.Transform.Height);
        Kit.Picture(plate, new IconArt(Icon.Coin, coin)).CentredAt(0.2f * coin, height / 2 + 2);
        return Kit.Number(plate, size: size).At((width + 0.6f * coin) / 2, height / 2 + 2, width - 0.9f * coin);
    }
}
